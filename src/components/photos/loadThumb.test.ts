// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { redrawPhoto } from '@/platform/device/redrawPhoto'
import type { FileRecord } from './fileList'
import { loadThumb } from './loadThumb'
import { thumbs } from './tileState'

vi.mock('@/platform/device/redrawPhoto', () => ({ redrawPhoto: vi.fn() }))

test('the small copy of a photo is drawn once, and anew when it is stamped meanwhile', async () => {
  const photos: FileRecord[] = [{ uri: 'a' }, { uri: 'b' }]
  vi.mocked(redrawPhoto).mockImplementation(async (uri) => {
    // The address changes while the first copy of `b` is being drawn, so `drawThumb` finds another
    // `uri` afterwards and drops the result.
    if (uri === 'b') photos[1]!.uri = 'b stamped'
    return { uri: `small ${uri}`, name: '' }
  })
  // Both photos are asked for again before the first copies are there, which is how a list that
  // redraws its tiles would ask.
  for (const photo of [...photos, ...photos]) loadThumb(photo)
  await vi.waitFor(() => expect(photos.map((photo) => thumbs.get(photo))).toEqual(['small a', 'small b stamped']))
  // Once for `a`, whose second turn finds a copy, and twice for `b`: at the old address and at the
  // stamped one.
  expect(redrawPhoto).toHaveBeenCalledTimes(3)
  // which may go to a server as they are
  expect(photos).toEqual([{ uri: 'a' }, { uri: 'b stamped' }])
})
