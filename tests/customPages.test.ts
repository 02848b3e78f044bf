import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import { addPhotos, confirm, line, openPage, phones, pickDate, screen, type, typeInstead } from './phone'

it('adds a record with a row and its photo, changes it, and finds it again', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('manager')]
  const stored = async () => {
    const { result } = await other('/uni/CustomPage/GetList', { PageCode: 'PU0M0001', Json: '{"Place":"3#排气筒"}' })
    return JSON.parse(result).List[0]
  }
  const list = screen(page, '监测记录')
  const form = screen(page, '添加监测记录')
  const editor = screen(page, '编辑、删除监测记录')

  await page.getByText('更多', { exact: true }).click()
  await page.getByRole('button', { name: '监测记录' }).click()
  await list.getByRole('button', { name: '新增' }).click()
  await pickDate(page, '所属月份')
  await typeInstead(page, '监测点位', '3#排气筒')
  expect(await line(page, '超标原因').count()).toBe(0)
  await form.getByRole('button', { name: '是', exact: true }).click()
  await type(page, '超标原因', '布袋破损')

  await form.getByRole('button', { name: '点击添加监测因子数据' }).click()
  const row = screen(page, '添加监测因子')
  await row.getByPlaceholder('请输入浓度').fill('60')
  await addPhotos(page)
  await row.getByRole('button', { name: '保存', exact: true }).click()
  await form.getByText('1 张').waitFor()
  await form.getByRole('button', { name: '确定', exact: true }).click()
  await confirm(page, '确定要保存？')
  await confirm(page, '添加成功！')
  const first = await stored()
  expect(first).toMatchObject({
    IsOver: true,
    Reason: '布袋破损',
    Factors: [{ Value: '60', Photos: [{ CreatePersonName: '陈志远' }] }],
  })

  await list.getByText('3#排气筒').click()
  const changed = screen(page, '监测因子')
  await editor.getByText('1 张').click()
  await changed.getByPlaceholder('请输入浓度').fill('1')
  await page.goBack()
  await confirm(page, '尚未保存，是否退出?')
  await editor.getByText('60', { exact: true }).click()
  await changed.getByPlaceholder('请输入浓度').fill('45')
  await changed.getByRole('button', { name: '保存' }).click()
  await editor.getByText('45', { exact: true }).waitFor()
  await type(page, '超标原因', '布袋已更换')
  await editor.getByRole('button', { name: '保存' }).click()
  await confirm(page, '确定要保存？')
  await confirm(page, '保存成功！')
  expect(await stored()).toMatchObject({
    ...first,
    Reason: '布袋已更换',
    Factors: [{ ...first.Factors[0], Value: '45' }],
  })

  await list.getByRole('button', { name: '筛选' }).click()
  await type(page, '监测点位', '3#')
  await screen(page, '筛选').getByRole('button', { name: '确定' }).click()
  await list.getByText('共：1条').waitFor()
  await list.getByText('3#排气筒').click()
  await editor.getByRole('button', { name: '删除本条' }).click()
  await confirm(page, '确定要删除？')
  await confirm(page, '删除成功！')
  await list.getByText('暂无数据').waitFor()
  expect(await stored()).toBeUndefined()
})

it('opens once its definition can be read, and sends the rows of a record together', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('manager')]
  const squads = async () => {
    const { result } = await other('/uni/CustomPage/GetDetail', { PageCode: 'PU0P0004' })
    return JSON.parse(result).Squads.map(({ Name, Size }: { Name?: string; Size: unknown }) => [Name, Size])
  }
  const before = await squads()

  await page.route('**/CustomPage/GetPage*', (route) => route.abort())
  await openPage(page, '/pages/custom/model1/apps?pageCode=PU0P0001')
  await page.getByText('网络请求失败！').waitFor()
  await page.unroute('**/CustomPage/GetPage*')
  await page.getByRole('button', { name: '重试' }).click()
  await screen(page, '本企业信息').getByText('维护应急组织').click()

  const form = screen(page, '应急组织')
  await form.getByText('抢险组').click()
  await screen(page, '应急小组').getByRole('button', { name: '删除本条' }).click()
  await form.getByRole('button', { name: '+添加' }).click()
  const row = screen(page, '添加应急小组')
  await row.getByPlaceholder('请输入人数').fill('9')
  await row.getByRole('button', { name: '保存并继续添加' }).click()
  await row.getByPlaceholder('请输入人数').fill('12')
  await row.getByRole('button', { name: '保存', exact: true }).click()
  await form.getByText('共：4条').waitFor()
  expect(await squads()).toEqual(before)

  // the phone has ended the page meanwhile
  await page.waitForFunction(() => /Squads.*12/.test(localStorage.openForms))
  await page.reload()
  await form.getByText('共：4条').waitFor()
  await form.getByRole('button', { name: '提交' }).click()
  await confirm(page, '确定要提交？')
  await confirm(page, '提交成功！')
  expect(await squads()).toEqual([...before.slice(1), ['', '9'], ['', '12']])
})
