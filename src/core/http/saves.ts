import type { Reply, RequestOptions } from './types'

/*
 * Each request that changes something has an id, by which a server knows that it comes again: a browser repeats a POST by
 * itself when its connection dies before the answer, and so does a user whose save seems to have failed.
 */

/** The save of a form, as the requests see it that belong to it. */
export interface Save {
  /** What its requests are called; asked when one is about to leave. */
  name(): string
  /** Hears under which name a server has carried one of them out; one that does not know such names tells none. */
  done(name?: string): void
}

let running: Save | undefined

/** What `send` asks of the servers until it has ended belongs to the save. */
export async function sendAs<T>(save: Save, send: () => Promise<T>) {
  running = save
  try {
    return await send()
  } finally {
    running = undefined
  }
}

export const newRequestId = () => `${Date.now().toString(36)}${Math.random().toString(36).slice(2)}`

/** Names a request: after the save that it belongs to, which what runs quietly beside it does not, or by itself. */
export function nameRequest({ name, showLoading = true }: RequestOptions = {}) {
  const save = name || !showLoading ? undefined : running
  return { id: name ?? save?.name() ?? newRequestId(), done: save?.done }
}

/** The id of what was sent in vain, and how many answers came to that. */
const unanswered = new WeakMap<object, { id: string; answers: number }>()

/**
 * For what is sent without a form, such as a file: it has one id until a server has done it, however often it is sent.
 * `subject` is what it is about, each row for itself: what has the same one would pass for the same, sent again. `send`
 * takes the name into its request's options.
 */
export async function sendOnce<T>(subject: object, send: (options: { name: string }) => Promise<T>) {
  const sent = unanswered.get(subject) ?? { id: newRequestId(), answers: 0 }
  unanswered.set(subject, sent)
  try {
    const reply = await send({ name: `${sent.id}.${sent.answers}` })
    unanswered.delete(subject)
    return reply
  } catch (failure) {
    // a gateway that keeps answers would give this one again
    if ((failure as Reply | undefined)?.statusCode) sent.answers++
    throw failure
  }
}
