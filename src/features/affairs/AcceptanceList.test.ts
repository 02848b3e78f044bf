// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { startFakeServer } from '@/core/http/fakeServer'
import { createLonePage } from '@/platform/fakePage'
import { pageKey } from '@/platform/page'
import AcceptanceList from './AcceptanceList.vue'

// Guards against remembering a row by its position: the list is reloaded between the tap and the
// user's consent.
it('accepts what the user agreed to, also where another affair came in before', async () => {
  let names = ['水泵', '阀门']
  const affair = (AffairId: string, Check: boolean) => ({
    AffairId,
    AffName: AffairId,
    AffPercent: 100,
    OptionPerm: { Check },
  })
  // A function, so that each request reads `names` anew and the reload can bring a third affair.
  const asked = startFakeServer({
    '/uni/Affair/AffItem/GetWaitChecks': () => ({ result: names.map((name) => affair(name, true)) }),
    '/uni/Affair/AffItem/CheckPass': { result: {} },
    '/uni/Affair/AffItem/GetAffairItem': { result: affair('水泵', false) },
  })
  const page = createLonePage()
  page.body = document.createElement('div')
  document.body.append(page.body)
  const view = mount(AcceptanceList, { attachTo: page.body, global: { provide: { [pageKey as symbol]: page } } })
  // The handler is registered by the mounted view, so this has to come after `mount`; it loads the
  // first two rows.
  await page.events.pullDown[0]!()
  await vi.waitFor(() => expect(view.findAll('article')).toHaveLength(2))

  // Stands for the user's answer. Before agreeing, a new affair comes in at the top, which moves
  // 水泵 from place 0 to place 1.
  page.confirm = async () => {
    names = ['新的', ...names]
    await page.events.pullDown[0]!()
    await vi.waitFor(() => expect(view.findAll('article')).toHaveLength(3))
    return true
  }
  await view.find('article button.success').trigger('click')
  await vi.waitFor(() => expect(asked.map(({ path }) => path.split('/').at(-1))).toContain('CheckPass'))
  // The affair that was tapped is sent, not 新的, which now holds its place.
  expect(asked.find(({ path }) => path.endsWith('CheckPass'))!.params).toMatchObject({ AffairId: '水泵' })
  // The accepted affair is read again and comes back with `Check` false, so its row stays but
  // loses its button, while its neighbours keep theirs.
  await vi.waitFor(() =>
    expect(view.findAll('article').map((row) => row.findAll('button.success').length)).toEqual([1, 0, 1]),
  )
})
