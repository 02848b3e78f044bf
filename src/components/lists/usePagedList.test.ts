// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { DAY } from '@/core/format'
import { composeOn } from '@/platform/fakePage'
import { readAgain } from '@/platform/page'
import { usePagedList } from './usePagedList'

/** A server's list of numbered rows, and the page that shows it. Answers wait until they are let through. */
function setUp(count: number, { key }: { key?: 'id' } = { key: 'id' }) {
  // Ids equal the places at the start, so `upTo(n)` is what the first n rows should show.
  const server = Array.from({ length: count }, (_, id) => ({ id }))
  const waiting: (() => void)[] = []
  const asked: number[] = []
  const fail = vi.fn()
  let failure: unknown
  const handlers: Record<string, () => Promise<void>> = {}

  const load = ({ PageIndex, PageSize }: { PageIndex: number; PageSize: number }) => {
    asked.push(PageIndex)
    return new Promise<any>((resolve, reject) =>
      waiting.push(() => {
        // The page is cut when its answer is let through, not when it is asked for, so changes
        // made meanwhile show in it. Rows are copied, as a real answer would be: what the list
        // does to its own never reaches the server's.
        const PagingData = server.slice((PageIndex - 1) * PageSize, PageIndex * PageSize).map((row) => ({ ...row }))
        const result = {
          PagingData,
          TotalPagingCount: Math.ceil(server.length / PageSize),
          TotalRecordCount: server.length,
        }
        // Read as late as the rows are: `failWith` also decides about requests that are already
        // waiting.
        if (failure) reject(failure)
        else resolve({ result })
      }),
    )
  }

  const unread = new Map()
  const body = { scrollTop: 0 }
  const page = {
    visible: true,
    fail,
    unread,
    body,
    onPullDown: (handler: () => Promise<void>) => (handlers.pullDown = handler),
    onShow: (handler: () => Promise<void>) => (handlers.show = handler),
  }
  const { made: list } = composeOn(page, () => usePagedList<{ id: number }>({ load, key, pageSize: 10 }))
  return {
    server,
    list,
    asked,
    fail,
    shown: () => list.rows.map(({ id }) => id),
    unread,
    body,
    handlers,
    failWith: (now: unknown) => (failure = now),
    /** Lets the oldest answers through until none waits. */
    async answer() {
      await flushPromises()
      while (waiting.length) {
        // An answer may set off another request. Flushing after each one lets that join the queue
        // before the loop looks again.
        waiting.shift()!()
        await flushPromises()
      }
    },
  }
}

const upTo = (count: number) => Array.from({ length: count }, (_, id) => id)

it('reads page after page, one at a time, to the last', async () => {
  const { list, asked, shown, answer } = setUp(25)
  // Page 1 is on its way since the set-up, so this call must ask for nothing; `asked` would show a
  // second 1 otherwise.
  list.next()
  await answer()
  expect(shown()).toEqual(upTo(10))

  list.next()
  list.next()
  await answer()
  list.next()
  await answer()
  list.next()
  await answer()
  expect(shown()).toEqual(upTo(25))
  expect(asked).toEqual([1, 2, 3])
})

it('puts a new row first, and once, where the list was read anew meanwhile', async () => {
  const { server, list, shown, answer } = setUp(5)
  await answer()
  server.unshift({ id: 7 })
  list.refresh()
  await answer()
  // The list already holds row 7 from the refresh, which counted 6 rows. Only row 8 adds to that,
  // hence a total of 7.
  list.putFirst({ id: 7 })
  list.putFirst({ id: 8 })
  expect(shown()).toEqual([8, 7, ...upTo(5)])
  expect(list.total).toBe(7)
})

it('drops the answers of an older query', async () => {
  const { server, list, shown, answer } = setUp(25)
  await answer()
  list.next()
  server.splice(0, 20)
  // The answer for page 2 is still due here and is let through first. It belongs to the former
  // query and must not count as the new one's.
  list.reload()
  expect(shown()).toEqual([])
  await answer()
  expect(shown()).toEqual([20, 21, 22, 23, 24])
})

it.each([
  ['what the server refuses, in a dialog', { data: { message: '无权限' } }, 1, '加载失败！'],
  ['that no answer came, in the list alone', {}, 0, '网络请求失败！'],
])('says %s, and asks the same page again', async (_, failure, dialogs, text) => {
  const { list, fail, asked, shown, failWith, answer } = setUp(25)
  await answer()
  failWith(failure)
  list.next()
  await answer()
  expect([fail.mock.calls.length, list.failed]).toEqual([dialogs, text])
  failWith(undefined)
  list.next()
  await answer()
  // The failed page doesn't count as read, so 2 is asked for twice and 3 not at all.
  expect(asked).toEqual([1, 2, 2])
  expect([shown(), list.failed]).toEqual([upTo(20), ''])
})

it('keeps its rows when it is pulled down without a connection, and goes on behind them', async () => {
  const { server, list, shown, failWith, unread, handlers, answer } = setUp(25)
  await answer()
  failWith({})
  handlers.pullDown!()
  await answer()
  expect([shown(), [...unread.values()]]).toEqual([upTo(10), ['网络请求失败！']])

  failWith(undefined)
  list.next()
  await answer()
  expect(shown()).toEqual(upTo(20))
  // Makes the new reading visible: page 1 is now rows 1 to 10, and they replace the 20 rows shown
  // before.
  server.shift()
  for (const readAgain of unread.keys()) readAgain()
  await answer()
  expect([shown(), unread.size]).toEqual([upTo(11).slice(1), 0])
})

it.each([
  ['one row', 1],
  ['more than a page', 14],
])('shows the rows that moved up when others took %s away', async (_, gone) => {
  const { server, list, shown, answer } = setUp(45)
  await answer()
  list.next()
  await answer()
  // The list isn't told. Row 20 moves up to place 19 or 6, counted from 0, on a page already read,
  // while page 3 now begins with row 21 or 34. Going straight on to page 3 would lose the rows
  // between.
  server.splice(0, gone)
  while (!list.complete) {
    list.next()
    await answer()
  }
  expect(shown()).toEqual(upTo(45))
})

it.each([
  ['one row', 1],
  ['more than a page', 12],
])('skips and doubles nothing after %s went', async (_, gone) => {
  const { server, list, shown, answer } = setUp(45)
  await answer()
  list.next()
  await answer()
  // Here the list knows of each loss. With 12 gone it has 8 rows left, and row 20, the next one,
  // stands at place 8 of the server: it can only come from page 1.
  for (let i = 0; i < gone; i++) {
    list.remove(list.rows[0]!)
    server.shift()
  }
  while (!list.complete) {
    list.next()
    await answer()
  }
  expect(shown()).toEqual(upTo(45).slice(gone))
})

it('skips nothing after a row went while a page was on its way', async () => {
  const { server, list, shown, answer } = setUp(45)
  await answer()
  list.next()
  // Page 2 is asked for but not yet cut. After the loss it brings rows 11 to 20, while row 10 has
  // moved up to the end of page 1 and has to be fetched from there.
  list.remove(list.rows[0]!)
  server.shift()
  while (!list.complete) {
    await answer()
    list.next()
  }
  expect(shown()).toEqual(upTo(45).slice(1))
})

it('skips nothing after a changed row left the query', async () => {
  const { server, list, shown, answer } = setUp(30)
  await answer()
  server.splice(3, 1)
  // The row stays on the screen although the server has dropped it, so 3 is still expected at the
  // end. Behind it all have moved up: row 10 now ends page 1.
  list.patch({ id: 3 })
  while (!list.complete) {
    list.next()
    await answer()
  }
  expect(shown()).toEqual(upTo(30))
})

/** Throws that are the same for the same start. */
const dice = (seed: number) => (sides: number) => (seed = (seed * 48271) % 2147483647) % sides

it.each([
  ['their key', 'id'],
  ['their place', undefined],
] as const)('shows each row once, whatever changes meanwhile, where %s tells rows apart', async (_, key) => {
  for (let run = 1; run <= 300; run++) {
    const roll = dice(run)
    // An undefined `key` passed in an object stays undefined; the default of `setUp` only applies
    // where the whole argument is left out.
    const { server, list, shown, answer } = setUp(45, { key })
    // Changes the array in place, because `load` reads this very one.
    const take = (id: number) => server.splice(0, server.length, ...server.filter((row) => row.id !== id))
    // An empty list gives undefined here, which the changes below answer by doing nothing.
    const anyShown = () => list.rows[roll(list.rows.length || 1)]
    let latest = 100

    const changesHere = [
      function remove(row = anyShown()) {
        if (!row) return
        take(row.id)
        list.remove(row)
      },
      function add() {
        server.unshift({ id: ++latest })
        list.putFirst({ id: latest })
      },
    ]
    const others = [
      function changeSoThatItLeaves(row = anyShown()) {
        if (!row) return
        take(row.id)
        list.patch(row)
      },
      () => take(server[roll(server.length)]!.id),
      // it is new: only who asks anew has to see it
      () => server.unshift({ id: -++latest }),
    ]
    // Without a key only changes that the list is told of are thrown: it couldn't recognise a row
    // that others have moved.
    const changes = key ? [...changesHere, ...others] : changesHere
    while (!list.complete) {
      list.next()
      // Changes fall both before the answer is cut and after it has come, since each upsets the
      // places differently. About every second throw ends the loop.
      while (roll(2)) changes[roll(changes.length)]!()
      await answer()
      while (roll(2)) changes[roll(changes.length)]!()
    }
    // Negative ids are the rows that others added, which the list may miss until it is read anew.
    const there = server.map(({ id }) => id).filter((id) => id >= 0)
    // Only missing rows count here: the list may still show some that others took away. With `run`
    // on both sides, a failure names the seed that repeats it.
    expect([run, there.filter((id) => !shown().includes(id))]).toEqual([run, []])
    expect([run, new Set(shown()).size]).toEqual([run, shown().length])
  }
})

it('goes on at the end of its rows where it could not be read anew before', async () => {
  const { list, shown, failWith, answer } = setUp(25)
  await answer()
  failWith({})
  // Neither failure may move the place where the list goes on: the next call still has to bring
  // page 2, rows 10 to 19.
  for (const ask of [list.refresh, list.next]) {
    ask()
    await answer()
  }
  failWith(undefined)
  list.next()
  await answer()
  expect(shown()).toEqual(upTo(20))
})

it('reads a list anew that was left open overnight', async () => {
  // Only the date is faked, as `flushPromises` needs real timers to finish.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { server, handlers, shown, answer } = setUp(5)
  await answer()
  server.push({ id: 5 })
  // Coming back at once reads nothing, so row 5 stays unseen until a day has passed.
  handlers.show!()
  await answer()
  expect(shown()).toEqual(upTo(5))

  vi.setSystemTime(Date.now() + DAY)
  handlers.show!()
  await answer()
  expect(shown()).toEqual(upTo(6))
  vi.useRealTimers()
})

it.each([
  { scrolled: [0, 0], minutes: 1, first: 0 },
  { scrolled: [0, 0], minutes: 10, first: 99 },
  // new rows above would push away what the user was reading
  { scrolled: [300, 300], minutes: 10, first: 0 },
  // or has begun to read until they are there
  { scrolled: [0, 300], minutes: 10, first: 0 },
  { scrolled: [0, 300], minutes: 10, first: 0, offline: true },
])('shows row $first first after $minutes minutes away, $scrolled px from the top', async (place) => {
  const { scrolled, minutes, first, offline } = place
  // From noon, ten minutes stay within the same day, so only the time away decides.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(2024, 2, 5, 12) })
  const { server, list, body, unread, handlers, failWith, shown, answer } = setUp(25)
  await answer()
  // Row 99 tells the outcome: it stands first only where a new reading was made and also taken
  // over.
  server.unshift({ id: 99 })
  vi.setSystemTime(Date.now() + minutes * 60_000)
  body.scrollTop = scrolled[0]!
  if (offline) failWith({})
  handlers.show!()
  // Lets the request go out without its answer, so that the user can scroll in between.
  await flushPromises()
  if (offline) {
    await answer()
    failWith(undefined)
    // The first reading failed, so the one whose answer meets the scrolled page is started from
    // `unread`.
    readAgain({ unread })
  }
  body.scrollTop = scrolled[1]!
  await answer()
  // Also where the new rows are not taken over, `loading` has to end.
  expect([shown()[0], list.loading]).toEqual([first, false])
  vi.useRealTimers()
})
