import { fields } from '@/components/forms/fields'
import { durationField, plannedDates } from './periods'
import type { WorkItem } from './records'

/** What the form of a work item fills in. */
export interface WorkItemDraft extends Pick<WorkItem, 'ProgressName' | 'IsMilestone' | 'Remark' | 'PlanDate'> {
  /** Of one that the project has already. */
  AffProjectProgressId?: string
  /** Null where it has to be counted. */
  Duration: number | null
  /** The amount as it was typed. */
  Workload: { Total: string | number | null; Unit: string }
  OptionPerm?: WorkItem['OptionPerm']
}

/** The lines of the form. A new item has an amount only with its unit. */
export function workItemFields(item: WorkItemDraft, days?: number) {
  const { OptionPerm, AffProjectProgressId, Workload } = item
  const hasWorkload = () => !OptionPerm || !!OptionPerm.Workload
  const isNew = !AffProjectProgressId
  const isAmount = (total: unknown) => Number(total) > 0

  return fields([
    { label: '工作名称', key: 'ProgressName', kind: 'text', required: true, missing: '请输入进度名称' },
    { label: '工作描述', key: 'Remark', kind: 'text', long: true },
    { label: '标记里程碑', key: 'IsMilestone', kind: 'switch' },
    // where work is below it, its dates follow from that
    ...plannedDates('both', {
      heading: '',
      fixed: OptionPerm && !OptionPerm.Date,
      changed: () => (item.Duration = null),
    }),
    durationField(days),
    {
      label: '工作量',
      key: 'Workload.Total',
      kind: 'amount',
      shown: hasWorkload,
      required: isNew && !!Workload.Unit,
      missing: '请输入正确的工作量',
      wrong: (total) => (isNew && Workload.Unit && !isAmount(total) ? '请输入正确的工作量' : undefined),
    },
    {
      label: '工作量单位',
      key: 'Workload.Unit',
      kind: 'workloadUnit',
      shown: hasWorkload,
      required: isNew && isAmount(Workload.Total),
    },
  ])
}
