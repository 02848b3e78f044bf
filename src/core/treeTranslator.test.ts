/*
 * Translates a small server tree and checks the nodes, the ids in parent-first order and the ids
 * to expand.
 */
import { expect, it } from 'vitest'
import { TreeTranslator } from './treeTranslator'

it('turns a server tree into that of the tree view', () => {
  const translator = new TreeTranslator<{ Level: number }>()
  // Claims children but has none, so it must get neither a `children` field nor a place in
  // `expandedKeys`.
  const leaf = { Id: 'b', Name: '车间', ItemData: { Level: 2 }, HasChild: true, Childs: [] }
  const root = { Id: 'a', Name: '公司', HasChild: true, Childs: [leaf, { ...leaf, Id: 'c' }] }

  const { treeList, keys, expandedKeys } = translator.translate([root])
  expect(keys).toEqual(['a', 'b', 'c'])
  expect(expandedKeys).toEqual(['a'])
  expect(treeList[0]).toMatchObject({
    id: 'a',
    label: '公司',
    children: [{ id: 'b', data: { Level: 2 } }, { id: 'c' }],
  })
  expect(treeList[0]?.children?.[0]).not.toHaveProperty('children')

  // A second call starts from empty lists.
  expect(translator.translate()).toEqual({ treeList: [], keys: [], expandedKeys: [] })
})
