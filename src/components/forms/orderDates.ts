export interface DateRange {
  StartDate: string
  EndDate: string
}

/**
 * Keeps the start of a range not after its end, by moving the date that the user did not just pick. `fill` says
 * which one a pick also fills while it is empty.
 */
export function orderDates(range: DateRange, picked: keyof DateRange, fill?: 'both' | 'start' | 'end') {
  const other = picked === 'StartDate' ? 'EndDate' : 'StartDate'
  const fills = fill === 'both' || fill === (other === 'EndDate' ? 'end' : 'start')
  if (range[other] ? range.StartDate > range.EndDate : fills) range[other] = range[picked]
}
