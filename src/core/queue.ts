/**
 * Starts jobs in order: at every tick as many as there are free slots. A job that gives back a promise keeps its slot
 * until that has settled. The clock ticks only while jobs wait.
 */
export function createQueue(interval: number, slots = 1) {
  const waiting: (() => unknown)[] = []
  let free = slots
  let clock: ReturnType<typeof setInterval> | undefined

  function tick() {
    while (free && waiting.length) start(waiting.shift()!)
    if (waiting.length) return
    clearInterval(clock)
    clock = undefined
  }

  async function start(job: () => unknown) {
    free--
    try {
      await job()
    } finally {
      free++
    }
  }

  return (job: () => unknown) => {
    waiting.push(job)
    clock ??= setInterval(tick, interval)
  }
}
