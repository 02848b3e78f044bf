/*
 * Follows the home screen through messages, favourites, a lost connection and a slow application.
 * Requests are held, aborted or left unanswered to see what the page shows without the server.
 * Locators are made early and reused across sign-ins and tab changes, because each use looks at
 * the page as it is then.
 */
import { expect, it } from 'vitest'
import { home, phones, screen, signIn, signOut } from './phone'

it('opens what a message is about, and counts it as read from then on', async () => {
  const page = await phones.startAs('manager')
  const messages = page.getByRole('button', { name: '王建国提交了工作日报' })
  const message = page.getByRole('article').filter({ hasText: '王建国提交了工作日报' })
  await messages.click()
  await message.getByText('1条未读').waitFor()
  await message.click()
  const reports = screen(page, '工作汇报').getByRole('article')
  // count() doesn't wait. Without a first report on the screen, the zero below would also come
  // from an empty list.
  await reports.first().waitFor()
  expect(await reports.filter({ hasNotText: '王建国的' }).count()).toBe(0)

  await page.goBack()
  await message.getByText('条未读').waitFor({ state: 'detached' })
  await page.goBack()
  // Opened a second time to see that the message stays read, and not just until the list is shown
  // anew.
  await messages.click()
  await message.waitFor()
  expect(await message.getByText('条未读').count()).toBe(0)
})

it('shows a user’s own favourites, and nothing of them to the next one on the same phone', async () => {
  const page = await phones.startAs('manager')
  const [removed, added] = ['污染源', '合同管理'].map((name) => page.getByRole('button', { name }))
  await page.getByRole('button', { name: /更多$/ }).click()
  await added!.waitFor()
  await page.getByRole('button', { name: '设置' }).click()
  await removed!.first().click()
  await added!.click()
  await page.getByRole('button', { name: '完成' }).click()
  await home(page).waitFor()
  await added!.waitFor()
  expect(await removed!.count()).toBe(0)
  await signOut(page)

  // until the servers answer, all that is shown comes from the phone
  let answer = () => {}
  const answered = new Promise<void>((resolve) => (answer = resolve))
  // Holds each call to the two families except those beginning with Login, without which the
  // sign-in itself would hang.
  await page.route(/\/(uni|and)\/(?!Login)/, (route) => answered.then(() => route.continue()))
  await signIn(page, 'worker')
  await home(page).waitFor()
  expect(await page.locator('body').innerText()).not.toMatch(/合同管理|事务，请按计划完成|泰文诺化工/)
  answer()
  await removed!.waitFor()
  expect(await added!.count()).toBe(0)

  await signOut(page)
  await signIn(page, 'manager')
  // The choice was kept for the manager although the worker used the phone in between.
  await added!.waitFor()
})

it('shows what waits for the user once the connection is back', async () => {
  const page = await phones.startAs('manager')
  await page.route(/\/(uni|and)\//, (route) => route.abort())
  // Listens before the reload, so the failure can't be missed. The connection may come back only
  // after this request has failed.
  const failed = page.waitForEvent('requestfailed', (request) => request.url().includes('GetToDoList'))
  await page.reload()
  await failed
  await page.unrouteAll()
  await page.context().setOffline(true)
  await page.context().setOffline(false)
  await page.getByText('待办事项').waitFor()
})

it('waits for no answer to open an application, and opens none for whoever has gone to another tab', async () => {
  const page = await phones.startAs('admin')
  // The handler neither answers nor aborts, so these requests stay open for the whole test.
  await page.route('**/GetPollutionSrcTo*', () => {})
  const tile = page.getByRole('button', { name: /污染源$/ })
  await tile.click()
  await page.getByText('请稍后...').waitFor()
  await page.getByRole('button', { name: '项目', exact: true }).click()
  await page.getByText('请稍后...').waitFor({ state: 'detached' })
  await screen(page, '项目看板').waitFor()

  await page.getByRole('button', { name: '首页' }).click()
  // Still no answer comes, but this time the user stays, so the screen has to open without it.
  await tile.click()
  await screen(page, '污染源').getByRole('article').first().waitFor()
})
