/*
 * Registers the pages on which one picks labels, industries or regions from a tree.
 */
import { industries } from '../lib/basicCodes'
import { tree, type TreeNode } from '../lib/trees'
import { definedPages } from './definedPages'

export const pollutionLabels = tree(
  'pollution label',
  `
重点管理
  重点排污单位
  土壤污染重点监管单位
简化管理
登记管理
`,
)

/**
 * Two spaces of indentation stand for one level: 泰兴市 lies in 泰州市, which lies in 江苏省.
 */
const regionNames = `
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

export const regions = tree('region', regionNames)

/**
 * The industries are a flat list, so each becomes a node without children.
 */
const industryNodes = industries.map(({ BasicCodeId, CodeName }) => ({ Id: BasicCodeId, Name: CodeName, Childs: [] }))

/** Pages on which the user picks from a tree. */
const trees: Record<string, [title: string, nodes: Partial<TreeNode>[]]> = {
  PU00057T: ['选择标签', pollutionLabels],
  PU00057U: ['选择行业', industryNodes],
  PU00057V: ['选择行政区划', regions],
}

// Each record ignores the request and gives the same nodes.
for (const [code, [title, Childs]] of Object.entries(trees)) {
  definedPages[code] = { definition: { title, istree: true }, record: () => ({ Childs }) }
}
