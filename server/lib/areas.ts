import { endpoints } from './api'
import { branches, type Group } from './organisation'
import { perGroup } from './store'
import { allNodes, idsBelow, tree } from './trees'

/** Where checks, patrols and findings take place: the units of a plant. */
const plant = `
生产区
  一车间
    反应釜区
    离心干燥区
    控制室
  二车间
    精馏塔区
    包装区
储存区
  甲类仓库
  危废暂存间
  储罐区
    甲醇罐区
    盐酸罐区
公用工程区
  锅炉房
  配电室
  污水处理站
  循环水站
办公生活区
`

const posts = `
管理岗位
  主要负责人
  安全管理人员
  环保管理人员
  车间主任
操作岗位
  合成操作工
  精馏操作工
  危化品装卸工
  污水处理工
特种作业岗位
  低压电工
  焊工
  叉车司机
  锅炉司炉工
`

/** The plant of a group, or one for each of its branches. */
export const areas = perGroup((group) => {
  const lines = branches(group).map((branch) => (branch ? `\n${branch}${plant.replaceAll('\n', '\n  ')}` : plant))
  return tree('area' + group.GroupId, lines.join(''))
})

/** The ids of an area and of all that lie in it. */
export const areasBelow = (group: Group, id: string) => idsBelow(areas(group), id)

export const areaName = (group: Group, id: string) => allNodes(areas(group)).find((area) => area.Id === id)?.Name ?? ''

/** The posts, by which check items are given out. */
export const stations = perGroup((group) => tree('station' + group.GroupId, posts))

export default [
  endpoints('/and/GroupArea/', {
    HasGroupArea: ({ group }) => areas(group).length > 0,
    GetAreaTree: ({ group }) => areas(group),
    GetAreaName: ({ group, params }) => areaName(group, params.GroupAreaId),
  }),
  endpoints('/and/Group/', {
    GetStationsTree: ({ group }) => stations(group),
  }),
]
