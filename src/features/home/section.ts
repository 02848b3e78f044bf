import { onScopeDispose, reactive, shallowReactive } from 'vue'
import { hasExpired, openSignIn } from '@/core/http/failure'
import { storage } from '@/platform/storage'

interface Settings<Data extends object> {
  /** What it shows before its first answer; `kept` is what the device has of the last one. */
  start: (kept?: Partial<Data>) => Data
  /** Asks the servers and shows what they say; `data` is what it shows so far. */
  load: (show: (news: Partial<Data>) => void, data: Data) => Promise<unknown>
  /** What is left when no answer came; all of it where nothing is said. */
  failed?: Partial<Data>
  /** The name under which the device keeps the last answer. */
  key?: string
}

/**
 * A part of the home page. Each loads by itself: a failure shows no message and leaves the others alone. Only the latest
 * load counts.
 */
export function useSection<Data extends object>({ start, load, failed, key }: Settings<Data>) {
  const data = reactive(start(key ? storage.get(key) : undefined)) as Data
  let latest = 0
  onScopeDispose(() => latest++)

  const section = shallowReactive({
    data,
    /** What it shows is an answer, or none came. */
    settled: false,
    /** It has yet to be loaded, or loaded again. */
    outdated: true,

    async load() {
      const own = ++latest
      section.outdated = false
      let answered = false
      // on a poor line the rest of the page does not wait for it
      setTimeout(() => own === latest && (section.settled = true), 3000)
      const show = (news: Partial<Data>) => {
        if (own !== latest) return
        Object.assign(data, news)
        if (key && !answered) storage.set(key, data)
        answered = true
      }
      try {
        await load(show, data)
      } catch (failure) {
        console.debug(failure)
        if (own === latest) section.outdated = true
        // what is shown stands until the user has signed in again
        if (hasExpired(failure)) openSignIn()
        else if (own === latest && !answered) Object.assign(data, failed)
      }
      if (own === latest) section.settled = true
    },

    /** Forgets all answers, also one that is still under way. */
    reset() {
      latest++
      section.outdated = true
      if (key) storage.remove(key)
      section.settled = false
      Object.assign(data, start())
    },
  })
  return section
}
