/*
 * Covers what happens to a form when an answer is lost, the login expires or the account changes
 * in another window. The page does the user's part, while act opens a server session of its own to
 * read ids and stored results; signIn, from the other module, fills in the login on the page. The
 * form has to keep its text until it is sent, and nothing may be sent twice or for the wrong user.
 */
import { expect, it } from 'vitest'
import { signIn as act } from '../server/lib/testing'
import { confirm, home, loseAnswer, openPage, phones, pickDate, screen, signIn, signOut, succeeds } from './phone'

const feedback = '/pages/my/my_feedback/my_feedback'

it('counts progress once whose answer got lost, also when the user sends it again', async () => {
  const [page, worker] = [await phones.startAs('worker'), await act('worker')]
  const family = '/uni/Affair/AffItem/'
  const { result } = await worker(`${family}GetAffairs`, {
    QueryJson: { Range: '1', DataStatus: '10' },
    PageIndex: '1',
    PageSize: '1',
  })
  const { AffairId } = result.PagingData[0]
  await openPage(page, '/pages/index/affairs/my_responsible/transaction_details/transaction_details', {
    query: { AffairId },
  })
  await page.getByRole('button', { name: '工作反馈' }).click()
  const form = screen(page, '进度反馈')
  await form.getByPlaceholder('请输入进度说明').fill('已完成一半。')
  await pickDate(page, '反馈日期')

  await page.route('**/AddProFeedback*', loseAnswer, { times: 1 })
  const send = async () => {
    await form.getByRole('button', { name: '确定' }).click()
    await confirm(page, '确定要提交进度反馈？')
  }
  await send()
  await confirm(page, '网络请求失败！')
  // Sends the same open form again. Its progress is already stored, so this has to succeed without
  // adding a second entry.
  await send()
  await succeeds(page, '反馈成功！')
  const { result: logs } = await worker(`${family}GetProgressLogs`, { AffairId })
  // The whole entry is searched as text, so the check doesn't depend on the field that holds the
  // words.
  expect(logs.filter((log: any) => JSON.stringify(log).includes('已完成一半。'))).toHaveLength(1)
})

it('goes on in the open form after the login has expired, also in the second group and by mobile number', async () => {
  const [page, manager] = [await phones.startAs('manager'), await act('manager')]
  const { Phone } = (await manager('/uni/Home/GetGeneralInfo')).result.Person
  await openPage(page, '/pages/index/change_group/change_group')
  await page.getByRole('button', { name: '非活动' }).click()
  await page.getByRole('button', { name: '切换' }).click()
  await home(page).waitFor()
  const group = () => page.evaluate(() => localStorage.getItem('CurrentGroup'))
  // The stored string is only compared with itself later, to see that signing in again doesn't
  // fall back to the first group.
  const second = await group()

  await openPage(page, feedback)
  await page.getByRole('textbox').fill('字太小')
  // Ends the login on the server behind the app's back: the page keeps its token and learns of it
  // only when it sends. The token is stored as JSON, hence the parse.
  await page.evaluate(() => fetch('/uni/Login/Logout', { headers: { Token: JSON.parse(localStorage.Token) } }))
  await page.getByRole('button', { name: '发送' }).click()
  await confirm(page, '确定要发送？')
  await signIn(page, Phone)
  await page.getByPlaceholder('账号').waitFor({ state: 'detached' })
  expect([await page.getByRole('textbox').inputValue(), await group()]).toEqual(['字太小', second])
  // The form was still open after the login, so the user has to press again, and this time it is
  // sent.
  await page.getByRole('button', { name: '发送' }).click()
  await confirm(page, '确定要发送？')
  await succeeds(page, '发送成功！')
})

it('saves nothing under the name of somebody who has signed in in another window', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, feedback)
  await page.getByRole('textbox').fill('字太小')
  const other = await page.context().newPage()
  await other.goto(page.url())
  await home(other).waitFor()
  await signOut(other)
  await signIn(other, 'worker')
  await home(other).waitFor()

  let sent = 0
  // Counts from here on, before the page is told of the change, so that an attempt to save the
  // text for the worker would show.
  page.on('request', (request) => void (request.url().includes('AddFeedBack') && sent++))
  // Nothing was pressed in this window. The message has to come from the change made in the other
  // one.
  await confirm(page, '已在其他窗口切换账号或群组')
  await home(page).waitFor()
  await page.getByRole('button', { name: '我的', exact: true }).click()
  await page.getByRole('button', { name: '退出登录' }).waitFor()
  await page.getByText('王建国').and(page.locator(':visible')).first().waitFor()
  expect(sent).toBe(0)
})
