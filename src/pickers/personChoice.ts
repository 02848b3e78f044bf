import { computed, ref, shallowRef } from 'vue'
import type { PersonChoice } from '@/components/forms/pick'
import { useGroupPersons, type GroupPersons } from '@/components/persons/useGroupPersons'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { usePage, type Page } from '@/platform/page'

/** What openers of the person pages send. */
export interface PersonQuestion {
  /** One person only. */
  radio?: boolean
  /** The ids of those marked at start. */
  selects?: string | string[]
  /** The same as the opener's record names them. */
  named?: PersonChoice[]
  /** Nobody is an answer, too. */
  canEmpty?: boolean
}

/**
 * One person, or a list. Where nobody is no answer, the opener keeps whom it has; so it does where the user was not shown
 * anybody yet.
 */
export function answerPersons(page: Page, { radio, canEmpty }: PersonQuestion, choices: PersonChoice[]) {
  if (!radio) page.answer('selected', choices)
  else if (choices.length || (canEmpty && common.groupPerson.list.persons.length))
    page.answer('selected', choices[0] ?? null)
  else page.back()
}

/** The ids of the marked persons, and the persons to choose from. The title-bar button gives those marked to `answer`. */
export function usePersonChoice(answer: (choices: PersonChoice[]) => void) {
  const list = useGroupPersons()
  const marked = ref<string[]>([])
  const named = shallowRef<PersonChoice[]>([])
  const group = computed(() => withFormer(list, named.value))

  usePage().onButton(() => {
    const wanted = new Set(marked.value)
    const here = group.value.persons.filter(({ PersonnelId }) => wanted.delete(PersonnelId)).map(toChoice)
    // while the list is on its way, persons marked at start may stand further down
    answer([...here, ...named.value.filter(({ id }) => wanted.has(id))])
  })

  function start(question: PersonQuestion) {
    named.value = question.named ?? []
    marked.value = [question.selects || []].flat()
  }
  return { marked, group, start }
}

/** Persons of a record who have left the group stand above the others: they stay in the record until they are unmarked. */
function withFormer(group: GroupPersons, named: PersonChoice[]): GroupPersons {
  if (!group.complete || !named.length) return group
  const ids = new Set(group.persons.map(({ PersonnelId }) => PersonnelId))
  const former = named.filter(({ id }) => !ids.has(id)).map(toPerson)
  if (!former.length) return group
  return {
    ...group,
    persons: [...former, ...group.persons],
    letters: [{ Initial: '#', RecordCount: former.length }, ...group.letters],
  }
}

const toChoice = ({ PersonnelId, LocationName }: GroupPerson): PersonChoice => ({ name: LocationName, id: PersonnelId })

const toPerson = ({ id, name }: PersonChoice): GroupPerson => ({
  PersonnelId: id,
  LocationName: name,
  Initial: '#',
  AvatarUrl: '',
  Job: '',
  Phone: '',
  GroupName: '',
})
