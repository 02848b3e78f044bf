import { onBeforeUnmount, watch } from 'vue'
import { useKept } from '@/components/forms/useKept'
import { common } from '@/core/common'
import { usePage } from '@/platform/page'
import { storage } from '@/platform/storage'

/**
 * Keeps what is typed on a page that asks for a code, which the user reads in another app while the phone may end this
 * one. Before anybody has signed in, there is no person for whom a form could be kept. Give it no password.
 */
export function useTyped(form: Record<string, string>) {
  useKept('typed', { value: form })
  if (common.logined) return
  const { path } = usePage().route
  Object.assign(form, storage.get(path))
  watch(form, () => storage.set(path, form))
  onBeforeUnmount(() => storage.remove(path))
}
