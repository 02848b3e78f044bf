import { computed, onScopeDispose } from 'vue'
import { usePage, type Page } from '@/platform/page'
import { formOf, type Line } from './form'

/** What a line says to the user in place of its value: from the first attempt to save until it is mended. */
export function useFault(element: Line['element'], message: Line['message'], show?: Line['show']) {
  const form = formOf(usePage())
  const line = { element, message, show }
  form.lines.add(line)
  onScopeDispose(() => form.lines.delete(line))
  return computed(() => form.asked && message(form.asked === 'draft'))
}

/** Has all lines say what is missing, and shows the uppermost that does. True where none does. */
export function isComplete(page: Page, draft = false) {
  const form = formOf(page)
  form.asked = draft ? 'draft' : 'final'
  const faulty = [...form.lines].filter(({ element, message }) => element.value && message(draft))
  const topOf = ({ element }: Line) => element.value!.getBoundingClientRect().top
  const [first] = faulty.sort((one, other) => topOf(one) - topOf(other))
  if (first?.show) first.show()
  else first?.element.value!.scrollIntoView({ block: 'center', behavior: 'smooth' })
  return !first
}

/** After a save nothing is missing any more; what is emptied later says so the next time. */
export const forgetFaults = (page: Page) => void (formOf(page).asked = undefined)
