export type Handler = (...values: any[]) => unknown

/** Events for the whole app. `on` gives back what ends this one subscription. */
export const bus = createBus()

function createBus() {
  const handlers = new Map<string, Set<Handler>>()
  return {
    on(event: string, handler: Handler) {
      // wrapped, so that one function can subscribe twice and each subscription ends by itself
      const own: Handler = (...values) => handler(...values)
      handlers.set(event, (handlers.get(event) ?? new Set()).add(own))
      return () => void handlers.get(event)?.delete(own)
    },
    emit(event: string, ...values: unknown[]) {
      for (const handler of [...(handlers.get(event) ?? [])]) handler(...values)
    },
  }
}

/** One end of the line between a page and its opener. */
export interface ChannelEnd {
  on(event: string, handler: Handler): void
  emit(event: string, ...values: unknown[]): void
}

/**
 * A line with two ends. An event reaches the other end inside the sender's step, with its values as they are; where
 * nobody listens yet it waits, in order.
 */
export function createChannel(): [ChannelEnd, ChannelEnd] {
  const one = createInbox()
  const other = createInbox()
  return [
    { on: one.on, emit: other.receive },
    { on: other.on, emit: one.receive },
  ]
}

function createInbox() {
  const handlers = new Map<string, Handler[]>()
  let waiting: { event: string; values: unknown[] }[] = []
  return {
    on(event: string, handler: Handler) {
      handlers.set(event, [...(handlers.get(event) ?? []), handler])
      const due = waiting.filter((entry) => entry.event === event)
      waiting = waiting.filter((entry) => entry.event !== event)
      for (const { values } of due) handler(...values)
    },
    receive(event: string, ...values: unknown[]) {
      const listening = handlers.get(event)
      if (listening) for (const handler of listening) handler(...values)
      else waiting.push({ event, values })
    },
  }
}
