import { toRaw } from 'vue'
import { copyRecord, removedFrom } from '@/core/removals'

/*
 * The rows of a table change on the phone, and a save tells the server only of what changed. The marks lie beside the
 * rows, so they never travel with them; what was removed is remembered by the list.
 */

/** Where in the changes a row belongs. Rows as the server has them are not marked. */
const marks = new WeakMap<object, 'Adds' | 'Updates'>()

export interface RowChanges {
  Adds: object[]
  Updates: object[]
  Removes: string[]
}

export function addRow(rows: object[], row: object) {
  rows.push(row)
  marks.set(toRaw(row), 'Adds')
}

/** Puts a changed row in the place of the one that was opened. A new row stays new. */
export function replaceRow(rows: object[], opened: object, row: object) {
  const place = rows.indexOf(opened)
  if (place < 0) return
  marks.set(toRaw(row), marks.get(toRaw(opened)) ?? 'Updates')
  rows[place] = row
}

/** `key` is that of the server, which hears nothing of a row that it never had. */
export function removeRow(rows: object[], row: object, key?: string | null) {
  const place = rows.indexOf(row)
  if (place < 0) return
  rows.splice(place, 1)
  if (key && marks.get(toRaw(row)) !== 'Adds') removedFrom(rows).push(key)
}

/** `sent` gives a row as it travels, where it holds more than plain values. */
export async function getRowChanges(
  rows: object[],
  sent: (row: object) => object | Promise<object> = (row) => ({ ...row }),
): Promise<RowChanges> {
  const changes: RowChanges = { Adds: [], Updates: [], Removes: [...removedFrom(rows)] }
  for (const row of rows) {
    const mark = marks.get(toRaw(row))
    if (mark) changes[mark].push(await sent(row))
  }
  return changes
}

/** A copy for an editor that may be left, in which rows keep their marks. */
export function copyWithRows<T>(record: T): T {
  const copy = copyRecord(record)
  keepMarks(record, copy)
  return copy
}

function keepMarks(from: any, to: any) {
  if (typeof from !== 'object' || !from || toRaw(from) === toRaw(to)) return
  const mark = marks.get(toRaw(from))
  if (mark) marks.set(to, mark)
  for (const name of Object.keys(from)) keepMarks(from[name], to[name])
}
