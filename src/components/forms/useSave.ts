import { onScopeDispose } from 'vue'
import type { Reply } from '@/core/http/types'
import { toast } from '@/platform/notice'
import { usePage, type Page } from '@/platform/page'
import { forgetChanges, markForm } from './keptForms'

type Missing = string | false | null | undefined | void

interface Saving<Result> {
  /** The message of the first thing that is missing or wrong. It may wait for what the save needs. */
  check?: () => Missing | Promise<Missing>
  question?: string
  /** What the user signs, above the pad. `question` is asked with the signature in hand. */
  signature?: string
  /** Gets the signature as it is sent: the strokes as JSON text. */
  send: (Signature?: string) => Promise<Reply<Result>>
  success?: string
  /** What follows, once the user has closed the success message. */
  done: (result: Result) => unknown
}

/** What a page prepares to send, and whether it does already: one thing at a time, also with several buttons. */
const preparing = new WeakMap<Page, object>()
const sending = new WeakSet<Page>()

/**
 * The road of a form: check, ask or let sign, send, say so, go on. Taps and back presses while it is on its way do
 * nothing; after a failure everything stands as it was, and the user can save again.
 */
export function useSave<Result = unknown>({
  check,
  question,
  signature,
  send,
  success,
  done,
}: Saving<Result>): () => Promise<void> {
  const page = usePage()
  markForm(page)
  // whoever leaves while a check still waits does not want to save any more
  let left = false
  onScopeDispose(() => (left = true))

  /** Nothing where the user decided otherwise. */
  async function ask() {
    if (!signature) return !question || (await page.confirm(question)) ? [] : undefined
    const { default: SignaturePad } = await import('../sheets/SignaturePad.vue')
    return [JSON.stringify(await page.ask(SignaturePad, { title: signature, question }))]
  }

  /** Where no answer comes to what was signed, it can go again as it is: nobody signs twice because of a poor line. */
  async function deliver(signed: string[]) {
    const replies: Reply<Result>[] = []
    const attempt = async () => void replies.push(await send(...signed))
    if (signed.length) await attempt().catch((error) => page.fail(error, attempt))
    else await attempt()
    return replies[0]
  }

  return async function save() {
    if (sending.has(page)) return
    // a later tap starts anew: the former may wait for a question that was cancelled
    const own = {}
    preparing.set(page, own)
    const counts = () => !left && preparing.get(page) === own
    const missing = await check?.()
    if (!counts()) return
    if (missing) return page.alert(missing)
    const signed = await ask()
    if (!signed || !counts() || sending.has(page)) return

    sending.add(page)
    const stay = page.onBackPress(() => {
      toast('请稍后...')
      return true
    })
    try {
      const reply = await deliver(signed)
      if (!reply) return
      stay()
      forgetChanges(page)
      if (success) await page.alert(success)
      await done(reply.result)
      // a draft that stays open goes on from what the page has read of it again
      forgetChanges(page)
    } finally {
      stay()
      sending.delete(page)
    }
  }
}

/** The message of the first value that is missing. */
export const firstMissing = (...values: [value: unknown, message: string][]) => values.find(([value]) => !value)?.[1]
