import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { home, phones, signIn } from './phone'

/** Script and style that the phone has loaded, in kilobytes as they travel. */
const loaded = (page: Page) =>
  page.evaluate(() => {
    const files = performance.getEntriesByType('resource') as PerformanceResourceTiming[]
    const code = files.filter(({ name }) => /\.(js|css)$/.test(name))
    return code.reduce((sum, { encodedBodySize }) => sum + encodedBodySize / 1000, 0)
  })

it('draws the first pages after little script and style', async () => {
  const page = await phones.open({ serviceWorkers: 'block' })
  await page.getByPlaceholder('账号').waitFor()
  await page.waitForLoadState('networkidle')
  const signInPage = await loaded(page)

  await signIn(page)
  await home(page).waitFor()
  // a page's network counts as idle once only, so the home tab is measured as it opens the next day
  await page.reload()
  await page.waitForLoadState('networkidle')
  const homeTab = await loaded(page)

  console.log(`sign-in page ${signInPage.toFixed(1)} KB, home tab ${homeTab.toFixed(1)} KB`)
  expect(signInPage).toBeGreaterThan(10)
  expect(signInPage).toBeLessThan(90)
  expect(homeTab).toBeLessThan(130)
})
