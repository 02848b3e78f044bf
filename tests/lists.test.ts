import { expect, it } from 'vitest'
import type { Paging } from '@/components/lists/usePagedList'
import { groups } from '../server/lib/organisation'
import { openPage, phones, screen } from './phone'

it('scrolls through a long list to its last row on a slow phone', async () => {
  const page = await phones.startAs('admin')
  await page.getByRole('button', { name: groups[0]!.GroupName }).click()
  await page.getByRole('button', { name: groups[1]!.GroupName }).click()
  await page.getByRole('button', { name: '切换' }).click()
  await page.getByRole('button', { name: groups[1]!.GroupName }).waitFor()

  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  // the browser may have dropped the answer by the time that a test asks it for one
  const first = new Promise<Paging<unknown>>((resolve) =>
    page.route(
      '**/GetAffairs*',
      async (route) => {
        const response = await route.fetch()
        resolve((await response.json()).result)
        await route.fulfill({ response })
      },
      { times: 1 },
    ),
  )
  await openPage(page, '/pages/index/affairs/my_responsible/my_responsible', {
    query: { range: 5, PageName: '下属事务', DataStatus: 1 },
  })
  const { TotalPagingCount, TotalRecordCount } = await first
  expect(TotalRecordCount).toBeGreaterThan(700)

  const list = screen(page, '下属事务')
  await list.getByRole('article').first().hover()
  // one fling after the other, of any length: what is asked for must never wait for the next one
  const flings = setInterval(() => page.mouse.wheel(0, 1000 + Math.random() * 20_000).catch(() => {}), 50)
  try {
    await page.waitForResponse((reply) => reply.url().includes(`PageIndex=${TotalPagingCount}&`), { timeout: 0 })
    await list.getByText('没有更多了').waitFor()
  } finally {
    clearInterval(flings)
  }
})
