// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { redrawPhoto } from './redrawPhoto'

test('photos are drawn one after another', async () => {
  const begun: string[] = []
  class Drawer {
    onmessage?: (event: { data: unknown }) => void
    postMessage({ uri }: { uri: string }) {
      begun.push(`${uri} begins`)
      setTimeout(() => {
        begun.push(`${uri} ends`)
        this.onmessage?.({ data: new Blob() })
      })
    }
    terminate() {}
  }
  vi.stubGlobal('Worker', Drawer)
  await Promise.all(['a', 'b'].map((uri) => redrawPhoto(uri)))
  expect(begun).toEqual(['a begins', 'a ends', 'b begins', 'b ends'])
})
