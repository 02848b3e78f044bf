/*
 * Tests how edits to the items of a report are told to the server, how new rows come by their ids,
 * and how edits made here are merged with those of others. The cases build server items, read them
 * as the app does and edit a deep copy, so that the known state stays intact for the comparison.
 * Rows are matched by `ClientId`, which a copy keeps.
 */
import { expect, it } from 'vitest'
import { changesIn, findIds, keepNames, mergeItems, putIds, type EditedItem } from './changes'
import type { CheckItem } from './records'
import { newItem, newResult, readItem } from './report'

/** An item as the server has it, with one result, a photo and a voice note. */
const stored = (id: string, more: Partial<CheckItem> = {}): CheckItem => ({
  SecCheckItemId: id,
  SecCheckItemName: `item ${id}`,
  PeerSort: Number(id),
  Results: [
    {
      SecCheckItemResultId: `${id}-1`,
      Result: '通过',
      CheckStatus: 0,
      RectEndDate: '2026-05-01 00:00:00',
      Files: [{ FileId: `photo ${id}` }],
      Records: [{ FileId: `note ${id}` } as never],
    },
  ],
  ...more,
})
const read = (...ids: string[]) => ids.map((id) => readItem(stored(id)))
/**
 * Going through JSON drops undefined keys, but the comparison in `changesIn` is made on JSON too,
 * so an untouched copy counts as unchanged.
 */
const copy = <Data>(data: Data): Data => JSON.parse(JSON.stringify(data))

/**
 * Laid under each expectation: `toMatchObject` compares arrays at full length, so a case that
 * names one list also demands that the others are empty.
 */
const nothing = { Items: [], DeleteItems: [], DeleteResults: [], DeleteFiles: [], DeleteRecords: [] }

it.each<[string, (items: EditedItem[]) => unknown, object]>([
  ['nothing', () => {}, {}],
  [
    'a text, without the files that are there',
    ([item]) => (item!.Results[0]!.Result = 'dust'),
    {
      Items: [
        {
          SecCheckItemId: '1',
          Results: [
            {
              SecCheckItemResultId: '1-1',
              Result: 'dust',
              GroupAreaId: '',
              RectEndDate: '2026-05-01 00:00:00',
              Files: [],
            },
          ],
        },
      ],
    },
  ],
  [
    'a name, without the results',
    ([, item]) => (item!.SecCheckItemName = 'pump'),
    { Items: [{ SecCheckItemId: '2', SecCheckItemName: 'pump', Results: [] }] },
  ],
  [
    'a new photo in place of another',
    ([item]) => (item!.Results[0]!.Files = [{ FileId: 'new' }]),
    { Items: [{ Results: [{ Files: ['new'], Records: [] }] }], DeleteFiles: ['photo 1'] },
  ],
  [
    'a voice note that is gone',
    ([item]) => (item!.Results[0]!.Records = []),
    { Items: [{ Results: [{ Records: [] }] }], DeleteRecords: ['note 1'] },
  ],
  [
    'a result in place of another, whose files go with it',
    ([item]) => (item!.Results = [newResult()]),
    { Items: [{ SecCheckItemId: '1', Results: [{ Result: '通过', Files: [] }] }], DeleteResults: ['1-1'] },
  ],
  ['an item that is gone', (items) => items.shift(), { DeleteItems: ['1'] }],
  [
    'a new item',
    (items) => items.push(newItem({ SecCheckItemName: 'valve', SecCheckItemPlanId: 'P' })),
    {
      Items: [{ SecCheckItemName: 'valve', PlanItemId: 'P', Results: [{ RectEndDate: null, GroupAreaId: undefined }] }],
    },
  ],
  [
    'an item that was added and taken away again',
    (items) => {
      items.push(newItem())
      // Deletions are looked for among the known rows, so one that was never known leaves no
      // trace.
      items.pop()
    },
    {},
  ],
])('a save tells of %s', (_, change, expected) => {
  const known = read('1', '2')
  const items = copy(known)
  change(items)
  expect(changesIn(items, known)).toMatchObject({ ...nothing, ...expected })
})

it('gives new rows their ids, after which there is nothing left to tell', () => {
  const items = [newItem({ SecCheckItemName: 'valve' })]
  const sent = changesIn(items, []).Items
  const [item] = sent
  // Ids are looked up by the names of the rows, so the last entry, which names none of them,
  // changes nothing.
  putIds(items, [
    { ClientId: item!.ClientId, Id: '7' },
    { ClientId: item!.Results[0]!.ClientId, Id: '7-1' },
    { ClientId: 'C1', Id: 'report' },
  ])
  expect(items).toMatchObject([{ SecCheckItemId: '7', Results: [{ SecCheckItemResultId: '7-1' }] }])
  expect(changesIn(items, copy(items))).toEqual(nothing)
})

it('finds new rows of a save without an answer by what they say, or else none of them', () => {
  const known = read('1')
  const [changed, added] = [copy(known)[0]!, newItem({ SecCheckItemName: 'valve' })]
  changed.Results.push(newResult())
  const said = [changed, added]

  // Plays the server: the same contents with ids. Results are counted across the items, so the one
  // of the added item becomes 1-3.
  const now = copy(said).map((item, place) => ({ ...item, SecCheckItemId: `${place + 1}` }))
  const results = now.flatMap(({ Results }) => Results)
  results.forEach((result, place) => (result.SecCheckItemResultId = `1-${place + 1}`))
  expect(findIds(said, now, known)).toEqual([
    { ClientId: changed.Results[1]!.ClientId, Id: '1-2' },
    { ClientId: added.ClientId, Id: '2' },
    { ClientId: added.Results[0]!.ClientId, Id: '1-3' },
  ])
  // the server has them once, however often they were told
  expect(findIds([...said, added], now, known)).toEqual([])
  // With every stored id already known, none is free for the new rows.
  expect(findIds(said, now, now)).toEqual([])
  // Photos are compared by number: one here against none in the added item. That row is not found,
  // so the ids already matched for the others are dropped too.
  results[2]!.Files = [{ FileId: 'of another' }]
  expect(findIds(said, now, known)).toEqual([])
})

it('lays what was written here over what others have changed meanwhile', () => {
  const known = read('1', '2', '3', '4', '5')
  const own = copy(known)
  own[0]!.Results[0]!.Result = 'mine'
  own[2]!.Results[0]!.Files[0]!.uri = 'taken here'
  own[3]!.SecCheckItemName = 'changed here, deleted there'
  // Comes after the edits above, since it shifts the places by which they pick their items.
  own.splice(1, 1)
  own.push(newItem({ SecCheckItemName: 'new here' }))

  // Here 4 and 5 were deleted by others and 6 was added.
  const others = ['1', '2', '3', '6'].map((id) => stored(id))
  others[0]!.Results[0]!.CheckStatus = 3
  others[0]!.Results[0]!.Files.push({ FileId: 'theirs' })
  others[2]!.SecCheckItemName = 'theirs'
  // `known` has to be among the sources of names: item 2 is no longer in `own`, and without its
  // former name it would pass for one that others added and come back.
  const now = keepNames(others.map(readItem), [...known, ...own])
  const merged = mergeItems(own, known, now)

  // Rows of the server come first, in its order, then those that exist only here. Item 5 is
  // missing because nobody changed it here before others deleted it.
  expect(merged.map(({ SecCheckItemName }) => SecCheckItemName)).toEqual([
    'item 1',
    'theirs',
    'item 6',
    'changed here, deleted there',
    'new here',
  ])
  expect(merged[1]!.Results[0]!.Files).toMatchObject([{ FileId: 'photo 3', uri: 'taken here' }])
  // its photo went with it
  expect(merged[3]!.Results[0]!.Files.map(({ FileId, temp }) => [FileId, temp])).toEqual([[undefined, true]])
  expect(merged[0]!.Results).toMatchObject([
    { Result: 'mine', CheckStatus: 3, Files: [{ FileId: 'photo 1' }, { FileId: 'theirs' }] },
  ])
  // Compared with what the server has now, item 1 is sent for its text. Items 4 and the new one go
  // without an id, to be created. Item 3 is not sent, as its only edit was a `uri`, and of files
  // just the ids are compared.
  const { Items, DeleteItems } = changesIn(merged, now)
  expect(Items.map(({ SecCheckItemId }) => SecCheckItemId)).toEqual(['1', undefined, undefined])
  expect(DeleteItems).toEqual(['2'])
})
