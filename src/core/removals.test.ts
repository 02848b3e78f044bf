/*
 * Checks that edits to a copied record do not reach its source, while files in its lists stay
 * shared.
 */
import { expect, it } from 'vitest'
import { copyRecord, removedFrom } from './removals'

it('copies a record for an editor, which may be left without a trace', () => {
  const photo = { uri: 'a' }
  // `FileId` marks a file only in an entry of a list. This record has one itself and must still be
  // copied.
  const row = { Name: 'valve', Place: { Lat: 1 }, Photos: [photo], FileId: 'of its plan' }
  removedFrom(row.Photos).push('old')

  const copy = copyRecord(row)
  expect(copy).toEqual(row)
  copy.Place.Lat = 2
  copy.Photos.push({ uri: 'b' })
  removedFrom(copy.Photos).push('new')
  expect(row).toMatchObject({ Place: { Lat: 1 }, Photos: [photo] })
  expect([removedFrom(row.Photos), removedFrom(copy.Photos)]).toEqual([['old'], ['old', 'new']])
  // an upload that runs meanwhile reaches both
  expect(copy.Photos[0]).toBe(photo)
})
