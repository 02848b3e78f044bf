import type { Period } from '@/core/records'
import { fields, names, type Kind } from '@/components/forms/fields'
import { orderDates } from '@/components/forms/orderDates'
import { formatDate } from '@/core/format'
import type { CheckHead, CheckNature } from './records'

/** As the servers give it. */
type StoredHead = { [Key in keyof CheckHead]?: CheckHead[Key] | null }

/** In the tree of natures, and in some answers, the id has another name. */
type AnyNature = Partial<CheckNature> & { Id?: string; Name: string }
const readNature = ({ SecCheckPropId, Id, Name }: AnyNature): CheckNature => ({
  SecCheckPropId: SecCheckPropId ?? Id!,
  Name,
})

/** What nobody has filled in yet: today. */
export function newHead(): CheckHead {
  const today = formatDate(new Date(), 'yyyy-MM-dd')
  return { SecCheckProps: [], StartDate: today, EndDate: today, CheckPersons: [], CheckGroups: [] }
}

/** What a report takes over from its plan, and editors from what they read: whoever ordered the check is not part of it. */
export const readHead = (stored: StoredHead): Omit<CheckHead, 'EntrustName'> => ({
  SecCheckProps: (stored.SecCheckProps ?? []).map(readNature),
  StartDate: stored.StartDate?.slice(0, 10),
  EndDate: stored.EndDate?.slice(0, 10),
  CheckPersons: stored.CheckPersons ?? [],
  CheckGroups: stored.CheckGroups ?? [],
  Project: stored.Project,
})

/** A date as the servers take it. */
export const midnight = (date?: string | null) => (date ? `${date} 00:00:00` : null)

/** As the servers take it. */
export const headJson = (head: CheckHead) => ({
  SecCheckPropIds: head.SecCheckProps.map(({ SecCheckPropId }) => SecCheckPropId),
  StartDate: midnight(head.StartDate),
  EndDate: midnight(head.EndDate),
  CheckPersonIds: head.CheckPersons.map(({ PersonnelId }) => PersonnelId),
  CheckGroupIds: head.CheckGroups.map(({ GroupId }) => GroupId),
  ProjectId: head.Project?.AffairId,
  EntrustName: head.EntrustName,
})

/** The picker of the edition that the page belongs to; taking all natures away keeps those that were there. */
const natures = (checks: string): Kind<CheckNature[]> => ({
  text: names(({ Name }) => Name),
  async edit(page, current) {
    const send = { params: { selects: (current ?? []).map(({ SecCheckPropId }) => SecCheckPropId) } }
    const path = `${checks}SafetyCheck_common/selectPlanNature/selectPlanNature`
    const chosen = await page.pick<AnyNature[]>(path, { send })
    return chosen.length ? chosen.map(readNature) : undefined
  },
})

/** The lines for what is checked, when and by whom; plans and reports name their dates differently. */
export function headFields(checks: string, { report, safety }: { report?: boolean; safety?: boolean } = {}) {
  const thisYear = new Date().getFullYear()
  const date = { startYear: thisYear - 1, endYear: thisYear + 5 }
  const dates = report ? ['开始时间', '结束时间'] : ['开始日期', '结束日期']
  return fields([
    {
      label: '性质',
      key: 'SecCheckProps',
      kind: natures(checks),
      required: report,
      always: report && !safety,
      missing: '请选择性质！',
    },
    ...(['StartDate', 'EndDate'] as const).map((key, place) => ({
      label: dates[place]!,
      key,
      kind: 'date' as const,
      date,
      always: true,
      missing: `请选择${place ? '结束' : '开始'}日期！`,
      changed: (_: string, head: CheckHead) => orderDates(head as Period, key),
    })),
    { label: '检查人', key: 'CheckPersons', kind: 'persons', required: true, missing: '请选择检查人！' },
    { label: '检查部门', key: 'CheckGroups', kind: 'departments', required: true, missing: '请选择检查部门！' },
  ])
}

/** The lines for whom the check is made. A report belongs to a project that still goes on. */
export const clientFields = ({ report }: { report?: boolean } = {}) =>
  fields([
    { label: '项目', key: 'Project', kind: report ? 'openProject' : 'project', range: 0 },
    { label: '委托单位', key: 'EntrustName', kind: 'text' },
  ])
