/*
 * Takes one check result through its whole life on three phones: the worker puts it right, the
 * manager turns it down, and a second round ends with approval. submitReport sends the starting
 * data straight to the server, while report carries each later step through its form, signature
 * and confirmation. The order of the steps matters, because each phone acts on what another has
 * just sent. At the end the checker's phone must show both rechecks in sequence.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { groups } from '../server/lib/organisation'
import { holder } from '../server/lib/persons'
import { signIn } from '../server/lib/testing'
import { addPhotos, confirm, openPage, phones, restart, screen, sendStep, sign, succeeds } from './phone'

const folder = '/pages/APPS/FUN_SecCheck/'
const family = '/and/Security/SecCheck/'
const found = '插座松脱'
const asked = '拆除私拉电线'
/**
 * The report names people by id. These ids must belong to the accounts that the phones sign in
 * with, or the tasks would not turn up in their lists.
 */
const idOf = (account: 'worker' | 'manager' | 'checker') => holder(groups[0]!, account).PersonnelId

/** A submitted report with one result that the worker has to put right and the manager rechecks. */
async function submitReport() {
  const checker = await signIn('checker')
  const { result: natures } = await checker(family + 'GetSecCheckPropTree')
  const result = {
    ClientId: 'C3',
    Result: found,
    CheckStatus: 2,
    StatusRemark: asked,
    RectEndDate: '2099-12-31 00:00:00',
    RectManager: idOf('worker'),
    ReChecker: idOf('manager'),
    Files: [],
    Records: [],
  }
  // The client ids C1, C2 and C3 mark the report, its item and the result, each nested in the one
  // before.
  const SecCheckJson = {
    ClientId: 'C1',
    OpType: 1,
    Signature: '[]',
    SecCheckPropIds: [natures[0].Id],
    StartDate: '2027-01-04 00:00:00',
    EndDate: '2027-01-04 00:00:00',
    ByCheck: '临时用电班组',
    CheckPersonIds: [idOf('checker')],
    CheckGroupIds: [idOf('checker')],
    Items: [{ ClientId: 'C2', SecCheckItemName: '临时用电', Results: [result] }],
    DeleteItems: [],
    DeleteResults: [],
    DeleteFiles: [],
    DeleteRecords: [],
  }
  const { message } = await checker(family + 'SaveSecCheck', { SecCheckJson })
  expect(message).toBe('')
}

/** Reports the next step of the result on show. */
async function report(
  page: Page,
  work: '整改' | '复检',
  text: string,
  fill?: (form: ReturnType<typeof screen>) => unknown,
) {
  // The kind of work builds each label: '整改' gives the button '整改回复', the form '整改报告' and the
  // question '确定要提交整改报告？'.
  await page.getByRole('button', { name: `${work}回复` }).click()
  const form = screen(page, `${work}报告`)
  await form.getByRole('textbox').fill(text)
  // Runs after the text is typed and before anything is sent, so a caller can still add to the
  // form or check it.
  await fill?.(form)
  await sendStep(form)
  await sign(page, `提交${work}报告`)
  await confirm(page, `确定要提交${work}报告？`)
  await succeeds(page, `提交${work}报告成功！`)
  await page.getByText(text).waitFor()
}

it('follows what a check found through a failed recheck to its end', async () => {
  await submitReport()
  const [worker, manager, checker] = await Promise.all([
    phones.startAs('worker'),
    phones.startAs('manager'),
    phones.startAs('checker'),
  ])
  const row = (page: Page) => screen(page, '检查整改').getByRole('article').filter({ hasText: asked })

  await openPage(worker, '/pages/index/all_Apps_Message/all_Apps_Message')
  await screen(worker, '全部应用消息').getByText('您有一条检查问题需要整改').first().click()
  await worker.getByText('临时用电班组').waitFor()
  await report(worker, '整改', '电线已拆除', async (form) => {
    await addPhotos(worker)
    // The restart comes in the middle of the form: photo, finding and demand have to be back
    // before the step is sent.
    await restart(worker)
    await form.getByRole('button', { name: '照片1', exact: true }).waitFor()
    await form.getByRole('heading', { name: found }).waitFor()
    await form.getByText(asked).waitFor()
  })

  await openPage(manager, folder + 'safetyCheck')
  await manager.getByRole('button', { name: '待我复检' }).click()
  await row(manager).click()
  await manager.getByRole('button', { name: '照片1' }).waitFor()
  // Nothing here presses '通过', and the recheck counts as failed. The second recheck below does
  // press it.
  await report(manager, '复检', '插座仍悬空', (form) => form.getByText('电线已拆除').waitFor())
  await manager.goBack()
  await row(manager).getByText('未通过').waitFor()

  await openPage(worker, folder + 'safetyCheck')
  await worker.getByRole('button', { name: '待我整改' }).click()
  await row(worker).click()
  await worker.getByText('插座仍悬空').waitFor()
  await report(worker, '整改', '插座已固定')
  // The manager's phone still shows its list after goBack, so the row is tapped without opening
  // the page again.
  await row(manager).click()
  await report(manager, '复检', '现场合格', (form) => form.getByRole('button', { name: '通过', exact: true }).click())
  await manager.goBack()
  await row(manager).getByText('整改完成').waitFor()

  await openPage(checker, folder + 'check/check', { query: { DataStatus: 3 } })
  await checker.getByRole('article').filter({ hasText: '临时用电班组' }).click()
  await checker.getByText('现场合格').waitFor()
  const shown = screen(checker, '检查报告').last()
  // The anchors match a whole text, so '未通过' is not also counted as '通过'. The order shows the
  // failed recheck first.
  expect(await shown.getByText(/^(未通过|通过)$/).allTextContents()).toEqual(['未通过', '通过'])
})
