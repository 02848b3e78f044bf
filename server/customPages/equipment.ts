/*
 * Builds a table of equipment for each group and describes the pages that show it. A row of the
 * list page PU0E0001 leads to the tile page PU0E0002, whose tiles open PU0E0003 to PU0E0007 as
 * different views of one record. The table and those views are handed to collection, while the
 * tile page goes straight into definedPages, as it has no record fields of its own. Field names in
 * the page definitions have to match the properties built in the table, and pagemaps ties the
 * tiles to the permission endpoint at the end.
 */
import { FileInModule } from '@/core/enums'
import { companies } from '../account/companies'
import { endpoints } from '../lib/api'
import { sampleFiles } from '../lib/files'
import { holder, persons, reference } from '../lib/persons'
import { contains, dice, idOf, inDays, table } from '../lib/store'
import { collection } from './collection'
import { definedPages, tableBlock } from './definedPages'

/**
 * One machine a line: name, type and workshop, with ' | ' between them. Each name has to end in
 * its code, written in plain letters, digits and hyphens, because the file names below are made
 * from that ending. The line break at the start is trimmed off before the lines are split.
 */
const names = `
甲醇储罐 V-101 | 储罐 | 一车间
丙烯酸酯反应釜 R-201 | 反应釜 | 一车间
导热油炉 F-301 | 锅炉 | 公用工程车间
循环水泵 P-402 | 机泵 | 公用工程车间
尾气引风机 C-105 | 风机 | 二车间
活性炭吸附塔 T-106 | 环保设施 | 二车间
污水提升泵 P-501 | 机泵 | 污水处理站
三效蒸发器 E-502 | 换热设备 | 污水处理站
叉车（3 吨，蓄电池平衡重式，用于原料仓库与一车间之间的桶装原料转运）CL-07 | 特种设备 | 仓储部
氮气缓冲罐 V-110 | 储罐 | 公用工程车间
离心机 S-203 | 分离设备 | 一车间
电动葫芦 L-02 | 特种设备 | 二车间`

const equipment = table('EquipmentId', (group) => {
  // The seed names both the table and the group, so that two groups, or two tables of one group,
  // do not start from the same one.
  const luck = dice('equipment' + group.GroupId)
  const makers = companies(group).all.filter(({ Classify }) => Classify.Name === '供应商')
  // The first thirty persons serve twice: as a reference in Keeper, and as a bare name in the
  // Person of a repair.
  const keepers = persons(group).all.slice(0, 30)
  const files = { group, author: holder(group, 'manager'), module: FileInModule.None, date: inDays(-90) }
  return names
    .trim()
    .split('\n')
    .map((line, number) => {
      const [Name = '', Type = '', Workshop = ''] = line.split(' | ')
      // This is an array, or null for a name that does not end in a code. Inside a template the
      // array reads as its one element: 甲醇储罐 V-101 gives V-101, and with it the file V-101
      // 使用说明书.pdf. In the long forklift name the full-width bracket stops the match, which leaves
      // CL-07.
      const code = Name.match(/[\w-]+$/)
      // Nested ids have the machine's number in their seed, so that the first repairs of two
      // machines do not ask for the same id. Repairs run from new to old: place 0 lies 5 to 50
      // days back and place 1 lies 65 to 110, so their ranges cannot overlap. Inspections are a
      // year apart, at 30, 395, 760 and 1125 days back. Maker holds the company record itself,
      // which is what lets a page name a field such as Maker.TelNo.
      return {
        Name,
        Type,
        Workshop,
        Status: luck.likely(0.85) ? 1 : 2,
        BuildYear: `${luck.number(2008, 2023)}`,
        InUse: inDays(-luck.number(400, 4000)),
        Maker: luck.pick(makers),
        Keeper: reference(luck.pick(keepers)),
        Power: luck.number(3, 250),
        Pressure: luck.number(1, 40) / 10,
        Temperature: luck.number(20, 280),
        Manuals: sampleFiles(files, `${code} 使用说明书.pdf`, `${code} 竣工图.pdf`),
        Certificates: sampleFiles(files, `${code} 使用登记证.pdf`),
        Photos: sampleFiles(files, `设备外观${number}`, `设备铭牌${number}`),
        Repairs: Array.from({ length: luck.number(0, 5) }, (_, place) => ({
          RepairId: idOf(`repair${number}`, place),
          Date: inDays(-60 * place - luck.number(5, 50)),
          Content: luck.pick(['更换机械密封', '轴承加油', '校验安全阀', '清理滤网', '更换皮带']),
          Person: luck.pick(keepers).LocationName,
          Hours: luck.number(1, 12),
        })),
        Inspections: Array.from({ length: luck.number(1, 4) }, (_, place) => ({
          InspectionId: idOf(`inspection${number}`, place),
          Date: inDays(-365 * place - 30),
          Result: luck.likely(0.9) ? 1 : 0,
        })),
        Parts: Array.from({ length: luck.number(0, 4) }, (_, place) => ({
          PartId: idOf(`part${number}`, place),
          Name: luck.pick(['机械密封', '轴承 6205', '联轴器弹性块', '压力表 0-1.6MPa']),
          Stock: luck.number(0, 6),
        })),
        Oils: [{ OilId: idOf(`oil${number}`, 1), Name: '46# 抗磨液压油', Cycle: luck.number(1, 6) }],
      }
    })
})

const day = { date: 'yyyy-MM-dd' }
/**
 * The values are those that the table draws for Status. The list page writes the same pairs out
 * again for its column, so a new status has to be added in all three places.
 */
const status = [
  { text: '在用', value: 1 },
  { text: '停用', value: 2 },
]
/**
 * Stands on two pages, PU0E0003 and PU0E0006. Its name is both the property of the record and the
 * key under which PU0E0003 describes a single repair in listdetail, so the three have to change
 * together.
 */
const repairs = {
  name: 'Repairs',
  text: '维修',
  ctrtype: 'table',
  idname: 'RepairId',
  cols: [
    { text: '序号', no: true },
    { text: '日期', name: 'Date', value2text: day },
    { text: '内容', name: 'Content' },
    { text: '人员', name: 'Person' },
    { text: '工时', name: 'Hours', value2text: { template: '{Hours} 小时' } },
  ],
}

/** Records that lead to a page of tiles, each with another way to look at the same one. */
collection({
  key: 'EquipmentId',
  records: equipment,
  // The forklift has 一车间 in its name although its workshop is 仓储部, so a search for 一车间 can bring
  // it up beside the three machines of that workshop.
  matches: ({ Name, Workshop }, { KeyWords }) => contains(KeyWords, Name, Workshop),
  pages: {
    PU0E0001: {
      title: '设备档案',
      method: { type: 1, name: 'GetEquipment' },
      condition: { keywords: { name: 'KeyWords', placeholder: '按名称或车间查询' } },
      datas: [
        tableBlock({
          text: '设备',
          idname: 'EquipmentId',
          appspage: 'PU0E0002',
          cols: [
            { text: '设备名称', name: 'Name' },
            { text: '类型', name: 'Type' },
            { text: '车间', name: 'Workshop' },
            { text: '状态', name: 'Status', value2text: { values: { 1: '在用', 2: '停用' } } },
          ],
        }),
      ],
    },
    PU0E0003: {
      title: '基本信息',
      datas: [
        {
          items: [
            { name: 'Name', text: '设备名称' },
            { name: 'Type', text: '设备类型' },
            { name: 'Status', text: '状态', ctrtype: 'select', options: status },
            { name: 'BuildYear', text: '出厂年份', ctrtype: 'year' },
            { name: 'InUse', text: '投用日期', ctrtype: 'date' },
            { name: 'Maker', text: '供应商', ctrtype: 'company' },
            { name: 'Maker.TelNo', text: '供应商电话' },
            { name: 'Keeper.LocationName', text: '负责人' },
            { name: 'Photos', text: '设备照片', ctrtype: 'imgs' },
            repairs,
          ],
        },
      ],
      listdetail: {
        Repairs: {
          title: '维修记录',
          datas: [
            {
              items: [
                { name: 'Date', text: '日期', ctrtype: 'date' },
                { name: 'Content', text: '内容' },
                { name: 'Person', text: '人员' },
                { name: 'Hours', text: '工时', ctrtype: 'number', value2text: "h => h + ' 小时'" },
              ],
            },
          ],
        },
      },
    },
    PU0E0004: {
      title: '运行参数',
      datas: [
        { label: '电气', items: [{ name: 'Power', text: '额定功率', value2text: { template: '{Power} kW' } }] },
        {
          label: '工艺',
          items: [
            { name: 'Pressure', text: '工作压力', value2text: { template: '{Pressure} MPa' } },
            { name: 'Temperature', text: '工作温度', value2text: "t => t > 100 ? t + '℃（高温）' : t + '℃'" },
          ],
        },
      ],
    },
    PU0E0005: {
      title: '技术资料',
      datas: [
        { label: '随机资料', items: [{ name: 'Manuals', text: '说明书和图纸', ctrtype: 'files' }] },
        {
          label: '证照',
          items: [
            { name: 'Certificates', text: '使用登记证', ctrtype: 'files' },
            { name: 'Photos', text: '铭牌照片', ctrtype: 'imgs' },
          ],
        },
      ],
    },
    PU0E0006: {
      title: '维护记录',
      datas: [
        { label: '维修', items: [repairs] },
        {
          label: '检验',
          items: [
            {
              name: 'Inspections',
              text: '定期检验',
              ctrtype: 'table',
              cols: [
                { text: '日期', name: 'Date', value2text: day },
                { text: '结论', name: 'Result', value2text: { values: { 0: '不合格', 1: '合格' } } },
              ],
            },
          ],
        },
      ],
    },
    PU0E0007: {
      title: '备件与润滑',
      datas: [
        {
          label: '物资',
          subdatas: [
            {
              label: '备件',
              items: [
                {
                  name: 'Parts',
                  text: '备件库存',
                  ctrtype: 'table',
                  cols: [
                    { text: '名称', name: 'Name' },
                    { text: '库存', name: 'Stock', value2text: "n => n ? n + ' 件' : '缺货'" },
                  ],
                },
              ],
            },
            {
              label: '润滑',
              items: [
                {
                  name: 'Oils',
                  text: '润滑油',
                  ctrtype: 'table',
                  cols: [
                    { text: '牌号', name: 'Name' },
                    { text: '周期（月）', name: 'Cycle' },
                  ],
                },
              ],
            },
          ],
        },
      ],
    },
  },
})

/**
 * Used on both sides: the tile page carries it in appPerm, and GetPages answers with its webPage
 * names, so the two cannot drift apart. The entry stop is no page code but the mark of a tile that
 * has only a tip.
 */
const pagemaps = ['PU0E0003', 'PU0E0004', 'PU0E0005', 'PU0E0006', 'PU0E0007', 'stop'].map((pageCode) => ({
  webPage: `Equipment/${pageCode}`,
  pageCode,
}))

// Reached through the appspage of the list. It has neither query nor record nor save, so a request
// for its data is answered with null and saving is refused.
definedPages.PU0E0002 = {
  definition: {
    title: '设备',
    appPerm: { webpage: 'EquipmentHub', api: '/uni/EquipmentPerm/GetPages', pagemaps },
    inputs: [
      {
        label: '档案',
        apps: [
          { label: '基本信息', font: 'icon-explain', pageCode: 'PU0E0003' },
          { label: '运行参数', font: 'icon-chart', pageCode: 'PU0E0004', custom: '3_detail' },
          { label: '技术资料', font: 'icon-wenjian', pageCode: 'PU0E0005', custom: '1_files' },
        ],
      },
    ],
    outputs: [
      {
        label: '维护',
        apps: [
          { label: '维护记录', font: 'icon-richangxuncha', pageCode: 'PU0E0006', custom: '1_tabList' },
          { label: '备件与润滑', font: 'icon-demand', pageCode: 'PU0E0007', custom: '1_tabClassifyPage' },
          { label: '停用申请', font: 'icon-change', pageCode: 'stop', tips: '请在电脑端提交停用申请。' },
          { label: '报废审批', font: 'icon-shenpi', pageCode: 'PU0E0009' },
        ],
      },
    ],
  },
}

/** Nobody may open the last tile. */
export default endpoints('/uni/EquipmentPerm/', {
  // Gives names such as Equipment/PU0E0003. PU0E0009 is not in pagemaps, so its tile gets no name
  // here, whereas stop does.
  GetPages: () => pagemaps.map(({ webPage }) => webPage),
})
