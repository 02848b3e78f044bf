import { didNothing } from '@/core/http/failure'
import { newRequestId, sendAs } from '@/core/http/saves'
import { withoutAddresses } from '@/platform/device/keptFiles'
import type { Page } from '@/platform/page'
import { fromText, toText } from './changes'
import { formOf, type Attempt } from './form'
import { store } from './keptForms'

/*
 * A form has one id until its save succeeds. The server does each id once, and says which attempt it did. What each attempt
 * said is kept with the half-written form, before the request leaves: so whatever the answer, and in whichever run of the
 * app it arrives, it is known what the server has.
 */

const sayAll = (page: Page) =>
  toText(Object.fromEntries([...formOf(page).parts].map(([name, part]) => [name, part.say()])))

const readSaid = ({ said }: Attempt): Record<string, unknown> => fromText(said)

/** The passwords that attempts sent: never kept with them, so an attempt of a former run may have sent any. */
const secrets = new WeakMap<Attempt, string>()

/** The number of the last attempt that said what the form says now; -1 where none did. */
function findSame(page: Page, save: string, secret?: string, said = sayAll(page)) {
  const isSame = (other: Attempt) =>
    other.save === save && secrets.get(other) === secret && withoutAddresses(other.said) === withoutAddresses(said)
  return formOf(page).unanswered?.attempts.findLastIndex(isSame) ?? -1
}

/** The same was sent before. It was complete then, whatever has been read since: that may contain it already. */
export const isRepeat = (page: Page, save: string, secret?: string) => findSame(page, save, secret) >= 0

/** Numbers what is about to be sent: as before, where the same was said before. */
function takeNumber(page: Page, save: string, secret?: string) {
  const said = sayAll(page)
  const same = findSame(page, save, secret, said)
  const { attempts } = (formOf(page).unanswered ??= { id: newRequestId(), attempts: [] })
  if (same >= 0 && !attempts[same]!.answered) return same
  const attempt = { save, said }
  if (secret !== undefined) secrets.set(attempt, secret)
  return attempts.push(attempt) - 1
}

/** Sends what a form says. Gives the attempt that the server has carried out, which may be an earlier one. */
export async function sendAttempt<Reply>(page: Page, save: string, send: () => Promise<Reply>, secret?: string) {
  const form = formOf(page)
  const before = form.unanswered?.attempts.length ?? 0
  let own: number | undefined
  let done: string | undefined
  const name = () => {
    if (own === undefined) {
      own = takeNumber(page, save, secret)
      store()
    }
    return `${form.unanswered!.id}.${own}`
  }

  /** A server that does not know such ids may name its requests by others, for its log. */
  const hear = (name?: string) => void (done = name?.startsWith(`${form.unanswered!.id}.`) ? name : undefined)

  const reply = await sendAs({ name, done: hear }, send).catch((failure) => {
    // a photo that goes ahead says nothing about the save
    if (own !== undefined) {
      form.unanswered!.attempts[own]!.answered = !!failure?.statusCode
      // nor does this attempt about those before it
      if (!before && didNothing(failure)) endAttempts(page)
    }
    throw failure
  })
  if (own === undefined) return { reply, attempt: undefined }

  // what says the same as a former attempt has its number: the one that was done may have a higher one
  const carriedOut = done ? Number(done.split('.')[1]) : own
  const attempt = form.unanswered!.attempts[carriedOut]!
  return {
    reply,
    attempt,
    /** The server has another password than this, or it can't be told. */
    hasOtherSecret: secrets.get(attempt) !== secret,
    /** Since then others may have changed the record, or deleted it. */
    isEarlier: carriedOut !== own || (own < before && !!done),
    /** The server doesn't know such ids, and may have done it twice. */
    isUnsure: !done && before > 0,
  }
}

export function endAttempts(page: Page) {
  formOf(page).unanswered = undefined
  store()
}

/**
 * Counts as saved what an attempt said, while the page takes over the server's answer to it. Gives what undoes both, should
 * the record prove to be gone.
 */
export async function settle(page: Page, attempt: Attempt | undefined, takeOver: () => unknown) {
  const parts = [...formOf(page).parts]
  const [query, kept] = [{ ...page.query }, fromText(toText(parts.map(([, part]) => part.keep())))]
  const said = attempt && readSaid(attempt)
  const ends = parts.map(([name, part]) => part.saved(said?.[name]))
  await takeOver()
  for (const end of ends) end()

  return () => {
    for (const name of Object.keys(page.query)) delete page.query[name]
    Object.assign(page.query, query)
    parts.forEach(([, part], place) => part.restore(kept[place]))
  }
}

/** Reads what others have made of a form's record meanwhile. */
export async function catchUp(page: Page) {
  const { parts, unanswered } = formOf(page)
  const sent = (unanswered?.attempts ?? []).map(readSaid)
  for (const [name, part] of parts) await part.refresh?.(sent.map((said) => said[name]))
}
