/*
 * Pins down which codes bar an item from a batch: A or B followed by digits alone.
 */
import { expect, it } from 'vitest'
import { isForBatch } from './batch'

it('leaves items of the two gravest levels out of a batch, however their code is written', () => {
  const codes = ['A', 'b7', 'A12', 'A-12', 'AB1', 'C3', '']
  expect(codes.filter((HidTroubleCode) => isForBatch({ HidTroubleCode }))).toEqual(['A-12', 'AB1', 'C3', ''])
})
