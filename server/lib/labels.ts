/*
 * Turns an indented text into a group's label tree, in which each node carries its id and name as
 * data. The flat list is read from that tree, so ids agree between the two.
 */
import { endpoints } from './api'
import type { Group } from './organisation'
import { perGroup } from './store'
import { allNodes, tree, withData } from './trees'

const names = `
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

/** The labels of affairs and projects. */
export const labels = perGroup((group) =>
  withData(tree('label' + group.GroupId, names), ({ Id, Name }) => ({ LabelId: Id, LabelName: Name })),
)

/** The same without their tree. */
export const allLabels = (group: Group) => allNodes(labels(group)).map(({ ItemData }) => ItemData)

export default endpoints('/uni/Affair/AffItem/', {
  GetLabelTree: ({ group }) => labels(group),
})
