import { chromium, type Browser, type BrowserContextOptions, type Page } from 'playwright-core'
import { commonPassword } from '../server/account'
import { startServer } from '../server/main'

/** Phones that show the built app, beside a sample server of their own. */
export async function startPhones() {
  const server = await startServer({ port: 0, root: '.cache/app' })
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
    args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
  })
  return {
    address: server.address,
    open: (settings?: BrowserContextOptions) => openPhone(browser, server.address, settings),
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
    ...settings,
  })
  const page = await context.newPage()
  page.setDefaultTimeout(10_000)
  page.on('pageerror', (error) => console.error(error))
  await page.goto(address)
  return page
}

export async function signIn(page: Page, account = 'manager', password = commonPassword) {
  await page.getByPlaceholder('账号').fill(account)
  await page.getByPlaceholder('密码').fill(password)
  await page.getByRole('checkbox').check()
  await page.getByRole('button', { name: '登录' }).click()
}

interface Opening {
  query?: Record<string, string | number>
  send?: Record<string, unknown>
}

/** Opens a page as another page would. */
export const openPage = (page: Page, address: string, options: Opening = {}) =>
  page.evaluate(([address, options]) => (window as any).openPage(address, options), [address, options] as const)

/** The page on top, as the title bar names it. */
export const screen = (page: Page, title: string) => page.getByRole('region', { name: title, exact: true })
