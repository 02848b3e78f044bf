/*
 * Answers server calls by hand, in an order that the test chooses, to check what `cached` shares,
 * holds and stores.
 */
import { expect, test, vi } from 'vitest'
import { storage } from '@/platform/storage'
import { cached } from './cached'

/** A server call that is answered by hand. */
function manualCall() {
  const answers: ((result: string) => void)[] = []
  const call = vi.fn(() => new Promise<{ result: string }>((done) => answers.push((result) => done({ result }))))
  return { call, answers }
}

test('reads that overlap share one call, and later ones need none', async () => {
  const { call, answers } = manualCall()
  const value = cached(call, 'value')
  const reads = Promise.all([value.get(), value.get()])
  await Promise.resolve()
  answers[0]!('a')
  // The last entry is a second cache with the same key: it starts with what the first one stored,
  // without a call.
  expect([...(await reads), await value.get(), cached(call, 'value').held]).toEqual(['a', 'a', 'a', 'a'])
  expect(call).toHaveBeenCalledTimes(1)
})

test('an answer that was under way when the value was cleared is not kept', async () => {
  const { call, answers } = manualCall()
  const value = cached(call, 'other')
  const before = value.get()
  // Also forgets the call under way, so the next `get` makes a second one, `answers[1]`.
  value.clear()
  const after = value.get()
  answers[1]!('new')
  expect(await after).toBe('new')
  // This call is no longer the one that the cache waits for: its reader gets `old`, but nothing is
  // held or stored.
  answers[0]!('old')
  await before
  expect([value.held, storage.get('other')]).toEqual(['new', 'new'])
})
