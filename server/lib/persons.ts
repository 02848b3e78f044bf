import type { Infos } from '@/core/services/person'
import type { GroupPerson, Letter } from '@/core/services/groupPerson'
import type { Profile } from '@/features/account/profile'
import { endpoints, type Call } from './api'
import { allSurnames, givenNames, initialOf, unusualNames } from './names'
import { groups, type Group } from './organisation'
import { pictureUrl } from './samples'
import { dice, idOf, paged, table } from './store'
import { allNodes, withData } from './trees'

/** The persons who can sign in by a short name, and the posts that they hold. */
export const accounts = [
  { Account: 'admin', LocationName: '周敏', Role: 'admin', posts: ['总经理办公室 办公室主任', '集团办公室 主任'] },
  { Account: 'manager', LocationName: '陈志远', Role: 'manager', posts: ['安全环保部 经理', '集团安环部 部长'] },
  {
    Account: 'checker',
    LocationName: '林晓燕',
    Role: 'checker',
    posts: ['安全环保部 安全员', '集团安环部 安全督查'],
  },
  { Account: 'worker', LocationName: '王建国', Role: 'worker', posts: ['一车间 操作工', '集团工程部 工程师'] },
  { Account: 'expired', LocationName: '赵立新', Role: 'worker', posts: ['设备部 维修工'] },
  { Account: 'demo', LocationName: 'demo', Role: 'worker', posts: ['行政人事部 人事专员'] },
] as const

type Account = (typeof accounts)[number]

export interface Person {
  PersonnelId: string
  LocationName: string
  Initial: string
  /** Empty when there is no picture. */
  AvatarUrl: string
  Job: string
  Phone: string
  Email: string
  /** The department, by name and id. */
  GroupName: string
  DepartmentId: string
  /** The short name to sign in with, where there is one. */
  Account?: Account['Account']
  /** What the person may do in the group: "admin" and "manager" manage, "checker" checks others' work. */
  Role: Account['Role']
  /** 0 woman, 1 man, 2 not told. */
  Gender?: number
  BirthDate?: string
  RegistCategory?: string
  ProfCertifNo?: string
  RegistCertifNo?: string
}

/** The persons of a group, in the order of its lists. */
export const persons = table('PersonnelId', (group): Person[] => {
  const luck = dice('persons' + group.GroupId)
  const posts = allNodes(group.departments).flatMap((department) =>
    department.ItemData.split(' ').flatMap((post) => {
      const [Job = '', count = 1] = post.split('×')
      return Array.from({ length: Job ? Number(count) : 0 }, (_, place) => ({ department, Job, first: !place }))
    }),
  )
  return posts
    .map(({ department, Job, first }, index): Person => {
      const number = `${groups.indexOf(group)}${String(index).padStart(4, '0')}`
      const account = accounts.find(({ posts }) => first && posts.some((post) => post === `${department.Name} ${Job}`))
      const LocationName =
        account?.LocationName ?? unusualNames[index - 40] ?? luck.pick([...allSurnames]) + luck.pick(givenNames)
      return {
        PersonnelId: account ? idOf('account', accounts.indexOf(account)) : idOf('person' + group.GroupId, index),
        LocationName,
        Initial: initialOf(LocationName),
        AvatarUrl: luck.likely(0.3) ? pictureUrl(`头像${luck.number(1, 12)}`) : '',
        Job,
        Phone: account ? `1370000000${accounts.indexOf(account)}` : `138000${number}`,
        Email: `${account?.Account ?? 'p' + number}@tavenor.example`,
        GroupName: department.Name,
        DepartmentId: department.Id,
        Account: account?.Account,
        Role:
          account?.Role ??
          (/经理|部长|主任|总|董事/.test(Job) ? 'manager' : /安全|环保/.test(Job) ? 'checker' : 'worker'),
      }
    })
    .sort(byName)
})

const { compare } = new Intl.Collator('zh-CN')
const byName = (one: Person, other: Person) =>
  compare(one.Initial, other.Initial) || compare(one.LocationName, other.LocationName)

/** The groups that a person belongs to; the person has the same id in each. */
export const groupsOf = ({ PersonnelId }: Person) => groups.filter((group) => persons(group).find(PersonnelId))

/** Whoever holds an account, in a group: to give sample records to. */
export const holder = (group: Group, account: 'admin' | 'manager' | 'checker' | 'worker') =>
  persons(group).all.find((person) => person.Account === account)!

/** A person as other records name one. */
export const reference = ({ PersonnelId, LocationName, AvatarUrl }: Person) => ({
  PersonnelId,
  LocationName,
  AvatarUrl,
})

/** Whether a record is the caller's own. */
export const isOwn = ({ person }: Call, { CreatePerson }: { CreatePerson: { PersonnelId: string } }) =>
  CreatePerson.PersonnelId === person.PersonnelId

export const isManager = ({ Role }: Person) => Role === 'admin' || Role === 'manager'

/** The ids of those in a manager's department and below; an administrator's are all. Others have none. */
export function subordinates(group: Group, person: Person) {
  const all = allNodes(group.departments)
  const own = person.Role === 'admin' ? all : allNodes(all.filter(({ Id }) => Id === person.DepartmentId))
  const departments = new Set(isManager(person) ? own.map(({ Id }) => Id) : [])
  const members = persons(group).all.filter(({ DepartmentId }) => departments.has(DepartmentId))
  return new Set(members.flatMap(({ PersonnelId }) => (PersonnelId === person.PersonnelId ? [] : PersonnelId)))
}

const changeDates = new Map<Group, string>()

/** The app reloads its stored list of persons when this date has changed. */
export function personsChanged(group: Group) {
  persons(group).all.sort(byName)
  changeDates.set(group, new Date().toISOString())
}

const card = ({
  PersonnelId,
  LocationName,
  Initial,
  AvatarUrl,
  Job,
  Phone,
  Email,
  GroupName,
}: Person): GroupPerson & { Email: string } => ({
  PersonnelId,
  LocationName,
  Initial,
  AvatarUrl,
  Job,
  Phone,
  Email,
  GroupName,
})

/** The first letters in list order, each with its pages and its first and last place on them. */
function pageInfo(list: Person[], size: number) {
  const Initials: (Letter & { Pages: { PageIndex: number; StartIndex: number; EndIndex: number }[] })[] = []
  for (const [index, { Initial }] of list.entries()) {
    if (Initials.at(-1)?.Initial !== Initial) Initials.push({ Initial, RecordCount: 0, Pages: [] })
    const letter = Initials.at(-1)!
    const PageIndex = Math.floor(index / size) + 1
    const place = index % size
    letter.RecordCount++
    if (letter.Pages.at(-1)?.PageIndex === PageIndex) letter.Pages.at(-1)!.EndIndex = place
    else letter.Pages.push({ PageIndex, StartIndex: place, EndIndex: place })
  }
  return { RecordCount: list.length, PageCount: Math.ceil(list.length / size), Initials }
}

/** The departments, from the group itself down, each with something of its own persons. */
function departmentTree<Shown>(group: Group, show: (person: Person) => Shown) {
  const members = new Map<string, Shown[]>()
  for (const person of persons(group).all)
    members.set(person.DepartmentId, [...(members.get(person.DepartmentId) ?? []), show(person)])
  return withData(group.departments, ({ Id }) => members.get(Id) ?? [])[0]
}

const ownFields = ['LocationName', 'RegistCategory', 'ProfCertifNo', 'RegistCertifNo', 'BirthDate'] as const

export default [
  endpoints('/uni/Home/', {
    GetGeneralInfo: ({ person, group }): Infos => ({
      GroupId: group.GroupId,
      GroupName: group.GroupName,
      Person: card(person),
      Informations: [],
      Perms: [],
      Counts: {},
    }),
  }),
  endpoints('/uni/Personnel/', {
    GetPersonTip: ({ group, params }) => card(persons(group).get(params.PersonnelId)),
    GetIsManager: ({ person }) => isManager(person),
    GetMyInfo: ({ person }): Profile => ({
      ...Object.fromEntries(ownFields.map((field) => [field, person[field] ?? ''])),
      Job: person.Job,
      Gender: person.Gender ?? 2,
      TelNum: person.Phone,
      Email: person.Email,
      GroupNames: [person.GroupName],
    }),
    /** A post belongs to its group, all else to the person in every group. */
    SetMyInfo({ person, params }) {
      person.Job = params.Job ?? person.Job
      for (const group of groupsOf(person)) {
        const member = persons(group).get(person.PersonnelId)
        for (const field of ownFields) member[field] = params[field] ?? member[field] ?? ''
        member.Gender = Number(params.Gender ?? member.Gender ?? 2)
        member.Initial = initialOf(member.LocationName)
        personsChanged(group)
      }
    },
  }),
  endpoints('/uni/Group/', {
    GetGroupPersonLastModifyDate: ({ group }) => changeDates.get(group) ?? '2024-01-01 08:00:00',
    GetPersonsPageInfo: ({ group, params }) => pageInfo(persons(group).all, Number(params.PageSize) || 20),
    GetPersonsPageData: ({ group, params }) => paged(persons(group).all, params, card),
    /** Whether the address book opens. */
    HasPersonPerm: ({ person }) => person.Role !== 'worker',
    GetGroupManagers: ({ group, params }) =>
      persons(group)
        .all.filter((person) => person.DepartmentId === params.GroupId && isManager(person))
        .map(reference),
    GetGroupTree: ({ group }) => departmentTree(group, reference),
    GetGroupTreePerson: ({ group }) => departmentTree(group, ({ PersonnelId }) => PersonnelId),
  }),
  endpoints('/and/Group/', {
    GetGroupTreePerson: ({ group }) => departmentTree(group, ({ PersonnelId }) => PersonnelId),
  }),
]
