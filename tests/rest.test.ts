import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { routes } from '@/routes'
import { openPage, phones } from './phone'

/** Waits for some frames in which nothing on the page changes; false where they don't come. */
const comesToRest = (page: Page) =>
  page.evaluate(async () => {
    let quiet = 0
    const watcher = new MutationObserver(() => (quiet = 0))
    watcher.observe(document, { subtree: true, childList: true, attributes: true, characterData: true })
    // frames, not time: on a busy machine whatever never ends is slower, too
    for (let frame = 0; frame < 600 && quiet < 20; frame++) {
      await new Promise(requestAnimationFrame)
      quiet++
    }
    watcher.disconnect()
    return quiet >= 20
  })

it('lets every page come to rest, so that it leaves the battery alone', async () => {
  // the sign-in page ends the login
  const paths = routes.map(({ path }) => path).filter((path) => !path.startsWith('/pages/login/'))
  const restless: string[] = []
  async function openThem() {
    const page = await phones.startAs('manager')
    for (let path; (path = paths.shift());) {
      await openPage(page, path)
      if (!(await comesToRest(page))) restless.push(path)
    }
  }
  await Promise.all([openThem(), openThem(), openThem(), openThem()])
  expect(restless).toEqual([])
})
