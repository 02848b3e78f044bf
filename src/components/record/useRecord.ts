import { computed, ref, type Ref } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { silently } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { usePage } from '@/platform/page'

/**
 * The record that a page is about: `whole` once it is there, and until then what the page's opener knows of it and sends
 * as "record". Where the server refuses it, the page tells why and closes. Back from another page, where the user or
 * somebody else may have changed the record, it is read anew.
 */
export function useRecord<Whole extends Known, Known extends object = Whole>(
  ask: () => Promise<Reply<Whole>>,
  { start = true }: { /** Off: there is nothing to ask for. */ start?: boolean } = {},
) {
  const page = usePage()
  const known = ref() as Ref<Known | undefined>
  page.on('record', (record: Known) => (known.value = record))

  const refused = () => void (!whole.value && page.back())
  const { answer: whole, reload } = useAnswer(askAgain, { start: false, refused })
  const record = computed((): (Known & Partial<Whole>) | undefined => whole.value ?? known.value)

  function askAgain(): Promise<Reply<Whole>> {
    return whole.value ? silently(ask()) : ask()
  }
  if (start) reload()

  // a covered page reads when it is back, and a first answer that is still on its way is new enough
  const refresh = () => (whole.value && page.visible ? reload() : undefined)
  page.onShow(refresh)

  return { record, whole, refresh }
}
