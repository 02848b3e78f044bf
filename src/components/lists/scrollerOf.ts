/** What an element scrolls in: the page, or a panel over it. */
export function scrollerOf(element: Element): Element | null {
  const parent = element.parentElement
  return parent && !/auto|scroll/.test(getComputedStyle(parent).overflowY) ? scrollerOf(parent) : parent
}
