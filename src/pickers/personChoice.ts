import { onBeforeUnmount, ref } from 'vue'
import type { PersonChoice } from '@/components/forms/pick'
import type { GroupPersons } from '@/components/persons/useGroupPersons'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { usePage } from '@/platform/page'

/** What openers of the person pages send. */
export interface PersonQuestion {
  /** Comes back with the answer, so that the opener can tell its questions apart. */
  src?: string
  /** One person only. */
  radio?: boolean
  /** The ids of those marked at start. */
  selects?: string | string[]
  /** The same by name: these stay in the answer although the list may no longer have them. */
  chosen?: PersonChoice[]
  /** Nobody is an answer, too. */
  canEmpty?: boolean
}

export const idsOf = ({ selects, chosen = [] }: PersonQuestion) => [selects || chosen.map(({ id }) => id)].flat()

/** The ids of the marked persons. The title-bar button gives their names to `answer`, once. */
export function usePersonChoice(
  group: GroupPersons,
  answer: (choices: PersonChoice[]) => void,
  { chosen = [] }: PersonQuestion = {},
) {
  const marked = ref<string[]>([])
  let over = false
  onBeforeUnmount(() => (over = true))

  usePage().onButton(async () => {
    const missing = new Set(marked.value)
    const here = group.persons.filter(({ PersonnelId }) => missing.delete(PersonnelId)).map(toChoice)
    const named = chosen.filter(({ id }) => missing.delete(id))
    // while the list is on its way, persons marked at start may stand further down; later they are no longer in the group
    const complete = common.groupPerson.getAllPersons().length
    const others = complete ? [] : await Promise.all([...missing].map(common.person.getPerson))
    if (over) return
    over = true
    answer([...here, ...named, ...others.map(toChoice)])
  })
  return marked
}

const toChoice = ({ PersonnelId, LocationName }: Pick<GroupPerson, 'PersonnelId' | 'LocationName'>): PersonChoice => ({
  name: LocationName,
  id: PersonnelId,
})
