/*
 * Checks that forms left unfinished come back after a reload or a restart, and that they vanish
 * once they are left on purpose or another user signs in. The forms are kept in localStorage under
 * openForms, which the windows of one browser context share. A test therefore has to see that its
 * input has arrived before it reloads.
 */
import { expect, it } from 'vitest'
import {
  addPhotos,
  confirm,
  home,
  line,
  openPage,
  phones,
  pickDate,
  restart,
  screen,
  signIn,
  succeeds,
  type,
} from './phone'

it('finds a half-written form again after the phone has ended the page, photos included, and saves it', async () => {
  const page = await phones.startAs('worker')
  await openPage(page, '/pages/index/affairs/my_responsible/my_responsible', { query: { range: 3 } })
  await page.getByRole('article').filter({ hasText: '甲醇储罐区可燃气体报警器年度校验' }).click()
  await page.getByRole('button', { name: '工作反馈' }).click()
  const form = screen(page, '进度反馈')
  await form.getByPlaceholder('请输入进度说明').fill('已校验两台。')
  await pickDate(page, '反馈日期')
  // pickDate doesn't tell which day it took, so the button's own text is kept for the comparison
  // after the restart.
  const date = await form.getByRole('button', { name: /^反馈日期/ }).textContent()
  await addPhotos(page)
  // The restart may come only once the photo is in the form, or there would be none to find again.
  await form.getByRole('button', { name: '照片1', exact: true }).waitFor()

  await restart(page)
  await form.getByRole('button', { name: '照片1', exact: true }).waitFor()
  expect(await form.getByPlaceholder('请输入进度说明').inputValue()).toBe('已校验两台。')
  expect(await form.getByRole('button', { name: /^反馈日期/ }).textContent()).toBe(date)
  const photo = form.getByRole('button', { name: /^照片/ }).locator('img')
  // An image that can't be read has a naturalWidth of 0. The 192 shows that the picture itself
  // came back, not just its button.
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(192)

  await form.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要提交进度反馈？')
  await succeeds(page, '反馈成功！')

  // the page below shows what was saved above it
  await page.getByRole('tab', { name: '进度反馈' }).click()
  await page.getByRole('article').filter({ hasText: '已校验两台。' }).getByRole('button', { name: /^照片/ }).waitFor()

  // one that is left on purpose does not come back
  await page.getByRole('button', { name: '工作反馈' }).click()
  await form.getByPlaceholder('请输入进度说明').fill('写错了')
  await page.goBack()
  await confirm(page, '尚未保存，是否退出?')
  await page.getByRole('tab', { name: '进度反馈' }).waitFor()
  // The form was given up in the dialog, so the reload has to end on the home screen.
  await page.reload()
  await home(page).waitFor()
})

it('keeps a text that is still being typed on a page of its own', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/index/affairs/add_new_affairs/add_new_affairs')
  await type(page, '事务名称', '更换防爆灯')
  await line(page, '事务描述').click()
  await page.getByRole('textbox').fill('二车间东侧')
  // Waits until the text has reached the store, since a reload before that would lose it. The ?.
  // covers the time when nothing is stored yet.
  await page.waitForFunction(() => localStorage.openForms?.includes('二车间东侧'))

  // another window of the app leaves it alone
  const other = await page.context().newPage()
  // The new window sees the same localStorage and could take the form over. It has to show the
  // home screen and leave the entry for the first window.
  await other.goto(page.url())
  await home(other).waitFor()

  await page.reload()
  const description = line(page, '事务描述').filter({ hasText: '二车间东侧' })
  await description.waitFor()
  await line(page, '事务名称').filter({ hasText: '更换防爆灯' }).waitFor()
  // The test never filled in this line, so it shows that values the form set by itself are there
  // as well.
  await line(page, '负责人').filter({ hasText: '陈志远' }).waitFor()

  // the login has expired by the time that the app comes back
  const signInAs = async (account: string) => {
    await page.evaluate(() => localStorage.removeItem('Token'))
    await page.reload()
    await signIn(page, account)
  }
  await signInAs('manager')
  await description.waitFor()
  await signInAs('worker')
  await home(page).waitFor()
  expect(await page.evaluate(() => localStorage.getItem('openForms'))).toBeNull()
})

it('keeps what was typed for a new password while the user reads the code elsewhere, but no password', async () => {
  const page = await phones.open()
  await page.getByRole('button', { name: '忘记密码' }).click()
  await page.getByPlaceholder('请输入验证码').fill('4711')
  await page.getByPlaceholder('请输入新密码', { exact: true }).fill('Neu12345')

  await page.reload()
  await expect.poll(() => page.getByPlaceholder('请输入验证码').inputValue()).toBe('4711')
  // The whole store is searched as one string, so the password would be found under any key.
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('Neu12345')

  await page.goBack()
  await confirm(page, '尚未保存，是否退出?')
  await page.getByPlaceholder('账号').waitFor()
  await page.reload()
  await page.getByPlaceholder('账号').waitFor()
  await expect.poll(() => page.getByPlaceholder('请输入验证码').count()).toBe(0)
})
