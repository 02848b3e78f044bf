import { endpoints, refuse } from '../lib/api'
import { tree, type TreeNode } from '../lib/trees'

// types, the templates in them, and the items of each
const publicTemplates = tree(
  'public template',
  `
工程建设
  技改项目标准流程
    方案设计
      现场勘察
      工艺方案评审
    采购与施工
      设备采购
      安装施工
    验收
      单机试车
      联动试车
  环保设施建设
    环境影响评价
    设施安装
    竣工环保验收
安全管理
  年度安全培训
    编制培训计划
    组织授课
    考核归档
`,
)

const groupTemplates = tree(
  'group template',
  `
日常运行
  装置停车检修
    停车准备
      工艺处置
      能量隔离
    检修作业
    开车确认
  季度应急演练
    编制演练方案
    现场演练
    总结评估
`,
)

/** The templates under their types; a template has a record of its own, a type has none. */
const choice = (types: TreeNode<string>[]) =>
  types.map((type) => ({
    ...type,
    ItemData: null,
    Childs: type.Childs.map((template) => ({
      ...template,
      HasChild: false,
      Childs: [],
      ItemData: { TemplateId: template.Id, TemplateName: template.Name },
    })),
  }))

/** A template with its items. */
export function findTemplate(id?: string, types = [...publicTemplates, ...groupTemplates]) {
  const template = types.flatMap((type) => type.Childs).find(({ Id }) => Id === id)
  if (!template) throw refuse('模板不存在！')
  return template
}

export default endpoints('/uni/Affair/AffTemplate/', {
  GetTypeAndPublicTemplateTree: () => choice(publicTemplates),
  GetTypeAndGroupTemplateTree: () => choice(groupTemplates),
  GetPublicTemplateTree: ({ params }) => findTemplate(params.TemplateId, publicTemplates).Childs,
  GetGroupTemplateTree: ({ params }) => findTemplate(params.TemplateId, groupTemplates).Childs,
})
