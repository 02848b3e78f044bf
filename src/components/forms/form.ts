import { onScopeDispose, shallowReactive, type Ref } from 'vue'
import type { Page } from '@/platform/page'
import { pageStack } from '@/platform/pageStack'
import type { Saving } from './useSave'

/** What a form holds: its record, or something else that is kept and saved with it. */
export interface FormPart<Said = any> {
  /** What stands there now, as data of its own. */
  say(): Said
  /** The user has changed it since it was read or saved. */
  isChanged(): boolean
  /** What brings it back. Asked for only while there is something to lose. */
  keep(): unknown
  restore(kept: any): void
  /** Reads what others have made of it, and lays that under the user's changes. `sent` may be there from this form. */
  refresh?(sent: Said[]): Promise<void>
  /**
   * This is saved now; what differs is still the user's. Gives what to call once the page has taken over the answer: what
   * that changes is not.
   */
  saved(said?: Said): () => void
}

/** A line of a form that can say what is missing in it. A draft needs less. */
export interface Line {
  element: Ref<HTMLElement | null>
  message(draft: boolean): string | undefined
  /** It does: the user has tried to save, as a draft or for good, and it has kept that from happening. */
  speaks: Ref<'draft' | 'final' | undefined>
  /** Brings what is missing into sight, where it may not be drawn: one line then stands for a whole list. */
  show?(): unknown
}

export interface Attempt {
  /** The name of the save. */
  save: string
  /** What the parts of the form said, by their names, as text. */
  said: string
  /** A gateway may keep the answer and give it again: the next one that says the same has a number of its own. */
  answered?: boolean
}

/** A save that may have reached the server: its id and its attempts, each by its number. */
export interface Unanswered {
  id: string
  attempts: Attempt[]
}

/** All that is known of the form on a page. */
interface Form {
  parts: Map<string, FormPart>
  /** What the phone had kept of parts that are not there yet. */
  former: Record<string, unknown>
  /** What it holds belongs to the form on the page below, which keeps it with its own. */
  isPart?: boolean

  lines: Set<Line>

  /** What saves it, by name. Lines that only narrow a list have nothing that does, and are not kept. */
  saves: Map<string, Saving<any>>
  /** It stood on the phone, and what saves it is on its way. */
  wasKept?: boolean
  /** What the user is asked before it is left, where the page has a question of its own. */
  leaving?: string
  /** What the page prepares to send, and whether it does already: one thing at a time, also with several buttons. */
  preparing?: object
  isSending?: boolean
  unanswered?: Unanswered
  /** It may have been saved twice: the pages below know of one at most. */
  isUnsure?: boolean

  /** A text of this record is being typed on the page above. */
  typing?: { above?: Page; record: object; key: string }
  /** The text that is typed on this page, once it differs from what stood there. */
  typed?: () => string | undefined
}

const forms = new WeakMap<Page, Form>()

export function formOf(page: Page) {
  if (!forms.has(page))
    forms.set(page, shallowReactive<Form>({ parts: new Map(), former: {}, lines: new Set(), saves: new Map() }))
  return forms.get(page)!
}

/** Something on the page saves it. */
export function isForm(page: Page) {
  const { saves, wasKept } = formOf(page)
  return saves.size > 0 || !!wasKept
}

/** Adds what a form holds, and puts back what the phone had kept of it. False where that is nothing. */
export function holdPart(page: Page, name: string, part: FormPart) {
  const form = formOf(page)
  const { parts, former } = form
  if (!parts.size) {
    page.guard(
      () => (form.unanswered ? '上一次保存可能已成功，退出后请先查看，以免重复。是否退出？' : form.leaving),
      () => isForm(page) && isChanged(page),
    )
    // the pages below show what the server may have by now
    onScopeDispose(() => {
      if (!form.unanswered && !form.isUnsure) return
      for (const { events } of pageStack.pages) for (const refresh of events.pullDown) refresh()
    })
  }
  parts.set(name, part)
  if (!(name in former)) return false
  part.restore(former[name])
  delete former[name]
  return true
}

/** Whether the user would lose something with the page. */
export function isChanged(page: Page) {
  const { parts, unanswered } = formOf(page)
  return !!unanswered || [...parts.values()].some((part) => part.isChanged())
}

/** Changes the form as it is saved already: that is nothing to be asked about. */
export function changeSaved(page: Page, change: () => unknown) {
  const ends = [...formOf(page).parts.values()].map((part) => part.saved())
  change()
  for (const end of ends) end()
}
