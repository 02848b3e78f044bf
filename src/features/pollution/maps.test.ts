// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { targetOf, toEntries, toMarking } from './maps'

/**
 * The spread of this into a source gives it a place. A source whose `Lng` isn't a number is left
 * off the map of all.
 */
const place = { Lng: 119.95, Lat: 32.16 }
const center = { lng: 119.95, lat: 32.16 }

it('puts sources with a place on the map of all, each with what is drawn of it', () => {
  const named = { PollutionSrcId: 'S1', PollutionSrcName: '一厂' }
  const source = { ...named, ...place, SignOverlays: '{"overlays":[1]}', SvgOverlays: '[2]', Forms: [], SecCheck: 3 }
  // Of three sources one comes through. The second has null for `Lng` and the third has none. The
  // third also has a broken JSON text, so this passes only while the filter runs before the
  // parsing, which would throw on it.
  expect(toEntries([source, { ...named, Lng: null }, { ...named, SignOverlays: '{' }])).toEqual([
    { ...named, overlays: [1], svgs: [2], forms: [], facilitys: undefined, secCheck: 3, center },
  ])
})

it('names what the map of one source gets in its own way', () => {
  // The empty `Forms` must leave no `forms` key, while `Facilitys` with one item stays.
  expect(toMarking({ ...place, SignOverlays: '', Forms: [], Facilitys: [{}], SecCheck: 3 })).toEqual({
    ...{ overlays: [], SecCheck: 3, center },
    facilitys: [{}],
  })
})

const own = { PollutionSrcId: 'S1', other: 1 }
const outlet = { WastegasEmissionsFormId: 'G1' }

// Each row has a name, the arguments of `targetOf` and the part of its answer that counts.
// `toString` is asked because a plain object would find an inherited member under that name, where
// the Map finds nothing. With 'nonsense' there is no record to take an id from.
it.each<[string, Parameters<typeof targetOf>, object | undefined]>([
  ['a source', ['topollutionsrc', own], { id: 'S1', keys: own, tile: { pageCode: 'PU000549' } }],
  ['the checks of a source', ['toseccheck', own], { id: 'S1', tile: { pageCode: 'PU00057X', custom: '1_list' } }],
  ['the checks of the one source', ['toseccheck', undefined, own], { id: 'S1', keys: own }],
  ['an outlet', ['toformgas', outlet], { id: 'G1', keys: outlet }],
  ['an outlet of the one source', ['toformgas', outlet, own], { id: 'G1', keys: { ...own, ...outlet } }],
  ['the one source, which is open', ['topollutionsrc', own, own], undefined],
  ['nothing that it has', ['toString', own], undefined],
  ['an outlet without an id', ['toformwater', 'nonsense'], undefined],
])('a map can ask for %s', (_, question, answer) => {
  const target = targetOf(...question)
  // An answer may have more than the row names, but a refusal has to be exactly undefined.
  if (answer) expect(target).toMatchObject(answer)
  else expect(target).toBeUndefined()
})
