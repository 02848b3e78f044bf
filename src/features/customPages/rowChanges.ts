import { toRaw } from 'vue'
import { mergeEdited } from '@/components/forms/changes'
import { markOf, markRow, removedFrom } from '@/core/removals'
import type { Row } from './definition'

/** The rows of a table change on the phone, and a save tells the server only of what changed. */
interface RowChanges {
  Adds: object[]
  Updates: object[]
  Removes: string[]
}

export function addRow(rows: object[], row: object) {
  rows.push(row)
  markRow(row, 'Adds')
}

/** Puts a changed row in the place of the one that was opened. A new row stays new. */
export function replaceRow(rows: object[], opened: object, row: object) {
  const place = rows.indexOf(opened)
  if (place < 0) return
  markRow(row, markOf(opened) ?? 'Updates')
  rows[place] = row
}

/** `key` is that of the server, which hears nothing of a row that it never had. */
export function removeRow(rows: object[], row: object, key?: string | null) {
  const place = rows.indexOf(row)
  if (place < 0) return
  rows.splice(place, 1)
  if (key && markOf(row) !== 'Adds') removedFrom(rows).push(key)
}

/** Lays what others have made of the rows under what the user has. Rows that share a key can't be told apart. */
export function mergeRows(own: Row[], before: Row[], now: Row[], idname: string) {
  const [mine, had, stored] = [toRaw(own), before, now].map((rows) => new Map(rows.map((row) => [row[idname], row])))
  if (stored!.size < now.length || stored!.has(undefined)) return own
  const removed = removedFrom(own)
  const rows = now.flatMap((row) => {
    const key = row[idname]
    if (removed.includes(key)) return []
    const changed = mine!.get(key)
    if (!changed || markOf(changed) !== 'Updates') return [row]
    const merged = mergeEdited(changed, had!.get(key) ?? row, row)
    markRow(merged, 'Updates')
    return [merged]
  })
  // of one that others have deleted the server says so
  rows.push(...toRaw(own).filter((row) => markOf(row) === 'Adds' || (markOf(row) && !stored!.has(row[idname]))))
  removedFrom(rows).push(...removed)
  return rows
}

/** `sent` gives a row as it travels. */
export async function getRowChanges(rows: object[], sent: (row: object) => Promise<object>): Promise<RowChanges> {
  const changes: RowChanges = { Adds: [], Updates: [], Removes: [...removedFrom(rows)] }
  for (const row of rows) {
    const mark = markOf(row)
    if (mark) changes[mark].push(await sent(row))
  }
  return changes
}
