import { chromium, type Browser, type Page } from 'playwright-core'
import { startServer } from '../server/main'

/** A phone that shows the built app, beside a sample server of its own. */
export async function startPhone() {
  const server = await startServer({ port: 0, root: '.cache/app' })
  const browser = await chromium.launch({
    executablePath: process.env.CHROMIUM ?? '/usr/bin/chromium',
    args: ['--disable-quic', '--disable-background-networking', '--disable-component-update', '--disable-sync'],
  })
  return {
    ...server,
    browser,
    open: (settings?: Parameters<Browser['newContext']>[0]) => openPhone(browser, server.address, settings),
    async stop() {
      await browser.close()
      await server.close()
    },
  }
}

async function openPhone(browser: Browser, address: string, settings?: Parameters<Browser['newContext']>[0]) {
  const context = await browser.newContext({
    viewport: { width: 375, height: 812 },
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale: 'zh-CN',
    ...settings,
  })
  const page = await context.newPage()
  page.on('pageerror', (error) => console.error(error))
  await page.goto(address)
  return page
}

export async function signIn(page: Page, account = 'manager') {
  await page.getByPlaceholder('账号').fill(account)
  await page.getByPlaceholder('密码').fill(process.env.SAMPLE_PASSWORD ?? 'Tavenor123')
  await page.getByRole('checkbox').check()
  await page.getByRole('button', { name: '登录' }).click()
}
