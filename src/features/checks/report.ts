import type { PersonReference } from '@/components/forms/pick'
import { firstMissing } from '@/components/forms/useSave'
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
const nextName = () => `C${++named}`

/** A new name where there is none; those of a former run count, too. */
function nameOf({ ClientId = nextName() }: { ClientId?: string }) {
  named = Math.max(named, Number(ClientId.slice(1)))
  return ClientId
}

/** What is kept of a file: of one that the server has no address on this phone, which ends with the app's run. */
const readFile = ({ FileId, FileUrl, FileName, CreateDate, Attributes, uri, temp, taken }: FileRecord) =>
  FileId
    ? { FileId, FileUrl, FileName, CreateDate, Attributes }
    : { FileName, CreateDate, Attributes, uri, temp, taken, IsNew: true }

const readResult = (result: CheckResult & { ClientId?: string }): EditedResult => ({
  ClientId: nameOf(result),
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
  ClientId: nameOf(item),
  SecCheckItemId: item.SecCheckItemId,
  SecCheckItemName: item.SecCheckItemName,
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
export const isBlank = ({ SecCheckItemName, Results }: EditedItem) =>
  !SecCheckItemName &&
  Results.length === 1 &&
  Results.every(
    ({ Result, CheckStatus, Files, Records }) => Result === '通过' && !CheckStatus && !Files.length && !Records.length,
  )

const verdicts: Record<number, string> = { 0: '通过', 3: '不通过' }

/**
 * Gives a result its verdict, which also stands in its text until somebody writes another. Who has to rectify what another
 * result found most likely does so here, too.
 */
export function judge(result: EditedResult, status: number, items: EditedItem[]) {
  result.CheckStatus = status
  if (!result.Result || Object.values(verdicts).includes(result.Result)) result.Result = verdicts[status] ?? ''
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

const missingInResult = ({ Result, CheckStatus, StatusRemark, RectEndDate, RectManager, ReChecker }: EditedResult) =>
  firstMissing(
    [Result, '请填写检查结果！'],
    [CheckStatus !== 1 || StatusRemark, '请填写口头警告内容！'],
    [CheckStatus !== 2 || StatusRemark, '请填写整改要求！'],
    [CheckStatus !== 2 || RectEndDate, '请选择要求整改日期！'],
    [CheckStatus !== 2 || RectManager?.PersonnelId, '请选择整改负责人！'],
    [CheckStatus !== 2 || ReChecker?.PersonnelId, '请选择检查复检人！'],
  )

/** What an item lacks to be submitted. */
export const missingInItem = ({ SecCheckItemName, Results }: EditedItem) =>
  SecCheckItemName ? Results.map(missingInResult).find(Boolean) : '请填写检查项！'

/** A photo or voice note of it could not be sent. */
export const hasFailedFile = ({ Results }: EditedItem) =>
  Results.some(({ Files, Records }) => [...Files, ...Records].some(({ failed }: FileRecord) => failed))

/** The report as it is sent, but for its items. */
export const reportJson = (report: CheckReport) => ({
  ClientId: 'C1',
  SecCheckId: report.SecCheckId,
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
  CreatePerson: report.CreatePerson as PersonReference,
})
