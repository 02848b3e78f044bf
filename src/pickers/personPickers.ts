import type { PersonChoice } from '@/components/forms/pick'
import { bus } from '@/platform/events'
import type { Page } from '@/platform/page'
import { storage } from '@/platform/storage'
import type { PersonQuestion } from './personChoice'

interface PersonPicker {
  /** What is asked until the opener says otherwise. */
  question: (query: { src?: string; radiotype?: string }) => PersonQuestion
  answer: (page: Page, question: PersonQuestion, choices: PersonChoice[]) => void
  /** The search field filters the lists instead of opening the search page. */
  filters?: boolean
  wholeDepartments?: boolean
  markByName?: boolean
  /** Marks do not outlast a change of tab. */
  fleeting?: boolean
}

/** The pages that pick persons. The older ones know no opener: they read the device and tell the whole app. */
export const personPickers: Record<string, PersonPicker> = {
  '/pages/common/person/select': {
    question: ({ radiotype }) => ({ radio: !!radiotype }),
    answer(page, { src = '', radio, canEmpty }, choices) {
      const data = radio ? (choices[0] ?? null) : choices
      bus.emit('person_selected', { src, data })
      if (data) page.emit('selected', data)
      else if (canEmpty) page.emit('selected')
    },
  },
  '/pages/common/dianjiantoyong/ryxz/ryxz': {
    question: ({ src }) => ({ src, radio: true }),
    answer: tellApp('selectDeptPerson'),
    markByName: false,
    fleeting: true,
  },
  '/pages/common/dianjiantoyong/rydx/rydx': {
    question: ({ src }) => ({ src, chosen: storedPersons(src) }),
    answer: tellApp('selectPerson'),
    filters: true,
    wholeDepartments: true,
  },
}

function tellApp(event: string): PersonPicker['answer'] {
  return (_, { src = '' }, choices) => choices.length && bus.emit(event + src, choices)
}

/** Another page keeps a text or a record of its own at the same place. */
function storedPersons(src = '') {
  const stored = storage.get<PersonChoice[]>(`personIds${src}`)
  return Array.isArray(stored) ? stored : []
}
