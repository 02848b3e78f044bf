import { createQueue } from '@/core/queue'
import { loadingIndicator } from '@/platform/notice'

/** The options of a request that does not cover the page. */
export const quiet = { showLoading: false }

const DELAY = 200

const inTurn = createQueue(20)
let shows = 0
let appearing: ReturnType<typeof setTimeout> | undefined

/**
 * One loading indicator for all that runs at once: it appears only when something still runs after a moment, so that
 * quick requests cause no flicker, and stays until the last has ended.
 */
export const loading = {
  /** Every `show(true)` needs its `show(false)`. */
  show: (on: boolean) => inTurn(on ? begin : end),
}

function begin() {
  if (++shows === 1) appearing = setTimeout(loadingIndicator.show, DELAY)
}

function end() {
  if (--shows > 0) return
  shows = 0
  clearTimeout(appearing)
  loadingIndicator.hide()
}
