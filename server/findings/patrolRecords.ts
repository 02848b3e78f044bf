/*
 * Keeps the patrols of danger sources, in one table for each edition, and fills each with samples.
 * A patrol carries the full list of its source's items, each with a tick for trouble, besides the
 * fields of a finding. `itemsToTick` builds that list and `hasTrouble` judges it, both for the
 * samples here and for whoever imports them.
 */
import type { Named } from '@/core/records'
import { FileInModule } from '@/core/enums'
import type { PatrolItem } from '@/features/patrols/records'
import { sampleFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder } from '../lib/persons'
import { dice, newestFirst, numberOf, table } from '../lib/store'
import { allNodes } from '../lib/trees'
import { checkNatures } from './checkNatures'
import { both, items, sources, type Edition } from './dangerSources'
import type { Finding } from './findings'
import { sampleRoad } from './sampleRoad'

/** A patrol of a danger source. Only its author knows it before it is submitted. */
export interface StoredPatrol extends Finding {
  submitted: boolean
  InspectionNo: string
  DangerSrcId: string
  SrcName: string
  CheckProp?: Named
  HidTroubles: PatrolItem[]
  HasOtherHidTrouble: boolean
  OtherInfo: string
  Files: FileRecord[]
  DegreeOfEmerg?: number
}

/** The items of a source, as a patrol of it begins. */
export const itemsToTick = (edition: Edition, group: Group, id: string): PatrolItem[] =>
  items[edition](group)
    .all.filter(({ DangerSrcId }) => DangerSrcId === id)
    .map(({ HidTroubleId, HidTroubleName }) => ({ HidTroubleId, HidTroubleName, HasHidTrouble: false }))

/**
 * A patrol counts as troubled by a ticked item or by the separate flag. It takes just these two
 * fields, so it can judge a patrol before it is stored.
 */
export const hasTrouble = ({
  HidTroubles,
  HasOtherHidTrouble,
}: Pick<StoredPatrol, 'HidTroubles' | 'HasOtherHidTrouble'>) =>
  HasOtherHidTrouble || HidTroubles.some(({ HasHidTrouble }) => HasHidTrouble)

const descriptions = [
  '地面有少量积液，已放置警示牌。',
  '法兰处有轻微渗漏，约每分钟两滴，已临时收集，需要停车后更换垫片。',
  '现场标识脱落，无法辨认介质和流向。',
  '通道堆放杂物，影响应急疏散。',
  '压力表超过检定有效期。',
]

function samplePatrols(edition: Edition, group: Group): StoredPatrol[] {
  const luck = dice(`${edition} patrols${group.GroupId}`)
  const all = sources[edition](group).all
  const natures = allNodes(checkNatures[edition](group)).filter(({ HasChild }) => !HasChild)
  // Without sources the length is `0 && 40`, thus 0, and nothing is picked from an empty list.
  return Array.from({ length: all.length && 40 }, (_, place): StoredPatrol => {
    const { DangerSrcId, DangerSrcName, GroupAreaId } = luck.pick(all)
    const road = sampleRoad(group, place)
    const isFound = road.RectStatus > 0
    const HidTroubles = itemsToTick(edition, group, DangerSrcId)
    const HasOtherHidTrouble = isFound && place % 5 === 0
    // Keeps `hasTrouble` in step with the road: a sample has trouble exactly if its RectStatus is
    // above 0. At place 10 that would be the other trouble, at place 11 a ticked item.
    // `itemsToTick` made new objects, so the tick doesn't reach the source's own items.
    if (isFound && !HasOtherHidTrouble) luck.pick(HidTroubles).HasHidTrouble = true
    const { Id, Name } = luck.pick(natures)
    const date = road.CreateDate
    const photos = Array.from({ length: isFound ? luck.number(1, 4) : 0 }, () => `现场${luck.number(1, 12)}`)
    return {
      ...road,
      submitted: true,
      InspectionNo: numberOf('XJ', date, place + 1),
      DangerSrcId,
      SrcName: DangerSrcName,
      GroupAreaId,
      CheckProp: { Id, Name },
      HidTroubles,
      HasOtherHidTrouble,
      OtherInfo: isFound ? luck.pick(descriptions) : '无隐患',
      Files: sampleFiles({ group, author: holder(group, 'worker'), module: FileInModule.Affair, date }, ...photos),
      ...(isFound && { DegreeOfEmerg: place % 3 }),
    }
  }).sort(newestFirst)
}

/**
 * The edition is part of the table's last argument, as it is of the text given to `dice`, which
 * keeps the two sets of samples apart.
 */
export const patrols = both((edition) =>
  table('InspectionId', (group) => samplePatrols(edition, group), `${edition} patrol`),
)
