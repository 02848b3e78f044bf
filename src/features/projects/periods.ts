import { utility } from '@/core/utility'
import type { Period } from './records'

/** From when to when; nothing where neither is known. */
export const periodText = ({ StartDate, EndDate }: Partial<Period> = {}) =>
  StartDate || EndDate ? [StartDate, EndDate].map(utility.trimDate).join(' ~ ') : ''
