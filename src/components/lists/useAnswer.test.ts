import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { pageKey } from '@/platform/page'
import { useAnswer } from './useAnswer'

it('shows the answer to the newest question, however late others come', async () => {
  const asked: { resolve: (reply: any) => void; reject: (reply: any) => void }[] = []
  const fail = vi.fn()
  let read!: ReturnType<typeof useAnswer<string>>
  mount(
    {
      setup: () => (
        (read = useAnswer(() => new Promise((resolve, reject) => asked.push({ resolve, reject })))),
        () => null
      ),
    },
    { global: { provide: { [pageKey as symbol]: { fail } } } },
  )

  const [first, second] = [read.reload(), read.reload()]
  asked[2]!.resolve({ result: 'new' })
  await second
  asked[1]!.resolve({ result: 'old' })
  await first
  expect(read.answer.value).toBe('new')

  const third = read.reload()
  asked[0]!.reject({ data: { message: 'too late' } })
  asked[3]!.reject({ data: { message: 'refused' } })
  await third
  expect(read.answer.value).toBe('new')
  expect(fail).toHaveBeenCalledExactlyOnceWith({ data: { message: 'refused' } })
})
