/*
 * Serves the rating reports of a group: listing, reading, saving and deleting them, and filling in
 * their scores. A report stores only which choices are ticked, with remarks and files for each
 * section; points are counted from the template's sections whenever they are read. Changes to an
 * existing report go through openRating, which lets only a manager in and only while the report is
 * open. Saving with OpType 1 completes it, after which it can only be read.
 */
import type { Named } from '@/core/records'
import type { PersonReference } from '@/components/forms/pick'
import { FileInModule } from '@/core/enums'
import type { Rating, RatingRow } from '@/features/ratings/records'
import type { Choice, ReadScores, Score, ScoreNode, ScoreResult } from '@/features/ratings/scoring'
import { companies } from '../account/companies'
import { endpoints, refuse, type Call } from '../lib/api'
import { sampleFiles, saveFiles, type FileRecord } from '../lib/files'
import { holder, isManager, persons, reference } from '../lib/persons'
import { contains, dice, inDays, inPeriod, nextNumber, numberOf, paged, table } from '../lib/store'
import { allNodes, tree } from '../lib/trees'
import { projects } from '../projects/projectRecords'
import { sum, templates } from './ratingTemplates'

interface Answer {
  Remark: string
  Files: FileRecord[]
}

/**
 * The omitted id comes from the table, and the two flags depend on who asks, so they are worked
 * out for each call and not stored.
 */
interface StoredRating extends Omit<Rating, 'ScoringId' | 'CanEdit' | 'CanComplate'> {
  ScoringNo: string
  /** 0 open, 1 completed. */
  DataStatus: number
  /**
   * Absent from the sample ratings. SaveScoring demands it only when a report is completed.
   */
  Signature?: string
  /** What was ticked, by the code of the choice. */
  ticks: Map<string, boolean | null>
  /** Remarks and photos, by the code of the section. */
  answers: Map<string, Answer>
}

/**
 * The sample ratings pick from the leaves by position, 0 to 1 for the company type and 2 to 4 for
 * the kind of rating, so a label put in between shifts those ranges.
 */
const labels = tree(
  'rating label',
  `
企业类型
  重点排污单位
  一般排污单位
评级性质
  年度评级
  复核评级
  专项评级
`,
)

const templateOf = (id?: string) => {
  const template = templates.find(({ TemplateId }) => TemplateId === id)
  if (!template) throw refuse('评级模板不存在！')
  return template
}

/**
 * Gives a section before those below it, in the order of the template, as one flat list.
 */
const allBelow = (nodes: ScoreNode[]): ScoreNode[] => nodes.flatMap((node) => [node, ...allBelow(node.Items ?? [])])

const ratings = table('ScoringId', (group): StoredRating[] => {
  const luck = dice('ratings' + group.GroupId)
  const [manager, checker] = [holder(group, 'manager'), holder(group, 'checker')]
  const kinds = allNodes(labels).filter(({ HasChild }) => !HasChild)
  const rated = companies(group).all.filter(({ DataStatus }) => !DataStatus)
  return rated.slice(0, 24).map((company, place) => {
    // The second rating uses the large template and all others the first.
    const { TemplateId, TemplateName, TotalScore, nodes } = templates[place === 1 ? 1 : 0]!
    // Each rating starts 12 days before the previous one and lasts three days: place 0 runs from 3
    // days ago to today, place 1 from 15 to 12 days ago.
    const begin = inDays(-place * 12 - 3)
    const isNew = place < 2
    const ticks = new Map<string, boolean>()
    const answers = new Map<string, Answer>()
    // The first two ratings get no ticks or answers, so they begin with full marks.
    for (const node of isNew ? [] : allBelow(nodes)) {
      const choices = node.Value.Scorings ?? []
      const chosen = luck.pick(choices)
      for (const choice of choices) {
        // With rule 1 exactly the drawn choice is ticked. Otherwise each choice has its own chance
        // of 15 %, so none or several may be.
        ticks.set(choice.Code, node.Value.Rule === 1 ? choice === chosen : luck.likely(0.15))
      }
      // Only a section with a tick can get a remark and photos, and about 40 % of those do. A
      // ticked choice that costs nothing counts here too.
      if (!choices.some(({ Code }) => ticks.get(Code)) || !luck.likely(0.4)) continue
      const photos = { group, author: checker, module: FileInModule.None, date: begin }
      answers.set(node.Code, {
        Remark: '已要求现场整改，下次评级复核。',
        Files: sampleFiles(photos, `评级照片${place}`),
      })
    }
    return {
      ScoringNo: numberOf('PJ', begin, 1),
      DataStatus: place < 4 ? 0 : 1,
      Template: { Id: TemplateId, Name: TemplateName },
      TotalScore,
      ScoringProps: [kinds[luck.number(0, 1)]!, kinds[luck.number(2, 4)]!].map(({ Id, Name }) => ({ Id, Name })),
      StartDate: begin,
      EndDate: inDays(-place * 12),
      ByScore: company.CompanyName,
      ByScoreId: company.GroupCompanyId,
      ScoringPersons: [reference(checker)],
      CopyTos: place % 3 ? [] : [reference(manager)],
      Project: place % 4 ? null : projects(group).all[place / 4],
      ticks,
      answers,
    }
  })
})

/**
 * A stored rating together with the ScoringId that the table gives it.
 */
type StoredRow = ReturnType<ReturnType<typeof ratings>['get']>

/** Full marks less what was ticked. */
function countScore(ticks: StoredRating['ticks'], { Value, Items }: ScoreNode): number {
  const below = sum((Items ?? []).map((node) => countScore(ticks, node)))
  // The node's total includes its subsections, so theirs is taken off to leave what its own
  // choices can cost.
  const ownMarks = Value.TotalScore - sum((Items ?? []).map((node) => node.Value.TotalScore))
  // A choice that is false, null or missing from the map costs nothing.
  const deducted = sum((Value.Scorings ?? []).map(({ Code, TotalScore }) => (ticks.get(Code) ? TotalScore : 0)))
  // Own marks stop at 0. 记录完整性 has 5: ticking the choice for 2 leaves 3, and if those for 2 and 5
  // were both ticked, 5 - 7 would count as 0 and not eat into other sections.
  return below + Math.max(0, ownMarks - deducted)
}

const totalOf = ({ Template, ticks }: StoredRating) =>
  sum(templateOf(Template.Id).nodes.map((node) => countScore(ticks, node)))

const toRow = (rating: StoredRow): RatingRow => ({
  ScoringId: rating.ScoringId,
  ScoringNo: rating.ScoringNo,
  DataStatus: rating.DataStatus,
  ByScore: rating.ByScore,
  TemplateName: rating.Template.Name!,
  Score: totalOf(rating),
})

/**
 * Used for reading and as the answer to saving, so the caller gets freshly counted marks either
 * way.
 */
function readScores(rating: StoredRow): ScoreResult {
  const scoreChoice = ({ Code, TotalScore }: Choice): Score => {
    // null means not answered yet and false means answered with no; ?? keeps the two apart.
    const IsChecked = rating.ticks.get(Code) ?? null
    // For a choice, Score is what it deducts. For a section, below, it is what remains.
    return { ItemCode: Code, TotalScore, Score: IsChecked ? TotalScore : 0, IsChecked, Remark: '' }
  }
  return {
    TotalScore: rating.TotalScore,
    Score: totalOf(rating),
    ScoseItems: allBelow(templateOf(rating.Template.Id).nodes).map((node) => ({
      ItemCode: node.Code,
      ScoringItemId: `${rating.ScoringId} ${node.Code}`,
      TotalScore: node.Value.TotalScore,
      Score: countScore(rating.ticks, node),
      IsChecked: null,
      Remark: rating.answers.get(node.Code)?.Remark ?? '',
      Scores: (node.Value.Scorings ?? []).map(scoreChoice),
    })),
  }
}

/**
 * Only tells the client what to offer. openRating checks the same two conditions again when a
 * change arrives.
 */
const canEdit = ({ person }: Call, { DataStatus }: StoredRating) => isManager(person) && !DataStatus

/** A report that the caller may change now: another person may have completed it meanwhile. */
function openRating(call: Call, id: string) {
  const rating = ratings(call.group).get(id)
  if (!isManager(call.person)) throw refuse('无权限修改评级报告！')
  if (rating.DataStatus) throw refuse('评级报告已完成，不能再修改！')
  // This is the stored row itself, and callers change it in place.
  return rating
}

interface SentRating {
  /**
   * Saved as DataStatus: 0 leaves the report open, 1 completes it.
   */
  OpType: number
  ScoringId: string | null
  ProjectId?: string
  TemplateId: string
  StartDate: string
  EndDate: string
  ByScoreId: string
  ByScore: string
  ScoringPropIds: string[]
  ScoringPersonIds: string[]
  CopyToIds: string[]
  Signature?: string
}

/**
 * Checks what was sent and resolves its ids before anything is written, so a refusal leaves the
 * stored report as it was. Total marks come from the template and not from the client.
 */
function readRating({ group }: Call, sent: SentRating) {
  const { TemplateId, TemplateName, TotalScore } = templateOf(sent.TemplateId)
  if (!sent.ByScore) throw refuse('请选择企业！')
  // Dates of the form yyyy-MM-dd compare correctly as text. Equal dates pass, and a missing start
  // or end is refused.
  if (!(sent.StartDate && sent.StartDate <= sent.EndDate)) throw refuse('评级日期不正确！')
  const find = (id: string): PersonReference => reference(persons(group).get(id))
  // Filtering the labels keeps them in tree order whatever order was sent, and drops unknown ids.
  const kinds = allNodes(labels).filter(({ Id }) => sent.ScoringPropIds.includes(Id))
  return {
    Template: { Id: TemplateId, Name: TemplateName },
    TotalScore,
    ScoringProps: kinds.map(({ Id, Name }): Named => ({ Id, Name })),
    StartDate: `${sent.StartDate} 00:00:00`,
    EndDate: `${sent.EndDate} 00:00:00`,
    ByScore: sent.ByScore,
    ByScoreId: sent.ByScoreId && companies(group).get(sent.ByScoreId).GroupCompanyId,
    ScoringPersons: sent.ScoringPersonIds.map(find),
    CopyTos: sent.CopyToIds.map(find),
    Project: sent.ProjectId ? projects(group).get(sent.ProjectId) : null,
  }
}

export default endpoints('/uni/Score/', {
  HasPermEditScoring: ({ person }) => isManager(person),
  GetScoringPropTree: () => labels,

  GetScorings({ group, params }) {
    const { KeyWords, DataStatus, ProjectIds } = params
    // A filter that is not given lets everything through. DataStatus arrives as text, so "0" is
    // not empty and does select open reports. A rating without a project is compared as '', which
    // matches no real project id.
    const found = ratings(group).all.filter(
      (rating) =>
        contains(KeyWords, rating.ScoringNo, rating.ByScore) &&
        (!DataStatus || rating.DataStatus === Number(DataStatus)) &&
        inPeriod(params, rating.StartDate, rating.EndDate) &&
        (!ProjectIds || ProjectIds.split('|').includes(rating.Project?.AffairId ?? '')),
    )
    return paged(found, params, toRow)
  },

  GetScoringDetail(call): Rating {
    const rating = ratings(call.group).get(call.params.ScoringId)
    const { Project } = rating
    const isOpen = canEdit(call, rating)
    // Fields are copied one by one, so ticks, answers and signature stay on the server. Of the
    // project only id and name go out.
    return {
      ScoringId: rating.ScoringId,
      Template: rating.Template,
      TotalScore: rating.TotalScore,
      ScoringProps: rating.ScoringProps,
      StartDate: rating.StartDate,
      EndDate: rating.EndDate,
      ByScore: rating.ByScore,
      ByScoreId: rating.ByScoreId,
      ScoringPersons: rating.ScoringPersons,
      CopyTos: rating.CopyTos,
      Project: Project && { AffairId: Project.AffairId, AffName: Project.AffName },
      CanEdit: isOpen,
      CanComplate: isOpen,
    }
  },

  SaveScoring(call) {
    const sent = call.json<SentRating>('ScoringJson')
    // An existing report has to pass openRating before the sent fields are looked at. A new one
    // has no row to open, so the manager check that follows is made for it.
    const known = sent.ScoringId ? openRating(call, sent.ScoringId) : undefined
    if (!isManager(call.person)) throw refuse('无权限新增评级报告！')
    if (sent.OpType === 1 && !sent.Signature) throw refuse('请签名！')
    const fields = { ...readRating(call, sent), DataStatus: sent.OpType, Signature: sent.Signature }
    // The fields hold no number, ticks or answers, so a report that is saved again keeps those it
    // has.
    if (known) return toRow(Object.assign(known, fields))
    const rows = ratings(call.group)
    // The next number is worked out from the existing rows, so this comes before the new row is
    // added.
    const ScoringNo = nextNumber('PJ', rows.all, 'ScoringNo')
    return toRow(rows.add({ ...fields, ScoringNo, ticks: new Map(), answers: new Map() }))
  },

  DeleteScoring(call) {
    // Going through openRating means that a completed report can't be deleted.
    ratings(call.group).remove(openRating(call, call.params.ScoringId!).ScoringId)
  },

  GetScoringScore(call): ReadScores {
    const rating = ratings(call.group).get(call.params.ScoringId)
    const { TemplateCode, nodes } = templateOf(rating.Template.Id)
    // The sections travel as JSON text, while their marks and ticks come beside them from
    // readScores, matched by ItemCode. TemplateCode names the settings page that template
    // registered.
    return {
      ByScore: rating.ByScore,
      CanEdit: canEdit(call, rating),
      TemplateCode,
      ItemsJson: JSON.stringify(nodes),
      ...readScores(rating),
    }
  },

  GetScoreFiles({ group, params }) {
    // Takes apart the "rating section" id that readScores put together, so neither half may
    // contain a space. A section without an answer gives an empty list.
    const [id, code = ''] = (params.ScoringItemId ?? '').split(' ')
    return ratings(group).get(id).answers.get(code)?.Files ?? []
  },

  SaveScoringScores(call) {
    const { ScoringId, Items } = call.json('ScoringJson')
    const rating = openRating(call, ScoringId)
    for (const { ItemCode, Remark, Files, DeleteFiles, Scores } of Items) {
      // The first answer to a section creates its entry. It is put into the map at once, and the
      // lines below fill that same object.
      const answer = rating.answers.get(ItemCode) ?? { Remark: '', Files: [] }
      rating.answers.set(ItemCode, answer)
      answer.Remark = Remark
      // saveFiles gets the stored list itself and its result isn't used, so the list must not be
      // swapped for a copy here.
      saveFiles(call, answer.Files, FileInModule.None, { Files, Removes: DeleteFiles })
      // In this loop ItemCode is the code of a choice and hides that of the section. Choices that
      // were not sent keep their ticks.
      for (const { ItemCode, IsChecked } of Scores) rating.ticks.set(ItemCode, IsChecked)
    }
    // Ticks in one section change the totals above it, so the marks of all sections go back, not
    // just those that were sent.
    return readScores(rating)
  },
})
