import { computed, onScopeDispose, shallowReactive, type Ref } from 'vue'
import { usePage, type Page } from '@/platform/page'

/** A line of a form that can say what is missing in it. A draft needs less. */
interface Line {
  element: Ref<HTMLElement | null>
  message(draft: boolean): string | undefined
}

/** The lines on a page, and whether they say what is missing: once the user has tried to save, as a draft or for good. */
interface Form {
  lines: Set<Line>
  asked?: 'draft' | 'final'
}

const forms = new WeakMap<Page, Form>()

function formOf(page: Page) {
  if (!forms.has(page)) forms.set(page, shallowReactive<Form>({ lines: new Set() }))
  return forms.get(page)!
}

/** What a line says to the user in place of its value: from the first attempt to save until it is mended. */
export function useFault(element: Line['element'], message: Line['message']) {
  const form = formOf(usePage())
  const line = { element, message }
  form.lines.add(line)
  onScopeDispose(() => form.lines.delete(line))
  return computed(() => form.asked && message(form.asked === 'draft'))
}

/** Has all lines say what is missing, and shows the uppermost that does. True where none does. */
export function isComplete(page: Page, draft = false) {
  const form = formOf(page)
  form.asked = draft ? 'draft' : 'final'
  const places = [...form.lines].flatMap(({ element, message }) => (message(draft) ? (element.value ?? []) : []))
  const topOf = (place: HTMLElement) => place.getBoundingClientRect().top
  const [first] = places.sort((one, other) => topOf(one) - topOf(other))
  first?.scrollIntoView({ block: 'center', behavior: 'smooth' })
  return !places.length
}

/** After a save nothing is missing any more; what is emptied later says so the next time. */
export const forgetFaults = (page: Page) => void (formOf(page).asked = undefined)
