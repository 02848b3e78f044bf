import type { Page } from '@/platform/page'
import { openPage, topPage } from '@/platform/pageStack'
import type { Reply } from './types'

const LOGIN_EXPIRED = 10010000
const SIGNED_OUT = 211
const NO_ANSWER = '网络请求失败！'

/** A failure that shows nothing: what waited for the answer simply does not go on. */
export class Silent {
  constructor(readonly reason: unknown) {}
}

/** What the app itself has to tell the user in place of going on. */
export class Problem extends Error {
  constructor(message = NO_ANSWER) {
    super(message)
  }
}

/** Passes a server call on with its failures quiet, for what the app reads by itself. An expired login still counts. */
export async function silently<T>(call: Promise<T>): Promise<T> {
  try {
    return await call
  } catch (error) {
    if (error instanceof Error) console.error(error)
    else if (hasExpired(error)) openSignIn()
    throw new Silent(error)
  }
}

/** For what a server may refuse to say: that is an answer, too, and means `otherwise`. Where none came, it is still open. */
export const unlessRefused = <T, Other>(question: Promise<Reply<T>>, otherwise: Other) =>
  question.catch((failure): Reply<T | Other> => {
    if (isRefused(failure)) return { result: otherwise }
    throw failure
  })

/** Asks quietly what the user may do. */
export const askRight = (question: Promise<Reply<boolean>>) => silently(unlessRefused(question, false))

/** The opposite of `silently`, for a quiet read that the user waits for: its failures are shown. */
export async function aloud<T>(read: Promise<T>): Promise<T> {
  try {
    return await read
  } catch (failure) {
    throw failure instanceof Silent ? failure.reason : failure
  }
}

/** Opens the sign-in page, once, however many requests find the login expired. */
export function openSignIn() {
  if (topPage.value?.route.path !== '/pages/login/login') openPage('/pages/login/login?reLogin=1')
}

/**
 * Shows on its page why something failed: the server's message, or the sign-in page where the login has expired. Where
 * no answer came, the user may have it tried again by `retry`.
 */
export async function showFailure(page: Page, error: unknown, retry?: () => unknown) {
  if (error instanceof Silent) return
  if (error instanceof Problem) return page.alert(error.message)
  if (error instanceof Error) {
    console.error(error)
    return page.alert('操作失败，请重试！')
  }
  if ([LOGIN_EXPIRED, SIGNED_OUT].includes(codeOf(error))) return openSignIn()

  const message = messageOf(error)
  if (message || !retry) return page.alert(message || NO_ANSWER)
  if (!(await page.confirm(NO_ANSWER, '重试'))) return
  try {
    await retry()
  } catch (again) {
    await showFailure(page, again, retry)
  }
}

/** What a gateway never lets through, however often it is sent. It says so by its status alone. */
const tooLarge: Record<number, string> = { 413: '文件过大，无法上传！', 414: '内容过长，无法提交！' }

/** Why the servers refused something, in their words where they have any. */
export function messageOf(failure: unknown) {
  const { data, statusCode = 0 } = (failure ?? {}) as Partial<Reply>
  return data?.message || tooLarge[statusCode] || ''
}

/** What stands in the place of something that could not be read. */
export function failureText(failure: unknown): string {
  if (failure instanceof Silent) return failureText(failure.reason)
  return failure instanceof Error || (failure as Reply | undefined)?.data ? '加载失败！' : NO_ANSWER
}

/** No server answered: a page says so in place, without a dialog, where it only wanted to read. */
export const isUnanswered = (failure: unknown) => !(failure instanceof Silent) && failureText(failure) === NO_ANSWER

/** The servers no longer accept the login. */
export const hasExpired = (failure: unknown) => codeOf(failure) === LOGIN_EXPIRED

/** The server has dealt with the request and said no. */
export const isRefused = (failure: unknown) =>
  (failure as Reply | undefined)?.data?.Token !== undefined && !hasExpired(failure)

/** Nothing was changed: also where a gateway turned the request away, or it never left the phone. */
export function didNothing(failure: unknown) {
  const { statusCode = 0, unsent } = (failure ?? {}) as Reply
  return isRefused(failure) || hasExpired(failure) || unsent || (statusCode >= 400 && statusCode < 500)
}

const codeOf = (failure: unknown) => Number((failure as Reply | undefined)?.data?.code)
