import { computed, onScopeDispose, shallowRef, watch } from 'vue'
import { usePage, type Page } from '@/platform/page'
import { formOf, type Line } from './form'

/**
 * What a line says to the user in place of its value: from the attempt to save that it kept from happening until it is
 * mended. One that comes up later waits for the next attempt: nobody could have filled it.
 */
export function useFault(element: Line['element'], message: Line['message'], show?: Line['show']) {
  const { lines } = formOf(usePage())
  // what is drawn only now of a whole list may have been missing there
  const list = [...lines].find((line) => line.show && line.speaks.value)
  const speaks: Line['speaks'] = shallowRef(list?.speaks.value)
  const line = { element, message, show, speaks }
  lines.add(line)
  onScopeDispose(() => lines.delete(line))

  const fault = computed(() => speaks.value && message(speaks.value === 'draft'))
  watch(fault, (fault) => fault || (speaks.value = undefined))
  return fault
}

/** Has all lines say what is missing, and shows the uppermost that does. True where none does. */
export function isComplete(page: Page, draft = false) {
  const lines = [...formOf(page).lines]
  const faulty = lines.filter(({ element, message }) => element.value && message(draft))
  for (const line of lines) line.speaks.value = faulty.includes(line) ? (draft ? 'draft' : 'final') : undefined
  const topOf = ({ element }: Line) => element.value!.getBoundingClientRect().top
  const [first] = faulty.sort((one, other) => topOf(one) - topOf(other))
  if (first?.show) first.show()
  else first?.element.value!.scrollIntoView({ block: 'center', behavior: 'smooth' })
  return !first
}

/** After a save nothing is missing any more; what is emptied later says so the next time. */
export function forgetFaults(page: Page) {
  for (const { speaks } of formOf(page).lines) speaks.value = undefined
}
