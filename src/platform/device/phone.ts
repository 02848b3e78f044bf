import { isIos } from './system'

const follow = (href: string, target: '_self' | '_blank') =>
  Object.assign(document.createElement('a'), { href, target, rel: 'noopener' }).click()

/** Starts a phone call; the phone asks before it dials. */
export const callNumber = (number: string) => openAddress(`tel:${number}`)

/** Opens a web page outside the app, or what another app is for: a telephone number, a mail address, the app store. */
export function openAddress(address: string) {
  if (/^https?:/i.test(address)) follow(address, '_blank')
  // elsewhere than on an iPhone, a call from this window counts as leaving it and raises the question about unsaved work
  else if (/^(tel|mailto|itms-apps):/i.test(address)) follow(address, isIos ? '_self' : '_blank')
}
