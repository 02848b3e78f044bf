/**
 * Keeps the browser's history as deep as the page stack, so that the phone's back key leaves pages one by one.
 * `pressed` is told of back presses, with how many pages they are to leave; those that keep the user simply stay.
 */
export function followHistory(pressed: (pages: number) => void) {
  let depth = 0
  let moving = 0
  let leaving = false
  const reached = (): number => history.state?.depth ?? 0

  function move(by: number) {
    step(by)
    // a step is lost where it ends in a web page that the app showed in a frame
    moving = window.setTimeout(arrive, 500)
  }

  function arrive() {
    clearTimeout(moving)
    moving = 0
    settle()
  }

  function settle() {
    if (moving || leaving) return
    if (reached() > depth) return move(depth - reached())
    while (reached() < depth) history.pushState({ depth: reached() + 1 }, '')
  }

  addEventListener('popstate', () => {
    if (moving) return arrive()
    const before = depth
    leaving = true
    if (reached() < before) pressed(before - reached())
    leaving = false
    // the entries of pages that stay are still there, further on
    const kept = Math.min(before, depth) - reached()
    if (kept > 0) move(kept)
    // the forward key leads to pages that are gone, and where one was left, something may wait for the next press
    else settle()
  })

  // after a reload the browser still stands where the former run was, which may open its pages again
  return (newDepth: number) => {
    depth = newDepth
    settle()
  }
}

/** Moves by entries of the app's own, past the steps that the user took inside the frames of web pages. */
function step(by: number) {
  // not in every browser yet
  const entries = (window as Partial<Window>).navigation
  if (!entries) return history.go(by)
  const entry = entries.entries()[entries.currentEntry!.index + by]
  // a back press just before a reload may have gone there already; beyond lies what was open before the app
  if (!entry) return
  const { committed, finished } = entries.traverseTo(entry.key)
  for (const end of [committed, finished]) end?.catch(() => {})
}
