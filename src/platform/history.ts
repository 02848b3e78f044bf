/**
 * Keeps the browser's history as deep as the page stack, so that the phone's back key leaves pages one by one.
 * `pressed` is told of back presses: how many pages, and gives back whether they may be left now.
 */
export function followHistory(pressed: (pages: number) => boolean) {
  let depth = 0
  let moving = false
  const reached = (): number => history.state?.depth ?? 0

  function move(by: number) {
    moving = true
    history.go(by)
  }

  function settle() {
    if (moving) return
    if (reached() > depth) return move(depth - reached())
    while (reached() < depth) history.pushState({ depth: reached() + 1 }, '')
  }

  addEventListener('popstate', () => {
    if (moving) {
      moving = false
      return settle()
    }
    const back = depth - reached()
    if (back < 0) return settle() // the forward key: those pages are gone
    if (back > 0 && !pressed(back)) move(back)
  })

  // after a reload the browser still stands where the former run was
  settle()

  return (newDepth: number) => {
    depth = newDepth
    settle()
  }
}
