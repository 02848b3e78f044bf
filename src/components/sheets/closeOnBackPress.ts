import type { Ref } from 'vue'
import { usePage } from '@/platform/page'

/** A back press closes what stands open over the page before it leaves the page. */
export const closeOnBackPress = (open: Ref<boolean>) =>
  usePage().onBackPress(() => {
    const closes = open.value
    open.value = false
    return closes
  })
