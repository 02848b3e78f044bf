// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { startFakeServer } from '@/core/http/fakeServer'
import { composeOn } from '@/platform/fakePage'
import { useEditLock } from './useEditLock'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * The extra 100 ms let the answers to a renewal come in; `minutes(0)` waits for those alone.
 */
const minutes = (count: number) => vi.advanceTimersByTimeAsync(count * 60_000 + 100)

function open(answer: () => object | undefined) {
  const asked = startFakeServer({ '/uni/EditLock/Lock': answer as never })
  const [alert, refused] = [vi.fn(), vi.fn()]
  // Runs the callback at once, so the first request goes out on opening and not a minute later.
  const page = { alert, onShow: (show: () => unknown) => void show() }
  const { made: lock, leave } = composeOn(page, () => useEditLock(() => 'R', refused))
  // Empties the record, so each call gives only the requests since the one before.
  const calls = () => asked.splice(0).map(({ path }) => path.split('/').at(-1))
  return { lock, alert, refused, calls, leave }
}

const free = { result: { Locked: false } }
const taken = { result: { Locked: true, LockPerson: { LocationName: '陈志远' } } }

it('renews a lock every minute, and gives it back', async () => {
  const { lock, calls, leave } = open(() => free)
  await minutes(3)
  leave()
  await minutes(3)
  // One request on opening and one after each of three minutes; the clock stops on leaving, so
  // nothing follows `UnLock`.
  expect(calls()).toEqual(['Lock', 'Lock', 'Lock', 'Lock', 'UnLock'])
  expect(lock.lapsed).toBe(false)
})

it('leaves what somebody else has alone, and asks again only before a save', async () => {
  let answer = taken
  const { lock, alert, refused, calls, leave } = open(() => answer)
  await minutes(3)
  expect(alert.mock.calls).toEqual([['您暂时不能编辑，陈志远正在进行编辑操作！']])
  expect([refused.mock.calls.length, calls()]).toEqual([1, ['Lock']])
  answer = free as never
  const message = lock.ask()
  await minutes(0)
  // The record is given now, but `lapsed` stays true, since somebody else had it before.
  expect([await message, lock.lapsed]).toEqual([undefined, true])
  answer = taken
  await minutes(1)
  // The last renewal was refused again, so there is no lock to give back.
  leave()
  await minutes(0)
  expect(calls()).not.toContain('UnLock')
})

it('knows that others may have come in between, after two renewals that did not arrive', async () => {
  let answer: object | undefined = free
  const { lock } = open(() => answer)
  await minutes(1)
  answer = undefined
  await minutes(2)
  answer = free
  await minutes(1)
  // Given at minute 1 and next at minute 4: 180 seconds exceed the 120 allowed. A single lost
  // renewal would not.
  expect(lock.lapsed).toBe(true)
})
