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
  { changed, ...field }: Pick<Field, 'label' | 'placeholder' | 'heading' | 'required' | 'fixed' | 'changed'>,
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
