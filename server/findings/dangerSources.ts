/*
 * Keeps the catalogue of hazard sources and of the items to inspect at each, separately for the
 * two editions, and answers requests about them. The sample text is read once for the sources and
 * once for their items, and the two tables are joined by the source's position in it. An item's
 * `due` flag drives the inspection side: which sources are complete, which items are listed and
 * whether a scanned one can be processed. Other modules take the edition types, `both` and
 * `stepIn` from here.
 */
import { FileInModule } from '@/core/enums'
import type { CheckItem, CheckItemRow, DangerSource, DueItem, ItemToReport } from '@/features/hazards/records'
import type { CheckItem as ScannedItem } from '@/components/scan/siteCodes'
import { endpoints, type Call } from '../lib/api'
import { areas, areasBelow, stations } from '../lib/areas'
import { sampleFiles } from '../lib/files'
import { groups, type Group } from '../lib/organisation'
import { holder, reference } from '../lib/persons'
import { paged, table } from '../lib/store'
import { allNodes, idsBelow } from '../lib/trees'
import { environmentalSources, guide, safetySources } from './hazardSamples'

/** The two editions know nothing of each other's records. */
export type Edition = 'environmental' | 'safety'
/** Where an edition has its functions. */
export type Prefix = '/and/' | '/and/Security/'

/** A step as reminders count it: those of the safety edition are higher by 10. */
export const stepIn = (edition: Edition, step: number) => (edition === 'safety' ? step + 10 : step)

export const safetyLevels = { 170: '低风险', 171: '一般风险', 172: '较大风险', 173: '重大风险' }
/**
 * Keyed by the level cell of a source line: '171' gives `RiskLevel` 171 with the text '一般风险'. A
 * level missing here would leave the text undefined in spite of the `!`.
 */
const riskLevels: Record<string, string> = { 0: '一般环境因素', 1: '重要环境因素', ...safetyLevels }

const textOf = (group: Group, edition: Edition) => {
  if (edition === 'safety') return safetySources
  // the larger group has no environmental applications
  return group === groups[0] ? environmentalSources : ''
}

/** The cells of a source's line, and those of the lines below it. */
const readSources = (group: Group, edition: Edition) =>
  textOf(group, edition)
    .split(/\n(?! )/)
    .filter(Boolean)
    .map((source) => source.split('\n').map((line) => line.trim().split(' | ')))

/**
 * The cells in the order of the sample line. The cast to this type checks nothing at run time, so
 * a cell left out would shift the rest unnoticed.
 */
type Source = [name: string, unit: string, category: string, level: string, department: string, measure: string]

const sourcesOf = (edition: Edition) =>
  table(
    'DangerSrcId',
    (group) =>
      readSources(group, edition).map(([source]) => {
        const [DangerSrcName, AreaName, TroubleType, level, CheckGroupName, Measure] = source as Source
        // `AreaName` must match the name of an area of the group exactly; for an unknown one the
        // lookup throws, and the table cannot be filled.
        return {
          DangerSrcName,
          GroupAreaId: allNodes(areas(group)).find(({ Name }) => Name === AreaName)!.Id,
          AreaName,
          TroubleType,
          RiskLevel: Number(level),
          RiskLevelText: riskLevels[level]!,
          CheckGroupName,
          Measure,
        }
      }),
    `${edition} source`,
  )

/**
 * The position is the stored code, from 0 for '日' to 3 for '季', so reordering the list would
 * change what `CheckFreq` means.
 */
const frequencies = ['日', '周', '月', '季']

const itemsOf = (edition: Edition) =>
  table(
    'HidTroubleId',
    (group) => {
      // Only stations with nothing below them receive items.
      const posts = allNodes(stations(group)).filter(({ HasChild }) => !HasChild)
      return readSources(group, edition).flatMap(([, ...items], place) =>
        items.flatMap(([code = '', frequency = '', name = ''], line) => {
          // A code such as 'A×3' stands for three items, A101 to A103, with '101号' to '103号' put
          // before the name. A code without '×' stays one item under its own name.
          const [letter, count = 0] = code.split('×')
          const codes = count
            ? Array.from({ length: Number(count) }, (_, number) => `${letter}${101 + number}`)
            : [code]
          const post = posts[(place + line) % posts.length]!
          // `place` also indexes the source table. This works because both tables are made from
          // `readSources`, and it needs the source table to keep the order of the text.
          return codes.map((HidTroubleCode) => ({
            DangerSrcId: sources[edition](group).all[place]!.DangerSrcId,
            HidTroubleCode,
            HidTroubleName: count ? `${HidTroubleCode.slice(1)}号${name}` : name,
            CheckFreq: frequencies.indexOf(frequency),
            GroupStationId: post.Id,
            GroupStationName: post.Name,
            CheckManager: reference(holder(group, line % 2 ? 'checker' : 'worker')),
            SEManager: reference(holder(group, 'manager')),
            Files: line
              ? []
              : sampleFiles(
                  { group, author: holder(group, 'manager'), module: FileInModule.Affair, date: '2026-01-05 09:00:00' },
                  `${name.slice(0, 8)}检查标准.pdf`,
                ),
            // what comes up once a quarter was looked at already
            due: frequency !== '季' && !(place === 4),
          }))
        }),
      )
    },
    `${edition} item`,
  )

export const both = <T>(make: (edition: Edition) => T) => ({
  environmental: make('environmental'),
  safety: make('safety'),
})

/** Where something can go wrong, and what has to be looked at there regularly. */
export const sources = both(sourcesOf)
export const items = both(itemsOf)

export type Item = ReturnType<ReturnType<typeof itemsOf>>['all'][number]

/** An item as all its answers begin. */
export function describe(edition: Edition, group: Group, item: Item) {
  const { HidTroubleId, HidTroubleCode, HidTroubleName, DangerSrcId, CheckManager, SEManager } = item
  const { DangerSrcName, AreaName, GroupAreaId, CheckGroupName, Measure } = sources[edition](group).get(DangerSrcId)
  return {
    HidTroubleId,
    HidTroubleCode,
    HidTroubleName,
    DangerSrcId,
    DangerSrcName,
    AreaName,
    GroupAreaId,
    CheckGroupName,
    CheckManager,
    SEManager,
    Measure,
  }
}

const isDueIn = (edition: Edition, group: Group, id: string) =>
  items[edition](group).all.filter(({ DangerSrcId, due }) => due && DangerSrcId === id)

/** The sources of a unit, and of those that lie in it, as an investigation goes through them. */
export const sourcesToCheck = (edition: Edition, { group, params }: Call): DangerSource[] => {
  // Without a `GroupAreaId` no unit limits the search. `Complated` is true once no item of a
  // source is due, as with the fifth source of the sample text, whose items all start as not due.
  const units = params.GroupAreaId && areasBelow(group, params.GroupAreaId)
  return sources[edition](group)
    .all.filter(({ GroupAreaId }) => !units || units.has(GroupAreaId))
    .map((source) => ({ ...source, Complated: !isDueIn(edition, group, source.DangerSrcId).length }))
}

/** Who has signed for the investigations of an edition. Only those sign who carry them out. */
const signed = new Set<string>()

function inEdition(edition: Edition, prefix: Prefix) {
  const find = ({ group, params }: Call) => items[edition](group).get(params.HidTroubleId)
  // Edition and group are part of the key, so a signature given in one edition does not cover the
  // other.
  const signer = ({ group, person }: Call) => edition + group.GroupId + person.PersonnelId

  /** As the catalogue has it. */
  function entry(group: Group, item: Item): CheckItemRow {
    const { HidTroubleCode, HidTroubleName, CheckFreq, GroupStationName } = item
    const { HidTroubleId, DangerSrcName, CheckManager, Measure, DangerSrcId } = describe(edition, group, item)
    return {
      HidTroubleId,
      Code: HidTroubleCode,
      Name: HidTroubleName,
      CheckFreq,
      GroupStationName,
      TroubleType: { Id: DangerSrcId, Name: sources[edition](group).get(DangerSrcId).TroubleType },
      SrcName: DangerSrcName,
      CheckManager,
      Measure,
      Remark: guide,
    }
  }

  return [
    endpoints(`${prefix}AffCheckHitTro/`, {
      GetCheckDangerSrcs: (call) => sourcesToCheck(edition, call),
      GetCheckDangerSrcsDetail({ group, params }): { DangerSrcName: string; Items: DueItem[] } {
        const { DangerSrcId, DangerSrcName } = sources[edition](group).get(params.DangerSrcId)
        // Lists due items only, so a source marked `Complated` opens with none.
        return {
          DangerSrcName,
          Items: isDueIn(edition, group, DangerSrcId).map((item) => describe(edition, group, item)),
        }
      },
      GetHidTrouble(call): ScannedItem {
        const item = find(call)
        return { ...describe(edition, call.group, item), CanProcess: item.due }
      },
      GetCheckDetail(call): ItemToReport {
        const item = find(call)
        const { DangerSrcName: SrcName, ...fields } = describe(edition, call.group, item)
        return { ...fields, SrcName, HidTroubleRemark: guide, HidTroubleFiles: item.Files, Remark: '', Files: [] }
      },
      /** What the signature is for; nothing once it is there. */
      NeedSignature: (call) => (call.person.Role === 'worker' && !signed.has(signer(call)) ? '隐患排查人' : ''),
      SaveSignature(call) {
        call.json('Signature')
        // Kept in memory, so after a restart of the server a worker is asked to sign again.
        signed.add(signer(call))
      },
    }),
    endpoints(`${prefix}HidTrouble/`, {
      GetHidTroubles({ group, params }) {
        // Items hang on the lowest stations, so a higher one has to be widened to the ids below it
        // before comparing.
        const posts = params.GroupStationId && idsBelow(stations(group), params.GroupStationId)
        const found = items[edition](group).all.filter((item) => !posts || posts.has(item.GroupStationId))
        return paged(found, params, (item) => entry(group, item))
      },
      GetHidTroubleDetail(call): CheckItem {
        const item = find(call)
        const { CheckGroupName, SEManager } = describe(edition, call.group, item)
        return { ...entry(call.group, item), CheckGroupName, SEManager, Files: item.Files }
      },
    }),
  ]
}

export default [...inEdition('environmental', '/and/'), ...inEdition('safety', '/and/Security/')]
