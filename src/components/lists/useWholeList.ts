import { onScopeDispose, reactive, shallowReactive } from 'vue'
import { failureText, isUnanswered, Silent } from '@/core/http/failure'
import { usePage } from '@/platform/page'

/** How much is asked for behind a row: little at first, for the screen, then much, since each request takes its time. */
export const batchAfter = (PeerSort: number) => ({ PeerSort, PageSize: PeerSort < 0 ? 30 : 150 })

/** Gives the rows that follow the one with this `PeerSort`; none when there are no more. */
type Source<Row> = (PeerSort: number) => Promise<Row[]>

/**
 * All rows of a long list, read in the background, some at a time, so that they can be searched, changed and sent as one.
 * A source that is added begins when those before it have ended.
 */
export function useWholeList<Row extends { PeerSort: number }>() {
  const page = usePage()
  const sources: { ask: Source<Row>; last: number }[] = []
  let reading: Promise<void> | undefined
  let left = false
  onScopeDispose(() => (left = true))

  const list = shallowReactive({
    rows: reactive([]) as Row[],
    loading: false,
    /** Why the next rows are missing, where they could not be had. */
    failed: '',
    /** All rows of all sources are there. */
    complete: true,

    add(ask: Source<Row>) {
      sources.push({ ask, last: -1 })
      list.complete = false
      list.next()
    },

    /** Reads no further. The rows that are there stay. */
    stop() {
      sources.length = 0
      list.complete = true
      list.failed = ''
    },

    /** Reads on, also after a failure. */
    async next() {
      try {
        await (reading ??= read())
      } catch (error) {
        if (!isUnanswered(error)) page.fail(error)
      }
    },

    /** Waits for all rows. What could not be had is asked once more, and then fails for whoever waits. */
    async whole() {
      await reading?.catch(() => {})
      if (!list.complete) await (reading ??= read())
    },
  })

  async function read() {
    list.loading = true
    list.failed = ''
    try {
      while (sources[0]) await readSome(sources[0])
      list.complete = true
    } catch (error) {
      list.failed = failureText(error)
      throw error
    } finally {
      list.loading = false
      reading = undefined
    }
  }

  async function readSome(source: (typeof sources)[number]) {
    // whoever still waits for all rows must not take these for all
    if (left) throw new Silent('The page is closed.')
    const stopped = () => source !== sources[0]
    try {
      const rows = await source.ask(source.last)
      if (stopped()) return
      list.rows.push(...rows)
      if (rows.length) source.last = rows.at(-1)!.PeerSort
      else sources.shift()
    } catch (error) {
      if (!stopped()) throw error
    }
  }

  return list
}
