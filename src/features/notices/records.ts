import type { Paging } from '@/components/lists/usePagedList'

/** A notice in the list. */
export interface NoticeRow {
  GroupNoticeId: string
  Title: string
  /** How its text begins. */
  SimpleContent: string
  ClassifyName: string
  /** As typed: no person of the group has to stand behind it. */
  PublishPerson: string
  PublishDate: string
  /** It stands above the others. */
  IsTop: boolean
  HasRead: boolean
  ViewCount: number
}

export interface Notice extends NoticeRow {
  /** The whole text. */
  SummaryInfo: string
  /** Who wrote it anew last. */
  ModifyPerson?: { LocationName: string } | null
  Files: { FileName: string; FileSize: number; FileUrl: string }[]
}

interface Viewer {
  LocationName: string
  AvatarUrl: string
  /** The department. */
  GroupName: string
  Phone: string
}

/** Someone whom a notice is for. */
export interface NoticeReader extends Viewer {
  HasRead: boolean
  ReadDate?: string
}

/** Someone who should look at a record; without a date it has not happened yet. */
export interface RecordViewer extends Viewer {
  BrowsingDate?: string
}

interface ArticleRow {
  Title: string
  CoverImg1: string
  SummaryInfo: string
  Author: string
  PublishDate: string
  /** 1: the content is a web page. Otherwise it is markup, to be shown in the app. */
  ContentType: number
  ReadCount: number
}

/** An article of the news. */
export interface Information extends ArticleRow {
  InformationId: string
  ClassifyName: string
  ContentUrl: string
}

/** An article that explains a regulation. */
export interface Interpretation extends ArticleRow {
  CaseId: string
  PublishUrl: string
  PublishUrlVersions: string
}

export type Article = Information | Interpretation

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/Case/GetCases': Paging<Interpretation>
    '/and/GroupNotice/AddGroupNotice': NoticeRow
    '/and/GroupNotice/GetGroupNotice': Notice
    '/and/GroupNotice/GetGroupNoticeViews': Paging<NoticeReader>
    '/and/GroupNotice/GetGroupNotices': Paging<NoticeRow>
    '/and/Information/GetInformations': Paging<Information>
    '/and/Information/GetPublicInformations': Paging<Information>
    '/uni/Affair/AffItem/GetBrowsingHistorys': RecordViewer[]
    '/uni/Routine/WorkReport/GetBrowsingHistorys': RecordViewer[]
  }
}
