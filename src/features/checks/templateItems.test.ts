/*
 * Checks that marked ids come out in the tree's order, numbered from 1, and that the first of them
 * decides the parent.
 */
import { expect, it } from 'vitest'
import { takeItems } from './templateItems'

const item = (id: string, ...children: { id: string; label: string }[]) => ({ id, label: `item ${id}`, children })
const tree = [item('A', item('A1'), item('A2')), item('B')]

// B is marked before A2 in the first row, yet A2 leads, so its parent A is given.
it.each([
  [['B', 'A2'], 'A', '1、item A2\n2、item B', ['A2', 'B']],
  [['A1', 'A'], 'A', '1、item A\n2、item A1', ['A', 'A1']],
  [['B'], 'B', '1、item B', ['B']],
])('takes %j over in the order of the tree', (marked, ParentTemplateItemId, CheckedNames, CheckedIds) =>
  expect(takeItems('T', tree, marked)).toEqual({ TemplateId: 'T', ParentTemplateItemId, CheckedNames, CheckedIds }),
)

it('takes nothing where nothing is marked', () => expect(takeItems('T', tree, [])).toBeUndefined())
