import { reactive, shallowReactive, toRaw } from 'vue'
import { failureText, isUnanswered } from '@/core/http/failure'
import { quiet } from '@/core/http/loading'
import type { Reply, RequestOptions } from '@/core/http/types'
import { usePage } from '@/platform/page'

/** A page of a list, as the servers give it. */
export interface Paging<Row> {
  PagingData: Row[]
  TotalPagingCount: number
  TotalRecordCount?: number
}

interface PagedListSettings<Row> {
  /** Asks for a page. Hand `quiet` on to the request: the list shows by itself that it loads, and can be scrolled. */
  load: (paging: { PageIndex: number; PageSize: number }, quiet: RequestOptions) => Promise<Reply<Paging<Row>>>
  /** The field that tells rows apart. Without one a row may stand in the list more than once. */
  key?: keyof Row
  pageSize?: number
  /** Off: nothing is loaded before the first `reload`. */
  start?: boolean
}

/**
 * The rows of a server's list, a page at a time. Only the newest query counts, one page is asked at a time, and rows that
 * were changed, added or taken out meanwhile neither hide others nor double them.
 */
export function usePagedList<Row extends object>({ load, key, pageSize = 20, start = true }: PagedListSettings<Row>) {
  const page = usePage()
  let query = 0
  let lastPage = 0
  /** How often rows left the server's list, and how much of that the pages read since have made up for. */
  let shifts = 0
  let settled = 0

  const list = shallowReactive({
    rows: reactive([]) as Row[],
    total: 0,
    loading: false,
    /** Why the next page is missing, where it could not be had. */
    failed: '',
    /** The last page is there. */
    complete: false,

    /** Asks the first page again, for a new query or to see what is new. */
    reload() {
      list.rows.length = 0
      list.complete = false
      lastPage = 0
      return ask(1, true)
    },

    /** The same, but the rows stay until newer ones are there. */
    refresh: () => ask(1, true),

    /** Asks the next page, unless one is on its way or there is none. */
    async next() {
      if (list.loading || list.complete) return
      if (shifts === settled) return ask(lastPage + 1)
      // rows that left the server's list moved unseen ones up into pages that were read already
      await ask(Math.min(lastPage, Math.floor(list.rows.length / pageSize) + 1) || 1)
    },

    keyOf: (row: Row) => (key ? String(row[key]) : undefined),
    find: (id: unknown) => list.rows.find((row) => key && row[key] === id),

    /** Puts changed fields into the row with their key. */
    patch(fields: Partial<Row>) {
      const row = key && list.find(fields[key])
      if (!row) return
      Object.assign(row, fields)
      shifts++
    },

    remove(row: Row) {
      const place = list.rows.findIndex((other) => other === row || (key && other[key] === row[key]))
      if (place < 0) return
      list.rows.splice(place, 1)
      list.total--
      shifts++
    },

    putFirst: (row: Row) => list.insert(row, 0),

    /** Puts a new row where the server will have it, too. One that is there already changes in its place. */
    insert(row: Row, place: number) {
      if (key && list.find(row[key])) return list.patch(row)
      list.rows.splice(place, 0, row)
      list.total++
    },
  })

  async function ask(PageIndex: number, anew = false): Promise<void> {
    if (anew) query++
    const asked = query
    const before = shifts
    list.loading = true
    list.failed = ''
    try {
      const { result } = await load({ PageIndex, PageSize: pageSize }, quiet)
      if (asked !== query) return
      if (before !== shifts) {
        // no telling whether this page was cut before or after they left
        list.loading = false
        return await (anew ? ask(1, true) : list.next())
      }
      const gone = list.total - (result.TotalRecordCount ?? list.total)
      if (key && gone > 0 && !anew && PageIndex > 1) {
        // others took rows away: what stood behind them moved up into pages that were read already
        list.total -= gone
        return await ask(Math.max(1, PageIndex - Math.ceil(gone / pageSize)))
      }
      if (anew) {
        list.rows.length = 0
        page.unread.delete(list.refresh)
      }
      const known = new Set(key && toRaw(list.rows).map((row) => row[key]))
      const news = result.PagingData.filter((row) => !key || !known.has(row[key]))
      list.rows.push(...news)
      list.total = result.TotalRecordCount ?? list.rows.length
      lastPage = PageIndex
      settled = shifts
      list.complete = PageIndex >= result.TotalPagingCount
      list.loading = false
      if (!news.length && !list.complete) await ask(PageIndex + 1)
    } catch (error) {
      if (asked !== query) return
      list.loading = false
      if (anew && list.rows.length) page.unread.set(list.refresh, failureText(error))
      else list.failed = failureText(error)
      if (!isUnanswered(error)) page.fail(error)
    }
  }

  page.onPullDown(list.refresh)
  // the connection may be back, or the user signed in again
  page.onShow(() => list.failed && list.next())
  if (start) list.reload()
  return list
}

export type PagedList<Row extends object> = ReturnType<typeof usePagedList<Row>>
