import { DAY } from '@/core/format'

const dayAt = (time: number) => new Date(time).toISOString().slice(0, 10)

/** The day that a date-time begins with, as a universal time: there every day is as long as the others. */
function timeOf(date: string) {
  const day = date.slice(0, 10)
  const time = /^\d{4}-\d\d-\d\d$/.test(day) ? Date.parse(day) : NaN
  return Number.isNaN(time) || dayAt(time) !== day ? NaN : time
}

/** Every day from one date to another, both included; none where one of them is no date or they are in the wrong order. */
export function daysBetween(start: string, end: string) {
  const days: string[] = []
  const last = timeOf(end)
  for (let time = timeOf(start); time <= last; time += DAY) days.push(dayAt(time))
  return days
}
