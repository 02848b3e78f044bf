import type { Reply } from '@/core/http/types'
import { usePage } from '@/platform/page'

interface Saving<Result> {
  /** The message of the first thing that is missing or wrong. */
  check?: () => string | false | null | undefined
  question?: string
  send: () => Promise<Reply<Result>>
  success?: string
  /** What follows, once the user has closed the success message. */
  done: (result: Result) => unknown
}

/**
 * The road of a form: check, ask, send, say so, go on. Taps while it is on its way do nothing; after a failure everything
 * stands as it was, and the user can save again.
 */
export function useSave<Result = unknown>({ check, question, send, success, done }: Saving<Result>) {
  const page = usePage()
  let sending = false

  return async function save() {
    if (sending) return
    const missing = check?.()
    if (missing) return page.alert(missing)
    if (question && !(await page.confirm(question))) return
    if (sending) return
    sending = true
    try {
      const { result } = await send()
      if (success) await page.alert(success)
      await done(result)
    } finally {
      sending = false
    }
  }
}

/** The message of the first value that is missing. */
export const firstMissing = (...values: [value: unknown, message: string][]) => values.find(([value]) => !value)?.[1]
