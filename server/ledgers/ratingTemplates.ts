/*
 * Turns indented text into rating templates when the module loads. The text becomes a tree, toNode
 * makes scoring sections of it and adds up their marks from the bottom, and template registers a
 * settings page for each result. The finished list serves the page on which a template is chosen,
 * and the ratings look up their sections and marks in it.
 */
import type { Choice, ScoreNode, ScoreRule } from '@/features/ratings/scoring'
import { definedPages, tableBlock } from '../customPages/definedPages'
import { idOf } from '../lib/store'
import { tree, type TreeNode } from '../lib/trees'

// what can be deducted has its points behind it; of lines below a "?" only one can be ticked
const points = `
环保管理
  制度与台账
    环保责任制
      责任制与机构
        未建立环保责任制，或未明确各级人员的环保职责: 3
        未设置环保管理机构或专职环保人员: 2
      培训
        年度环保培训计划未实施: 2
        抽查 3 名员工，有人不清楚本岗位的环保要求: 1
    环境管理台账
      台账内容
        ?记录完整性
          记录完整: 0
          缺少一个月以内: 2
          缺少一个月以上: 5
        保存年限
          台账保存不足 5 年: 3
      排污许可执行报告
        季度或年度执行报告逾期提交: 4
  污染防治设施
    废气治理设施
      运行状况
        设施未与生产装置同步运行: 6
        活性炭、催化剂未按期更换，或无更换记录: 4
        集气罩破损，控制点风速低于 0.3 m/s: 2
      在线监测
        监测数据异常未在 24 小时内报告: 3
    废水治理设施
      运行状况
        ?污泥处置
          交有资质单位处置，联单齐全: 0
          联单不齐全: 3
          去向不明: 6
        加药记录与实际用量不符: 2
      雨污分流
        雨水口检出生产废水: 6
    危险废物贮存
      贮存场所
        未设置防渗、导流和收集设施: 5
        标识、标签缺失或填写不全: 2
厂区环境
  厂容厂貌
    道路与清扫
      主干道有积尘、积水或物料洒落: 1
      垃圾未日产日清: 1
    异味与扬尘
      厂界可闻明显异味: 4
      堆场未覆盖，装卸作业未喷淋: 2
应急管理
  环境应急
    应急预案
      预案与备案
        突发环境事件应急预案未备案或已过期: 5
        未按预案每年演练: 3
    应急物资
      储备
        应急物资缺失或失效: 2
`

interface Template {
  TemplateId: string
  TemplateName: string
  /**
   * The sum of the top sections, which already include everything below them.
   */
  TotalScore: number
  /** The page code of its settings. */
  TemplateCode: string
  nodes: ScoreNode[]
}

/**
 * Gives 0 for an empty list, which sections without choices or without subsections rely on.
 */
export const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0)

/** The most that can be deducted is what can be reached. */
function toNode({ Id, Name, Childs }: TreeNode<string>, type: number): ScoreNode {
  // A "?" line needs at least one choice below it, because Math.max of nothing is -Infinity and
  // would spoil every total above.
  const isSingle = Name.startsWith('?')
  // The points are still text here, so "0" counts as present and a choice that costs nothing
  // remains a choice. Testing the number instead would turn it into a section.
  const choices = Childs.filter(({ ItemData }) => ItemData)
  const Scorings = choices.map(({ Id, Name, ItemData }): Choice => {
    const TotalScore = Number(ItemData)
    return { Code: Id, Name: TotalScore ? `${Name}（扣${TotalScore}分）` : Name, TotalScore }
  })
  const Items = Childs.filter(({ ItemData }) => !ItemData).map((below) => toNode(below, type + 1))
  const marks = Scorings.map(({ TotalScore }) => TotalScore)
  // Of a single choice only the dearest can be lost, otherwise all of them together. For 台账内容 the
  // record check gives max(0, 2, 5) = 5 and the storage period 3, so the section has 8.
  const TotalScore = sum(Items.map(({ Value }) => Value.TotalScore)) + (isSingle ? Math.max(...marks) : sum(marks))
  return { Code: Id, type, Value: { Name: Name.replace('?', ''), TotalScore, Rule: isSingle ? 1 : 0, Scorings }, Items }
}

function template(TemplateName: string, place: number, text: string, scoreitem: ScoreRule): Template {
  const nodes = tree(TemplateName, text).map((node) => toNode(node, 1))
  // The place goes into both the page code and the template's id, so no two templates may share
  // one.
  const TemplateCode = `PU0SR00${place}`
  definedPages[TemplateCode] = { definition: { scoreitem } as object }
  const TotalScore = sum(nodes.map(({ Value }) => Value.TotalScore))
  return { TemplateId: idOf('rating template', place), TemplateName, TotalScore, TemplateCode, nodes }
}

/** As large as the templates of whole groups are: 500 items. */
const allElements = Array.from({ length: 20 }, (_, chapter) =>
  [
    `要素${chapter + 1}`,
    ...Array.from({ length: 25 }, (_, item) =>
      [
        ...(item % 5 ? [] : [`  第${chapter + 1}.${item / 5 + 1}节`]),
        `    评级项${chapter + 1}.${item + 1}`,
        '      现场符合性',
        '        现场与制度要求不一致: 1',
        '        记录缺失: 1',
      ].join('\n'),
    ),
  ].join('\n'),
).join('\n')

/**
 * The order counts, as the sample ratings pick their template by position. The second one has 500
 * items with two points each, 1000 in all.
 */
export const templates = [
  template('化工企业环保标准化评级（2027版）', 1, points, [{ field: 'Name', value: '厂区环境', type: 2 }, { type: 3 }]),
  template('集团全要素综合评级', 2, allElements, 3),
]

definedPages.PU00053Y = {
  definition: {
    title: '选择模板',
    datas: [
      tableBlock({
        text: '评级模板',
        idname: 'TemplateId',
        cols: [
          { text: '模板名称', name: 'TemplateName' },
          { text: '满分', name: 'TotalScore' },
        ],
      }),
    ],
  },
  // The sections are left out, because a list needs only name and marks and the large template has
  // hundreds of them.
  query: () => ({
    List: templates.map(({ TemplateId, TemplateName, TotalScore }) => ({ TemplateId, TemplateName, TotalScore })),
  }),
}
