import { markOf, markRow, removedFrom } from '@/core/removals'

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

/** `sent` gives a row as it travels. */
export async function getRowChanges(rows: object[], sent: (row: object) => Promise<object>): Promise<RowChanges> {
  const changes: RowChanges = { Adds: [], Updates: [], Removes: [...removedFrom(rows)] }
  for (const row of rows) {
    const mark = markOf(row)
    if (mark) changes[mark].push(await sent(row))
  }
  return changes
}
