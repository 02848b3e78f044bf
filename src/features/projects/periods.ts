import { utility } from '@/core/utility'
import type { Period } from './records'

/** From when to when, with its line break between the two; nothing where neither is known. */
export const periodText = ({ StartDate, EndDate }: Partial<Period> = {}) =>
  StartDate || EndDate
    ? [StartDate, EndDate].map((date) => utility.trimDate(date).replace(' ', '\u00a0')).join('\u00a0~ ')
    : ''
