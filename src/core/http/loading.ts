import { pageStack, showRunning, topPage } from '@/platform/pageStack'
import { Silent } from './failure'

/** The options of a request that changes something without covering the page. For one that only reads they do nothing. */
export const quiet = { showLoading: false }

// what fetches a code for the sign-in sends one to the user's phone
const reading =
  /\/(Ge(?!\w*(?:Validate|Verification)Code$)|Has|Can[A-Z]|Need|Select(?!FileTo)|Count|DownLoad|Read(?!Msgs))\w*$/

/** The servers read by POST and change by GET, too: only the name of a function says what it does. */
export const onlyReads = (address: string) => reading.test(address.replace(/\?.*/s, ''))

/**
 * Covers the page until what the user waits for is there, where a second tap would do harm. For whoever leaves meanwhile
 * nothing follows.
 */
export async function cover<T>(work: Promise<T>): Promise<T> {
  const page = topPage.value
  const isLeft = () => page && !pageStack.pages.includes(page)
  try {
    const result = await showRunning('changes', work)
    if (!isLeft()) return result
  } catch (failure) {
    if (!isLeft()) throw failure
  }
  throw new Silent('the page was left')
}
