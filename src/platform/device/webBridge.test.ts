// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { connectPage, webAddress } from './webBridge'

// An address without a scheme resolves against the app's own, hence `location.origin`. A blob
// address carries a web origin inside it, so the protocol has to decide.
test.each([
  ['https://maps.example/picker.html?v=1', 'https://maps.example'],
  ['/sample/terms.html', location.origin],
  ['', undefined],
  ['javascript:alert(1)', undefined],
  ['data:text/html,<script>alert(1)</script>', undefined],
  ['blob:https://maps.example/1', undefined],
])('the address "%s" is shown from %s', (address, origin) => {
  expect(webAddress(address)?.origin).toBe(origin)
})

test('only the page that the frame was opened with is heard', () => {
  const frame = Object.assign(new EventTarget(), { contentWindow: {} }) as HTMLIFrameElement
  const receive = vi.fn()
  const page = connectPage(frame, 'https://maps.example', (message) => receive(message.method))
  // Dispatching runs the listener at once, so the calls can be checked without waiting.
  const post = (method: string, origin: string, source: unknown, data: unknown = [{ method }]) =>
    dispatchEvent(Object.assign(new Event('message'), { data, origin, source }))

  post('location', 'https://maps.example', frame.contentWindow)
  // This and the next two each break one condition alone: the source window, the origin, then the
  // list.
  post('from another frame', 'https://maps.example', window)
  post('from where a link led', 'https://other.example', frame.contentWindow)
  post('no list', 'https://maps.example', frame.contentWindow, 'no list')
  page.disconnect()
  post('too late', 'https://maps.example', frame.contentWindow)

  expect(receive.mock.calls).toEqual([['location']])
})

test('what the app sends calls the function of a page of its own, and reaches another as a message', async () => {
  // Quotation mark, backslash and line break must survive the way through JSON text, while a
  // property that is undefined has no place in it.
  const value = { text: '"A\\3"\n', none: undefined }
  const page = { JSON, action: vi.fn(), postMessage: vi.fn() }
  const send = (origin: string, contentDocument: unknown) => {
    const frame = Object.assign(new EventTarget(), {
      contentWindow: page,
      contentDocument,
    } as object) as HTMLIFrameElement
    // Called before the page has loaded: `send` waits for the `load` event dispatched next, and
    // without it this promise would never settle.
    const sent = connectPage(frame, origin, () => {}).send('keywords', value)
    frame.dispatchEvent(new Event('load'))
    return sent
  }

  // A document that can be reached leads to the call of `action`; null, as browsers give for
  // another origin, leads to `postMessage`.
  await send(location.origin, document)
  await send('https://maps.example', null)
  expect(page.action.mock.calls).toEqual([['keywords', { text: value.text }]])
  expect(page.postMessage.mock.calls).toEqual([
    [{ action: 'keywords', value: JSON.stringify(value) }, 'https://maps.example'],
  ])
})
