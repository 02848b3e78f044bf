/*
 * Plays hazard checks through several signed-in pages and compares them with what the server has
 * stored. The first test hands one danger from worker to manager to checker and back, each page
 * waiting for what another has saved. The second sets 40 items to normal in one go, breaks the
 * line in the middle and retries; the third does the same from two pages that opened the source
 * together. Reporting needs a position, so standOnSite comes before each batch or report that is
 * meant to succeed.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  loseAnswer,
  openPage,
  phones,
  pickDate,
  pickPerson,
  reportStep,
  screen,
  showCode,
  sign,
  standOnSite,
  succeeds,
} from './phone'

const folder = '/pages/APPS/FUN_SecHiddenDangersCheck/'
const family = '/and/Security/AffCheckHitTro/'

it('takes a danger from the code on the machine through a failed recheck to the archive', async () => {
  const [worker, manager, checker] = await Promise.all([
    phones.startAs('worker'),
    phones.startAs('manager'),
    phones.startAs('checker'),
  ])
  // Gathers the paths that the three phones ask for, so the end of the test can tell which family
  // of addresses they used.
  const asked: string[] = []
  for (const phone of [worker, manager, checker])
    phone.on('request', (request) => void asked.push(new URL(request.url()).pathname))
  const server = await signIn('worker')
  const { result: sources } = await server(family + 'GetCheckDangerSrcs')
  const { result: source } = await server(family + 'GetCheckDangerSrcsDetail', { DangerSrcId: sources[0].DangerSrcId })
  // The item comes from the server's own data, the first one of the first source, so the test
  // relies on no fixed id.
  const [item] = source.Items

  await standOnSite(worker)
  await openPage(worker, folder + 'hiddenDangersCheck')
  // Both codes carry the same id and differ in the prefix alone: HIDT has to be refused, SCHT
  // opens the item.
  await showCode(worker, 'HIDT' + item.HidTroubleId)
  await worker.getByRole('button', { name: '扫码排查' }).click()
  await confirm(worker, '无效的隐患二维码！')
  await showCode(worker, 'SCHT' + item.HidTroubleId)
  await worker.getByRole('button', { name: '扫码排查' }).click()
  await worker.getByRole('button', { name: '异常' }).click()
  await sign(worker, '隐患排查人')
  await confirm(worker, '确定提交签名吗？')
  await worker.getByPlaceholder('请输入备注内容').fill('报警器显示故障')
  await addPhotos(worker)
  const report = async () => {
    await worker.getByRole('button', { name: '上报' }).click()
    await confirm(worker, '确定要上报隐患？')
  }
  await worker.route('**/CheckAbnormalRpt*', loseAnswer, { times: 1 })
  await report()
  await confirm(worker, '网络请求失败！')
  // The second report is sent from this position and must still end in the message that the first
  // one went through.
  await worker.context().setGeolocation({ longitude: 121, latitude: 33 })
  // it went with the report by now
  await worker.getByRole('button', { name: '删除照片1' }).click()
  await confirm(worker, '确定要删除图片？')
  await report()
  await confirm(worker, '之前已经提交成功，此后的修改没有保存。')

  await openPage(manager, folder + 'LssueRectification/LssueRectification')
  await manager.getByText('报警器显示故障').click()
  // The photo deleted after the first report is still there for the manager, since the stored
  // report is the one that counts.
  await manager.getByRole('button', { name: '照片1' }).waitFor()
  await manager.getByPlaceholder('请输入整改信息').fill('更换探头')
  await pickDate(manager, '要求整改日期')
  await pickPerson(manager, '整改负责人', '王建国')
  await pickPerson(manager, '复检负责人', '林晓燕')
  await manager.getByRole('button', { name: '确定' }).click()
  await confirm(manager, '确定要下发整改？')
  // A locator is looked up anew at each use, so this row can be clicked again at the end, after
  // the other two phones have changed its state.
  const row = screen(manager, '下发整改').getByRole('article').filter({ hasText: '报警器显示故障' })
  await row.getByText('待整改').waitFor()

  await openPage(worker, folder + 'MyRectification/MyRectification')
  await worker.getByText('报警器显示故障').click()
  await reportStep(worker, '整改', '已更换')
  await openPage(checker, folder + 'MyRecheck/MyRecheck')
  await checker.getByText('报警器显示故障').click()
  // Without passes the recheck fails and the danger returns to the worker, who has to see the
  // reason before the second repair.
  await reportStep(checker, '复检', '仍显示故障')
  await worker.goBack()
  await worker.getByText('报警器显示故障').click()
  await worker.getByText('仍显示故障').waitFor()
  await reportStep(worker, '整改', '线路也已更换')
  await checker.goBack()
  await checker.getByText('报警器显示故障').click()
  await reportStep(checker, '复检', '显示正常', { passes: true })

  await row.click()
  const archived = screen(manager, source.DangerSrcName)
  await archived.getByText('已完成整改').waitFor()
  // Two rounds with one repair and one recheck each give 2 × 2 = 4 lines.
  await expect.poll(() => archived.getByText(/^(整改|复检)人：/).count()).toBe(4)
  expect(asked.filter((path) => path.startsWith('/and/AffCheckHitTro/'))).toEqual([])
  // Guards the check above, which an empty list of requests would pass as well.
  expect(asked).toContain(family + 'ReCheckRect')
})

it('reports each of 40 items once, though the line breaks in the middle', async () => {
  const [page, server] = [await phones.startAs('manager'), await signIn('manager')]
  const checks = async () => (await server(family + 'GetCheckHistory', { DataStatus: 1 })).result.TotalRecordCount
  // The history may already hold checks, so only the growth from this number is compared at the
  // end.
  const before = await checks()
  const list = screen(page, '我的排查')
  const source = screen(page, '排查详情')
  const setAllNormal = async () => {
    await source.getByRole('button', { name: '批量正常' }).click()
    await confirm(page, '确定要批量正常吗?')
  }

  await openPage(page, folder + 'MyInvestigation/MyInvestigation')
  const card = list.getByRole('article').filter({ hasText: '可燃气体检测系统' })
  const open = () => card.getByRole('button', { name: '现在排查' }).click()
  await open()
  await source.getByText('排查项目：40').waitFor()
  // the list, read anew on the way back, comes while the user is at the source again
  const reading = '**/GetCheckDangerSrcs?*'
  // The promise hands its resolve function out, so the test itself decides when the held answer
  // goes on. The empty function only fills the variable until then.
  let answer = () => {}
  const opened = new Promise<void>((resolve) => (answer = resolve))
  await page.route(reading, async (route) => {
    // Fetched before the wait, so the page receives late what the server said when the list was
    // asked for.
    const response = await route.fetch()
    await opened
    await route.fulfill({ response })
  })
  await page.goBack()
  await open()
  // Set up before the answer is released, otherwise the response could pass unseen.
  const answered = page.waitForResponse(reading)
  answer()
  await answered
  await source.getByText('排查项目：40').waitFor()
  await page.unroute(reading)
  // This route stays until the end, so the finished source has to reach the 已完成 tab although the
  // list can't be read again.
  await page.route(reading, (route) => route.abort())
  // No position has been set yet, so the batch has to end with the message about the failed
  // location.
  await setAllNormal()
  await confirm(page, '定位失败，设置失败！')

  await standOnSite(page)
  let sent = 0
  let goOn = () => {}
  const pressed = new Promise<void>((resolve) => (goOn = resolve))
  await page.route('**/CheckNormal*', async (route) => {
    // The number is taken before the wait, so the order of arrival decides: 1 to 15 go through, 16
    // to 20 are stored but lose their answer, and later ones never reach the server.
    const place = ++sent
    await pressed
    if (place <= 15) return route.continue()
    // of some only the answer gets lost
    if (place <= 20) await route.fetch()
    await route.abort()
  })
  await setAllNormal()
  // whoever presses back meanwhile stays, and hears how it ends
  await expect.poll(() => sent).toBeGreaterThan(0)
  await page.goBack()
  goOn()
  const broken = page.getByRole('dialog').filter({ hasText: '网络请求失败！' })
  await broken.waitFor()
  // 40 less the 15 that were answered. The server already has 20, so 5 of these 25 are stored
  // without the page knowing.
  await source.getByText('排查项目：25').waitFor()

  await page.unroute('**/CheckNormal*')
  // The position changes before the retry, which has to succeed all the same.
  await page.context().setGeolocation({ longitude: 121, latitude: 33 })
  await broken.getByRole('button', { name: '重试' }).click()
  await succeeds(page, '设置成功！')
  await list.getByRole('tab', { name: '已完成(2)' }).click()
  await list.getByText('可燃气体检测系统').waitFor()
  // The 5 items whose answers got lost must not count again on the retry, or the growth would be
  // 45.
  expect((await checks()) - before).toBe(40)
})

it('leaves out what somebody else has checked meanwhile', async () => {
  // Both pages open the source before either sets anything, so the second one works on items that
  // it still takes for unchecked.
  const colleagues = [await phones.startAs('manager'), await phones.startAs('manager')]
  for (const page of colleagues) {
    await standOnSite(page)
    await openPage(page, folder + 'MyInvestigation/MyInvestigation')
    await page.getByRole('article').filter({ hasText: '甲醇储罐区' }).getByRole('button', { name: '现在排查' }).click()
  }
  const setAllNormal = colleagues.map((page) => async () => {
    await page.getByRole('button', { name: '批量正常' }).click()
    await confirm(page, '确定要批量正常吗?')
  })
  await setAllNormal[0]!()
  await succeeds(colleagues[0]!, '设置成功！')
  await setAllNormal[1]!()
  await confirm(colleagues[1]!, '无法重复排查')
  // With nothing left to check, the button has to leave the page, not just be disabled.
  await colleagues[1]!.getByRole('button', { name: '批量正常' }).waitFor({ state: 'detached' })
})
