import { shallowReactive } from 'vue'
import { qorvel } from '@/core/api/qorvel'
import { failureText, isUnanswered } from '@/core/http/failure'
import { requestGate } from '@/core/http/gate'
import { stopwatch } from '@/platform/stopwatch'
import { storage } from '@/platform/storage'

/** A person of the group's list. */
export interface GroupPerson {
  PersonnelId: string
  LocationName: string
  /** The letter under which the list shows the person. */
  Initial: string
  AvatarUrl: string
  Job: string
  Phone: string
  GroupName: string
}

/** How many persons stand under a letter, one letter after the other. */
export interface Letter {
  Initial: string
  RecordCount: number
}

const STORED = 'LocalPersons'
const CHECK_EVERY = 10_000
/** Large, so that 5,000 persons take a dozen requests. A server that gives fewer a page has the more pages. */
const PAGE_SIZE = 500

interface PersonList {
  lastModifyDate: string
  Persons: GroupPerson[]
}

/** The persons of the current group, in list order: one list for all who show them, which tells how it stands. */
const list = shallowReactive({
  /** As far as they are here: each in its place, with holes for the others. */
  persons: [] as GroupPerson[],
  /** The letters of the whole list. */
  letters: [] as Letter[],
  loading: false,
  /** Why the others are missing. */
  failed: '',
  complete: false,
  /** Reads on, or reads what has changed. */
  next: () => refresh().catch(() => {}),
  /** Reads those around a place first. */
  hurry: (place: number) => void (urgent = place),
})
export type GroupPersons = typeof list

/** The last whole list, and how long ago the server has confirmed it. */
let whole: PersonList | undefined
let sinceCheck: (() => number) | undefined
/** A newer one, as far as it has arrived, and the pages that it lacks. What broke off goes on from here. */
let part: (PersonList & { pages: GroupPerson[][]; size: number; due: number[] }) | undefined
let urgent = 0

interface Reading {
  stopped: boolean
  ended?: Promise<void>
}
let reading: Reading | undefined

/**
 * The list is kept on the device. The server is asked for changes at most every ten seconds, and for the list only when
 * it has changed.
 */
export const groupPerson = {
  list,
  /** Fails where the list can't be had. */
  refresh,
  /** The whole list, empty while there is none. */
  getAllPersons: () => (list.complete ? list.persons : []),

  /** The persons among the ids, in their order, once the list is there. */
  async getPerson(ids: string[]) {
    // where the group changes meanwhile, that of the new one
    do await refresh()
    while (!list.complete)
    const byId = new Map(list.persons.map((person) => [person.PersonnelId, person]))
    return ids.flatMap((id) => byId.get(id) ?? [])
  },

  /** The user has changed something in it: the server is asked at once. */
  renew() {
    groupPerson.stop()
    sinceCheck = undefined
    return list.next()
  },

  /** Starts anew for another group. */
  clear() {
    groupPerson.stop()
    reading = whole = part = sinceCheck = undefined
    urgent = 0
    storage.remove(STORED)
    Object.assign(list, { persons: [], letters: [], loading: false, failed: '', complete: false })
    setTimeout(list.next)
  },

  /** Ends a running reload before its next page. */
  async stop() {
    if (!reading) return
    reading.stopped = true
    await reading.ended
  },
}

// after the first page has been drawn: the list may be long
setTimeout(() => {
  const stored = storage.get<PersonList>(STORED)
  if (stored?.Persons) whole ??= stored
  if (storage.get('Token')) list.next()
})

function refresh() {
  if (reading?.ended && !reading.stopped) return reading.ended
  const own: Reading = (reading = { stopped: false })
  return (own.ended = update(own).finally(() => {
    if (reading === own) reading = undefined
  }))
}

async function update(own: Reading) {
  if (sinceCheck && sinceCheck() <= CHECK_EVERY) return
  list.loading = true
  list.failed = ''
  try {
    const { result } = await qorvel.Group.GetGroupPersonLastModifyDate()
    if (!own.stopped && result !== whole?.lastModifyDate) await load(result, own)
    if (own.stopped) return
    sinceCheck = stopwatch()
    use(whole!)
  } catch (error) {
    if (own.stopped) return
    // without a connection the phone's own list has to do; a server that answers may have refused it to this user
    if (whole && isUnanswered(error)) return use(whole)
    list.failed = failureText(error)
    throw error
  } finally {
    if (reading === own) list.loading = false
  }
}

/** Reads the list page by page, all as one request to the gate. */
async function load(lastModifyDate: string, own: Reading) {
  if (part?.lastModifyDate !== lastModifyDate) part = { lastModifyDate, Persons: [], pages: [], size: 0, due: [1] }
  const now = part
  await new Promise<void>((admitted) => requestGate.start(admitted))
  try {
    while (now.due.length && !own.stopped) {
      const wanted = Math.floor(urgent / now.size) + 1
      const PageIndex = now.due.includes(wanted) ? wanted : now.due[0]!
      const { result } = await requestGate.admit(() => {
        if (!now.size && !list.complete) loadLetters(own)
        return qorvel.Group.GetPersonsPageData({ PageSize: PAGE_SIZE, PageIndex })
      })
      if (own.stopped) return
      const { PagingData, TotalPagingCount } = result
      if (!now.size) {
        // a server may hide persons of a page, and still count them
        now.size = PagingData.length || PAGE_SIZE
        now.due = Array.from({ length: TotalPagingCount }, (_, index) => index + 1)
      }
      now.due = now.due.filter((page) => page !== PageIndex)
      now.pages[PageIndex] = PagingData
      now.Persons = now.Persons.slice()
      PagingData.forEach((person, index) => (now.Persons[(PageIndex - 1) * now.size + index] = person))
      if (!list.complete) list.persons = now.Persons
    }
  } finally {
    requestGate.end()
  }
  if (own.stopped) return
  whole = { lastModifyDate, Persons: now.pages.flat() }
  part = undefined
  storage.set(STORED, whole)
}

/** The letters are there before the persons, so that a finger can find its way at once. */
async function loadLetters(own: Reading) {
  try {
    const { result } = await qorvel.Group.GetPersonsPageInfo({ PageSize: PAGE_SIZE })
    if (!own.stopped && !list.complete) list.letters = result.Initials
  } catch {
    // they come with the whole list
  }
}

function use({ Persons }: PersonList) {
  if (list.complete && list.persons === Persons) return
  Object.assign(list, { persons: Persons, letters: lettersOf(Persons), complete: true })
}

/** A letter that comes again after another stands there again. */
function lettersOf(persons: Pick<GroupPerson, 'Initial'>[]) {
  const letters: Letter[] = []
  for (const { Initial } of persons) {
    const last = letters.at(-1)
    if (last && last.Initial === Initial) last.RecordCount++
    else letters.push({ Initial, RecordCount: 1 })
  }
  return letters
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Group/GetGroupPersonLastModifyDate': string
    '/uni/Group/GetPersonsPageData': { PagingData: GroupPerson[]; TotalPagingCount: number }
    '/uni/Group/GetPersonsPageInfo': { Initials: Letter[] }
  }
}
