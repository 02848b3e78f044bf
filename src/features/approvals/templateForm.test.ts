/*
 * Checks how the fields of an application template become form lines: how stored values read, what
 * picking stores, how paired dates correct each other and which required values are reported. The
 * helpers build small templates, and a stubbed page answers the pickers, so the whole path from
 * template field to stored value runs without a screen.
 */
import { describe, expect, it } from 'vitest'
import { faultOf, kindOf, type Field } from '@/components/forms/fields'
import type { TemplateField } from '@/core/services/applyConfig'
import type { Page } from '@/platform/page'
import { missingUnseen, templateLines, valuesOf } from './templateForm'

const field = (Field: string, more: Partial<TemplateField> = {}): TemplateField => ({
  Field,
  Title: Field,
  DataType: 'nvarchar64',
  value: '',
  text: '',
  ...more,
})

/**
 * Values are numbered from 1 in the order of the texts, so '2' stands for the second.
 */
const options = (...texts: string[]) => ({
  Field: '',
  MultiSelect: true,
  ValuesText: texts.map((Text, place) => ({ Value: `${place + 1}`, Text })),
})

/**
 * A line without a kind shows its value as it is.
 */
const textOf = (line: Field, value: string) => (kindOf(line) ? kindOf(line)!.text(value, line) : value)

const place = '{"Lat":32.1,"Lng":119.9,"Location":"甲醇储罐区"}'

describe('a field of a template', () => {
  // In the first case the stored order is kept and 9, which no option has, is dropped: '2,9,1'
  // reads as the second and first texts.
  it.each<[string, Partial<TemplateField>, string, string | undefined]>([
    [
      'an option list counts before its type',
      { DataType: 'date', ValuesText: options('飞机', '火车') },
      '2,9,1',
      '火车,飞机',
    ],
    ['suggestions', { Texts: { Field: '', Texts: ['培训'] } }, '参观', '参观'],
    ['a day', { DataType: 'date' }, '2024-05-06 00:00:00', '2024-05-06'],
    ['a day and time', { DataType: 'datetime' }, '2024-05-06 08:30:00', '2024-05-06 08:30'],
    ['a place', { DataType: 'location' }, place, '甲醇储罐区'],
    ['a place that cannot be read', { DataType: 'location' }, '甲醇', undefined],
    ['a text for numbers', { Input: 'num' }, '3.5', '3.5'],
    ['an unknown type', { DataType: 'table' }, 'x', 'x'],
  ])('reads right: %s', (_, more, value, text) => {
    const [line] = templateLines([field('A', more)], true)
    expect(textOf(line!, value)).toBe(text)
    // A line without `shown` counts as visible; here only the unknown type must be hidden.
    expect(line!.shown?.() ?? true).toBe(more.DataType !== 'table')
  })

  it('keeps what is picked as it is sent', async () => {
    // The stub picks the first entry of a plain choice, all but the first of a multiple one, and
    // types a fixed text where no options are given.
    const page = {
      choose: async ([first]: object[]) => first,
      ask: async (_: unknown, { options }: any) => options?.slice(1) ?? '参观',
      pickDate: async () => ({ result: '2024-05-06 08:30' }),
    } as unknown as Page
    const pick = (more: Partial<TemplateField>) => {
      const [line] = templateLines([field('A', more)])
      return kindOf(line!)!.edit(page, '', line!)
    }
    const list = options('飞机', '火车', '汽车')
    // All but the first of three options gives '2,3', joined by commas; the single choice below
    // stores one bare value.
    expect(await pick({ ValuesText: list })).toBe('2,3')
    expect(await pick({ ValuesText: { ...list, MultiSelect: false } })).toBe('1')
    expect(await pick({ Texts: { Field: '', Texts: [] } })).toBe('参观')
    // The picker answers to the minute, and the seconds are added for storing.
    expect(await pick({ DataType: 'datetime' })).toBe('2024-05-06 08:30:00')
  })
})

// Start and End name each other as limits. The date just picked always stands and its partner
// gives way: a start of 05 moves an end of 03 to 05, but leaves an end that already lies later. An
// empty end is filled only where it is required.
it.each([
  ['a start pushes its end forward', 'Start', '05', '03', true, '05'],
  ['a start leaves a later end', 'Start', '02', '03', true, '03'],
  ['a start fills an empty end', 'Start', '05', '', true, '05'],
  ['an end that may be empty stays so', 'Start', '05', '', false, ''],
  ['an end pulls its start back', 'End', '02', '04', true, '02'],
  ['an end leaves an earlier start', 'End', '05', '04', true, '04'],
])('%s', (_, picked, date, other, NotNull, expected) => {
  const partner = picked === 'Start' ? 'End' : 'Start'
  const lines = templateLines([
    field('Start', { DataType: 'date', MaxFromField: 'End', NotNull }),
    field('End', { DataType: 'date', MinFromField: 'Start', NotNull }),
  ])
  const values = { [picked]: date, [partner]: other }
  // `changed` writes the partner's new date into the values it is given, which is why the same
  // object is checked afterwards.
  lines.find(({ key }) => key === picked)!.changed!(date, values)
  expect(values[partner]).toBe(expected)
})

describe('a form', () => {
  const template = [
    field('Reason', { NotNull: true }),
    field('Type', { NotNull: true, ValuesText: options('年假') }),
    field('Place', { NotNull: true, DataType: 'location' }),
    field('Note'),
  ]

  it('takes of a stored application only its own values', () => {
    // Null and missing values become empty texts, ApplyNo is dropped as no field of the template,
    // and a place that cannot be parsed becomes one with an empty location.
    expect(valuesOf(template, { Reason: '回家', Note: null, ApplyNo: '1', Place: 'x' })).toEqual({
      Reason: '回家',
      Type: '',
      Place: '{"Location":""}',
      Note: '',
    })
  })

  const complete = { Reason: '回家', Place: place, Type: '1' }

  // Blanks alone do not fill a required text, nor does a place object with an empty location. Note
  // is optional and never reported.
  it.each([
    [{}, ['请输入Reason', '请选择Type', '请输入Place']],
    [{ ...complete, Reason: '  ', Place: '{"Location":""}' }, ['请输入Reason', '请输入Place']],
    [complete, []],
  ])('says at each line what is missing: %o', (values, messages) =>
    expect(templateLines(template).flatMap((line) => faultOf(line, values, false) ?? [])).toEqual(messages),
  )

  // The user has no line to fill in for such a field, so a missing required value has to be
  // reported apart from the visible lines; once a value is there, nothing holds the form back.
  it('is not sent without a field that this app cannot show', () => {
    const lines = templateLines([...template, field('Table', { DataType: 'table', NotNull: true })])
    expect(missingUnseen(lines, complete)).toBe('请输入Table')
    expect(missingUnseen(lines, { ...complete, Table: 'x' })).toBeUndefined()
  })
})
