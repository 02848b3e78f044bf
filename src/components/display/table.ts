import type { StyleValue } from 'vue'
import { utility } from '@/core/utility'

export interface Column {
  text: string
  /** Where the cell's value lies in a row: a field or a path. `field` goes before `name`. */
  name?: string
  field?: string
  width?: number
  css?: StyleValue
  /** Numbers the rows. */
  no?: boolean
  value2text?: (value: any, row: any) => unknown
}

export function cellText(column: Column, row: object, index: number) {
  if (column.no) return index + 1
  const value = utility.getObjValue(row, column.field ?? column.name ?? '')
  return column.value2text ? column.value2text(value, row) : value
}
