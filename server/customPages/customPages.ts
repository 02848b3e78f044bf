import { endpoints, refuse } from '../lib/api'
import { industries } from '../lib/basicCodes'
import { tree, type TreeNode } from '../lib/trees'

const pollutionLabels = `
重点管理
  重点排污单位
  土壤污染重点监管单位
简化管理
登记管理
`

const regions = `
江苏省
  泰州市
    泰兴市
    海陵区
    高港区
  南通市
    如东县
    海安市
  盐城市
    滨海县
山东省
  东营市
    东营区
    利津县
`

const industryNodes = industries.map(({ BasicCodeId, CodeName }) => ({ Id: BasicCodeId, Name: CodeName, Childs: [] }))

/** Pages on which the user picks from a tree, by page code. */
const treePages: Record<string, { title: string; nodes: Partial<TreeNode>[] }> = {
  PU00057T: { title: '选择标签', nodes: tree('pollution label', pollutionLabels) },
  PU00057U: { title: '选择行业', nodes: industryNodes },
  PU00057V: { title: '选择行政区划', nodes: tree('region', regions) },
}

function pageOf(code: string) {
  const page = treePages[code]
  if (!page) throw refuse('页面没有配置：' + code)
  return page
}

const explanations: Record<string, string> = {
  permit:
    '<h3>排污许可证编号</h3><p style="line-height: 100%;">由生态环境主管部门核发，共 22 位，印在许可证正本的右上角。</p>',
}

export default [
  /** Every result of this family is JSON text. */
  endpoints('/uni/CustomPage/', {
    GetPage({ params }) {
      const { title } = pageOf(params.PageCode)
      return JSON.stringify({ title, istree: true, datas: [] })
    },
    /** The id "-" asks for the whole tree. */
    GetDetail({ params }) {
      const { nodes } = pageOf(params.PageCode)
      if (params.Id !== '-') throw refuse('记录不存在！')
      return JSON.stringify({ Childs: nodes })
    },
  }),
  endpoints('/uni/Home/', {
    GetExplain: ({ params }) => explanations[params.id] ?? '',
  }),
]
