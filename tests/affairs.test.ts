/*
 * Drives affairs through the app as its users would, with a phone for each role where several
 * people take part. One test follows an affair from assignment through completion to acceptance;
 * the others disturb a form or a list with changes by others, a lost connection or an expired
 * login. Those changes by others go straight to the server through act, the server library's
 * signIn under another name, because the phone helpers export a signIn too. Within a test the
 * steps build on each other, so their order matters.
 */
import { expect, it } from 'vitest'
import { signIn as act } from '../server/lib/testing'
import { confirm, home, lacks, openPage, phones, pickDate, pickPerson, screen, signIn, succeeds, type } from './phone'

const name = '更换循环水泵机械密封'

it('takes an affair from its assignment to its acceptance', async () => {
  const [manager, worker, checker] = await Promise.all([
    phones.startAs('manager'),
    phones.startAs('worker'),
    phones.startAs('checker'),
  ])

  await home(manager).click()
  await manager.getByRole('button', { name: '新建事务' }).click()
  const form = screen(manager, '新建事务')
  await form.getByRole('button', { name: '确定' }).click()
  await lacks(manager, '请输入事务名称')
  await type(manager, '事务名称', name)
  await pickDate(manager, '计划结束时间')
  await pickPerson(manager, '负责人', '王建国')
  await form.getByRole('switch', { name: '验收' }).click()
  // what the switch brings up comes into sight, above the buttons
  const boxOf = async (name: RegExp) => (await form.getByRole('button', { name }).boundingBox())!
  const { y: edge } = await boxOf(/^确定/)
  // The lower edge is y plus height: a line at 500 that is 40 high ends at 540 and passes if the
  // button starts at 540 or lower. It is polled, as the line may still be moving when it appears.
  const bottom = async () => boxOf(/^验收人/).then(({ y, height }) => y + height)
  await expect.poll(bottom).toBeLessThanOrEqual(edge)
  await pickPerson(manager, '验收人', '林晓燕')
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(manager, '确定要新建事务？')
  await succeeds(manager, '新建事务成功！')
  await screen(manager, '我分派的').getByText(name).waitFor()

  await openPage(worker, '/pages/index/affairs/my_responsible/my_responsible', { query: { range: 1 } })
  await worker.getByText(name).click()
  // Names match by substring unless exact is set, and 完成 is also part of longer labels such as
  // 完成事务.
  await screen(worker, '事务详情').getByRole('button', { name: '完成', exact: true }).click()
  await screen(worker, '完成事务').getByPlaceholder('请输入进度说明').fill('已更换，试运行正常。')
  await pickDate(worker, '开始日期')
  await screen(worker, '完成事务').getByRole('button', { name: '确定' }).click()
  await confirm(worker, '确定要完成事务？')
  await succeeds(worker, '操作成功！')
  await screen(worker, '事务详情').getByText('待验收').first().waitFor()

  await openPage(checker, '/pages/index/affairs/acceptance_list/acceptance_list')
  const accept = checker.locator('article', { hasText: name }).getByRole('button', { name: '验收通过' })
  await accept.click()
  await confirm(checker, '确定要验收通过？')
  await accept.waitFor({ state: 'detached' })

  await manager.goBack()
  await openPage(manager, '/pages/index/affairs/my_responsible/my_responsible', {
    query: { range: 2, DataStatus: 40 },
  })
  await manager.getByRole('heading', { name }).waitFor()
})

it('keeps up with what others do meanwhile', async () => {
  // The sign-ins run one after another here. The session called checker belongs to manager, the
  // same account as the page, so it can accept an affair behind the page's back.
  const [page, worker, checker] = [await phones.startAs('manager'), await act('worker'), await act('manager')]
  const family = '/uni/Affair/AffItem/'
  const { result } = await worker(family + 'GetAffairs', {
    QueryJson: { Range: '1', Keywords: '组织新员工三级安全教育' },
    PageIndex: '1',
    PageSize: '1',
  })
  const { AffairId } = result.PagingData[0]
  const read = async () => (await worker(family + 'GetAffairDetail', { AffairId })).result
  // Sends the whole affair back with only the given fields replaced, so an earlier change survives
  // a later one: setting MarkGrade keeps the Remark. Labels are read as objects but written as
  // bare ids.
  const change = async (fields: object) => {
    const affair = await read()
    const Labels = affair.Labels.map(({ LabelId }: { LabelId: string }) => LabelId)
    await worker(family + 'UpdateAffair', { AffairJson: { ...affair, Labels, ...fields } })
  }

  await openPage(page, '/pages/index/affairs/my_responsible/transaction_details/transaction_details', {
    query: { AffairId },
  })
  const detail = screen(page, '事务详情')
  await detail
    .getByRole('tab', { name: '文档' })
    .or(detail.getByText('文档', { exact: true }))
    .waitFor()
  await detail.getByText('加载中').waitFor({ state: 'hidden' })
  // what could not be read anew leaves the page as it stands
  const talk = '**/GetChats?*'
  await page.route(talk, (route) => route.abort())
  // Listening begins before the click, since the failed request could otherwise be over before
  // anyone waits for it.
  const unread = page.waitForEvent('requestfailed')
  await detail.getByRole('tab', { name: '沟通' }).click()
  await unread
  await page.unroute(talk)
  await change({ Remark: '本批共20人' })
  await detail.getByRole('button', { name: '更多操作' }).click()
  await page.getByRole('menuitem', { name: '编辑' }).click()
  const form = screen(page, '编辑事务')
  await form.getByText('本批共20人').waitFor()
  // Changed while the form is already open: saving must write the typed name without putting the
  // old grade back, as the final comparison checks.
  await change({ MarkGrade: 2 })
  await type(page, '事务名称', '新员工三级安全教育')
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要修改事务？')
  await succeeds(page, '修改事务成功！')
  await detail.getByText('新员工三级安全教育').waitFor()
  expect(await read()).toMatchObject({ AffName: '新员工三级安全教育', Remark: '本批共20人', MarkGrade: 2 })

  await openPage(page, '/pages/index/affairs/acceptance_list/acceptance_list')
  const waiting = screen(page, '待我验收').getByRole('article').filter({ hasText: '污水处理站鼓风机轴承更换' })
  await waiting.waitFor()
  const { result: rows } = await checker(family + 'GetWaitChecks')
  const { AffairId: id } = rows.find(({ AffName }: { AffName: string }) => AffName === '污水处理站鼓风机轴承更换')
  await checker(family + 'CheckPass', { AffairId: id })
  // The list still shows the affair as waiting though the server has it accepted, so the click
  // must end in the message on the changed state, and the row must go.
  await waiting.getByRole('button', { name: '验收通过' }).click()
  await confirm(page, '确定要验收通过？')
  await confirm(page, '事务的状态已改变')
  await waiting.waitFor({ state: 'detached' })
})

it('asks before it leaves an unsaved form, and keeps what was typed when the save fails', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/index/affairs/affairs')
  const hub = screen(page, '事务')
  const assigned = async () => Number(await hub.getByRole('button', { name: /^我分派的 \d/ }).innerText())
  const before = await assigned()
  await page.getByRole('button', { name: '新建事务' }).click()
  await type(page, '事务名称', '检查消防栓')
  await page.goBack()
  await page.getByText('尚未保存，是否退出?').waitFor()
  await page.getByRole('button', { name: '取消' }).click()

  const form = screen(page, '新建事务')
  await pickDate(page, '计划结束时间')
  await page.context().setOffline(true)
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要新建事务？')
  await confirm(page, '网络请求失败！')
  await page.context().setOffline(false)
  // The cancelled question and the failed save have both passed by now, and the name typed before
  // them has to be there still.
  await form.getByText('检查消防栓').waitFor()
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要新建事务？')
  await page.getByText('新建事务成功！').waitFor()
  // count() does not wait, so it comes after waitFor; a single message is expected although the
  // form was sent twice.
  expect(await page.getByText('新建事务成功！').count()).toBe(1)

  // where it was begun, it counts
  await screen(page, '我分派的').getByText('检查消防栓').waitFor()
  await page.goBack()
  await expect.poll(assigned).toBe(before + 1)
})

it('goes on in the open form after the login has expired', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/index/affairs/add_new_affairs/add_new_affairs')
  await type(page, '事务名称', '清理雨水沟')
  await pickDate(page, '计划结束时间')
  // storage keeps JSON, hence the inner quotes: a bare word would fail to parse and read as no
  // token at all.
  await page.evaluate(() => localStorage.setItem('Token', '"expired"'))
  const form = screen(page, '新建事务')
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要新建事务？')

  await signIn(page)
  await form.getByText('清理雨水沟').waitFor()
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要新建事务？')
  await page.getByText('新建事务成功！').waitFor()
})
