// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { storage } from '@/platform/storage'
import { useSection } from './section'

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory needs this function by
 * then.
 */
const openPage = vi.hoisted(() => vi.fn())
vi.mock('@/platform/pageStack', () => ({ openPage, topPage: { value: undefined } }))
// `load` logs each failure it catches, which would clutter the output of the tests that provoke
// one.
vi.spyOn(console, 'debug').mockImplementation(() => {})
beforeEach(() => localStorage.clear())

/** A section whose loads are answered by hand: the names it shows, and those that it keeps. */
function start({ emptied = false } = {}) {
  // Takes the place of a component: `onScopeDispose` needs an active scope, and stopping this one
  // plays the end of the page.
  const page = effectScope()
  // Holds one resolver for each load, in the order they began. Resolving with a rejected promise
  // makes that load fail.
  const answers: ((answer: string[] | Promise<never>) => void)[] = []
  const section = page.run(() =>
    useSection<{ names: string[] }>({
      key: 'names',
      start: (kept) => ({ names: kept?.names ?? ['placeholder'] }),
      load: async (show) => show({ names: await new Promise<string[]>((answer) => answers.push(answer)) }),
      failed: emptied ? { names: [] } : undefined,
    }),
  )!
  const kept = () => storage.get<{ names: string[] }>('names')?.names
  return { page, section, answers, kept }
}

test('the last answer is kept on the device, and shown at the next start', async () => {
  const first = start()
  expect(first.section.data.names).toEqual(['placeholder'])
  const loaded = first.section.load()
  first.answers[0]!(['a'])
  await loaded
  expect(first.section.outdated).toBe(false)
  // A second section starts from storage alone, since its own load was never called.
  expect(start().section.data.names).toEqual(['a'])
})

test.each([
  ['a newer load', (section: ReturnType<typeof start>['section']) => section.load()],
  ['a reset', (section) => section.reset()],
  ['the end of the page', (_, page) => page.stop()],
] as [string, (section: ReturnType<typeof start>['section'], page: { stop(): void }) => unknown][])(
  'an answer that comes after %s counts for nothing',
  async (_, overtake) => {
    const { page, section, answers, kept } = start({ emptied: true })
    // The second load already overtakes the first; `overtake` then outdates the second as well, so
    // neither answer may count.
    const loads = [section.load(), section.load()]
    overtake(section, page)
    answers[0]!(['former'])
    // The section has an empty list as its `failed` value, so names that still show the
    // placeholder prove that a late failure is ignored too.
    answers[1]!(Promise.reject({}))
    await Promise.all(loads)
    expect([section.data.names, kept()]).toEqual([['placeholder'], undefined])
  },
)

test.each([
  ['leaves what is shown', false, { data: { code: 500 } }, ['a']],
  ['empties it where nothing old may stand', true, { data: { code: 500 } }, []],
  ['leaves it for the user to sign in again', true, { data: { code: 10010000 } }, ['a']],
])('a failed load %s, and what the device keeps', async (_, emptied, failure, names) => {
  storage.set('names', { names: ['a'] })
  const { section, answers, kept } = start({ emptied })
  const loaded = section.load()
  answers[0]!(Promise.reject(failure))
  await loaded
  // Emptying changes only what is shown: the device still has `a`, and `outdated` is true again so
  // that the section can be loaded anew.
  expect([section.data.names, kept(), section.outdated]).toEqual([names, ['a'], true])
  // Nothing here clears the calls between rows, so the row that opens the sign-in page stands
  // last.
  expect(openPage).toHaveBeenCalledTimes(failure.data.code === 10010000 ? 1 : 0)
})
