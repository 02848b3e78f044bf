import { shallowRef } from 'vue'
import { qorvel } from '@/core/api/qorvel'
import { storage } from '@/platform/storage'
import { cached, keyed } from './cached'

interface Person {
  PersonnelId: string
  /** The name as it is shown. */
  LocationName: string
}

/** What the server tells about the signed-in person and the current group. */
export interface Infos {
  GroupId: string
  GroupName: string
  Person: Person & { Phone?: string; Email?: string; AvatarUrl?: string }
  Informations?: unknown
  Perms?: unknown
  Counts?: unknown
}

const infos = cached(() => qorvel.Home.GetGeneralInfo(), 'infos')
// another version of the app may have left something else there
if (!infos.held?.Person) infos.clear()

/** The windows of a phone share one login. This tells its persons apart: somebody else may sign in in another window. */
const OWNER = 'LoginOwner'
const readOwner = () => storage.get<string>(OWNER) ?? ''
/** Whom this window works for; nobody while it asks who is there. */
let own: string | undefined = readOwner()

const WHO = 'Me'
// a former version of the app did not keep it
const me = shallowRef(storage.get<Person>(WHO) ?? infos.held?.Person)

async function recognise(asked: Promise<Infos>) {
  const askedFor = own
  const answer = await asked
  // a late answer is about the former person
  if (askedFor === own && own === readOwner()) {
    const { PersonnelId, LocationName } = answer.Person
    me.value = { PersonnelId, LocationName }
    storage.set(WHO, me.value)
  }
  return answer
}

const persons = keyed((PersonnelId: string) => cached(() => qorvel.Personnel.GetPersonTip({ PersonnelId })))

/** The signed-in person, and others by their id. */
export const person = {
  /** Who is signed in, known on all pages above the tabs. A record of a form may have it as its own. */
  get me(): Person {
    return { ...me.value! }
  },
  /** Ends when that is known: only the first page after a sign-in may be opened so soon that it has to wait. */
  meet: async () => void (me.value ?? (await person.getInfos())),
  /** The general information as far as it is held. */
  get infos() {
    return infos.held
  },
  getInfos: () => recognise(infos.get()),
  /** Reads the general information anew. The former one stands until then. */
  renewInfos: () => recognise(infos.renew()),
  getPerson: (id: string) => persons(id).get(),
  getPersonName: async (id: string) => (await persons(id).get()).LocationName,
  /** Forgets what is known of the signed-in person. */
  clear: infos.clear,

  /** Whether somebody else has signed in in another window. */
  isReplaced: () => own !== undefined && own !== readOwner(),
  leave: () => void (own = undefined),
  /** Begins to work for who has just signed in in this window. */
  enter(isBack: boolean) {
    if (!isBack) {
      storage.set(OWNER, `${Date.now()}`)
      me.value = undefined
    }
    own = readOwner()
  },
  /** Whether it was the one who has just signed in that was here last, perhaps under another login name. */
  async isBack() {
    const former = storage.get<Person>(WHO)
    if (!former) return false
    const { result } = await qorvel.Home.GetGeneralInfo({}, { entersGroup: false })
    return result.Person.PersonnelId === former.PersonnelId
  },
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Home/GetGeneralInfo': Infos
    '/uni/Personnel/GetPersonTip': Person
  }
}
