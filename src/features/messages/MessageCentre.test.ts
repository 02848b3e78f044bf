// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { startFakeServer } from '@/core/http/fakeServer'
import { createLonePage } from '@/platform/fakePage'
import { pageKey } from '@/platform/page'
import MessageCentre from './MessageCentre.vue'

it('deletes what was marked, also where the list was read anew before the user agreed', async () => {
  // The fake server reads this variable on each request, so assigning to it changes what the next
  // reading of the list returns.
  let ids = ['a', 'b']
  const asked = startFakeServer({
    '/uni/AppMsg/GetMsgs': () => ({
      result: { PagingData: ids.map((RemindMsgId) => ({ RemindMsgId })), TotalPagingCount: 1 },
    }),
    '/uni/AppMsg/DeleteMsgs': {},
  })
  const route = { path: '/messages', buttons: [{ text: '编辑' }] }
  const page = createLonePage(route)
  page.body = document.createElement('div')
  document.body.append(page.body)
  const view = mount(MessageCentre, { attachTo: page.body, global: { provide: { [pageKey as symbol]: page } } })
  await vi.waitFor(() => expect(view.findAll('article')).toHaveLength(2))
  page.events.button[0]!(0)
  await flushPromises()
  await view.findAll('article')[1]!.trigger('click')

  // The list is read anew while the question is open. This moves 'b' from index 1 to index 2, so a
  // mark kept by position would now delete 'a'.
  page.confirm = async () => {
    ids = ['new', 'a', 'b']
    await page.events.pullDown[0]!()
    return true
  }
  document.querySelector<HTMLElement>('.danger')!.click()
  await vi.waitFor(() => expect(asked.at(-1)).toMatchObject({ params: { RemindMsgIds: 'b' } }))
  // The fake server still answers with three ids, so two articles mean that the view itself took
  // the deleted one out.
  await vi.waitFor(() => expect(view.findAll('article')).toHaveLength(2))

  // of a list that is shorter once it was read anew, unseen ones would go with the next
  await view.findAll('article')[1]!.trigger('click')
  // The article marked just before, 'a', is no longer in the answer, so no mark may be left that a
  // deletion could use.
  ids = ['new']
  await page.events.pullDown[0]!()
  await vi.waitFor(() => expect(view.findAll('article')).toHaveLength(1))
  expect(document.querySelector<HTMLButtonElement>('.danger')!.disabled).toBe(true)
})
