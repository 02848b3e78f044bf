import { storage } from '@/platform/storage'

/** What was sent and has no answer yet, each with its id. */
const unanswered = new Map<string, string>()

/**
 * The id by which a server knows that a request comes again: a browser repeats a POST by itself when its connection dies
 * before the answer, and so does a user whose save has failed. What says the same thing in the same group has the same id
 * until it is answered.
 */
export function identifyRequest(...content: unknown[]) {
  // the user signs anew each time, and still means the same
  const unsigned = (name: string, value: unknown) => (name === 'Signature' ? undefined : value)
  const key = JSON.stringify([storage.get('CurrentGroup'), ...content], unsigned)
  const id = unanswered.get(key) ?? `${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`
  unanswered.set(key, id)
  return { id, answered: () => void unanswered.delete(key) }
}
