/*
 * Checks that photos reach the server once and whole when a connection breaks, when one photo
 * replaces another and when a user tries to interfere with an upload. Two pictures of different
 * width stand for different photos, so the widths on show tell which arrived, how often and in
 * what order. Broken connections come in two kinds: a request that never gets to the server, and
 * one that is carried out while its answer is lost. The last walk only opens and closes the
 * full-screen view.
 */
import { copyFileSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import type { Locator } from 'playwright-core'
import { expect, it } from 'vitest'
import {
  addPhotos,
  confirm,
  home,
  loseAnswer,
  openPage,
  phones,
  photo,
  pickDate,
  screen,
  sendStep,
  succeeds,
} from './phone'

/**
 * It must differ in width from `photo`, 512 against 192 pixels, as `shown` has nothing else to
 * tell the two apart.
 */
const large = 'public/icon-512.png'

/** The photos that a part of a page shows, told apart by their width. */
const shown = (part: Locator) =>
  expect.poll(async () => {
    const photos = part.getByRole('button', { name: /^照片/ })
    // The count comes first because scrolling to the last of no photos would wait for one to
    // appear instead of giving an empty list to compare.
    if (await photos.count()) await photos.last().scrollIntoViewIfNeeded()
    return photos.locator('img').evaluateAll((images: HTMLImageElement[]) => images.map((image) => image.naturalWidth))
  })

it('keeps the photos of a feedback whose upload broke off, and sends all of them the next time', async () => {
  const [worker, manager] = await Promise.all([phones.startAs('worker'), phones.startAs('manager')])
  const affairs = '/pages/index/affairs/my_responsible/my_responsible'
  const affair = { hasText: '甲醇储罐区可燃气体报警器年度校验' }

  await openPage(worker, affairs, { query: { range: 3 } })
  await worker.getByRole('article').filter(affair).click()
  await worker.getByRole('button', { name: '工作反馈' }).click()
  const form = screen(worker, '进度反馈')
  await form.getByPlaceholder('请输入进度说明').fill('已校验两台。')
  await pickDate(worker, '反馈日期')
  await addPhotos(worker, photo, large)
  await form.getByText('上传附件 (2)').waitFor()

  // Aborted before it leaves the phone, so the server knows nothing of this feedback. The second
  // attempt has to bring the text and both photos.
  await worker.route('**/AddProFeedback*', (route) => route.abort('connectionreset'), { times: 1 })
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(worker, '确定要提交进度反馈？')
  await confirm(worker, '网络请求失败！')
  await form.getByText('上传附件 (2)').waitFor()
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(worker, '确定要提交进度反馈？')
  await succeeds(worker, '反馈成功！')

  await openPage(manager, affairs, { query: { range: 1 } })
  await manager.getByRole('article').filter(affair).click()
  await manager.getByRole('tab', { name: '进度反馈' }).click()
  const entry = manager.getByRole('article').filter({ hasText: '已校验两台。' })
  // Seen from another user's phone, so the widths come from what the server has and not from the
  // worker's form.
  await shown(entry).toEqual([192, 512])
})

it('sends each photo of a draft once, also when the connection breaks after a save', async () => {
  const page = await phones.startAs('checker')
  const openDraft = () => openPage(page, '/pages/index/job_report/add_job_report/add_job_report')
  const draft = screen(page, '编辑工作汇报')
  const save = draft.getByRole('button', { name: '保存', exact: true })
  await openDraft()
  await draft.waitFor()

  await addPhotos(page, photo)
  // Matches adding as well as updating a report, whichever the first save uses. The server keeps
  // that save, photo included, though the phone reports a failure.
  await page.route(/(Add|Update)WorkReport/, loseAnswer, { times: 1 })
  await save.click()
  await confirm(page, '网络请求失败！')
  await save.click()
  await succeeds(page, '保存工作汇报成功！')
  await addPhotos(page, large)
  await save.click()
  await succeeds(page, '保存工作汇报成功！')

  await page.reload()
  // openPage calls a function that the app puts on the window, so the app must be up again after
  // the reload.
  await home(page).waitFor()
  await openDraft()
  // A photo sent again by the second or third save would show up as another 192, for example [192,
  // 192, 512].
  await shown(draft).toEqual([192, 512])
})

it('keeps a photo taken in place of one that an unanswered save had sent, where the phone calls both the same', async () => {
  const page = await phones.startAs('worker')
  await openPage(page, '/pages/APPS/FUN_SecRandomSnap/patrolCheck/checkDetail/checkDetail')
  const draft = screen(page, '随手拍')
  const save = draft.getByRole('button', { name: '保存' })
  await addPhotos(page, photo)
  await page.route('**/SaveRandomSnap*', loseAnswer, { times: 1 })
  await save.click()
  await confirm(page, '网络请求失败！')

  await draft.getByRole('button', { name: '删除照片' }).click()
  await confirm(page, '确定要删除图片？')
  // A fresh folder lets the copy have the very file name of the first photo while its content is
  // the large picture. An app that knew photos by name alone would take it for the one already
  // sent.
  const namesake = join(mkdtempSync(join(tmpdir(), 'photos-')), basename(photo))
  copyFileSync(large, namesake)
  await addPhotos(page, namesake)
  await save.click()
  await succeeds(page, '操作成功！')
  await shown(draft).toEqual([512])
})

it('sends the verdict that was agreed to, which nobody changes while its photos go up unless he stops them', async () => {
  const page = await phones.startAs('checker')
  await openPage(page, '/pages/APPS/FUN_SecHiddenDangersCheck/MyRecheck/MyRecheck')
  await page.getByRole('article').first().click()
  await page.getByRole('button', { name: '复检回复' }).click()
  const form = screen(page, '填写复检回复')
  await form.getByRole('textbox').fill('仍有渗漏')
  // A gate for the uploads: they are held until arrive() is called, and pass freely from then on.
  // The promise runs its function at once, so `arrive` is the real one before any upload begins.
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/UploadTemplateFile*', (route) => arrived.then(() => route.continue()))
  await addPhotos(page)
  const submit = async () => {
    await sendStep(form)
    await confirm(page, '确定要提交复检回复？')
  }
  await submit()
  await page.getByText('请稍后...').waitFor()
  // The tap goes to a point on the screen because click() would wait for the button to become
  // reachable. Here the tap has to land on whatever lies over it while the photos go up.
  const { x, y } = (await form.getByRole('button', { name: '通过', exact: true }).boundingBox())!
  await page.touchscreen.tap(x + 9, y + 9)
  const stop = page.getByRole('button', { name: '停止提交' })
  await page.goBack()
  await stop.click()

  await submit()
  await page.getByText('请稍后...').waitFor()
  await page.goBack()
  await stop.waitFor()
  // once they are there nobody is offered to stop what is on its way
  await page.route('**/ReCheckRect*', (route) => stop.waitFor({ state: 'detached' }).then(() => route.continue()))
  // Listens before the gate opens, otherwise the request could be gone before anyone waits for it.
  const sent = page.waitForRequest('**/ReCheckRect*')
  arrive()
  // The tap on 通过 during the first attempt must have changed nothing: the verdict is still the
  // failing one that was agreed to.
  expect((await sent).postData()).toContain('IsPass=false')
  await succeeds(page, '回复成功！')
})

it('closes a picture that fills the screen also without a finger', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/my/my_feedback/my_feedback')
  await addPhotos(page)
  const picture = page.locator('.van-image-preview')
  for (const close of [() => picture.click(), () => page.keyboard.press('Escape')]) {
    await page.getByRole('button', { name: '照片1', exact: true }).click()
    await picture.waitFor()
    await close()
    // The old picture has to be gone before the next round, or its wait for an open picture would
    // be met by the one just closing.
    await picture.waitFor({ state: 'detached' })
  }
})
