// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { startFakeServer } from '@/core/http/fakeServer'
import { describeSite } from './stampPhoto'

beforeEach(() => void vi.useFakeTimers())

/** How long a photo waits for what it says about its place, in seconds, and what that is. */
async function wait() {
  const begun = Date.now()
  // The time is read when the answer comes, not when the 30 seconds below are over.
  const asked = describeSite().then((site) => [
    Math.round((Date.now() - begun) / 1000),
    site.longitude && 'here',
    site.place,
  ])
  await vi.advanceTimersByTimeAsync(30_000)
  return asked
}

const result = JSON.stringify({ result: { formatted_address: '中山路1号' } })
const nameAfter = (delay: number) => startFakeServer({ '/uni/Group/Geocoder': { result } }, delay)

// The steps build on each other: `describeSite` remembers a vain wait between calls, so their
// order matters.
test('photos wait little for a name of the place, and once for a position that does not come', async () => {
  let here = true
  const getCurrentPosition = (found: PositionCallback, failed: (error: Error) => void) =>
    here ? found({ coords: { longitude: 120, latitude: 32 } } as GeolocationPosition) : setTimeout(failed, 15_000, {})
  vi.stubGlobal('navigator', { ...navigator, geolocation: { getCurrentPosition } })

  nameAfter(10)
  expect(await wait()).toEqual([0, 'here', '中山路1号'])
  nameAfter(60_000)
  // The position is there at once, and the name is given up after 5 seconds without losing the
  // position.
  expect(await wait()).toEqual([5, 'here', ''])
  here = false
  expect(await wait()).toEqual([15, '', ''])
  nameAfter(10)
  here = true
  // Position and name could be had again, but only 15 seconds have passed since the vain wait
  // ended, less than the 60 for which nobody asks.
  expect(await wait()).toEqual([0, '', ''])
  await vi.advanceTimersByTimeAsync(30_000)
  // By now it is 15 + 30 + 30 = 75 seconds, so the position is asked for again.
  expect(await wait()).toEqual([0, 'here', '中山路1号'])
})
