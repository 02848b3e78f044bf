/** Starts a phone call; the phone asks before it dials. */
export function callNumber(number: string) {
  // some browsers take it for leaving the app, and would ask about unsaved work
  const stay = (event: Event) => event.stopImmediatePropagation()
  addEventListener('beforeunload', stay, { capture: true })
  location.href = `tel:${number}`
  setTimeout(() => removeEventListener('beforeunload', stay, { capture: true }), 500)
}

/** Opens a web page or a page of the app store outside the app. */
export function openAddress(address: string) {
  if (/^https?:/i.test(address)) window.open(address, '_blank', 'noopener')
  else if (/^itms-apps:/i.test(address)) location.href = address
}
