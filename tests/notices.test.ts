/*
 * Follows a notice from writing to deletion between the manager's and the worker's pages, and
 * shows an article whose text tries to run scripts. In the first test, answers are lost on
 * publishing and deleting, and the text itself is lost on its first reading. Its title is what
 * both pages search for, and the steps depend on the notice standing first in the list.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  lacks,
  line,
  loseAnswer,
  openPage,
  phones,
  pickPerson,
  screen,
  succeeds,
  type,
} from './phone'

const folder = '/pages/index/simple_click/environment_check/'

it('brings a notice to those whom it is for, and tells who has read it', async () => {
  const [manager, worker] = await Promise.all([phones.startAs('manager'), phones.startAs('worker')])
  const list = screen(manager, '公告')
  const title = '本周五消防演练'

  await manager.getByRole('button', { name: '公告' }).first().click()
  await list.getByRole('button', { name: '新增' }).click()
  await type(manager, '标题', title)
  // Two clicks put the switch back to where it stood, so the notice is published with the setting
  // it began with.
  await manager.getByRole('switch').dblclick()
  await manager.getByPlaceholder('请输入通知内容').fill('14:00警报响起后，请到南门集合点报到。')
  await addPhotos(manager)
  await line(manager, '分类').click()
  const classes = screen(manager, '通知分类')
  await classes.getByText('安全通知').click()
  await classes.getByRole('button', { name: '确定' }).click()
  await pickPerson(manager, '接收人', '王建国')
  const publish = manager.getByRole('button', { name: '发布', exact: true })
  // Pressed too early on purpose: without a publisher the form has to name the gap instead of
  // asking for confirmation.
  await publish.click()
  await lacks(manager, '请输入发布人')
  await type(manager, '发布人', '安全环保部')
  await manager.route('**/AddGroupNotice*', loseAnswer, { times: 1 })
  await publish.click()
  await confirm(manager, '确定要发布吗？')
  await confirm(manager, '网络请求失败！')
  // whoever leaves after a lost answer finds it in the list
  await manager.goBack()
  await confirm(manager, '上一次保存可能已成功')

  const cards = list.getByRole('article')
  await cards.first().getByText(title).waitFor()
  await cards.first().getByRole('button', { name: '浏览 0' }).click()
  const readers = screen(manager, '浏览列表')
  await readers.getByText('未读人员').waitFor()
  let reminders = 0
  // Number turns the match into 1 or 0, so only reminders are added up.
  manager.on('request', (request) => (reminders += Number(request.url().includes('/RemindView'))))
  // the first tap of a double tap is answered before the second comes
  await readers.getByRole('button', { name: '一键提醒' }).evaluate(async (button: HTMLElement) => {
    button.click()
    await new Promise((end) => setTimeout(end, 150))
    button.click()
  })
  await succeeds(manager, '提醒成功~')
  expect(reminders).toBe(1)

  await openPage(worker, folder + 'inform/xtxx/xtxx')
  await worker.getByText(`陈志远提醒您阅读公告“${title}”。`).waitFor()
  await openPage(worker, folder + 'inform/gglb/gglb')
  // Looked up anew at each use: the mark has to be there at first and after the failed reading,
  // and be gone after the real one.
  const unread = screen(worker, '公告').getByRole('article').filter({ hasText: title }).getByText('未读')
  await unread.waitFor()
  // one whose text gets lost on the way has not been read
  const text = '**/GetGroupNotice?*'
  await worker.route(text, (route) => route.abort())
  await worker.getByText(title).last().click()
  await worker.getByRole('button', { name: '重试' }).waitFor()
  await worker.goBack()
  await unread.waitFor()
  await worker.unroute(text)
  await worker.getByText(title).last().click()
  const notice = screen(worker, '通知详情')
  await notice.getByText('附件 (1)').waitFor()
  // The new notice stands first, so there is none before it, and the next one is 台风红色预警, which
  // moves up to first place after the deletion.
  expect(await notice.getByRole('button', { name: '上一篇' }).isDisabled()).toBe(true)
  await notice.getByRole('button', { name: '下一篇' }).click()
  await notice.getByText('台风红色预警').waitFor()
  await worker.goBack()
  expect(await unread.count()).toBe(0)

  await manager.goBack()
  // The manager's card still shows the count of 0 from before, but the list behind it has to name
  // the reader.
  await cards.first().getByRole('button', { name: '浏览 0' }).click()
  await readers.getByRole('tab', { name: '已读' }).click()
  await readers.getByText('王建国').waitFor()
  await manager.goBack()

  await cards.first().click()
  // a deletion whose answer got lost is done when it is asked for again
  await manager.route('**/DeleteGroupNotice*', loseAnswer, { times: 1 })
  // The first pass loses its answer and expects the error. The second has an empty message, so no
  // such dialog is awaited and the deletion has to report success.
  for (const message of ['网络请求失败！', '']) {
    await screen(manager, '通知详情').getByRole('button', { name: '更多操作' }).click()
    await manager.getByRole('menuitem', { name: '删除' }).click()
    await confirm(manager, '确定要删除吗？')
    if (message) await confirm(manager, message)
  }
  await succeeds(manager, '删除成功！')
  await cards.first().getByText('台风红色预警').waitFor()
})

it('shows what an article says, and runs nothing of it', async () => {
  const page = await phones.startAs('worker')
  // The text tries four ways to run code: a script tag, a failing image, a javascript link and a
  // frame. Each would change the title to 'taken', so one comparison covers them all.
  await page.route('**/sample/articles/**/text*', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<p>先通风，再检测。</p>
        <script>document.title = 'taken'</script><img src="/none.png" onerror="document.title = 'taken'">
        <a href="javascript:document.title = 'taken'">更多</a><iframe srcdoc="<script>top.document.title = 'taken'</script>"></iframe>`,
    }),
  )
  const title = await page.title()
  await page.getByRole('button', { name: '解读' }).click()
  await page.getByText('重大危险源的分级与包保责任人').click()
  const article = screen(page, '重大危险源的分级与包保责任人')
  await article.getByText('先通风，再检测。').waitFor()
  await article.getByText('更多').click()
  // Gives the image time to fail and the link time to act. The title compared at once might be too
  // early to show it.
  await page.waitForTimeout(300)
  expect(await page.title()).toBe(title)

  const worker = await signIn('worker')
  const { result } = await worker('/and/Case/GetCases', { KeyWords: '包保责任人' })
  // A fixed number ties this line to the server's data: whoever changes the count of this article
  // there has to change it here.
  expect(result.PagingData[0].ReadCount).toBe(270)
})
