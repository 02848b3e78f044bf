/*
 * Checks that edits to a form survive being turned into text and back, and can then be laid over a
 * record read anew. The cases chain the functions as a kept form does: differences are taken,
 * written by `toText`, read by `fromText` and put in place.
 */
import { expect, it } from 'vitest'
import { reactive } from 'vue'
import { markOf, markRow, removedFrom } from '@/core/removals'
import { changesBetween, copyOf, fromText, putChanges, removedSince, toText } from './changes'

const photo = { uri: 'blob:1#/a.jpg' }

it.each([
  ['a text', '', 'typed', 'typed', 'typed'],
  ['what others changed meanwhile stays', { a: 1, b: 1 }, { a: 2, b: 1 }, { a: 1, b: 3 }, { a: 2, b: 3 }],
  ['a value in a record that is missing now', { at: { Lat: 1 } }, { at: { Lat: 2 } }, { at: null }, { at: { Lat: 2 } }],
  ['a value taken back', { person: { Id: '7' } }, { person: null }, { person: { Id: '7' } }, { person: null }],
  ['a list as a whole', { ids: [1, 2] }, { ids: [2] }, { ids: [1, 2, 3] }, { ids: [2] }],
  ['a photo in a list that the record lacked', {}, { Files: [photo] }, {}, { Files: [photo] }],
])('puts changes over what is read anew: %s', (_, before, changed, now, expected) => {
  // Both sides sit under `value`, so a bare text has a place too: ['value'].
  const changes = changesBetween({ value: before }, { value: changed })
  const holder = reactive({ value: now as unknown })
  putChanges(holder, fromText(toText(changes)))
  expect(holder.value).toEqual(expected)
})

it('keeps which rows of a list are new or changed', () => {
  const rows = reactive([{ Id: 1 }, { Id: 2 }])
  const before = copyOf({ value: rows })
  // The mark is no field of the row, so `toEqual` can't see it; only `toText` writes it, behind
  // the rows.
  markRow(rows[1]!, 'Updates')
  const now = copyOf({ value: rows })
  expect(now.value).toEqual(rows)
  expect(now.value.map(markOf)).toEqual([undefined, 'Updates'])
  expect(changesBetween(before, now)).toHaveLength(1)
})

it('keeps what was removed from a list, and leaves out photos that are gone', () => {
  const files = reactive([{ FileId: 'S' }, photo, { uri: '' }])
  removedFrom(files).push('R')
  const { value } = copyOf({ value: files })
  expect(value).toEqual([{ FileId: 'S' }, photo])
  expect(removedFrom(value as object)).toEqual(['R'])
  // The rows are equal here: the removed 'R' alone makes the lists differ.
  expect(changesBetween({ value: [{ FileId: 'S' }, photo] }, { value })).toHaveLength(1)
})

it('finds a photo that two parts of a form hold as one, so that it is uploaded once', () => {
  const [record, photos] = fromText(toText([{ Files: [photo] }, [photo]]))
  // `toBe`, since an equal copy would not do: `fromText` gives one object for each uri.
  expect(photos[0]).toBe(record.Files[0])
})

it('tells of files that were removed after a save had taken them along, whatever ids they got', () => {
  const said = { Files: [{ FileId: 'S' }, { FileId: 'R' }, { FileId: 'T', FileName: 'a.jpg', IsNew: true }] }
  // S and T are gone from the user's list. T is new, so it is found by its name and removed under
  // its stored id, N.
  const remove = removedSince(said, { Files: [{ FileId: 'R' }] })
  const stored = { Files: [{ FileId: 'R' }, { FileId: 'N', FileName: 'a.jpg' }] }
  remove(stored)
  expect([stored.Files, removedFrom(stored.Files)]).toEqual([[{ FileId: 'R' }], ['S', 'N']])
})
