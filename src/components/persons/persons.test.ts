import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { pageKey } from '@/platform/page'
import type { TreeItem } from '@/components/tree/treeState'
import { departmentTree } from './departmentTree'
import { letterGroups } from './letterGroups'
import { useGroupPersons, type GroupPersons } from './useGroupPersons'

const person = (LocationName: string, Initial = 'A') =>
  ({ PersonnelId: LocationName, LocationName, Initial }) as GroupPerson
const letters = [
  { Initial: 'C', RecordCount: 2 },
  { Initial: 'W', RecordCount: 3 },
]
const persons = ['蔡国强', '陈敏', '王国庆', '王敏'].map((name) => person(name))

it.each([
  ['', 'C: 蔡国强 陈敏 +0, W: 王国庆 王敏 +1'],
  ['国', 'C: 蔡国强 +0, W: 王国庆 +0'],
  ['王', 'C:  +0, W: 王国庆 王敏 +0'],
])('persons under their letters, searched for "%s"', (search, shown) => {
  const groups = letterGroups({ persons, letters }, search)
  const text = groups.map(
    ({ letter, rows, missing }) => `${letter}: ${rows.map((row) => row.LocationName).join(' ')} +${missing}`,
  )
  expect(text.join(', ')).toBe(shown)
})

it('reaches the persons of every department, also below one that has none itself', () => {
  const department = (Id: string, ItemData: string[], ...Childs: any[]) => ({ Id, Name: Id, ItemData, Childs })
  const { items, open } = departmentTree(
    department(
      '公司',
      ['陈敏', '离职'],
      department('生产部', [], department('一车间', ['王敏', '蔡国强'])),
      department('新部门', []),
    ),
    persons,
  )
  const outline = ({ label, children }: TreeItem): string =>
    children ? `${label}(${children.map(outline).join(' ')})` : label
  expect(items.map(outline)).toEqual(['公司(生产部(一车间(王敏 蔡国强)) 新部门() 陈敏)'])
  expect(open.sort()).toEqual(['公司', '生产部'])
  expect(departmentTree(department('小公司', ['陈敏']), persons).open).toEqual(['小公司'])
})

/** A person list that is on its way; the test lets its answers arrive. */
function slowList() {
  const waiting: ((persons: GroupPerson[]) => void)[] = []
  let held: GroupPerson[] = []
  vi.spyOn(common.groupPerson, 'getAllPersons').mockImplementation(() => held)
  vi.spyOn(common.groupPerson, 'getPerson').mockImplementation(async () => [])
  vi.spyOn(common.groupPerson, 'getPersons').mockImplementation(() => new Promise((answer) => waiting.push(answer)))
  vi.spyOn(common.groupPerson, 'getPersonsPageInfo').mockResolvedValue({ RecordCount: 40, PageCount: 2, Initials: [] })
  const handlers: Record<string, () => void> = {}
  const page = {
    onShow: (handler: () => void) => handler(),
    onPullDown: () => {},
    listen: (event: string, handler: () => void) => (handlers[event] = handler),
  }
  let group!: GroupPersons
  mount(
    { setup: () => ((group = useGroupPersons()), () => null) },
    { global: { provide: { [pageKey as symbol]: page } } },
  )
  return { group, waiting, handlers, hold: (persons: GroupPerson[]) => (held = persons) }
}

const pageOf = (name: string) => Array.from({ length: 20 }, () => person(name))
const names = ({ persons }: GroupPersons) => [...new Set(persons.map(({ LocationName }) => LocationName))].join(' ')

beforeEach(() => void vi.restoreAllMocks())

it('shows what has arrived of a list, and then the list as the phone holds it', async () => {
  const { group, waiting, hold } = slowList()
  await vi.waitFor(() => expect(waiting).toHaveLength(1))
  waiting[0]!(pageOf('甲'))
  await vi.waitFor(() => expect(waiting).toHaveLength(2))
  expect(names(group)).toBe('甲')
  hold([person('甲', 'J'), person('乙', 'Y')])
  waiting[1]!(pageOf('乙'))
  await vi.waitFor(() => expect(group.letters.map(({ Initial }) => Initial)).toEqual(['J', 'Y']))
  expect(group.persons).toHaveLength(2)
})

it('mixes no persons of two groups', async () => {
  const { group, waiting, handlers } = slowList()
  await vi.waitFor(() => expect(waiting).toHaveLength(1))
  handlers.CurrentGroupChanged!()
  await vi.waitFor(() => expect(waiting).toHaveLength(2))
  waiting[1]!(pageOf('新'))
  waiting[0]!(pageOf('旧'))
  await vi.waitFor(() => expect(waiting).toHaveLength(3))
  expect(names(group)).toBe('新')
})
