import type { Reply } from '@/core/http/types'
import { usePage, type Page } from '@/platform/page'

interface Saving<Result> {
  /** The message of the first thing that is missing or wrong. */
  check?: () => string | false | null | undefined
  question?: string
  send: () => Promise<Reply<Result>>
  success?: string
  /** What follows, once the user has closed the success message. */
  done: (result: Result) => unknown
}

/** A page with several buttons sends one thing at a time, too. */
const sending = new WeakSet<Page>()

/**
 * The road of a form: check, ask, send, say so, go on. Taps while it is on its way do nothing; after a failure everything
 * stands as it was, and the user can save again.
 */
export function useSave<Result = unknown>({ check, question, send, success, done }: Saving<Result>) {
  const page = usePage()

  return async function save() {
    if (sending.has(page)) return
    const missing = check?.()
    if (missing) return page.alert(missing)
    if (question && !(await page.confirm(question))) return
    if (sending.has(page)) return
    sending.add(page)
    try {
      const { result } = await send()
      if (success) await page.alert(success)
      await done(result)
    } finally {
      sending.delete(page)
    }
  }
}

/** The message of the first value that is missing. */
export const firstMissing = (...values: [value: unknown, message: string][]) => values.find(([value]) => !value)?.[1]
