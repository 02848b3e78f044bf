import type { Field, Kind } from '@/components/forms/fields'
import { pickPlace, type Place } from '@/components/forms/pick'
import CheckSheet from '@/components/sheets/CheckSheet.vue'
import RadioSheet from '@/components/sheets/RadioSheet.vue'
import { formatDate } from '@/core/format'
import type { TemplateField } from '@/core/services/applyConfig'
import { utility } from '@/core/utility'

/*
 * The form of an application, as its server defines it, made of the lines that all forms have. Its record holds one text
 * for each field, as it is sent.
 */

export type FieldValues = Record<string, string>

/** A place that nobody chose. */
const NO_PLACE = JSON.stringify({ Location: '' })

const codesOf = (value: string) => value.split(',')

const option: Kind<string> = {
  text: (value, { options = [] }) =>
    codesOf(value)
      .flatMap((code) => options.find((option) => option.value === code)?.title ?? [])
      .join(','),
  async edit(page, value = '', { options = [], several }) {
    if (!several) return (await page.choose(options, { title: '请选择' })).value as string
    const chosen = await page.ask<{ value: string }[]>(CheckSheet, {
      options: options.map(({ title, value }) => ({ text: title, value })),
      chosen: codesOf(value),
    })
    return chosen.map(({ value }) => value).join(',')
  },
}

const suggestion = (texts: string[]): Kind<string> => ({
  text: (value) => value,
  edit: (page) => page.ask<string>(RadioSheet, { texts }),
})

/** Stored dates read like picked ones: without seconds, and a day without its midnight. */
const date = (type: 'minute' | 'day', ending: string): Kind<string> => ({
  text: (value, { fixed }) => (type === 'minute' && !fixed ? utility.dateMinutes(value) : utility.trimDate(value)),
  async edit(page, value) {
    const today = formatDate(new Date(), 'yyyy-MM-dd')
    return (await page.pickDate({ type, value: value || today, startYear: 2010, endYear: 2999 })).result + ending
  },
})

const place: Kind<string> = {
  text: (value) => readPlace(value)?.Location,
  edit: async (page, value) => JSON.stringify(await pickPlace(page, readPlace(value))),
}

function readPlace(text = ''): Place | undefined {
  try {
    return JSON.parse(text) || undefined
  } catch {
    return undefined
  }
}

const plain: Kind<string> = { text: (value) => value, edit() {} }

const dataTypes: Record<string, FieldKind> = {
  datetime: 'datetime',
  date: 'date',
  byte: 'number',
  int: 'number',
  decimal: 'number',
  varchar32: 'text',
  nvarchar32: 'text',
  nvarchar64: 'text',
  nvarchar128: 'text',
  nvarchar512: 'longText',
  location: 'place',
}

type FieldKind = keyof typeof entries

const kindOf = ({ ValuesText, Texts, DataType, Input }: TemplateField): FieldKind => {
  if (ValuesText) return 'option'
  if (Texts) return 'suggestion'
  const known = dataTypes[DataType]
  return Input === 'num' && known !== 'datetime' && known !== 'date' ? 'number' : (known ?? 'unknown')
}

/** How each kind of field is filled in. */
const entries = {
  option: ({ ValuesText }: TemplateField): Partial<Field> => ({
    kind: option,
    options: ValuesText!.ValuesText.map(({ Value, Text }) => ({ title: Text, value: Value })),
    several: ValuesText!.MultiSelect,
  }),
  suggestion: ({ Texts }: TemplateField) => ({ kind: suggestion(Texts!.Texts) }),
  datetime: () => ({ kind: date('minute', ':00') }),
  date: () => ({ kind: date('day', ' 00:00:00') }),
  number: () => ({ kind: 'number' as const, keyboard: 'decimal' as const }),
  text: () => ({ kind: 'text' as const }),
  longText: () => ({ kind: 'text' as const, long: true }),
  place: () => ({ kind: place }),
  /** Of a newer server: there is no way to show it. */
  unknown: () => ({ shown: () => false }),
}

const chosen: FieldKind[] = ['option', 'suggestion', 'datetime', 'date']

/** The lines of a form; `fixed` for reading only. */
export const templateLines = (template: TemplateField[], fixed = false): Field[] =>
  template.map((field) => {
    const kind = kindOf(field)
    return {
      kind: plain,
      ...(fixed && kind === 'number' ? {} : entries[kind](field)),
      label: field.Title,
      key: field.Field,
      placeholder: (chosen.includes(kind) ? '请选择' : '请输入') + field.Title,
      required: !fixed && field.NotNull,
      fixed,
      ...(kind.startsWith('date') && {
        changed: (_: string, values: FieldValues) => linkDates(template, field, values),
      }),
    }
  })

/**
 * Keeps two linked dates in order after one was picked: an end takes its start back with it, a start its end along. One
 * that may stay empty does.
 */
function linkDates(
  template: TemplateField[],
  { Field, MinFromField, MaxFromField }: TemplateField,
  values: FieldValues,
) {
  const partner = template.find((other) => other.Field === (MinFromField ?? MaxFromField))
  if (!partner) return
  const picked = values[Field]!
  const other = values[partner.Field]
  const isWrong = MinFromField ? other! > picked : other! < picked
  if (other ? isWrong : partner.NotNull) values[partner.Field] = picked
}

/** The values of a form as they are sent: of the stored ones those that it has a field for. */
export const valuesOf = (template: TemplateField[], stored: object = {}): FieldValues =>
  Object.fromEntries(
    template.map((field) => {
      const value = `${(stored as Record<string, string | null>)[field.Field] ?? ''}`
      return [field.Field, kindOf(field) === 'place' && !readPlace(value) ? NO_PLACE : value]
    }),
  )

/** The message of a field that this app has no line for: required and empty, it keeps the form from being sent. */
export const missingUnseen = (lines: Field[], values: FieldValues) =>
  lines.find(({ key, required, shown }) => required && shown?.() === false && !values[key as string]?.trim())
    ?.placeholder
