/*
 * Builds a waste water and a waste gas flow when the module loads, and registers the pages that
 * show their parts, the plant's pictures and its products. The flows are written as columns of
 * names with forward links, from which flowOf derives ids and links back. The detail pages search
 * the parts of both flows, while pictures and products come from tables.
 */
import { FileInModule } from '@/core/enums'
import type { PageDefinition } from '@/features/customPages/definition'
import type { Flow, FlowPoint } from '@/features/pollution/flow'
import { collection } from '../customPages/collection'
import { definedPages } from '../customPages/definedPages'
import { sampleFiles } from '../lib/files'
import { holder } from '../lib/persons'
import { idOf, inDays, table } from '../lib/store'

/** A part of a flow: its name, and the places of those in the next column that it leads to. */
type Part = [name: string, ...next: number[]]

/**
 * Links are written once, as places in the next column, and the links back are worked out from
 * them. A place that the next column lacks would still give an id, but one that no point has.
 */
function flowOf(kind: string, ...columns: Part[][]): Flow {
  // Ids depend only on kind, column and place, so a link can be written before its target point
  // exists. Moving a part within its column changes its id.
  const id = (column: number, place: number) => idOf(kind + column, place)
  // Takes up to three columns, and those left out become empty lists.
  const [Points1 = [], Points2 = [], Points3 = []] = columns.map((parts, column) =>
    parts.map(([Name, ...next], place): FlowPoint => {
      // Collects the places in the column before that lead here. For 中和沉淀池, place 0 of the second
      // water column, these are 0 (酸洗废水) and 2 (地面冲洗水). The first column has none before it, so
      // its list is empty.
      const before = (columns[column - 1] ?? []).flatMap(([, ...next], from) => (next.includes(place) ? from : []))
      return {
        Id: id(column, place),
        Name,
        Flag: 0,
        Froms: before.map((from) => id(column - 1, from)),
        Tos: next.map((to) => id(column + 1, to)),
      }
    }),
  )
  return { Points1, Points2, Points3 }
}

/** How a source produces, from what pollutes to the outlets. */
export const flows = {
  Wastewater: flowOf(
    'water',
    [
      ['酸洗废水', 0],
      ['含铬废水', 1],
      ['地面冲洗水', 0, 2],
      ['生活污水', 3],
    ],
    [
      ['中和沉淀池', 0],
      ['含铬废水处理设施', 0],
      ['隔油池', 0],
      ['化粪池', 1],
    ],
    [['生产废水排放口 DW001'], ['生活污水排放口 DW002']],
  ),
  Wastegas: flowOf(
    'gas',
    [
      ['酸洗槽', 0],
      ['镀铬槽', 1],
      ['钝化槽', 0, 1],
      ['喷涂线', 2],
      ['固化炉', 2],
    ],
    [
      ['酸碱废气喷淋塔', 0],
      ['铬酸雾回收塔', 0],
      ['活性炭吸附及催化燃烧装置', 1],
    ],
    [['电镀废气排放口 DA001'], ['喷涂废气排放口 DA002']],
  ),
}

/**
 * Outlets are left out, as the four pages below describe only what produces waste and what treats
 * it.
 */
const parts = Object.values(flows).flatMap(({ Points1, Points2 }) => [...Points1, ...Points2])

for (const [code, title] of Object.entries({
  PU000539: '生产设施详情',
  PU00053B: '废气治理设施详情',
  PU00053C: '废水治理设施详情',
  PU00053E: '废水来源详情',
})) {
  definedPages[code] = {
    definition: {
      title,
      datas: [
        {
          items: [
            { name: 'Name', text: '名称' },
            { name: 'Since', text: '投用日期' },
          ],
        },
      ],
    },
    // Every page searches the parts of both flows, so the page code doesn't limit which ids it
    // answers. An unknown id gives a record without a name instead of an error.
    record: (_, id) => ({ Name: parts.find(({ Id }) => Id === id)?.Name, Since: '2019-06-18' }),
  }
}

const pictureGroups: PageDefinition<never> = {
  title: '生产流程',
  datas: [
    {
      items: [
        { name: 'Process', text: '生产工艺流程图', ctrtype: 'imgs' },
        { name: 'Layout', text: '厂区平面布置图', ctrtype: 'imgs' },
      ],
    },
  ],
}

const pictures = table('PictureId', (group) => {
  const files = { group, author: holder(group, 'manager'), module: FileInModule.None, date: inDays(-60) }
  return [{ Process: sampleFiles(files, '生产工艺流程图'), Layout: sampleFiles(files, '厂区平面布置图') }]
})

// The table holds a single row with both sets of pictures, so the id that comes with the call is
// not needed.
definedPages.PU00053R = { definition: pictureGroups, record: ({ group }) => pictures(group).all[0] }

collection({
  key: 'ProductId',
  records: table('ProductId', () =>
    ['镀锌紧固件', '镀铬活塞杆', '喷涂货架', '钝化卡箍'].map((Name, place) => ({
      Name,
      Capacity: (place + 1) * 1200,
      Unit: '吨/年',
      Hours: 4800,
    })),
  ),
  pages: {
    PU00053S: {
      method: 'GetProducts',
      paging: true,
      datas: [
        {
          items: [
            {
              text: '产品信息',
              ctrtype: 'table',
              idname: 'ProductId',
              cols: [
                { text: '产品名称', name: 'Name' },
                { text: '生产能力', name: 'Capacity' },
                { text: '计量单位', name: 'Unit' },
                { text: '设计年生产时间', name: 'Hours', value2text: { template: '{Hours} 小时' } },
              ],
            },
          ],
        },
      ],
    },
  },
})
