import type { Column } from '@/components/display/table'
import { CodeType } from '@/core/enums'
import { isRecord } from '@/core/records'
import { makeFormatter, plainText, type FormatterSetting } from './formatter'

/*
 * Pages that the server defines. Their administrators write the settings: an option may be missing, null or an empty text,
 * and a number may be a text. `readDefinition` makes a definition of them that is whole, in which every option has a value.
 * Nothing else asks whether one is there, and nobody changes a definition.
 */

/** The options of a field, each with what it is where nothing is written. */
const itemOptions = {
  /** Where the value lies; it may be a path. Without a name it is only shown. */
  name: '',
  ctrtype: '',
  /** Shows the value of the field with the same name once more. */
  shadow: false,
  /** 0: only read. */
  edit: 1,
  /** Of a list's condition: it is chosen, not typed. */
  disabled: false,
  /** The id of a text that explains the field. */
  explain: '',

  /** The code lists that a text and a code are chosen from. */
  basicCode: 0,
  codeType: CodeType.Industry as number,
  /** The two members in which a month is sent. */
  yearname: 'Year',
  monthname: 'Month',
  /** The field takes all members of a picked row that it maps as one record. */
  isobj: false,

  /** Of a table: the member of a row that holds its key, and the pages of a row. */
  idname: '',
  addpage: '',
  editpage: '',
  detailpage: '',
  appspage: '',
}

/** The page that a row is picked on. */
const pickerOptions = { model: 2, pageCode: '' }

/** A member to fill; that of the picked row, if it has another name; and that of its id, for a field that takes both. */
const mappingOptions = { name: '', selectname: '', selectidname: '', islink: false }

const columnOptions = { text: '', name: '', field: '', width: 0, no: false }

/** A list may come page by page, and a form close after a save. */
const pageOptions = { title: '', paging: false, istree: false, goback: false }

/** What the server reads for a page: a query, or with type 2 a path of one of the servers. */
const methodOptions = { type: 0, name: '', domain: '' }

/**
 * A year, month, quarter, date or typed text, and the member to send it in, or two joined by "|" for the year and its part.
 * With the value 1 it begins with today's.
 */
const keywordOptions = { ctrtype: '', name: '', value: 0, placeholder: '' }

/** `font` is its glyph, and `custom` a model and its page, such as "1_list". */
const tileOptions = { label: '', font: 'icon-apps', pageCode: '', custom: '', app: '', tips: '' }

const permissionOptions = { webpage: '', api: '', domain: '' }

type Written<Options> = { readonly [Name in keyof Options]?: Options[Name] | null }
type List<Entry> = readonly Entry[] | null

export interface Option {
  readonly text: string
  readonly value?: unknown
}

interface PickerSettings extends Written<typeof pickerOptions> {
  selects?: List<Written<typeof mappingOptions>>
}

export interface ColumnSettings extends Written<typeof columnOptions> {
  css?: Column['css']
  value2text?: FormatterSetting | null
}

export interface ItemSettings extends Written<typeof itemOptions>, PickerSettings {
  text?: string | null
  label?: string | null
  defaultvalue?: unknown
  /** The named fields show only while this one has the value. */
  displays?: List<{ name: string; value: unknown }>
  value2text?: FormatterSetting | null
  options?: List<Option>
  cols?: List<ColumnSettings>
  /** The model of the pages of a row, or a link with {0} for its key. */
  page?: number | { url: string } | null
  /** Rows are picked on another page. */
  selectAdd?: (PickerSettings & { name?: string | null }) | null
}

interface BlockSettings {
  label?: string | null
  items?: List<ItemSettings>
  subdatas?: List<BlockSettings>
}

export interface TileGroupSettings {
  label?: string | null
  apps?: List<Written<typeof tileOptions>>
}

/** A page as the server writes it. */
export interface PageSettings extends Written<typeof pageOptions> {
  datas?: List<BlockSettings>
  /** Go with every request, over what fields and keys say. */
  fixeds?: List<{ name: string; value: unknown }>
  /** The pages of the rows of tables, by the table's name. */
  listdetail?: Record<string, PageSettings | null> | null
  method?: string | Written<typeof methodOptions> | null
  condition?: { keywords?: Written<typeof keywordOptions> | null; more?: PageSettings | null } | null
  /** The only keys of its opener that a picker passes on. */
  extendDataFields?: List<string>
  appPerm?: (Written<typeof permissionOptions> & { pagemaps?: List<{ webPage: string; pageCode: string }> }) | null
  inputs?: List<TileGroupSettings>
  outputs?: List<TileGroupSettings>
}

/** By their codes, the settings of pages that tables name for their rows. */
export type RowPages = Record<string, PageSettings | undefined>

/** A record or a line of a table, whose members only its definition knows. */
export type Row = Record<string, any>

export interface PageDefinition extends Readonly<ReturnType<typeof readPage>> {
  /** More conditions of a list, on a page of their own. */
  more?: PageDefinition
}

export interface Item extends Readonly<ReturnType<typeof readItem>> {
  /** The pages of a table's rows, where these belong to the record. */
  rows?: { readonly add: PageDefinition; readonly edit: PageDefinition }
}

export type Picker = Readonly<ReturnType<typeof readPicker>>
export type Keyword = Readonly<typeof keywordOptions>
export type Tile = Readonly<typeof tileOptions>

const isLeftOut = (value: unknown) => value === undefined || value === null || value === ''

const readOptions = <Options extends object>(defaults: Options, settings: object | null | undefined) =>
  Object.fromEntries(
    Object.entries(defaults).map(([name, value]) => [name, readOption(settings?.[name as never], value)]),
  ) as Options

function readOption(written: unknown, value: unknown) {
  if (isLeftOut(written)) return value
  if (typeof value === 'number') return isNaN(Number(written)) ? value : Number(written)
  return typeof value === 'boolean' ? !/^(0|false)$/.test(`${written}`) : `${written}`
}

/** One entry may stand there without its list. What is none is passed over. */
const readList = <Entry>(list: List<Entry> | undefined) => [list ?? []].flat().filter(isRecord) as Entry[]

/** An option may be only its text. */
const readChoices = (list: unknown) =>
  (Array.isArray(list) ? list : [])
    .filter((option) => !isLeftOut(option))
    .map((option): Partial<Option> => (isRecord(option) ? option : { text: option }))
    .map(({ text, value = text }): Option => ({ text: `${text || value}`, value }))
    .filter(({ value }) => value !== undefined)

/** What has a name: first a whole, then what is a part of it. */
function inOrder<Entry extends { name: string }>(entries: Entry[]) {
  const depth = ({ name }: Entry) => name.split('.').length
  return entries.filter(({ name }) => name).sort((one, other) => depth(one) - depth(other))
}

const readPicker = (settings: PickerSettings) => ({
  ...readOptions(pickerOptions, settings),
  selects: inOrder(
    readList(settings.selects).map((mapping) => {
      const { selectname, ...others } = readOptions(mappingOptions, mapping)
      return { ...others, selectname: selectname || others.name }
    }),
  ),
})

/** Stands where a table names no columns: its rows are there, and can be tapped. */
const wholeRow: Column = { text: '', value2text: (_, row) => plainText(row) }

function readColumn({ css, value2text, ...settings }: ColumnSettings): Column {
  const { field, ...column } = readOptions(columnOptions, settings)
  const format = makeFormatter(value2text) ?? plainText
  return { ...column, name: field || column.name, css: css ?? undefined, value2text: format }
}

function readItem(settings: ItemSettings) {
  const { text, label, page, defaultvalue, selectAdd } = settings
  const options = readOptions(itemOptions, settings)
  const cols = readList(settings.cols).map(readColumn)
  const choices = readChoices(settings.options)
  const plain = (value: unknown) => choices.find((choice) => `${choice.value}` === `${value}`)?.text ?? plainText(value)
  return {
    ...options,
    /** Its place in what a form holds. There a path would lead on into records. */
    key: `${options.name}#${options.ctrtype}`.replaceAll('.', '/'),
    label: text || label || '',
    defaultvalue: isLeftOut(defaultvalue) ? undefined : defaultvalue,
    value2text: makeFormatter(settings.value2text, plain),
    options: choices,
    picker: readPicker(settings),
    /** It shows only while one of these fields has the value beside it. */
    shownBy: [] as { item: Item; value: unknown }[],
    cols: cols.length ? cols : [wholeRow],
    /** The model of a row's pages, or a link with {0} for its key. */
    page: Number(page) || 1,
    link: (typeof page === 'object' && page?.url) || '',
    rowPicker: selectAdd?.pageCode ? { ...readPicker(selectAdd), name: selectAdd.name || '' } : undefined,
  }
}

/** Whether a table's rows have a page in the definition itself. */
export function rowPageOf({ listdetail }: PageSettings, { name }: ItemSettings) {
  const page = listdetail?.[name ?? '']
  return isRecord(page) ? page : undefined
}

/** A row that was picked has no page of its own: its columns are shown, and it can be taken out again. */
const pickedRow = ({ text, label, cols }: ItemSettings): PageSettings => ({
  title: text || label,
  datas: readList(cols)
    .filter(({ no }) => !no)
    .map(({ name, field, ...column }) => ({ items: [{ ...column, name: field || name, shadow: true }] })),
})

function readRowPages(page: PageSettings, table: ItemSettings, pages: RowPages): Item['rows'] {
  const own = rowPageOf(page, table)
  const [toAdd, toEdit] = [own ?? pages[table.addpage ?? ''], own ?? pages[table.editpage ?? '']]
  const edit = toEdit ?? toAdd ?? (table.selectAdd && pickedRow(table))
  return edit ? { add: readDefinition(toAdd ?? edit, pages), edit: readDefinition(edit, pages) } : undefined
}

function readPage(settings: PageSettings, pages: RowPages) {
  const { method, condition, appPerm } = settings
  const written = new Map<Item, ItemSettings>()
  const readPart = (part: BlockSettings) => ({
    label: part.label || '',
    items: readList(part.items).map((options): Item => {
      let rows: Item['rows']
      // a row may have rows with the same pages: each is read once it is needed
      const get = () => (rows ??= readRowPages(settings, options, pages))
      const item = Object.defineProperty(readItem(options), 'rows', { get, enumerable: true })
      written.set(item, options)
      return item
    }),
  })
  /** Each with its parts; most have only one. */
  const blocks = readList(settings.datas).map((block) => {
    const parts = readList(block.subdatas)
    return { label: block.label || '', parts: (parts.length ? parts : [{ items: block.items }]).map(readPart) }
  })

  const named = inOrder([...written.keys()])
  const fields = named.filter(({ shadow }) => !shadow)
  for (const [item, { displays }] of written) {
    for (const { name, value } of readList(displays)) {
      fields.findLast((other) => other.name === name)?.shownBy.push({ item, value })
    }
  }
  const isPartOf = (whole: Item, { name }: Item) => name.startsWith(`${whole.name}.`)

  const query = readOptions(methodOptions, typeof method === 'string' ? { name: method } : method)
  const keywords = readOptions(keywordOptions, condition?.keywords)
  const permission = readOptions(permissionOptions, appPerm)
  return {
    ...readOptions(pageOptions, settings),
    blocks,
    /** All fields, in their order. */
    items: [...written.keys()],
    /** Those that a record has. */
    fields,
    /** Those with a value of their own. A part of what is chosen as a whole has not, nor has what has no name. */
    holders: named.filter((part) => !fields.some((it) => it.ctrtype !== 'customselect' && isPartOf(it, part))),
    /** Of a list: what its rows look like. */
    table: blocks.at(-1)?.parts[0]?.items[0] ?? (readItem({}) as Item),
    fixeds: readList(settings.fixeds).filter(({ name }) => name),
    method: query.name ? query : undefined,
    /** The query that gives a record. */
    query: typeof method === 'string' ? method : '',
    keywords: keywords.name ? keywords : undefined,
    extendDataFields: [settings.extendDataFields ?? []].flat().filter(Boolean),
    permission: permission.api ? { ...permission, pagemaps: readList(appPerm?.pagemaps) } : undefined,
    tiles: [...readList(settings.inputs), ...readList(settings.outputs)].map(({ label, apps }) => ({
      label: label || '',
      apps: readList(apps).map((tile) => readOptions(tileOptions, tile)),
    })),
  }
}

export const readDefinition = (settings: PageSettings, pages: RowPages = {}): PageDefinition => ({
  ...readPage(settings, pages),
  more: settings.condition?.more ? readDefinition(settings.condition.more) : undefined,
})

/** All fields of a page, as they are written. */
export const itemsOf = ({ datas }: PageSettings) =>
  readList(datas).flatMap(({ items, subdatas }) =>
    [{ items }, ...readList(subdatas)].flatMap((part): ItemSettings[] => readList(part.items)),
  )
