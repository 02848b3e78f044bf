import type { Period } from '@/core/records'
import { dateField, type Field } from '@/components/forms/fields'
import type { orderDates } from '@/components/forms/orderDates'
import type { Fact } from '@/components/display/facts'
import { AffStatus } from '@/core/enums'
import { utility } from '@/core/utility'
import type { ProjectRow } from './records'

/** The day by which a project has to be done, in red once it is late. */
export const plannedEnd = ({ DataStatus, PlanDate }: Pick<ProjectRow, 'DataStatus' | 'PlanDate'>): Fact => ({
  text: utility.trimDate(PlanDate.EndDate),
  strong: true,
  tone: DataStatus === AffStatus.Deferred ? 'danger' : undefined,
})

/** The lines of a planned period, which every form of work has. */
export function plannedDates(
  fill: Parameters<typeof orderDates>[2],
  { heading, ...settings }: Pick<Field, 'heading' | 'fixed' | 'changed'> = {},
): Field[] {
  const line = (end: keyof Period, word: string) =>
    dateField('PlanDate', end, fill, {
      label: `计划${word}日期`,
      placeholder: `请选择计划${word}时间`,
      required: true,
      ...settings,
    })
  return [{ heading, ...line('StartDate', '开始') }, line('EndDate', '结束')]
}

/** How many days the plan takes. They are counted, not typed. */
export const durationField = (days = 0): Field => ({
  label: '工期',
  key: 'PlanDate',
  kind: { text: () => `${days}天`, edit: () => {} },
  fixed: true,
})
