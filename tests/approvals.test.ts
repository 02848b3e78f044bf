/*
 * Plays applications between the one who applies and the one who approves, on phones and through
 * direct calls to the server. fillLeave and submit carry the common path, and the tests bend it: a
 * refusal and a new attempt, a form whose template changes while it is open, a withdrawal just
 * before a decision, and a decision deep in a long list. Requests are aborted, altered or left
 * hanging on the way, to show how the page copes without a proper answer.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  findPerson,
  lacks,
  line,
  loseAnswer,
  openPage,
  phones,
  pickDate,
  pickPerson,
  screen,
  succeeds,
  type,
} from './phone'

const family = '/uni/Affair/AffApply/'
/**
 * Names the template of the leave form; the last test swaps the final two characters, 0B for 01,
 * to reach another template.
 */
const leave = '000000000000000GW41E00009AJ10A0B'
const list = '/pages/index/approve/my_application/my_application'
const detailPage = '/pages/index/approve/my_application/my_application_detail/my_application_detail'

const choose = (page: Page, entry: string) => page.getByRole('dialog').getByText(entry, { exact: true }).click()

async function fillLeave(page: Page, reason: string) {
  await line(page, '请假类型').click()
  await choose(page, '年假')
  await pickDate(page, '请假开始时间')
  await screen(page, '请假申请').getByPlaceholder('请输入请假天数').fill('2')
  await type(page, '请假事由', reason)
  await pickPerson(page, '审批人', '陈志远')
}

async function submit(page: Page) {
  await page.getByRole('button', { name: '提交', exact: true }).click()
  await confirm(page, '确定要提交申请？')
  await succeeds(page, '提交成功！')
}

it('takes an application through refusal and change to agreement', async () => {
  const [worker, manager] = await Promise.all([phones.startAs('worker'), phones.startAs('manager')])
  const reason = '回老家参加婚礼'

  await openPage(worker, '/pages/index/approve/safety_approve')
  await screen(worker, '审批').getByRole('button', { name: '请假申请' }).click()
  await worker.getByRole('button', { name: '提交', exact: true }).click()
  await lacks(worker, '请选择流程')
  await fillLeave(worker, reason)
  await submit(worker)

  // the newest reminder leads to it
  await openPage(manager, '/pages/index/all_Apps_Message/all_Apps_Message')
  await manager.getByText('王建国请您审批申请：请假申请').click()
  const detail = screen(manager, '申请详情')
  await detail.getByText(reason).waitFor()
  await detail.getByRole('button', { name: '不同意' }).click()
  const refusal = screen(manager, '不同意')
  await refusal.getByRole('button', { name: '不同意' }).click()
  await lacks(manager, '请填写审批意见')
  await refusal.getByRole('button', { name: '快速选择' }).click()
  await choose(manager, '申请人填写详细资料后，重新申请')
  await addPhotos(manager)
  await refusal.getByRole('button', { name: '不同意' }).click()
  await confirm(manager, '确定要提交审批？')
  await detail.getByRole('button', { name: '不同意' }).waitFor({ state: 'detached' })

  await openPage(worker, list, { query: { range: 0 } })
  const own = screen(worker, '我的申请').locator('article', { hasText: '请假天数：2' }).first()
  await own.getByText('不同意').waitFor()
  await worker.route('**/GetApproveFiles*', (route) => route.abort(), { times: 1 })
  await own.click()
  const answer = screen(worker, '申请详情')
  await answer.getByText('申请人填写详细资料后，重新申请').waitFor()
  // what was added to the refusal can be had once the line is back
  await answer.getByRole('button', { name: '重试' }).click()
  await answer.getByRole('button', { name: '照片1' }).waitFor()
  await worker.getByRole('button', { name: '更多操作' }).click()
  await worker.getByRole('menuitem', { name: '编辑' }).click()
  await type(worker, '请假事由', `${reason}，已请张工顶岗`)
  await submit(worker)
  await screen(worker, '申请详情').getByText('修改已提交').waitFor()
  await worker.goBack()
  await own.getByText('审批中').waitFor()

  // Range 0 lists one's own applications and range 1 those to approve, as the screen titles show.
  await openPage(manager, list, { query: { range: 1 } })
  const waiting = screen(manager, '我的审批').locator('article', { hasText: '请假天数：2' })
  await waiting.click()
  await detail.getByText('已请张工顶岗').waitFor()
  // a look alone takes it from no list
  await manager.goBack()
  // Lets the requests after going back settle first, so that a list read anew has had its chance
  // to drop the entry before it is opened again.
  await manager.waitForLoadState('networkidle')
  await waiting.click()
  // 不同意 contains 同意, so without exact the locator would match both buttons.
  await detail.getByRole('button', { name: '同意', exact: true }).click()
  await screen(manager, '同意').getByRole('button', { name: '同意' }).click()
  await confirm(manager, '确定要提交审批？')
  await detail.getByText('审批完成').waitFor()
  // on a line that gives no answer, too, it waits no more
  await manager.route(`**${family}GetApplys*`, () => {})
  // The empty route handler leaves the list request hanging, so the entry can vanish only by what
  // the page itself knows of the decision.
  await manager.goBack()
  await waiting.waitFor({ state: 'detached' })
})

it('sends no form that it could not read or that has changed, and no decision on what was withdrawn', async () => {
  const [page, worker] = [await phones.startAs('manager'), await signIn('worker')]
  const configs = `**${family}GetTemplateConfigs*`
  const form = screen(page, '请假申请')

  await page.route(configs, (route) => route.abort())
  await openPage(page, '/pages/index/approve/apply/add', { query: { TemplateConfigId: leave } })
  await page.getByRole('button', { name: '重试' }).waitFor()
  // count() answers at once, so it is asked only after the retry button shows that loading has
  // failed.
  expect(await page.getByRole('button', { name: '提交', exact: true }).count()).toBe(0)
  await page.unroute(configs)
  await page.getByRole('button', { name: '重试' }).click()
  await line(page, '审批人').waitFor()
  await line(page, '请假类型').click()
  await choose(page, '事假')
  await pickDate(page, '请假结束时间')
  await form.getByPlaceholder('请输入请假天数').fill('1')
  await type(page, '请假事由', '搬家')
  await pickPerson(page, '审批人', '周敏')
  // the phone ends the app while the user is elsewhere
  await page.reload()
  await line(page, '审批人.+周敏').waitFor()

  // Passes on the server's real answer with one more required field. Config is JSON text within
  // JSON, so it is parsed, extended and made text again. The handler stays in place, so the second
  // submit meets the same template as the updated form.
  await page.route(configs, async (route) => {
    const answer = await (await route.fetch()).json()
    const kind = answer.result.find(({ TemplateConfigId }: any) => TemplateConfigId === leave)
    const config = JSON.parse(kind.Config)
    config.Fields.push({ Field: 'Deputy', Title: '顶岗人员', DataType: 'nvarchar64', NotNull: true })
    kind.Config = JSON.stringify(config)
    await route.fulfill({ json: answer })
  })
  await page.getByRole('button', { name: '提交', exact: true }).click()
  await confirm(page, '申请表单已更新，请核对后重新提交！')
  await form.getByText('搬家').waitFor()
  await type(page, '顶岗人员', '张工')
  await submit(page)

  const { result } = await worker(family + 'GetApplys', { range: '0', status: '1' })
  const { AffairId } = result.PagingData[0]
  await openPage(page, detailPage, {
    query: { AffairId, range: 1 },
  })
  await line(page, '转抄人').click()
  await findPerson(page, '林晓燕')
  await line(page, '转抄人.+林晓燕').waitFor()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await page.getByPlaceholder('请输入审批意见').fill('注意交接')
  // Withdrawn after the opinion was typed and before it is sent, so the decision meets an
  // application that is no longer open. The typed text has to survive the refusal, and going back
  // must still ask about unsaved work.
  await worker(family + 'WithdrawAffApply', { AffairId })
  await screen(page, '同意').getByRole('button', { name: '同意' }).click()
  await confirm(page, '确定要提交审批？')
  await confirm(page, '该申请已退回或撤回，不能审批！')
  expect(await page.getByPlaceholder('请输入审批意见').inputValue()).toBe('注意交接')
  await page.goBack()
  await confirm(page, '尚未保存，是否退出?')
  await screen(page, '申请详情').getByText('申请人撤回，审批取消').waitFor()
})

it('shows that an application was withdrawn also where the answer got lost', async () => {
  const [page, worker] = [await phones.startAs('worker'), await signIn('worker')]
  const { result } = await worker(family + 'GetApplys', { range: '0', status: '1' })
  await openPage(page, detailPage, { query: { AffairId: result.PagingData[0].AffairId, range: 0 } })
  await page.route(`**${family}WithdrawAffApply*`, loseAnswer, { times: 1 })
  await page.getByRole('button', { name: '撤回申请' }).click()
  await confirm(page, '确定要撤销申请？')
  // The failure message leaves open whether the server acted; that 提交审批 appears afterwards shows
  // that the page has taken the withdrawal as done.
  await confirm(page, '网络请求失败！')
  await page.getByRole('button', { name: '提交审批' }).waitFor()
})

it('shows a decision where the application stands in a long list, without beginning that anew', async () => {
  const [page, worker, manager] = [await phones.startAs('manager'), await signIn('worker'), await signIn('manager')]
  const { PersonnelId } = (await manager('/uni/Home/GetGeneralInfo')).result.Person
  const TemplateConfigId = leave.replace(/..$/, '01')
  const common = {
    Submit: true,
    TemplateConfigId,
    TemplateId: TemplateConfigId,
    Approvers: [{ PersonnelId }],
    Files: [],
  }
  // Counts from 25 down to 1 and stops at 0, adding one application at a time, so 第1件 is the
  // newest. In a list with the newest first, 第23件 stands 23rd.
  for (let place = 25; place; place--)
    await worker(family + 'AddApply', { ApplyJson: { ...common, CopyTos: [], Fields: { Content: `第${place}件` } } })

  await openPage(page, list, { query: { range: 1 } })
  const applications = screen(page, '我的审批')
  await applications.getByRole('button', { name: '待审批' }).click()
  // Under 全部 an application stays listed after the decision; the first test shows one leaving the
  // list of those still waiting.
  await choose(page, '全部')
  const card = applications.locator('article', { hasText: '第23件' })
  await page.mouse.move(180, 500)
  // Each poll turns the wheel another 1000 pixels down over the list and counts again, until the
  // entry has been loaded.
  await expect.poll(() => page.mouse.wheel(0, 1000).then(() => card.count())).toBe(1)
  await card.click()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  await screen(page, '同意').getByRole('button', { name: '同意' }).click()
  await confirm(page, '确定要提交审批？')
  await succeeds(page, '提交成功！')
  // one answer has to do
  let asked = 0
  // asked is 0 for the first request, which goes through, and at least 1 for later ones, which are
  // never answered; a list that needed several requests to get back to this place would stall
  // here.
  await page.route(`**${family}GetApplys*`, (route) => (asked++ ? undefined : route.continue()))
  await page.goBack()
  await card.getByText('同意').waitFor()
})
