import { pickOrTypeCompany, pickText } from '@/components/forms/pick'
import { getChanges } from '@/components/photos/fileList'
import { isRecord, type Named } from '@/core/records'
import { copyRecord } from '@/core/removals'
import { utility } from '@/core/utility'
import { codeOptions } from '@/pickers/optionPickers'
import type { DateQuestion } from '@/platform/dialogs'
import type { Page } from '@/platform/page'
import type { CustomForm } from './customForm'
import type { Item, Option } from './definition'
import { plainText } from './formatter'
import { pickValues } from './pickRow'
import { getRowChanges } from './rowChanges'

/** How fields of one kind hold, show, change and send their values. Where there is none they hold an empty text. */
interface ItemKind<Value = any> {
  /** Stands before the label where there is no value. */
  ask?: '请输入' | '请选择' | '请选择或输入'
  /** What counts as a value of a record; without one the default stands. */
  isThere?(loaded: unknown): boolean
  /** A value of a record, a definition or a picked row, as the field holds it. */
  read?(loaded: any, item: Item): Value | ''
  text?(value: Value | '', item: Item, record?: object): unknown
  /** Without an answer the value stays. */
  edit?(page: Page, value: Value | '', item: Item): Promise<Value | void>
  /** The same where the answer is for other fields, too. */
  pick?(form: CustomForm, item: Item): Promise<[name: string, value: unknown][]>
  /** What requests and display rules take. */
  sent?(value: Value | ''): unknown
  /** The same in a row, if that is another thing. */
  sentInRow?(value: Value | ''): unknown
  /** Where only changes are sent, which may wait for uploads. */
  changes?(value: Value, item: Item): Promise<unknown>
  /** Writes it into a request, where it does not simply stand under its name. `isTaken` knows the names of all others. */
  write?(request: object, value: Value | '', item: Item, isTaken: (name: string) => boolean): void
}

const isMissing = (value: unknown) => value === undefined || value === null
export const isBlank = (value: unknown) => isMissing(value) || value === ''

const asItIs = (loaded: unknown) => loaded ?? ''

/** Definitions write numbers and answers of yes or no as texts, too. Nothing is only the same as nothing. */
export const isSame = (one: unknown, other: unknown) =>
  isBlank(one) || isBlank(other) ? isBlank(one) && isBlank(other) : one == other || `${one}` === `${other}`

/** Without a record there is nothing that a formatter could make a text of. */
const format = (value: unknown, { value2text = plainText }: Item, record?: object) =>
  record ? value2text(value, record) : ''

/** Nor where nothing was chosen: "停用" for all but 1 would say it of a record without a status. */
const formatChosen: typeof format = (value, item, record) => (isBlank(value) ? '' : format(value, item, record))

/** As many as a sheet has room for. */
const ON_A_SHEET = 8

/** One of a field's options: from a sheet, or from a page where there are many. */
const chooseOption = (page: Page, label: string, options: readonly Option[]): Promise<Option> =>
  options.length > ON_A_SHEET
    ? page.pick('/pages/common/select_options/select_options', {
        send: { params: { title: `请选择${label}`, datas: options } },
      })
    : page.choose(options, { title: label })

const text: ItemKind<string | number> = {
  ask: '请输入',
  isThere: (value) => !isMissing(value),
  text: format,
  edit: (page, value, { label }) =>
    pickText(page, { title: label, value: plainText(value) as string, placeholder: `请输入${label}` }),
}

/** A date of one kind of the wheels. Stored ones have a time or a day too many. */
const date = (type: DateQuestion['type'], length: number): ItemKind<string> => ({
  ask: '请选择',
  text: (value) => `${value}`.slice(0, length).replace('T', ' '),
  edit: async (page, value) => (await page.pickDate({ type, value: /^\d/.test(value) ? `${value}` : '' })).result,
})

const month: ItemKind<string> = {
  ...date('month', 7),
  // a record may have it as one number
  read: (loaded = '') =>
    `${loaded}`.replace(/^(\d{4})\D?(\d\d?)(\D.*)?$/, (_, year, part) => `${year}-${part.padStart(2, '0')}`),
  write(request, value, { yearname, monthname }) {
    const [year = null, month = null] = value ? value.split('-') : []
    Object.assign(request, { [yearname]: year, [monthname]: month })
  },
}

const select: ItemKind = {
  ask: '请选择',
  isThere: text.isThere,
  text: (value, item, record) =>
    (!item.value2text && item.options.find((option) => isSame(option.value, value))?.text) ||
    formatChosen(value, item, record),
  edit: async (page, _, { label, options }) => (await chooseOption(page, label, options)).value,
}

const textselect: ItemKind<string> = {
  ask: '请选择或输入',
  text: plainText,
  async edit(page, value, item) {
    const { label, options, basicCode } = item
    const choice = `${label}选择`
    const isTyped =
      (!options.length && !basicCode) || (await page.choose([choice, '手动输入'], { title: label })) !== choice
    if (isTyped) return text.edit!(page, value, item) as Promise<string>
    return (await chooseOption(page, label, options.length ? options : await codeOptions(basicCode))).text
  },
}

/** Some records have only the id where others have both. */
const readNamed = (loaded: any = '') =>
  isRecord(loaded) || loaded === '' ? (loaded as Named | '') : { Id: loaded, Name: loaded }

const nobody = { Id: '', Name: '' }

const basiccode: ItemKind<Named> = {
  ask: '请选择',
  read: readNamed,
  text: (code) => code && code.Name,
  async edit(page, _, { label, codeType }) {
    const { value, text } = await chooseOption(page, label, await codeOptions(codeType))
    return { Id: value as string, Name: text }
  },
  sent: (code) => (code ? code.Id : ''),
  sentInRow: (code) => code || nobody,
}

/** Records name a company in two ways; columns and shown copies look for either. */
interface Company extends Named {
  GroupCompanyId: string
  CompanyName: string
}

function readCompany(loaded?: any): Company | '' {
  const company = readNamed(loaded) as any
  const id = company.GroupCompanyId || company.Id || ''
  const name = company.CompanyName || company.Name || ''
  return id || name ? { ...company, GroupCompanyId: id, CompanyName: name, Id: id, Name: name } : ''
}

const company: ItemKind<Company> = {
  ask: '请输入',
  read: readCompany,
  text: (company) => company && company.CompanyName,
  edit: async (page, value, { label }) =>
    readCompany(
      await pickOrTypeCompany(
        page,
        { title: label, choice: '单位选择', placeholder: '请确保数据规范，手动填写的单位会直接加入单位库' },
        value || undefined,
      ),
    ) as Company,
  sent: (company) => (company ? company.Id : ''),
  sentInRow: (company) => (company ? { Id: company.Id, Name: company.Name } : nobody),
  write(request, company, { name }, isTaken) {
    utility.setObjValue(request, name, company ? company.Id : '')
    if (!company || company.Id) return
    // a typed one has no id yet: its name stands beside it
    if (isTaken(`${name}Name`)) Object.assign(request, { [`${name}.Name`]: company.Name })
    else utility.setObjValue(request, `${name}Name`, company.Name)
  },
}

const isGiven = (value: unknown) => value !== undefined

const radio: ItemKind = {
  isThere: isGiven,
  read(loaded = null, { options }) {
    const chosen = options.find((option) => isSame(option.value, loaded))
    return chosen ? (chosen.value ?? null) : loaded
  },
  text: (value, { options }) => options.find((option) => isSame(option.value, value))?.text,
  // a form has its chips for this, the search field of a list has not
  edit: select.edit,
}

const customselect: ItemKind = {
  ask: '请选择',
  // what was saved without a choice comes back as a record of nothing
  text: (value, item, record) =>
    isRecord(value) && Object.values(value).every(isBlank) ? '' : formatChosen(value, item, record),
  pick: pickValues,
  sent: (value) => value || nobody,
  sentInRow: (value) => value || nobody,
}

const toList = (loaded: unknown) => (Array.isArray(loaded) ? loaded : loaded ? [loaded] : [])

const toRecords = (loaded: unknown) => (toList(loaded).every(isRecord) ? toList(loaded) : [])

const picked = (member: string): ItemKind<any[]> => ({
  ask: '请选择',
  read: toList,
  text: (list) => plainText(toList(list).map((entry) => entry[member] || entry)),
  pick: pickValues,
})

const files: ItemKind<object[]> = { read: toRecords, changes: (list) => getChanges(list) }

const table: ItemKind<object[]> = {
  isThere: isGiven,
  read: toRecords,
  changes: (rows, item) => getRowChanges(rows, (row) => rowSent(row, item)),
}

/** A row as it travels, whichever of its pages it was on. Its plain values stand in it as they are. */
async function rowSent(row: object, { rows }: Item) {
  const sent: Record<string, unknown> = { ...row }
  for (const item of rows ? [...rows.add.fields, ...rows.edit.fields] : []) {
    const loaded = utility.getObjValue(row, item.name)
    if (loaded === undefined) continue
    const { changes, sentInRow } = kindOf(item)
    const value = readValue(item, loaded ?? undefined)
    sent[item.name] = changes ? await changes(value, item) : sentInRow ? sentInRow(value) : loaded
  }
  return sent
}

const kinds: Record<string, ItemKind> = {
  datetime: date('minute', 16),
  date: date('day', 10),
  month,
  year: date('year', 4),
  select,
  textselect,
  basiccode,
  company,
  radio,
  customselect,
  persons: picked('LocationName'),
  customlabels: picked('Name'),
  files,
  imgs: files,
  table,
}

/** What the app does not know is a text. */
export const kindOf = ({ ctrtype }: Item) => (Object.hasOwn(kinds, ctrtype) ? kinds[ctrtype]! : text)

/** Typed on the text page and shown as it is. */
export const isPlainText = (item: Item) => kindOf(item) === text && item.ctrtype !== 'number' && !item.value2text

/** A value as the field holds it. */
export const readValue = (item: Item, value: unknown) => (kindOf(item).read ?? asItIs)(value, item)

/** The same of a record: where it has none, the default stands. */
export function readLoaded(item: Item, loaded: unknown) {
  const { isThere = (value) => !isBlank(value) } = kindOf(item)
  return readValue(item, isThere(loaded) ? loaded : copyRecord(item.defaultvalue))
}
