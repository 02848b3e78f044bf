/*
 * Fills the shared definedPages object with page definitions and the functions that supply their
 * data, as an effect of importing the module. A page gets its data either through `record`, from
 * one id, or through `query`, from a request. Outlet and part pages start from a point of a
 * source's flow: sourceWith finds the source that the id belongs to, and the point's own name
 * yields both name and code. Figures that no source holds are drawn from dice keyed by the title
 * or id.
 */
import type { ColumnSettings, ItemSettings, PageSettings, TileGroupSettings } from '@/features/customPages/definition'
import { definedPages, listOf, type DefinedPage } from '../customPages/definedPages'
import type { Group } from '../lib/organisation'
import { pictureUrl } from '../lib/samples'
import { dice, inDays } from '../lib/store'
import { detailOf, productsOf, sources, sourceWith } from './pollution'
import { partsOf, type Medium } from './pollutionFlows'

/*
 * What the server defines of a pollution source's pages: the tiles of its hub, the tables of its outlets, and the records
 * that are only looked at.
 */

type Columns = ColumnSettings[]

/** Written as "label name", one a line. */
const lines = (text: string) =>
  text
    .trim()
    .split('\n')
    .map((line) => line.trim().split(' ') as [string, string])
/**
 * Only the first two words of a line are kept, so neither a label nor a name may hold a space. A
 * unit is therefore written right behind its label, as in 许可年排放量限值(t/a).
 */
const columns = (text: string): Columns => lines(text).map(([text, name]) => ({ text, name }))
const fields = (text: string): ItemSettings[] => columns(text)
const inTables = (...items: ItemSettings[]): PageSettings => ({ datas: [{ items }] })

const manage = '/pages/APPS/FUN_PollutionSources/PollutionSourceManage/'

/**
 * A tile opens either a page of the app by its path or a defined page by its code. Each page code
 * used here has its entry at the end of the file, and the two have to change together.
 */
const tiles: TileGroupSettings[] = [
  {
    label: '基本信息',
    apps: [
      { label: '企业信息', font: 'icon-company', pageCode: 'PU000549' },
      { label: '周边环境', font: 'icon-environment', app: manage + 'Surroundings/Surroundings' },
      { label: '生产流程', font: 'icon-factory', app: manage + 'ProductProcess/ProductProcess' },
      { label: '地图标记', font: 'icon-ditu', app: '/pages/APPS/FUN_PollutionSources/map/sign' },
    ],
  },
  {
    label: '档案管理',
    apps: [
      { label: '废气排放档案', font: 'icon-air', app: manage + 'ExhaustEmissionFile/ExhaustEmissionFile' },
      { label: '废水排放档案', font: 'icon-water', app: manage + 'WasteWaterEmissionFile/WasteWaterEmissionFile' },
      { label: '一般固废', font: 'icon-waste', pageCode: 'PU00056V', custom: '1_list' },
      { label: '危险废物', font: 'icon-chemicals', pageCode: 'PU00057K', custom: '1_list' },
    ],
  },
  { label: '监管信息', apps: [{ label: '检查记录', font: 'icon-safety', pageCode: 'PU00057X', custom: '1_list' }] },
]

/**
 * The order counts: an outlet takes the first two to four entries, so the first two appear at each
 * outlet. The limit is printed as the permitted concentration and also scales the values in the
 * emission ledgers.
 */
const pollutants: Record<Medium, [name: string, limit: number, unit: string][]> = {
  gas: [
    ['非甲烷总烃', 60, 'mg/m³'],
    ['颗粒物', 20, 'mg/m³'],
    ['二氧化硫', 50, 'mg/m³'],
    ['氮氧化物', 100, 'mg/m³'],
  ],
  water: [
    ['化学需氧量', 80, 'mg/L'],
    ['氨氮', 15, 'mg/L'],
    ['总磷', 0.5, 'mg/L'],
    ['悬浮物', 70, 'mg/L'],
  ],
}

/**
 * One page shows only the first two of these columns through slice(0, 2), so the pollutant and its
 * standard have to stay in front.
 */
const permits = columns(`
  污染物种类 PollutantName
  排放标准 Standard
  许可排放浓度限值 Limit
  许可年排放量限值(t/a) YearLimit
`)
/**
 * The online flag is a boolean, and its texts are looked up under the keys 'true' and 'false'. The
 * columns before and after it are plain text.
 */
const monitoring: Columns = [
  ...columns(`
    污染物种类 PollutantName
    监测设施 Facility
  `),
  { text: '自动监测是否联网', name: 'IsOnline', value2text: { values: { true: '是', false: '否' } } },
  ...columns(`
    手工监测频次 Frequency
    手工测定方法 Method
  `),
]

/**
 * The field that holds an outlet's id has another name for each medium. outletsOf writes the id
 * under this name and outlet searches by it, so both must read it from here.
 */
const idNames = { gas: 'WastegasEmissionsFormId', water: 'WastewaterEmissionsFormId' }

/** What the flow calls "污水总排口(DW001)". */
const nameAndCode = (text: string) => text.match(/^(.*)\((\w+)\)$/)!.slice(1) as [name: string, code: string]

/**
 * Outlets are the third column of the flow. The result has just the fields of a list, and outlet
 * takes its heading from the same rows, so list and record agree.
 */
function outletsOf(group: Group, sourceId: string, medium: Medium) {
  return sources(group)
    .get(sourceId)
    .flows[medium].Points3.map(({ Id, Name }, place) => {
      // The name has to end in a code in brackets, or the match is null and this throws.
      // "2#污水总排口(DW003)" gives "2#污水总排口" and "DW003": the round number stays with the name.
      const [EmissionsFormName, EmissionsFormCode] = nameAndCode(Name)
      // The first outlet of a source gets type 1 and the others get type 2, so the type depends on
      // the order of the points.
      return { [idNames[medium]]: Id, EmissionsFormName, EmissionsFormCode, EmissionsFormType: place ? 2 : 1 }
    })
}

/**
 * Builds the full record of one outlet from its id alone. The source is found first, because
 * outletsOf lists by source and the record also has to carry the source's id.
 */
function outlet(group: Group, id: string, medium: Medium) {
  const { PollutionSrcId } = sourceWith(group, id)
  // The prefix keeps these draws apart from those that part makes for its own ids. The draws run
  // in order: number of rows, yearly limit of each row, then stack height, so a draw put in
  // between moves the later ones along.
  const luck = dice('outlet' + id)
  // A row carries the fields of both the permit and the monitoring columns, so one array can serve
  // several tables. The first pollutant is monitored automatically and online, the others by hand
  // once a quarter. Yearly limits run from 0.01 to 9 t.
  const rows = pollutants[medium].slice(0, luck.number(2, 4)).map(([PollutantName, limit, unit], place) => ({
    PollutantName,
    Standard: medium === 'gas' ? '化学工业挥发性有机物排放标准' : '园区污水处理厂接管标准',
    Limit: `${limit}${unit}`,
    YearLimit: luck.number(1, 900) / 100,
    Facility: place ? '手工' : '自动',
    IsOnline: !place,
    Frequency: place ? '1次/季' : '连续监测',
    Method: medium === 'gas' ? '气相色谱法' : '分光光度法',
  }))
  // If no outlet of this medium has the id, find gives undefined, and spreading that adds nothing:
  // the record then lacks name, code and type but is still returned.
  return {
    ...outletsOf(group, PollutionSrcId, medium).find((outlet) => outlet[idNames[medium]] === id),
    PollutionSrcId,
    OtherInfo: '',
    List1: rows,
    MonitoringContent: medium === 'gas' ? '烟气流速、烟气温度、烟气含湿量、烟气量' : '流量、水温、pH值',
    ...(medium === 'gas'
      ? { Lng: 119.9512, Lat: 32.1607, Height: luck.number(15, 40), InnerDiameter: 0.8, List2: rows }
      : {
          EmissionsTo: { Name: '进入工业废水集中处理厂' },
          EmissionsFormMethod: { Name: '间接排放' },
          EmissionsLaws: { Name: '间断排放，排放期间流量稳定' },
          IsRequirements: true,
          IntermittentDischargePeriod: '每日8时至20时',
          ReceiveWaterBodyName: '长江',
          ReceiveWaterBodyGoals: { Name: 'Ⅲ类' },
          ReceiveWaterBodyLng: 119.93,
          ReceiveWaterBodyLat: 32.17,
          List3: rows,
        }),
  }
}

/** The record behind a part of a flow. */
function part(group: Group, id: string) {
  // The flows of both media are searched together, so the same function serves gas and water
  // parts, and the caller needn't say which it wants.
  const { flows, PollutionSrcName } = sourceWith(group, id)
  const points = Object.values(flows).flatMap(partsOf)
  // The id must belong to a point of this source, as the result of find is used without a check.
  const [Name, Code] = nameAndCode(points.find(({ Id }) => Id === id)!.Name)
  const luck = dice('part' + id)
  // Capacity goes in steps of 500, from 1000 to 30000 m³/h. The start date lies 400 to 2500 days
  // back, and its first ten characters are the date without a time.
  return {
    Name,
    Code,
    PollutionSrcName,
    Process: luck.pick(['连续运行', '间歇运行']),
    Capacity: `${luck.number(2, 60) * 500}m³/h`,
    StartDate: inDays(-luck.number(400, 2500)).slice(0, 10),
    OtherInfo: '按操作规程运行，每班巡检一次并记录。',
  }
}

/**
 * Production facilities, treatment units and waste water origins are all points of a flow with the
 * same fields, so their pages differ in the title alone.
 */
const partPage = (title: string): DefinedPage => ({
  definition: {
    title,
    datas: [
      {
        items: fields(`
          名称 Name
          编号 Code
          所属污染源 PollutionSrcName
          运行方式 Process
          设计处理能力 Capacity
          投运日期 StartDate
          其他信息 OtherInfo
        `),
      },
    ],
  },
  record: ({ group }, id) => part(group, id),
})

/** Records that are only listed, the newest first. */
function ledger(title: string, columnTexts: string, row: (luck: ReturnType<typeof dice>) => object): DefinedPage {
  return {
    definition: {
      title,
      method: 'GetRows',
      paging: true,
      ...inTables({ text: title, ctrtype: 'table', cols: columns(columnTexts) }),
    },
    // Nothing is stored: the rows are made again at each request. The dice are keyed by title and
    // source, so two ledgers of one source don't share their draws.
    query(_, request) {
      const luck = dice(title + request.PollutionSrcId)
      // Dates go back a week at a time from two days ago, so place 0 is 2 days old and place 3 is
      // 23. That puts the newest first without sorting. The row is spread after Date, so a row
      // with a Date of its own would replace it.
      const rows = Array.from({ length: luck.number(4, 34) }, (_, place) => ({
        Date: inDays(-place * 7 - 2).slice(0, 10),
        ...row(luck),
      }))
      // The whole list goes to listOf together with the request, so what the request asks of a
      // list is applied to all rows and not to a part of them.
      return listOf(rows, request)
    },
  }
}

const emissions = (title: string, medium: Medium) =>
  ledger(
    title,
    `
    日期 Date
    污染物种类 Name
    浓度 Value
    排放量(kg) Amount
    `,
    (luck) => {
      const [Name, limit, unit] = luck.pick(pollutants[medium])
      // The value is 5 to 90 hundredths of the limit, rounded to two decimals, so it stays below
      // the limit. With a limit of 60 and a draw of 45, Math.round(2700) / 100 gives 27.
      return { Name, Value: `${Math.round(limit * luck.number(5, 90)) / 100}${unit}`, Amount: luck.number(3, 900) / 10 }
    },
  )

const waste = (title: string, names: string[]) =>
  ledger(
    title,
    `
    日期 Date
    名称 Name
    数量(t) Amount
    去向 Company
    `,
    (luck) => ({ Name: luck.pick(names), Amount: luck.number(1, 80) / 10, Company: '沅净危险废物集中处置有限公司' }),
  )

// Object.assign replaces an entry whose code is already in definedPages, so for a code that is set
// twice the later one counts. `satisfies` checks every entry against DefinedPage while the table
// is written.
Object.assign(definedPages, {
  PU000543: { definition: { inputs: tiles } },
  PU000549: {
    definition: {
      title: '企业信息',
      datas: [
        {
          items: fields(`
            污染源名称 PollutionSrcName
            企业名称 CompanyName
            统一社会信用代码 UnifiedSocialCreditCode
            法定代表人 Incorporator
            行业类别 Industry.Name
            单位地址 Location.Location
            排污许可证编码 LicenseNo
            联系人 Contact
            联系人电话 ContactTelNo
          `),
        },
      ],
    },
    // Here the id is that of the source itself, so it is looked up directly. The outlet and part
    // pages get the id of a point and must go through sourceWith.
    record: ({ group }, id) => detailOf(group, sources(group).get(id)),
  },

  PU00053R: {
    definition: {
      datas: [
        {
          items: [
            { text: '厂区平面布置图', name: 'Plan', ctrtype: 'imgs' },
            { text: '生产工艺流程图', name: 'Process', ctrtype: 'imgs' },
            { text: '雨污管网图', name: 'Drains', ctrtype: 'imgs' },
          ],
        },
      ],
    },
    record({ group }, id) {
      const { PollutionSrcName } = sources(group).get(id)
      // The picture is chosen by source name and caption together, so sources with different names
      // ask for different pictures under the same caption.
      const pictures = (...names: string[]) => names.map((name) => ({ FileUrl: pictureUrl(PollutionSrcName + name) }))
      return { Plan: pictures('平面布置图'), Process: pictures('一车间流程图', '二车间流程图') }
    },
  },
  PU00053S: {
    definition: {
      method: 'GetProducts',
      paging: true,
      ...inTables({
        text: '产品信息',
        ctrtype: 'table',
        cols: [
          { text: '序号', no: true },
          ...columns(`
            产品名称 Name
            生产能力 Capacity
            计量单位 Unit
          `),
          { text: '投产日期', name: 'Date', value2text: { date: 'yyyy年M月' } },
        ],
      }),
    },
    query: ({ group }, request) => listOf(productsOf(sources(group).get(request.PollutionSrcId)), request),
  },

  PU00053T: {
    definition: {},
    // The second list takes the first two points that waste gas arises from and drops their codes:
    // "反应釜(MF001)" becomes "反应釜无组织废气". Its id is that of the point itself, which is what part
    // needs to find the record.
    record: ({ group }, id) => ({
      List1: outletsOf(group, id, 'gas'),
      List2: sources(group)
        .get(id)
        .flows.gas.Points1.slice(0, 2)
        .map(({ Id, Name }) => ({ UnorganizedDmissionId: Id, SourceName: nameAndCode(Name)[0] + '无组织废气' })),
    }),
  },
  PU00053V: {
    definition: inTables({ text: '许可要求数据', cols: permits }, { text: '监测内容数据', cols: monitoring }),
    record: ({ group }, id) => outlet(group, id, 'gas'),
  },
  PU00053W: {
    definition: { method: 'GetOutlets' },
    // This list reads the source from the request and answers under List, whereas the gas outlets
    // come as List1 of a record that is asked for by id.
    query: ({ group }, { PollutionSrcId }) => ({ List: outletsOf(group, PollutionSrcId, 'water') }),
  },
  PU00053X: {
    definition: inTables(
      { text: '污染物信息', cols: permits.slice(0, 2) },
      { text: '许可要求', cols: permits },
      { text: '监测内容数据', cols: monitoring },
    ),
    record: ({ group }, id) => outlet(group, id, 'water'),
  },

  PU000539: partPage('生产设施'),
  PU00053B: partPage('废气治理设施'),
  PU00053C: partPage('废水治理设施'),
  PU00053E: partPage('废水来源'),
  PU00057P: partPage('无组织排放'),
  PU000514: emissions('废水排放记录', 'water'),
  PU000516: emissions('废气排放记录', 'gas'),
  PU00056V: waste('一般固废', ['废包装袋', '生活垃圾', '废木托盘']),
  PU00057K: waste('危险废物', ['废活性炭', '精馏残渣', '废矿物油', '废包装桶']),
  PU00057X: ledger(
    '检查记录',
    `
    检查日期 Date
    检查单位 Company
    检查结果 Result
    `,
    (luck) => ({
      Company: luck.pick(['泰兴市生态环境局', '园区安环分局', '公司安全环保部']),
      Result: luck.pick(['未发现问题', '危废标签不规范，已整改', '台账记录不全，已补齐']),
    }),
  ),
} satisfies Record<string, DefinedPage>)
