import { qorvel } from '@/core/api/qorvel'
import { requestGate } from '@/core/http/gate'
import { quiet } from '@/core/http/loading'
import type { Reply } from '@/core/http/types'
import { storage } from '@/platform/storage'
import { indexPersons, PAGE_SIZE, pageOf, type GroupPerson, type PersonsPageInfo } from './personPages'

export type { GroupPerson, PersonsPageInfo }

const STORED = 'LocalPersons'
const CHECK_EVERY = 10_000

interface PersonList {
  lastModifyDate: string
  Persons: GroupPerson[]
}

/** The last complete list. It is in use once the server has confirmed its date: then `byId` is there. */
let list: PersonList | undefined
let byId: Map<string, GroupPerson> | undefined
let pageInfo: PersonsPageInfo | undefined
let checkedAt: number | undefined
let reloading: Promise<void> | undefined
let stopping = false

const askedIds = createLine<string[], GroupPerson[]>()
const askedPages = createLine<number, GroupPerson[]>()
const askedPageInfo = createLine<void, PersonsPageInfo>()

/**
 * The persons of the current group, kept on the device. Reads wait until the list can answer them. The server is asked
 * for changes at most every ten seconds, and for the list only when it has changed.
 */
export const groupPerson = {
  /** The whole list in use, empty while there is none. */
  getAllPersons: () => (byId && list?.Persons) ?? [],
  /** The persons among the ids, in their order. */
  getPerson: (ids: string[]) => read(askedIds, ids),
  /** A page of 20, counted from 1. */
  getPersons: (pageIndex: number) => read(askedPages, pageIndex),
  getPersonsPageInfo: () => read(askedPageInfo, undefined),

  /** Starts anew for another group. */
  clear() {
    groupPerson.stop()
    list = byId = pageInfo = checkedAt = undefined
    storage.remove(STORED)
    setTimeout(refresh)
  },

  /** Ends a running reload before its next page. */
  async stop() {
    stopping = !!reloading
    await reloading
  },
}

// after the first page has been drawn: the list may be long
setTimeout(() => {
  const stored = storage.get<PersonList>(STORED)
  if (stored?.Persons) list ??= stored
  if (storage.get('Token')) refresh()
})

function read<Q, A>(line: Line<Q, A>, question: Q) {
  const answer = line.ask(question)
  refresh()
  return answer
}

async function refresh() {
  const now = Date.now()
  if (checkedAt && now - checkedAt <= CHECK_EVERY) return answer()
  checkedAt = now
  try {
    const { result } = await qorvel.Group.GetGroupPersonLastModifyDate<string>()
    if (!list || list.lastModifyDate !== result) reload(result)
    else if (byId) answer()
    else use(list)
  } catch (failure) {
    makeDo(failure)
  }
}

/** Until the next read asks again, the phone's own list has to do. Without one, whoever waits hears why. */
function makeDo(failure: unknown) {
  checkedAt = undefined
  // a server that answers may have refused this user the list
  if (list && !(failure as Reply).data) use(list)
  else for (const line of [askedIds, askedPages, askedPageInfo]) line.refuse(failure)
}

function reload(lastModifyDate: string) {
  reloading ??= new Promise((ended) =>
    // one request to the gate, from the first page to the last
    requestGate.start(async () => {
      try {
        const Persons = await loadPersons()
        if (Persons) {
          storage.set(STORED, { lastModifyDate, Persons })
          use({ lastModifyDate, Persons })
        } else checkedAt = undefined
      } catch (failure) {
        makeDo(failure)
      } finally {
        reloading = undefined
        stopping = false
        requestGate.end()
        ended()
      }
    }),
  )
}

/** All persons, page by page; nothing when it was stopped. */
async function loadPersons() {
  const persons: GroupPerson[] = []
  for (let PageIndex = 1, pages = 1; PageIndex <= pages; PageIndex++) {
    if (stopping) return
    const { result } = await requestGate.admit(() => {
      loadPageInfo().then(
        () => answerPages(persons),
        () => {},
      )
      return qorvel.Group.GetPersonsPageData<{ PagingData: GroupPerson[]; TotalPagingCount: number }>(
        { PageSize: PAGE_SIZE, PageIndex },
        { showLoading: PageIndex === 1 },
      )
    })
    persons.push(...result.PagingData)
    pages = result.TotalPagingCount
    answerPages(persons)
  }
  return persons
}

async function loadPageInfo() {
  pageInfo = (await qorvel.Group.GetPersonsPageInfo<PersonsPageInfo>({ PageSize: PAGE_SIZE }, quiet)).result
}

function use(complete: PersonList) {
  list = complete
  byId = new Map(list.Persons.map((person) => [person.PersonnelId, person]))
  pageInfo = indexPersons(list.Persons)
  answer()
}

function answer() {
  const persons = byId
  if (persons) askedIds.serve((ids) => ids.flatMap((id) => persons.get(id) ?? []))
  answerPages(groupPerson.getAllPersons())
}

function answerPages(persons: GroupPerson[]) {
  askedPages.serve((pageIndex) => pageOf(persons, pageIndex, pageInfo?.RecordCount))
  askedPageInfo.serve(() => pageInfo)
}

interface Line<Q, A> {
  ask(question: Q): Promise<A>
  /** Answers the questions in turn, up to the first that `find` has nothing for. */
  serve(find: (question: Q) => A | undefined): void
  refuse(failure: unknown): void
}

function createLine<Q, A>(): Line<Q, A> {
  const waiting: { question: Q; answer: (found: A) => void; refuse: (failure: unknown) => void }[] = []
  return {
    ask: (question) => new Promise((answer, refuse) => waiting.push({ question, answer, refuse })),
    serve(find) {
      for (let first = waiting[0]; first; first = waiting[0]) {
        const found = find(first.question)
        if (found === undefined) return
        waiting.shift()
        first.answer(found)
      }
    },
    refuse(failure) {
      for (const { refuse } of waiting.splice(0)) refuse(failure)
    },
  }
}
