import { assignmentFields } from '@/components/findings/assignment'
import { faultOf, placeholderOf } from '@/components/forms/fields'
import type { FileRecord } from '@/components/photos/fileList'
import type { StoredFile } from '@/core/tempFile'
import type { EditedItem, EditedResult } from './changes'
import { headJson, newHead, readHead } from './head'
import type { CheckItem, CheckReport, CheckReportRow, CheckResult, PlanItem, SavedReport } from './records'

export const newReport = (): CheckReport => ({
  ...newHead(),
  ByCheck: '',
  EntrustName: '',
  Location: { Location: '' },
  CopyTos: [],
})

/** A report as the server gives it, ready to be edited. */
export const readReport = (stored: CheckReport): CheckReport => ({
  ...stored,
  ...readHead(stored),
  ByCheck: stored.ByCheck ?? '',
  CopyTos: stored.CopyTos ?? [],
})

/** Rows are named C2, C3 and so on; the report itself is C1. */
let named = 1
export const nextName = () => `C${++named}`

/** How many names there are; those of a former run stay taken, whatever became of their rows. */
export const countNames = (former = 0) => (named = Math.max(named, former))

/** What is kept of a file: of one that the server has no address on this phone, which ends with the app's run. */
export const readFile = ({ FileId, FileUrl, FileName, CreateDate, Attributes, uri, temp, taken }: FileRecord) =>
  FileId
    ? { FileId, FileUrl, FileName, CreateDate, Attributes }
    : { FileName, CreateDate, Attributes, uri, temp, taken, IsNew: true }

export const readResult = (result: CheckResult & { ClientId?: string }): EditedResult => ({
  ClientId: result.ClientId ?? nextName(),
  SecCheckItemResultId: result.SecCheckItemResultId,
  Result: result.Result ?? '',
  CheckStatus: result.CheckStatus,
  StatusRemark: result.StatusRemark ?? '',
  GroupArea: result.GroupArea,
  RectEndDate: result.RectEndDate?.slice(0, 10) ?? '',
  RectManager: result.RectManager,
  ReChecker: result.ReChecker,
  Files: (result.Files ?? []).map(readFile),
  Records: (result.Records ?? []).map(readFile) as StoredFile[],
})

/** An item of the server, or of the editor, with all that is saved of it, and always in this order. */
export const readItem = (item: CheckItem & { ClientId?: string }): EditedItem => ({
  ClientId: item.ClientId ?? nextName(),
  SecCheckItemId: item.SecCheckItemId,
  SecCheckItemName: item.SecCheckItemName ?? '',
  TemplateId: item.TemplateId ?? '',
  ParentTemplateItemId: item.ParentTemplateItemId ?? '',
  TemplateItemIds: item.TemplateItemIds || [],
  PlanItemId: item.PlanItemId ?? '',
  PeerSort: item.PeerSort,
  Results: (item.Results ?? []).map(readResult),
})

/** As the server has it after a save: a photo that was added meanwhile is not there yet. */
export function withoutNewFiles(item: EditedItem): EditedItem {
  const onServer = <File extends { FileId?: string }>(files: File[]) => files.filter(({ FileId }) => FileId)
  const Results = item.Results.map((result) => ({
    ...result,
    Files: onServer(result.Files),
    Records: onServer(result.Records),
  }))
  return { ...item, Results }
}

export const newResult = () =>
  readResult({ Result: '通过', CheckStatus: 0, GroupArea: { Name: '' }, Files: [], Records: [] })

/** An empty item, or one that a plan asks for. */
export const newItem = ({ SecCheckItemPlanId, ...asked }: Partial<PlanItem> = {}) =>
  readItem({ SecCheckItemName: '', PeerSort: 0, ...asked, PlanItemId: SecCheckItemPlanId, Results: [newResult()] })

/** Nobody has done anything with it yet. */
export const isBlankItem = ({ SecCheckItemName, Results }: EditedItem) =>
  !SecCheckItemName &&
  Results.length === 1 &&
  Results.every(
    ({ Result, CheckStatus, GroupArea, Files, Records }) =>
      Result === '通过' && !CheckStatus && !GroupArea?.Id && !Files.length && !Records.length,
  )

/** What a verdict says by itself, as long as nobody has written anything else. */
export const verdictText = (status: number) => ({ 0: '通过', 3: '不通过' })[status] ?? ''
const isOwnText = ({ Result }: EditedResult) => Result && ![verdictText(0), verdictText(3)].includes(Result)

/**
 * Gives a result its verdict, which also stands in its text until somebody writes another. Who has to rectify what another
 * result found most likely does so here, too.
 */
export function judge(result: EditedResult, status: number, items: EditedItem[]) {
  result.CheckStatus = status
  if (!isOwnText(result)) result.Result = verdictText(status)
  if (status !== 2) return
  const named = items
    .flatMap(({ Results }) => Results)
    .find(
      ({ ClientId, RectManager, ReChecker }) =>
        ClientId !== result.ClientId && (RectManager?.PersonnelId || ReChecker?.PersonnelId),
    )
  for (const role of ['RectManager', 'ReChecker'] as const)
    if (!result[role]?.PersonnelId && named?.[role]?.PersonnelId) result[role] = { ...named[role] }
}

export const missingTexts: Record<string, string> = {
  Result: '请填写检查结果！',
  1: '请填写口头警告内容！',
  2: '请填写整改要求！',
}

/** Who puts right what was found, and until when. */
export const assignment = assignmentFields()
  .map((line) => (line.key === 'ReChecker' ? { ...line, label: '检查复检人' } : line))
  .map((line) => ({ ...line, missing: `${placeholderOf(line)}！` }))

/** What a result lacks to be submitted. */
export function missingInResult(result: EditedResult) {
  if (!result.Result.trim()) return missingTexts.Result
  const { CheckStatus, StatusRemark } = result
  if (CheckStatus % 3 && !StatusRemark?.trim()) return missingTexts[CheckStatus]
  return CheckStatus === 2 ? assignment.map((line) => faultOf(line, result, false)).find(Boolean) : undefined
}

/** What an item lacks to be submitted. */
export const missingInItem = ({ SecCheckItemName, Results }: EditedItem) =>
  SecCheckItemName.trim() ? Results.map(missingInResult).find(Boolean) : '请填写检查项！'

/** What is found in a folded result, in one line; nothing where it says no more than its verdict. */
export function summaryOf(result: EditedResult) {
  const { Files, Records, Result, CheckStatus, StatusRemark, GroupArea } = result
  const counts = [Files.length && `照片 ${Files.length}`, Records.length && `录音 ${Records.length}`]
  const remark = CheckStatus % 3 && StatusRemark
  return [...counts, isOwnText(result) && Result, remark, GroupArea?.Name].filter(Boolean).join(' · ')
}

/** A photo or voice note of it could not be sent. */
export const hasFailedFile = ({ Files, Records }: EditedResult) =>
  [...Files, ...Records].some(({ failed }: FileRecord) => failed)

/** The report as it is sent, but for its items. */
export const reportJson = (report: CheckReport) => ({
  ClientId: 'C1',
  SecCheckPlanId: report.SecCheckPlanId,
  ...headJson(report),
  ByCheck: report.ByCheck,
  ByCheckId: report.ByCheckId,
  EntrustId: report.EntrustId,
  Location: report.Location,
  CopyToIds: report.CopyTos.map(({ PersonnelId }) => PersonnelId),
})

/** The report as lists show it, after a save. */
export const toRow = (report: CheckReport, saved: SavedReport): CheckReportRow => ({
  ...saved,
  SecCheckName: report.SecCheckProps.map(({ Name }) => Name).join('、'),
  PlanName: report.SecCheckPlanName,
  ByCheck: report.ByCheck,
  CreatePerson: report.CreatePerson,
})
