import { shallowReactive } from 'vue'
import { topPage } from '@/platform/pageStack'

interface Overlay<Content, Answer> {
  /** What it shows; nothing while it is closed. */
  content?: Content
  /** Gives the user's answer, or nothing when the user went back. */
  open(content: Content): Promise<Answer | undefined>
  close(answer?: Answer): void
}

/** A layer above the pages, which a back press closes. */
export function createOverlay<Content, Answer = void>() {
  const overlay = shallowReactive<Overlay<Content, Answer>>({
    open: (content) =>
      new Promise((resolve) => {
        overlay.close()
        const endBackPress = topPage.value?.onBackPress(() => {
          overlay.close()
          return true
        })
        overlay.close = (answer) => {
          endBackPress?.()
          overlay.content = undefined
          resolve(answer)
        }
        overlay.content = content
      }),
    close() {},
  })
  return overlay
}
