import type { Assignment } from '@/components/findings/assignment'
import type { Finding, FindingDetail, Step } from '@/components/findings/finding'
import type { PersonReference } from '@/components/forms/pick'
import type { Paging } from '@/components/lists/usePagedList'
import type { FileRecord } from '@/components/photos/fileList'
import type { Post, PostComment, PostRow } from './posts'

/** What somebody saw on site, and took a photo of. */
interface Seen extends Assignment {
  /** None where the unit was typed. */
  GroupAreaId?: string | null
  AreaName?: string
  OtherInfo?: string
  DegreeOfEmerg?: number | null
}

/** A snapshot, as lists have it. */
export interface SnapRow extends Finding, Seen {
  RandomSnapId: string
  RandomSnapNo: string
  CreatePerson: PersonReference
  CreateDate: string
  /** 0 is a draft, which only its author sees. */
  DataStatus: number
}

export interface Snap extends SnapRow, FindingDetail {
  Files?: FileRecord[] | null
}

/** A snapshot that is being written. */
export interface SnapDraft extends Seen {
  Files: FileRecord[]
}

/** What a save answers. */
export interface SavedSnap {
  RandomSnapId: string
  Files?: FileRecord[] | null
  Item: SnapRow
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/Security/RandomSnap/AddRect': Step
    '/and/Security/RandomSnap/GetCount': Record<'WaitRect' | 'WaitReCheck', number>
    '/and/Security/RandomSnap/GetAllRandomSnaps': Paging<SnapRow>
    '/and/Security/RandomSnap/GetRandomSnapHistorys': Paging<SnapRow>
    '/and/Security/RandomSnap/GetRandomSnapReChecks': Paging<SnapRow>
    '/and/Security/RandomSnap/GetRandomSnapRects': Paging<SnapRow>
    '/and/Security/RandomSnap/GetMyRandomSnaps': Paging<SnapRow>
    '/and/Security/RandomSnap/GetRandomSnapDetail': Snap
    '/and/Security/RandomSnap/GetRandomSnapEditDetail': Snap
    '/and/Security/RandomSnap/ReCheckRect': Step
    '/and/Security/RandomSnap/SaveRandomSnap': SavedSnap
    '/and/Snapshot/AddSnapshot': PostRow
    '/and/Snapshot/CommentSnapshot': PostComment
    '/and/Snapshot/GetCommens': PostComment[] | null
    '/and/Snapshot/GetSnapshot': Post
    '/and/Snapshot/GetSnapshots': Paging<PostRow>
  }
}
