// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { Silent } from '@/core/http/failure'
import { composeOn } from '@/platform/fakePage'
import { useAnswer } from './useAnswer'

function setUp(visible = true) {
  // Questions wait here in the order they were asked. Index 0 is the one that `useAnswer` asks by
  // itself at the start.
  const asked: { resolve: (reply: any) => void; reject: (reply: any) => void }[] = []
  const page = { fail: vi.fn(), unread: new Map<() => unknown, string>(), visible }
  const refused = vi.fn()
  const ask = () => new Promise<{ result: string }>((resolve, reject) => asked.push({ resolve, reject }))
  return { asked, page, read: composeOn(page, () => useAnswer(ask, { refused })).made, refused }
}

it('shows the answer to the newest question, however late others come', async () => {
  const { asked, page, read } = setUp()
  const [first, second] = [read.reload(), read.reload()]
  // The two reloads are questions 1 and 2. When `old` comes last, its `own` is 2 while `latest` is
  // 3, so it is dropped.
  asked[2]!.resolve({ result: 'new' })
  await second
  asked[1]!.resolve({ result: 'old' })
  await first
  expect(read.answer.value).toBe('new')

  const third = read.reload()
  // A refusal of an overtaken question is dropped like a late answer: only that of question 3
  // reaches `page.fail`.
  asked[0]!.reject({ data: { message: 'too late' } })
  asked[3]!.reject({ data: { message: 'refused' } })
  await third
  expect(read.answer.value).toBe('new')
  expect(page.fail).toHaveBeenCalledExactlyOnceWith({ data: { message: 'refused' } })
})

it.each([{}, new Silent({})])(
  'lets the page ask again, without a dialog, where no answer came: %o',
  async (failure) => {
    const { asked, page, read, refused } = setUp()
    asked[0]!.reject(failure)
    await vi.waitFor(() => expect([...page.unread.values()]).toEqual(['网络请求失败！']))
    // The key is `reload` itself: calling it asks question 1, whose answer then deletes the entry.
    for (const readAgain of page.unread.keys()) readAgain()
    asked[1]!.resolve({ result: 'here' })
    await vi.waitFor(() => expect(read.answer.value).toBe('here'))
    expect([page.unread.size, page.fail.mock.calls.length, refused.mock.calls.length]).toEqual([0, 0, 0])
  },
)

it('leaves the reaction to a refusal out where the sign-in page stands above by then', async () => {
  // The second page isn't visible. `reload` looks at that only after `page.fail`, so the refusal
  // is still told there, but `refused` doesn't run.
  const [shown, covered] = [setUp(), setUp(false)]
  for (const { asked } of [shown, covered]) asked[0]!.reject({ data: { code: 10010000 } })
  await vi.waitFor(() => expect(shown.refused).toHaveBeenCalledOnce())
  expect(covered.page.fail).toHaveBeenCalledOnce()
  expect(covered.refused).not.toHaveBeenCalled()
})
