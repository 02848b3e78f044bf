import { daysBetween } from '@/features/projects/days'
import { endpoints } from '../lib/api'

/** Those of every year; the others move with the moon. */
const holidays = ['01-01', '05-01', '05-02', '05-03', '05-04', '05-05', '10-01', '10-02', '10-03', '10-04', '10-05']

/** A Saturday, a Sunday or a holiday. */
const isOff = (day: string) => [0, 6].includes(new Date(day).getUTCDay()) || holidays.includes(day.slice(5))

/** A planned duration: in calendar days where `mode` is 0, else in work days. */
export const countDays = (mode: number, start: string, end: string) =>
  daysBetween(start, end).filter((day) => !mode || !isOff(day)).length

export default endpoints('/uni/Group/', {
  GetDateSettings: ({ params }) =>
    daysBetween(`${params.Year}-01-01`, `${params.Year}-12-31`)
      .filter(isOff)
      .map((day) => ({ SetDate: `${day} 00:00:00`, DateType: holidays.includes(day.slice(5)) ? 2 : 1 })),
})
