/*
 * Checks the tree's logic without a component, on one small company of departments, workshops and
 * persons. `visibleRows` turns the tree into rows, `linkMarks` works out full and half marks from
 * plain ids, and `toggleMark` takes such a row and the full marks to give the marks after a tap.
 * `markedItems` then turns ids back into nodes. Sets of ids are compared as sorted texts, so order
 * counts only for rows and for `markedItems`.
 */
import { describe, expect, it } from 'vitest'
import { linkMarks, markedItems, toggleMark, visibleRows, type TreeItem } from './treeState'

/**
 * A node without children gets no `children` property at all, not an empty list.
 */
const node = (id: string, ...children: TreeItem[]): TreeItem => ({
  id,
  label: id,
  ...(children.length && { children }),
})

const works = node(
  '公司',
  node('生产部', node('一车间', node('王建国'), node('林晓燕')), node('二车间', node('王敏'))),
  node('财务部'),
)
const items = [works]

describe('rows on show', () => {
  const everywhere = () => true
  // Opens nothing by itself, only what leads to a find. Without a search that leaves just the
  // root.
  const nowhere = (_id: string, leadsToFound: boolean) => leadsToFound

  it.each([
    ['closed', '', nowhere, '公司'],
    ['open', '', everywhere, '公司 生产部 一车间 王建国 林晓燕 二车间 王敏 财务部'],
    ['found persons under their departments', '王', nowhere, '公司 生产部 一车间 王建国 二车间 王敏'],
    ['a found department holds all of its persons', '一车间', everywhere, '公司 生产部 一车间 王建国 林晓燕'],
    ['a found department stays closed', '一车间', nowhere, '公司 生产部 一车间'],
    ['what leads to a find can be closed', '王', (id: string) => id !== '一车间', '公司 生产部 一车间 二车间 王敏'],
    ['nothing found', '仓库', everywhere, ''],
  ])('%s', (_name, search, isOpen, shown) => {
    expect(
      visibleRows(items, isOpen, search)
        .map(({ item }) => item.id)
        .join(' '),
    ).toBe(shown)
  })

  // Ids may repeat in the tree, so a row's key cannot be the id alone: two parents and twice the
  // same child need four keys.
  it('tells apart one person in two departments', () => {
    const rows = visibleRows([node('a', node('x')), node('b', node('x'))], everywhere)
    expect(rows.map(({ level }) => level)).toEqual([1, 2, 1, 2])
    expect(new Set(rows.map(({ key }) => key)).size).toBe(4)
  })
})

/**
 * An empty text gives no words, where `split` alone would give one empty word.
 */
const words = (text: string) => text.split(' ').filter(Boolean)
const sorted = (ids: Iterable<string>) => [...ids].sort().join(' ')

// A marked parent with no marked child means everything below it. Once some child is marked, the
// children decide: with only one of two persons marked, the workshop and all above it become half.
it.each([
  ['a parent alone stands for all below', '一车间', '一车间 王建国 林晓燕', '公司 生产部'],
  ['all children make their parents', '王建国 林晓燕 王敏', '一车间 二车间 王建国 林晓燕 王敏 生产部', '公司'],
  ['a half-marked parent adds no children', '公司 生产部 一车间 王建国', '王建国', '一车间 公司 生产部'],
  ['ids that are not in the tree stay', '仓库', '仓库', ''],
])('linked marks: %s', (_name, ids, full, half) => {
  const marks = linkMarks(items, words(ids))
  expect(sorted(marks.full)).toBe(sorted(words(full)))
  expect(sorted(marks.half)).toBe(sorted(words(half)))
})

const several = { several: true }
const linked = { several: true, linked: true }

// The columns are the rules, the marks before, the tapped node and the marks after. Undefined
// means that the tap is refused, unlike an empty text, which means that no marks are left.
it.each([
  ['one: a mark replaces the last', { several: false }, '王敏', '财务部', '财务部'],
  ['one: a second tap takes it off', { several: false }, '王敏', '王敏', ''],
  ['several: parents and children apart', several, '王敏', '生产部', '王敏 生产部'],
  ['at the limit', { ...several, limit: 2 }, '王敏 财务部', '生产部', undefined],
  ['a mark comes off at the limit', { ...several, limit: 2 }, '王敏 财务部', '王敏', '财务部'],
  ['linked: a parent marks all below', linked, '', '一车间', '一车间 王建国 林晓燕'],
  ['linked: the last child marks its parent', linked, '王建国', '林晓燕', '一车间 王建国 林晓燕'],
  ['linked: a half-marked parent becomes full', linked, '王建国', '一车间', '一车间 王建国 林晓燕'],
  ['linked: a child off takes its parents off', linked, '一车间 王建国 林晓燕', '王建国', '林晓燕'],
  ['linked: an only child off', linked, '二车间 王敏', '王敏', ''],
  ['linked: a parent off takes all below off', linked, '公司', '公司', ''],
])('a tap on a mark, %s', (_name, rules, before, tapped, after) => {
  const row = visibleRows(items, () => true).find(({ item }) => item.id === tapped)!
  // Unlinked rules get an empty tree, so the ids pass through without touching parents or
  // children. The comparison is by identity, so linked cases have to use the `linked` object
  // itself, not a copy.
  const { full } = linkMarks(rules === linked ? items : [], words(before))
  const marked = toggleMark(items, full, row, rules)
  expect(marked && sorted(marked)).toBe(after === undefined ? after : sorted(words(after)))
})

it('gives the marked nodes in the order of the tree, half-marked parents too where marks are linked', () => {
  // The ids are given against the order of the tree on purpose. With links, the workshop of 王敏 is
  // fully marked, as she is its only child, while the other added parents are half-marked.
  const ids = (linked: boolean) => markedItems(items, ['财务部', '王敏', '林晓燕'], linked).map(({ id }) => id)
  expect(ids(false)).toEqual(['林晓燕', '王敏', '财务部'])
  expect(ids(true)).toEqual(['公司', '生产部', '一车间', '林晓燕', '二车间', '王敏', '财务部'])
})
