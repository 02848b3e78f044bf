/*
 * Builds 38 monitoring records for each group, with measured factors, photos and reports, and
 * describes the list and the form that show them. The table first draws the factors of a sample
 * and then derives from them whether the record is over its limit and why. collection receives the
 * table, the filter and the pages, where one form serves for adding, editing and viewing. The
 * numbers in kinds and the names in fields have to agree with what the table writes.
 */
import type { ItemSettings, PageSettings } from '@/features/customPages/definition'
import { FileInModule } from '@/core/enums'
import { companies } from '../account/companies'
import { sampleFiles } from '../lib/files'
import { holder } from '../lib/persons'
import { dice, idOf, inDays, table } from '../lib/store'
import { collection } from './collection'
import { tableBlock } from './definedPages'

type Field = ItemSettings

const yesOrNo = [
  { text: '是', value: true },
  { text: '否', value: false },
]
/**
 * Numbered from 1 in this order, so 废气 is 1 and 厂界噪声 is 3. The table draws Kind from 1 to 3, and
 * the list page repeats the pairs for its column.
 */
const kinds = ['废气', '废水', '厂界噪声'].map((text, place) => ({ text, value: place + 1 }))
/** What is measured, with its unit and limit. */
const factors: [name: string, unit: string, limit: number][] = [
  ['二氧化硫', 'mg/m³', 50],
  ['氮氧化物', 'mg/m³', 100],
  ['颗粒物', 'mg/m³', 20],
  ['非甲烷总烃', 'mg/m³', 60],
  ['甲醇', 'mg/m³', 50],
  ['氨氮', 'mg/L', 15],
  ['化学需氧量', 'mg/L', 80],
  ['总磷', 'mg/L', 0.5],
  ['苯系物', 'mg/m³', 10],
  ['昼间噪声', 'dB(A)', 65],
]

const monitors = table('MonitorId', (group) => {
  const luck = dice('monitors' + group.GroupId)
  const laboratories = companies(group).all.filter(({ CompanyName }) => CompanyName.includes('检测'))
  const files = { group, author: holder(group, 'checker'), module: FileInModule.None }
  return Array.from({ length: 38 }, (_, month) => {
    // Samples are 15 days apart and run from new to old, so month counts samples and not calendar
    // months: 0 gives -3, 1 gives -18 and 37 gives -558. Two records can thus share a Period.
    const day = -month * 15 - 3
    const measured = Array.from({ length: luck.number(1, 4) }, (_, place) => {
      const [Factor, Unit, Limit] = luck.pick(factors)
      // The draw is a percentage of the limit, and dividing after the rounding keeps two decimals.
      // A limit of 50 with a draw of 107 gives 5350 and then 53.5, which is over; a draw of 100
      // gives the limit itself, which is not.
      const Value = Math.round(Limit * luck.number(5, 108)) / 100
      const Photos = luck.likely(0.4)
        ? sampleFiles({ ...files, date: inDays(day) }, `监测仪器读数${month}-${place}`)
        : []
      return { FactorId: idOf('factor' + month, place), Factor, Unit, Limit, Value, Photos }
    })
    // The first factor above its limit is enough to mark the record, and it alone is named in
    // Reason. Without one, Reason stays empty.
    const over = measured.find(({ Value, Limit }) => Value > Limit)
    return {
      Period: inDays(day).slice(0, 7),
      Kind: luck.number(1, 3),
      SampleDate: inDays(day, '09:30:00'),
      Place: luck.pick(['1#排气筒', '2#排气筒', '污水总排口', '雨水排口', '东厂界']),
      Company: luck.pick(laboratories) as object,
      IsOver: !!over,
      Reason: over ? `${over.Factor}浓度偏高，活性炭吸附饱和，已更换并安排复测。` : '',
      Factors: measured,
      Reports: sampleFiles({ ...files, date: inDays(day + 5) }, `检测报告 ${inDays(day).slice(0, 7)}.pdf`),
    }
  })
})

/**
 * Kept as text because a page definition is sent as JSON, which would drop a real function. It
 * reads Limit from the row although no column shows it, so the rows have to carry it: 53.5 against
 * 50 becomes 53.5 超标. In a row without Limit the comparison is false and the bare value is shown.
 */
const overLimit = "function (value, row) { return value > row.Limit ? value + ' 超标' : value }"

const fields: Field[] = [
  { name: 'Period', text: '所属月份', ctrtype: 'month' },
  { name: 'Kind', text: '监测类别', ctrtype: 'select', options: kinds, defaultvalue: 1 },
  { name: 'SampleDate', text: '采样时间', ctrtype: 'datetime' },
  {
    name: 'Place',
    text: '监测点位',
    ctrtype: 'textselect',
    options: ['1#排气筒', '2#排气筒', '污水总排口', '雨水排口', '东厂界'].map((text) => ({ text })),
  },
  { name: 'Company', text: '监测单位', ctrtype: 'company' },
  { name: 'IsOver', text: '是否超标', ctrtype: 'radio', options: yesOrNo, displays: [{ name: 'Reason', value: true }] },
  { name: 'Reason', text: '超标原因' },
  {
    name: 'Factors',
    text: '监测因子',
    ctrtype: 'table',
    idname: 'FactorId',
    cols: [
      { text: '因子', name: 'Factor' },
      { text: '浓度', name: 'Value', value2text: overLimit },
      { text: '单位', name: 'Unit' },
      { text: '照片', name: 'Photos', value2text: "photos => photos.length ? photos.length + ' 张' : ''" },
    ],
  },
  { name: 'Reports', text: '检测报告', ctrtype: 'files' },
]

/**
 * The key Factors in listdetail is the name of the table in fields; it describles one row of that
 * table.
 */
const record: PageSettings = {
  title: '监测记录',
  listdetail: {
    Factors: {
      title: '监测因子',
      datas: [
        {
          items: [
            {
              name: 'Factor',
              text: '因子',
              ctrtype: 'select',
              options: factors.map(([text]) => ({ text, value: text })),
            },
            { name: 'Value', text: '浓度', ctrtype: 'number' },
            {
              name: 'Unit',
              text: '单位',
              ctrtype: 'textselect',
              options: ['mg/m³', 'mg/L', 'dB(A)'].map((text) => ({ text })),
            },
            { name: 'Photos', text: '现场照片', ctrtype: 'imgs' },
          ],
        },
      ],
    },
  },
  datas: [{ items: fields }],
}

/** Records with rows and photos, page by page, by month and by more than that. */
collection({
  key: 'MonitorId',
  records: monitors,
  // A condition that is not given lets all records through. Year 2024 with Month 3 becomes
  // 2024-03, the form of Period; without the padding, months before October would find nothing.
  // Kind is compared strictly, so it has to arrive as a number, and the empty value of 全部 switches
  // it off. IsOver is tested by type because false is a choice of its own here. Place may be a
  // part of the name: 排气筒 finds both stacks.
  matches: ({ Period, Kind, IsOver, Place }, request) =>
    (!request.Year || Period === `${request.Year}-${`${request.Month}`.padStart(2, '0')}`) &&
    (!request.Kind || Kind === request.Kind) &&
    (typeof request.IsOver !== 'boolean' || IsOver === request.IsOver) &&
    (!request.Place || Place.includes(request.Place)),
  pages: {
    PU0M0001: {
      title: '监测记录',
      method: 'GetMonitors',
      paging: true,
      condition: {
        keywords: { ctrtype: 'month', name: 'Year|Month', placeholder: '按月份查询' },
        more: {
          datas: [
            {
              items: [
                { name: 'Kind', text: '监测类别', ctrtype: 'select', options: [{ text: '全部', value: '' }, ...kinds] },
                { name: 'IsOver', text: '是否超标', ctrtype: 'radio', options: yesOrNo },
                { name: 'Place', text: '监测点位' },
              ],
            },
          ],
        },
      },
      datas: [
        tableBlock({
          text: '监测记录',
          idname: 'MonitorId',
          addpage: 'PU0M0002',
          editpage: 'PU0M0003',
          detailpage: 'PU0M0004',
          cols: [
            { text: '月份', name: 'Period' },
            { text: '点位', name: 'Place' },
            { text: '类别', name: 'Kind', value2text: { values: { 1: '废气', 2: '废水', 3: '厂界噪声' } } },
            { text: '结果', name: 'IsOver', value2text: "over => over ? '超标' : '达标'" },
            { text: '采样日期', name: 'SampleDate', value2text: { date: 'M月d日' } },
            { text: '监测单位', name: 'Company.CompanyName' },
          ],
        }),
      ],
    },
    PU0M0002: record,
    PU0M0003: record,
    PU0M0004: record,
  },
})
