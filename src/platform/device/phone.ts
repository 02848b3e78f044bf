import { isIos } from './system'

const follow = (href: string, target: '_self' | '_blank') =>
  Object.assign(document.createElement('a'), { href, target, rel: 'noopener' }).click()

/** Starts a phone call; the phone asks before it dials. */
export function callNumber(number: string) {
  // elsewhere than on an iPhone, a call from this window counts as leaving it and raises the question about unsaved work
  follow(`tel:${number}`, isIos ? '_self' : '_blank')
}

/** Opens a web page, or a page of the app store, outside the app. */
export function openAddress(address: string) {
  if (/^https?:/i.test(address)) follow(address, '_blank')
  else if (/^itms-apps:/i.test(address)) follow(address, '_self')
}
