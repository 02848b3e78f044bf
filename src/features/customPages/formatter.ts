import { fillText, formatDate } from '@/core/format'
import { isRecord } from '@/core/records'
import { readFunction } from './expression'

/** How a value reads, beside the record that it belongs to. */
type Formatter = (value: any, record?: any) => unknown

/** The text of a function; or texts by value, the pattern of a date, a text with the names of fields in braces. */
export type FormatterSetting =
  string | { values?: Record<string, string> | null; date?: string | null; template?: string | null }

/** What a setting says of how a value reads, if it says anything. Where it cannot be read, or fails, the value reads plain. */
export function makeFormatter(
  setting: FormatterSetting | null | undefined,
  plain: (value: unknown) => unknown = plainText,
): Formatter | undefined {
  const format = setting ? read(setting) : undefined
  return (
    format &&
    ((value, record) => {
      try {
        return plainText(format(value, record) ?? '')
      } catch {
        return plain(value)
      }
    })
  )
}

function read(setting: FormatterSetting): Formatter | undefined {
  if (typeof setting === 'string') {
    try {
      return readFunction(setting)
    } catch (error) {
      return void console.warn(error)
    }
  }
  const { values, date, template } = setting
  if (values) return (value) => (Object.hasOwn(values, value) ? values[value] : plainText(value))
  if (date)
    return (value) =>
      value &&
      formatDate(
        dateOf(value),
        date.replace(/[YDH]/g, (letter) => letter.toLowerCase()),
      )
  if (template) return (_, record) => fillText(template, record)
}

/** Servers put a blank or a "T" between a date and its time. */
function dateOf(text: string) {
  const date = new Date(text.slice(0, 19).replace('T', ' ').replaceAll('-', '/'))
  if (isNaN(date.getTime())) throw new RangeError(`no date: ${text}`)
  return date
}

/** A value as it stands; of a record its name, or else all its texts that are no ids. */
export function plainText(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(plainText).filter(Boolean).join('、')
  if (!isRecord(value)) return value
  const texts = Object.entries(value).filter(([name, text]) => text && typeof text === 'string' && !/id$/i.test(name))
  const named = texts.find(([name]) => name === 'Name') ?? texts.find(([name]) => name.endsWith('Name'))
  return named ? named[1] : texts.map(([, text]) => text).join(' ')
}
