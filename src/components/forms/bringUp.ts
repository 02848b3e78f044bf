import { nextTick } from 'vue'
import { scrollerOf } from '../lists/scrollerOf'

/** What follows a line in all that scrolls with it, the nearest first. */
function* following(line: Element, scroller: Element) {
  for (let part = line; part !== scroller; part = part.parentElement!)
    for (let next = part.nextElementSibling; next; next = next.nextElementSibling) yield next
}

/**
 * Changes what a line of a form says. The lines that this brings up below it may begin beyond the edge of the screen: they
 * come into sight, as far as the changed one stays there.
 */
export function bringUp(line: Element | null | undefined, change: () => void) {
  const scroller = line && scrollerOf(line)
  if (!scroller) return change()
  const former = new Set(following(line, scroller))
  change()
  nextTick(() => {
    if (!line.isConnected) return
    let last: Element | undefined
    for (const next of following(line, scroller)) {
      if (former.has(next)) break
      last = next
    }
    if (!last) return
    const edges = scroller.getBoundingClientRect()
    const hidden = last.getBoundingClientRect().bottom - edges.bottom
    const room = line.getBoundingClientRect().top - edges.top
    if (hidden > 0) scroller.scrollBy({ top: Math.min(hidden, room), behavior: 'smooth' })
  })
}
