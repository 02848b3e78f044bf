/*
 * Lets fake time run past the limit, to see that `locate` gives up by itself.
 */
import { expect, test, vi } from 'vitest'
import { locate } from './location'

test('who leaves the question for the location open is not waited for', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition() {} } })
  // Attached before the clock moves, or the rejection would count as unhandled.
  const refused = expect(locate()).rejects.toThrow('no position')
  await vi.advanceTimersByTimeAsync(30_000)
  await refused
})
