/*
 * Follows date conditions through their whole life: the one a list starts with, the one made from
 * a picked date, and the date at which the wheels open again. Each row runs through all three.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { pickedCondition, reopenAt, startCondition } from './condition'

// Months count from 0 in `Date`, so this is 20 May 2024, from which the expected start values
// derive: quarter 2, and `100 * 2024 + 5 = 202405`.
beforeAll(() => void vi.useFakeTimers({ now: new Date(2024, 4, 20) }))
afterAll(() => void vi.useRealTimers())

it.each([
  ['year', 'Y', '2024', { Y: 2024 }, '2023', { Y: 2023 }, '2023'],
  ['month', 'YM', '2024-05', { YM: 202405 }, '2023-06', { YM: 202306 }, '2023-06'],
  ['month', 'Y|M', '2024-05', { Y: 2024, M: 5 }, '2023-06', { Y: 2023, M: '06' }, '2023-06'],
  ['quarter', 'YQ', '2024年2季度', { YQ: 202402 }, '2023年3季度', { YQ: 202303 }, '2023-07-01'],
  ['quarter', 'Y|Q', '2024年2季度', { Y: 2024, Q: 2 }, '2023年3季度', { Y: 2023, Q: 3 }, '2023-07-01'],
  ['date', 'D', '2024-05-20', { D: '2024-05-20' }, '2023-06-07', { D: '2023-06-07' }, '2023-06-07'],
])('sends a %s as %s', (ctrtype, name, text, start, result, picked, again) => {
  const keyword = { ctrtype, name, value: 0, placeholder: '' }
  expect(startCondition({ ...keyword, value: 1 })).toEqual({ text, values: start })
  expect(startCondition(keyword)).toEqual({ text: '', values: {} })
  const answer = { year: 2023, month: '06', day: '07', quarter: 3, result }
  expect(pickedCondition(keyword, answer)).toEqual({ text: result, values: picked })
  expect(reopenAt(result)).toBe(again)
})
