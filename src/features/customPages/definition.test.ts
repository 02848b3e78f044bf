/*
 * Checks how loosely written page settings turn into a whole definition: options that are empty,
 * numbers and booleans that are texts, entries of the wrong kind, and the pages of table rows.
 * Each test hands settings to `readDefinition` and compares the result with that of a plainer
 * spelling or with expected values.
 */
import { expect, it } from 'vitest'
import { cellText } from '@/components/display/table'
import { readDefinition, type ItemSettings, type PageSettings } from './definition'

/**
 * An option that is missing from these names goes untested. `name`, `text` and `ctrtype` stay out
 * because the test spreads these over its item and would blank them.
 */
const options =
  'label defaultvalue shadow edit displays value2text disabled explain options basicCode codeType yearname monthname ' +
  'model pageCode selects isobj cols idname page addpage editpage detailpage appspage selectAdd'
const pageOptions =
  'title fixeds listdetail method paging condition extendDataFields istree goback appPerm inputs outputs'

const allAs = (names: string, value: unknown) => Object.fromEntries(names.split(' ').map((name) => [name, value]))

it.each([null, ''])('reads an option that is %j as one that was left out', (nothing) => {
  const page = (item: object, settings = {}): PageSettings => ({
    ...settings,
    datas: [{ items: [{ name: 'A', text: '浓度', ctrtype: 'table', ...item }] }],
  })
  const [left, written] = [page({}), page(allAs(options, nothing), allAs(pageOptions, nothing))]
  // Functions are equal only by identity. That holds here because without columns both sides get
  // the same shared one.
  expect(readDefinition(written)).toEqual(readDefinition(left))
  expect(readDefinition(allAs(`datas ${pageOptions}`, nothing))).toEqual(readDefinition({}))
})

it('reads numbers and answers of yes or no that are texts', () => {
  const numbers = { edit: 0, codeType: 62, model: 1, page: 4, shadow: true, isobj: false }
  const column = { text: '因子', name: 'Factor', width: 120, no: true }
  const texts = (values: object) =>
    Object.fromEntries(Object.entries(values).map(([name, value]) => [name, `${value}`]))
  const page = (item: ItemSettings) => readDefinition({ paging: true, datas: [{ items: [item] }] }).items[0]
  // JSON leaves functions out but keeps types apart: a width read as "120" would not match 120.
  // The text "false" has to be recognised, as it is truthy by itself.
  expect(JSON.stringify(page({ ...texts(numbers), cols: [texts(column)] }))).toBe(
    JSON.stringify(page({ ...numbers, cols: [column] })),
  )
})

it('passes over what is written where something else belongs, and takes one entry for a list of it', () => {
  const item = { name: 'A', options: ['是', { text: '否', value: 0 }, null], cols: 5, listdetail: 'PU1' }
  const read = (settings: object) => readDefinition(settings).items
  const [written, ...others] = read({ datas: { items: [item, 'B', 5, [], null] }, listdetail: { A: 'PU1' } })
  expect(written).toMatchObject({
    options: [
      { text: '是', value: '是' },
      { text: '否', value: 0 },
    ],
    rows: undefined,
  })
  expect(others).toEqual([])
  // The 5 is no list of columns, so the one that stands for the whole row is used.
  expect(written!.cols.map((column) => cellText(column, { Id: 1, Name: '甲醇' }, 0))).toEqual(['甲醇'])
  expect(read({ datas: { a: 5 }, condition: 5, method: 5 })).toEqual([])
})

it('gives rows the pages of their definition, or else those that the table names, which may lead back to it', () => {
  const tables = {
    Own: {},
    Both: { addpage: 'PU1', editpage: 'PU2' },
    One: { addpage: 'PU1' },
    None: { addpage: 'PU3' },
  }
  const items = Object.entries(tables).map(([name, codes]) => ({ name, ctrtype: 'table', ...codes }))
  const settings: PageSettings = { title: '设备', datas: [{ items }], listdetail: { Own: { title: '备件' } } }
  // PU1 is the very definition being read, so reading rows eagerly would never end.
  const page = readDefinition(settings, { PU1: settings, PU2: { title: '改' } })
  const titles = page.items.map(({ rows }) => rows && [rows.add.title, rows.edit.title])
  expect(titles).toEqual([['备件', '备件'], ['设备', '改'], ['设备', '设备'], undefined])
  // From `One` this leads through PU1 into the same page again, and there to the edit page of
  // `Both`, PU2.
  expect(page.items[2]!.rows!.edit.items[1]!.rows!.edit.title).toBe('改')
})
