import { toRaw } from 'vue'
import { isRecord } from './records'

/**
 * Lists remember the ids of what the user removed from them, for the next save to tell. The ids go with their list: one
 * that is loaded anew starts afresh.
 */
const removals = new WeakMap<object, string[]>()

/** The ids that a list remembers, to be read and changed in place. */
export function removedFrom(list: object) {
  const key = toRaw(list)
  if (!removals.has(key)) removals.set(key, [])
  return removals.get(key)!
}

/** Once a save has told of them. */
export function forgetRemoved(list: object, ids: string[]) {
  const removed = removedFrom(list)
  removed.splice(0, removed.length, ...removed.filter((id) => !ids.includes(id)))
}

/**
 * Where a save tells of single rows, each remembers what happened to it: "Adds" for a new one, "Updates" for one that was
 * changed. Rows as the server has them have no mark.
 */
export type RowMark = 'Adds' | 'Updates'
const marks = new WeakMap<object, RowMark>()
export const markOf = (row: object) => marks.get(toRaw(row))
export const markRow = (row: object, mark: RowMark) => void marks.set(toRaw(row), mark)

/**
 * A deep copy of a record for an editor that may be left. Its lists remember what was removed from them, and rows their
 * marks. Files in lists stay the same in both, since an upload writes its result into the file.
 */
export function copyRecord<T>(record: T): T {
  const raw = toRaw(record)
  if (Array.isArray(raw)) {
    const copy = raw.map((entry) => (isFile(entry) ? entry : copyRecord(entry)))
    if (removals.has(raw)) removals.set(copy, [...removedFrom(raw)])
    return copy as T
  }
  if (!isRecord(raw)) return record
  const copy = Object.fromEntries(Object.entries(raw).map(([name, value]) => [name, copyRecord(value)])) as T & object
  const mark = markOf(raw)
  if (mark) markRow(copy, mark)
  return copy
}

const isFile = (entry: unknown) => isRecord(entry) && ('FileId' in entry || 'uri' in entry)
