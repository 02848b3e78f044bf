import { silently } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { storage } from '@/platform/storage'

/**
 * The result of a server call, kept after the first read. Reads that overlap share one call; a failed one is made again
 * at the next read. With a storage key the value outlives the app run.
 */
export function cached<T>(call: () => Promise<Pick<Reply<T>, 'result'>>, storageKey?: string) {
  let held = storageKey ? storage.get<T>(storageKey) : undefined
  let loading: Promise<T> | undefined

  async function load() {
    const own = (loading = silently(call()).then(({ result }) => result))
    try {
      const value = await own
      // after a `clear` this answer belongs to the past
      if (loading === own) cache.hold(value)
      return value
    } finally {
      if (loading === own) loading = undefined
    }
  }

  const cache = {
    /** What is held now, without asking the server. */
    get held() {
      return held
    },
    get: async () => held ?? loading ?? load(),
    /** Asks again. Until the answer is there, and where none comes, the former one is held. */
    renew: load,
    hold(value: T) {
      held = value
      if (storageKey) storage.set(storageKey, value)
    },
    clear() {
      held = loading = undefined
      if (storageKey) storage.remove(storageKey)
    },
  }
  return cache
}

/** Makes one thing for each key, at its first use. */
export function keyed<K, V>(make: (key: K) => V) {
  const made = new Map<K, V>()
  return (key: K) => {
    if (!made.has(key)) made.set(key, make(key))
    return made.get(key)!
  }
}
