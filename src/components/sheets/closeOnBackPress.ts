import { watch, type Ref } from 'vue'
import { usePage } from '@/platform/page'

/** A back press closes what stands open over the page before it leaves the page. */
export function closeOnBackPress(open: Ref<boolean>) {
  const page = usePage()
  function close() {
    open.value = false
    return true
  }
  watch(open, (isOpen, _, onCleanup) => isOpen && onCleanup(page.onBackPress(close)), { immediate: true })
}
