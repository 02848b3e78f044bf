import { nextTick, watch, type ObjectDirective } from 'vue'
import { listen } from './listen'
import type { LivePage } from './page'
import { pressBack, topPage } from './pageStack'

/** The first that can have the focus gets it. A field is left alone: it would bring up the phone's keyboard. */
function focus(...elements: (Element | null | undefined)[]) {
  for (const element of elements) {
    if (element instanceof HTMLElement && !element.matches('input, textarea')) element.focus({ preventScroll: true })
    if (element === document.activeElement) return
  }
}

/** What stands open over the pages, the latest last, each with what had the focus before. */
const boxes = new Map<HTMLElement, Element | null>()
const openBoxes = () => [...boxes.keys()].filter((box) => box.getClientRects().length)

/** On a box that opens over a page: a keyboard and a screen reader go on there, and afterwards where they were. */
export const vTakeFocus: ObjectDirective<HTMLElement> = {
  created: (box) => void boxes.set(box, document.activeElement),
  mounted: (box) => void (box.contains(document.activeElement) || focus(box)),
  unmounted(box) {
    const before = boxes.get(box)
    boxes.delete(box)
    focus(before)
  },
}

/** A page that opens has the focus, so that it is read out; one that comes back gives it to what had it there. */
export function followPages() {
  const left = new WeakMap<LivePage, (Element | null)[]>()
  watch(topPage, async (page, former) => {
    const last = document.activeElement
    // a menu that led to the next page is gone by then
    const around = [...boxes].filter(([box]) => box.contains(last)).map(([, before]) => before)
    if (former) left.set(former, [last, ...around])
    await nextTick()
    const frame = page?.body?.parentElement
    if (frame && !frame.contains(document.activeElement)) focus(...(left.get(page) ?? []), page.body)
  })
  // nothing beneath an open box can be pressed
  listen('focusin', ({ target }) => {
    const open = openBoxes()
    if (!open.some((box) => box.contains(target as Node))) focus(open.at(-1))
  })
  const { classList } = document.documentElement
  listen('pointerdown', () => classList.remove('tabbing'))
  listen('keydown', ({ key }) => {
    if (key === 'Tab') classList.add('tabbing')
    if (key === 'Escape' && openBoxes().length) pressBack()
  })
}
