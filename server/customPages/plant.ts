/*
 * Keeps one record about the plant itself and a small table of drills for each group, and
 * describes the pages to view and change them. Both tables go to collection, which is told by only
 * that the plant has a single record. The drill overview PU0P0005 and the entry page PU0P0001 are
 * put straight into definedPages, the first with a record that is put together from the drills on
 * request. Page parts such as basis and squads are shared between pages, so a change to one shows
 * on several.
 */
import { FileInModule } from '@/core/enums'
import type { PageSettings } from '@/features/customPages/definition'
import { sampleFiles } from '../lib/files'
import { holder, persons, reference } from '../lib/persons'
import { dice, idOf, inDays, table } from '../lib/store'
import { collection } from './collection'
import { definedPages } from './definedPages'

/**
 * Null is an answer here, 不涉及, and not a missing value: HasOwnFireBrigade starts with it. Code
 * that treats null as unanswered would lose that choice.
 */
const yesOrNo = [
  { text: '是', value: true },
  { text: '否', value: false },
  { text: '不涉及', value: null },
]

/** What there is once in a group: its own data. */
const plants = table('PlantId', (group) => {
  const files = { group, author: holder(group, 'admin'), module: FileInModule.None, date: inDays(-200) }
  // The array has to hold exactly this one record, in keeping with only below. The squad leaders
  // are the persons at places 20 to 22, so a group needs at least 23 persons; with fewer, reading
  // LocationName would throw. The squads have 6, 7 and 8 members.
  return [
    {
      Name: group.GroupName,
      LicenseNo: '91321283MA0000000X001P',
      Area: 68_000,
      Founded: '2009',
      HasMajorHazard: true,
      HazardLevel: '三级',
      HasOwnFireBrigade: null,
      Photos: sampleFiles(files, '厂区大门', '总平面图'),
      Permits: sampleFiles(files, '安全生产许可证.pdf', '排污许可证.pdf'),
      Plans: sampleFiles(files, '突发环境事件应急预案.pdf'),
      Squads: ['抢险组', '疏散组', '医疗救护组'].map((Name, place) => ({
        SquadId: idOf('squad', place),
        Name,
        Leader: persons(group).all[place + 20]!.LocationName,
        Size: 6 + place,
        Photos: [],
      })),
    },
  ]
})

/**
 * The drills lie 12, 92, 172 and 252 days back. Leader is a list even with one person in it, to
 * suit the persons field of the form, and is picked from the first twenty persons, which leaves
 * out the squad leaders above.
 */
const drills = table('DrillId', (group) => {
  const luck = dice('drills' + group.GroupId)
  return ['甲醇储罐泄漏处置', '受限空间救援', '全厂疏散', '配电室火灾扑救'].map((Name, place) => ({
    Name,
    Date: inDays(-80 * place - 12),
    Kind: luck.number(1, 2),
    Leader: [reference(luck.pick(persons(group).all.slice(0, 20)))] as object[],
    Count: luck.number(12, 90),
    Photos: [],
  }))
})

/**
 * The values do double duty: they are the options of Kind in the form, and they name the parts of
 * the overview, Drills1 and Drills2. A third kind added here would get its own part there without
 * further changes.
 */
const drillKinds = [
  { text: '桌面演练', value: 1 },
  { text: '实战演练', value: 2 },
]

/**
 * Shown alone on PU0P0002 and followed by the squads on PU0P0003. The explain values permit and
 * photos are keys of the explanations in customPages.ts, and HazardLevel is tied to the answer
 * true of HasMajorHazard.
 */
const basis: PageSettings['datas'] = [
  {
    label: '企业概况',
    items: [
      { name: 'Name', text: '企业名称' },
      { name: 'LicenseNo', text: '排污许可证编号', explain: 'permit' },
      { name: 'Area', text: '占地面积', value2text: { template: '{Area} m²' } },
      { name: 'Founded', text: '成立年份', ctrtype: 'year' },
      { name: 'Photos', text: '厂区照片', ctrtype: 'imgs', explain: 'photos' },
    ],
  },
  {
    label: '安全信息',
    items: [
      {
        name: 'HasMajorHazard',
        text: '构成重大危险源',
        ctrtype: 'radio',
        options: yesOrNo,
        displays: [{ name: 'HazardLevel', value: true }],
      },
      { name: 'HazardLevel', text: '重大危险源级别' },
      { name: 'HasOwnFireBrigade', text: '有专职消防队', ctrtype: 'radio', options: yesOrNo },
      { name: 'Permits', text: '许可证照', ctrtype: 'files' },
    ],
  },
]

/**
 * The order of the items matters: PU0P0003 takes all but the first, so Plans has to stay in front
 * for the squad table alone to appear there. That page also borrows listdetail, whose key is the
 * name of the table.
 */
const squads: PageSettings = {
  title: '应急组织',
  listdetail: {
    Squads: {
      title: '应急小组',
      datas: [
        {
          items: [
            { name: 'Name', text: '小组名称' },
            { name: 'Leader', text: '组长' },
            { name: 'Size', text: '人数', ctrtype: 'number' },
            { name: 'Photos', text: '合影', ctrtype: 'imgs' },
          ],
        },
      ],
    },
  },
  datas: [
    {
      items: [
        { name: 'Plans', text: '应急预案', ctrtype: 'files' },
        {
          name: 'Squads',
          text: '应急小组',
          ctrtype: 'table',
          idname: 'SquadId',
          page: 4,
          cols: [
            { text: '小组', name: 'Name' },
            { text: '组长', name: 'Leader' },
            { text: '人数', name: 'Size' },
          ],
        },
      ],
    },
  ],
}

/** One record of which files, answers and rows are kept up to date. */
collection({
  key: 'PlantId',
  only: true,
  records: plants,
  pages: {
    PU0P0002: { title: '基础信息', datas: basis },
    PU0P0003: {
      title: '分类信息',
      datas: [...basis, { label: '应急小组', items: squads.datas![0]!.items!.slice(1) }],
      listdetail: squads.listdetail,
    },
    PU0P0004: squads,
  },
})

const drill: PageSettings = {
  title: '演练记录',
  datas: [
    {
      label: '演练',
      items: [
        { name: 'Name', text: '演练名称' },
        { name: 'Date', text: '演练日期', ctrtype: 'date' },
        { name: 'Kind', text: '演练方式', ctrtype: 'select', options: drillKinds },
        { name: 'Element', text: '影响对象', ctrtype: 'textselect', basicCode: 62 },
      ],
    },
    {
      label: '人员',
      items: [
        {
          name: 'Leader',
          text: '参演班组人员',
          ctrtype: 'persons',
          pageCode: 'PU0T0005',
          selects: [{ name: 'Leader', selectname: 'Members' }],
        },
        { name: 'Count', text: '参演人数', ctrtype: 'number' },
        { name: 'Photos', text: '演练照片', ctrtype: 'imgs' },
      ],
    },
  ],
}

// One form under three codes, which the overview below names as its pages to add, edit and view a
// drill.
collection({ key: 'DrillId', records: drills, pages: { PU0P0006: drill, PU0P0007: drill, PU0P0008: drill } })

// Each kind becomes a part with a table of its own. No save is given, so the overview itself
// cannot be saved; changes go through the three drill pages.
definedPages.PU0P0005 = {
  definition: {
    title: '演练台账',
    datas: drillKinds.map(({ text, value }) => ({
      label: text,
      items: [
        {
          name: `Drills${value}`,
          text,
          ctrtype: 'table',
          idname: 'DrillId',
          page: 3,
          addpage: 'PU0P0006',
          editpage: 'PU0P0007',
          detailpage: 'PU0P0008',
          cols: [
            { text: '演练名称', name: 'Name' },
            { text: '日期', name: 'Date', value2text: { date: 'yyyy-MM-dd' } },
            { text: '人数', name: 'Count' },
          ],
        },
      ],
    })),
  },
  // Gives one list for each kind, as in { Drills1: [...], Drills2: [...] }, from the same table
  // that collection works on. The keys have to equal the names in the definition. A kind without
  // drills gives an empty list, and the strict comparison needs Kind to be a number.
  record: ({ group }) =>
    Object.fromEntries(
      drillKinds.map(({ value }) => [`Drills${value}`, drills(group).all.filter(({ Kind }) => Kind === value)]),
    ),
}

/**
 * Begins the addresses of the tiles under 维护. The last of them opens PU00057U, which is registered
 * in trees.ts and not here.
 */
const custom = '/pages/custom/'

/** The ways in. Tiles that name an address can also open a page to change it. */
definedPages.PU0P0001 = {
  definition: {
    title: '本企业信息',
    inputs: [
      {
        label: '查看',
        apps: [
          { label: '基础信息', font: 'icon-company', pageCode: 'PU0P0002', custom: '1_basisInfo' },
          { label: '分类信息', font: 'icon-nav_renwufenjie', pageCode: 'PU0P0003', custom: '1_classBasisInfo' },
          { label: '应急组织', font: 'icon-contacts', pageCode: 'PU0P0004', custom: '4_basisInfo' },
        ],
      },
    ],
    outputs: [
      {
        label: '维护',
        apps: [
          { label: '维护基础信息', font: 'icon-change', app: `${custom}model1/basisInfo?pageCode=PU0P0002&op=1` },
          { label: '维护应急组织', font: 'icon-contacts', app: `${custom}model4/basisInfo?pageCode=PU0P0004&op=1` },
          { label: '演练台账', font: 'icon-demand', app: `${custom}model1/tabList?pageCode=PU0P0005&op=1` },
          { label: '行业分类', font: 'icon-factory', app: `${custom}model1/selectTree?pageCode=PU00057U` },
        ],
      },
    ],
  },
}
