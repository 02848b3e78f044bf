import { expect, it } from 'vitest'
import { openPage, phones, screen } from './phone'

it('keeps a text from a server in its place, whatever stands in it', async () => {
  const page = await phones.startAs('manager')
  const markup = `
    <img usemap="#plan" width="90" height="90" src="/icon-512.png" alt="平面图">
    <map name="plan"><area href="/sample/terms.html" coords="0,0,90,90" alt="厂区"></map>
    <p><button popovertarget="over">说明</button></p><div id="over" popover>弹出内容</div>
    <p><button commandfor="window" command="show-modal">附注</button></p><dialog id="window">窗口内容</dialog>`
  await page.route('**/GetExplain*', async (route) => {
    const answer = await route.fetch()
    return route.fulfill({ json: { ...(await answer.json()), result: markup } })
  })
  await openPage(page, '/pages/common/explain/explain', { query: { id: 'any' } })

  const text = screen(page, '说明')
  for (const name of ['说明', '附注']) await text.getByRole('button', { name, exact: true }).click()
  expect(await page.locator(':popover-open, :modal').count()).toBe(0)
  const app = page.url()
  await text.getByAltText('平面图').click()
  await page.waitForTimeout(500)
  expect(page.url()).toBe(app)
})
