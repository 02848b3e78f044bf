import { utility } from '@/core/utility'
import type { CustomForm } from './customForm'
import type { Item, Row } from './definition'
import { addRow } from './rowChanges'

/** A row that is picked on another page that the server defines, which knows what this one is about. */
function pickRow({ page, keys, loaded, input }: CustomForm, picker: { model?: number; pageCode?: string }) {
  const { model = 2, pageCode } = picker
  // a row or a condition is no record of the server's
  const record = input.settings ? undefined : loaded
  return page.pick<Row>(`/pages/custom/model${model}/select`, {
    query: { pageCode },
    send: { params: { extends: { ...keys, ...record } } },
  })
}

/** Fills all fields that the field names with members of a picked row, and gives the field's own value, if it has one. */
export async function pickInto(form: CustomForm, item: Item) {
  const row = await pickRow(form, item)
  if (!item.selects?.length) return row
  const all: Row = {}
  for (const { name, selectname = name, selectidname, islink } of item.selects) {
    const value = (all[name] = utility.getObjValue(row, selectname))
    if (selectidname) form.put(name, { Id: utility.getObjValue(row, selectidname), Name: value })
    else if (!item.isobj || islink) form.put(name, value)
  }
  return item.isobj ? all : undefined
}

/** Adds a row to a table that holds a picked one under its own name; linked members stand in the new row as well. */
export async function pickNewRow(form: CustomForm, table: Item, rows: object[]) {
  const { name, selects, ...picker } = table.selectAdd!
  const picked = await pickRow(form, picker)
  const inner: Row = {}
  const row: Row = { [name]: inner }
  for (const { name, selectname = name, islink } of selects) {
    inner[name] = utility.getObjValue(picked, selectname)
    if (islink) row[name] = inner[name]
  }
  addRow(rows, row)
}
