/*
 * Checks what pickers hand back to the form or list that opened them: persons, a place on the map
 * and a label. The persons and the place are chosen from the server's own sample data, put into a
 * new affair, and compared with what the server returns for it. beginAffair has to come first and
 * leaves the form open for the field under test; saveAffair ends it. The label walks look at the
 * search request instead.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { groups } from '../server/lib/organisation'
import { persons } from '../server/lib/persons'
import { places } from '../server/lib/places'
import { confirm, findPerson, home, line, openPage, phones, pickDate, screen, succeeds, type } from './phone'

/**
 * Fills in a name and an end date and stops there, so that the caller can add its own field before
 * saveAffair.
 */
async function beginAffair(page: Page) {
  await home(page).click()
  await page.getByRole('button', { name: '新建事务' }).click()
  await type(page, '事务名称', '更换阀门')
  await pickDate(page, '计划结束时间')
}

/** Saves the new affair, and gives it as the server has it when its page is opened. */
async function saveAffair(page: Page) {
  await page.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要新建事务？')
  await succeeds(page, '新建事务成功！')
  // Waiting starts before the tap that causes the request. The same request is then sent once
  // more, with the page's cookies, to read its answer.
  const request = page.waitForRequest('**/GetAffairDetail*')
  await page.getByRole('article').filter({ hasText: '更换阀门' }).click()
  // the browser has not always kept what it got
  const answer = await page.request.fetch(await request)
  return (await answer.json()).result
}

it('finds several persons among five thousand, by letter and by name', async () => {
  const [plant, holding] = groups
  const page = await phones.startAs('manager')
  await page.getByRole('button', { name: plant!.GroupName }).click()
  await page.getByRole('button', { name: holding!.GroupName }).click()
  await page.getByRole('button', { name: '切换' }).click()
  await page.getByRole('button', { name: holding!.GroupName }).waitFor()

  const underH = persons(holding!).all.find(({ Initial }) => Initial === 'H')!
  const foreigner = 'Christopher Montgomery-Williams'
  await beginAffair(page)
  await line(page, '参与人').click()
  const picker = screen(page, '人员选择')
  await picker.getByText('H', { exact: true }).first().click()
  // the second tap takes nothing back
  await picker.getByRole('checkbox', { name: underH.Phone }).dblclick()
  await findPerson(page, foreigner)
  // The person found by name is expected first although he was ticked second, so the order does
  // not follow the ticking.
  const names = `${foreigner}、${underH.LocationName}`
  await line(page, '参与人').getByText(names).waitFor()

  await line(page, '参与人').click()
  // This tick is left with the back button instead of 确定 and must not count. The exact match below
  // would fail on a changed list of names.
  await picker.getByRole('checkbox').first().click()
  await page.goBack()
  await line(page, '参与人').getByText(names, { exact: true }).waitFor()

  const { Participants } = await saveAffair(page)
  expect(Participants).toMatchObject([{ LocationName: foreigner }, { PersonnelId: underH.PersonnelId }])
  await screen(page, '事务详情').getByText(foreigner).waitFor()
})

it('keeps a place on the map when only its address is put into other words', async () => {
  const { Lat, Lng } = places.find(({ Location }) => Location.endsWith('锅炉房'))!
  const page = await phones.startAs('manager')
  const map = screen(page, '发生地')
  await beginAffair(page)
  await line(page, '发生地').click()
  await map.getByPlaceholder('请输入详细地址').fill('锅炉房')
  await map.getByPlaceholder('请输入详细地址').press('Enter')
  await map.getByText('有限公司锅炉房').waitFor()
  await map.getByRole('button', { name: '确定' }).click()

  await line(page, '发生地').click()
  // The label becomes part of a regular expression, so its dot stands for any one character before
  // 当前位置.
  await type(page, '.当前位置', '锅炉房东侧管廊')
  await map.getByRole('button', { name: '确定' }).click()
  // Lat and Lng are still those of the 锅炉房 found by the search; only the wording differs.
  expect(await saveAffair(page)).toMatchObject({ Location: { Location: '锅炉房东侧管廊', Lat, Lng } })
  await screen(page, '事务详情').getByText('锅炉房东侧管廊').waitFor()
})

// Each row gives the page's title and path, the title of its label picker, the label to choose,
// and the request that loads the labels.
it.each([
  ['文档列表', '/pages/wd/all_documents/all_documents', '标签', '重要', '**/GetLabels*'],
  ['污染源', '/pages/APPS/FUN_PollutionSources/PollutionSources', '选择标签', '重点管理', '**/CustomPage/Get*'],
])(
  'keeps the label that narrows %s where "确定" comes before the labels',
  async (title, path, ...[picker, label, labels]) => {
    const page = await phones.startAs('manager')
    await openPage(page, path, { query: { FileInModule: 4 } })
    const list = screen(page, title)
    const pick = () => list.getByRole('button', { name: '标签' }).click()
    const confirmPick = () => page.getByRole('button', { name: '确定' }).click()

    await pick()
    await screen(page, picker).getByText(label).dblclick()
    await confirmPick()
    // A handler that does nothing leaves the request unanswered, so the second 确定 is tapped while
    // the picker has no labels to show.
    await page.route(labels, () => {})
    await pick()
    await confirmPick()
    // At least one character must follow LabelId=, so a search that lost its label and sends it
    // empty does not match.
    const search = page.waitForRequest(/[?&]LabelId=\w/)
    await list.getByRole('button', { name: '搜索' }).click()
    await search
  },
)
