import { inject, nextTick, onMounted, onScopeDispose, provide, toRaw, watch, type InjectionKey } from 'vue'
import { usePage, type Page } from '@/platform/page'
import { topPage } from '@/platform/pageStack'
import { changesBetween, copyOf, mergeEdited, putChanges, type Change, type Holder } from './changes'
import { holdPart, storeSoon, typedFor } from './keptForms'

/* For forms without a record of their own: their shared parts say what they hold, each by itself. */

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

interface Lines {
  parts: Map<string, Part>
  /** The user has gone on: from now on what changes is the user's. */
  touched?: boolean
  /** Where a text belongs that the user types on the page above. */
  typing?: { above?: Page; name: string; place: string[] }
}

type KeptPart = [name: string, changes: Change[]]

const pages = new WeakMap<Page, Lines>()

// before the page itself hears of it
for (const event of ['click', 'input']) {
  globalThis.addEventListener?.(event, () => topPage.value && (linesOf(topPage.value).touched = true), true)
}

function linesOf(page: Page) {
  if (!pages.has(page)) pages.set(page, { parts: new Map() })
  return pages.get(page)!
}

function hold(page: Page, lines: Lines) {
  if (lines.parts.size) return
  holdPart(page, 'lines', {
    say: () => [...lines.parts].flatMap(([name, { shown }]) => [...shown].map((holder) => [name, copyOf(holder)])),
    isChanged: () => changedParts(lines).length > 0,
    keep: () => keptParts(page, lines),
    restore(kept: KeptPart[]) {
      for (const [name, changes] of kept) {
        const former = lines.parts.get(name)?.changes ?? []
        lines.parts.set(name, { shown: new Set(), changes: [...former, ...changes], due: true })
      }
    },
    saved: () => () => forgetChanges(lines),
  })
}

/** What changes from now on is the user's, also where it comes from another page. */
export const beginForm = (page: Page) => void (linesOf(page).touched = true)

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
  const form = linesOf(page)
  hold(page, form)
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
function forgetChanges(form: Lines) {
  form.touched = false
  for (const [name, part] of form.parts) {
    const [holder] = part.shown
    if (holder) Object.assign(part, { changes: [], due: false, before: copyOf(holder) })
    else form.parts.delete(name)
  }
}

function changedParts({ parts, touched }: Lines) {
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
function keptParts(page: Page, form: Lines) {
  const parts = changedParts(form)
  const text = typedFor(page, form.typing?.above)
  if (!form.typing || text === undefined) return parts
  const { name, place } = form.typing
  return [...parts, [name, [[place, text]]] as KeptPart]
}
