// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { removeFile, type FileRecord } from '@/components/photos/fileList'
import type { Page } from '@/platform/page'
import {
  createForm,
  fill,
  getRequest,
  isShown,
  lineOf,
  put,
  savedRecord,
  textOf,
  toRow,
  valueOf,
  type CustomForm,
} from './customForm'
import { readDefinition, type ItemSettings, type PageSettings, type Row } from './definition'
import { addRow, getRowChanges, mergeRows, removeRow, replaceRow } from './rowChanges'

/** A page on which the user picks `answers`, one after the other. */
function pageWith(...answers: unknown[]) {
  // Each call takes the next answer off the front; once they are used up it resolves to undefined.
  // `pick` and `choose` are the same mock, so they share one queue and one list of calls, in the
  // order in which the form asked.
  const give = vi.fn(async () => answers.shift())
  return { pick: give, choose: give, calls: give.mock.calls } as unknown as Page & {
    calls: unknown[][]
  }
}

/**
 * Runs the settings through `readDefinition` first, because `createForm` takes the read definition
 * and not the raw settings. `keys` are the values that the form sends along without having fields
 * for them.
 */
const formOf = (definition: PageSettings, keys = {}, page = pageWith()) =>
  createForm(page, readDefinition(definition), { extends: keys })

/**
 * A form with the single field `A`; `item` is spread last and can replace even the name. An
 * undefined `page` lets the default of `formOf` step in.
 */
const field = (item: ItemSettings, page?: Page) =>
  formOf({ datas: [{ items: [{ name: 'A', text: '浓度', ...item }] }] }, {}, page as never)

const options = [
  { text: '是', value: true },
  { text: '否', value: false },
]
/**
 * Two shapes of an empty choice, one with an empty id and one with a null id. In both cases
 * `value2text` must not run: it would show '/' for the first and '罐' for the second instead of
 * nothing.
 */
const nobody = { Id: '', Name: '' }
const noTank = { TankId: null, TankName: '' }
/**
 * One value is a number and the other a text on purpose. A loaded 1 has to find '1', yet a loaded
 * '' must not find 0, which a plain `==` would allow.
 */
const levels = [
  { text: '一级', value: 0 },
  { text: '二级', value: '1' },
]

// A row gives the settings, what is loaded into `A`, the text shown and the request. Several rows
// differ only in how empty the loaded value is: a plain field takes its default for null but keeps
// '', a date takes it for '' too, and a radio takes it for undefined but keeps null. A month is
// sent as two values, and a field that is a shadow or has no name sends nothing.
it.each<[ItemSettings, loaded: unknown, text: unknown, sent: object]>([
  [{}, '甲醇', '甲醇', { A: '甲醇' }],
  [{ ctrtype: 'unheard', defaultvalue: '无' }, null, '无', { A: '无' }],
  [{ defaultvalue: '无' }, '', '', { A: '' }],
  [{ ctrtype: 'number', value2text: "v => v + ' mg/L'" }, 0, '0 mg/L', { A: 0 }],
  [{ ctrtype: 'datetime' }, '2024-05-06 07:08:09', '2024-05-06 07:08', { A: '2024-05-06 07:08:09' }],
  [{ ctrtype: 'date', defaultvalue: '2024-01-01' }, '', '2024-01-01', { A: '2024-01-01' }],
  [{ ctrtype: 'year' }, '2024', '2024', { A: '2024' }],
  [{ ctrtype: 'month' }, '2024-05', '2024-05', { Year: '2024', Month: '05' }],
  [{ ctrtype: 'month', yearname: 'Y', monthname: 'M' }, null, '', { Y: null, M: null }],
  [{ ctrtype: 'select', options: levels }, 0, '一级', { A: 0 }],
  [{ ctrtype: 'select', options: levels }, 1, '二级', { A: 1 }],
  [{ ctrtype: 'select', options: levels }, '', '', { A: '' }],
  [{ ctrtype: 'select', options: levels, defaultvalue: 0 }, null, '一级', { A: 0 }],
  [{ ctrtype: 'select', options: levels, value2text: "v => v ? '严重' : '一般'" }, 0, '一般', { A: 0 }],
  [{ ctrtype: 'select', options: levels, value2text: "v => v ? '严重' : '一般'" }, null, '', { A: '' }],
  [{ ctrtype: 'select', options: levels, value2text: 'v => `${v} 级`' }, 1, '二级', { A: 1 }],
  [{ ctrtype: 'textselect' }, '手工监测', '手工监测', { A: '手工监测' }],
  [{ ctrtype: 'basiccode' }, { Id: '9001', Name: '医药制造业' }, '医药制造业', { A: '9001' }],
  [{ ctrtype: 'basiccode' }, null, '', { A: '' }],
  [{ ctrtype: 'company' }, { GroupCompanyId: 'c1', CompanyName: '衡谧' }, '衡谧', { A: 'c1' }],
  [{ ctrtype: 'company' }, { Id: 'c1', Name: '衡谧' }, '衡谧', { A: 'c1' }],
  [{ ctrtype: 'company' }, { Id: '', Name: '新公司' }, '新公司', { A: '', AName: '新公司' }],
  [{ ctrtype: 'company' }, undefined, '', { A: '' }],
  [{ ctrtype: 'radio', options, defaultvalue: true }, null, undefined, { A: null }],
  [{ ctrtype: 'radio', options, defaultvalue: true }, undefined, '是', { A: true }],
  [{ ctrtype: 'radio', options }, false, '否', { A: false }],
  [{ ctrtype: 'customselect' }, { Id: '1', Name: '储罐' }, '储罐', { A: { Id: '1', Name: '储罐' } }],
  [{ ctrtype: 'customselect', value2text: "v => v.Name + '/' + v.Id" }, nobody, '', { A: nobody }],
  [{ ctrtype: 'customselect', value2text: "v => v.TankName + '罐'" }, noTank, '', { A: noTank }],
  [
    { ctrtype: 'persons' },
    [{ LocationName: '陈' }, { LocationName: '李' }],
    '陈、李',
    { A: [{ LocationName: '陈' }, { LocationName: '李' }] },
  ],
  [{ ctrtype: 'customlabels' }, null, '', { A: [] }],
  [{ ctrtype: 'imgs' }, [{ FileId: 'f1' }], [{ FileId: 'f1' }], { A: { Files: [], Removes: [] } }],
  [{ ctrtype: 'table' }, null, [], { A: { Adds: [], Updates: [], Removes: [] } }],
  [{ shadow: true }, '甲醇', '甲醇', {}],
  [{ name: '', defaultvalue: '说明' }, '甲醇', '说明', {}],
])('reads and sends %j with %j', async (item, loaded, text, sent) => {
  const form = field(item)
  fill(form, { A: loaded })
  expect(textOf(form, form.definition.items[0]!)).toEqual(text)
  expect(await getRequest(form)).toEqual(sent)
})

it('keeps a typed company, which has no id, and lets rows show it', async () => {
  // `edit` uses up both answers: first the choice to type by hand, then the name that was typed.
  const form = field({ ctrtype: 'company' }, pageWith('手动输入', '新公司'))
  const { kind } = lineOf(form, form.definition.items[0]!, true)
  put(form, 'A', await (kind as any).edit(form.page, undefined))
  // The name is stored under both pairs of keys, so code that reads `Name` and code that reads
  // `CompanyName` both find it.
  expect(form.record.A).toMatchObject({ Id: '', Name: '新公司', GroupCompanyId: '', CompanyName: '新公司' })
})

// Eight is the limit in choose.ts and still fits on a sheet; nine is the first count that opens a
// page.
it.each([
  [8, '医药'],
  [9, '医药'],
])('offers %i options on a sheet or on a page', async (count, text) => {
  const options = Array.from({ length: count }, () => ({ text, value: 7 }))
  const page = pageWith(options[0])
  const form = field({ ctrtype: 'select', options }, page)
  // The user picks a whole option, but what `edit` hands back is its value, here 7.
  expect(await (lineOf(form, form.definition.items[0]!, true).kind as any).edit(page)).toBe(7)
  // The first argument tells the two ways apart: a sheet gets the options themselves, a page gets
  // an address.
  expect(page.calls[0]![0]).toEqual(count === 8 ? options : '/pages/common/select_options/select_options')
})

it('fills other fields from a picked row', async () => {
  // Each entry covers another case: a text with its id, a value deeper in the row, an entry
  // without `selectname` that is read under its own name, and one for which the form has no field.
  const selects = [
    { name: 'Template', selectname: 'Name', selectidname: 'TemplateId' },
    { name: 'Score', selectname: 'Total.Score' },
    { name: 'Level', islink: true },
    { name: 'Unknown' },
  ]
  const items: ItemSettings[] = [
    { name: 'Template', ctrtype: 'customselect', pageCode: 'PU0', selects },
    { name: 'Score' },
    { name: 'Level', ctrtype: 'select', options: levels },
  ]
  const row = { TemplateId: 't1', Name: '基础模板', Total: { Score: 80 }, Level: 1, Unknown: 1 }
  const pick = async (isobj: boolean) => {
    const page = pageWith(row)
    const form = formOf({ datas: [{ items: [{ ...items[0], isobj }, ...items.slice(1)] }] }, { Id: 1 }, page)
    const value = await (lineOf(form, form.definition.items[0]!, true).kind as any).edit(page)
    // `edit` may fill the form by itself and return nothing; putting that would overwrite the
    // field with undefined.
    if (value) put(form, 'Template', value)
    expect(page.calls[0]).toMatchObject(['/pages/custom/model2/select', { query: { pageCode: 'PU0' } }])
    return await getRequest(form)
  }
  // Without `isobj` the picked row is spread over the form: `Template` keeps id and name, `Score`
  // gets 80 from `Total.Score`, and `Unknown` is dropped for want of a field.
  expect(await pick(false)).toEqual({ Id: 1, Template: { Id: 't1', Name: '基础模板' }, Score: 80, Level: 1 })
  // With `isobj` the values are gathered inside `Template`, `Unknown` included. Only the entry
  // marked `islink` also reaches its own field, so `Level` is 1 while `Score` stays empty.
  expect(await pick(true)).toEqual({
    Id: 1,
    Template: { Template: '基础模板', Score: { Score: 80 }.Score, Level: 1, Unknown: 1 },
    Score: '',
    Level: 1,
  })
})

it('shows a field while another has the value that it depends on', () => {
  const form = formOf({
    datas: [
      {
        items: [
          {
            name: 'Level',
            ctrtype: 'select',
            displays: [
              { name: 'Reason', value: 1 },
              { name: 'Nobody', value: 1 },
            ],
          },
          { name: 'Reason', ctrtype: 'radio', displays: [{ name: 'Text', value: true }], options },
          { name: 'Text', shadow: true },
          { name: 'Text' },
        ],
      },
    ],
  })
  const shown = () => form.definition.items.map((item) => isShown(form, item))
  // `Reason` waits for `Level`, and the last `Text` waits for `Reason`. The shadow field of the
  // same name isn't subject to the condition and counts as shown from the start.
  expect(shown()).toEqual([true, false, true, false])
  // The text '1' has to satisfy the condition 1. `Nobody`, which the same field also controls,
  // doesn't exist in the form and must not disturb this.
  put(form, 'Level', '1')
  put(form, 'Reason', true)
  expect(shown()).toEqual([true, true, true, true])
})

it('sends keys, fields over them and fixed values over both, and writes no record that the keys lack', async () => {
  const keys = { Source: { Id: 's1', Name: '旧' }, Name: '源', Kind: 1 }
  const form = formOf(
    {
      fixeds: [{ name: 'Kind', value: 3 }],
      datas: [
        {
          items: [
            { name: 'Name', defaultvalue: '新' },
            { name: 'Kind', defaultvalue: 2 },
          ],
        },
        {
          subdatas: [
            {
              items: [
                { name: 'Source.Name', defaultvalue: '改' },
                { name: 'Other.Name', defaultvalue: 'x' },
              ],
            },
          ],
        },
      ],
    },
    keys,
  )
  // `Kind` is 1 in the keys, 2 in its field and 3 in the fixed values, and the last one wins.
  // `Source.Name` changes inside the record from the keys, whose `Id` remains; `Other.Name` is
  // dropped because the keys have no `Other`.
  expect(await getRequest(form)).toEqual({ Source: { Id: 's1', Name: '改' }, Name: '新', Kind: 3 })
  // The request has to be built on a copy of the nested record, or the caller's keys would change
  // with it.
  expect(keys.Source.Name).toBe('旧')
})

const keeper = { name: 'Keeper', ctrtype: 'customselect' }
/**
 * A dotted name points into the value of another field. When `Keeper` is replaced, this field has
 * to show the new keeper's phone, wherever it stands in the list.
 */
const phone = { name: 'Keeper.Phone' }
const maker = { name: 'Maker', ctrtype: 'company' }
const [chen, li] = [
  { Id: '1', Name: '陈', Phone: '111' },
  { Id: '2', Name: '李', Phone: '222' },
]

// A row gives the fields, the loaded record, the values put in order, the texts shown and the
// request. A typed company normally sends its name as `MakerName`; where a field already owns that
// name, it goes out as `Maker.Name` instead. Parts of a record that is neither a field nor a key,
// such as `Contact.Phone`, are shown but not sent.
it.each<[string, ItemSettings[], loaded: object, picked: Record<string, unknown>, texts: unknown[], sent: object]>([
  [
    'fields of one name',
    [{ name: 'A' }, { name: 'A', ctrtype: 'year' }],
    { A: '2024' },
    { A: '2025' },
    ['2025', '2025'],
    { A: '2025' },
  ],
  ['a part before its whole', [phone, keeper], { Keeper: chen }, { Keeper: li }, ['222', '李'], { Keeper: li }],
  [
    'a part that was changed',
    [keeper, phone],
    { Keeper: chen },
    { Keeper: li, 'Keeper.Phone': '3' },
    ['李', '3'],
    { Keeper: { ...li, Phone: '3' } },
  ],
  [
    'a part of a key',
    [{ name: 'Source.Name' }],
    {},
    { 'Source.Name': '新' },
    ['新'],
    { Source: { Id: 's', Name: '新' } },
  ],
  ['a part of nothing', [{ name: 'Contact.Phone' }], { Contact: { Phone: '1' } }, {}, ['1'], {}],
  [
    'a company and its phone',
    [maker, { name: 'Maker.TelNo' }],
    { Maker: { Id: 'c1', Name: '旧', TelNo: '1' } },
    { Maker: { Id: 'c2', Name: '新' } },
    ['新', ''],
    { Maker: 'c2' },
  ],
  [
    'a typed company beside its namesake',
    [maker, { name: 'MakerName' }],
    { MakerName: '曾用名' },
    { Maker: { Name: '新' } },
    ['新', '曾用名'],
    { Maker: '', 'Maker.Name': '新', MakerName: '曾用名' },
  ],
  [
    'a month that is one number',
    [{ name: 'M', ctrtype: 'month' }],
    { M: 202405 },
    {},
    ['2024-05'],
    { Year: '2024', Month: '05' },
  ],
  ['a shown copy that only picks fill', [{ name: 'Size', shadow: true }], {}, { Size: 50 }, [50], {}],
])('holds and sends %s', async (_, items, loaded, picked, texts, sent) => {
  const form = formOf({ datas: [{ items }] }, { Source: { Id: 's' } })
  fill(form, loaded)
  // The order counts: a whole is put before its part, so the changed phone '3' lands on the newly
  // picked keeper and isn't replaced by 222.
  for (const [name, value] of Object.entries(picked)) put(form, name, value)
  expect(form.definition.items.map((item) => textOf(form, item))).toEqual(texts)
  // `Source` is a key in each case and is therefore always expected; a case that changes it brings
  // its own, which wins by coming later.
  expect(await getRequest(form)).toEqual({ Source: { Id: 's' }, ...sent })
  // what was loaded is only read
  expect(li.Phone).toBe('222')
})

// The request holds the option's own value, so '0' and false both go out as 0. Null must match no
// option, although converting it to a number would give 0 as well.
it.each([
  [0, '否', 0],
  ['0', '否', 0],
  [false, '否', 0],
  [true, '是', 1],
  [null, undefined, null],
])('knows %j among the options 1 and 0', async (loaded, text, sent) => {
  const numbers = options.map(({ text, value }) => ({ text, value: Number(value) }))
  const form = field({ ctrtype: 'radio', options: numbers })
  fill(form, { A: loaded })
  expect(textOf(form, form.fields[0]!)).toBe(text)
  expect(await getRequest(form)).toEqual({ A: sent })
})

/**
 * `listdetail` describes the pages of a table's rows under the name of the table's field, here
 * `Factors`, and `idname` says which value identifies a row.
 */
const monitoring: PageSettings = {
  title: '监测记录',
  listdetail: {
    Factors: {
      title: '监测因子',
      datas: [
        {
          items: [
            { name: 'Value', text: '浓度', ctrtype: 'number' },
            { name: 'Lab', text: '实验室', ctrtype: 'company' },
            { name: 'Photos', text: '照片', ctrtype: 'imgs' },
          ],
        },
      ],
    },
  },
  datas: [
    {
      items: [
        { name: 'Period', text: '所属月份', ctrtype: 'month' },
        { name: 'Company', text: '监测单位', ctrtype: 'company' },
        { name: 'IsOver', text: '是否超标', ctrtype: 'radio', options },
        { name: 'Reason', text: '超标原因' },
        { name: 'Factors', text: '监测因子', ctrtype: 'table', idname: 'FactorId' },
      ],
    },
  ],
}

/**
 * A function, so that each test gets fresh objects and can change them freely. `Limit` has no
 * field on the row's page, which shows that values unknown to the form survive an edit.
 */
const stored = () => ({
  MonitorId: 'm1',
  Period: '2024-05',
  Company: { GroupCompanyId: '', CompanyName: '' },
  IsOver: false,
  Reason: '',
  Factors: [
    { FactorId: 'f1', Value: 60, Limit: 50, Photos: [{ FileId: 'p1', FileName: '仪表.png' }] },
    { FactorId: 'f2', Value: 3, Limit: 50 },
    { FactorId: 'f3', Value: 4, Limit: 50 },
  ],
})

/**
 * The array of a table or of photos comes back live, not as a copy: the tests change it in place
 * and then expect the change in the request.
 */
const valueIn = (form: CustomForm, name: string) =>
  valueOf(
    form,
    form.fields.find((item) => item.name === name)!,
  )

/** What the page of a row does with it. */
function editRow(form: CustomForm, row: object | undefined, change: (editor: CustomForm) => void) {
  // Uses the edit page even when `row` is undefined, as for a new row. The parent's keys are
  // passed on, which is how `MonitorId` gets into the rows. The result is a separate row that
  // counts only once the caller hands it to `addRow` or `replaceRow`.
  const { rows } = form.definition.fields.find(({ name }) => name === 'Factors')!
  const editor = createForm(form.page, rows!.edit, { extends: form.keys, item: row, optype: 2 })
  change(editor)
  return toRow(editor)
}

it('sends of a record with rows exactly what changed', async () => {
  const form = formOf(monitoring, { MonitorId: 'm1' })
  fill(form, stored())
  const rows = valueIn(form, 'Factors')
  put(form, 'Company', { GroupCompanyId: '', CompanyName: '新来的检测公司' })
  put(form, 'IsOver', true)
  put(form, 'Reason', '布袋破损')
  replaceRow(
    rows,
    rows[0],
    editRow(form, rows[0], (row) => put(row, 'Value', '45')),
  )
  // `rows[0]` is by now the row with 45. Two edits of one row must end up as a single update that
  // holds the last value, 40.
  replaceRow(
    rows,
    rows[0],
    editRow(form, rows[0], (row) => put(row, 'Value', '40')),
  )
  // Takes f2 out at once, so f3 moves to index 1 and the row added next stands at index 2.
  removeRow(rows, rows[1], 'f2')
  addRow(
    rows,
    editRow(form, undefined, (row) => put(row, 'Value', '7')),
  )
  // Editing a row that is itself new must leave it among the `Adds`, now with the lab, and must
  // not list it as an update too.
  replaceRow(
    rows,
    rows[2],
    editRow(form, rows[2], (row) => put(row, 'Lab', { Id: 'c1', Name: '衡谧' })),
  )

  // Comparing the JSON text also fixes the order of the keys and shows that nothing extra is sent.
  // f3 was never touched and appears nowhere, and the untouched photo of f1 leads to empty lists.
  expect(JSON.stringify(await getRequest(form))).toBe(
    '{"MonitorId":"m1","Year":"2024","Month":"05","Company":"","CompanyName":"新来的检测公司","IsOver":true,' +
      '"Reason":"布袋破损","Factors":{' +
      '"Adds":[{"MonitorId":"m1","Value":"7","Lab":{"Id":"c1","Name":"衡谧"},"Photos":{"Files":[],"Removes":[]}}],' +
      '"Updates":[{"FactorId":"f1","Value":"40","Limit":50,"Photos":{"Files":[],"Removes":[]},"MonitorId":"m1",' +
      '"Lab":{"Id":"","Name":""}}],"Removes":["f2"]}}',
  )
})

it('tells of a saved record also what the answer leaves out because it is empty now', () => {
  const form = formOf({ datas: [{ items: [{ name: 'Name' }, { name: 'Remark' }] }] })
  fill(form, { Name: '储罐', Remark: '待修' })
  put(form, 'Remark', '')
  // The answer has no `Remark`. The emptied value is taken from the form, so a list that merges
  // the result doesn't keep showing '待修'.
  expect(savedRecord(form, { Name: '储罐' })).toEqual({ Name: '储罐', Remark: '' })
})

it('sends the rows that a new record begins with as new ones, and those of a record only once they change', async () => {
  const checks = [{ Name: '外观' }, { Name: '压力表' }]
  const form = field({ ctrtype: 'table', defaultvalue: checks })
  // Nothing has been loaded yet, so this is a new record and its default rows are all additions.
  // Loading the very same rows afterwards makes them existing ones.
  expect(await getRequest(form)).toEqual({ A: { Adds: checks, Updates: [], Removes: [] } })
  fill(form, { A: checks })
  expect(await getRequest(form)).toEqual({ A: { Adds: [], Updates: [], Removes: [] } })
})

it('sends of the photos of a row, edited twice, what is left in the end', async () => {
  const form = formOf(monitoring)
  fill(form, stored())
  const rows = valueIn(form, 'Factors')
  // Goes the whole way each time: opens an editor on the current first row, changes its photos and
  // puts the row back. The second edit thus starts from the outcome of the first.
  const edit = (change: (photos: FileRecord[]) => unknown) =>
    replaceRow(
      rows,
      rows[0],
      editRow(form, rows[0], (row) => change(valueIn(row, 'Photos'))),
    )
  const photo = (FileId: string) => ({ FileId, FileInModule: 255, IsNew: true, temp: true })
  edit((photos) => photos.push(photo('n1'), photo('n2')))
  // The list is p1, n1, n2, and the first photo is removed twice. p1 was stored and must be
  // reported as removed; n1 was only added here and vanishes without a trace, which leaves n2 to
  // be sent.
  edit((photos) => [removeFile(photos, photos[0]!, true), removeFile(photos, photos[0]!, true)])
  const { Factors } = (await getRequest(form)) as any
  expect(Factors.Updates[0].Photos).toEqual({ Files: [{ FileId: 'n2', FileInModule: 255 }], Removes: ['p1'] })
})

it('keeps what others have made of the rows meanwhile, also in one that was changed here', async () => {
  const read = () => ['a', 'b', 'c', 'd'].map((Id) => ({ Id, Value: 1, Unit: 'g' }) as Row)
  // `own` is what the user works on and `now` what others have made of it; a third, untouched
  // reading serves `mergeRows` as the common starting point.
  const [own, now] = [read(), read()]
  replaceRow(own, own[0]!, { ...own[0], Value: 2 })
  addRow(own, { Value: 3 })
  removeRow(own, own[1]!, 'b')
  now[0]!.Unit = 'kg'
  // Drops c and d and puts e in their place, so `now` holds a, b and e.
  now.splice(2, 2, { Id: 'e', Value: 5 })

  const rows = mergeRows(own, read(), now, 'Id')
  // Row a combines both changes, 2 from here and 'kg' from there. b stays removed, c and d are
  // gone because others deleted them, and the new row without an id comes last.
  expect(rows).toEqual([{ Id: 'a', Value: 2, Unit: 'kg' }, { Id: 'e', Value: 5 }, { Value: 3 }])
  expect(await getRowChanges(rows, async (row) => row)).toEqual({
    ...{ Adds: [{ Value: 3 }], Updates: [{ Id: 'a', Value: 2, Unit: 'kg' }], Removes: ['b'] },
  })
  // With the same id twice, rows can't be matched by it. The own rows then come back untouched, as
  // the very same array.
  expect(mergeRows(own, read(), [now[0]!, now[0]!], 'Id')).toBe(own)
})

it('leaves a row as it was when its editor is left, and tells nothing of what came and went', async () => {
  const form = formOf(monitoring, { MonitorId: 'm1' })
  fill(form, stored())
  const rows = valueIn(form, 'Factors')
  // The returned row is dropped, just as when the user leaves the editor. The editor must
  // therefore work on copies, of the photo list as well.
  editRow(form, rows[0], (row) => {
    put(row, 'Value', '1')
    valueIn(row, 'Photos').pop()
  })
  addRow(rows, { FactorId: 'f3', Value: 5 })
  // `rows[3]` is the row just added, although it shares its id with the stored f3. Removing it has
  // to cancel the addition and must not report f3 as removed.
  removeRow(rows, rows[3], 'f3')
  expect(rows[0]).toMatchObject({ Value: 60, Photos: [{ FileId: 'p1' }] })
  expect((await getRequest(form)).Factors).toEqual({ Adds: [], Updates: [], Removes: [] })
})

it('sends photos and rows of a row, whichever of its pages has them, and no key of its record', async () => {
  const table = { name: 'Outlets', ctrtype: 'table', idname: 'Id', addpage: 'PU1', editpage: 'PU2' }
  const page = (...items: ItemSettings[]) => ({ datas: [{ items }] })
  const definition = readDefinition(page(table), {
    PU1: page({ name: 'Photos', ctrtype: 'imgs' }),
    PU2: page({ name: 'Height' }, { name: 'Points', ctrtype: 'table' }),
  })
  // The record's key is called `Id`, like the id of the rows. It must not end up in them, where it
  // would pass for a row's own id.
  const form = createForm(pageWith(), definition, { extends: { Id: 'm1' } })
  // Both rows have the same id, so a replaced row has to be found by the object itself. Only the
  // second is edited, and only one update is expected.
  const [east, west] = [
    { Id: 'o', Photos: [{ FileId: 'f' }] },
    { Id: 'o', Points: null },
  ]
  fill(form, { Id: 'm1', Outlets: [east, west] })
  const rows = valueIn(form, 'Outlets')
  const { add, edit } = definition.items[0]!.rows!
  // Opens the given page with the row's own id as its key, and sets `Height` only on the edit
  // page, since the add page has no such field.
  const change = (page: typeof add, row?: Row) => {
    const editor = createForm(form.page, page, { extends: { Id: row?.Id }, item: row, optype: row ? 2 : 1 })
    if (page === edit) put(editor, 'Height', '9')
    return toRow(editor)
  }
  addRow(rows, change(add))
  // Edits the new row on the other page. It stays an addition and keeps the photos from the add
  // page next to the height and the points from this one.
  replaceRow(rows, rows[2], change(edit, rows[2]))
  replaceRow(rows, rows[1], change(edit, rows[1]))
  const [nothing, noRows] = [
    { Files: [], Removes: [] },
    { Adds: [], Updates: [], Removes: [] },
  ]
  expect(JSON.parse(JSON.stringify(await getRequest(form)))).toEqual({
    Id: 'm1',
    Outlets: {
      Adds: [{ Photos: nothing, Height: '9', Points: noRows }],
      Updates: [{ Id: 'o', Height: '9', Points: noRows }],
      Removes: [],
    },
  })
})
