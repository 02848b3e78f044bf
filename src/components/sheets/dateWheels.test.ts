/*
 * Checks, at a fixed time, where the date wheels start and how the chosen date is written. Most
 * cases pass a text through `readDate` and its result on to `answerAt`, which fits the date to the
 * question's ranges by way of `wheelsAt`. The last one asks `wheelsAt` directly, with a date whose
 * month was changed after reading.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { DateQuestion } from '@/platform/dialogs'
import { answerAt, readDate, wheelsAt } from './dateWheels'

// Months count from 0 here, so this is 5 March 2024, 08:07, the answer wherever a text cannot be
// read.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2024, 2, 5, 8, 7) }))
afterEach(() => void vi.useRealTimers())

/**
 * The end month binds only in 2024: December 2024 lies past March and falls back to January, while
 * December 1980 stays.
 */
const birthday: DateQuestion = { startYear: 1820, endYear: 2024, endMonth: 3 }

it.each<[DateQuestion, string]>([
  [{ type: 'minute' }, '2024-03-05 08:07'],
  [{ type: 'minute', value: '2023-12-31 23:59:00' }, '2023-12-31 23:59'],
  [{ type: 'minute', value: '2023-12-31' }, '2023-12-31 00:00'],
  [{}, '2024-03-05'],
  [{ value: '2023-12-31 10:00' }, '2023-12-31'],
  [{ value: '长期' }, '2024-03-05'],
  [{ type: 'minute', value: '3个月内' }, '2024-03-05 08:07'],
  [{ type: 'month', value: '2023-11' }, '2023-11'],
  [{ type: 'time', value: '8:30' }, '08:30'],
  [{ type: 'year', value: '1850-01-01' }, '1900'],
  [{ type: 'year', startYear: 2010, endYear: 2020 }, '2010'],
  [{ type: 'quarter', value: '2023-12-31' }, '2023年4季度'],
  [{ type: 'quarter', value: '2024-7-01' }, '2024年3季度'],
  [{ ...birthday, value: '2024-12-24' }, '2024-01-24'],
  [{ ...birthday, value: '1980-12-24' }, '1980-12-24'],
])('%o starts at %s', (question, result) => {
  expect(answerAt(question, readDate(question.value)).result).toBe(result)
})

it('gives the parts beside the text', () => {
  const date = readDate('2024-03-05 08:07')
  expect(answerAt({ type: 'minute' }, date)).toEqual({
    year: 2024,
    month: '03',
    day: '05',
    hour: '08',
    minute: '07',
    result: '2024-03-05 08:07',
  })
  expect(answerAt({ type: 'quarter' }, date)).toEqual({ year: 2024, quarter: 1, result: '2024年1季度' })
})

it('goes back to the first day where the month is too short', () => {
  // February 2024 has 29 days, so 31 is out of range and becomes 1, not 29.
  const [, , days] = wheelsAt({}, { ...readDate('2024-01-31'), month: 2 })
  expect(days).toEqual({ part: 'day', first: 1, last: 29, chosen: 1 })
})
