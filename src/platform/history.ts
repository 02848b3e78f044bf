/**
 * Keeps the browser's history as deep as the page stack, so that the phone's back key leaves pages one by one.
 * `pressed` is told of back presses: how many pages, and gives back whether they may be left now.
 */
export function followHistory(pressed: (pages: number) => boolean) {
  let depth = 0
  let moving = 0
  const reached = (): number => history.state?.depth ?? 0

  function move(by: number) {
    history.go(by)
    // the step is lost where it ends in a web page that the app showed in a frame
    moving = window.setTimeout(arrive, 500)
  }

  function arrive() {
    clearTimeout(moving)
    moving = 0
    settle()
  }

  function settle() {
    if (moving) return
    if (reached() > depth) return move(depth - reached())
    while (reached() < depth) history.pushState({ depth: reached() + 1 }, '')
  }

  addEventListener('popstate', () => {
    if (moving) return arrive()
    const back = depth - reached()
    if (back > 0 && !pressed(back)) move(back)
    // the forward key leads to pages that are gone, and where one was left, something may wait for the next press
    else settle()
  })

  // after a reload the browser still stands where the former run was, which may open its pages again
  return (newDepth: number) => {
    depth = newDepth
    settle()
  }
}
