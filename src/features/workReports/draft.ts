import type { Period } from '@/core/records'
import { firstMissing } from '@/components/forms/useSave'
import type { FileRecord } from '@/components/photos/fileList'
import { allow } from '@/components/record/activity'
import { Problem } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { periodsAt } from './periods'
import { reportType, type ReportContents, type WorkReport } from './records'

/** A report that is being written. */
export interface ReportDraft extends ReportContents {
  /** Of one that the server keeps already. */
  WorkReportId?: string
  ReportType: number
  Date: Period
  Files: FileRecord[]
}

export const emptyDraft = (now: Date): ReportDraft => ({
  ReportType: 0,
  Date: periodsAt(now)[0]!,
  Summarize: '',
  Plan: '',
  Record: '',
  Cost: '',
  Projects: [],
  Persons: [],
  Files: [],
})

/** Goes on with a saved draft, for the current period whenever it was begun. */
export const resumeDraft = (saved: WorkReport, now: Date): ReportDraft => ({
  ...saved,
  Cost: saved.Cost ?? '',
  Date: periodsAt(now)[saved.ReportType]!,
  Files: allow(saved.Files, () => true),
})

/** What a report takes over from an earlier one; its type, period and files stay. */
export const copyOf = ({ Summarize, Plan, Record, Cost, Projects, Persons }: ReportContents): ReportContents => ({
  Summarize,
  Plan,
  Record,
  Cost: Cost ?? '',
  Projects,
  Persons,
})

/** Whether anything was filled in that a copy would replace. */
export const isBegun = (draft: ReportContents) =>
  Object.values(copyOf(draft)).some((value) => (Array.isArray(value) ? value.length : value))

/** Goes on with a draft that the server has no more, as a new one. Its files there are taken along like documents. */
export function detach(draft: ReportDraft) {
  draft.WorkReportId = undefined
  for (const file of draft.Files) file.IsNew = true
}

/** Makes a draft ready to be submitted; gives what is still missing. */
export function finishDraft(draft: ReportDraft) {
  draft.Plan ||= '无'
  draft.Record ||= '无'
  return firstMissing([draft.Summarize, '请输入完成工作！'], [draft.Persons.length, '请选择可见人！'])
}

/** A report as the server takes it, with the documents that were added. */
export function draftJson(draft: ReportDraft, Submit: boolean, Files: { FileId: string; FileInModule: number }[]) {
  const { WorkReportId, ReportType, Date, Plan, Record, Summarize, Cost, Projects, Persons } = draft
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
