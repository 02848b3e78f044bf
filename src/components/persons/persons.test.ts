// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import type { GroupPerson } from '@/core/services/groupPerson'
import type { TreeItem } from '@/components/tree/treeState'
import { departmentTree } from './departmentTree'
import { letterGroups } from './letterGroups'

const person = (LocationName: string, Initial = 'A') =>
  ({ PersonnelId: LocationName, LocationName, Initial }) as GroupPerson
const letters = [
  { Initial: 'C', RecordCount: 2 },
  { Initial: 'W', RecordCount: 3 },
]
/**
 * Four persons for letters that count five in all: the second letter takes places 2 to 4 and finds
 * two, hence `+1`. Under a search `missing` is 0, whatever has yet to come.
 */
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
  // No person has the id `离职`, so it must vanish from the tree instead of leaving an empty leaf.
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
  // Departments come in reverse order and before the department's own persons, so `新部门` precedes
  // `生产部` and `陈敏` stands last.
  expect(items.map(outline)).toEqual(['公司(新部门() 生产部(一车间(王敏 蔡国强)) 陈敏)'])
  expect(open.sort()).toEqual(['公司', '生产部'])
  // The root is open even with no department below it.
  expect(departmentTree(department('小公司', ['陈敏']), persons).open).toEqual(['小公司'])
})
