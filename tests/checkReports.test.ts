/*
 * Writes check reports on one or two phones and compares what was saved with what the server
 * returns. The locators at the top address items by their current number, and press saves or
 * submits; openDraft, addItem and removeItem set up drafts with known items for later tests. The
 * course between phone and server is upset by blocked requests, lost answers, reloads, a second
 * editor or an item deleted meanwhile. The final reads then check that nothing typed is lost,
 * nothing is doubled and nothing deleted comes back.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  arrived,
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
  tapTwice,
  type,
  typeInstead,
} from './phone'

const folder = '/pages/APPS/FUN_SecCheck/'
const editor = folder + 'addNewCheckReport/addNewCheckReport'
const family = '/and/Security/SecCheck/'

const report = (page: Page) => screen(page, '编辑检查报告')
/**
 * The heading's number must end at a word boundary, so 1 finds 检查项 1 but not 检查项 10. It is the
 * present position: after a deletion the same number means the next item.
 */
const item = (page: Page, no: number) =>
  report(page)
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: new RegExp(`^检查项 ${no}\\b`) }) })
const result = (page: Page, no: number) => item(page, no).getByPlaceholder('请输入检查结果')
/**
 * Looks for a button that is still folded. The double click must leave the item open, since the
 * callers go on to use what is inside.
 */
const unfold = (page: Page, no: number) => item(page, no).getByRole('button', { expanded: false }).dblclick()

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
  // Not done through press, because the failed photo stops the save before the question comes.
  await report(page).getByRole('button', { name: '保存', exact: true }).click()
  await confirm(page, '有照片上传失败，请重试！')

  // the phone ends the app, and opens it before there is reception again
  await page.reload()
  await expect.poll(() => result(page, 2).inputValue()).toBe('灭火器压力不足')
  await page.getByText('重新上传').waitFor()
  await item(page, 3).getByRole('button', { name: '不通过' }).click()
  await page.unroute(servers)

  // what the server answers gets lost, and the user writes on
  await page.route('**/SaveSecCheck*', loseAnswer)
  await press(page, '保存')
  await confirm(page, '网络请求失败！')
  await page.unroute('**/SaveSecCheck*')
  // A new, empty item may be saved in a draft but bars the submission below, which is why it is
  // deleted again as number 5.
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
  await unfold(page, 5)
  await item(page, 5).getByRole('button', { name: '删除检查项' }).click()
  await confirm(page, '确定要删除检查项？')
  await press(page, '提交')
  await succeeds(page, '提交检查报告成功！')
  await report(page).waitFor({ state: 'detached' })

  const server = await signIn('checker')
  const reports = (await server(family + 'GetSecChecks', { KeyWords: '恒安设备安装' })).result.PagingData
  expect(reports[0]).toMatchObject({ PlanName: '消防设施月度检查', CheckItemCount: 4, CheckStatus: 2, CanEdit: false })
  // The save whose answer was lost must not have left a second report of the same plan; the
  // optional access allows for there being no further report.
  expect(reports[1]?.PlanName).not.toBe('消防设施月度检查')
  const { SecCheckId } = reports[0]
  const { result: items } = await server(family + 'GetSecCheckRptItems', { SecCheckId, PeerSort: -1, PageSize: 30 })
  // Untouched results read 通过 with status 0; 书面整改 gave item 2 the status 2, and 不通过 gave item 3
  // the status 3.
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
  await unfold(page, 1)
  await result(page, 1).fill('第一台')

  await open(other)
  await confirm(other, '您暂时不能编辑，林晓燕正在进行编辑操作！')
  await report(other).waitFor({ state: 'detached' })

  // no renewal arrives for longer than the server waits
  await page.route('**/EditLock/*', (route) => route.abort())
  // With the renewals blocked first, the page cannot take the lock back; releasing it directly
  // then has the effect of its running out.
  await server('/uni/EditLock/UnLock', { Id: SecCheckId })
  await open(other)
  await unfold(other, 2)
  await result(other, 2).fill('第二台')
  await press(other, '保存')
  await succeeds(other, '保存检查报告成功！')
  await page.unroute('**/EditLock/*')
  await report(page).getByRole('button', { name: '保存', exact: true }).click()
  await confirm(page, '您暂时不能编辑，周敏正在进行编辑操作！')
  // Once the other phone has left the editor, the first one's save goes through and also brings it
  // the other's entry.
  await other.goBack()
  await press(page, '保存')
  await succeeds(page, '保存检查报告成功！')
  await item(page, 2).getByText('第二台').waitFor()
  const { result: items } = await server(family + 'GetSecCheckItems', { SecCheckId, PeerSort: -1 })
  expect(items.map(({ Results }: any) => Results[0].Result).slice(0, 2)).toEqual(['第一台', '第二台'])
  // who writes on two devices has the lock on both, and reads on each what was written on the other
  const second = await phones.startAs('checker')
  await open(second)
  await report(second).getByRole('button', { expanded: false }).first().click()
  await type(second, '委托单位', '海川集团')
  await unfold(second, 2)
  await result(second, 2).fill('第三台')
  // The second phone saves first, so the other one saves with an older state of item 2; it must
  // take over 第三台 and not write 第二台 back.
  for (const phone of [second, page]) {
    await press(phone, '保存')
    await succeeds(phone, '保存检查报告成功！')
  }
  await item(page, 2).getByText('第三台').waitFor()
  expect((await server(family + 'GetSecCheckDetail', { SecCheckId })).result.EntrustName).toBe('海川集团')
})

/** A draft with items of these names, open on the phone. */
async function openDraft(page: Page, ...names: string[]) {
  const server = await signIn('checker')
  // The report has C1, so two items get C2 and C4 and their results C3 and C5: no id occurs twice.
  const Items = names.map((SecCheckItemName, place) => ({
    ClientId: `C${2 * place + 2}`,
    SecCheckItemName,
    Results: [{ ClientId: `C${2 * place + 3}`, Result: '通过', CheckStatus: 0, Files: [], Records: [] }],
  }))
  const gone = { DeleteItems: [] as string[], DeleteResults: [], DeleteFiles: [], DeleteRecords: [] }
  const [StartDate, EndDate] = ['2027-01-04 00:00:00', '2027-01-04 00:00:00']
  const head = { OpType: 0, SecCheckPropIds: [], CheckPersonIds: [], CheckGroupIds: [], StartDate, EndDate }
  // What is passed in comes last in the spread, so it can replace the empty DeleteItems; with a
  // SecCheckId it changes the saved draft instead of starting one.
  const save = async (more: object) =>
    (await server(family + 'SaveSecCheck', { SecCheckJson: { ClientId: 'C1', ...head, ...gone, ...more } })).result
  const { SecCheckId } = await save({ Items })
  await openPage(page, editor, { query: { SecCheckId } })
  await item(page, names.length).waitFor()

  const read = async (): Promise<any[]> =>
    (await server(family + 'GetSecCheckItems', { SecCheckId, PeerSort: -1 })).result
  return {
    read,
    names: async () => (await read()).map(({ SecCheckItemName }) => SecCheckItemName).join(),
    // Deletes an item straight on the server, behind the open phone. The id is looked up by name,
    // because the draft was sent with client ids only.
    async drop(name: string) {
      const { SecCheckItemId } = (await read()).find((item) => item.SecCheckItemName === name)
      await save({ SecCheckId, Items: [], DeleteItems: [SecCheckItemId] })
    },
  }
}

async function addItem(page: Page, name: string) {
  await report(page).getByRole('button', { name: '添加检查项' }).click()
  await line(page, '内容').last().click()
  await page.getByRole('button', { name: '手动输入' }).click()
  await report(page).getByPlaceholder('请输入检查项').last().fill(name)
  // Returns only when the phone has stored the name, so that a reload may follow at once.
  await page.waitForFunction((name) => localStorage.openForms?.includes(name), name)
}

async function removeItem(page: Page, no: number) {
  await unfold(page, no)
  await item(page, no).getByRole('button', { name: '删除检查项' }).click()
  await confirm(page, '确定要删除检查项？')
}

it('keeps deleted items away, through restarts and a lost answer', async () => {
  const page = await phones.startAs('checker')
  // a server may give fewer at a time than it is asked for
  const askFewer = (address: string) => address.replace(/PageSize=\d+/, 'PageSize=2')
  // A request with PageSize=30, say, goes out with PageSize=2, so three items take two requests
  // and the page must go on reading until it has them.
  await page.route('**/GetSecCheckItems*', (route, asked) => route.continue({ url: askFewer(asked.url()) }))
  const draft = await openDraft(page, '甲', '乙', '丙')
  await removeItem(page, 3)
  await addItem(page, '丁')
  await page.reload()
  // 丙 was third on the server and 丁 took its number on the phone, so finding 丁 here shows that the
  // deletion outlived the reload.
  await item(page, 3).getByText('丁').waitFor()
  await addItem(page, '戊')
  await page.route('**/SaveSecCheck*', loseAnswer, { times: 1 })
  await press(page, '保存')
  await confirm(page, '网络请求失败！')
  expect(await draft.names()).toBe('甲,乙,丁,戊')

  // The higher number goes first, as deleting 2 would make 戊 number 3. 戊 got to the server by the
  // unanswered save, so its deletion has to be sent there too: 甲,乙,丁,戊 becomes 甲,丁 and then 甲,丁,己.
  await removeItem(page, 4)
  await removeItem(page, 2)
  await addItem(page, '己')
  await page.reload()
  await item(page, 3).getByText('己').waitFor()
  await press(page, '保存')
  await succeeds(page, '保存检查报告成功！')
  expect(await draft.names()).toBe('甲,丁,己')
})

it('adds and deletes by a double tap only the result that was meant', async () => {
  const page = await phones.startAs('checker')
  await openDraft(page, '甲')
  // Hides the file's own press within this test: this one only finds a button and does nothing to
  // it.
  const press = (name: string) => item(page, 1).getByRole('button', { name, exact: true })
  await press('不通过').click()
  for (const more of [1, 2, 3]) {
    await arrived(page)
    // The double tap must add one result, so the new one is at index more and its 不通过 can be
    // clicked. After three rounds there are four, and the double tap on delete leaves three.
    await tapTwice(press('+添加检查结果'))
    await press('不通过').nth(more).click()
  }
  await arrived(page)
  await tapTwice(press('删除检查结果').first())
  await expect.poll(() => result(page, 1).count()).toBe(3)
  // its button keeps the focus until it has faded
  await press('删除检查结果').first().press('Enter')
  // The second Enter goes to whatever has the focus, the button that is fading. Three results must
  // become two, counted when the fading one has left the page.
  await page.keyboard.press('Enter')
  await page.locator('.layer-leave-active').first().waitFor({ state: 'detached' })
  expect(await result(page, 1).count()).toBe(2)
  await press('删除检查结果').last().waitFor()
})

it('keeps the photo of an item that somebody else has deleted', async () => {
  const page = await phones.startAs('checker')
  const draft = await openDraft(page, '甲', '乙')
  await unfold(page, 1)
  await addPhotos(item(page, 1))
  await press(page, '保存')
  await succeeds(page, '保存检查报告成功！')

  await result(page, 1).fill('有油污')
  await report(page).getByRole('button', { name: '保存', exact: true }).click()
  await page.getByRole('dialog').filter({ hasText: '确定要保存检查报告？' }).waitFor()
  // Done while the question stands open, so the deletion falls between the last edit and the save.
  // The phone then has to send the item anew, with the photo that was saved earlier.
  await draft.drop('甲')
  await confirm(page, '确定要保存检查报告？')
  await confirm(page, '检查项已被他人删除，请重新保存！')
  await press(page, '保存')
  await succeeds(page, '保存检查报告成功！')
  const saved = (await draft.read()).find(({ SecCheckItemName }) => SecCheckItemName === '甲')
  expect(saved.Results).toMatchObject([{ Result: '有油污', Files: [{ FileName: 'icon-192.png' }] }])
})

it('keeps an item although the app ended while it found out what an unanswered save had done', async () => {
  const page = await phones.startAs('checker')
  await openPage(page, editor)
  await typeInstead(page, '受检方', '南门岗亭')
  await line(page, '内容').click()
  await page.getByRole('button', { name: '手动输入' }).click()
  await report(page).getByPlaceholder('请输入检查项').fill('甲')
  await page.route('**/SaveSecCheck*', loseAnswer, { times: 1 })
  await press(page, '保存')
  await confirm(page, '网络请求失败！')

  // Waiting is set up before the save, so the request cannot slip by. Its route never answers,
  // which holds the page at the point where it asks what the earlier save did.
  const reading = page.waitForRequest('**/GetSecCheckDetail*')
  await page.route('**/GetSecCheckDetail*', () => {}, { times: 1 })
  await press(page, '保存')
  await reading
  // not all of it was kept in time
  await page.evaluate(() => document.addEventListener('visibilitychange', () => caches.delete('files')))
  // Reloading hides the page and so sets off the listener, which drops the files cache as the page
  // goes; the listener itself goes with the page.
  await page.reload()
  await press(page, '保存')
  await succeeds(page, '保存检查报告成功！')

  const server = await signIn('checker')
  const [{ SecCheckId }] = (await server(family + 'GetSecChecks', { KeyWords: '南门岗亭' })).result.PagingData
  const { result: items } = await server(family + 'GetSecCheckItems', { SecCheckId, PeerSort: -1 })
  // The array must hold just this one item, neither lost nor doubled by the three saves.
  expect(items).toMatchObject([{ SecCheckItemName: '甲' }])
})
