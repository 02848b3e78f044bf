import { fields } from '@/components/forms/fields'
import { firstMissing } from '@/components/forms/useSave'
import { durationField, plannedDates } from './periods'
import type { WorkItem } from './records'

/** What the form of a work item fills in. Only a new one can be assigned there. */
interface WorkItemDraft extends Pick<WorkItem, 'ProgressName' | 'IsMilestone' | 'Duration' | 'Remark' | 'PlanDate'> {
  ParentId?: string
  ProjectId?: string
  /** The amount as it was typed. */
  Workload: { Total: string | number | null; Unit: string }
  /** Its id; empty where nobody is assigned. */
  Manager?: string
  OptionPerm?: WorkItem['OptionPerm']
}

/** A new work item, with the fields in the order in which they are sent. */
export const emptyWorkItem = (): WorkItemDraft => ({
  ParentId: '',
  ProjectId: '',
  ProgressName: '',
  IsMilestone: false,
  Duration: 0,
  Remark: '',
  PlanDate: { StartDate: '', EndDate: '' },
  Workload: { Total: null, Unit: '' },
  Manager: '',
})

export const missingIn = ({ ProgressName, PlanDate }: WorkItemDraft) =>
  firstMissing(
    [ProgressName, '请输入进度名称'],
    [PlanDate.StartDate, '请选择计划开始时间'],
    [PlanDate.EndDate, '请选择计划结束时间'],
  )

/** What a new one has to have besides: an amount only with its unit. */
export const missingInNew = (draft: WorkItemDraft) => {
  const { Total, Unit } = draft.Workload
  const hasAmount = Number(Total) > 0
  return (
    missingIn(draft) ||
    firstMissing([!hasAmount || Unit, '请选择工作量单位'], [!Unit || hasAmount, '请输入正确的工作量'])
  )
}

/** The lines of the form. `recount` runs when a planned date was picked. */
export function workItemFields({ OptionPerm }: WorkItemDraft, recount: () => void) {
  const hasWorkload = () => !OptionPerm || !!OptionPerm.Workload

  return fields([
    { label: '工作名称', key: 'ProgressName', kind: 'text', required: true },
    { label: '工作描述', key: 'Remark', kind: 'text', long: true },
    { label: '标记里程碑', key: 'IsMilestone', kind: 'switch' },
    // where work is below it, its dates follow from that
    ...plannedDates('both', { heading: '', fixed: OptionPerm && !OptionPerm.Date, changed: recount }),
    durationField,
    { label: '工作量', key: 'Workload.Total', kind: 'number', shown: hasWorkload },
    { label: '工作量单位', key: 'Workload.Unit', kind: 'workloadUnit', shown: hasWorkload },
  ])
}
