/*
 * Checks the limits on reported work, both for an amount added to what is done and for a new
 * total.
 */
import { expect, it } from 'vitest'
import { faultOfAll, faultOfMore } from './progress'

const done60 = { Total: 100, Complated: 60, Unit: '%' }
const done9 = { Total: 10, Complated: 9, Unit: '天' }

// 60 and 40 make exactly 100, which passes, while 40.9 gives 100.9. Percentages stop at 100 even
// without a `Total`, but 9 and 5 days may exceed the 10 planned.
it.each([
  ['40', done60, undefined],
  ['40.9', done60, '完成量超限'],
  ['5', done9, undefined],
  ['41', { ...done60, Total: null }, '完成量超限'],
  ['40', { ...done60, Total: null }, undefined],
  ['.', done9, '请填写正确的数字'],
  ['-5', done60, undefined], // takes back what was reported too much
])('%j more on top of %o: %s', (typed, workload, fault) => expect(faultOfMore(typed, workload)).toBe(fault))

// The amount replaces the 60 done instead of adding to it, so 100 passes; below 0 is refused here.
it.each([
  [100, undefined],
  ['101', '完成量超限'],
  ['-1', '请填写正确的数字'],
])('%j done in all: %s', (typed, fault) => expect(faultOfAll(typed, done60)).toBe(fault))
