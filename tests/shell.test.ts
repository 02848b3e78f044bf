/*
 * Tries what the app's pages have in common: signing in and out, the way back, focus, double taps,
 * and starting or reading when answers are late, wrong or absent. Routes hold back, change or
 * abort requests, so that a test decides when the page gets what it waits for. Others cut the
 * connection or let the service worker answer, and one serves a changed copy of the built app from
 * a server of its own. Within a test, each step starts from the page that the one before has left.
 */
import { cp, rename, rm, writeFile } from 'node:fs/promises'
import type { Locator, Route } from 'playwright-core'
import { expect, it, onTestFinished } from 'vitest'
import { startServer } from '../server/main'
import {
  confirm,
  home,
  line,
  openPage,
  phones,
  pickDate,
  screen,
  signIn,
  signOut,
  succeeds,
  tapTwice,
  type,
} from './phone'

it('signs in with the right password only, and forgets everything at sign-out', async () => {
  const page = await phones.open()
  await signIn(page, 'manager', 'wrong')
  await confirm(page, '账号或密码错误！')
  await signIn(page)
  await home(page).waitFor()

  await signOut(page)
  await page.getByPlaceholder('账号').waitFor()
  expect(await page.getByPlaceholder('账号').inputValue()).toBe('manager')
  // `??` reads the second entry only if the first is null, so a null here means that both are
  // gone. The account's name, checked above, may stay.
  expect(await page.evaluate(() => localStorage.getItem('Token') ?? localStorage.getItem('infos'))).toBeNull()
})

it('goes back page by page with the phone’s key, and starts at the entry page after a reload', async () => {
  const page = await phones.startAs('manager')
  await home(page).click()
  await page.getByRole('button', { name: '新建合同' }).click()
  await screen(page, '系统更新').waitFor()
  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').getByText('小时').waitFor()

  // Two pages lie above the home page, and each step back has to take off just one of them.
  await page.goBack()
  await screen(page, '选择工作量').waitFor({ state: 'detached' })
  await page.goBack()
  await home(page).waitFor()

  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').getByText('小时').waitFor()
  await page.reload()
  await home(page).waitFor()
  // No way back may be left over from the pages that were open before the reload.
  await page.getByRole('button', { name: '返回' }).waitFor({ state: 'detached' })
})

it('asks each page that a long press on the phone’s key leaves', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/xmkb/add_new_project/add_new_project')
  const form = screen(page, '新增项目')
  await type(page, '项目全称', '雨棚加固')
  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').getByText('小时').waitFor()

  // Jumps over two entries at once, from the picker past the form. The form holds unsaved text, so
  // it has to stop the jump with its question; after a cancel it is still there and asks again at
  // the next step back.
  await page.evaluate(() => history.go(-2))
  await form.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await page.goBack()
  await confirm(page, '尚未保存，是否退出?')
  await home(page).waitFor()
})

it('breaks words that are longer than the screen', async () => {
  const page = await phones.startAs('manager')
  await page.route(/\/Get(PollutionSrcs|Applys?|ApplyDetail)\b/, async (route) => {
    const answer = await route.fetch()
    // Gives 98 letters without a break (14 times 7) to each field whose key ends in `Name` and
    // whose value isn't empty. The rest of the answer stays as the server sent it.
    const body = (await answer.text()).replace(/("\w*Name":")[^"]+/g, `$1${'Responsibility'.repeat(7)}`)
    return route.fulfill({ response: answer, body })
  })
  for (const address of [
    '/pages/APPS/FUN_PollutionSources/PollutionSources',
    '/pages/index/approve/my_application/my_application',
  ]) {
    await openPage(page, address)
    await page.getByText('ResponsibilityResponsibility').last().waitFor()
    // Runs in the browser and finds the parts of a card whose right edge lies beyond the window.
    // The wait above makes sure that there are cards with the long word to measure.
    const cutOff = () =>
      [...document.querySelectorAll('article *')].filter((part) => part.getBoundingClientRect().right > innerWidth)
    expect(await page.evaluate(cutOff)).toEqual([])
  }
})

it('says so when a page does not exist', async () => {
  const page = await phones.startAs('manager')
  // An address that would run as a script counts as a page that doesn't exist, too.
  for (const address of ['/pages/nowhere', 'javascript:alert(1)']) {
    await openPage(page, address)
    await confirm(page, '页面不存在！')
  }

  // a message that another page has covered still stands after a back press, and takes the next one
  await openPage(page, '/pages/nowhere')
  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').waitFor()
  // The first press takes away the picker that covers the message; the second meets the message
  // itself, which must still be there.
  for (let press = 0; press < 2; press++) {
    await page.goBack()
    await page.getByRole('dialog').getByText('页面不存在！').waitFor()
  }
})

it('takes a double tap for one tap', async () => {
  const page = await phones.startAs('manager')
  // the home tab is the app's first page now
  await page.reload()
  await home(page).waitFor()
  // The same page is opened twice, so only the visible one of the two is meant.
  const pickers = screen(page, '选择工作量').and(page.locator(':visible'))
  for (let opened = 0; opened < 2; opened++) {
    await openPage(page, '/pages/common/select_workload/select_workload')
    await pickers.getByText('小时').waitFor()
  }
  // Two pages are open and four taps come, in two pairs. Each pair may go back one page only; if
  // both taps counted, the first pair would already use up the way and leave the second without a
  // button.
  for (let left = 0; left < 2; left++) await tapTwice(page.getByRole('button', { name: '返回' }))
  await home(page).waitFor()

  // the second one hits the place in which the box stood, or the picture of the camera
  await openPage(page, '/pages/none')
  await tapTwice(page.getByRole('dialog').getByRole('button'))
  // That this button can be reached shows that the second tap has opened nothing else in the
  // meantime. The same holds for the steps after the other double taps.
  await page.getByRole('button', { name: '扫一扫' }).click()
  await tapTwice(page.getByRole('button', { name: '关闭' }))
  await home(page).click()
  await tapTwice(page.getByRole('button', { name: '关闭' }))
  await page.getByRole('button', { name: '我的', exact: true }).click()
  await page.getByRole('button', { name: '退出登录' }).waitFor()
})

it('keeps the place of those who use no finger, through pages, menus and boxes', async () => {
  const page = await phones.startAs('manager')
  // Polls, because the focus may move only some time after the key was pressed.
  const isFocused = (button: Locator) =>
    expect.poll(() => button.evaluate((element) => element === document.activeElement)).toBe(true)
  const back = page.getByRole('button', { name: '返回' })

  const toDo = page.getByRole('button', { name: '污水处理站鼓风机轴承更换' })
  // the button of the menu is drawn anew once there is something in it
  const read = page.waitForResponse('**/GetAffairDetail*')
  // The waiting for the answer has begun above, before the key is pressed, and is awaited only
  // afterwards. Begun later, it could miss a quick answer.
  await toDo.press('Enter')
  await read
  const menu = screen(page, '事务详情').getByRole('button', { name: '更多操作' })
  await menu.press('Enter')
  await page.getByRole('menu').waitFor()
  // the menu has the focus, and Esc closes it
  await page.keyboard.press('Tab')
  await isFocused(page.getByRole('menuitem').first())
  await page.keyboard.press('Escape')
  await isFocused(menu)
  // Goes to whatever has the focus, not to a chosen button, so the menu opens again only if Esc
  // really gave the focus back.
  await page.keyboard.press('Enter')
  await page.getByRole('menuitem', { name: '操作记录' }).press('Enter')
  await screen(page, '操作记录').and(page.locator(':visible')).waitFor()
  await back.press('Enter')
  // Each step back returns the focus to the button from which the page was opened: first the
  // menu's, then the entry on the home page.
  await isFocused(menu)
  await back.press('Enter')
  await isFocused(toDo)
})

it('does once what was pressed in the title bar before the page was there', async () => {
  const page = await phones.startAs('manager')
  let arrive = () => {}
  // The function given to a promise runs at once, so `arrive` is the real one before the route or
  // the test can use it. Until it is called, the page's script is held back.
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/assets/approvals-*.js', (route) => arrived.then(() => route.continue()))
  await openPage(page, '/pages/index/approve/safety_approve')
  const help = page.getByRole('button', { name: '说明' })
  // The title bar is there before the page's script, and both presses fall into that time.
  for (let press = 0; press < 2; press++) await help.click()
  arrive()
  await screen(page, '审批说明').waitFor()
  // A single step back must lead to the first page again. Had both presses been carried out, a
  // second copy of the help would still lie in between.
  await page.goBack()
  await help.waitFor()
})

it('opens a menu that was pressed before there was anything in it', async () => {
  const page = await phones.startAs('manager')
  let arrive = () => {}
  const arrived = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/assets/affairs-*.js', (route) => arrived.then(() => route.continue()))
  await page.getByText('污水处理站鼓风机轴承更换').click()
  await screen(page, '事务详情').getByRole('button', { name: '更多操作' }).click()
  // No further press follows: the one made before the script came has to open the menu by itself.
  arrive()
  await page.getByRole('menu').waitFor()
})

it('can be used while pages read; what changes something covers its page, and holds whoever leaves', async () => {
  const page = await phones.startAs('manager')
  // a page that opens before the user is known waits for that
  await page.waitForFunction(() => 'Me' in localStorage)
  const unanswered: Route[] = []
  // Keeps each request to the server without answering it, so the pages go on reading until the
  // test decides otherwise.
  await page.route(/\/(uni|and)\//, (route) => void unanswered.push(route))

  await openPage(page, '/pages/APPS/FUN_Patrol/Patrol')
  await screen(page, '巡检管理').getByRole('progressbar').waitFor()
  // The dash stands where the number will be, so the text is shown before there is an answer.
  await page.getByText('您有 - 条问题需要审核').waitFor()
  await page.getByRole('button', { name: '巡检档案' }).click()
  await screen(page, '巡检档案').getByRole('progressbar').waitFor()
  await page.getByRole('button', { name: '返回' }).click()
  await page.getByRole('button', { name: '返回' }).click()
  await home(page).waitFor()
  // nobody misses any more what could not be read there
  for (const route of unanswered.splice(0)) await route.abort()

  await openPage(page, '/pages/my/my_feedback/my_feedback')
  await page.getByRole('textbox').fill('好用')
  await page.getByRole('button', { name: '发送' }).click()
  await confirm(page, '确定要发送？')
  const form = screen(page, '意见反馈')
  await form.getByText('请稍后...').waitFor()
  // The click has to fail, because something lies over the form while it is being sent. The short
  // limit keeps the test from waiting long for a click that can't succeed.
  await expect(form.getByRole('textbox').click({ timeout: 500 })).rejects.toThrow('intercepts pointer events')
  // The title bar isn't covered, so this press gets through, but the user is let go only once the
  // sending has been answered.
  await page.getByRole('button', { name: '返回' }).click()
  // Only requests made since the abort are left, as `splice(0)` emptied the list; Playwright
  // throws when a route is handled twice. The loop also takes those that are added while it runs.
  for (const route of unanswered) await route.continue()
  await succeeds(page, '发送成功！')
  await home(page).waitFor()
  // The readings aborted earlier belonged to pages already left, so they may not have raised a
  // message.
  await expect(page.getByRole('dialog').count()).resolves.toBe(0)
})

it('lets a user sign in again whose login expires before the app knows who it is', async () => {
  const page = await phones.open()
  // Refuses only when the home page is already shown, so that the login ends under a user who
  // seems to be in. It does so once, and the second sign-in gets a real answer.
  const expire = async (route: Route) => {
    await home(page).waitFor()
    return route.fulfill({ json: { code: 10010000, message: '登录已过期', Token: '' } })
  }
  await page.route('**/GetGeneralInfo*', expire, { times: 1 })
  await signIn(page)
  await home(page).waitFor()

  // Without this wait the second sign-in could begin while the old home page is still there.
  await home(page).waitFor({ state: 'hidden' })
  await signIn(page)
  await home(page).waitFor()
})

it('opens one sign-in page when five requests find the login expired', async () => {
  const page = await phones.startAs('manager')
  await page.waitForFunction(() => 'Me' in localStorage)
  let refused = 0
  page.on('response', (response) => void (response.url().includes('PageSize=15') && refused++))
  await page.evaluate(async () => {
    // Ends the login on the server behind the app's back: the app keeps its token and learns of it
    // only from the refusals. The token is stored as JSON, hence the parsing.
    await fetch('/uni/Login/Logout', { headers: { Token: JSON.parse(localStorage.Token) } })
    for (let i = 0; i < 5; i++) (window as any).openPage('/pages/index/all_Apps_Message/all_Apps_Message')
  })
  await page.getByPlaceholder('账号').waitFor()
  // All five answers must be in before the sign-in pages are counted; earlier, a second one might
  // still be on its way.
  await expect.poll(() => refused).toBe(5)
  expect(await page.getByPlaceholder('账号').count()).toBe(1)

  await signIn(page)
  await home(page).waitFor()
})

it('says what it needs where a browser is too old for it', async () => {
  const page = await phones.open()
  // Takes effect with the next load, before the page's own scripts run, hence the reload. Waiting
  // for the commit alone is enough, as the start isn't meant to go its usual way.
  await page.addInitScript(() => delete (AbortSignal.prototype as Partial<AbortSignal>).throwIfAborted)
  await page.reload({ waitUntil: 'commit' })
  await page.getByText('浏览器版本过低').waitFor()
  // and leaves it there
  await page.waitForTimeout(4000)
  // Only time can show that the message isn't replaced by something else, so a fixed wait comes
  // first.
  await page.getByText('浏览器版本过低').waitFor()
})

it.each(['js', 'css'])('offers to start again where its own .%s did not arrive', async (kind) => {
  const page = await phones.open()
  // Fails once only, so that the new start after the tap gets the file.
  await page.route(`**/assets/index-*.${kind}`, (route) => route.abort(), { times: 1 })
  await page.reload({ waitUntil: 'commit' })
  await page.getByText('加载失败').click()
  await page.getByPlaceholder('账号').waitFor()
})

it('stays signed in behind a gateway’s error page, and without a connection', async () => {
  const page = await phones.startAs('manager')
  const groups = '**/uni/Group/GetBaseGroups*'
  // The error page is HTML with status 502, where the app expects JSON. It may neither end the
  // login nor keep the page from offering another try.
  await page.route(groups, (route) => route.fulfill({ status: 502, contentType: 'text/html', body: '<h1>Bad gateway' }))
  const retry = page.getByRole('alert').getByRole('button', { name: '重试' })
  await openPage(page, '/pages/index/change_group/change_group')
  await retry.waitFor()
  // The way must be free before the button is pressed, or the second try would fail like the
  // first.
  await page.unroute(groups)
  await retry.click()
  await page.getByText('当前群').waitFor()

  await page.context().setOffline(true)
  await page.goBack()
  await openPage(page, '/pages/index/change_group/change_group')
  await retry.waitFor()
  // Nothing is pressed from here on: the connection coming back has to be enough.
  await page.context().setOffline(false)
  // the page reads it again by itself
  await page.getByText('当前群').waitFor()
})

it('starts and opens pages without a connection after the first visit', async () => {
  const page = await phones.open({ serviceWorkers: 'allow' })
  // The connection may be cut only after a worker is active, since it is what answers the reload
  // then.
  await page.evaluate(() => navigator.serviceWorker.ready)
  await signIn(page)
  await home(page).waitFor()

  // what stands beside the app at its address is still shown in its pages' frames
  const kind = await page.evaluate(async () => {
    const frame = Object.assign(document.createElement('iframe'), { src: '/logo.svg' })
    document.body.append(frame)
    await new Promise((resolve) => (frame.onload = resolve))
    return frame.contentDocument!.contentType
  })
  // If the app's start page were given for every address opened in a frame, this would be
  // `text/html`.
  expect(kind).toBe('image/svg+xml')
  // and any other page there is not the app
  const other = await page.context().newPage()
  // The 404 has to come through from the server instead of being covered by the app's start page.
  expect((await other.goto(new URL('/manual.html', page.url()).href))!.status()).toBe(404)

  await page.context().setOffline(true)
  await page.reload()
  await home(page).waitFor()
  await openPage(page, '/pages/common/select_workload/select_workload')
  await screen(page, '选择工作量').getByText('小时').waitFor()
})

it('keeps no page in place of its own that a gateway or a server with another version sends', async () => {
  const root = '.cache/mixed'
  await rm(root, { recursive: true, force: true })
  // Works on a copy, so that swapping the start page leaves the built app as it is.
  await cp('.cache/app', root, { recursive: true })
  await rename(`${root}/index.html`, `${root}/start.html`)
  // From now on `/` gives a foreign page, while the app itself starts from `start.html`.
  await writeFile(`${root}/index.html`, 'another page')
  // With port 0 the system picks a free port, which is why the address is asked of the server. It
  // is closed even if the test fails.
  const server = await startServer({ port: 0, root })
  onTestFinished(server.close)

  const page = await phones.open({ serviceWorkers: 'allow' })
  await page.goto(`${server.address}/start.html`)
  // Gives undefined while a worker is installing or nothing is kept yet, so the polling goes on.
  // Otherwise 0 would be found at once, before the foreign page had a chance to be kept.
  const countPages = async () => {
    const installing = (await navigator.serviceWorker.getRegistration())?.installing
    const kept = await (await caches.open('app')).keys()
    return installing || !kept.length ? undefined : kept.filter(({ url }) => new URL(url).pathname === '/').length
  }
  await expect.poll(() => page.evaluate(countPages)).toBe(0)

  // the next start goes on from there
  await rename(`${root}/start.html`, `${root}/index.html`)
  // The app is back at `/`, and this visit has to get its start page kept; without it the reload
  // below would have nothing to show.
  await page.goto(server.address)
  await page.evaluate(() => navigator.serviceWorker.ready)
  await page.context().setOffline(true)
  await page.reload()
  await page.getByPlaceholder('账号').waitFor()
})

it('starts anew, with what was typed, where a script did not arrive: some browsers never ask for it again', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/index/affairs/add_new_affairs/add_new_affairs')
  await type(page, '事务名称', '检查备用泵')
  const script = '**/assets/DatePicker*'
  // Stays in force over several requests, so the script is still missing at the second press.
  await page.route(script, (route) => route.abort())
  await line(page, '计划开始时间').click()
  await confirm(page, '操作失败，请重试！')
  // The second press loads the whole page anew. Both are started together, as the load could be
  // over before anyone waits for it.
  await Promise.all([page.waitForEvent('load'), line(page, '计划开始时间').click()])
  await page.unroute(script)
  // The name was never saved on the server, so it must have outlived the reload in the browser.
  await line(page, '事务名称.*检查备用泵').waitFor()
  await pickDate(page, '计划开始时间')
})
