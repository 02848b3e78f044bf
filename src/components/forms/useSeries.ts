import { usePage, type LivePage } from '@/platform/page'

/**
 * For a page that gives its opener one record after another. Once it has given one, a form that nobody has touched since is
 * no further one: whoever is done then just leaves.
 */
export function useSeries<Entry>(read: () => Entry, clear: () => void) {
  const page = usePage() as LivePage
  let hasAdded = false
  const isOver = () => hasAdded && !page.events.unsaved.some((needed) => needed())

  return {
    addNext() {
      if (isOver()) return
      page.emit('added', read())
      hasAdded = true
      clear()
      page.body?.scrollTo({ top: 0 })
    },
    addLast: () => (isOver() ? page.back() : page.answer('added', read())),
  }
}
