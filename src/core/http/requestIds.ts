import { storage } from '@/platform/storage'

const STORED = 'unanswered'
const SECRET = 'secret'

/**
 * What was sent and has no answer yet: the id of each by a digest of what it says. They outlive an app that the phone ends
 * while a save is on its way, since the half-written form stands there again.
 */
const unanswered = new Map<string, string>(storage.get<[string, string][]>(STORED))
storage.remove(STORED)
globalThis.addEventListener?.('pagehide', keep)
globalThis.document?.addEventListener('visibilitychange', keep)

function keep() {
  // nothing on the phone may help to guess a password
  const kept = [...unanswered].filter(([key]) => !key.startsWith(SECRET))
  if (kept.length) storage.set(STORED, kept)
  else storage.remove(STORED)
}

export const newRequestId = () => `${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`

/**
 * The id by which a server knows that a request comes again: a browser repeats a POST by itself when its connection dies
 * before the answer, and so does a user whose save has failed. What says the same thing in the same group has the same id
 * until it is answered.
 */
export function identifyRequest(...content: unknown[]) {
  // the user signs anew each time, and still means the same
  const unsigned = (name: string, value: unknown) => (name === 'Signature' ? undefined : value)
  const text = JSON.stringify([storage.get('CurrentGroup'), ...content], unsigned)
  const key = (/password/i.test(text) ? SECRET : '') + digest(text)
  const id = unanswered.get(key) ?? newRequestId()
  unanswered.set(key, id)
  function answered() {
    unanswered.delete(key)
    // the phone may end the app before it is seen again, and the next request that says the same is a new one
    if (globalThis.document?.hidden) keep()
  }
  return { id, answered }
}

/** Two halves of 32 bits each, so that no two requests of a day are taken for one. */
function digest(text: string) {
  let [first, second] = [0xdeadbeef, 0x41c6ce57]
  for (let place = 0; place < text.length; place++) {
    const code = text.charCodeAt(place)
    first = Math.imul(first ^ code, 2654435761)
    second = Math.imul(second ^ code, 1597334677)
  }
  return [first, second].map((half) => (half >>> 0).toString(36)).join('')
}
