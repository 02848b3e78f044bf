// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { readDefinition } from './definition'
import { openTile, shownTiles } from './tiles'

/**
 * Each code makes a tile that bears it as its label too, so the expected strings below can name a
 * tile by its code.
 */
const tiles = (...codes: string[]) => codes.map((pageCode) => ({ label: pageCode, pageCode }))
/**
 * Permission goes by name: `Z` leads to `/pages/z`, which matches the last tile by its `app`,
 * since that goes before its `pageCode` `y`.
 */
const definition = readDefinition({
  inputs: [
    { label: '一', apps: tiles(...'abcdefghijklmn') },
    { label: '二', apps: tiles('x') },
  ],
  outputs: [{ label: '三', apps: [{ label: 'z', pageCode: 'y', app: '/pages/z' }] }],
  appPerm: {
    ...{ webpage: 'Hub', api: '/and/Perm' },
    pagemaps: [
      { webPage: 'B', pageCode: 'b' },
      { webPage: 'Z', pageCode: '/pages/z' },
    ],
  },
})

it('shows the permitted tiles, and all where none is named', () => {
  const summary = (permitted: string[]) =>
    shownTiles(definition, permitted).map(({ label, tiles }) => `${label} ${tiles.length} ${tiles[0]!.label}`)
  expect(summary([])).toEqual(['一 14 a', '二 1 x', '三 1 z'])
  expect(summary(['B', 'Z', 'Other'])).toEqual(['一 1 b', '三 1 z'])
  // `Other` stands in no pagemap. The list isn't empty, so the restriction holds, no tile matches,
  // and groups without tiles drop out.
  expect(summary(['Other'])).toEqual([])
})

// `1_list` becomes `1/list` behind `model`, and `custom` wins although `app` is set as well.
it.each([
  [{ custom: '1_list', app: '/pages/z', pageCode: 'PU1' }, '/pages/custom/model1/list', { pageCode: 'PU1', op: 0 }],
  [{ app: '/pages/z?op=1', pageCode: 'PU1' }, '/pages/z?op=1', undefined],
  [{ pageCode: 'PU1' }, '/pages/custom/model1/detail', { pageCode: 'PU1' }],
])('opens %j', (tile, path, query) => {
  const open = vi.fn()
  openTile({ page: { open }, keys: { A: 1 }, id: 'a' } as never, tile)
  expect(open).toHaveBeenCalledWith(path, { query, send: { params: { extends: { A: 1 }, edit: false, id: 'a' } } })
})
