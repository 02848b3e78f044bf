import { onBeforeUnmount, watch } from 'vue'
import { useEdited } from '@/components/forms/useEdited'
import { common } from '@/core/common'
import { usePage } from '@/platform/page'
import { storage } from '@/platform/storage'

/**
 * What is typed on a page that asks for a code, which the user reads in another app while the phone may end this one.
 * Before anybody has signed in, there is no person for whom a form could be kept. Give it no password.
 */
export function useTyped<Fields extends Record<string, string>>(blank: () => Fields) {
  const form = useEdited({ blank })
  if (common.logined) return form
  const { path } = usePage().route
  Object.assign(form.value, storage.get(path))
  watch(form, (typed) => storage.set(path, typed), { deep: true })
  onBeforeUnmount(() => storage.remove(path))
  return form
}
