import { markRaw, shallowReactive } from 'vue'
import { mergeFiles } from '@/components/forms/changes'
import { getChanges, type FileRecord } from '@/components/photos/fileList'
import { qorvel } from '@/core/api/qorvel'
import { common } from '@/core/common'
import { Problem } from '@/core/http/failure'

/*
 * A rating template is a tree of check points. One level of it is scored, each of its items on a page of its own. The
 * scores lie by code beside the tree, and only the server counts them.
 */

export interface Choice {
  Code: string
  Name: string
  TotalScore: number
}

export interface ScoreNode {
  Code: string
  type: number | string
  Value: {
    Name: string
    /** Stands for an empty name. */
    Content?: string
    TotalScore: number
    /** 1: only one of the choices can be ticked. */
    Rule?: number
    Scorings?: Choice[] | null
  }
  Items?: ScoreNode[] | null
}

/** What the server keeps of a node or a choice. */
export interface Score {
  ItemCode: string
  /** Names its photos; a node without it has none yet. */
  ScoringItemId?: string
  TotalScore: number
  Score: number
  IsChecked: boolean | null
  Remark: string
}

export interface ScoreResult {
  ScoseItems: (Score & { Scores?: Score[] | null })[]
  TotalScore: number
  Score: number
}

export interface ReadScores extends ScoreResult {
  ByScore: string
  CanEdit: boolean
  /** The page code of the template's settings. */
  TemplateCode: string
  /** The tree. */
  ItemsJson: string
}

/**
 * Which type of nodes is scored below a top node, as the template's settings say it: one for all, or that of the first
 * case that fits the top node's `Value`. A case without a field always fits.
 */
export type ScoreRule = ScoreNode['type'] | { field?: string; value?: unknown; type: ScoreNode['type'] }[]

function typeBelow({ Value }: ScoreNode, rule?: ScoreRule | null) {
  if (!Array.isArray(rule)) return rule
  const fits = ({ field, value }: (typeof rule)[number]) =>
    !field || `${(Value as Record<string, unknown>)[field]}` === `${value}`
  return rule.find(fits)?.type
}

export type Scoring = ReturnType<typeof createScoring>

export function createScoring(
  nodes: ScoreNode[],
  rule: ScoreRule | null | undefined,
  result: ScoreResult,
  canEdit: boolean,
) {
  const scores = shallowReactive(new Map<string, Score>())
  const totals = shallowReactive({ TotalScore: 0, Score: 0 })
  /** In the order in which the user steps through them. */
  const items: ScoreNode[] = []
  /** The item that a node is or belongs to. */
  const owners = new Map<ScoreNode, ScoreNode>()

  function prepare(node: ScoreNode, type: ScoreNode['type'], owner?: ScoreNode) {
    if (!owner && `${node.type}` === `${type}`) items.push((owner = node))
    if (owner) owners.set(node, owner)
    for (const below of node.Items ?? []) prepare(below, type, owner)
  }
  for (const top of nodes) for (const node of top.Items ?? []) prepare(node, typeBelow(top, rule) ?? '')

  function take({ ScoseItems, TotalScore, Score }: ScoreResult) {
    for (const { Scores, ...score } of ScoseItems) {
      for (const record of [score, ...(Scores ?? [])]) scores.set(record.ItemCode, record)
    }
    Object.assign(totals, { TotalScore, Score })
  }
  take(result)

  /** Of a node that the server has not scored, the template's full marks. */
  const scoreOf = (node: ScoreNode | Choice): Score =>
    scores.get(node.Code) ?? {
      ItemCode: node.Code,
      TotalScore: 'Value' in node ? node.Value.TotalScore : node.TotalScore,
      Score: 0,
      IsChecked: null,
      Remark: '',
    }

  return { nodes, items, canEdit, totals, scoreOf, take, itemOf: (node: ScoreNode) => owners.get(node) }
}

/** Reads a report's scores, and the template that they are for. */
export async function readScoring(ScoringId: string) {
  const { result } = await qorvel.Score.GetScoringScore({ ScoringId })
  // without settings nothing can be scored, but what was can be read
  const settings = await common.customPage.getPage<{ scoreitem?: ScoreRule } | null>(result.TemplateCode)
  const scoring = createScoring(JSON.parse(result.ItemsJson || '[]'), settings?.scoreitem, result, result.CanEdit)
  return markRaw({ ...scoring, ByScore: result.ByScore })
}

export interface Group {
  name: string
  /** Only one of the options can be ticked. */
  single: boolean
  options: { Code: string; Name: string; IsChecked: boolean | null }[]
}

/** A part of an item. */
export interface Section {
  Code: string
  name: string
  groups: Group[]
  Remark: string
  ScoringItemId?: string
  photos: FileRecord[]
}

export function sectionsOf({ scoreOf }: Pick<Scoring, 'scoreOf'>, item: ScoreNode): Section[] {
  const toGroup = ({ Value: { Name, Rule, Scorings } }: ScoreNode): Group => ({
    name: Name,
    single: Rule === 1,
    options: (Scorings ?? []).map((choice) => ({ ...choice, IsChecked: scoreOf(choice).IsChecked ?? null })),
  })
  return (item.Items ?? []).flatMap((node) => {
    const groups = node.Items?.length ? node.Items.map(toGroup) : [{ ...toGroup(node), name: '' }]
    if (!node.Items?.length && !node.Value.Scorings?.length) return []
    const { Remark, ScoringItemId } = scoreOf(node)
    return { Code: node.Code, name: node.Value.Name, groups, Remark, ScoringItemId, photos: [] }
  })
}

/** An item as its page has it, with answers that are its own until they are saved. */
export interface ScoredItem {
  name: string
  TotalScore: number
  Score: number
  canEdit: boolean
  /** The codes of its neighbours. */
  former?: string
  next?: string
  sections: Section[]
}

export async function readItem(scoring: Scoring, ItemCode: string): Promise<ScoredItem> {
  const { items, canEdit, scoreOf } = scoring
  const place = items.findIndex(({ Code }) => Code === ItemCode)
  const item = items[place]
  if (!item) throw new Problem('评级模板已更改！')
  const { TotalScore, Score } = scoreOf(item)
  const sections = sectionsOf(scoring, item)
  const readPhotos = async (section: Section) => {
    const { ScoringItemId } = section
    if (ScoringItemId) section.photos = (await qorvel.Score.GetScoreFiles({ ScoringItemId })).result
  }
  await Promise.all(sections.map(readPhotos))
  const [former, next] = [items[place - 1]?.Code, items[place + 1]?.Code]
  return { name: item.Value.Name, TotalScore, Score, canEdit, former, next, sections }
}

/**
 * The user's answers over those that others have saved since the item was shown: what the user left as it was follows
 * them. A choice of one among several counts as one answer.
 */
export const mergeAnswers = (sections: Section[], before: Section[], now: Section[]) =>
  sections.map((section, place) => {
    const [was, is] = [before[place]!, now[place]!]
    const groups = section.groups.map((group, index) => {
      // a box that was not touched becomes false with its neighbours, which is no change
      const isChanged = group.options.map(
        (option, at) => !option.IsChecked !== !was.groups[index]!.options[at]!.IsChecked,
      )
      const isOwn = (at: number) => (group.single ? isChanged.includes(true) : isChanged[at])
      const options = group.options.map((option, at) => {
        const others = is.groups[index]!.options[at]!.IsChecked
        return isOwn(at) ? option : { ...option, IsChecked: others ?? option.IsChecked }
      })
      return { ...group, options }
    })
    const Remark = section.Remark === was.Remark ? is.Remark : section.Remark
    return { ...section, groups, Remark, photos: mergeFiles(section.photos, was.photos, is.photos) }
  })

/** An item's answers as the server takes them, once their photos are there: those that it has not `stored` by now. */
export async function toJson(ScoringId: string, sections: Section[], stored = new Set<string | undefined>()) {
  const toEntry = async ({ Code, Remark, photos, groups }: Section) => {
    const { Files, Removes } = await getChanges(photos)
    return {
      ItemCode: Code,
      Remark,
      Files: Files.map(({ FileId }) => FileId).filter((id) => !stored.has(id)),
      DeleteFiles: Removes,
      Scores: groups.flatMap(({ options }) => options.map(({ Code, IsChecked }) => ({ ItemCode: Code, IsChecked }))),
    }
  }
  return JSON.stringify({ ScoringId, Items: await Promise.all(sections.map(toEntry)) })
}
