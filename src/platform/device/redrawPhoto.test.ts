// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { redrawPhoto } from './redrawPhoto'

test('photos are drawn one after another, and keep their names', async () => {
  const begun: string[] = []
  class Drawer {
    onmessage?: (event: { data: unknown }) => void
    postMessage({ uri }: { uri: string }) {
      begun.push(`${uri} begins`)
      // Ends in a later task, so that two drawings running side by side would both begin before
      // either ends.
      setTimeout(() => {
        begun.push(`${uri} ends`)
        this.onmessage?.({ data: new Blob() })
      })
    }
    terminate() {}
  }
  vi.stubGlobal('Worker', Drawer)
  const drawn = await Promise.all(['a', 'blob:app/1#/2/b.png'].map((uri) => redrawPhoto(uri)))
  // A name is what follows the last slash: `b.png` changes its ending, and `a`, which has none,
  // gets one.
  expect(drawn.map(({ name }) => name)).toEqual(['a.jpg', 'b.jpg'])
  expect(begun).toEqual(['a', 'blob:app/1#/2/b.png'].flatMap((uri) => [`${uri} begins`, `${uri} ends`]))
})
