import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import { confirm, line, openPage, phones, pickPerson, screen, type } from './phone'

it('plans a check of template items and typed ones, submits it, and finds it in list and detail', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/FUN_SecCheck/checkPlan/checkPlan')
  const list = screen(page, '检查计划')
  await list.getByRole('button', { name: '新增' }).click()
  const editor = screen(page, '编辑检查计划')
  const press = async (word: string) => {
    await editor.getByRole('button', { name: word, exact: true }).click()
    await confirm(page, `确定要${word}检查计划？`)
  }

  await type(page, '计划名称', '危化品仓库夜间检查')
  await press('保存')
  await confirm(page, '保存检查计划成功！')

  await line(page, '性质').click()
  await page.getByRole('checkbox', { name: '消防安全' }).check()
  await page.getByRole('button', { name: '确定' }).click()
  await pickPerson(page, '检查人', '王建国')
  await line(page, '检查部门').click()
  await page.getByRole('checkbox', { name: '安全环保部' }).check()
  await page.getByRole('button', { name: '确定' }).click()

  await line(page, '内容').click()
  await page.getByRole('button', { name: '检查项选择' }).click()
  await page.getByText('消防设施检查表').click()
  for (const name of ['灭火器压力正常', '消火栓箱内器材齐全']) await page.getByRole('checkbox', { name }).check()
  await page.getByRole('button', { name: '确定' }).click()
  await editor.getByRole('button', { name: '检查项的说明' }).waitFor()

  await editor.getByRole('button', { name: '添加检查项' }).click()
  await editor.getByRole('button', { name: '提交' }).click()
  await confirm(page, '请填写检查项！')
  await line(page, '内容').last().click()
  await page.getByRole('button', { name: '手动输入' }).click()
  await page.keyboard.type('夜间照明正常')
  await press('提交')
  await confirm(page, '提交检查计划成功！')

  const row = list.getByRole('article').filter({ hasText: '危化品仓库夜间检查' })
  await row.getByText('进行中').waitFor()
  await row.click()
  const detail = screen(page, '计划详情')
  await detail.getByText('2、消火栓箱内器材齐全').waitFor()
  await detail.getByText('夜间照明正常').waitFor()
  await detail.getByRole('button', { name: '浏览记录' }).click()
  await screen(page, '浏览列表').getByText('王建国').waitFor()

  // whoever is to check is reminded of it
  const checker = await signIn('worker')
  const { result: reminders } = await checker('/uni/AppMsg/GetMsgs', { RemindType: 4 })
  const { RemindId: SecCheckPlanId } = reminders.PagingData[0]
  const { result: plan } = await checker('/and/Security/SecCheck/GetSecCheckPlanDetail', { SecCheckPlanId })
  expect(plan).toMatchObject({ PlanName: '危化品仓库夜间检查', CheckGroups: [{ GroupName: '安全环保部' }] })
})
