/*
 * Serves the templates that check items are chosen from, with explanations and sample files. An
 * indented text per edition becomes one tree per group, in which a marker in the node data tells
 * templates from the folders above them; the same field holds the remarks of the items below. The
 * endpoints give the tree down to the templates, one template's items, and remarks with files, and
 * find what is asked for by the node ids of that tree.
 */
import { FileInModule } from '@/core/enums'
import type { ExplainedItems, ExplainedTemplate, TemplateFile } from '@/features/checks/explanations'
import { endpoints, refuse } from '../lib/api'
import { files, sampleFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder } from '../lib/persons'
import { perGroup, table } from '../lib/store'
import { allNodes, tree, withData, type TreeNode } from '../lib/trees'
import { both, type Edition, type Prefix } from './dangerSources'

/** Groups of templates, the templates, and their items with what has to be looked at. */
const texts: Record<Edition, string> = {
  environmental: `
污染防治设施
  废气治理设施检查表: 模板
    收集系统: 从产生点到治理设施逐段查看。
      集气罩完好，无破损和脱落: 罩口风速不低于0.3米/秒；\\n软管连接处无漏气、无积尘。
      车间门窗在生产时关闭
    活性炭吸附装置: 查看更换台账，并与采购量核对。
      活性炭按期更换: 碘值不低于800毫克/克。\\n更换下来的活性炭按危险废物管理。
      压差表读数在正常范围
    排气筒采样口和平台符合要求
  废水治理设施检查表: 模板
    加药记录完整: 加药量应与处理水量相符。
    在线监测设备在有效期内: 标气、试剂和校准记录都要查看。
    雨水排放口阀门处于关闭状态
固体废物
  危险废物贮存检查表: 模板
    危险废物分类存放，标签齐全: 标签写明产生日期、重量和危险特性。
    地面防渗层和导流沟完好
    台账与库存一致: 抽查三种，称重核对。`,
  safety: `
消防与电气
  消防设施检查表: 模板
    灭火器材: 每个区域至少抽查三处。
      灭火器压力正常，铅封完好: 指针应在绿色区域；\\n检查筒体有无锈蚀，是否超过报废年限。
      消火栓箱内器材齐全: 水带、水枪、接口各一，箱门能顺利打开。
    安全出口畅通，疏散指示灯常亮
    火灾报警控制器无故障信号: 查看最近一个月的报警和屏蔽记录。
  临时用电检查表: 模板
    配电箱上锁，并有责任人标识
    漏电保护器动作正常: 按下试验按钮，应立即跳闸。
    配电柜前0.8米内无杂物
作业许可
  特殊作业检查表: 模板
    动火作业: 对照作业票，逐项核对现场。
      作业票审批齐全，监火人在场: 监火人不得离开现场，也不得兼做其他工作。
      作业点周围10米内无可燃物
    受限空间作业
      作业前进行气体检测: 检测时间与作业时间相隔不超过30分钟；\\n作业中断后须重新检测。
      救援器材摆放到位`,
}

/**
 * Stands after the colon on a template's line, where items have their remark. An item whose whole
 * remark was this word would be taken for a template.
 */
const TEMPLATE = '模板'
const isTemplate = ({ ItemData }: TreeNode<string>) => ItemData === TEMPLATE

const templateTree = both((edition) =>
  perGroup((group) => tree(`${edition} check template${group.GroupId}`, texts[edition])),
)

/** The templates that check items are taken from; their items stand below them. */
export const checkTemplates = both(
  (edition) => (group: Group) => allNodes(templateTree[edition](group)).filter(isTemplate),
)

/** The tree that users choose a template in, without what the templates hold. */
const withoutItems = (nodes: TreeNode<string>[]): TreeNode<boolean>[] =>
  nodes.map((node) =>
    isTemplate(node)
      ? { ...node, HasChild: false, Childs: [], ItemData: true }
      : { ...node, Childs: withoutItems(node.Childs), ItemData: false },
  )

/**
 * Anchored at the start of the name: '灭火器压力正常，铅封完好' gets files, '灭火器材' does not.
 */
const documents = /^(消防|废气|危险废物|灭火器压力|活性炭按期|作业票)/

function inEdition(edition: Edition, prefix: Prefix) {
  const nodes = templateTree[edition]
  /** The files of templates and items, by the id of either. */
  const attached = table(
    'Id',
    (group) => {
      const author = holder(group, 'manager')
      const origin = { group, author, module: FileInModule.SecCheckTemplate, date: '2026-03-02 10:30:00' }
      // Nodes without documents get a record too, with an empty list, so `filesOf` finds one for
      // any id of the tree. '危险废物贮存检查表' yields a PDF named after all of it and a '危险废物贮存示例', cut
      // to six characters before the ending.
      return allNodes(nodes(group)).map(({ Id, Name }) => ({
        Id,
        Files: documents.test(Name)
          ? sampleFiles(origin, `${Name.slice(0, 12)}说明.pdf`, `${Name.slice(0, 6)}示例`)
          : [],
      }))
    },
    `${edition} template files`,
  )

  function template(group: Group, id?: string) {
    // Searches templates only, so the id of a folder or of a single item is refused as well.
    const found = checkTemplates[edition](group).find(({ Id }) => Id === id)
    if (!found) throw refuse('无效模板')
    return found
  }
  const filesOf = (group: Group, id: string) => attached(group).get(id).Files.map(show)
  const explain = (group: Group, { Id, ItemData }: TreeNode<string>) => ({
    Remark: ItemData.replaceAll('\\n', '\n'),
    Files: filesOf(group, Id),
  })

  return endpoints(`${prefix}SecCheck/`, {
    GetTemplateTree: ({ group }) => withoutItems(nodes(group)),
    GetTemplateItemTree: ({ group, params }) => template(group, params.TemplateId).Childs,
    GetTemplateTreeRemark({ group, params }): ExplainedTemplate {
      const { Id, Name, Childs } = template(group, params.TemplateId)
      return {
        TemplateName: Name,
        Files: filesOf(group, Id),
        Items2: withData(Childs, (node) => explain(group, node)),
      }
    },
    GetTemplateItemsRemark({ group, params }): ExplainedItems {
      const { Name, Childs } = template(group, params.TemplateId)
      const ids = (params.TemplateItemIds ?? '').split('|')
      // The answer follows the order of the tree, not that of the ids sent.
      return {
        TemplateName: Name,
        Items: allNodes(Childs)
          .filter(({ Id }) => ids.includes(Id))
          .map((node) => ({ TemplateItemId: node.Id, ItemName: node.Name, ...explain(group, node) })),
      }
    },
    GetTemplateFilePdfPreview({ group, params }) {
      const { FileUrl, FileInModule: module } = files(group).get(params.FileId)
      // The group's files can belong to other modules too, so an id that is found does not yet
      // prove that the file belongs to a template.
      if (module !== FileInModule.SecCheckTemplate) throw refuse('文件不存在！')
      return FileUrl
    },
  })
}

/**
 * By its type a `FileRecord` may lack size and date; the assertions rest on the sample files, the
 * only ones passed here, having both.
 */
const show = ({ FileId, FileName, FileSize, CreateDate, CreatePersonName }: FileRecord): TemplateFile => ({
  FileId,
  FileName,
  FileSize: FileSize!,
  CreateDate: CreateDate!,
  CreatePerson: { LocationName: CreatePersonName },
})

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
