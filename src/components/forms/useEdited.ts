import { onScopeDispose, ref, watch, type Ref } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { usePage } from '@/platform/page'
import { changesBetween, copyOf, isFileList, isSame, mergeFiles, putChanges, readPlace, removedSince } from './changes'
import { formOf, holdPart, type FormPart } from './form'
import { storeSoon } from './keptForms'

/** Whether a server has what was said. Of files it keeps other records than the phone, which tell nothing of the rest. */
const hasStored = (said: unknown, now: unknown) => withoutFiles(said) === withoutFiles(now)
const withoutFiles = (value: unknown) => JSON.stringify(value, (_, part) => (isFileList(part) ? undefined : part))

interface Editing<Fields> {
  /** What tells the server's record from others; nothing while it has none. Left out where the server itself knows which. */
  id?: () => unknown
  /** Gives nothing where the server has none, or none any more: what stands in the form goes on as a new one. */
  read?: () => Promise<Fields | undefined>
  /** What a new record begins with. */
  blank?: () => Fields
  /** Fields that only make sense together, such as both ends of a period: whoever changes one decides on all. */
  together?: (keyof Fields)[][]
  /** How to lay what others have changed under the user's changes, for lists whose rows several people change. */
  merge?: { [Name in keyof Fields]?: (own: Fields[Name], before: Fields[Name], now: Fields[Name]) => Fields[Name] }
}

/**
 * The record that a form edits. It is read when the page opens, and again before each save, so that what others have made
 * of it meanwhile stays. Half-written, it outlives the app, and opens without a connection.
 */
export function useEdited<Fields extends object>(editing: { blank: () => Fields }): Ref<Fields>
export function useEdited<Fields extends object>(editing: Editing<Fields>): Ref<Fields | undefined>
export function useEdited<Fields extends object>({ id, read, blank, together = [], merge = {} }: Editing<Fields>) {
  const page = usePage()
  const record = ref() as Ref<Fields | undefined>
  /** As the server has it, or as the user found the empty form. */
  let before: Fields | undefined
  /** What the user had changed before an unanswered save. It is the user's even if it is back as it was. */
  let told: (keyof Fields)[] = []

  function take(found: Fields) {
    record.value = found
    before = copyOf(found)
  }

  const isStored = () => !!read && (!blank || !id || !!id())

  const part: FormPart<Fields> = {
    say: () => copyOf(record.value!),
    isChanged: () => changesBetween({ value: before }, { value: record.value }).length > 0,
    keep: () => ({ record: record.value, before, told }),
    restore: (kept) => void ([record.value, before, told] = [kept.record, kept.before, kept.told ?? []]),

    async refresh(sent) {
      if (!record.value || !isStored()) return
      if (!sent.length) told = []
      const now = await read!()
      if (now) before = layUnder(now, sent)
      else if (!sent.length) before = blank!()
    },

    saved(said = before!) {
      const typed = changesBetween({ value: said }, { value: copyOf(record.value) })
      before = said
      told = []
      const removed = removedSince(said, record.value!)
      return () => {
        removed(record.value!)
        const now = { value: copyOf(record.value!) }
        putChanges(
          now,
          typed.map(([place]) => [place, readPlace({ value: said }, place)]),
        )
        before = now.value
      }
    },
  }

  /** Takes over what others have changed and the user has not. Gives the record as it counts as read. */
  function layUnder(now: Fields, sent: Fields[]) {
    const own = record.value!
    const had = before!
    const read = copyOf(now)
    const names = Object.keys({ ...had, ...now }) as (keyof Fields)[]
    const isOwn = (name: keyof Fields) => told.includes(name) || !isSame(had[name], own[name])
    const owned = names.filter(isOwn)

    const groups = new Set(
      names
        .filter((name) => !isSame(had[name], now[name]))
        .map((name) => together.find((group) => group.includes(name)) ?? [name]),
    )
    for (const group of groups) {
      const [name] = group as [keyof Fields]
      const mergeRows = merge[name]
      if (mergeRows) {
        const base = told.includes(name) ? baseOf(name, now, sent) : had[name]
        if (!isSame(base, now[name])) own[name] = mergeRows(own[name], base, now[name])
      } else if (!group.some(isOwn)) for (const name of group) own[name] = now[name]
      else if (!isFileList(now[name] ?? had[name])) continue
      // which files are whose can be told only once the save is answered
      else if (told.includes(name)) read[name] = had[name]
      else mergeFiles(own[name] as never, had[name] as never, now[name] as never)
    }
    told = owned
    return read
  }

  /** What others have changed: what was read, or what an unanswered save has made of it, where that shows. */
  function baseOf(name: keyof Fields, now: Fields, sent: Fields[]) {
    const had = before![name]
    const all = sent.map((said) => said[name])
    if (all.some((said) => hasStored(said, now[name]))) return now[name]
    return all.findLast((said) => hasStored(merge[name]!(said, had, now[name]), now[name])) ?? had
  }

  if (!holdPart(page, 'record', part)) {
    if (isStored()) {
      const { answer } = useAnswer(async () => ({ result: (await read!()) ?? blank!() }), {
        refused: () => page.back(),
      })
      watch(answer, (found) => found && take(found))
    } else take(blank!())
  }
  watch(record, storeSoon, { deep: true, flush: 'post' })
  onScopeDispose(() => formOf(page).parts.delete('record'))
  return record
}
