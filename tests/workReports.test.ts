/*
 * Follows work reports from draft to review and tests what becomes of a draft when the week
 * changes, the line is dead or another phone interferes. Pages act as the user's phone, while
 * sessions from `signIn` call the server directly, either to play a second phone or to read what
 * was really stored. The server is asked for the draft without an id, so it goes by the signed-in
 * user, and both sides must sign in with the same role.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import { addPhotos, confirm, openPage, phones, pickPerson, screen, succeeds, type } from './phone'

it('takes a daily report from its draft to its review, once a day', async () => {
  const [worker, manager] = await Promise.all([phones.startAs('worker'), phones.startAs('manager')])
  const text = '巡检一车间，更换两处密封垫。'
  const list = screen(worker, '工作汇报')

  await worker.getByRole('button', { name: '工作汇报' }).click()
  await list.getByRole('button', { name: '新增' }).click()
  await type(worker, '完成的工作', text)
  await pickPerson(worker, '对谁可见', '陈志远')
  await addPhotos(worker)
  await worker.getByRole('button', { name: '保存', exact: true }).click()
  await succeeds(worker, '保存工作汇报成功！')
  await worker.goBack()

  // The same button that began the report must now open the saved draft, with its text and its one
  // photo.
  await list.getByRole('button', { name: '新增' }).click()
  const draft = screen(worker, '编辑工作汇报')
  await draft.getByText(text).waitFor()
  await draft.getByText('上传附件 (1/20)').waitFor()
  await draft.getByRole('button', { name: '提交' }).click()
  await confirm(worker, '确定要提交工作汇报？')
  await succeeds(worker, '提交工作汇报成功！')
  await list.getByText(text).waitFor()

  // The draft has been submitted, so this begins a second report for the same day, which the
  // server must refuse on submission.
  await list.getByRole('button', { name: '新增' }).click()
  await type(worker, '完成的工作', '又一份日报')
  await pickPerson(worker, '对谁可见', '陈志远')
  await worker.getByRole('button', { name: '提交' }).click()
  await confirm(worker, '确定要提交工作汇报？')
  await confirm(worker, '操作失败，今日已提交过日报')
  await worker.goBack()
  // The refused report is still unsaved, so leaving the editor has to ask first.
  await confirm(worker, '尚未保存，是否退出?')

  await manager.getByRole('button', { name: '工作汇报' }).click()
  await manager.getByText(text).click()
  const report = screen(manager, '工作汇报详情')
  await report.getByRole('heading', { name: '王建国' }).waitFor()
  await report.getByText('附件 (1)').waitFor()
  await report.getByRole('button', { name: '评阅' }).click()
  await manager.getByPlaceholder('请输入评阅内容').fill('密封垫型号请记入台账。')
  await manager.getByRole('button', { name: '确定' }).click()
  await confirm(manager, '确定要评阅工作汇报？')
  await succeeds(manager, '评阅工作汇报成功！')
  await report.getByText('评阅(1)').waitFor()

  // The worker opens the report from the list to find the manager's review in it.
  await list.getByText(text).click()
  await screen(worker, '工作汇报详情').getByText('密封垫型号请记入台账。').waitFor()
})

const family = '/uni/Routine/WorkReport/'
const editor = '/pages/index/job_report/add_job_report/add_job_report'

it('is about the week in which it is sent, also where it was begun in the one before', async () => {
  const [page, other] = [await phones.startAs('admin'), await signIn('admin')]
  // A Sunday, ten minutes before its week ends, as weeks run here from Monday to Sunday. The clock
  // is fixed in the page alone; the server keeps its own time.
  await page.clock.setFixedTime('2027-01-10T23:50')
  await openPage(page, editor)
  await page.getByText('周报', { exact: true }).click()
  await page.getByText('2027-01-04 ~ 2027-01-10').waitFor()
  await type(page, '本周完成的工作', '年度安全培训。')
  // The reload below would lose the text if it came before the form was kept in localStorage.
  await page.waitForFunction(() => localStorage.openForms?.includes('年度安全培训'))

  // Monday morning: the text is restored, but the period must move on from 4 to 10 January to 11
  // to 17 January.
  await page.clock.setFixedTime('2027-01-11T08:00')
  await page.reload()
  await page.getByText('2027-01-11 ~ 2027-01-17').waitFor()
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await succeeds(page, '保存工作汇报成功！')
  // Asks the server, since the new week must be what was saved and not just what the page shows.
  const { result } = await other(family + 'GetEditDetail')
  expect(result.Date).toEqual({ StartDate: '2027-01-11', EndDate: '2027-01-17' })
})

it('loses no text to a dead line or to another phone', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('manager')]
  // Fetches anew at each call, so it shows the server's state at that moment.
  const draft = async () => (await other(family + 'GetEditDetail')).result
  const save = () => page.getByRole('button', { name: '保存', exact: true })

  await openPage(page, editor)
  await page.getByText('周报', { exact: true }).click()
  await type(page, '本周完成的工作', '盘点备件库。')
  // Opens the offer to copy the last report and declines it; the text typed before must survive,
  // as the check of `Summarize` shows.
  await page.getByRole('button', { name: '复制上篇' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await addPhotos(page)
  await save().click()
  await succeeds(page, '保存工作汇报成功！')
  // Keeps the id apart for the deletion, and the rest to compare the file name with later.
  const { WorkReportId, ...saved } = await draft()
  expect(saved.Summarize).toBe('盘点备件库。')

  // The draft disappears while the page still edits it. The next save must store it again with the
  // same text and photo instead of failing on an id that is gone.
  await other(family + 'DeleteWorkReport', { WorkReportId })
  await save().click()
  await succeeds(page, '保存工作汇报成功！')
  expect(await draft()).toMatchObject({ Summarize: '盘点备件库。', Files: [{ FileName: saved.Files[0].FileName }] })
  await page.goBack()

  await page.context().setOffline(true)
  await openPage(page, editor)
  await page.getByText('网络请求失败！').waitFor()
  // With no answer from the server, the editor cannot know whether a draft exists. It must offer
  // no save button, or an empty form could replace the stored text.
  expect(await save().count()).toBe(0)
})

it('mixes no report with the draft that another phone has saved since', async () => {
  const [page, other] = [await phones.startAs('checker'), await signIn('checker')]
  const draft = async () => (await other(family + 'GetEditDetail')).result
  // `Date` is the draft's period and hides the global of that name in this test. It is kept for
  // the other phone's draft, and the old draft is deleted so that the page begins without one.
  const { WorkReportId, Date } = await draft()
  await other(family + 'DeleteWorkReport', { WorkReportId })
  await openPage(page, editor)
  await type(page, '完成的工作', '更换垫片。')
  await pickPerson(page, '对谁可见', '陈志远')

  const words = { ReportType: 0, Date, Summarize: '巡检罐区。', Plan: '明天复查。', Record: '' }
  // `Submit: false` leaves this as a draft. It is stored after the page has opened, so the page
  // does not know of it.
  await other(family + 'AddWorkReport', { AddJson: { Submit: false, ...words, Cost: null, Projects: [], Persons: [] } })
  await page.getByRole('button', { name: '保存', exact: true }).click()
  // Cancelling leaves both as they are: the other draft on the server and this text in the editor,
  // from where it is submitted next.
  await page.getByRole('dialog').filter({ hasText: '已有另一份草稿' }).getByRole('button', { name: '取消' }).click()
  await page.getByRole('button', { name: '提交' }).click()
  await confirm(page, '确定要提交工作汇报？')
  await succeeds(page, '提交工作汇报成功！')

  // Takes the first entry of a page of one, which has to be the report just submitted.
  const { PagingData } = (await other(family + 'GetWorkReports', { Range: 1, PageIndex: 1, PageSize: 1 })).result
  const { result } = await other(family + 'GetDetail', { WorkReportId: PagingData[0].WorkReportId })
  // No plan was typed here, so it reads "无". The other draft's "明天复查。" would mean that the two
  // were mixed.
  expect(result).toMatchObject({ Summarize: '更换垫片。', Plan: '无' })
  // The submission must also leave the other phone's draft in place, unchanged.
  expect(await draft()).toMatchObject({ Summarize: '巡检罐区。', Plan: '明天复查。' })
})
