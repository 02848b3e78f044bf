import { computed, ref, shallowReactive, toRaw, type Ref } from 'vue'
import type { Field } from '@/components/forms/fields'
import { withPhotos, type FileRecord } from '@/components/photos/fileList'
import { isRecord, type Named } from '@/core/records'
import { copyRecord, forgetRemoved, markRow, removedFrom } from '@/core/removals'
import { utility } from '@/core/utility'
import type { Page } from '@/platform/page'
import type { Item, PageDefinition, Row } from './definition'
import { isBlank, isPlainText, isSame, kindOf, readLoaded, readValue } from './kinds'

const { getObjValue, setObjValue, clone } = utility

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
  data?: FormState
  multiple?: boolean
  select?: Named
  selects?: Named[]
}

/** What a form holds. */
export interface FormState {
  /** The row whose page is open above the form: its table, its place unless it is new, and what that page holds. */
  row?: { table: string; place?: number; data?: FormState }
  /** What each field says, by its key. */
  [key: string]: any
}

/** A definition over a record: what a page of the server shows, changes and sends. */
export interface CustomForm {
  page: Page
  pageCode?: string
  id?: string
  definition: PageDefinition
  input: PageInput
  /** The `extends` of the opener. */
  keys: Record<string, unknown>
  /** The fields that go to the server. */
  fields: readonly Item[]
  /** The record as the server sent it; none while a new one is made. */
  loaded?: Row
  /** Nothing until a record has been read. */
  held: Ref<FormState | undefined>
  readonly state: FormState
  /** Of each field that holds something: it says something else than the record. Long tables are compared only once. */
  changes: ReadonlyMap<Item, Ref<boolean>>
  /** The record with what the user changed. */
  readonly record: Row
}

export function createForm(
  page: Page,
  definition: PageDefinition,
  input: PageInput = {},
  pageCode?: string,
): CustomForm {
  const { id, extends: keys = {}, item, data } = input
  const record = computed(() => changedRecord(form))
  const saysElse = (item: Item) =>
    contentOf(form.state[item.key]) !== contentOf(readLoaded(item, getObjValue(form.loaded, item.name)))
  const form: CustomForm = shallowReactive({
    ...{ page, pageCode, id, definition, input, keys },
    fields: definition.fields.filter((field) => isSent(field, definition, input)),
    loaded: item,
    changes: new Map(definition.holders.map((item) => [item, computed(() => saysElse(item))])),
    held: ref({ ...stateOf(definition, item), ...copyRecord(data) }),
    get state() {
      return form.held.value!
    },
    get record() {
      return record.value
    },
  })
  return form
}

/** A part of a record goes to the server inside its whole only: one that is picked here, or one of the keys. Rows take any. */
function isSent(field: Item, { fields, holders }: PageDefinition, { extends: keys, optype }: PageInput) {
  if (!holders.includes(field)) return false
  const holder = field.name.split('.').slice(0, -1).join('.')
  const isPicked = fields.some(({ name }) => field.name.startsWith(`${name}.`))
  return !holder || isPicked || optype !== undefined || isRecord(getObjValue(keys, holder))
}

/** What a form over a record holds at first; without one the defaults. */
export function stateOf({ holders }: PageDefinition, loaded?: object): FormState {
  function read(item: Item) {
    const value = copyRecord(readLoaded(item, getObjValue(loaded, item.name)))
    // the server has none of the rows that a new record begins with
    if (!loaded && item.ctrtype === 'table') for (const row of value) markRow(row, 'Adds')
    return value
  }
  return Object.fromEntries(holders.map((item) => [item.key, read(item)]))
}

/** Puts a record into the form, or begins a new one. */
export function fill(form: CustomForm, loaded?: object) {
  form.loaded = loaded
  form.held.value = stateOf(form.definition, loaded)
}

/** A file is told by its id: what else it has changes by itself. */
const contentOf = (value: unknown) => JSON.stringify(value, (_, part) => part?.uri ?? part?.FileId ?? part)

/** Whether the user would lose anything by leaving. */
export const isChanged = (form: CustomForm) => form.fields.some((field) => form.changes.get(field)!.value)

/** What nobody has changed reads as the server wrote it. */
function changedRecord(form: CustomForm) {
  const { state, changes, loaded = {} } = form
  return form.definition.holders.reduce<Row>((record, item) => {
    const value = toRaw(state[item.key])
    const isDefault = isBlank(getObjValue(loaded, item.name)) && !isBlank(value)
    return changes.get(item)!.value || isDefault ? putAt(record, item.name.split('.'), value) : record
  }, loaded)
}

/** A record with another value at a path. */
const putAt = (record: unknown, [name = '', ...rest]: string[], value: unknown): Row => ({
  ...(isRecord(record) && record),
  [name]: rest.length ? putAt(isRecord(record) && record[name], rest, value) : value,
})

/**
 * Gives a field a value, or without one its default. Whatever has the same name takes it, too, and the parts of a whole are
 * those of the new one.
 */
export function put({ definition, state }: CustomForm, name: string, value?: unknown) {
  for (const item of definition.holders) {
    if (item.name === name) state[item.key] = value === undefined ? readLoaded(item, value) : readValue(item, value)
    else if (item.name.startsWith(`${name}.`)) {
      state[item.key] = readLoaded(item, getObjValue(value as object, item.name.slice(name.length + 1)))
    }
  }
}

/** What a field holds, or shows of the record. */
export const valueOf = ({ state, record }: CustomForm, item: Item) =>
  item.key in state ? state[item.key] : readLoaded(item, item.name ? getObjValue(record, item.name) : undefined)

export const isShown = (form: CustomForm, { shownBy }: Item) =>
  !shownBy.length ||
  shownBy.some(({ item, value }) => {
    const { sent = (value) => value } = kindOf(item)
    return isSame(sent(valueOf(form, item)), value)
  })

export function textOf(form: CustomForm, item: Item) {
  const value = valueOf(form, item)
  const { text = () => value } = kindOf(item)
  return text(value, item, isBlank(value) && !form.loaded ? undefined : form.record) as string
}

/** Lets the user change a field: without an answer the value stays. */
export async function editField(form: CustomForm, item: Item) {
  const { edit, pick } = kindOf(item)
  if (!pick) return edit?.(form.page, valueOf(form, item), item)
  for (const [name, value] of await pick(form, item)) put(form, name, value)
}

/** Nobody can change it here. What has no name can still fill others. */
export const isFixed = ({ fields }: CustomForm, item: Item) =>
  item.shadow || !item.edit || !(item.name ? fields.includes(item) : item.picker.selects.length)

/** A field as a line of a form over what its fields hold. */
export function lineOf(form: CustomForm, item: Item, editing = false): Field {
  const { label, name, key, ctrtype, options } = item
  const fixed = !editing || isFixed(form, item)
  const line = {
    label,
    // what is only shown need not hold anything
    key: fixed || !name ? {} : key,
    placeholder: (kindOf(item).ask ?? '') + label,
    fixed,
    changed: (value: unknown) => put(form, name, value),
  }
  if (!fixed && isPlainText(item) && !isRecord(form.state[key])) return { ...line, kind: 'text' }
  if (!fixed && ctrtype === 'number') return { ...line, kind: 'number' }
  if (!fixed && ctrtype === 'radio') {
    // a condition can be taken back
    const stays = !form.input.settings || !!form.input.optype
    return { ...line, kind: 'chips', stays, options: options.map(({ text, value }) => ({ title: text, value })) }
  }
  return { ...line, kind: { text: () => textOf(form, item), edit: () => editField(form, item) } }
}

/** What a request says of the form: the keys, over them the fields, and over both what the definition fixes. */
export const getRequest = (form: CustomForm) => withPhotos(() => writeRequest(form))

async function writeRequest({ keys, fields, state, definition: { fixeds } }: CustomForm) {
  const request: Row = clone(keys)
  const isTaken = (name: string) =>
    [...fields, ...fixeds].some((other) => other.name === name) || getObjValue(keys, name) !== undefined
  for (const item of fields) {
    const value = toRaw(state[item.key])
    const { write, changes, sent = (value) => value } = kindOf(item)
    if (write) write(request, value, item, isTaken)
    else setObjValue(request, item.name, clone(changes ? await changes(value, item) : sent(value)))
  }
  for (const { name, value } of fixeds) request[name] = value
  return request
}

/** A record as it was saved. The server's answer may leave out what is empty now, and lists would go on showing it. */
export function savedRecord({ fields, changes, state }: CustomForm, answer?: object): Row {
  const changed = fields.filter((field) => changes.get(field)!.value)
  return { ...Object.fromEntries(changed.map(({ name, key }) => [name, toRaw(state[key])])), ...answer }
}

/** The record as a row of the table that it belongs to, with the keys of its opener. */
export function toRow({ keys, fields, state, record, loaded }: CustomForm) {
  const row: Row = { ...loaded, ...clone(keys) }
  return fields.reduce((row, { key, name, ctrtype }) => {
    const value = toRaw(state[key])
    if (ctrtype === 'files' || ctrtype === 'imgs') forgetUnsaved(value, getObjValue(loaded, name))
    return putAt(row, name.split('.'), getObjValue(record, name) ?? value)
  }, row)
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
  const names = form.definition.extendDataFields
  if (names.length) form.keys = Object.fromEntries(Object.entries(form.keys).filter(([name]) => names.includes(name)))
}
