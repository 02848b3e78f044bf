import type { Field } from '@/components/forms/fields'
import { orderDates } from '@/components/forms/orderDates'
import { formatDate } from '@/core/format'
import { utility } from '@/core/utility'
import type { Period } from './records'

/** From when to when; nothing where neither is known. */
export const periodText = ({ StartDate, EndDate }: Partial<Period> = {}) =>
  StartDate || EndDate ? [StartDate, EndDate].map(utility.trimDate).join(' ~ ') : ''

/** A period as the forms take it, down to the minute. */
export const toMinutes = ({ StartDate, EndDate }: Period): Period => ({
  StartDate: utility.dateMinutes(StartDate),
  EndDate: utility.dateMinutes(EndDate),
})

/** The line of one end of a planned or actual period. A pick keeps both ends in order, as `orderDates` does. */
export function dateField(
  period: 'PlanDate' | 'ActDate',
  end: keyof Period,
  fill: Parameters<typeof orderDates>[2],
  { changed, ...field }: Pick<Field, 'label' | 'placeholder' | 'required' | 'fixed' | 'changed'>,
): Field {
  return {
    ...field,
    key: `${period}.${end}`,
    kind: 'date',
    date: { type: 1, value: formatDate(new Date(), 'yyyy-MM-dd') },
    changed(value, record) {
      orderDates(record[period], end, fill)
      changed?.(value, record)
    },
  }
}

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
export const durationField: Field = {
  label: '工期',
  key: 'Duration',
  kind: { text: (days: number) => `${days}天`, edit: () => {} },
  fixed: true,
}
