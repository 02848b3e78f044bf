/*
 * Runs four jobs through a queue with two slots on fake timers, and notes when each starts.
 */
import { expect, test, vi } from 'vitest'
import { createQueue } from './queue'

test('jobs start in order, as many at a tick as there are free slots, and the clock rests when none waits', async () => {
  vi.useFakeTimers()
  const inTurn = createQueue(10, 2)
  const started: string[] = []
  for (const job of ['a55', 'b15', 'c15', 'd15']) {
    const lasts = Number(job.slice(1))
    inTurn(() => {
      started.push(`${job} at ${Date.now() - begin}`)
      return new Promise((done) => setTimeout(done, lasts))
    })
  }
  const begin = Date.now()
  await vi.advanceTimersByTimeAsync(100)
  // `b15` ends at 25, so `c15` starts at the tick of 30; that ends at 45, and `d15` follows at 50.
  expect(started).toEqual(['a55 at 10', 'b15 at 10', 'c15 at 30', 'd15 at 50'])
  expect(vi.getTimerCount()).toBe(0)
})
