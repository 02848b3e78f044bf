import {
  chromium,
  type Browser,
  type BrowserContextOptions,
  type Locator,
  type Page,
  type Route,
} from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect } from 'vitest'
import { commonPassword } from '../server/account/account'
import { startServer } from '../server/main'

/** Phones that show the built app, beside a sample server of their own; each test file gets new ones. */
export let phones: Awaited<ReturnType<typeof startPhones>>
beforeAll(async () => void (phones = await startPhones()))
afterAll(() => phones.stop())

/** What a page's script left uncaught fails the walk, whatever the user saw. */
const uncaught: Error[] = []
afterEach(() => {
  const [error] = uncaught.splice(0)
  if (error) throw error
})

async function startPhones() {
  const server = await startServer({ port: 0, root: '.cache/app' })
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
    args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
  })
  const open = (settings?: BrowserContextOptions) => openPhone(browser, server.address, settings)
  return {
    open,
    /** A phone on which a user has just signed in. */
    async startAs(account: string) {
      const page = await open()
      await signIn(page, account)
      await home(page).waitFor()
      return page
    },
    async stop() {
      await browser.close()
      await server.close()
    },
  }
}

async function openPhone(browser: Browser, address: string, settings?: BrowserContextOptions) {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    // a walk of its own looks at what the app keeps on the phone; the others need not fetch all of it
    serviceWorkers: 'block',
    ...settings,
  })
  const page = await context.newPage()
  page.setDefaultTimeout(30_000)
  page.on('pageerror', (error) => uncaught.push(error))
  await page.goto(address)
  return page
}

export async function signIn(page: Page, account = 'manager', password = commonPassword) {
  await page.getByPlaceholder('账号').fill(account)
  await page.getByPlaceholder('密码').fill(password)
  await page.getByRole('checkbox').check()
  await page.getByRole('button', { name: '登录' }).click()
}

export async function signOut(page: Page) {
  await page.getByRole('button', { name: '我的', exact: true }).click()
  await page.getByRole('button', { name: '退出登录' }).click()
  await confirm(page, '确定要退出登录？')
}

/** The button in the middle of the tab bar, which only the four tab pages have. */
export const home = (page: Page) => page.getByRole('button', { name: '快捷入口' })

interface Opening {
  query?: Record<string, string | number>
  send?: Record<string, unknown>
}

/** Opens a page as another page would. */
export const openPage = (page: Page, address: string, options: Opening = {}) =>
  page.evaluate(([address, options]) => (window as any).openPage(address, options), [address, options] as const)

/** What has just opened takes no taps; Playwright knows this of buttons, but not of frames and places on the screen. */
export const arrived = (page: Page) =>
  page.waitForFunction(
    () => !document.getAnimations().some((animation) => (animation as CSSAnimation).animationName === 'arrive'),
  )

/** A double tap as quick as a finger's. What keeps the second one off lasts longer meanwhile: a busy machine may be late. */
export async function tapTwice(button: Locator) {
  await button.click({ trial: true })
  const { x, y, width, height } = (await button.boundingBox())!
  const page = button.page()
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Animation.enable')
  await devtools.send('Animation.setPlaybackRate', { playbackRate: 0.1 })
  const tap = () => page.touchscreen.tap(x + width / 2, y + height / 2)
  await Promise.all([tap(), new Promise((end) => setTimeout(end, 80)).then(tap)])
  await devtools.send('Animation.setPlaybackRate', { playbackRate: 1 })
  await devtools.detach()
}

/** The page on top, as the title bar names it. */
export const screen = (page: Page, title: string) => page.getByRole('region', { name: title, exact: true })

/** Reads a message or a question, and agrees. */
export const confirm = (page: Page, message: string) =>
  page.getByRole('dialog').filter({ hasText: message }).getByRole('button', { name: '确定' }).click()

/** Reads the notice that something succeeded. Each counts once, also where the next one says the same. */
export const succeeds = (page: Page, message: string) =>
  page
    .locator('[role=status]:not([data-read])')
    .filter({ hasText: message })
    .evaluate((notice) => notice.setAttribute('data-read', ''))

/** Reads what a form lacks: a line says it, or a box, which is closed. */
export async function lacks(page: Page, message: string) {
  const box = page.getByRole('dialog').filter({ hasText: message })
  const said = page.getByRole('alert').filter({ hasText: message }).or(box)
  await said.first().waitFor()
  if (await box.isVisible()) await confirm(page, message)
}

/** A line of a form, by how it begins. */
export const line = (page: Page, label: string) => page.getByRole('button', { name: new RegExp(`^${label}`) })

/** Types a text on the page that a line of a form opens. */
export async function type(page: Page, label: string, text: string) {
  await line(page, label).click()
  await finishText(page, text)
}

/** Types a text for a line of a form that has entries to choose from, too. */
export async function typeInstead(page: Page, label: string, text: string) {
  await line(page, label).click()
  await page.getByRole('dialog').getByRole('button', { name: '手动输入' }).click()
  await finishText(page, text)
}

async function finishText(page: Page, text: string) {
  await page.getByRole('textbox').fill(text)
  await page.getByRole('button', { name: '完成', exact: true }).click()
}

/** Takes the date that a line of a form proposes. */
export async function pickDate(page: Page, label: string) {
  await line(page, label).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}

/** Finds a person by name, on top of the picker, and takes all that are marked by then. */
export async function findPerson(page: Page, name: string) {
  await screen(page, '人员选择').getByRole('button', { name: '搜索' }).click()
  const search = screen(page, '搜索')
  await search.getByRole('searchbox').fill(name)
  await search.getByRole('radio', { name }).or(search.getByRole('checkbox', { name })).click()
  await search.getByRole('button', { name: '确定' }).click()
}

export async function pickPerson(page: Page, label: string, name: string) {
  await line(page, label).click()
  await findPerson(page, name)
}

/** A picture on this machine, which the phone has in its album. */
export const photo = 'public/icon-192.png'

/** Adds photos from the phone's album to a page or a part of it: one, unless others are named. */
export async function addPhotos(place: Page | Locator, ...files: string[]) {
  const page = 'page' in place ? place.page() : place
  const photos = place.getByRole('button', { name: /^照片\d/ })
  const before = await photos.count()
  await place.getByRole('button', { name: /添加照片|上传图片/ }).click()
  const album = page.waitForEvent('filechooser')
  await page.getByRole('dialog').getByRole('button', { name: '相册' }).click()
  await (await album).setFiles(files.length ? files : photo)
  // until they are made smaller, the buttons of the title bar take no taps
  await photos.nth(before).waitFor()
}

/** Ends the app, as phones do, once a photo is kept that was added to a form, and opens it again. */
export async function restart(page: Page) {
  const countFiles = async () => (await (await caches.open('files')).keys()).length
  await expect.poll(() => page.evaluate(countFiles)).toBeGreaterThan(0)
  await page.reload()
}

/** For `page.route`: the server does what it is asked, and its answer gets lost. */
export async function loseAnswer(route: Route) {
  await route.fetch()
  await route.abort('connectionreset')
}

/** Lets the phone know where it is. */
export async function standOnSite(page: Page, longitude = 120, latitude = 32) {
  await page.context().grantPermissions(['geolocation'])
  await page.context().setGeolocation({ longitude, latitude })
}

/** Holds a QR code before the phone's camera from now on. */
export const showCode = (page: Page, text: string) =>
  page.evaluate((rawValue) => {
    const picture = document.createElement('canvas')
    // a picture that stands still is none
    const context = picture.getContext('2d')!
    setInterval(() => context.fillRect(0, 0, 1, 1), 50)
    navigator.mediaDevices.getUserMedia = async () => picture.captureStream()
    Object.assign(window, {
      BarcodeDetector: Object.assign(
        function () {
          return { detect: async () => [{ rawValue }] }
        },
        { getSupportedFormats: async () => ['qr_code'] },
      ),
    })
  }, text)

/** Signs with the finger, and agrees. */
export async function sign(page: Page, title: string) {
  const pad = page.getByRole('dialog').filter({ hasText: `${title} 签名` })
  // waits until the pad has risen
  await pad.locator('svg').hover()
  const { x, y } = (await pad.locator('svg').boundingBox())!
  await page.mouse.move(x + 40, y + 40)
  await page.mouse.down()
  for (let step = 1; step <= 20; step++) await page.mouse.move(x + 40 + 10 * step, y + 40 + 20 * (step % 4))
  await page.mouse.up()
  await pad.getByRole('button', { name: '确定' }).click()
}

/** Sends the step that a form reports: the button at its foot says the verdict, as the one that chooses it. */
export const sendStep = (form: Locator) =>
  form
    .getByRole('button', { name: /^(提交|不?通过)$/ })
    .last()
    .click()

/** Reports the next step of the finding on show; what is signed and asked before differs between the applications. */
export async function reportStep(
  page: Page,
  work: '整改' | '复检',
  text: string,
  { passes = false, signature = '', question = `确定要提交${work}回复？` } = {},
) {
  await page.getByRole('button', { name: `${work}回复` }).click()
  const form = screen(page, `填写${work}回复`)
  if (passes) await form.getByRole('button', { name: '通过', exact: true }).click()
  await form.getByRole('textbox').fill(text)
  await sendStep(form)
  if (signature) await sign(page, signature)
  await confirm(page, question)
  await succeeds(page, '回复成功！')
  await page.getByText(text).waitFor()
}
