import { onScopeDispose, ref, watch, type Ref } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { usePage } from '@/platform/page'
import { changesBetween, copyData, isSame, mergeFiles, putChanges, readPlace } from './changes'
import { formOf, holdPart, storeSoon, type FormPart } from './keptForms'
import { keepWithWhole } from './useKept'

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

  function take(found: Fields) {
    record.value = found
    before = copyData(found)
  }

  const isStored = () => !!read && (!blank || !id || !!id())

  const part: FormPart<Fields> = {
    say: () => copyData(record.value!),
    isChanged: () => !isSame(record.value, before),
    keep: () => ({ record: record.value, before }),
    restore: (kept: { record: Fields; before: Fields }) => void ([record.value, before] = [kept.record, kept.before]),

    async refresh(sent) {
      if (!record.value || !isStored()) return
      const now = await read!()
      if (now) before = layUnder(now, sent)
      else if (!sent.length) before = blank!()
    },

    saved(said = before!) {
      const typed = changesBetween({ value: said }, { value: copyData(record.value) })
      before = said
      return () => {
        const now = { value: copyData(record.value!) }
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
    // what a lost save has told the servers is the user's, too, even if it is back as it was
    const isOwn = (name: keyof Fields) => [had, ...sent].some((other) => !isSame(other[name], own[name]))
    const isTheirs = (name: keyof Fields) => !isSame(had[name], now[name])
    const read = copyData(now)

    const names = (Object.keys({ ...had, ...now }) as (keyof Fields)[]).filter((name) => isTheirs(name))
    const groups = new Set(names.map((name) => together.find((group) => group.includes(name)) ?? [name]))
    for (const group of groups) {
      const [name] = group as [keyof Fields]
      const mergeRows = merge[name] ?? (isFileList(now[name] ?? had[name]) ? (mergeFiles as never) : undefined)
      if (!merge[name] && !group.some(isOwn)) for (const name of group) own[name] = now[name]
      else if (mergeRows && !sent.length) own[name] = mergeRows(own[name], had[name], now[name])
      // whose rows are whose can be told only once the save is answered
      else if (mergeRows) read[name] = had[name]
    }
    return read
  }

  // the shared parts of the form have nothing to keep by themselves
  keepWithWhole()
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

const isFileList = (value: unknown) => Array.isArray(value) && value.some((row) => row?.FileId)
