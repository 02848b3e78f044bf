import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  lacks,
  line,
  loseAnswer,
  openPage,
  phones,
  pickDate,
  pickPerson,
  screen,
  sign,
  succeeds,
  type,
  typeInstead,
} from './phone'

const folder = '/pages/APPS/FUN_SecCheck/'
const editor = folder + 'addNewCheckReport/addNewCheckReport'
const family = '/and/Security/SecCheck/'

const report = (page: Page) => screen(page, '编辑检查报告')
const item = (page: Page, no: number) =>
  report(page)
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: new RegExp(`^检查项 ${no}\\b`) }) })
const result = (page: Page, no: number) => item(page, no).getByPlaceholder('请输入检查结果')

async function press(page: Page, word: '保存' | '提交') {
  await report(page).getByRole('button', { name: word, exact: true }).click()
  if (word === '提交') await sign(page, '提交检查报告')
  await confirm(page, `确定要${word}检查报告？`)
}

it('writes a report from a plan, partly without reception, and submits it with a signature', async () => {
  const page = await phones.startAs('checker')
  await openPage(page, editor)
  await line(page, '计划').click()
  await page.getByRole('radio', { name: '消防设施月度检查' }).check()
  await page.getByRole('button', { name: '确定' }).click()
  await item(page, 2).waitFor()
  await typeInstead(page, '受检方', '恒安设备安装有限公司')

  const servers = /\/(uni|and)\//
  await page.route(servers, (route) => route.abort())
  await item(page, 2).getByRole('button', { name: '书面整改' }).click()
  await result(page, 2).fill('灭火器压力不足')
  await item(page, 2).getByPlaceholder('请输入整改要求').fill('当天更换')
  await addPhotos(item(page, 2))
  await page.getByText('重新上传').waitFor()
  await report(page).getByRole('button', { name: '保存', exact: true }).click()
  await confirm(page, '有照片上传失败，请重试！')

  // the phone ends the app, and opens it before there is reception again
  await page.reload()
  await expect.poll(() => result(page, 2).inputValue()).toBe('灭火器压力不足')
  await page.getByText('重新上传').waitFor()
  await item(page, 3).getByRole('button', { name: '不通过' }).click()
  await page.unroute(servers)

  // what the server answers gets lost, and the user writes on
  await page.route('**/SaveSecCheck', loseAnswer)
  await press(page, '保存')
  await confirm(page, '网络请求失败！')
  await page.unroute('**/SaveSecCheck')
  await report(page).getByRole('button', { name: '添加检查项' }).click()
  await press(page, '保存')
  await succeeds(page, '保存检查报告成功！')

  await report(page).getByRole('button', { name: '提交' }).click()
  await lacks(page, '请选择要求整改日期！')
  await pickDate(page, '要求整改日期')
  await pickPerson(page, '整改负责人', '陈志远')
  await pickPerson(page, '检查复检人', '林晓燕')
  await report(page).getByRole('button', { name: '提交' }).click()
  await lacks(page, '请填写检查项！')
  await item(page, 5).getByRole('button', { name: '删除检查项' }).click()
  await confirm(page, '确定要删除检查项？')
  await press(page, '提交')
  await succeeds(page, '提交检查报告成功！')
  await report(page).waitFor({ state: 'detached' })

  const server = await signIn('checker')
  const reports = (await server(family + 'GetSecChecks', { KeyWords: '恒安设备安装' })).result.PagingData
  expect(reports[0]).toMatchObject({ PlanName: '消防设施月度检查', CheckItemCount: 4, CheckStatus: 2, CanEdit: false })
  expect(reports[1]?.PlanName).not.toBe('消防设施月度检查')
  const { SecCheckId } = reports[0]
  const { result: items } = await server(family + 'GetSecCheckRptItems', { SecCheckId, PeerSort: -1, PageSize: 30 })
  expect(items.map(({ Results }: any) => Results.map((one: any) => [one.Result, one.CheckStatus]))).toEqual([
    [['通过', 0]],
    [['灭火器压力不足', 2]],
    [['不通过', 3]],
    [['通过', 0]],
  ])
  expect(items[1].Results[0]).toMatchObject({ StatusRemark: '当天更换', RectManager: '陈志远', Files: [{}] })
})

it('lets one phone at a time change a report, and loses nothing where the lock ran out', async () => {
  const [page, other] = await Promise.all([phones.startAs('checker'), phones.startAs('admin')])
  const server = await signIn('checker')
  const drafts = (await server(family + 'GetSecChecks', { DataStatus: 0 })).result.PagingData
  const { SecCheckId } = drafts.find(({ CheckItemCount }: any) => CheckItemCount < 10)
  const open = (phone: Page) => openPage(phone, editor, { query: { SecCheckId } })
  await open(page)
  await result(page, 1).fill('第一台')

  await open(other)
  await confirm(other, '您暂时不能编辑，林晓燕正在进行编辑操作！')
  await report(other).waitFor({ state: 'detached' })

  // no renewal arrives for longer than the server waits
  await page.route('**/EditLock/*', (route) => route.abort())
  await server('/uni/EditLock/UnLock', { Id: SecCheckId })
  await open(other)
  await result(other, 2).fill('第二台')
  await press(other, '保存')
  await succeeds(other, '保存检查报告成功！')
  await page.unroute('**/EditLock/*')
  await report(page).getByRole('button', { name: '保存', exact: true }).click()
  await confirm(page, '您暂时不能编辑，周敏正在进行编辑操作！')
  await other.goBack()
  await press(page, '保存')
  await succeeds(page, '保存检查报告成功！')
  await expect.poll(() => result(page, 2).inputValue()).toBe('第二台')
  const { result: items } = await server(family + 'GetSecCheckItems', { SecCheckId, PeerSort: -1 })
  expect(items.map(({ Results }: any) => Results[0].Result).slice(0, 2)).toEqual(['第一台', '第二台'])
  // who writes on two devices has the lock on both
  const second = await phones.startAs('checker')
  await open(second)
  await type(second, '委托单位', '海川集团')
  for (const phone of [second, page]) {
    await press(phone, '保存')
    await succeeds(phone, '保存检查报告成功！')
  }
  expect((await server(family + 'GetSecCheckDetail', { SecCheckId })).result.EntrustName).toBe('海川集团')
})
