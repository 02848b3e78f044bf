/*
 * Checks what a user gets to see of a failure: a message, the sign-in page, an offer to try again,
 * or nothing. The page is a stub with just the dialogs that a case needs, and the page stack is
 * mocked.
 */
import { expect, test, vi } from 'vitest'
import type { Page } from '@/platform/page'
import { askRight, Silent, showFailure } from './failure'

/**
 * Vitest moves `vi.mock` above the imports, so the function that its factory uses has to be
 * hoisted as well.
 */
const openPage = vi.hoisted(() => vi.fn())
vi.mock('@/platform/pageStack', () => ({ openPage, topPage: { value: undefined } }))
vi.spyOn(console, 'error').mockImplementation(() => {})

test.each([
  ['the server says why', { data: { code: 500, message: '名称重复！' } }, '名称重复！'],
  ['no answer came', {}, '网络请求失败！'],
  ['the answer has no message', { data: { code: 500, message: '' } }, '网络请求失败！'],
  ['a gateway takes no files of that size', { statusCode: 413 }, '文件过大，无法上传！'],
  ['a gateway takes no text of that length', { statusCode: 414 }, '内容过长，无法提交！'],
  ['a fault of the app', new TypeError('x is undefined'), '操作失败，请重试！'],
  ['a quiet failure', new Silent({}), undefined],
  ['the login has expired', { data: { code: 10010000, message: '登录过期' } }, 'sign-in'],
  ['the user is signed out', { data: { code: 211 } }, 'sign-in'],
])('%s', async (_, failure, shown) => {
  let seen: string | undefined
  // Both ways of showing something write to `seen`, so one expectation covers the dialog and the
  // sign-in page.
  openPage.mockImplementation(() => (seen = 'sign-in'))
  await showFailure({ alert: async (message) => void (seen = message) } as Page, failure)
  expect(seen).toBe(shown)
})

test('after a failure without an answer the user can try again, as often as it takes, or leave it', async () => {
  const retry = vi.fn(() => Promise.reject({}))
  // The user agrees twice and then declines: two retries, three questions. The values given once
  // are used up before the lasting false.
  const confirm = vi.fn().mockResolvedValue(false).mockResolvedValueOnce(true).mockResolvedValueOnce(true)
  await showFailure({ confirm } as unknown as Page, {}, retry)
  expect(retry).toHaveBeenCalledTimes(2)
  expect(confirm).toHaveBeenCalledTimes(3)
})

test.each([
  [
    'a server that refuses to say it means no',
    { statusCode: 200, data: { code: 400, message: '无权限', Token: 'a' } },
    false,
  ],
  ['without an answer it stays open', {}, undefined],
  ['as where the login has expired', { statusCode: 200, data: { code: 10010000, Token: '' } }, undefined],
])('what the user may do: %s', async (_, failure, expected) => {
  // A refusal is known by the token in its envelope and turns into false. An expired login has
  // one, too, but is left out by its code, and so rejects like a missing answer.
  const asked = askRight(Promise.reject(failure)).then(({ result }) => result)
  if (expected === undefined) await expect(asked).rejects.toBeInstanceOf(Silent)
  else expect(await asked).toBe(expected)
})
