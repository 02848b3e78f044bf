// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { Silent } from '@/core/http/failure'
import { composeOn } from '@/platform/fakePage'
import { useWholeList } from './useWholeList'

/**
 * Runs the composable on a fake page whose `fail` is a spy, so a test can tell a failure that is
 * only noted in `list.failed` from one that is handed to the page. `shown` reads the rows afresh
 * at each call, since they grow while the test waits.
 */
function setUp() {
  const fail = vi.fn()
  const { made: list, leave } = composeOn({ fail }, () => useWholeList<{ PeerSort: number }>())
  return { list, leave, fail, shown: () => list.rows.map(({ PeerSort }) => PeerSort) }
}

/** Two rows at a time, from one number to another. */
const numbers = (from: number, to: number) => async (after: number) =>
  [1, 2].map((step) => ({ PeerSort: Math.max(after, from - 1) + step })).filter(({ PeerSort }) => PeerSort <= to)

it('reads one source after the other to its end', async () => {
  const { list, shown } = setUp()
  list.add(numbers(1, 5))
  list.add(numbers(20, 21))
  expect(list.complete).toBe(false)
  await list.whole()
  expect([shown(), list.complete]).toEqual([[1, 2, 3, 4, 5, 20, 21], true])
})

it('goes on behind what failed: for whoever waits for all rows, at once', async () => {
  const { list, fail, shown } = setUp()
  const source = vi.fn(numbers(1, 5))
  list.add(source)
  // `add` calls the source before it returns, so the request behind -1 is already out and this
  // rejection meets the one behind row 2. The list then stands at 1 and 2, and the next read goes
  // on from there.
  source.mockRejectedValueOnce({}) // its second request
  await flushPromises()
  expect([shown(), list.failed, fail.mock.calls.length]).toEqual([[1, 2], '网络请求失败！', 0])

  source.mockRejectedValueOnce({})
  await expect(list.whole()).rejects.toEqual({})
  await list.whole()
  expect([shown(), list.failed, list.loading]).toEqual([[1, 2, 3, 4, 5], '', false])
})

it('adds nothing of a source after it was stopped', async () => {
  const { list, shown } = setUp()
  list.add(numbers(1, 9))
  // The first request is still under way here. When its rows come, their source no longer heads
  // the queue, so they are dropped and the same read moves on to 20.
  list.stop()
  list.add(numbers(20, 22))
  await list.whole()
  expect(shown()).toEqual([20, 21, 22])
})

it('asks for no more once its page is closed, and never says that this was all', async () => {
  const { list, leave } = setUp()
  const source = vi.fn(numbers(1, 9))
  list.add(source)
  leave()
  await expect(list.whole()).rejects.toBeInstanceOf(Silent)
  expect(source).toHaveBeenCalledOnce()
})
