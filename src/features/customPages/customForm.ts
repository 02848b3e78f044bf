import type { Named } from '@/core/records'
import { reactive, shallowReactive, toRaw } from 'vue'
import type { Field } from '@/components/forms/fields'
import type { FileRecord } from '@/components/photos/fileList'
import { copyRecord, forgetRemoved, removedFrom } from '@/core/removals'
import { utility } from '@/core/utility'
import type { Page } from '@/platform/page'
import { isReadOnly, isSent, itemsOf, labelOf, type Item, type PageDefinition } from './definition'
import { isPlainText, isSame, kindOf, valueFrom } from './kinds'

/** What a page is opened with, as its "params". */
export interface PageInput {
  /** What the page is about: goes with every request. */
  extends?: Record<string, unknown>
  id?: string
  edit?: boolean
  /** Of the page, unless its definition has one. */
  title?: string
  /** Of a row's page: 0 shows it, 1 adds one, 2 changes it. */
  optype?: 0 | 1 | 2
  settings?: PageDefinition
  item?: object
  data?: object
  multiple?: boolean
  select?: Named
  selects?: Named[]
}

/** A definition over a record: what a page of the server shows, changes and sends. */
export interface CustomForm {
  page: Page
  pageCode?: string
  id?: string
  definition: PageDefinition
  /** All fields, in their order. */
  items: Item[]
  input: PageInput
  /** The `extends` of the opener. */
  keys: Record<string, unknown>
  /** The record as the server sent it; none while a new one is made. */
  loaded?: Record<string, any>
  /** The same with what the user changed; the values of the fields stand where their names say. */
  record: Record<string, any>
  /** Gives all fields with a name a value that was picked elsewhere. */
  put(name: string, value: unknown): void
}

/** Of each field that shows only at times: the field that it depends on, and with which value. */
const rules = new WeakMap<Item, { source: Item; value: unknown }>()

export function createForm(
  page: Page,
  definition: PageDefinition,
  input: PageInput = {},
  pageCode?: string,
): CustomForm {
  const items = itemsOf(definition)
  const fieldOf = (name: string) => items.findLast((item) => item.name === name && !item.shadow)
  for (const source of items) {
    for (const { name, value } of source.displays ?? []) {
      const target = fieldOf(name)
      if (target) rules.set(target, { source, value })
    }
  }

  const form: CustomForm = shallowReactive({
    page,
    pageCode,
    definition,
    items,
    input,
    id: input.id,
    keys: input.extends ?? {},
    loaded: undefined,
    record: {},
    put(name: string, value: unknown) {
      const item = fieldOf(name) ?? items.find((item) => item.name === name)
      if (item) utility.setObjValue(form.record, name, valueFrom(item, value), true)
    },
  })
  fill(form)
  return form
}

/** Puts a record into the form, or begins a new one with the defaults. */
export function fill(form: CustomForm, loaded?: object) {
  const record = copyRecord(loaded ?? {})
  for (const item of form.items.filter(isSent)) {
    utility.setObjValue(record, item.name!, valueFrom(item, utility.getObjValue(record, item.name!)), true)
  }
  starts.set(record, contentOf(record))
  Object.assign(form, { loaded, record: reactive(record) })
}

function valueOf({ record }: CustomForm, item: Item) {
  const value = item.name ? utility.getObjValue<unknown>(record, item.name) : undefined
  return isSent(item) ? value : valueFrom(item, value)
}

export function isShown(form: CustomForm, item: Item) {
  const rule = rules.get(item)
  if (!rule) return true
  const { sent = (value) => value } = kindOf(rule.source)
  return isSame(sent(valueOf(form, rule.source)), rule.value)
}

export function textOf(form: CustomForm, item: Item) {
  const value = valueOf(form, item)
  // a formatter would make something of the nothing that a new record begins with
  if (value === '' && !form.loaded) return ''
  const { text } = kindOf(item)
  return (text ? text(value, item, form.record) : value) as string
}

/** Lets the user change a field: without an answer the value stays. */
export const editField = (form: CustomForm, item: Item) =>
  kindOf(item).edit?.(form.page, valueOf(form, item), item, form)

/** A field as a line of a form. */
export function lineOf(form: CustomForm, item: Item, editing = false): Field {
  const { ask = '', read } = kindOf(item)
  const label = labelOf(item)
  const line = { label, key: item.name ?? {}, placeholder: ask + label }
  const fixed = !editing || isReadOnly(item) || (!item.name && !item.selects)
  if (!fixed && isPlainText(item)) return { ...line, kind: 'text' }
  if (!fixed && item.ctrtype === 'number') return { ...line, kind: 'number' }
  if (!fixed && item.ctrtype === 'radio') {
    const options = (item.options ?? []).map(({ text, value }) => ({ title: text, value: read!(value) }))
    return { ...line, kind: 'chips', options }
  }
  return {
    ...line,
    // what is only read need not have a value in the record
    key: fixed ? {} : line.key,
    fixed,
    kind: { text: () => textOf(form, item), edit: () => editField(form, item) },
  }
}

/** What a request says of the form: the keys, over them the fields, and over both what the definition fixes. */
export async function getRequest({ keys, items, record, definition }: CustomForm) {
  const request: Record<string, unknown> = utility.clone(keys)
  for (const item of items.filter(isSent)) {
    const value = utility.getObjValue(record, item.name!)
    const { write, changes, sent = (value) => value } = kindOf(item)
    if (write) write(request, value, item)
    else utility.setObjValue(request, item.name!, changes ? await changes(value, item, definition) : sent(value))
  }
  for (const { name, value } of definition.fixeds ?? []) request[name] = value
  return request
}

/** The record as a row of the table that it belongs to, with the keys of its opener. */
export function toRow({ keys, items, record, loaded }: CustomForm) {
  const row: Record<string, unknown> = { ...loaded, ...utility.clone(keys) }
  for (const { name, ctrtype } of items.filter(isSent)) {
    const [member = ''] = name!.split('.')
    row[member] = toRaw(record)[member]
    if (ctrtype === 'files' || ctrtype === 'imgs') {
      forgetUnsaved(utility.getObjValue(record, name!), utility.getObjValue(loaded, name!))
    }
  }
  return row
}

/** The server hears nothing of files that came and went before a save. */
function forgetUnsaved(files: FileRecord[], loaded?: FileRecord[] | null) {
  const before = loaded ?? []
  const saved = [...removedFrom(before), ...before.filter(({ IsNew }) => !IsNew).map(({ FileId }) => FileId)]
  forgetRemoved(
    files,
    removedFrom(files).filter((id) => !saved.includes(id)),
  )
}

/** A picker asks only for what its definition names of its opener's keys, if it names any. */
export function keepKeys(form: CustomForm) {
  const { extendDataFields: names = [] } = form.definition
  if (names.length) form.keys = Object.fromEntries(Object.entries(form.keys).filter(([name]) => names.includes(name)))
}

/** Whether the user would lose anything by leaving. */
export const isChanged = ({ record }: CustomForm) => contentOf(record) !== starts.get(toRaw(record))

/** How the records of forms were when they came in. */
const starts = new WeakMap<object, string>()

/** A file is told by its id: what else it has changes by itself. */
const contentOf = (record: object) => JSON.stringify(record, (_, value) => value?.uri ?? value?.FileId ?? value)
