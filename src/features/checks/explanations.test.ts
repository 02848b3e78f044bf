/*
 * Checks that numbers follow the tree depth first and that a search leaves them unchanged.
 */
import { expect, it } from 'vitest'
import { numberItems, searchItems } from './explanations'

it('numbers items by their way through the tree, also those that a search leaves', () => {
  const leaf = (Name: string, Remark?: string) => ({ Id: Name, Name, ItemData: { Remark } })
  const items = numberItems([{ ...leaf('A'), Childs: [leaf('A1'), leaf('A2', '每月校验')] }, leaf('B')])
  expect(items.map(({ name }) => name)).toEqual(['1、A', '1、1、A1', '1、2、A2', '2、B'])
  expect(searchItems(items, '校验').map(({ name }) => name)).toEqual(['1、2、A2'])
  // Each string includes the empty text, so no item is filtered out.
  expect(searchItems(items, '')).toHaveLength(4)
})
