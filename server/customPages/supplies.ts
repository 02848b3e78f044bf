/*
 * Lists emergency supplies for each group. The page definition only names the address to read
 * from, and the endpoint below answers there, filtered by year and paged.
 */
import { endpoints } from '../lib/api'
import { dice, inDays, paged, table } from '../lib/store'
import { definedPages, tableBlock } from './definedPages'

const supplies = table('SupplyId', (group) => {
  const luck = dice('supplies' + group.GroupId)
  const names =
    '正压式空气呼吸器 重型防化服 防爆对讲机 吸油毡 围油栏 沙袋 应急照明灯 堵漏工具箱 洗眼器 担架 急救箱 消防水带'
  // Twelve names fill 40 rows: place 12 starts again at the first, so the first four names occur
  // four times and the others three. Squaring the draw puts the checks 0 to 36 days back, closer
  // together near today.
  return Array.from({ length: 40 }, (_, place) => ({
    Name: names.split(' ')[place % 12]!,
    Place: luck.pick(['微型消防站', '甲醇罐区物资柜', '污水站应急库', '一车间门口']),
    Count: luck.number(1, 40),
    CheckDate: inDays(-(luck.number(0, 6) ** 2)),
  }))
})

/** A list that the other server reads for all its applications; its rows lead to an address. */
definedPages.PU0S0001 = {
  definition: {
    title: '应急物资',
    method: { type: 2, name: '/and/EmergencySupply/GetSupplies', domain: 'kx' },
    paging: true,
    condition: { keywords: { ctrtype: 'year', name: 'Year', value: 1, placeholder: '按检查年份查询' } },
    datas: [
      tableBlock({
        text: '应急物资',
        idname: 'SupplyId',
        page: { url: '/pages/common/explain/explain?title=使用说明&id=supply' },
        cols: [
          { text: '名称', name: 'Name' },
          { text: '数量', name: 'Count' },
          { text: '存放地点', name: 'Place' },
          { text: '最近检查', name: 'CheckDate', value2text: { date: 'yyyy-MM-dd' } },
        ],
      }),
    ],
  },
}

export default endpoints('/and/EmergencySupply/', {
  // Year is compared as the start of the date text; without it all rows count.
  GetSupplies: ({ group, params }) =>
    paged(
      supplies(group).all.filter(({ CheckDate }) => !params.Year || CheckDate.startsWith(params.Year)),
      params,
    ),
})
