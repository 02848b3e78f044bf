/*
 * Drives the document screens in a browser page and checks the result a second way, by asking the
 * server directly or by counting what the page holds. The first test makes, fills and empties a
 * folder while single answers are dropped; its steps build on each other, so their order matters.
 * The second picks two files from different spaces for a job report, and the third taps one
 * document twice while its preview is held back. The helpers on top only press through the dialogs
 * and leave it to the caller to wait for the outcome.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import { arrived, confirm, loseAnswer, openPage, phones, photo, screen, succeeds } from './phone'
import type { Page } from 'playwright-core'

const add = async (page: Page, way: string) => {
  await page.getByRole('button', { name: '新增' }).click()
  await page.getByRole('dialog').getByRole('button', { name: way }).click()
}
const fromAlbum = async (page: Page, file: string) => {
  // The wait begins before the taps that open the chooser and is awaited after them. Started
  // later, it could miss the event and hang until the timeout.
  const album = page.waitForEvent('filechooser')
  await add(page, '从相册选择')
  await (await album).setFiles(file)
}
const answer = async (page: Page, text: string) => {
  await page.getByRole('dialog').getByRole('textbox').fill(text)
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
}
const act = async (page: Page, name: string, action: string) => {
  // hasText matches a part of the row's text, so the name given has to single out one row. With
  // two matches the click below fails instead of taking the first.
  const row = page.locator('.stored').filter({ hasText: name })
  await row.getByRole('button', { name: /操作$/ }).click()
  await page.getByRole('dialog').getByRole('button', { name: action }).click()
}

it('keeps files in folders, also from a line that breaks', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('worker')]
  await page.getByRole('button', { name: '文档', exact: true }).click()
  await page.getByRole('button', { name: '全员共享工作空间' }).click()
  const space = screen(page, '文档空间')
  // a folder is there although its answer got lost, and one that left must not hide the next one
  await page.route('**/AddFolder*', loseAnswer, { times: 1 })
  await add(page, '新建文件夹')
  await answer(page, '临时')
  await confirm(page, '网络请求失败！')
  // The route is gone after one request, so the same deletion asked for again gets its real
  // answer.
  await page.route('**/DeleteFolder*', loseAnswer, { times: 1 })
  await act(page, '临时', '删除')
  await answer(page, '')
  await confirm(page, '网络请求失败！')
  await act(page, '临时', '删除')
  await answer(page, '')
  await add(page, '新建文件夹')
  // The name holds markup, a slash and a hash. The button is looked up by the same characters, so
  // it is found only if the name is shown as plain text.
  await answer(page, '验收 <b>资料</b> / 2#')
  await space.getByRole('button', { name: '验收 <b>资料</b> / 2#' }).click()

  // what goes on when the line is back must not lie there twice
  await page.route('**/AddFiles*', loseAnswer, { times: 1 })
  await fromAlbum(page, photo)
  await space.getByText('上传中断').waitFor()
  // Going offline and back makes the browser announce the connection again. No button is pressed,
  // so the upload has to resume by itself.
  await page.context().setOffline(true)
  await page.context().setOffline(false)

  await page.route('**/CopyFile*', loseAnswer, { times: 1 })
  // This also checks the upload: if the file lay there twice, two rows would match and the click
  // would fail.
  await act(page, 'icon-192.png', '复制')
  await page.getByRole('radio', { name: '待归档' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await confirm(page, '网络请求失败！')
  await page.getByRole('button', { name: '确定' }).click()
  await succeeds(page, '复制文件成功！')

  // the last name counts, also where it is the one whose answer got lost
  await page.route('**/FileRename*', loseAnswer, { times: 1 })
  // The names run 厂区总图 (answer lost), 平面图, 厂区总图. After the first, the row still goes by
  // icon-192.png. The third equals the first, so dropping it as a mere repeat would leave 平面图 in
  // place.
  await act(page, 'icon-192.png', '重命名')
  await answer(page, '厂区总图')
  await confirm(page, '网络请求失败！')
  await act(page, 'icon-192.png', '重命名')
  await answer(page, '平面图')
  await act(page, '平面图.png', '重命名')
  await answer(page, '厂区总图')
  await act(page, '厂区总图.png', '移动')
  await page.getByRole('radio', { name: '待归档' }).click()
  await page.getByRole('button', { name: '确定' }).click()
  await succeeds(page, '移动文件成功！')
  await space.getByText('暂无数据').waitFor()

  // Asks as the worker, past the page, so the files must also be found by somebody other than the
  // manager who put them there.
  const find = async (KeyWords: string) =>
    (await other('/uni/File/SelectFiles', { FileInModule: 4, KeyWords })).result.PagingData
  expect(await find('厂区总图')).toMatchObject([{ FileName: '厂区总图.png', CreatePersonName: '陈志远' }])
  // The original has become 厂区总图.png by now, so the one hit is the copy. A copy made twice by the
  // repeated request would give two.
  expect(await find('icon-192')).toHaveLength(1)
})

it('gives attachments the files of the document spaces', async () => {
  const [page, other] = [await phones.startAs('checker'), await signIn('checker')]
  await openPage(page, '/pages/index/job_report/add_job_report/add_job_report')
  await page.getByRole('button', { name: '添加照片' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '文件库' }).click()
  const picker = screen(page, '选择文档')
  await picker.getByRole('button', { name: '全员共享工作空间' }).click()
  await picker.getByRole('button', { name: '公司制度' }).click()
  await picker.getByRole('button', { name: '安全生产责任制.pdf' }).click()
  // The first pick has to outlast the change to another space, as the count of 2 below shows.
  await picker.getByRole('button', { name: '文档', exact: true }).click()
  await picker.getByRole('button', { name: '设限空间' }).click()
  await picker.getByRole('button', { name: '第三方审计' }).click()
  await picker.getByRole('button', { name: '审核不符合项清单.xlsx' }).click()
  await page.evaluate(() => history.back())
  await picker.getByRole('button', { name: '第三方审计' }).waitFor()
  await picker.getByText('已选2/').waitFor()
  await picker.getByRole('button', { name: '确定' }).click()
  await page.getByText('审核不符合项清单.xlsx').waitFor()
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await succeeds(page, '保存工作汇报成功！')
  // The call names no report, so the server session has to belong to the same account as the page.
  const { result } = await other('/uni/Routine/WorkReport/GetEditDetail')
  expect(result.Files.map(({ FileName }: { FileName: string }) => FileName)).toEqual([
    '安全生产责任制.pdf',
    '审核不符合项清单.xlsx',
  ])
})

it('opens a document once for two taps on a slow line', async () => {
  const page = await phones.startAs('manager')
  // Each preview is held for 200 ms and the taps come about 100 ms apart, so the second tap falls
  // before the first answer.
  await page.route('**/GetPdfPreview*', async (route) => {
    await page.waitForTimeout(200)
    await route.continue()
  })
  const library = '/pages/index/simple_click/environment_check/document/knowledge_library/knowledge_library'
  await openPage(page, library)
  await page.getByText('制度文件').waitFor()
  await arrived(page)
  // The place is read once and both taps go to bare coordinates. A click through the locator would
  // first wait for the button to be free, which an opening document may prevent.
  const { x, y } = (await page.getByRole('button', { name: '.pdf' }).first().boundingBox())!
  for (let tap = 0; tap < 2; tap++) {
    await page.touchscreen.tap(x + 20, y + 20)
    await page.waitForTimeout(100)
  }
  const countFrames = () => page.locator('iframe').count()
  await expect.poll(countFrames, { timeout: 10_000 }).toBeGreaterThan(0)
  // The poll ends with the first frame. A second one, itself delayed by 200 ms, gets this time to
  // appear before the count is taken.
  await page.waitForTimeout(500)
  expect(await countFrames()).toBe(1)
})
