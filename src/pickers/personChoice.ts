import { onBeforeUnmount, ref } from 'vue'
import type { PersonChoice } from '@/components/forms/pick'
import type { GroupPersons } from '@/components/persons/useGroupPersons'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { usePage, type Page } from '@/platform/page'

/** What openers of the person pages send. */
export interface PersonQuestion {
  /** One person only. */
  radio?: boolean
  /** The ids of those marked at start. */
  selects?: string | string[]
  /** Nobody is an answer, too. */
  canEmpty?: boolean
}

export const idsOf = ({ selects }: PersonQuestion) => [selects || []].flat()

/** One person, or a list. Where nobody is no answer, the opener keeps whom it has. */
export function answerPersons(page: Page, { radio, canEmpty }: PersonQuestion, choices: PersonChoice[]) {
  if (!radio) page.answer('selected', choices)
  else if (choices.length || canEmpty) page.answer('selected', choices[0] ?? null)
  else page.back()
}

/** The ids of the marked persons. The title-bar button gives their names to `answer`, once. */
export function usePersonChoice(
  group: Pick<GroupPersons, 'persons' | 'complete'>,
  answer: (choices: PersonChoice[]) => void,
) {
  const marked = ref<string[]>([])
  let over = false
  onBeforeUnmount(() => (over = true))

  usePage().onButton(async () => {
    const missing = new Set(marked.value)
    const here = group.persons.filter(({ PersonnelId }) => missing.delete(PersonnelId)).map(toChoice)
    // while the list is on its way, persons marked at start may stand further down; later they are no longer in the group
    const others = group.complete ? [] : await Promise.all([...missing].map(common.person.getPerson))
    if (over) return
    over = true
    answer([...here, ...others.map(toChoice)])
  })
  return marked
}

const toChoice = ({ PersonnelId, LocationName }: Pick<GroupPerson, 'PersonnelId' | 'LocationName'>): PersonChoice => ({
  name: LocationName,
  id: PersonnelId,
})
