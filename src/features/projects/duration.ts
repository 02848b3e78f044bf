import type { Period } from '@/core/records'
import { qorvel } from '@/core/api/qorvel'
import { silently } from '@/core/http/failure'
import { daysBetween } from './days'

interface Planned {
  PlanDate: Period
  Duration: number
}

/**
 * Counts planned durations, in calendar days where `mode` is 0, else without the days off of the group. These are asked
 * for by the year; where that fails, all of its days count. Only the newest count stays.
 */
export function createDuration() {
  const known = new Map<string, Set<string>>()
  let latest = 0

  async function daysOff(Year: string) {
    if (!known.has(Year)) {
      const { result } = await silently(qorvel.Group.GetDateSettings({ Year }))
      const off = result.filter(({ DateType }) => DateType > 0)
      known.set(Year, new Set(off.map(({ SetDate }) => SetDate.slice(0, 10))))
    }
    return known.get(Year)!
  }

  return async function count(record: Planned, mode: number) {
    const own = ++latest
    const days = daysBetween(record.PlanDate.StartDate, record.PlanDate.EndDate)
    let off = 0
    if (mode)
      for (const year of new Set(days.map((day) => day.slice(0, 4)))) {
        const free = await daysOff(year).catch(() => new Set<string>())
        off += days.filter((day) => free.has(day)).length
      }
    if (own === latest) record.Duration = days.length - off
  }
}
