/*
 * Plays photo reports through on simulated phones: a finding that passes from worker to manager to
 * checker, a reply and a photo that meet a broken connection, and a post that another user likes
 * and comments on. Bad reception is made with Playwright routes that abort requests or lose an
 * answer, and lifting the route brings the connection back. Roles that work together have a page
 * each and meet through the server alone, so the steps must run in the order written. Results are
 * read from the screens, and in the first test also from the server through a session outside the
 * browser.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  lacks,
  loseAnswer,
  openPage,
  phones,
  photo,
  pickDate,
  pickPerson,
  reportStep,
  screen,
  sendStep,
  sign,
  succeeds,
  type,
  typeInstead,
} from './phone'

const folder = '/pages/APPS/FUN_SecRandomSnap/'
const family = '/and/Security/RandomSnap/'

/** Takes a photo with the button of the application's home. */
async function takePhoto(page: Page) {
  // The wait starts before the click, since a chooser that opened earlier would be missed, and is
  // awaited after it, since nothing opens until then.
  const camera = page.waitForEvent('filechooser')
  // A role name also matches as part of a longer one, so the colon in the text narrows the choice
  // further.
  await page.getByRole('button', { name: '随手拍' }).filter({ hasText: ':' }).click()
  await (await camera).setFiles(photo)
}

/**
 * Shared by the replies of both roles. Without `passes` a recheck counts as failed, so the last
 * one adds it to close the finding.
 */
const signed = { signature: '回复', question: '确定要回复？' }

it('takes a snapshot without reception, sends it later, and follows it through a failed recheck', async () => {
  const [worker, manager, checker] = await Promise.all([
    phones.startAs('worker'),
    phones.startAs('manager'),
    phones.startAs('checker'),
  ])
  // This session runs outside the page, so the routes that block the page do not touch it.
  const server = await signIn('worker')

  await openPage(worker, folder + 'Patrol')
  const servers = /\/(uni|and)\//
  // Set after the page has opened, so that it cuts off the calls to the servers and not the
  // loading of the page.
  await worker.route(servers, (route) => route.abort())
  await takePhoto(worker)
  await worker.getByText('重新上传').waitFor()
  await typeInstead(worker, '单元', '三号门卫室')
  await type(worker, '情况说明', '灭火器压力不足')
  await worker.getByRole('button', { name: '保存' }).click()
  await confirm(worker, '有照片上传失败，请重试！')

  // the phone ends the app before there is reception again
  await worker.unroute(servers)
  // No call got through so far, so the text that comes back after this reload was kept on the
  // phone.
  await worker.reload()
  await worker.getByText('灭火器压力不足').waitFor()
  await worker.getByRole('button', { name: '保存' }).click()
  await succeeds(worker, '操作成功！')
  await pickDate(worker, '要求整改日期')
  // The form reaches localStorage some time after the input. Reloading before the date is in there
  // would lose it, and it is not picked a second time below.
  await worker.waitForFunction(() => localStorage.openForms?.includes('RectEndDate'))
  await worker.reload()
  await worker.getByText('灭火器压力不足').waitFor()
  await pickPerson(worker, '整改负责人', '陈志远')
  await pickPerson(worker, '复检负责人', '林晓燕')
  await worker.getByRole('button', { name: '提交' }).click()
  await confirm(worker, '提交后不可修改，确定要提交？')
  await succeeds(worker, '操作成功！')
  const { result } = await server(family + 'GetMyRandomSnaps', { Keywords: '三号门卫室' })
  // An array must match in length too: one record for this place, though it was saved and then
  // submitted, and one file in it, whatever its fields.
  expect(result.PagingData).toMatchObject([{ DataStatus: 1, RectStatus: 1, Files: [{}] }])

  await openPage(manager, folder + 'MyRectification/MyRectification')
  await manager.getByText('三号门卫室').click()
  await reportStep(manager, '整改', '已充装', signed)
  await openPage(checker, folder + 'MyRecheck/MyRecheck')
  await checker.getByText('三号门卫室').click()
  await reportStep(checker, '复检', '压力仍不足', signed)
  // The record was opened before the recheck, so the manager returns to the list and opens it
  // again to read the checker's words.
  await manager.goBack()
  await manager.getByText('三号门卫室').click()
  await manager.getByText('压力仍不足').waitFor()
  await reportStep(manager, '整改', '已更换新瓶', signed)
  await checker.goBack()
  await checker.getByText('三号门卫室').click()
  await reportStep(checker, '复检', '压力正常', { ...signed, passes: true })
  await checker.goBack()
  await screen(checker, '我的复检').getByText('已完成整改').waitFor()
})

it('shows in the list, too, what a reply has come to whose answer got lost', async () => {
  const page = await phones.startAs('checker')
  await openPage(page, folder + 'MyRectification/MyRectification')
  // A locator searches anew at each use, so this one both opens the finding and later tells that
  // it has left the list.
  const finding = screen(page, '我的整改').getByRole('article').filter({ hasText: '一只废油桶未贴标签' })
  await finding.click()
  await page.getByRole('button', { name: '整改回复' }).click()
  await page.getByPlaceholder('请输入整改内容').fill('已贴标签')
  // Meets the first request alone; a later one would get its answer.
  await page.route('**/AddRect*', loseAnswer, { times: 1 })
  await sendStep(screen(page, '填写整改回复'))
  await sign(page, '回复')
  await confirm(page, '确定要回复？')
  // Cancelling leaves the reply unsettled: the phone was told of a failure, while the server may
  // have stored it.
  await page.getByRole('dialog').filter({ hasText: '网络请求失败！' }).getByRole('button', { name: '取消' }).click()
  await page.goBack()
  await confirm(page, '上一次保存可能已成功')
  await page.getByText('已贴标签').waitFor()
  await page.goBack()
  // The list has to drop the finding although the phone got no answer to the reply itself.
  await finding.waitFor({ state: 'detached' })
})

it('brings a photo to the server that was taken without reception, once the user is back on its page', async () => {
  const page = await phones.startAs('worker')
  await openPage(page, folder + 'Patrol')
  await page.route('**/UploadTemplateFile*', (route) => route.abort('connectionreset'), { times: 1 })
  await takePhoto(page)
  await page.getByText('重新上传').waitFor()
  await type(page, '情况说明', '灭火器压力不足')
  // No step presses the button to upload again, so its going away is the sign that the app has
  // repeated the upload by itself.
  await page.getByText('重新上传').waitFor({ state: 'detached' })
})

it('posts a photo, which others like and talk about until it is deleted', async () => {
  const [page, reader] = await Promise.all([phones.startAs('worker'), phones.startAs('checker')])
  const feed = '/pages/index/simple_click/environment_check/snapshot/ssp/ssp'
  await openPage(page, feed)
  await page.getByRole('button', { name: '发布' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await lacks(page, '请上传图片！')
  await addPhotos(page)
  await type(page, '标题', '新叉车到了')
  await type(page, '感想和心情', '刹车很灵')
  await page.getByRole('button', { name: '保存' }).click()
  await confirm(page, '确定要提交吗？')
  await succeeds(page, '提交成功！')
  // `first()` comes before the filter, so the new post must stand at the top of the list. The
  // other way round it could stand anywhere.
  const own = screen(page, '随手拍').getByRole('article').first().filter({ hasText: '新叉车到了' })
  await own.waitFor()

  await openPage(reader, feed)
  const post = screen(reader, '随手拍').getByRole('article').filter({ hasText: '新叉车到了' })
  const like = post.getByRole('button', { name: '赞' })
  await reader.route('**/LikeSnapshot*', (route) => route.abort())
  await like.click()
  await confirm(reader, '网络请求失败！')
  // Read once, without waiting: by the time the message is confirmed, the failed like must no
  // longer count.
  expect(await like.textContent()).toBe('0')
  await reader.unroute('**/LikeSnapshot*')

  await post.getByRole('button', { name: '新叉车到了' }).click()
  await reader.getByRole('button', { name: '赞 0' }).click()
  await reader.getByPlaceholder('添加评论...').fill('在哪个库？')
  await reader.getByRole('button', { name: '评论' }).click()
  await reader.getByText('林晓燕: 在哪个库？').waitFor()
  await reader.goBack()
  // Polled, because `textContent` gives what stands there at that moment and the list may take up
  // the like from the detail page a little later.
  await expect.poll(() => like.textContent()).toBe('1')

  await own.getByRole('button', { name: '新叉车到了' }).click()
  await page.getByText('在哪个库？').waitFor()
  await page.getByRole('button', { name: '删除' }).click()
  await confirm(page, '确定要删除？')
  await own.waitFor({ state: 'detached' })
})
