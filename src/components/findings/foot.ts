import { unbroken } from '@/components/display/facts'
import type { FindingListName } from './finding'

/** Somebody as servers name them, or the name alone. */
type Who = { LocationName?: string } | string | false | null | undefined

const nameOf = (who: Who) => (typeof who === 'object' ? who?.LocationName : who)

/** Who did something about a finding: "林晓燕 2026-12-29 11:16 上报". Nothing where nobody is known. */
export function deed(work: string, who: Who, date?: string | false) {
  const name = nameOf(who)
  if (!date) return name && name + work
  return [name, `${unbroken(date)}\u00a0${work}`].filter(Boolean).join(' ')
}

/** Who has to do something, whether it is done or not: "复检：周敏". */
export function duty(work: string, who: Who) {
  const name = nameOf(who)
  return name && `${work}：\u2060${name}`
}

interface People {
  CreatePerson?: Who
  RectAssignPerson?: Who
  RectManager?: Who
  ReChecker?: Who
}

/** All who have to do with a finding. In their own lists people needn't read their own name. */
export const peopleIn = (
  list: FindingListName,
  { CreatePerson, RectAssignPerson, RectManager, ReChecker }: People,
  found: string,
  date?: string | false,
) => [
  deed(found, list !== 'assigned' && CreatePerson, date),
  deed('下发', RectAssignPerson),
  duty('整改', list !== 'toRectify' && RectManager),
  duty('复检', list !== 'toRecheck' && ReChecker),
]

/** What stands small at the foot of a finding's card: what is known of these, in a line. */
export const footOf = (...parts: unknown[]) => parts.filter(Boolean).join('\u00a0· ')
