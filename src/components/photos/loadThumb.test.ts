// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { redrawPhoto } from '@/platform/device/redrawPhoto'
import type { FileRecord } from './fileList'
import { loadThumb } from './loadThumb'

vi.mock('@/platform/device/redrawPhoto', () => ({
  redrawPhoto: vi.fn(async (uri: string) => {
    await new Promise((drawn) => setTimeout(drawn, 30))
    return { uri: `small ${uri}` }
  }),
}))

test('the small copy of a photo is drawn once, and anew when it is stamped meanwhile', async () => {
  const photos: FileRecord[] = [{ uri: 'a' }, { uri: 'b' }]
  for (const photo of [...photos, ...photos]) loadThumb(photo)
  await vi.waitFor(() => expect(redrawPhoto).toHaveBeenCalledTimes(2))
  photos[1]!.uri = 'b stamped'
  await vi.waitFor(() => expect(photos.map(({ _thumb }) => _thumb)).toEqual(['small a', 'small b stamped']))
  expect(redrawPhoto).toHaveBeenCalledTimes(3)
})
