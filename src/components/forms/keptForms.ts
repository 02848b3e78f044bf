import { toRaw, watch } from 'vue'
import { hooks } from '@/core/http/client'
import { copyRecord } from '@/core/removals'
import { utility } from '@/core/utility'
import { keepFiles, reviveFiles } from '@/platform/device/keptFiles'
import type { LivePage, Page } from '@/platform/page'
import { describe, pageStack, reopenPages, topPage, type OpenedPage } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { fromText, toText } from './changes'
import type { Unanswered } from './formSave'

/*
 * A half-written form survives the phone, which ends a browser's page while the camera is open, and a reload. What it
 * holds is stored on the phone, beside it the photos, and with it the pages that led there. The next run opens these
 * pages again, each with what it held.
 */

const KEY = 'openForms'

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

interface Form {
  /** Something on the page saves it: lines that only narrow a list are not kept. */
  saves?: boolean
  /** What it holds belongs to the form on the page below, which keeps it with its own. */
  isPart?: boolean
  /** What the user is asked before it is left, where the page has a question of its own. */
  leaving?: string
  parts: Map<string, FormPart>
  /** What the phone had kept of parts that are not there yet. */
  former: Record<string, unknown>
  /** A save that may have reached the server. */
  unanswered?: Unanswered
  /** A text of this record is being typed on the page above. */
  typing?: { above?: Page; record: object; key: string }
  /** The text that is typed on this page, once it differs from what stood there. */
  typed?: () => string | undefined
}

const forms = new WeakMap<Page, Form>()

export function formOf(page: Page) {
  if (!forms.has(page)) forms.set(page, { parts: new Map(), former: {} })
  return forms.get(page)!
}

export const isForm = (page: Page) => !!forms.get(page)?.saves

/** Adds what a form holds, and puts back what the phone had kept of it. False where that is nothing. */
export function holdPart(page: Page, name: string, part: FormPart) {
  const form = formOf(page)
  const { parts, former } = form
  if (!parts.size)
    page.guard(
      () => form.leaving,
      () => !!form.saves && isChanged(page),
    )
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

/** The user begins to type a text of a record on the page above. Should the phone end that one, it stands in the record. */
export const beginTyping = (page: Page, record: object, key: string) =>
  void (formOf(page).typing = { above: topPage.value, record: toRaw(record), key })

/** For the page above: the text that is typed there, once it differs from what stood there. */
export function tellTyped(page: Page, typed: () => string | undefined) {
  formOf(page).typed = typed
  watch(typed, storeSoon)
}

/** What is being typed for a page on the one above. */
const typedFor = (page: Page, above?: Page) =>
  above && formOf(page).typing?.above === above ? formOf(above).typed?.() : undefined

interface KeptPage extends OpenedPage {
  parts?: Record<string, unknown>
  unanswered?: Unanswered
}

/** What a page has to lose. Records for which a text is being typed are written `withText`. */
function keptOf(page: LivePage, above: LivePage | undefined, withText: Map<object, object>) {
  const { saves, parts, former, unanswered, typing } = formOf(page)
  const text = typedFor(page, above)
  if (text !== undefined) {
    const copy = copyRecord(typing!.record)
    utility.setObjValue(copy, typing!.key, text, true)
    withText.set(typing!.record, copy)
  }
  if (!saves) return {}
  const losesAll = !!unanswered || text !== undefined
  const kept = [...parts].flatMap(([name, part]) => (losesAll || part.isChanged() ? [[name, part.keep()]] : []))
  const all = { ...former, ...Object.fromEntries(kept) }
  return Object.keys(all).length ? { parts: all, unanswered } : {}
}

let waiting: ReturnType<typeof setTimeout> | undefined
let due = Infinity

/** In the next pause, since a long form takes a moment that would be felt while typing; after three seconds at the latest. */
export function storeSoon() {
  due = Math.min(due, Date.now() + 3000)
  clearTimeout(waiting)
  waiting = setTimeout(store, Math.min(300, due - Date.now()))
}

let stored = ''

/** Stores the open pages, up to the last one with a half-written form. Goes on when its files are kept, too. */
export async function store() {
  clearTimeout(waiting)
  due = Infinity
  // when the login has expired, or another window has gone over to another one, the forms wait for their user
  if (!isFirst || !storage.get('Token') || hooks.isOutdated()) return
  const withText = new Map<object, object>()
  const open = pageStack.pages.map((page, place, all): KeptPage => {
    return { ...describe(page), ...keptOf(page, all[place + 1], withText) }
  })
  const pages = open.slice(0, open.findLastIndex(({ parts }) => parts) + 1)
  const text = pages.length ? toText(pages, withText) : ''
  if (text === stored) return
  stored = text
  if (text) storage.set(KEY, { group: storage.get('CurrentGroup'), text })
  else storage.remove(KEY)
  await keepFiles(text)
}

/** Whether a page would ask before it is left, and what it holds is not kept. */
const wouldLose = (page: LivePage, place: number, open: readonly LivePage[]) =>
  page.events.unsaved.some((needed) => needed()) && !(isFirst && (keepsAll(page) || isTypedFor(open[place - 1], page)))

const keepsAll = (page: Page) => formOf(page).isPart || (isForm(page) && formOf(page).parts.size > 0)
const isTypedFor = (below: Page | undefined, page: Page) =>
  below && keepsAll(below) && formOf(below).typing?.above === page

/** The windows of a phone share its storage: the one that was open first keeps its forms there. */
let isFirst = false
let claimed: Promise<void> | undefined

/**
 * Makes this window the one that keeps its forms, where no other is. It waits for a moment only: after a reload the
 * window's former self may still be leaving, and another window must not step in between.
 */
function claim() {
  claimed ??= new Promise((resolve) => {
    const begin = () => {
      isFirst = true
      resolve()
      return new Promise(() => {})
    }
    if (!navigator.locks) return void begin()
    const waiting = new AbortController()
    setTimeout(() => waiting.abort(), 2000)
    navigator.locks.request(KEY, { signal: waiting.signal }, begin).catch(() => {
      claimed = undefined
      resolve()
    })
  })
}

/** Begins to keep forms, for as long as the window is open. */
export function keepForms() {
  claim()
  // the first window may be closed by now
  addEventListener('pointerdown', claim, true)
  watch(() => pageStack.pages, storeSoon)
  // the phone may end the page at any time after this
  document.addEventListener('visibilitychange', () => document.hidden && store())
  addEventListener('beforeunload', (event) => pageStack.pages.some(wouldLose) && event.preventDefault())
}

export const hasKeptForms = () => !!storage.get(KEY)

/** Opens the pages with half-written forms of a former run; false where there are none. */
export async function reopenForms() {
  try {
    return await reopen()
  } catch (error) {
    // whatever another version left there must not keep the app from starting
    console.error(error)
    storage.remove(KEY)
    return false
  }
}

async function reopen() {
  const kept = storage.get<{ group: unknown; text: string }>(KEY)
  if (!kept) keepFiles('')
  if (!kept || kept.group !== storage.get('CurrentGroup')) return false
  await claimed
  if (!isFirst) return false

  const opened: KeptPage[] = fromText(await reviveFiles(kept.text))
  if (opened.some(({ parts }) => Array.isArray(parts))) throw new Error('kept by a former version of the app')
  const pages = reopenPages(opened)
  pages.forEach((page, place) => {
    const { parts, unanswered } = opened[place]!
    if (parts) Object.assign(formOf(page), { saves: true, former: parts, unanswered })
  })
  return pages.length > 0
}
