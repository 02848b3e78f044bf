import { nextTick, reactive, shallowReactive, toRaw } from 'vue'
import { failureText, isUnanswered } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { isAtTop, readAgain, usePage } from '@/platform/page'
import { stopwatch } from '@/platform/stopwatch'

/** How old what the user comes back to may be. */
const FRESH = 5 * 60_000

/** A page of a list, as the servers give it. */
export interface Paging<Row> {
  PagingData: Row[]
  TotalPagingCount: number
  TotalRecordCount?: number
}

interface PagedListSettings<Sent, Row> {
  /** Asks for a page. */
  load: (paging: { PageIndex: number; PageSize: number }) => Promise<Reply<Paging<Sent>>>
  /** How the page has a row that the server sent; none where it hides it. */
  read?: (sent: Sent) => Row | undefined
  /** A field that no two rows share; `read` leaves it as it is. Where there is none, their place tells rows apart. */
  key?: keyof Sent
  pageSize?: number
  /** Off: nothing is loaded before the first `reload`. */
  start?: boolean
  /** Off: it never gets too old, since the page reads it anew each time that the user comes back. */
  ages?: boolean
}

/**
 * The rows of a server's list, a page at a time. Only the newest query counts, one page is asked at a time, and rows that
 * were changed, added or taken out meanwhile neither hide others nor double them.
 */
export function usePagedList<Sent extends object, Row extends object = Sent>({
  load,
  read = (sent) => sent as object as Row,
  key,
  pageSize = 20,
  start = true,
  ages = true,
}: PagedListSettings<Sent, Row>) {
  const page = usePage()
  let latest = 0
  /** How many rows of the server's list lie behind us. The page in which the next one falls is asked next. */
  let passed = 0
  /** The day of the first page: by the next one, "3 days left" and what is overdue are wrong. */
  let day = ''
  /** How long ago the list was begun. */
  let age = stopwatch()
  /** How often rows were changed, added or taken out here. */
  let changes = 0
  const idOf = (row: object): unknown => key && (row as Sent)[key]

  const list = shallowReactive({
    rows: reactive([]) as Row[],
    total: 0,
    loading: false,
    /** Why the next page is missing, where it could not be had. */
    failed: '',
    /** The last page is there. */
    complete: false,

    /** Asks the first page again, for a new query. */
    reload() {
      begin()
      return ask()
    },

    /** The same, to see what is new: the rows stay until newer ones are there. */
    refresh: (): Promise<void> => ask(list.refresh),

    /** The same, unless the user has scrolled or gone on by then: new rows above would push away what is being read. */
    refreshTop: (): Promise<void> => ask(list.refreshTop),

    /** Asks the next page, unless one is on its way or there is none. */
    async next() {
      // whoever tries again here is offered nothing else to read all that the page lacks. Rows keep their place
      if (list.failed && !list.rows.length) readAgain(page)
      if (!list.loading && !list.complete) await ask()
    },

    keyOf: (row: Row) => (key ? String(idOf(row)) : undefined),
    find: (id: unknown) => list.rows.find((row) => key && idOf(row) === id),

    /** Puts changed fields into a row: the one with their key, or the one that is named. */
    patch(fields: Partial<Row>, row = fields as Row) {
      const shown = list.rows[placeOf(row)]
      if (!shown) return
      Object.assign(shown, fields)
      changes++
    },

    /** Takes out a row, or the one with this id, which is what pages answer of a record that was deleted. */
    remove(row: Row | string) {
      const shown = typeof row === 'object' ? row : list.find(row)
      const place = shown ? placeOf(shown) : -1
      if (place < 0) return
      list.rows.splice(place, 1)
      list.total--
      passed--
      changes++
    },

    putFirst: (row: Row) => list.insert(row, 0),

    /** Puts a new row where the server will have it, too. One that is there already changes in its place. */
    insert(row: Row, place: number) {
      if (key && placeOf(row) >= 0) return list.patch(row)
      list.rows.splice(place, 0, row)
      list.total++
      // with a key it is known again, wherever the server has it
      if (!key) passed++
      changes++
    },
  })

  const placeOf = (row: Row) =>
    key ? list.rows.findIndex((other) => idOf(other) === idOf(row)) : list.rows.indexOf(row)

  function begin() {
    list.rows.length = 0
    list.total = 0
    list.complete = false
    passed = 0
    day = new Date().toDateString()
    age = stopwatch()
    page.unread.delete(list.refresh)
    page.unread.delete(list.refreshTop)
  }

  /** Asks the next page, or the first one for whoever reads the list `anew`. */
  async function ask(anew?: () => unknown) {
    const own = ++latest
    list.loading = true
    list.failed = ''
    try {
      for (let found = false; !found;) {
        const before = changes
        const index = anew ? 0 : Math.floor(passed / pageSize)
        const { result } = await load({ PageIndex: index + 1, PageSize: pageSize })
        if (own !== latest) return
        if (anew === list.refreshTop && !isAtTop(page)) break
        // no telling whether this page was cut before or after the change
        if (before !== changes) continue
        if (anew) begin()
        anew = undefined
        found = take(result, index)
      }
    } catch (error) {
      if (own !== latest) return
      if (anew && list.rows.length) page.unread.set(anew, failureText(error))
      else list.failed = failureText(error)
      if (!isUnanswered(error)) page.fail(error)
    }
    list.loading = false
  }

  /** Adds what is new on a page, and says whether there was anything, or nothing more can come. */
  function take({ PagingData, TotalPagingCount, TotalRecordCount }: Paging<Sent>, index: number) {
    const first = index * pageSize
    const gone = list.total - (TotalRecordCount ?? list.total)
    if (gone > 0) {
      // others took rows away: what stood behind them moved up
      passed = Math.max(0, passed - gone)
      list.total -= gone
      if (first > passed) return false
    }
    const known = new Set(toRaw(list.rows).map(idOf))
    const news = key ? PagingData.filter((row) => !known.has(idOf(row))) : PagingData.slice(passed - first)
    const rows = news.flatMap((row) => read(row) ?? [])
    list.rows.push(...rows)
    list.total = TotalRecordCount ?? list.rows.length
    list.complete = !(index + 1 < TotalPagingCount)
    passed = first + pageSize
    return rows.length > 0 || list.complete
  }

  page.onPullDown(list.refresh)
  page.onShow(async () => {
    // a page that was covered says before that it stands at its top
    await nextTick()
    if (ages && day && day !== new Date().toDateString()) return list.refresh()
    // others have gone on meanwhile, but a marked row without a key could not be found again
    if (ages && day && key && isAtTop(page) && age() > FRESH) return list.refreshTop()
    // the connection may be back, or the user signed in again
    if (list.failed) return list.next()
  })
  if (start) list.reload()
  return list
}

export type PagedList<Row extends object> = ReturnType<typeof usePagedList<Row>>
