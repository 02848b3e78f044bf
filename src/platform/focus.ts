import { nextTick, onUnmounted, watch } from 'vue'
import { listen } from './listen'
import type { LivePage } from './page'
import { topPage } from './pageStack'

/** A field is left alone: it would bring up the phone's keyboard. */
function focus(element?: Element | null) {
  if (element instanceof HTMLElement && !element.matches('input, textarea')) element.focus({ preventScroll: true })
}

/** What had the focus before this box opened has it again afterwards: whoever works without a finger goes on there. */
export function returnFocus() {
  const before = document.activeElement
  onUnmounted(() => focus(before))
}

/** A page that opens has the focus, so that it is read out; one that comes back gives it to what had it there. */
export function followPages() {
  const left = new WeakMap<LivePage, Element | null>()
  watch(topPage, async (page, former) => {
    if (former) left.set(former, document.activeElement)
    await nextTick()
    const frame = page?.body?.parentElement
    if (frame && !frame.contains(document.activeElement)) focus(left.get(page) ?? page.body)
  })
  // nothing beneath an open box can be pressed
  listen('focusin', ({ target }) => {
    const boxes = [...document.querySelectorAll('[aria-modal]')]
    const open = boxes.filter((box) => box.getClientRects().length && !box.closest('.layer-leave-active'))
    if (!open.some((box) => box.contains(target as Node))) focus(open.at(-1))
  })
}
