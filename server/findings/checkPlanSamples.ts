/*
 * Builds the sample plans that the plan table of an edition starts from. A line of the text table
 * is split into name, natures, day offsets and item count; natures are then looked up by name,
 * while department, project and persons follow from the place of the line. The items are cut from
 * the front of one long list of texts, made once per call. Item ids come from a counter of the
 * module that checkPlans also uses when users save.
 */
import type { CheckHead, CheckNature, PlanItem } from '@/features/checks/records'
import type { PersonReference } from '@/components/forms/pick'
import { areas } from '../lib/areas'
import type { Group } from '../lib/organisation'
import { holder, reference } from '../lib/persons'
import { idOf, inDays, numberOf } from '../lib/store'
import { allNodes, type TreeNode } from '../lib/trees'
import { projects } from '../projects/projectRecords'
import { checkNatures } from './checkNatures'
import { checkTemplates } from './checkTemplates'
import { sources, type Edition } from './dangerSources'

/**
 * A stored item has no optional fields, so whoever makes one fills the gaps; readItems in
 * checkPlans does so with empty strings and lists.
 */
export type StoredItem = Required<PlanItem>

/** What is kept of a plan. */
export interface StoredPlan extends CheckHead {
  PlanNo: string
  PlanName: string
  /**
   * Dates are text that sorts as time does; planStatus and SaveSecCheckPlan compare them as
   * strings.
   */
  StartDate: string
  EndDate: string
  NotifyParts: PersonReference[]
  CreatePerson: PersonReference
  CreateDate: string
  /**
   * Set by submit in checkPlans; from then on draft refuses to change or delete the plan.
   */
  Submitted: boolean
  /** The notice that went out when it was submitted. */
  GroupNoticeId?: string
  /**
   * PeerSort counts from 1 in the order of this list, and GetSecCheckItemPlans relies on that
   * order to page.
   */
  SecCheckItems: StoredItem[]
}

/** Plans, their natures, when they begin and end in days from today, and how much is to be checked; "?" marks a draft. */
const lines: Record<Edition, string> = {
  environmental: `
一季度废气治理设施专项检查 | 废气治理 | -6 | 20 | 6
危险废物规范化管理检查 | 危险废物 | 3 | 10 | 4
雨季前雨污分流检查 | 废水治理、日巡检 | 30 | 45 | 5
环保督察整改“回头看” | 环保督察整改复查 | -20 | -2 | 64
?三废治理设施三季度联合检查 | 专项检查、废气治理、废水治理、危险废物 | 12 | 40 | 300
全厂环保设施分班次巡检 | 日常检查 | -10 | 50 | 300`,
  safety: `
节前综合性安全检查 | 综合性检查、节假日检查 | -3 | 8 | 64
消防设施月度检查 | 消防安全 | -1 | 5 | 4
承包商特殊作业现场检查 | 危险作业 | 2 | 30 | 5
冬季防冻防滑专项检查 | 防冻防滑 | -25 | 15 | 3
配电室和临时用电检查 | 电气安全、车间巡检 | -12 | -4 | 6
?秋季全员安全大检查 | 综合性检查、季节性检查、防冻防滑 | 15 | 45 | 300
全厂安全设施分班次巡检 | 班组巡检 | -8 | 60 | 300`,
}

const numbered = (nodes: TreeNode[]) => nodes.map(({ Name }, place) => `${place + 1}、${Name}`).join('\n')

/** First all that the templates have, a group of items at a time, then the same by unit and shift, as users type it. */
function itemTexts(edition: Edition, group: Group) {
  const templates = checkTemplates[edition](group)
  const taken = templates.flatMap(({ Id: TemplateId, Childs }) =>
    Childs.map((node) => {
      // A node without children is an item of its own, so its id serves as the parent and as the
      // one entry of TemplateItemIds.
      const items = node.Childs.length ? node.Childs : [node]
      return {
        SecCheckItemName: numbered(items),
        TemplateId,
        ParentTemplateItemId: node.Id,
        TemplateItemIds: items.map(({ Id }) => Id),
      }
    }),
  )
  const units = allNodes(areas(group)).filter(({ HasChild }) => !HasChild)
  const single = allNodes(templates.flatMap(({ Childs }) => Childs)).filter(({ HasChild }) => !HasChild)
  // Shifts are the outermost loop: 2 units and 3 single items give 18 texts, of which the first 6
  // are for the first shift.
  const typed = ['早班', '中班', '夜班'].flatMap((shift) =>
    units.flatMap((unit) =>
      single.map(({ Name }) => ({
        SecCheckItemName: `${unit.Name}（${shift}）：${Name}`,
        TemplateId: '',
        ParentTemplateItemId: '',
        TemplateItemIds: [],
      })),
    ),
  )
  return [...taken, ...typed]
}

/**
 * Counts on across editions, groups and saves while the module is loaded, so idOf never gets the
 * same number twice.
 */
let made = 0
export const newItemId = () => idOf('plan item', ++made)

export function samplePlans(edition: Edition, group: Group): StoredPlan[] {
  if (!sources[edition](group).all.length) return []
  const natures = allNodes(checkNatures[edition](group))
  const departments = allNodes(group.departments).filter(({ ItemData }) => ItemData)
  const texts = itemTexts(edition, group)
  const all = lines[edition].trim().split('\n')
  return all.map((line, place) => {
    const [name = '', names = '', start, end, count] = line.split(' | ')
    // Filtering the natures keeps the order of allNodes, not that of the line, and a name missing
    // from the tree drops out silently.
    const named = natures.filter(({ Name }) => names.split('、').includes(Name))
    const { Id, Name } = departments[(place + 1) % departments.length]!
    // Only places 1 and 4 read the project, so five projects are enough for all the lines.
    const project = projects(group).all[place]!
    // Creation lies at least three days before today and before the start: a start of -20 at place
    // 3 gives -26, a start of 3 at place 1 gives -4.
    const CreateDate = inDays(Math.min(Number(start), 0) - 3 - place, '09:20:00')
    return {
      PlanNo: numberOf('JH', CreateDate, place + 1),
      PlanName: name.replace('?', ''),
      SecCheckProps: named.map(({ Id, Name }): CheckNature => ({ SecCheckPropId: Id, Name })),
      StartDate: inDays(Number(start)),
      EndDate: inDays(Number(end)),
      CheckPersons: [holder(group, 'checker'), holder(group, place % 2 ? 'manager' : 'worker')].map(reference),
      CheckGroups: [{ GroupId: Id, GroupName: Name }],
      NotifyParts: place % 3 ? [] : [reference(holder(group, 'admin'))],
      Project: place % 3 === 1 ? { AffairId: project.AffairId, AffName: project.AffName } : undefined,
      EntrustName: place % 4 === 3 ? '江北建筑工程有限公司' : '',
      CreatePerson: reference(holder(group, 'manager')),
      CreateDate,
      Submitted: !name.startsWith('?'),
      SecCheckItems: texts.slice(0, Number(count)).map((item, place) => ({
        ...item,
        SecCheckItemPlanId: newItemId(),
        PeerSort: place + 1,
      })),
    }
  })
}
