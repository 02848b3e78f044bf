import { common } from '@/core/common'
import { utility } from '@/core/utility'
import type { FindingListName } from './finding'

/** Somebody as servers name them, or the name alone. */
type Who = { LocationName?: string } | string | false | null | undefined

const nameOf = (who: Who) => (typeof who === 'object' ? who?.LocationName : who)

/** Who did something about a finding: "林晓燕 2026-12-29 11:16 上报". Nothing where nobody is known. */
export function deed(work: string, who: Who, date?: string | false) {
  const name = nameOf(who)
  if (!date) return name && name + work
  return [name, utility.trimDate(date), work].filter(Boolean).join(' ')
}

/** Who has to do something, whether it is done or not: "复检：周敏". */
export function duty(work: string, who: Who) {
  const name = nameOf(who)
  return name && `${work}：${name}`
}

interface People {
  CreatePerson?: Who
  RectAssignPerson?: Who
  RectManager?: Who
  ReChecker?: Who
}

/** In the list of what is theirs to do people needn't read their own name. Some also see there what others have to do. */
export const unlessMe = (who: Who) => (nameOf(who) === common.person.me.LocationName ? undefined : who)

/** All who have to do with a finding. */
export const peopleIn = (
  list: FindingListName,
  { CreatePerson, RectAssignPerson, RectManager, ReChecker }: People,
  found: string,
  date?: string | false,
) => [
  deed(found, list === 'assigned' ? unlessMe(CreatePerson) : CreatePerson, date),
  deed('下发', RectAssignPerson),
  duty('整改', list === 'toRectify' ? unlessMe(RectManager) : RectManager),
  duty('复检', list === 'toRecheck' ? unlessMe(ReChecker) : ReChecker),
]

/** What stands small at the foot of a finding's card: what is known of these. */
export const footOf = (...parts: unknown[]) => parts.filter(Boolean) as string[]
