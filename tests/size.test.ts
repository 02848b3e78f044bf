import { gzipSync } from 'node:zlib'
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { home, line, openPage, phones, signIn } from './phone'

/** Script and style that the phone has loaded, in kilobytes as they travel. */
const loaded = (page: Page) =>
  page.evaluate(() => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const code = files.filter(({ name }) => /\.(js|css)$/.test(name))
    return code.reduce((sum, { encodedBodySize }) => sum + encodedBodySize / 1000, 0)
  })

it('draws the first pages after little script and style', async () => {
  const page = await phones.open()
  await page.getByPlaceholder('账号').waitFor()
  await page.waitForLoadState('networkidle')
  const signInPage = await loaded(page)

  await signIn(page)
  await home(page).waitFor()
  // a page's network counts as idle once only, so the home tab is measured as it opens the next day
  await page.reload()
  await page.waitForLoadState('networkidle')
  const homeTab = await loaded(page)

  await openPage(page, '/pages/index/affairs/add_new_affairs/add_new_affairs')
  await line(page, '事务名称').waitFor()
  const application = (await loaded(page)) - homeTab

  console.log(`KB: sign-in page ${signInPage.toFixed()}, home tab ${homeTab.toFixed()}, then ${application.toFixed()}`)
  expect(signInPage).toBeGreaterThan(10)
  expect(signInPage).toBeLessThan(85)
  expect(homeTab).toBeLessThan(130)
  expect(application).toBeGreaterThan(1)
  expect(application).toBeLessThan(80)
})

it('keeps the app on the phone within a minute, on a slow line', async () => {
  const page = await phones.open({ serviceWorkers: 'allow' })
  await page.evaluate(() => navigator.serviceWorker.ready)
  const files = await page.evaluate(async () => (await (await caches.open('app')).keys()).map(({ url }) => url))
  const sizes = await Promise.all(files.map(async (url) => gzipSync(await (await fetch(url)).arrayBuffer()).length))
  // 1.6 Mbit/s, and 300 ms before each file begins, four at a time
  const seconds = sizes.reduce((sum, size) => sum + size, 0) / 200_000 + (files.length / 4) * 0.3

  console.log(`${files.length} files, all there after ${seconds.toFixed()} s`)
  expect(files.length).toBeGreaterThan(10)
  expect(seconds).toBeLessThan(60)
})
