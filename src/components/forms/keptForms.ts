import { inject, nextTick, onMounted, onScopeDispose, provide, toRaw, watch, type InjectionKey } from 'vue'
import { keepFiles, reviveFiles } from '@/platform/device/keptFiles'
import { usePage, type LivePage, type Page } from '@/platform/page'
import { describe, pageStack, reopenPages, topPage, type OpenedPage } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { changesBetween, copyOf, fromText, mergeEdited, putChanges, toText, type Change, type Holder } from './changes'

/*
 * A half-written form survives the phone, which ends a browser's page while the camera is open, and a reload. The shared
 * parts of a form say what they hold. What the user changed there is stored on the phone, beside it the photos, and with
 * it the pages that led there. The next run opens these pages again and puts the changes over what it reads anew.
 */

const KEY = 'openForms'

/** One thing that a form holds, by the name of the part that shows it. */
interface Part {
  /** Two parts of one name can't be told apart, and neither is kept. None: it is folded, or not there yet. */
  shown: Set<Holder>
  /** What the page had read when the user began. */
  before?: object
  changes: Change[]
  /** The changes are of a former run, and have yet to be put back. */
  due?: boolean
  /** What stood there once they were. */
  restored?: object
}

interface Form {
  /** Lines that only narrow a list are not kept. */
  saves?: boolean
  parts: Map<string, Part>
  /** The user has gone on: from now on what changes is the user's. */
  touched?: boolean
  /** Where a text belongs that the user types on the page above. */
  typing?: { above?: Page; name: string; place: string[] }
}

const forms = new WeakMap<Page, Form>()

function formOf(page: Page) {
  if (!forms.has(page)) forms.set(page, { parts: new Map() })
  return forms.get(page)!
}

/** Something on the page saves what stands there. */
export const markForm = (page: Page) => void (formOf(page).saves = true)

/** What changes from now on is the user's, also where it comes from another page. */
export const beginForm = (page: Page) => void (formOf(page).touched = true)

export const isForm = (page: Page) => !!forms.get(page)?.saves

const inKeptWhole: InjectionKey<boolean> = Symbol('inKeptWhole')

/**
 * For a row of a list, or a line over a record, that is kept as one: the parts of such a row have the same names as those
 * of the others, and keep nothing by themselves.
 */
export const keepWithWhole = () => provide(inKeptWhole, true)

/**
 * Keeps what a part of a form holds for as long as its page is open. The name tells it from the page's other parts. Gives
 * what to call when the user begins to type a text on a page above: should the phone end that one, the text stands at its
 * place afterwards.
 */
export function useKept(name: string, holder: Holder) {
  if (inject(inKeptWhole, false)) return () => {}
  const page = usePage()
  const form = formOf(page)
  const part: Part = form.parts.get(name) ?? { shown: new Set(), changes: [] }
  form.parts.set(name, part)
  part.shown.add(holder)
  onScopeDispose(() => part.shown.delete(holder))

  let putting = false
  function follow() {
    if (putting || part.shown.size > 1) return
    if (form.touched && !part.due && 'before' in part) return storeSoon()
    const read = copyOf(holder)
    // what is back already is still the user's, whatever the page reads besides
    part.before = part.restored && part.changes.length ? mergeEdited(read, part.restored, part.before!) : read
    if (!part.changes.length) return
    part.due = false
    // what the page makes of them at once is its own affair
    putting = true
    putChanges(holder, part.changes)
    part.restored = copyOf(holder)
    return nextTick(() => (putting = false))
  }
  onMounted(follow)
  watch(() => holder.value, follow, { deep: true, flush: 'post' })
  return (place: string) => void (form.typing = { above: topPage.value, name, place: ['value', ...place.split('.')] })
}

/** What stands in a page's form now is saved. */
export function forgetChanges(page: Page) {
  const form = formOf(page)
  form.touched = false
  for (const [name, part] of form.parts) {
    const [holder] = part.shown
    if (holder) Object.assign(part, { changes: [], due: false, before: copyOf(holder) })
    else form.parts.delete(name)
  }
  store()
}

/** Whether the user has changed anything on a page since it was read or saved. */
export const isChanged = (page: Page) => changedParts(formOf(page)).length > 0

type KeptPart = [name: string, changes: Change[]]

interface KeptPage extends OpenedPage {
  parts: KeptPart[]
}

function changedParts({ parts, touched }: Form) {
  const told = new Set<unknown>()
  return [...parts].flatMap(([name, part]): KeptPart[] => {
    const [holder, ...others] = part.shown
    // several parts of a form may show one record
    const record = holder && toRaw(holder.value)
    if (others.length || (record instanceof Object && told.has(record))) return []
    told.add(record)
    if (holder && touched && !part.due) part.changes = changesBetween(part.before, copyOf(holder))
    return part.changes.length ? [[name, part.changes]] : []
  })
}

/** What the user changed on a page, and what is being typed for it on the page above. */
function keptParts(page: LivePage, above?: LivePage) {
  const form = formOf(page)
  if (!form.saves) return []
  const parts = changedParts(form)
  if (!above || form.typing?.above !== above) return parts
  const { name, place } = form.typing
  const typed = changedParts(formOf(above)).map(([, [change]]): KeptPart => [name, [[place, change![1]]]])
  return [...parts, ...typed]
}

let waiting: ReturnType<typeof setTimeout> | undefined
let due = Infinity

/** In the next pause, since a long form takes a moment that would be felt while typing; after three seconds at the latest. */
function storeSoon() {
  due = Math.min(due, Date.now() + 3000)
  clearTimeout(waiting)
  waiting = setTimeout(store, Math.min(300, due - Date.now()))
}

let stored = ''

/** Stores now what is on the page, for what must not wait. Goes on when its files are kept, too. */
export function keepNow() {
  store()
  return keepFiles(stored)
}

/** Stores the open pages, up to the last one with a half-written form. */
function store() {
  clearTimeout(waiting)
  due = Infinity
  // when the login has expired, the forms wait for their user
  if (!isFirst || !storage.get('Token')) return
  const open = pageStack.pages.map((page, place, all): KeptPage => {
    return { ...describe(page), parts: keptParts(page, all[place + 1]) }
  })
  const pages = open.slice(0, open.findLastIndex(({ parts }) => parts.length) + 1)
  const text = pages.length ? toText(pages) : ''
  if (text === stored) return
  stored = text
  if (text) storage.set(KEY, { group: storage.get('CurrentGroup'), text })
  else storage.remove(KEY)
  keepFiles(text)
}

/** Whether a page would ask before it is left, and what it holds is not kept. */
const wouldLose = (page: LivePage, place: number, open: readonly LivePage[]) =>
  page.events.unsaved.some((needed) => needed()) && !(isFirst && (keepsAll(page) || isTypedFor(open[place - 1], page)))

const keepsAll = (page: Page) => isForm(page) && formOf(page).parts.size > 0
const isTypedFor = (below: Page | undefined, page: Page) =>
  !!below && isForm(below) && formOf(below).typing?.above === page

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
  // before the page itself hears of it
  for (const event of ['click', 'input']) {
    addEventListener(event, () => topPage.value && (formOf(topPage.value).touched = true), true)
  }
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
  const pages = reopenPages(opened)
  pages.forEach((page, place) => {
    markForm(page)
    const { parts } = formOf(page)
    for (const [name, changes] of opened[place]!.parts) {
      const former = parts.get(name)?.changes ?? []
      parts.set(name, { shown: new Set(), changes: [...former, ...changes], due: true })
    }
  })
  return pages.length > 0
}
