import { showRunning } from '@/platform/pageStack'

const LOOK_EVERY = 100

let inFlight = 0
let stops = 0
let admitting = false
const held: (() => void)[] = []

async function untilIdle() {
  while (inFlight) await new Promise((look) => setTimeout(look, LOOK_EVERY))
}

/** Counts the requests in flight, so that a change of group can wait until none is left. */
export const requestGate = {
  /** Runs a request and counts it, or holds it, in order, while the gate is closed. */
  start(run: () => void) {
    if (stops && !admitting) return void held.push(run)
    inFlight++
    run()
  },

  end() {
    inFlight--
  },

  /**
   * Closes the gate, waits until nothing is in flight and runs the follow-up: at once when nothing is. Requests that
   * the follow-up sends in its first step pass; the gate opens for all others when it has finished.
   */
  async stop<T>(followUp: () => T | Promise<T>): Promise<T> {
    stops++
    try {
      if (inFlight) await showRunning('changes', untilIdle())
      return await requestGate.admit(followUp)
    } finally {
      if (!--stops) for (const run of held.splice(0)) requestGate.start(run)
    }
  },

  /** Lets what is sent in this step pass a closed gate: for parts of a request that the gate counts already. */
  admit<T>(send: () => T): T {
    const before = admitting
    admitting = true
    try {
      return send()
    } finally {
      admitting = before
    }
  },
}
