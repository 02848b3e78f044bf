import type { Period } from '@/core/records'
import type { FileRecord } from '@/components/photos/fileList'
import { allow } from '@/components/record/activity'
import { Problem } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { reportType, type ReportContents, type WorkReport } from './records'

/** A report that is being written. */
export interface ReportDraft extends ReportContents {
  /** Of one that the server keeps already. */
  WorkReportId?: string
  ReportType: number
  Files: FileRecord[]
}

export const emptyDraft = (): ReportDraft => ({
  ReportType: 0,
  Summarize: '',
  Plan: '',
  Record: '',
  Cost: '',
  Projects: [],
  Persons: [],
  Files: [],
})

/** A saved draft, to go on with. It is about the current period, whenever it was begun. */
export const resumeDraft = (saved: WorkReport): ReportDraft => ({
  ...copyOf(saved),
  WorkReportId: saved.WorkReportId,
  ReportType: saved.ReportType,
  Files: allow(saved.Files, () => true),
})

/** What a report takes over from an earlier one; its type, period and files stay. */
export const copyOf = ({ Summarize, Plan, Record, Cost, Projects, Persons }: ReportContents): ReportContents => ({
  Summarize: Summarize ?? '',
  Plan: Plan ?? '',
  Record: Record ?? '',
  Cost: Cost ?? '',
  Projects,
  Persons,
})

/** Whether anything was filled in that a copy would replace. */
export const isBegun = (draft: ReportContents) =>
  Object.values(copyOf(draft)).some((value) => (Array.isArray(value) ? value.length : value))

/** Whether a report that was begun here can go on with a draft of another phone: no word of either is lost then. */
export const fits = (own: ReportDraft, draft: ReportDraft) =>
  !isBegun(own) ||
  (own.ReportType === draft.ReportType &&
    (['Summarize', 'Plan', 'Record'] as const).every((name) => !own[name] || own[name].includes(draft[name] ?? '')))

/** A draft that the server has no more, as a new one. Its files there are taken along like documents. */
export const asNew = (draft: ReportDraft): ReportDraft => ({
  ...draft,
  WorkReportId: undefined,
  Files: draft.Files.map((file) => ({ ...file, IsNew: true })),
})

/** A report as the server takes it, with the documents that were added. */
export function draftJson(
  draft: ReportDraft,
  Date: Period,
  Submit: boolean,
  Files: { FileId: string; FileInModule: number }[],
) {
  const { WorkReportId, ReportType, Plan, Record, Summarize, Cost, Projects, Persons } = draft
  return JSON.stringify({
    Submit,
    ReportType,
    Date,
    Plan,
    Record,
    Summarize,
    Cost: Cost === '' ? null : Cost,
    Projects: Projects.map(({ AffairId }) => AffairId),
    Persons: Persons.map(({ PersonnelId, GroupId }) => ({ PersonnelId, GroupId })),
    Files,
    WorkReportId,
  })
}

/** The server's code for a second report of one type in one period. */
const ALREADY_SUBMITTED = 10170104

/** Says of which type there is a report already, where the server refused a second one. */
export function explainRefusal(failure: Reply, type: number) {
  if (Number(failure.data?.code) !== ALREADY_SUBMITTED) return failure
  const { period, title } = reportType(type)
  return new Problem(`操作失败，${period}已提交过${title}`)
}
