/*
 * Holds the reports of checks, the items looked at and the results found there, as three tables
 * per edition linked by SecCheckId and SecCheckItemId. Their sample rows build on each other:
 * reports draw on the sample plans, items on the reports, results on the items. Nothing passes the
 * chosen line of text along this chain; items and results work it out separately from the place of
 * the report and the position of the item, so the two calculations must stay in step.
 */
import type { Named } from '@/core/records'
import type { PersonReference } from '@/components/forms/pick'
import { FileInModule } from '@/core/enums'
import type { CheckHead, CheckItem, CheckReport, CheckResult } from '@/features/checks/records'
import { companies } from '../account/companies'
import { areas } from '../lib/areas'
import { sampleFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, reference } from '../lib/persons'
import { places } from '../lib/places'
import { asMade, inDays, numberOf, table } from '../lib/store'
import { allNodes } from '../lib/trees'
import { headTexts, namesOf } from './checkHead'
import { checkNatures } from './checkNatures'
import { checkPlans } from './checkPlans'
import { checkTemplates } from './checkTemplates'
import { both, sources, type Edition } from './dangerSources'
import { noRoad, type Finding } from './findings'
import { sampleRoad } from './sampleRoad'

export interface StoredReport extends CheckHead, Omit<CheckReport, 'SecCheckId' | 'CreatePerson' | 'CanSubmit'> {
  SecCheckNo: string
  CreatePerson: PersonReference
  CreateDate: string
  /**
   * While this is false, the sample results of the report get no road to rectification, whatever
   * their verdict.
   */
  submitted: boolean
  /** Of who was checked, the strokes as JSON text. */
  signature?: string
}

/** What a report is about, for those who only read it. */
export const textsOf = (report: StoredReport) => ({
  ...headTexts(report),
  StartDate: report.StartDate!,
  EndDate: report.EndDate!,
  CopyTos: namesOf(report.CopyTos),
  CreatePerson: report.CreatePerson.LocationName,
})

export interface StoredItem extends Omit<CheckItem, 'SecCheckItemId' | 'Results'> {
  SecCheckId: string
}

/** What was found at an item. Under written rectification it is a finding, from the submission of its report on. */
export interface StoredResult extends Finding, Pick<CheckResult, 'Result' | 'CheckStatus' | 'StatusRemark'> {
  /**
   * Names the report of the item below; sampleResults takes both ids from the same item, so they
   * agree.
   */
  SecCheckId: string
  SecCheckItemId: string
  SecCheckItemResultNo: string
  /**
   * Comes from the same unit as GroupAreaId, so name and id belong together.
   */
  GroupArea?: Named
  Files: FileRecord[]
  Records: FileRecord[]
}

/** Items, what a check found there, its verdict, and what it warned of or asked for. */
const found: Record<Edition, string> = {
  environmental: `
1、废气收集罩完好，无破损\\n2、活性炭箱按期更换 | 三号集气罩软管脱落，已现场恢复。 | 1 | 每班巡查集气罩，软管接口加装卡箍。
危险废物分类存放，标签齐全 | 两只吨袋未封口，标签缺少产生日期。 | 2 | 封口并补全标签，核对台账。
污水站加药记录完整 | 记录完整，加药量与水量相符。 | 0
雨水排放口阀门处于关闭状态 | 阀门关闭，钥匙由值班长保管。 | 0
1、噪声设备隔声罩关闭\\n2、厂界无明显异响\\n3、夜间不进行装卸作业 | 空压机房门未关闭。 | 1 | 加装闭门器，保持房门关闭。
在线监测小屋温度、标气在有效期内 | 标气已过期12天。 | 2 | 立即更换标气并重新校准，留存校准记录。
地面防渗层和导流沟完好 | 通过 | 0
排污口标志牌清晰 | 不通过 | 3`,
  safety: `
1、灭火器压力正常，铅封完好\\n2、消火栓箱内器材齐全 | 抽查12具灭火器，均符合要求。 | 0
配电柜前0.8米内无杂物 | 三号配电柜前堆放纸箱，影响应急操作。 | 2 | 清理杂物，划出禁止堆放的警示线。
动火作业票审批齐全，监火人在场 | 监火人中途离开作业现场。 | 1 | 监火人不得离开现场，再犯停止作业。
叉车驾驶员持证上岗 | 驾驶员证件有效，车辆日检记录完整。 | 0
1、受限空间作业前进行气体检测\\n2、救援器材摆放到位 | 检测记录间隔超过两小时，缺少一次复测。 | 2 | 作业中断后重新检测，并配备两套空气呼吸器。
安全出口畅通，疏散指示灯常亮 | 东侧疏散指示灯不亮，当班已更换。 | 1 | 指示灯列入每日点检。
漏电保护器动作正常 | 通过 | 0
急救箱药品在有效期内 | 不通过 | 3`,
}

/** What the sample report at a place is made of: some found nothing, or nothing that has to be put right. */
function linesOf(edition: Edition, place: number) {
  // The two characters \n inside an item survive the split into lines and become a real line break
  // only afterwards, so a numbered item stays in one piece.
  const lines = found[edition]
    .trim()
    .split('\n')
    .map((line) => line.replaceAll('\\n', '\n').split(' | '))
  // The string lists the verdicts that a report may contain: place 3 keeps the three lines with 0
  // out of eight, and place 4 drops the two lines with 2 and keeps six.
  const verdicts = ['0123', '0123', '0123', '0', '013'][place % 5]!
  return lines.filter(([, , status = '']) => verdicts.includes(status))
}

/** The newest two are drafts; one of them, and one that is submitted, have very many items. */
const isDraft = (place: number) => place < 2
const isLong = (place: number) => place === 0 || place === 2

/** The sample plans come first, whatever users have written before anybody asks for a report. */
const plans = (edition: Edition, group: Group) => checkPlans[edition](group).all.toSorted(asMade('SecCheckPlanId'))

function sampleReports(edition: Edition, group: Group): StoredReport[] {
  const checked = companies(group).all.filter(({ Industry }) => Industry)
  const units = allNodes(areas(group)).filter(({ HasChild }) => !HasChild)
  const natures = allNodes(checkNatures[edition](group)).filter(({ HasChild }) => !HasChild)
  const departments = allNodes(group.departments).filter(({ ItemData }) => ItemData)
  const [checker, manager, worker, admin] = (['checker', 'manager', 'worker', 'admin'] as const).map((account) =>
    reference(holder(group, account)),
  )
  const planned = plans(edition, group)
  // Without sources the length is 0 and there are no reports; otherwise there are 32.
  return Array.from({ length: sources[edition](group).all.length && 32 }, (_, place): StoredReport => {
    // The drafts at places 0 and 1 lie 1 and 2 days back; the submitted ones go back in steps of
    // three days, from 10 at place 2 to 97 at place 31.
    const day = isDraft(place) ? -1 - place : -4 - 3 * place
    // Hours run from 10 to 16 and minutes from 15 to 54, so no padding is needed: place 8 gives
    // 11:23.
    const CreateDate = inDays(day, `${10 + (place % 7)}:${15 + (place % 40)}:00`)
    // Every third report stands without a plan. The others share the first four sample plans, none
    // of which is marked as a draft.
    const plan = place % 3 ? planned[place % 4] : undefined
    const { Id, Name } = natures[place % natures.length]!
    const { GroupCompanyId, CompanyName } = checked[place % checked.length]!
    const unit = units[place % units.length]!
    const department = departments[place % departments.length]!
    // ByCheck and ByCheckId test the same parity, so the name and the id are of one unit at odd
    // places and of one company at even ones.
    return {
      SecCheckNo: numberOf('JC', CreateDate, 1),
      SecCheckPlanId: plan?.SecCheckPlanId,
      SecCheckPlanName: plan?.PlanName,
      SecCheckProps: [{ SecCheckPropId: Id, Name }],
      StartDate: inDays(day - 1),
      EndDate: inDays(day),
      ByCheck: place % 2 ? unit.Name : CompanyName,
      ByCheckId: place % 2 ? unit.Id : GroupCompanyId,
      Location: places[place % places.length],
      CheckPersons: place % 4 === 3 ? [manager!, worker!] : [checker!, manager!],
      CheckGroups: [{ GroupId: department.Id, GroupName: department.Name }],
      CopyTos: place % 4 ? [admin!] : [],
      CreatePerson: place % 5 === 4 ? manager! : checker!,
      CreateDate,
      submitted: !isDraft(place),
    }
  })
}

/** The items of a template that a text was made of, line by line; others were typed. */
function templateItems(edition: Edition, group: Group, text: string) {
  // Takes off the numbering, so that "1、A" and "2、B" can be matched with nodes named A and B.
  const names = text.split('\n').map((line) => line.replace(/^\d+、/, ''))
  for (const { Id: TemplateId, Childs } of checkTemplates[edition](group)) {
    const items = allNodes(Childs).filter(({ Name }) => names.includes(Name))
    // Equal counts stand for a full match: two lines of which a template knows only one give 1
    // against 2, and the next template is tried. If none fits, the result is undefined, and
    // spreading that in sampleItems adds no fields.
    if (items.length === names.length)
      return { TemplateId, ParentTemplateItemId: items[0]!.ParentId, TemplateItemIds: items.map(({ Id }) => Id) }
  }
}

function sampleItems(edition: Edition, group: Group): StoredItem[] {
  const units = allNodes(areas(group))
  return checkReports[edition](group).all.flatMap(({ SecCheckId }, place) => {
    const lines = linesOf(edition, place)
    // A long report has 300 items, the others 3 to 6 depending on their place.
    return Array.from({ length: isLong(place) ? 300 : 3 + (place % 4) }, (_, number) => {
      // Moves on to the next unit after a full round of the lines: with eight lines, items 0 to 7
      // belong to the first unit and 8 to 15 to the second.
      const unit = units[Math.floor(number / lines.length) % units.length]!
      // Starting at the place of the report gives neighbouring reports different first lines.
      // sampleResults repeats this calculation and has to change with it.
      const [text] = lines[(place + number) % lines.length]!
      return {
        SecCheckId,
        ...(isLong(place)
          ? { SecCheckItemName: `${unit.Name}：${text}` }
          : { SecCheckItemName: text!, ...templateItems(edition, group, text!) }),
        PeerSort: number + 1,
      }
    })
  })
}

function sampleResults(edition: Edition, group: Group): StoredResult[] {
  const units = allNodes(areas(group)).filter(({ HasChild }) => !HasChild)
  // Keeps the position of each report, since linesOf and the choice of a line depend on it, and
  // spares a search through the reports for every item.
  const places = new Map(
    checkReports[edition](group).all.map((report, place) => [
      report.SecCheckId,
      { report, place, lines: linesOf(edition, place) },
    ]),
  )
  return checkItems[edition](group).all.map(({ SecCheckId, SecCheckItemId, PeerSort }, number) => {
    const { report, place, lines } = places.get(SecCheckId)!
    const { submitted, CreatePerson, CreateDate } = report
    // PeerSort - 1 is the number that sampleItems counted with, so this is the very line the
    // item's text came from. Lines with verdict 0 or 3 have no fourth part and leave StatusRemark
    // undefined.
    const [, Result = '', status, StatusRemark] = lines[(place + PeerSort - 1) % lines.length]!
    const { Id, Name } = units[number % units.length]!
    // Photo names wrap after 11: result 11 has two photos, numbered 11 and 0.
    const photos = Array.from({ length: isLong(place) ? 2 : number % 3 }, (_, photo) => `现场${(number + photo) % 12}`)
    const origin = { group, author: holder(group, 'checker'), module: FileInModule.Affair, date: CreateDate }
    // Later spreads win: verdict 2 brings in a sample road, but for a draft noRoad follows it.
    // CreatePerson and CreateDate come last and are those of the report.
    return {
      SecCheckId,
      SecCheckItemId,
      SecCheckItemResultNo: numberOf('JG', CreateDate, PeerSort),
      Result,
      CheckStatus: Number(status),
      StatusRemark,
      GroupArea: { Id, Name },
      GroupAreaId: Id,
      Files: sampleFiles(origin, ...photos),
      Records: [],
      ...(status === '2' ? sampleRoad(group, Math.floor(number / 3) % 28, 1) : noRoad()),
      ...(!submitted && noRoad()),
      CreatePerson,
      CreateDate,
    }
  })
}

/** Reports of checks, what they looked at, and what they found there. */
export const checkReports = both((edition) =>
  table('SecCheckId', (group) => sampleReports(edition, group), `${edition} check`),
)
/**
 * Making the samples reads checkReports, so the samples of reports must not read items in turn.
 */
export const checkItems = both((edition) =>
  table('SecCheckItemId', (group) => sampleItems(edition, group), `${edition} check item`),
)
/**
 * Stands at the end of the chain: its samples read the items and the reports.
 */
export const checkResults = both((edition) =>
  table('SecCheckItemResultId', (group) => sampleResults(edition, group), `${edition} check result`),
)
