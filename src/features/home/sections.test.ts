// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { startFakeServer } from '@/core/http/fakeServer'
import { storage } from '@/platform/storage'
import { useSections } from './sections'

// Each `load` of a section sets a timer of three seconds, which would otherwise outlast the test.
beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.runAllTimersAsync())

const start = () => effectScope().run(useSections)!

async function load(section: { load(): unknown }) {
  // Not awaited, because anything that waits for a fake timer goes on only once the next line runs
  // them.
  section.load()
  await vi.runAllTimersAsync()
}

test.each([
  ['one of the two newest', [0, 2], 2, 0, true],
  ['an older one', [0, 0], 5, 3, true],
  ['none', [0, 0], 5, 0, false],
  ['none of just two, without asking for older ones', [0, 0], 2, 3, false],
])('the dot tells of unread messages: %s', async (_, counts, TotalRecordCount, unread, dot) => {
  // The rows carry their text as `Message`, as the server does; the section has to turn it into
  // `Content`.
  const PagingData = counts.map((RemindCount) => ({ Message: 'M', MessageDate: '2020-01-01 08:00:00', RemindCount }))
  startFakeServer({
    '/uni/AppMsg/GetMsgs': { result: { PagingData, TotalRecordCount } },
    '/uni/AppMsg/CountGroupMsg': { result: unread },
  })
  // In the last row three messages count as unread, yet the dot stays off: a total of two means
  // there are no older ones to ask about.
  const { messages } = start()
  await load(messages)
  expect(messages.data.HasNew).toBe(dot)
  expect(messages.data.Msgs[0]).toMatchObject({ Content: 'M', NearTime: '2020-01-01' })
})

test('the messages of the last run say how old they are by now', () => {
  vi.setSystemTime('2027-01-02T08:00')
  const row = { Content: 'M', MessageDate: '2027-01-01 17:00:00', NearTime: '刚刚' }
  storage.set('index_NearestMessage', { Msgs: [row] })
  // From 17:00 to 08:00 the next day is 15 hours, so the stored wording was replaced at the start.
  expect(start().messages.data.Msgs[0]!.NearTime).toBe('15小时前')
})

test.each([
  ['abcd', 'ab', 3, 0],
  ['abcd', 'ab', 1, 1],
  ['abcd', '', 3, 0],
  ['abcd', 'xcd', 2, 1],
])(
  'the things to do were %s and are %s while card %i is in view: then it is card %i',
  async (before, after, card, shown) => {
    // Each letter becomes one thing to do. Going from `abcd` to `xcd` with card 2 in view, `c`
    // moves to place 1, and the view follows it.
    const list = (ids: string) => ({ result: [...ids].map((AffairId) => ({ AffairId })) })
    const { toDos } = start()
    startFakeServer({ '/uni/Home/GetToDoList': list(before) })
    await load(toDos)
    toDos.data.Current = card
    startFakeServer({ '/uni/Home/GetToDoList': list(after) })
    await load(toDos)
    expect(toDos.data.Current).toBe(shown)
  },
)
