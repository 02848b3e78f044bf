import type { Named } from '@/core/records'
import { pickOrTypeCompany, pickText } from '@/components/forms/pick'
import { names } from '@/components/forms/fields'
import { getChanges } from '@/components/photos/fileList'
import { CodeType } from '@/core/enums'
import { utility } from '@/core/utility'
import { codeOptions } from '@/pickers/optionPickers'
import type { DateQuestion } from '@/platform/dialogs'
import type { Page } from '@/platform/page'
import type { CustomForm } from './customForm'
import { isSent, itemsOf, labelOf, type Item, type Option, type PageDefinition } from './definition'
import { pickInto } from './pickRow'
import { getRowChanges } from './rowChanges'

/** How fields of one kind keep, show, change and send their values. */
interface ItemKind<Value = any> {
  /** Stands before the label where there is no value. */
  ask?: '请输入' | '请选择' | '请选择或输入'
  /** The value where neither the record nor the definition has one; always a new one. */
  start(): Value | ''
  /** The record has no value: the default stands. */
  isEmpty(loaded: unknown): boolean
  /** A value of a record, a definition or a picked row, as the field keeps it. */
  read?(loaded: any): Value
  text?(value: Value, item: Item, record: object): unknown
  /** Without an answer the value stays. */
  edit?(page: Page, value: Value, item: Item, form: CustomForm): Promise<Value | void>
  /** What requests and display rules take. */
  sent?(value: Value): unknown
  /** The same where only changes are sent, which may wait for uploads. */
  changes?(value: Value, item: Item, definition: PageDefinition): Promise<unknown>
  /** What a row takes, if that is another thing. */
  sentInRow?(value: Value): unknown
  /** Writes it into a request, where it does not simply stand under its name. */
  write?(request: object, value: Value, item: Item): void
}

const isMissing = (value: unknown) => value === undefined || value === null
const isBlank = (value: unknown) => isMissing(value) || value === ''

/** Definitions write numbers as texts, too. Nothing chosen is not 0, though. */
export const isSame = (one: unknown, other: unknown) => one == other && (one === '') === (other === '')

const format = (value: unknown, { value2text }: Item, record: object) =>
  value2text ? value2text(value, record) : value

/** As many as a sheet has room for. */
const ON_A_SHEET = 8

/** One of a field's options: from a sheet, or from a page where there are many. */
const chooseOption = (page: Page, label: string, options: readonly Option[] = []): Promise<Option> =>
  options.length > ON_A_SHEET
    ? page.pick('/pages/common/select_options/select_options', {
        send: { params: { title: `请选择${label}`, datas: options } },
      })
    : page.choose(options, { title: label })

const text: ItemKind<string | number> = {
  ask: '请输入',
  start: () => '',
  isEmpty: isMissing,
  text: format,
  edit(page, value, item) {
    const title = labelOf(item)
    return pickText(page, { title, value: value as string, placeholder: `请输入${title}` })
  },
}

/** A date of one kind of the wheels. Stored ones have a time or a day too many. */
const date = (type: DateQuestion['type'], length: number): ItemKind<string> => ({
  ask: '请选择',
  start: () => '',
  isEmpty: isBlank,
  text: (value) => `${value}`.slice(0, length),
  edit: async (page, value) => (await page.pickDate({ type, value: /^\d/.test(value) ? `${value}` : '' })).result,
})

const month: ItemKind<string> = {
  ...date('month', 7),
  write(request, value, { yearname = 'Year', monthname = 'Month' }) {
    const [year = null, month = null] = value ? value.split('-') : []
    Object.assign(request, { [yearname]: year, [monthname]: month })
  },
}

const select: ItemKind = {
  ask: '请选择',
  start: () => '',
  isEmpty: isMissing,
  text(value, item, record) {
    if (item.value2text) return format(value, item, record)
    return item.options?.find((option) => isSame(option.value, value))?.text ?? value
  },
  edit: async (page, _, item) => (await chooseOption(page, labelOf(item), item.options)).value,
}

const textselect: ItemKind<string> = {
  ask: '请选择或输入',
  start: () => '',
  isEmpty: isBlank,
  async edit(page, value, item, form) {
    const label = labelOf(item)
    const choice = `${label}选择`
    if ((await page.choose([choice, '手动输入'], { title: label })) !== choice) {
      return text.edit!(page, value, item, form) as Promise<string>
    }
    const options = item.options?.length ? item.options : await codeOptions(item.basicCode!)
    return (await chooseOption(page, label, options)).text
  },
}

const basiccode: ItemKind<Named> = {
  ask: '请选择',
  start: () => ({ Id: '', Name: '' }),
  isEmpty: isBlank,
  text: (code) => code.Name,
  async edit(page, _, item) {
    const codes = await codeOptions(item.codeType ?? CodeType.Industry)
    const { value, text } = await chooseOption(page, labelOf(item), codes)
    return { Id: value as string, Name: text }
  },
  sent: (code) => code.Id,
}

/** Records name a company in two ways; columns and shown copies look for either. */
interface Company extends Named {
  GroupCompanyId: string
  CompanyName: string
}

function readCompany({ GroupCompanyId, CompanyName, Id, Name, Location, ...others }: any): Company {
  const [id, name] = [GroupCompanyId ?? Id ?? '', CompanyName ?? Name ?? '']
  return {
    ...others,
    Location: Location?.Location ?? Location ?? '',
    ...{ GroupCompanyId: id, CompanyName: name, Id: id, Name: name },
  }
}

const company: ItemKind<Company> = {
  ask: '请输入',
  start: () => readCompany({}),
  isEmpty: isBlank,
  read: readCompany,
  text: (company) => company.CompanyName,
  edit: async (page, value, item) =>
    readCompany(
      await pickOrTypeCompany(
        page,
        {
          title: labelOf(item),
          choice: '单位选择',
          placeholder: '请确保数据规范，手动填写的单位会直接加入单位库',
        },
        value,
      ),
    ),
  sent: (company) => company.GroupCompanyId,
  sentInRow: ({ Id, Name }) => ({ Id, Name }),
  write(request, { GroupCompanyId, CompanyName }, { name }) {
    utility.setObjValue(request, name!, GroupCompanyId)
    // a typed one has no id yet
    if (!GroupCompanyId && CompanyName) utility.setObjValue(request, `${name}Name`, CompanyName)
  },
}

const radio: ItemKind<boolean | null> = {
  start: () => null,
  isEmpty: (value) => value === undefined,
  read: (value) => (typeof value === 'boolean' ? value : null),
  text: (value, { options }) => options?.find((option) => radio.read!(option.value) === value)?.text,
}

const customselect: ItemKind = {
  ask: '请选择',
  start: () => ({ Id: '', Name: '' }),
  isEmpty: isBlank,
  text(value, item, record) {
    if (item.value2text) return format(value, item, record)
    return typeof value === 'object' ? value.Name : value
  },
  edit: (_page, _value, item, form) => pickInto(form, item),
}

const picked = (name: string): ItemKind<any[]> => ({
  ...customselect,
  start: () => [],
  // one that was picked alone is shown, too
  text: (value) => names((entry: any) => entry[name])([value].flat()),
})

const files: ItemKind<object[]> = {
  start: () => [],
  isEmpty: isBlank,
  changes: (list) => getChanges(list),
}

const table: ItemKind<object[]> = {
  start: () => [],
  isEmpty: (value) => value === undefined,
  read: (rows) => rows ?? [],
  changes: (rows, { name }, { listdetail }) => getRowChanges(rows, (row) => rowSent(row, listdetail?.[name!])),
}

/** A row as it travels. Its plain values stand in it as they are. */
async function rowSent(row: object, definition: PageDefinition = {}) {
  const sent: Record<string, unknown> = { ...row }
  for (const item of itemsOf(definition).filter(isSent)) {
    const value = utility.getObjValue(row, item.name!)
    if (value === undefined) continue
    const { changes, sentInRow } = kindOf(item)
    sent[item.name!] = changes ? await changes(value, item, definition) : sentInRow ? sentInRow(value) : value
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
export const kindOf = ({ ctrtype = '' }: Item) => (Object.hasOwn(kinds, ctrtype) ? kinds[ctrtype]! : text)

/** Typed on the text page and shown as it is. */
export const isPlainText = (item: Item) => kindOf(item) === text && item.ctrtype !== 'number' && !item.value2text

/** The value as the field keeps it; where there is none, its default. */
export function valueFrom(item: Item, loaded: unknown) {
  const { isEmpty, start, read = (value) => value } = kindOf(item)
  return read(isEmpty(loaded) ? (utility.clone(item.defaultvalue) ?? start()) : loaded)
}
