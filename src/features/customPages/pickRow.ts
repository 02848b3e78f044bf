import { utility } from '@/core/utility'
import type { CustomForm } from './customForm'
import type { Item, Picker, Row } from './definition'
import { addRow } from './rowChanges'

/** A row that is picked on another page that the server defines, which knows what this one is about. */
function pickRow({ page, keys, loaded, input }: CustomForm, { model, pageCode }: Picker) {
  // a row or a condition is no record of the server's
  const record = input.settings ? undefined : loaded
  return page.pick<Row>(`/pages/custom/model${model}/select`, {
    query: { pageCode },
    send: { params: { extends: { ...keys, ...record } } },
  })
}

/** What a picked row says of the field, and of all others that it names. */
export async function pickValues(form: CustomForm, { name: own, isobj, picker }: Item) {
  const row = await pickRow(form, picker)
  const members = picker.selects.map(({ name, selectname }) => [name, utility.getObjValue(row, selectname)] as const)
  const values: [name: string, value: unknown][] = []
  if (!members.length) values.push([own, row])
  else if (isobj) values.push([own, Object.fromEntries(members)])
  for (const { name, selectname, selectidname, islink } of picker.selects) {
    if (isobj && name === own) continue
    const value = utility.getObjValue(row, selectname)
    if (selectidname) values.push([name, { Id: utility.getObjValue(row, selectidname), Name: value }])
    else if (!isobj || islink) values.push([name, value])
  }
  return values
}

/**
 * Adds a row to a table that holds a picked one, or what is mapped of it, under its own name; linked members stand in the
 * new row as well.
 */
export async function pickNewRow(form: CustomForm, { name, ...picker }: Picker & { name: string }, rows: object[]) {
  const picked = await pickRow(form, picker)
  const inner: Row = picker.selects.length ? {} : { ...picked }
  const row: Row = name ? { [name]: inner } : inner
  for (const { name, selectname, islink } of picker.selects) {
    inner[name] = utility.getObjValue(picked, selectname)
    if (islink) row[name] = inner[name]
  }
  addRow(rows, row)
}
