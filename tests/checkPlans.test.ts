/*
 * Takes check plans from draft to submission on a phone and compares the outcome with what the
 * server then holds, read through a separate session. The later tests interrupt the work: the page
 * is reloaded with or without a connection, somebody else saves the same draft, or the answer to a
 * deletion is lost. Before a reload they wait until localStorage.openForms contains the typed
 * text, since what was not stored by then could not be found again.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  confirm,
  lacks,
  line,
  loseAnswer,
  openPage,
  phones,
  pickPerson,
  screen,
  succeeds,
  tapTwice,
  type,
} from './phone'

it('plans a check of template items and typed ones, submits it, and finds it in list and detail', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/FUN_SecCheck/checkPlan/checkPlan')
  const list = screen(page, '检查计划')
  await list.getByRole('button', { name: '新增' }).click()
  const editor = screen(page, '编辑检查计划')
  // The button and the question that follows bear the same word. It suits only a plan that is
  // ready: where something is missing, a message comes instead of the question, as with 提交 below.
  const press = async (word: string) => {
    await editor.getByRole('button', { name: word, exact: true }).click()
    await confirm(page, `确定要${word}检查计划？`)
  }

  await type(page, '计划名称', '危化品仓库夜间检查')
  await press('保存')
  await succeeds(page, '保存检查计划成功！')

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

  // a double tap adds one: another one that is empty would keep the plan back
  await tapTwice(editor.getByRole('button', { name: '添加检查项' }))
  await editor.getByRole('button', { name: '提交' }).click()
  await lacks(page, '请填写检查项！')
  await line(page, '内容').last().click()
  await page.getByRole('button', { name: '手动输入' }).click()
  // Keys go to whatever has the focus, so this also requires that the manual entry puts the cursor
  // into its field.
  await page.keyboard.type('夜间照明正常')
  await press('提交')
  await succeeds(page, '提交检查计划成功！')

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
  // The reminder's RemindId is the plan's own id, which leads to the detail.
  const { RemindId: SecCheckPlanId } = reminders.PagingData[0]
  const { result: plan } = await checker('/and/Security/SecCheck/GetSecCheckPlanDetail', { SecCheckPlanId })
  expect(plan).toMatchObject({ PlanName: '危化品仓库夜间检查', CheckGroups: [{ GroupName: '安全环保部' }] })
})

it('goes on with a draft without a connection, and keeps what others have changed in it meanwhile', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/safetyCheck/checkPlan/checkPlan')
  const name = '三废治理设施三季度联合检查'
  await page.getByRole('article').filter({ hasText: name }).click()
  const editor = screen(page, '编辑检查计划')
  await line(page, '内容').first().click()
  await page.getByRole('button', { name: '手动输入' }).click()
  await editor.getByPlaceholder('请输入检查项').fill('废气收集罩完好')
  await page.waitForFunction(() => localStorage.openForms?.includes('废气收集罩完好'))

  // From here both groups of server addresses are cut off, so what appears after the reload comes
  // from the phone.
  await page.route(/\/(and|uni)\//, (route) => route.abort())
  await page.reload()
  await editor.getByText('废气收集罩完好', { exact: true }).waitFor()

  // Pages under safetyCheck go with /and/SecCheck/, those under FUN_SecCheck with
  // /and/Security/SecCheck/; the direct calls of a test follow the edition it opens.
  const family = '/and/SecCheck/'
  const checker = await signIn('checker')
  const { result: rows } = await checker(`${family}GetSecCheckPlans`, { KeyWords: name })
  const { SecCheckPlanId } = rows.PagingData[0]
  const read = async () => (await checker(`${family}GetSecCheckPlanEditDetail`, { SecCheckPlanId })).result
  const { SecCheckItems, StartDate, EndDate } = await read()
  // The other session changes the name and the second item, while the phone holds an unsaved
  // change to the first. Saving must merge by item: the first text from the phone, the second and
  // the plan's name from the server, and still 300 items.
  SecCheckItems[1].SecCheckItemName = '活性炭按期更换'
  const SecCheckPlanJson = { SecCheckPlanId, OpType: 0, PlanName: '三废联合检查', StartDate, EndDate, SecCheckItems }
  await checker(`${family}SaveSecCheckPlan`, { SecCheckPlanJson })

  await page.unroute(/\/(and|uni)\//)
  await editor.getByRole('button', { name: '保存' }).click()
  await confirm(page, '确定要保存检查计划？')
  await succeeds(page, '保存检查计划成功！')
  await line(page, '计划名称').filter({ hasText: '三废联合检查' }).waitFor()
  const texts = (await read()).SecCheckItems.map((item: any) => item.SecCheckItemName)
  expect(texts.slice(0, 2)).toEqual(['废气收集罩完好', '活性炭按期更换'])
  expect(texts).toHaveLength(300)
})

it('asks before a new plan is left that was found again half-written', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/safetyCheck/checkPlan/edit_check_plan/edit_check_plan')
  await type(page, '计划名称', '夜间巡查')
  await page.waitForFunction(() => localStorage.openForms?.includes('夜间巡查'))
  await page.reload()
  await line(page, '计划名称').filter({ hasText: '夜间巡查' }).waitFor()
  // The test typed no such name, so it waits for something the page itself fills in before going
  // back.
  await page.getByText('陈志远').waitFor()
  await page.goBack()
  await confirm(page, '尚未保存，是否退出?')
})

it('deletes a draft also where the answer to that gets lost', async () => {
  const [page, other] = [await phones.startAs('checker'), await signIn('checker')]
  // Takes the total rather than the length of the page, so more than 100 plans would still be
  // counted.
  const count = async () =>
    (await other('/and/Security/SecCheck/GetSecCheckPlans', { PageIndex: 1, PageSize: 100 })).result.TotalRecordCount
  const before = await count()
  await openPage(page, '/pages/APPS/FUN_SecCheck/checkPlan/edit_check_plan/edit_check_plan')
  await type(page, '计划名称', '临时计划')
  await page.getByRole('button', { name: '保存' }).click()
  await confirm(page, '确定要保存检查计划？')
  await succeeds(page, '保存检查计划成功！')
  expect(await count()).toBe(before + 1)
  await page.route('**/DeleteSecCheckPlan*', loseAnswer, { times: 1 })
  await page.getByRole('button', { name: '删除' }).click()
  await confirm(page, '确定要删除检查计划？')
  await confirm(page, '网络请求失败！')
  // The plan is already gone when the deletion is sent again, and the editor must close all the
  // same. With 7 plans before, the count goes to 8 on saving and is back at 7 at the end.
  await page.getByRole('button', { name: '删除' }).click()
  await confirm(page, '确定要删除检查计划？')
  await screen(page, '编辑检查计划').waitFor({ state: 'detached' })
  expect(await count()).toBe(before)
})
