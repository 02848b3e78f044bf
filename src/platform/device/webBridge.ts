/** What a web page tells the app. */
export interface PageMessage {
  method: string
  data?: any
}

/** Where a web page's address leads; nothing for an address that would run in the app itself, as "javascript:" does. */
export function webAddress(address: string) {
  // an empty address would lead to the app itself
  if (!address) return
  const { href, origin, protocol } = Object.assign(document.createElement('a'), { href: address })
  return /^https?:$/.test(protocol) ? { href, origin } : undefined
}

/**
 * The line to a web page in a frame. At the app's own address the app calls the page's function `action` with the name
 * of what the page is to do and a value; to another one it posts both as {`action`, `value`}, the value as JSON text. The
 * page posts lists of messages to its parent. Only the page that the frame was opened with is heard and told: what it may
 * lead to, and what stands in other frames, is not.
 */
export function connectPage(frame: HTMLIFrameElement, origin: string, receive: (message: PageMessage) => void) {
  const loaded = new Promise((resolve) => frame.addEventListener('load', resolve, { once: true }))

  function hear(event: MessageEvent) {
    const known = event.source === frame.contentWindow && event.origin === origin
    if (known && Array.isArray(event.data)) event.data.forEach(receive)
  }
  addEventListener('message', hear)

  return {
    async send(name: string, value: unknown) {
      const text = JSON.stringify(value)
      await loaded
      // other addresses keep their documents to themselves
      if (!frame.contentDocument) return frame.contentWindow?.postMessage({ action: name, value: text }, origin)
      const own = frame.contentWindow as unknown as { JSON: JSON; action(name: string, value: unknown): void }
      try {
        own.action(name, own.JSON.parse(text))
      } catch (error) {
        // the page's fault, and nothing that a user of the app could mend
        console.error(error)
      }
    },
    disconnect: () => removeEventListener('message', hear),
  }
}
