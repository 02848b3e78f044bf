// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { openPage, startPages, switchTab, topPage } from './pageStack'

it('takes only the page on top for visible, and none that was left: what it still waits for leads nowhere', () => {
  startPages({ routes: [{ path: '/home', tab: true }, { path: '/list' }, { path: '/form' }], fail() {} })
  const opened = ['/home', '/list', '/form'].map((path, place) => {
    // Only `switchTab` opens a tab page; `openPage` refuses one.
    if (place) openPage(path)
    else switchTab(path)
    return topPage.value!
  })
  // Asks the closed pages too: `markVisible` reaches only live ones, so `show` has to hide the top
  // page before it replaces the stack.
  const visible = () => opened.filter((page) => page.visible).map(({ route }) => route.path)
  expect(visible()).toEqual(['/form'])
  opened[2]!.back()
  expect(visible()).toEqual(['/list'])
  opened[1]!.back()
  expect(visible()).toEqual(['/home'])
})
