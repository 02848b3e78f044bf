import type { Column as TableColumn } from '@/components/display/table'

/*
 * The settings of a page that the server defines. `value2text` says how a value reads: as the server writes it a text or
 * a record, and a function once the definition has been read.
 */

export type Formatter = (value: any, record?: any) => unknown

/** The text of a function; or texts by value, the pattern of a date, a text with the names of fields in braces. */
export type FormatterSetting = string | { values: Record<string, string> } | { date: string } | { template: string }

export interface PageDefinition<Format = Formatter> {
  title?: string
  datas?: Block<Format>[]
  /** Go with every request, over what fields and keys say. */
  fixeds?: { name: string; value: unknown }[]
  /** The pages of the rows of tables, by the table's name. */
  listdetail?: Record<string, PageDefinition<Format>>
  /** What the server reads for the page: a query's name, or with type 2 a path of one of the servers. */
  method?: string | { type?: number; name: string; domain?: string }
  /** A list comes page by page. */
  paging?: boolean
  condition?: ListCondition<Format>
  /** The only keys of its opener that a picker passes on. */
  extendDataFields?: string[]
  istree?: boolean
  /** The page closes after a save. */
  goback?: boolean
  appPerm?: { webpage: string; api: string; domain?: string; pagemaps: { webPage: string; pageCode: string }[] }
  inputs?: TileGroup[]
  outputs?: TileGroup[]
}

interface Block<Format = Formatter> {
  label?: string
  items?: Item<Format>[]
  subdatas?: { label?: string; items?: Item<Format>[] }[]
}

/** A field of a record. */
export interface Item<Format = Formatter> {
  /** Where the value lies; it may be a path. Without a name it is only shown. */
  name?: string
  text?: string
  label?: string
  ctrtype?: string
  defaultvalue?: unknown
  /** Shows the value of the field with the same name once more. */
  shadow?: boolean
  /** 0: only read. */
  edit?: number | string
  /** The named fields show only while this one has the value. */
  displays?: { name: string; value: unknown }[]
  value2text?: Format
  /** Of a list's condition: it is chosen, not typed. */
  disabled?: boolean
  /** The id of a text that explains the field. */
  explain?: string

  options?: readonly Option[]
  /** The code lists that a text and a code are chosen from. */
  basicCode?: number
  codeType?: number
  /** The two members in which a month is sent. */
  yearname?: string
  monthname?: string
  /** The page that a value is picked on, and what of the picked row goes where. */
  model?: number
  pageCode?: string
  selects?: Mapping[]
  /** The field takes all mapped members as one record. */
  isobj?: boolean

  cols?: Column<Format>[]
  /** The member of a row that holds its key. */
  idname?: string
  /** The model of the pages of a row, or a link with {0} for its key. */
  page?: number | { url: string }
  addpage?: string
  editpage?: string
  detailpage?: string
  appspage?: string
  /** Rows are picked on another page. */
  selectAdd?: { model?: number; pageCode: string; name: string; selects: Mapping[] }
}

/** A record or a line of a table, whose members only its definition knows. */
export type Row = Record<string, any>

export interface Option {
  text: string
  value?: unknown
}

interface Mapping {
  /** The member to fill. */
  name: string
  /** The member of the picked row, if it has another name. */
  selectname?: string
  /** The member with its id: the field takes both as a pair. */
  selectidname?: string
  islink?: boolean
}

export interface Column<Format = Formatter> extends Omit<TableColumn, 'value2text'> {
  value2text?: Format
}

export interface Keyword {
  /** "year", "month", "quarter", "date", or typed text. */
  ctrtype?: string
  /** The member to send, or two joined by "|" for the year and its part. */
  name: string
  /** 1: begins with today's. */
  value?: number
  placeholder?: string
}

export interface ListCondition<Format = Formatter> {
  keywords?: Keyword
  more?: PageDefinition<Format> & { page?: number }
}

export interface Tile {
  label: string
  /** Its glyph. */
  font?: string
  pageCode?: string
  /** Model and page, such as "1_list". */
  custom?: string
  app?: string
  tips?: string
}

export interface TileGroup {
  label?: string
  apps: Tile[]
}

/** All fields, in their order. */
export const itemsOf = <Format>({ datas = [] }: Pick<PageDefinition<Format>, 'datas'>) =>
  datas.flatMap(({ items = [], subdatas }) => subdatas?.flatMap(({ items = [] }) => items) ?? items)

/** A field that only shows something is no part of what is sent. */
export const isSent = ({ name, shadow }: Item<unknown>) => !!name && !shadow

export const isReadOnly = ({ shadow, edit }: Item<unknown>) => !!shadow || `${edit}` === '0'

export const labelOf = ({ text, label }: Pick<Item<unknown>, 'text' | 'label'>) => text || label || ''
