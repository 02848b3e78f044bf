// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { startFakeServer } from '@/core/http/fakeServer'
import { appVersion } from '@/platform/device/system'
import type { Page } from '@/platform/page'
import { offerUpdate } from './update'

// The third row gives the version as text, one above the installed code, so that form has to be
// compared by its number too.
test.each([
  ['the installed one', appVersion.code, []],
  ['an older one', appVersion.code - 1, []],
  [
    'a newer one, as text',
    `${appVersion.code + 1}`,
    ['有新版本，确定要现在更新！', { name: '9.0', address: '/app.apk' }],
  ],
  ['unknown', undefined, []],
])('the newest version is %s', async (_, AppVersion, shown) => {
  const AppVersionUrl = '/app.apk'
  startFakeServer({ '/uni/Login/GetVersion': { result: { AppVersion, AppVersionName: '9.0', AppVersionUrl } } }, 0)
  const seen: unknown[] = []
  // `push` returns the new length, which is truthy and so counts as a yes to the question. Both
  // steps write to `seen`, which therefore shows their order as well.
  const page = { confirm: async (question: string) => seen.push(question), ask: vi.fn((_, props) => seen.push(props)) }
  await offerUpdate(page as unknown as Page)
  expect(seen).toEqual(shown)
})
