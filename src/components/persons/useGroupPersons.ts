import { shallowReactive } from 'vue'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { indexPersons, PAGE_SIZE, type PersonsPageInfo } from '@/core/services/personPages'
import { usePage } from '@/platform/page'

export interface GroupPersons {
  /** In list order, as far as they are here. */
  persons: GroupPerson[]
  /** The letters of the whole list. */
  letters: Pick<PersonsPageInfo['Initials'][number], 'Initial' | 'RecordCount'>[]
}

/** The persons of the group: at once where the phone holds them, else as they arrive. What changes follows on each show. */
export function useGroupPersons() {
  const page = usePage()
  const group = shallowReactive<GroupPersons>({ persons: [], letters: [] })
  let reading: symbol

  function useHeld() {
    const persons = common.groupPerson.getAllPersons()
    if (!persons.length) return false
    if (persons !== group.persons) Object.assign(group, { persons, letters: indexPersons(persons).Initials })
    return true
  }

  async function read() {
    const own = (reading = Symbol())
    const { getPerson, getPersons, getPersonsPageInfo } = common.groupPerson

    if (!useHeld()) {
      const { Initials } = await getPersonsPageInfo()
      if (own !== reading) return
      group.letters = Initials
      const loaded = [...group.persons]
      let more: GroupPerson[]
      do {
        more = await getPersons(loaded.length / PAGE_SIZE + 1)
        if (own !== reading) return
        loaded.push(...more)
        // seldom where there are many, since all is arranged anew
        if (loaded.length > group.persons.length * 1.2) group.persons = [...loaded]
      } while (more.length === PAGE_SIZE && !useHeld())
    }
    await getPerson([]) // answered once the list is what the server has now
    if (own === reading) useHeld()
  }

  page.onShow(read)
  page.onPullDown(read)
  page.listen('CurrentGroupChanged', () => {
    Object.assign(group, { persons: [], letters: [] })
    return read()
  })
  return group
}
