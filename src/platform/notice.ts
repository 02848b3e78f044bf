import { shallowReactive } from 'vue'

/** What the app shows above every page: a passing text. */
export const notice = shallowReactive({ toast: '' })

/** The uploads that the user waits for; each tells the share that has left the phone. They cover nothing. */
export const uploads = shallowReactive(new Set<{ share(): number }>())

let ending: ReturnType<typeof setTimeout> | undefined

/** Shows a text for a moment; it blocks nothing. */
export function toast(text: string, duration = 2000) {
  clearTimeout(ending)
  notice.toast = text
  ending = setTimeout(() => (notice.toast = ''), duration)
}
