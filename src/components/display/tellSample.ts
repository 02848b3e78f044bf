import { watch } from 'vue'
import { notice, toast } from '@/platform/notice'
import { topPage } from '@/platform/pageStack'

const text = '示例页面仅供演示，内容不会保存'

/**
 * What a control does on a page that only shows what is to come. Where something can be entered, the page also says it
 * when it opens. It ends with the page: of the next one it may not be true.
 */
export function tellSample() {
  toast(text)
  // at once: a page that closes takes along what it watches
  watch(topPage, () => notice.toast === text && (notice.toast = ''), { once: true, flush: 'sync' })
}
