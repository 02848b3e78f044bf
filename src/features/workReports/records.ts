import type { Paging } from '@/components/lists/usePagedList'
import type { PersonReference, Project } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'
import { allow } from '@/components/record/activity'
import type { Period } from '@/core/records'

/** Daily, weekly and monthly, by `ReportType`. */
export const reportTypes = [
  { value: 0, title: '日报', period: '今日', summarize: '完成的工作', plan: '未完成的工作' },
  { value: 1, title: '周报', period: '本周', summarize: '本周完成的工作', plan: '下周工作计划' },
  { value: 2, title: '月报', period: '本月', summarize: '本月完成的工作', plan: '下月工作计划' },
] as const

/** How a type is named, and what its texts are about; one that is not known counts as daily. */
export const reportType = (type?: number | null) => reportTypes[type ?? 0] ?? reportTypes[0]

/** What a report says, and to whom; a new one can begin with a copy of it. */
export interface ReportContents {
  Summarize: string
  /** Unfinished work, or the plan for the next week or month. */
  Plan: string
  /** What needs coordination. */
  Record: string
  /** In yuan. */
  Cost: number | string | null
  Projects: Project[]
  Persons: (PersonReference & { GroupId?: string })[]
}

/** A report as its page and the editor have it. */
export interface WorkReport extends ReportContents {
  WorkReportId: string
  ReportType: number
  Date: Period
  Files: FileRecord[]
  BrowseCount: number
  Reviews: Review[]
}

/** A report as lists have it. */
export interface WorkReportRow {
  WorkReportId: string
  ReportType: number
  /** Nobody, where the author is gone. */
  CreatePerson?: PersonReference | null
  /** Their names. */
  Projects: string
  Summarize: string
  Cost: number | null
  SubmitDate: string
  ReviewCount: number
}

export interface Review {
  CreatePerson: PersonReference
  Content: string
  Files: FileRecord[]
  CreateDate: string
}

/** What a list of reports is narrowed by. */
export interface ReportConditions {
  ReportType: number | null
  /** The authors. */
  Persons: PersonReference[]
  ProjectId: string
  ProjectName: string
  StartDate: string | null
  EndDate: string | null
}

export const anyReport: ReportConditions = {
  ReportType: null,
  Persons: [],
  ProjectId: '',
  ProjectName: '',
  StartDate: null,
  EndDate: null,
}

/** A report as its page shows it. A reader may file documents elsewhere, but not delete them. */
export const readReport = (report: WorkReport, WorkReportId: string): WorkReport => ({
  ...report,
  WorkReportId,
  Files: allow(report.Files),
  Reviews: report.Reviews.map((review) => ({ ...review, Files: allow(review.Files) })),
})

/** A cost as it reads; nothing where there is none. */
export const costText = (cost?: number | string | null) => (Number(cost) > 0 ? Number(cost).toFixed(2) : '')

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Routine/WorkReport/AddReview': Review
    '/uni/Routine/WorkReport/AddWorkReport': WorkReportRow | undefined
    '/uni/Routine/WorkReport/GetCopyInfo': ReportContents | undefined
    '/uni/Routine/WorkReport/GetDetail': WorkReport
    '/uni/Routine/WorkReport/GetEditDetail': WorkReport | undefined
    '/uni/Routine/WorkReport/GetPreOrNext': string
    '/uni/Routine/WorkReport/GetWorkReports': Paging<WorkReportRow>
    '/uni/Routine/WorkReport/UpdateWorkReport': WorkReportRow | undefined
  }
}
