import { ref, type Ref } from 'vue'
import type { Reply } from '@/core/http/types'
import { usePage } from '@/platform/page'

/**
 * What a server says to one question, asked anew by `reload`. Only the newest request counts. Until it is answered, and
 * where it fails, the former answer stands; there is none at first.
 */
export function useAnswer<Answer>(ask: () => Promise<Reply<Answer>>, { start = true } = {}) {
  const page = usePage()
  const answer = ref() as Ref<Answer | undefined>
  let latest = 0

  async function reload() {
    const own = ++latest
    try {
      const { result } = await ask()
      if (own === latest) answer.value = result
    } catch (error) {
      if (own === latest) await page.fail(error)
    }
  }

  if (start) reload()
  return { answer, reload }
}
