import { ref, watchEffect } from 'vue'
import type { Period } from '@/core/records'
import { qorvel } from '@/core/api/qorvel'
import { silently } from '@/core/http/failure'
import { daysBetween } from './days'

interface Plan {
  PlanDate: Period
  /** As the server has counted it; null once the form has other dates, or another way of counting. */
  Duration: number | null
  /** 0 counts calendar days, anything else leaves out the days off of the group. */
  DurationFormulaMode: number
}

/** How many days a plan takes. Days off are asked for by the year; where that fails, all of its days count. */
export function useDuration(plan: () => Plan | undefined) {
  const known = new Map<string, Set<string>>()

  async function daysOff(Year: string) {
    if (!known.has(Year)) {
      const { result } = await silently(qorvel.Group.GetDateSettings({ Year }))
      const off = result.filter(({ DateType }) => DateType > 0)
      known.set(Year, new Set(off.map(({ SetDate }) => SetDate.slice(0, 10))))
    }
    return known.get(Year)!
  }

  async function count() {
    const { PlanDate, Duration, DurationFormulaMode } = plan()!
    if (typeof Duration === 'number') return Duration
    const days = daysBetween(PlanDate.StartDate, PlanDate.EndDate)
    let off = 0
    if (DurationFormulaMode)
      for (const year of new Set(days.map((day) => day.slice(0, 4)))) {
        const free = await daysOff(year).catch(() => new Set<string>())
        off += days.filter((day) => free.has(day)).length
      }
    return days.length - off
  }

  const shown = ref<number>()
  let latest = 0
  watchEffect(async () => {
    if (!plan()) return
    const own = ++latest
    const days = await count()
    if (own === latest) shown.value = days
  })

  return { /** What the form shows. */ days: shown, /** What it sends. */ count }
}
