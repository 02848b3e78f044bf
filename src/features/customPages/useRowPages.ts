import { usePage } from '@/platform/page'
import { valueOf, type CustomForm, type FormState, type PageInput } from './customForm'
import type { Item, Row } from './definition'
import { pickNewRow } from './pickRow'
import { keyOf, showRecord } from './recordPages'
import { addRow, removeRow, replaceRow } from './rowChanges'

/**
 * Lets the user add rows to the tables of a form, look at them, change and remove them. All that stays on the phone until
 * the form is saved: the page of a row belongs to the form, which keeps what is typed there with its own.
 */
export function useRowPages(form: CustomForm, canChange: (table: Item) => boolean) {
  const page = usePage()
  const rowsOf = (table: Item): Row[] => valueOf(form, table)
  let isOpen = false

  /** Without a row a new one; `data` is what was typed on its page before. */
  function openRow(table: Item, row?: Row, data?: FormState) {
    const rows = rowsOf(table)
    const id = row && keyOf(table, row)
    const settings = row ? table.rows?.edit : table.rows?.add
    if (!settings) return void (canChange(table) && page.alert('页面不存在！'))
    const input: PageInput = {
      ...{ settings, id, item: row, data },
      optype: !canChange(table) ? 0 : row ? 2 : 1,
      // its own key, and none of its record's that is called so
      extends: { ...form.keys, ...(table.idname && { [table.idname]: id }) },
    }
    const opened = (data?: FormState) => {
      form.state.row = { table: table.key, place: row && rows.indexOf(row), data }
    }
    opened(data)
    isOpen = true
    page.open('/pages/custom/model4/detail', {
      on: {
        fastParam: (give) => give(input),
        opened,
        added: (added: Row) => addRow(rows, added),
        updated: (changed: Row) => replaceRow(rows, row!, changed),
        removed: () => removeRow(rows, row!, id),
      },
    })
  }

  page.onShow(() => {
    const { row } = form.state
    const table = form.fields.find(({ key }) => key === row?.table)
    // the phone has ended the app over the page of a row
    if (!isOpen && row && table) return openRow(table, rowsOf(table)[row.place!], row.data)
    isOpen = false
    form.state.row = undefined
  })

  return {
    rowsOf,
    addRow: (table: Item) => (table.rowPicker ? pickNewRow(form, table.rowPicker, rowsOf(table)) : openRow(table)),
    showRow(table: Item, row: Row) {
      const hasRecord = table.detailpage && table.page !== 4 && keyOf(table, row)
      if (hasRecord && !canChange(table)) showRecord(form, table, row)
      else openRow(table, row)
    },
  }
}
