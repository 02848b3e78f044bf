/*
 * Checks the three-way merge of plan items, writing each item as one letter.
 */
import { expect, it } from 'vitest'
import { mergeItems } from './plans'
import type { PlanItem } from './records'

const items = (names: string) => [...names].map((SecCheckItemName) => ({ SecCheckItemName, PeerSort: 0 }) as PlanItem)

it.each([
  ['nobody', 'abc', 'abc', 'abc'],
  ['only others', 'abc', 'Xbcd', 'Xbcd'],
  ['only the user', 'bZ', 'abc', 'bZ'],
  ['both, each another item', 'aYc', 'Xbc', 'XYc'],
  ['both, the same item', 'aYc', 'aXc', 'aYXc'],
  ['both, who each take one away', 'bc', 'ab', 'b'],
  ['both, who each add one', 'abcY', 'abcX', 'abcYX'],
])('keeps what others made of the items of a draft: changed by %s', (_, own, now, expected) => {
  // For aYc against abc and Xbc, the filter leaves Xc, as the user removed b; Y then goes in at
  // its own index 1, giving XYc.
  const merged = mergeItems(items(own), items('abc'), items(now))
  expect(merged.map(({ SecCheckItemName }) => SecCheckItemName).join('')).toBe(expected)
})
