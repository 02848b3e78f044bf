import { ref, type Ref } from 'vue'
import { failureText, isUnanswered, Silent } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { usePage } from '@/platform/page'

interface Options {
  /** Off: nothing is asked before the first `reload`. */
  start?: boolean
  /** Runs when the user has read why the server refuses. */
  refused?: () => void
}

/**
 * What a server says to one question, asked anew by `reload`. Only the newest request counts. Until it is answered, and
 * where it fails, the former answer stands; there is none at first. The page's frame offers to ask again.
 */
export function useAnswer<Answer>(ask: () => Promise<Reply<Answer>>, { start = true, refused }: Options = {}) {
  const page = usePage()
  const answer = ref() as Ref<Answer | undefined>
  let latest = 0

  async function reload() {
    const own = ++latest
    try {
      const { result } = await ask()
      if (own !== latest) return
      answer.value = result
      page.unread.delete(reload)
    } catch (error) {
      if (own !== latest) return
      const unanswered = isUnanswered(error)
      if (unanswered || answer.value === undefined) page.unread.set(reload, failureText(error))
      // a quiet read tells the user nothing: the page stays and offers to ask again
      if (unanswered || error instanceof Silent) return
      await page.fail(error)
      // where the login has expired, the sign-in page stands above by now
      if (page.visible) refused?.()
    }
  }

  if (start) reload()
  return { answer, reload }
}
