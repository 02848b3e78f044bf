import { toRaw, watch } from 'vue'
import { hooks } from '@/core/http/client'
import { copyRecord } from '@/core/removals'
import { utility } from '@/core/utility'
import { keepFiles, reviveFiles } from '@/platform/device/keptFiles'
import { toast } from '@/platform/notice'
import type { LivePage, Page } from '@/platform/page'
import { describe, pageStack, reopenPages, topPage, type OpenedPage } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { fromText, toText } from './changes'
import { formOf, isForm, type Unanswered } from './form'

/*
 * A half-written form survives the phone, which ends a browser's page while the camera is open, and a reload. What it
 * holds is stored on the phone, beside it the photos, and with it the pages that led there. The next run opens these
 * pages again, each with what it held.
 */

const KEY = 'openForms'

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
  const { parts, former, unanswered, typing } = formOf(page)
  const text = typedFor(page, above)
  if (text !== undefined) {
    const copy = copyRecord(typing!.record)
    utility.setObjValue(copy, typing!.key, text, true)
    withText.set(typing!.record, copy)
  }
  if (!isForm(page)) return {}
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
  const wasKept = storage.isKept(KEY)
  if (text) storage.set(KEY, { group: storage.get('CurrentGroup'), pieces: fold(text) })
  else storage.remove(KEY)
  // in passing: somebody is typing
  if (wasKept && !storage.isKept(KEY)) toast('手机存储空间不足，未保存的内容会随应用关闭而丢失！', 6000)
  await keepFiles(text)
}

type Pieces = (string | number)[]

/** What an unanswered attempt said differs little from the next: a record that stood before is the number of its place. */
function fold(text: string): Pieces {
  const places = new Map<string, number>()
  return text.split('{').map((piece, place) => {
    if (!places.has(piece)) places.set(piece, place)
    return places.get(piece) === place ? piece : places.get(piece)!
  })
}

const unfold = (pieces: Pieces) => pieces.map((piece) => (typeof piece === 'number' ? pieces[piece] : piece)).join('{')

/** Whether a page would ask before it is left, and what it holds is not kept. */
const wouldLose = (page: LivePage, place: number, open: readonly LivePage[]) =>
  page.events.unsaved.some((needed) => needed()) &&
  !(isFirst && storage.isKept(KEY) && (keepsAll(page) || isTypedFor(open[place - 1], page)))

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
  const kept = storage.get<{ group: unknown; pieces: Pieces }>(KEY)
  if (!kept) keepFiles('')
  if (!kept || kept.group !== storage.get('CurrentGroup')) return false
  await claimed
  if (!isFirst) return false

  const opened: KeptPage[] = fromText(await reviveFiles(unfold(kept.pieces)))
  const pages = reopenPages(opened)
  pages.forEach((page, place) => {
    const { parts, unanswered } = opened[place]!
    if (parts) Object.assign(formOf(page), { wasKept: true, former: parts, unanswered })
  })
  return pages.length > 0
}
