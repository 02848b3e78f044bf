/*
 * Checks which typed amounts are sent and in what form, and when the total of an award is known.
 */
import { expect, it } from 'vitest'
import { amountText, totalOf } from './awards'

it.each([
  [0, '0.00'],
  ['12.5', '12.50'],
  ['12.', '12.00'],
  ['', undefined],
  ['十元', undefined],
  ['-5', undefined],
  ['1e3', undefined],
])('sends the amount %j as %j', (typed, sent) => expect(amountText(typed)).toBe(sent))

it('adds fines to the cent', () => {
  const fine = (Amount?: number) => ({ Reason: '', CreateDate: '', Amount })
  expect(totalOf({ Amount: 100, AddTos: [fine(0.1), fine(0.2)] })).toBe(100.3)
  expect(totalOf({ Amount: 100, AddTos: null })).toBe(100)
  // A fine without an amount counts as NaN, which carries through the sum: the total is undefined,
  // not 100.
  expect(totalOf({ Amount: 100, AddTos: [fine()] }), 'a part of the sum').toBeUndefined()
})
