/*
 * Tries the penalty form on the manager's phone, first through its regular course and then with a
 * save whose answer is lost. The first test saves, changes, submits and fines, and then reads the
 * record from the server to compare it with what the screen showed. The second lets the same form
 * save twice without the server being able to tell, and expects two records and a warning.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  lacks,
  line,
  openPage,
  phones,
  photo,
  pickDate,
  pickPerson,
  screen,
  succeeds,
  type,
} from './phone'

it('writes a penalty in two steps, submits it and adds a fine', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/FUN_SecCheck/assessAward/assessAward')
  const list = screen(page, '奖惩')
  await list.getByRole('button', { name: '新增' }).click()
  const editor = screen(page, '编辑奖惩')
  // One word makes the button, the question and the message: '保存' leads to '确定要保存奖惩？' and then
  // '保存奖惩成功！'.
  const press = async (word: string) => {
    await editor.getByRole('button', { name: word, exact: true }).click()
    await confirm(page, `确定要${word}奖惩？`)
    await succeeds(page, `${word}奖惩成功！`)
  }

  await line(page, '奖惩事由').click()
  await page.getByRole('radio', { name: '配电柜前0.8米内无杂物' }).first().check()
  await page.getByRole('button', { name: '确定' }).click()
  await pickPerson(page, '签发人', '周敏')
  const amount = editor.getByPlaceholder('请输入金额')
  // An emptied amount must stop the save with a message, before any question is asked.
  await amount.fill('')
  await editor.getByRole('button', { name: '保存' }).click()
  await lacks(page, '请输入金额！')
  await amount.fill('120.5')
  await addPhotos(page, photo, photo)
  await press('保存')

  // Two photos were saved; one goes and one comes, 2 - 1 + 1, which is why the server must hold 2
  // at the end.
  await editor.getByRole('button', { name: '删除照片1' }).click()
  await confirm(page, '确定要删除图片？')
  await addPhotos(page)
  await type(page, '奖惩原因', '通道长期堆放杂物')
  await type(page, '责任人', '刘强')
  await press('提交')

  await list.getByText('配电柜前0.8米内无杂物').first().click()
  await page.getByRole('button', { name: '追加罚款' }).click()
  await page.getByRole('textbox', { name: '追罚事由' }).fill('复查仍未清理')
  // the tap meets the line beside the 0 that stands there
  await screen(page, '追加罚款').getByPlaceholder('请输入金额').click()
  // These keys go to whatever has the focus, so the tap before them is needed. The question that
  // follows proves that the field holds 30.
  await page.keyboard.type('30')
  await addPhotos(page)
  await page.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要追加罚款30元？')
  await succeeds(page, '追加罚款成功！')
  // The page adds the fine to the penalty: 120.5 + 30 = 150.5.
  await page.getByText('150.5元').waitFor()
  await page.goBack()
  await list.getByText('￥150.5').first().waitFor()

  await list.getByRole('button', { name: '筛选' }).click()
  await pickDate(page, '开始日期')
  await page.getByRole('button', { name: '确定' }).click()
  // The list loads again after the filter closes, so the count is polled until a single entry is
  // left.
  await expect.poll(() => list.getByRole('heading', { level: 3 }).allTextContents()).toHaveLength(1)

  const server = await signIn('manager')
  const family = '/and/Security/RewardAndPunish/'
  const { result } = await server(family + 'GetRewardAndPunishs', { IsReward: false })
  const { RewardAndPunishId } = result.PagingData[0]
  const { result: saved } = await server(family + 'GetRewardAndPunishDetail', { RewardAndPunishId })
  // The stored amount stays 120.5, because the fine is kept apart in AddTos with its own photo.
  expect(saved).toMatchObject({ Reason: '通道长期堆放杂物', GroupInCharge: '砺川制药股份有限公司', Amount: 120.5 })
  expect(saved.Files).toHaveLength(2)
  expect(saved.AddTos[0].Files).toHaveLength(1)
})

it('shows both of what a server that knows no save again has twice', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/FUN_SecCheck/assessAward/assessAward')
  const list = screen(page, '奖惩')
  await list.getByRole('button', { name: '新增' }).click()
  const editor = screen(page, '编辑奖惩')
  await line(page, '奖惩事由').click()
  await page.getByRole('radio', { name: '配电柜前0.8米内无杂物' }).first().check()
  await page.getByRole('button', { name: '确定' }).click()
  await pickPerson(page, '签发人', '周敏')

  let answers = false
  await page.route('**/SaveRewardAndPunish*', async (route) => {
    // Without its query the address no longer carries anything that could mark the second save as
    // a repeat. The request does reach the server, even when its answer is then dropped.
    const response = await route.fetch({ url: route.request().url().replace(/\?.*/, '') })
    await (answers ? route.fulfill({ response }) : route.abort('connectionreset'))
  })
  // The first round saves 77 and hears of a failed connection. The second saves 88, gets its
  // answer and is warned of possible duplicates.
  for (const amount of ['77', '88']) {
    await editor.getByPlaceholder('请输入金额').fill(amount)
    await editor.getByRole('button', { name: '保存' }).click()
    await confirm(page, '确定要保存奖惩？')
    await confirm(page, answers ? '请检查是否有重复的记录或内容' : '网络请求失败！')
    answers = true
  }
  // Both amounts must be in the list, as neither save replaced the other.
  await page.goBack()
  await list.getByText('￥88').waitFor()
  await list.getByText('￥77').waitFor()
})
