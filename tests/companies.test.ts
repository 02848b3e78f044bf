/*
 * Follows a company through adding, changing, cancelling and deleting on the manager's phone.
 * After the main steps the test reads the company through a second, direct sign-in, so that it
 * compares what was stored and not only what the page shows. The steps build on one another: each
 * needs the company as the step before left it.
 */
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
  screen,
  standOnSite,
  succeeds,
  type,
} from './phone'

const family = '/uni/GroupCompany/'

it('takes a company from "+" through its form to its end', async () => {
  const [page, server] = [await phones.startAs('manager'), await signIn('manager')]
  // Gives the first match, or undefined when nothing matches, which the last check relies on.
  const read = async (KeyWords: string) => (await server(family + 'GetCompanys', { KeyWords })).result.PagingData[0]
  // The position is set before the form opens, longitude first. The map takes it over, and the
  // stored Lng and Lat must equal it.
  await standOnSite(page, 119.5, 32.5)

  /** Marks entries on the page that a line opens. */
  async function pick(label: string, title: string, ...names: string[]) {
    await line(page, label).click()
    const picker = screen(page, title)
    for (const name of names) await picker.getByLabel(name, { exact: true }).click()
    await picker.getByRole('button', { name: '确定' }).click()
    // The next picker can have the same title, as '选择行业' does twice, so this one has to be gone
    // first.
    await picker.waitFor({ state: 'detached' })
  }
  // Stops after the question and leaves the outcome to the caller, since one of the saves below is
  // meant to fail.
  const save = async () => {
    await page.getByRole('button', { name: '提交' }).click()
    await confirm(page, '确定要提交单位？')
  }

  await openPage(page, '/pages/APPS/UnitManagement/UnitManagement')
  await page.getByRole('button', { name: '新增' }).click()
  await type(page, '单位名称', '渡桥机械有限公司')
  await page.getByRole('button', { name: '提交' }).click()
  await lacks(page, '请选择主要行业类别')
  await pick('主要行业类型', '选择行业', '通用设备制造业')
  await pick('其它行业类别', '选择行业', '金属制品业', '仓储业')
  await pick('单位类型', '选择单位类别', '供应商')
  await pick('行政区名称', '选择行政区划', '海陵区')
  await pick('性质', '性质', '民营企业', '上市公司')
  await line(page, '企业规模').click()
  await page.getByRole('button', { name: '中型' }).click()
  await pickDate(page, '成立日期')
  await type(page, '企业法人', '周渡桥')
  await type(page, '统一社会信用代码', '91321283MA00000001')
  await line(page, '单位地址').click()
  const map = screen(page, '发生地')
  await map.getByPlaceholder('请输入详细地址').fill('锅炉房')
  await map.getByPlaceholder('请输入详细地址').press('Enter')
  await map.getByText('有限公司锅炉房').waitFor()
  await map.getByRole('button', { name: '确定' }).click()
  await line(page, '经度').click()
  await line(page, '经度.*119.5').waitFor()
  // in the address of the request each of these takes 4.5 KB
  for (const label of ['注册地址', '经营范围', '备注']) await type(page, label, label.padEnd(500, '长'))
  // A Chinese character is 3 bytes in UTF-8 and 9 signs once escaped, so 500 of them make 4500.
  // The three texts together come to about 13.5 KB.
  await save()
  await succeeds(page, '添加单位成功！')

  const added = await read('渡桥')
  expect(added).toMatchObject({
    Industrys: [{ Name: '金属制品业' }, { Name: '仓储业' }],
    EnterpriseProperty: 18,
    EnterpriseScale: { Name: '中型' },
    Location: { Location: expect.stringMatching('锅炉房'), Lng: 119.5, Lat: 32.5 },
    Remark: '备注'.padEnd(500, '长'),
  })

  await page.getByText('渡桥机械有限公司').click()
  const menu = async (entry: string) => {
    await screen(page, '单位详情').getByRole('button', { name: '更多操作' }).click()
    await page.getByRole('menuitem', { name: entry }).click()
  }
  await menu('修改')
  await type(page, '单位名称', '渡桥重工有限公司')
  await addPhotos(page)
  // what comes after a lost answer goes alone: the first photo is there
  await page.route('**/UpdateCompany*', loseAnswer, { times: 1 })
  await save()
  // The page reports a failure and keeps the form open, so the second photo joins the same change.
  await confirm(page, '网络请求失败！')
  await addPhotos(page, 'public/icon-512.png')
  await save()
  await succeeds(page, '修改单位成功！')
  await screen(page, '单位详情').getByText('附件 (2)').waitFor()
  // Exactly two files have to be there; a third would mean that the repeated save had sent the
  // first photo again.
  expect(await read('渡桥重工')).toMatchObject({ Files: [{ CreatePersonName: '陈志远' }, {}] })

  // Cancelling keeps the record and only changes its DataStatus. Deleting, below, removes it.
  await menu('注销')
  await page.getByText('已注销', { exact: true }).waitFor()
  expect(await read('渡桥')).toMatchObject({ DataStatus: 1 })
  await menu('删除')
  await confirm(page, '确定要删除单位？')
  await screen(page, '单位管理').waitFor()
  // count() does not wait, so the list must be on show before it is asked.
  expect(await page.getByText('渡桥重工有限公司').count()).toBe(0)
  expect(await read('渡桥')).toBeUndefined()
})
