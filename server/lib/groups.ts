/*
 * Answers what the app asks about a person's groups and about the areas, stations and labels of
 * the group in use. Handlers take `group` and `person` from the call, and changing group writes
 * both to the session. Areas are built from their indented text at each call, so finding one by id
 * relies on the same text giving the same ids again.
 */
import { endpoints, refuse } from './api'
import { groups, type Group } from './organisation'
import { groupsOf, persons } from './persons'
import { addressAt } from './places'
import { allNodes, tree, withData } from './trees'

/** Where checks and patrols take place; the second group has none. */
const plantAreas = `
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

const stations = `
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

const labelNames = `
重点工作
  安全整改
  环保整改
  技术改造
日常工作
  设备检修
  教育培训
  资料归档
外部事项
  政府检查
  客户审核
`

/**
 * Compared by identity: a copy of the first group would have no areas.
 */
export const areas = (group: Group) => (group === groups[0] ? tree('area' + group.GroupId, plantAreas) : [])
/**
 * An unknown id, or a group without areas, gives an empty name.
 */
export const areaName = (group: Group, id: string) => allNodes(areas(group)).find((area) => area.Id === id)?.Name ?? ''

/** The labels of affairs and projects. */
export const labels = (group: Group) =>
  withData(tree('label' + group.GroupId, labelNames), ({ Id, Name }) => ({ LabelId: Id, LabelName: Name }))

const plain = ({ GroupId, GroupName }: Group) => ({ GroupId, GroupName })

export default [
  endpoints('/uni/Group/', {
    GetBaseGroups: ({ person, group }) => groupsOf(person).map((one) => ({ ...plain(one), IsCurrent: one === group })),
    GetCurrentBaseGroup: ({ group }) => plain(group),
    SetCurrentBaseGroup({ params, person, session }) {
      // Searching only the person's own groups refuses the id of another group just like an
      // unknown one.
      const chosen = groupsOf(person).find(({ GroupId }) => GroupId === params.GroupId)
      if (!chosen) throw refuse('您不是该群组的成员！')
      // Both must change together, as post, role and department belong to one group: "admin" is
      // 办公室主任 in the first and 主任 in the second.
      session.group = chosen
      session.person = persons(chosen).get(person.PersonnelId)
    },
    Geocoder: ({ params: { Lng, Lat } }) =>
      JSON.stringify({ result: { formatted_address: addressAt(Number(Lng), Number(Lat)) } }),
  }),
  endpoints('/and/Group/', {
    GetStationsTree: ({ group }) => tree('station' + group.GroupId, stations),
  }),
  endpoints('/and/GroupArea/', {
    HasGroupArea: ({ group }) => areas(group).length > 0,
    GetAreaTree: ({ group }) => areas(group),
    GetAreaName: ({ group, params }) => areaName(group, params.GroupAreaId),
  }),
  endpoints('/uni/Affair/AffItem/', {
    GetLabelTree: ({ group }) => labels(group),
  }),
]
