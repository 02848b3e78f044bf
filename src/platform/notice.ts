import { shallowReactive } from 'vue'
import type { Page } from './page'

/** What the app shows above every page: a passing text. */
export const notice = shallowReactive({ toast: '' })

interface Uploading {
  /** How much has left the phone, from 0 to 1. */
  share(): number
  /** The page whose save waits for it before anything else is sent, and what ends that. */
  page?: Page
  callOff?(): void
}

/** The uploads that the user waits for. */
export const uploads = shallowReactive(new Set<Uploading>())

let ending: ReturnType<typeof setTimeout> | undefined

/** Shows a text for a moment; it blocks nothing. */
export function toast(text: string, duration = 2000) {
  clearTimeout(ending)
  notice.toast = text
  ending = setTimeout(() => (notice.toast = ''), duration)
}

/** What has just succeeded. Each goes by itself; a later one covers the former. */
export const successes = shallowReactive(new Map<symbol, string>())

/** Tells the user that something is done, in passing. */
export function succeeded(text: string) {
  // such as "请稍后...": nothing is waited for any more
  notice.toast = ''
  const success = Symbol()
  successes.set(success, text)
  setTimeout(() => successes.delete(success), 2500)
}
