import type { Period } from '@/core/records'
import { utility } from '@/core/utility'

/** How something reads at a glance: each a colour of the theme. `caution` is for levels of danger only. */
export type Tone = 'accent' | 'success' | 'caution' | 'warning' | 'danger' | 'muted'

/** A short word on how something stands. */
export interface Tag {
  text: string
  tone?: Tone
  /** Only for what is late, or stands still until somebody acts. */
  solid?: boolean
}

/** Something known of a record, and what makes it stand out. */
export interface Fact {
  text: unknown
  strong?: boolean
  tone?: Tone
  /** Stands behind the text. */
  tag?: Tag
  /** What a tap on it opens. */
  open?: () => unknown
}

/** What is known of a record by its labels, which have no colon. Each is a `Fact` or a plain value. */
export type Facts = Record<string, unknown>

const isFact = (value: unknown): value is Fact => typeof value === 'object' && value !== null && 'text' in value
export const readFact = (value: unknown): Fact => (isFact(value) ? value : { text: value })
const hasValue = ({ text }: Fact) => text === 0 || (!!text && `${text as string}`.trim() !== '')

/** From when to when; nothing where neither is known. */
export const periodText = ({ StartDate, EndDate }: Partial<Period> = {}) =>
  StartDate || EndDate ? `${utility.trimDate(StartDate)} ~ ${utility.trimDate(EndDate)}` : ''

/** The facts that have a value, in their order. */
export const knownFacts = (facts: Facts) =>
  Object.entries(facts)
    .map(([label, value]) => ({ label, ...readFact(value) }))
    .filter(hasValue)
