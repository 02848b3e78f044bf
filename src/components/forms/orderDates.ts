import type { Period } from '@/core/records'
import { utility } from '@/core/utility'

/** A range as the forms take it: both ends down to the minute, and empty where a server has none. */
export const toMinutes = (range?: Partial<Record<keyof Period, string | null>> | null): Period => ({
  StartDate: utility.dateMinutes(range?.StartDate),
  EndDate: utility.dateMinutes(range?.EndDate),
})

/**
 * Keeps the start of a range not after its end, by moving the date that the user did not just pick. `fill` says
 * which one a pick also fills while it is empty.
 */
export function orderDates(range: Period, picked: keyof Period, fill?: 'both' | 'start' | 'end') {
  const other = picked === 'StartDate' ? 'EndDate' : 'StartDate'
  const fills = fill === 'both' || fill === (other === 'EndDate' ? 'end' : 'start')
  if (range[other] ? range.StartDate > range.EndDate : fills) range[other] = range[picked]
}
