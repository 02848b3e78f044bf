/*
 * Runs the thumbnail cache on a stubbed `fetch` that answers 404 first and 200 after.
 */
import { expect, test, vi } from 'vitest'
import { imgCache } from './imgCache'

test('a thumbnail is downloaded once; one that fails shows its own address and is tried again', async () => {
  const statuses = [404, 200]
  const fetch = vi.fn(async () => new Response('image', { status: statuses.shift() }))
  vi.stubGlobal('fetch', fetch)
  const thumbs: string[] = []
  for (let shown = 0; shown < 3; shown++) {
    const file = { FileUrl: 'http://files/a.jpg', _thumb: '' }
    await imgCache.loadThumb(file)
    thumbs.push(file._thumb)
  }
  expect(thumbs[0]).toMatch(/^http:\/\/files\/a\.jpg\?x-oss-process=image\/resize/)
  expect(thumbs[1]).toMatch(/^blob:.*\/a\.jpg$/)
  expect(thumbs[2]).toBe(thumbs[1])
  // Three showings make two downloads: the failed one leaves the map and is asked for again, and
  // the third showing shares the second's promise.
  expect(fetch).toHaveBeenCalledTimes(2)
})
