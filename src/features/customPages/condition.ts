import { answerAt, readDate } from '@/components/sheets/dateWheels'
import type { DateQuestion, PickedDate } from '@/platform/dialogs'
import type { Keyword } from './definition'

const wheels: Record<string, DateQuestion['type']> = { year: 'year', month: 'month', quarter: 'quarter', date: 'day' }

/** What the search field of a list shows, and what the list sends of it. */
export interface Condition {
  text: string
  values: Record<string, unknown>
}

/** Which wheels the condition is picked with; none where it is typed. */
export const wheelsOf = ({ ctrtype }: Pick<Keyword, 'ctrtype'>) =>
  Object.hasOwn(wheels, ctrtype) ? wheels[ctrtype] : undefined

export const typedCondition = ({ name }: Keyword, text: string): Condition => ({ text, values: { [name]: text } })

export function pickedCondition({ ctrtype, name }: Keyword, picked: PickedDate): Condition {
  const { year, result: text } = picked
  const [first = '', second] = name.split('|')
  if (ctrtype === 'date') return { text, values: { [first]: text } }
  if (ctrtype === 'year') return { text, values: { [first]: year } }
  const part = ctrtype === 'month' ? picked.month : picked.quarter
  if (second) return { text, values: { [first]: year, [second]: part } }
  return { text, values: { [first]: 100 * year! + Number(part) } }
}

/** Where a list begins: at the present year, month, quarter or day, if it says so. */
export function startCondition(keyword: Keyword): Condition {
  const type = wheelsOf(keyword)
  if (!type || keyword.value !== 1) return { text: '', values: {} }
  const now = answerAt({ type }, readDate())
  // picked months are texts, this one is not
  return pickedCondition(keyword, { ...now, month: Number(now.month) as never })
}

/** The date at which the wheels open again. A quarter opens at its first month. */
export const reopenAt = (text: string) =>
  text.replace(/年(\d)季度/, (_, quarter) => `-${`${3 * quarter - 2}`.padStart(2, '0')}-01`)
