import { afterAll, beforeAll, expect, it } from 'vitest'
import type { Page } from 'playwright-core'
import { openPage, screen, signIn, startPhones } from './phone'

let phones: Awaited<ReturnType<typeof startPhones>>
beforeAll(async () => void (phones = await startPhones()))
afterAll(() => phones.stop())

const home = (page: Page) => page.getByRole('button', { name: '快捷入口' })

it('signs in with the right password only, and forgets everything at sign-out', async () => {
  const page = await phones.open()
  await signIn(page, 'manager', 'wrong')
  await page.getByText('账号或密码错误！').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await signIn(page)
  await home(page).waitFor()

  await page.getByRole('button', { name: '我的' }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await page.getByPlaceholder('账号').waitFor()
  expect(await page.getByPlaceholder('账号').inputValue()).toBe('manager')
  expect(await page.evaluate(() => localStorage.getItem('Token') ?? localStorage.getItem('infos'))).toBeNull()
})

it('goes back page by page with the phone’s key, and starts at the entry page after a reload', async () => {
  const page = await phones.open()
  await signIn(page)
  await home(page).click()
  await page.getByRole('button', { name: '新建合同' }).click()
  await screen(page, '系统更新').waitFor()
  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').getByText('小时').waitFor()

  await page.goBack()
  await screen(page, '选择工作量').waitFor({ state: 'detached' })
  await page.goBack()
  await home(page).waitFor()

  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').getByText('小时').waitFor()
  await page.reload()
  await home(page).waitFor()
  await page.getByRole('button', { name: '返回' }).waitFor({ state: 'detached' })
})

it('says so when a page does not exist', async () => {
  const page = await phones.open()
  await signIn(page)
  await home(page).waitFor()
  for (const address of ['/pages/nowhere', 'javascript:alert(1)']) {
    await openPage(page, address)
    await page.getByText('页面不存在！').waitFor()
    await page.getByRole('button', { name: '确定' }).click()
  }
})

it('opens one sign-in page when five requests find the login expired', async () => {
  const page = await phones.open()
  await signIn(page)
  await home(page).waitFor()
  await openPage(page, '/pages/index/change_group/change_group')
  await page.getByText('当前群').waitFor()
  await page.evaluate(() => {
    localStorage.setItem('Token', '"expired"')
    for (let i = 0; i < 5; i++) (window as any).openPage('/pages/index/change_group/change_group')
  })
  await page.getByPlaceholder('账号').waitFor()
  await page.waitForLoadState('networkidle')
  expect(await page.getByPlaceholder('账号').count()).toBe(1)

  await signIn(page)
  await home(page).waitFor()
})

it('stays signed in behind a gateway’s error page, and without a connection', async () => {
  const page = await phones.open()
  await signIn(page)
  await home(page).waitFor()
  await page.waitForLoadState('networkidle')

  const groups = '**/uni/Group/GetBaseGroups*'
  await page.route(groups, (route) => route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad gateway' }))
  await openPage(page, '/pages/index/change_group/change_group')
  await page.getByText('网络请求失败！').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await page.unroute(groups)

  await page.context().setOffline(true)
  await page.goBack()
  await openPage(page, '/pages/index/change_group/change_group')
  await page.getByText('网络请求失败！').waitFor()
  await page.getByRole('button', { name: '确定' }).click()
  await page.context().setOffline(false)
  await page.goBack()
  await openPage(page, '/pages/index/change_group/change_group')
  await page.getByText('当前群').waitFor()
})

it('starts and opens pages without a connection after the first visit', async () => {
  const page = await phones.open()
  await page.evaluate(() => navigator.serviceWorker.ready)
  await signIn(page)
  await home(page).waitFor()
  await page.context().setOffline(true)
  await page.reload()
  await home(page).waitFor()
  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').getByText('小时').waitFor()
})
