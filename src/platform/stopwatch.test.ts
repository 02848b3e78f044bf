/*
 * Steers Date and performance.now apart and expects a stopwatch to report the larger of the two
 * differences.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { stopwatch } from './stopwatch'

afterEach(() => void vi.useRealTimers())

test.each([
  ['the clock is set back', -86_400_000, 60_000],
  ['the phone has slept', 60_000, 0],
])('a minute has passed although %s', (_, date, tick) => {
  vi.useFakeTimers({ toFake: ['Date', 'performance'] })
  const now = vi.spyOn(performance, 'now').mockReturnValue(5000)
  const passed = stopwatch()
  // In the first row Date yields -86400000 and the tick 60000, so the maximum is 60000.
  vi.setSystemTime(Date.now() + date)
  now.mockReturnValue(5000 + tick)
  expect(passed()).toBe(60_000)
})
