/*
 * Checks the pages about risks and dangers from three sides: the requests that a tapped figure
 * leads to, the way of a danger from the check to its rectification, and answers that hold less
 * than a page expects. The first test records the requests, the second compares what was entered
 * with what the server has stored, and the third changes answers on their way to the page.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import { addPhotos, confirm, openPage, phones, pickPerson, screen, showCode, standOnSite, succeeds } from './phone'

it('opens the risks behind a figure, also those of level 0', async () => {
  const page = await phones.startAs('manager')
  // Holds one string for each request for the list: the path and four filters, joined by commas. A
  // filter that is not sent is null and joins as nothing, so level 0 alone gives the path followed
  // by `,,0,,`. A 0 dropped as if it were no value would show up here.
  const asked: string[] = []
  // Listens before the page is opened, so that no request is missed.
  page.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url())
    const filter = ['Range', 'RiskLevel', 'GroupAreaId', 'Keywords'].map((name) => searchParams.get(name))
    if (pathname.endsWith('DangerSrcItems')) asked.push([pathname, ...filter].join())
  })
  await openPage(page, '/pages/APPS/FUN_RiskControl/RiskControl')
  const analysis = screen(page, '环境因素分析')
  const list = screen(page, '环境因素清单')
  const family = '/and/EnvHidTrouble/GetEnvDangerSrcItems,'

  await analysis.getByRole('button', { name: /^一般因素.*%/ }).click()
  await list.getByRole('searchbox').fill('锅炉')
  // Searching must keep the level that the list was opened with, hence the 0 beside the keyword in
  // the second string below.
  await list.getByRole('searchbox').press('Enter')
  await list.getByRole('article').filter({ hasText: '风机噪声' }).waitFor()
  await page.goBack()
  await analysis.getByRole('button', { name: '年新增因素' }).click()
  await list.getByRole('article').first().waitFor()
  // Compares the whole list, so an additional request fails the test as well as a wrong filter.
  // The last one has a range and no level: nothing is left over from the figure tapped before.
  expect(asked).toEqual([`${family},0,,`, `${family},0,,锅炉`, `${family}1,,,`])
})

it('takes a danger through the older pages, from the last item of a source to what was done about it', async () => {
  const [page, server] = [await phones.startAs('manager'), await signIn('manager')]
  const folder = '/pages/index/simple_click/environment_check/yhpc_new/'
  await standOnSite(page)

  const family = '/and/AffCheckHitTro/'
  const { result: all } = await server(family + 'GetCheckDangerSrcs')
  // Only the server tells the ids, and the scan below needs one of an item that is there to be
  // checked.
  const { result: source } = await server(family + 'GetCheckDangerSrcsDetail', { DangerSrcId: all[0].DangerSrcId })

  await openPage(page, folder + 'yhpc_new')
  // older codes are the id alone
  await showCode(page, source.Items[0].HidTroubleId)
  await page.getByRole('button', { name: '扫码排查' }).click()
  await page.getByRole('button', { name: '正常' }).click()
  await succeeds(page, '设置成功！')

  await page.getByRole('button', { name: '我的排查' }).click()
  const sources = screen(page, '我的排查清单')
  await sources.getByRole('article').filter({ hasText: '锅炉房' }).getByRole('button', { name: '现在排查' }).click()
  await page.getByRole('button', { name: '异常' }).click()
  await page.getByPlaceholder('请输入备注(最多200字)').fill('氮氧化物超标')
  await addPhotos(page)
  await page.getByRole('button', { name: '确认提交' }).click()
  await confirm(page, '确定要提交吗？')
  await succeeds(page, '提交成功！')
  // With this item checked as well, the source has to be found among the finished ones.
  await sources.getByRole('tab', { name: '已完成' }).click()
  await sources.getByRole('article').filter({ hasText: '锅炉房' }).waitFor()

  await openPage(page, folder + 'yhsbjl/yhsbjl')
  const reports = screen(page, '隐患上报记录')
  const report = reports.getByRole('article').filter({ hasText: '氮氧化物超标' }).first()
  await report.getByRole('button', { name: '整改' }).click()
  await pickPerson(page, '责任人', '王建国')
  await page.getByPlaceholder('请输入整改说明(最多200字)').fill('已调整空燃比')
  await page.getByRole('button', { name: '确认提交' }).click()
  await confirm(page, '确定要提交吗？')
  await succeeds(page, '提交成功！')
  // A report that is dealt with leaves the list, which takes a new reading; hence the polling.
  await expect.poll(() => reports.getByText('氮氧化物超标').count()).toBe(0)

  const { result } = await server(family + 'GetHidTroubleRects')
  // The id of the report is taken under the name by which the detail is asked for.
  const [{ RptAffairId: AffairId, RectRemark, RectManager }] = result.PagingData
  expect([RectRemark, RectManager.LocationName]).toEqual(['已调整空燃比', '王建国'])
  const { result: detail } = await server(family + 'GetHidTroubleRectDetail', { AffairId })
  // The one photo was added during the check, not here, so it must have come along with the
  // report.
  expect(detail.RptFiles).toHaveLength(1)
})

it('says nothing of checks that the server does not count, and of levels that it does not name', async () => {
  const page = await phones.startAs('manager')
  // Lets the request reach the server and hands its real answer to `change`, which alters the
  // result in place; what it returns is ignored. It has to be called before the page is opened, as
  // a route touches later requests only.
  const answer = (name: string, change: (result: Record<string, { Name: string }[]>) => void) =>
    page.route(`**/${name}*`, async (route) => {
      const body = await (await route.fetch()).json()
      change(body.result)
      await route.fulfill({ json: body })
    })

  await answer('HidTrouble/GeHidTroAnalysis', (analysis) => {
    // The added entry has a name and no figures, and comes first, where it could not be
    // overlooked.
    analysis.StationChecks = [{ Name: '门卫岗' }, ...analysis.StationChecks!]
  })
  await openPage(page, '/pages/APPS/FUN_HiddenDangersCheck/analysis/analysis')
  const analysis = screen(page, '隐患分析')
  await analysis.getByRole('heading', { name: '隐患排查数量统计' }).first().waitFor()
  // This count is taken once, without waiting. The heading awaited above keeps it from being 0
  // merely because nothing is drawn yet.
  expect(await analysis.getByText('门卫岗').count()).toBe(0)

  await answer('HidTrouble/GetDangerSrcItemStatistics', (risks) => {
    // The count repeats the level, so the text expected below is easy to tell.
    risks.MyRiskStatistics = [170, 171].map((RiskLevel) => ({ RiskLevel, Count: RiskLevel }) as never)
  })
  await openPage(page, '/pages/APPS/FUN_SecRiskControl/RiskControl')
  const own = screen(page, '安全风险分析').locator('section').filter({ hasText: '我负责的风险' })
  // The pattern is bound at both ends: only the title and the two counts may stand there, and
  // nothing in place of the missing names.
  await expect.poll(() => own.innerText()).toMatch(/^我负责的风险\s+170\s+171$/)
})
