import { fillText, formatDate } from '@/core/format'
import { readFunction } from './expression'
import { itemsOf, type Formatter, type FormatterSetting, type Item, type PageDefinition } from './definition'

/** What says how a value reads. Where it cannot be read, or fails, the value stays as it is. */
export function makeFormatter(setting: FormatterSetting | Formatter): Formatter {
  if (typeof setting === 'function') return setting
  const format = read(setting)
  return (value, record) => {
    try {
      return format(value, record) ?? ''
    } catch {
      return value
    }
  }
}

function read(setting: FormatterSetting): Formatter {
  if (typeof setting === 'string') {
    try {
      return readFunction(setting)
    } catch (error) {
      console.warn(error)
      return (value) => value
    }
  }
  if ('values' in setting) return (value) => (Object.hasOwn(setting.values, value) ? setting.values[value] : value)
  if ('date' in setting) return (value) => value && formatDate(dateOf(value), setting.date)
  return (_, record) => fillText(setting.template, record)
}

function dateOf(text: string) {
  const date = new Date(text.replaceAll('-', '/'))
  if (isNaN(date.getTime())) throw new RangeError(`no date: ${text}`)
  return date
}

/** Servers write null for what there is not. Only what is called a value is one, and stays as it is. */
function dropNulls(holder: object) {
  for (const [name, member] of Object.entries(holder)) {
    if (name === 'value') continue
    if (member === null) delete holder[name as never]
    else if (typeof member === 'object') dropNulls(member)
  }
}

/** Makes functions of all settings in a definition as the server sends it, in place. */
export function prepare(definition: PageDefinition<FormatterSetting>) {
  dropNulls(definition)
  return makeFormatters(definition)
}

function makeFormatters(definition: PageDefinition<FormatterSetting | Formatter>) {
  const readFormat = (holder: { value2text?: FormatterSetting | Formatter }) => {
    if (holder.value2text) holder.value2text = makeFormatter(holder.value2text)
  }
  for (const item of itemsOf(definition) as Item<FormatterSetting | Formatter>[]) {
    readFormat(item)
    item.cols?.forEach(readFormat)
  }
  Object.values(definition.listdetail ?? {}).forEach(makeFormatters)
  if (definition.condition?.more) makeFormatters(definition.condition.more)
  return definition as PageDefinition
}
