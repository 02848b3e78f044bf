import type { Period } from '@/core/records'
import { formatDate } from '@/core/format'

const period = (start: Date, end: Date): Period => ({
  StartDate: formatDate(start, 'yyyy-MM-dd'),
  EndDate: formatDate(end, 'yyyy-MM-dd'),
})

/** The periods of a daily, a weekly (from Monday to Sunday) and a monthly report, by type. */
export function periodsAt(now: Date) {
  const [year, month, day] = [now.getFullYear(), now.getMonth(), now.getDate()]
  const monday = day - ((now.getDay() + 6) % 7)
  return [
    period(now, now),
    period(new Date(year, month, monday), new Date(year, month, monday + 6)),
    period(new Date(year, month, 1), new Date(year, month + 1, 0)),
  ]
}

/** A period as it reads: a single day, or start and end. */
export function periodText({ StartDate = '', EndDate = '' }: Partial<Period>) {
  const [start, end] = [StartDate.slice(0, 10), EndDate.slice(0, 10)]
  return start === end ? start : `${start} ~ ${end}`
}
