/*
 * Checks how the app holds content that is not its own: markup in a server's answer, pages of
 * another host, a map and a document viewer. A small HTTP server on this machine plays the other
 * host for the tests that need one; it starts before them and stops after them. Framed content is
 * reached through the iframe, while the address, the back button and new tabs are watched on the
 * page around it.
 */
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { arrived, home, openPage, phones, screen } from './phone'

/** Another host, whose pages remember something on the phone and lead on. */
let site: Server
/**
 * Ends in a slash, so a file name can follow directly. It is empty until `beforeAll` has run, so
 * it may be read inside tests but not while they are being declared.
 */
let address: string
// Each page shows its own path and links to that path with one more "a": "/" leads to "/a", then
// to "/aa". Its script prints "yestrue" if storage works and the page has its real origin; in a
// sandbox without its own origin, reading localStorage would throw.
beforeAll(async () => {
  site = createServer((request, response) =>
    response.setHeader('Content-Type', 'text/html').end(`
      <h1>${request.url}</h1><a href="${request.url}a">on</a>
      <script>localStorage.seen = 'yes'; document.body.append(localStorage.seen, location.origin === origin)</script>`),
  )
  // Port 0 has the system choose a free one, which is known only once the server listens.
  await new Promise<void>((resolve) => site.listen(0, resolve))
  address = `http://localhost:${(site.address() as AddressInfo).port}/`
})
afterAll(() => void site.close())

it('keeps a text from a server in its place, whatever stands in it', async () => {
  const page = await phones.startAs('manager')
  // The image map, the popover and the dialog command all work in a browser without any script, so
  // removing scripts alone would not stop them.
  const markup = `
    <img usemap="#plan" width="90" height="90" src="/icon-512.png" alt="平面图">
    <map name="plan"><area href="/sample/terms.html" coords="0,0,90,90" alt="厂区"></map>
    <p><button popovertarget="over">说明</button></p><div id="over" popover>弹出内容</div>
    <p><button commandfor="window" command="show-modal">附注</button></p><dialog id="window">窗口内容</dialog>`
  // The real answer is fetched and only its `result` replaced, so the rest stays as the app
  // expects it.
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
  // That nothing happens cannot be waited for, so a navigation gets half a second to show itself.
  await page.waitForTimeout(500)
  expect(page.url()).toBe(app)
})

it('shows pages of other hosts as they are, and goes back from them after any number of links', async () => {
  const page = await phones.startAs('manager')
  // Opened first so that there is a page of the app to come back to.
  await openPage(page, '/pages/common/select_workload/select_workload')
  await openPage(page, '/pages/common/link', { query: { url: address } })
  const shown = page.frameLocator('iframe')
  for (const path of ['/', '/a', '/aa']) {
    // Needs the exact name, as "/" is also part of "/a" and "/aa".
    await shown.getByRole('heading', { name: path, exact: true }).waitFor()
    await arrived(page)
    await shown.getByText('yestrue').waitFor()
    if (path !== '/aa') await shown.getByRole('link').click()
  }

  // Two links were followed in the frame, yet one press must lead to the app's page before it, not
  // to "/a".
  await page.getByRole('button', { name: '返回' }).last().click()
  await screen(page, '选择工作量').getByText('小时').waitFor()
  await page.goBack()
  await home(page).waitFor()
})

it('offers to try again, or to open outside, a page that cannot be had', async () => {
  const page = await phones.startAs('manager')
  await page.route(address, (route) => route.abort())
  await openPage(page, '/pages/common/link', { query: { url: address } })
  await page.getByText('网络请求失败！').waitFor()
  const [opened] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByRole('button', { name: '在浏览器中打开' }).click(),
  ])
  // The new tab must have no handle on the app that opened it.
  expect(await opened.evaluate(() => window.opener)).toBeNull()

  await page.unroute(address)
  let answer = () => {}
  // The promise hands out its `resolve` at once, so the request waits until `answer()` is called.
  // Otherwise a quick reply could end the progress bar before the test has seen it.
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route(address, (route) => held.then(() => route.continue()))
  await page.getByRole('button', { name: '重试' }).click()
  await page.getByRole('progressbar').waitFor()
  answer()
  await page.frameLocator('iframe').getByRole('heading').waitFor()
  await page.getByRole('progressbar').waitFor({ state: 'detached' })
})

it('has the map find a place by any text', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/common/selectMap/selectMap', { send: { params: null } })
  // The text has double quotes and a single backslash, written twice for TypeScript. They must
  // come back unchanged in the message, which breaks if the text is put into code without
  // escaping.
  await page.getByPlaceholder('请输入详细地址').fill('"3\\号"')
  await page.getByPlaceholder('请输入详细地址').press('Enter')
  await page.frameLocator('iframe').getByText('没有找到“"3\\号"”').waitFor()
})

it('says so when it cannot show a document, and has the browser open it', async () => {
  const page = await phones.startAs('manager')
  // The request succeeds but its body does not parse as JavaScript, so the failure comes from
  // loading the module and not from the network.
  await page.route('**/pdf.min.mjs', (route) =>
    route.fulfill({ contentType: 'text/javascript', body: 'not { for } us' }),
  )
  await openPage(page, '/pages/common/viewpdf', { query: { file: `${address}plan.pdf` } })
  const viewer = page.frameLocator('iframe')
  await viewer.getByText('文件加载失败！').waitFor()
  await arrived(page)
  const opened = page.context().waitForEvent('page')
  await viewer.getByRole('link', { name: '打开文件' }).click()
  // The test's own host answers any path with a heading that names it, so this shows that the
  // browser was sent to the right file.
  await (await opened).getByRole('heading', { name: '/plan.pdf' }).waitFor()
})
