import { qorvel } from '@/core/api/qorvel'
import { quiet } from '@/core/http/loading'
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

const infos = cached(() => qorvel.Home.GetGeneralInfo<Infos>({}, quiet), 'infos')
// another version of the app may have left something else there
if (!infos.held?.Person) infos.clear()

const persons = keyed((PersonnelId: string) =>
  cached(() => qorvel.Personnel.GetPersonTip<Person>({ PersonnelId }, quiet)),
)

/** The signed-in person, and others by their id. */
export const person = {
  /** The general information as far as it is held. */
  get infos() {
    return infos.held
  },
  getInfos: infos.get,
  getPerson: (id: string) => persons(id).get(),
  getPersonName: async (id: string) => (await persons(id).get()).LocationName,
  /** Forgets the signed-in person. */
  clear: infos.clear,
}
