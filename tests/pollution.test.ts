/*
 * Adds wastewater parts to a pollution source through its list page, and checks who is offered to
 * add the first one. Whether the user may change the source is passed along by the page that opens
 * the list, as CanEdit.
 */
import { expect, it } from 'vitest'
import { openPage, phones, screen, type } from './phone'

const manage = '/pages/APPS/FUN_PollutionSources/PollutionSourceManage'

it('adds several parts to a pollution source in one go, where the user may change it', async () => {
  const page = await phones.startAs('manager')
  const list = screen(page, '废水来源')
  const address = `${manage}/ProductProcess/wastewaterSources/wastewaterSources`
  await openPage(page, address, { send: { params: { PollutionSrc: { CanEdit: true } } } })
  await list.getByRole('button', { name: '+添加' }).click()
  await type(page, '废水类别', '初期雨水')
  // Keeps the first part and goes on with an empty form: row 4 shows no 其他信息, which was typed for
  // the second part only.
  await page.getByRole('button', { name: '保存并继续添加' }).click()
  await type(page, '废水类别', '循环冷却水')
  await type(page, '其他信息', '回用')
  await page.getByRole('button', { name: '确定' }).click()
  await list.getByText('共：5条').waitFor()
  // Row 0 is the heading and three parts were there before, so the two new ones are rows 4 and 5.
  expect(await list.getByRole('row').nth(4).getByRole('cell').allInnerTexts()).toEqual(['', '初期雨水', '', ''])
  expect(await list.getByRole('row').nth(5).getByRole('cell').allInnerTexts()).toEqual(['', '循环冷却水', '', '回用'])

  await list.getByRole('cell', { name: '初期雨水' }).click()
  await screen(page, '编辑废水来源').getByRole('button', { name: '保存' }).waitFor()

  // where there is none yet, only those who may add one are asked to
  await page.route('**/GetProductCapacitys*', (route) => route.fulfill({ json: { code: 200, result: null } }))
  await openPage(page, address, { query: { PollutionSrcId: 'new' } })
  await list.getByText('暂无数据').waitFor()
  const send = { params: { PollutionSrc: { CanEdit: true } } }
  await openPage(page, address, { query: { PollutionSrcId: 'new' }, send })
  await list.getByRole('button', { name: '点击添加废水来源数据' }).click()
  await type(page, '废水类别', '初期雨水')
  await page.getByRole('button', { name: '确定' }).click()
  // The faked answer stays empty throughout, so the one part counted here is the one just added.
  await list.getByText('共：1条').waitFor()
})
