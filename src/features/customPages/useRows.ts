import { shallowRef } from 'vue'
import { usePage } from '@/platform/page'
import { keepKeys, type CustomForm } from './customForm'
import type { Item, Row } from './definition'
import { editRecord, showRecord, type Changes } from './recordPages'

/**
 * What the user can do with the rows on a page: they open their records, and with `op` 1 these can be changed and new ones
 * added. As a picker the page lets the user mark one row instead, and answers it.
 */
export function useRows(form: CustomForm, picking = false) {
  const page = usePage<{ op?: string }>()
  const editing = page.query.op === '1' && !picking
  if (picking) keepKeys(form)

  const selected = shallowRef<Row[]>([])
  page.onButton(() => (selected.value.length ? page.answer('selected', selected.value[0]) : page.back()))

  function open(table: Item, row: Row, changes: Changes) {
    if (picking) return
    if (editing && table.editpage) editRecord(form, table, row, changes)
    else showRecord(form, table, row)
  }

  return { editing, selected, open }
}
