/*
 * Answers the patrol endpoints of both editions, by building the same set twice over separate
 * tables. A phone picks a source, gets its open draft or a blank one, and saves until it submits.
 * Submitting a patrol with trouble starts it on the `road` from `findings`, which also supplies
 * the details, the waiting lists and the steps that follow. One without trouble goes to the
 * archive and no further.
 */
import { FileInModule } from '@/core/enums'
import type { ItemGuide, Patrol, PatrolDraft, PatrolSource, SavedPatrol } from '@/features/patrols/records'
import { endpoints, refuse, type Call } from '../lib/api'
import { areasBelow } from '../lib/areas'
import { saveFiles } from '../lib/files'
import type { Group } from '../lib/organisation'
import { isOwn, reference } from '../lib/persons'
import { contains, dateTime, nextNumber, paged } from '../lib/store'
import { allNodes, idsBelow } from '../lib/trees'
import { checkNatures } from './checkNatures'
import { describe, items, sources, type Edition, type Prefix } from './dangerSources'
import { findings, noRoad, readAssignment, requireAssignment, toRecheck, toRectify } from './findings'
import { guide } from './hazardSamples'
import * as records from './patrolRecords'
import { hasTrouble, itemsToTick, type StoredPatrol } from './patrolRecords'

/**
 * Everything inside closes over `edition`, so sources, items, natures and patrols come from the
 * same edition and an id of the other one finds nothing.
 */
function inEdition(edition: Edition, prefix: Prefix) {
  const patrols = records.patrols[edition]

  const road = findings({
    key: 'InspectionId',
    records: patrols,
    name: '巡检隐患',
    reminding: { RemindType: 7, edition },
    // Worked out from the ticks at each reading and not stored, so it can't disagree with them.
    more: (_, patrol) => ({ HasHidTrouble: hasTrouble(patrol) }),
  })

  /** The caller's patrol of a source that was not submitted yet. */
  const findDraft = (call: Call, DangerSrcId: string) =>
    patrols(call.group).all.find(
      (patrol) => !patrol.submitted && patrol.DangerSrcId === DangerSrcId && isOwn(call, patrol),
    )

  /** A list of submitted patrols, of one nature where the caller asks for it. */
  const archive = (belongs: (call: Call, patrol: StoredPatrol) => boolean) => (call: Call) => {
    const { CheckPropId } = call.params
    // A nature stands for itself and those below it. Without CheckPropId this is falsy and every
    // nature passes.
    const natures = CheckPropId && idsBelow(checkNatures[edition](call.group), CheckPropId)
    const isMeant = ({ CheckProp }: StoredPatrol) => !natures || natures.has(CheckProp?.Id ?? '')
    return road.list((_, patrol) => patrol.submitted && belongs(call, patrol) && isMeant(patrol))(call)
  }

  /** What the list of sources tells of a new patrol, too. */
  const lastPatrol = (group: Group, id: string) =>
    patrols(group).all.find(({ DangerSrcId }) => DangerSrcId === id)?.CreateDate

  // Used both to open and to save a patrol, so a source that is removed in between stops the
  // saving, even of a draft that exists.
  function openSource(group: Group, id?: string) {
    const source = sources[edition](group).find(id)
    if (!source) throw refuse('该风险源已关闭，不能再巡检！')
    return source
  }

  return endpoints(`${prefix}Inspection2/`, {
    GetCount: road.countWaiting,

    GetInspectionDangerSrcs({ group, params }) {
      const { GroupAreaId, RiskLevel, Keywords } = params
      // Undefined or '' means no filter by area; otherwise a source also matches if it lies in an
      // area below the one asked for.
      const areas = GroupAreaId && areasBelow(group, GroupAreaId)
      const found = sources[edition](group)
        .all.map((source) => ({ ...source, isImportant: source.RiskLevel === 1 || source.RiskLevel === 173 }))
        .filter(
          (source) =>
            (!areas || areas.has(source.GroupAreaId)) &&
            (!RiskLevel || source.isImportant === (RiskLevel === '1')) &&
            contains(Keywords, source.DangerSrcName),
        )
      // LastInspectionDate is that of the first patrol of the source in table order, which the
      // samples keep newest first; a draft counts too.
      return paged(found, params, ({ DangerSrcId, DangerSrcName, isImportant }): PatrolSource => ({
        DangerSrcId,
        SrcName: DangerSrcName,
        RiskLevel: isImportant ? 1 : 0,
        HidTroubleCounnt: itemsToTick(edition, group, DangerSrcId).length,
        LastInspectionDate: lastPatrol(group, DangerSrcId),
      }))
    },

    GetInspectionRimindInfo({ group, params }): ItemGuide {
      const item = items[edition](group).get(params.HidTroubleId)
      const { CheckGroupName, CheckManager, SEManager, Measure } = describe(edition, group, item)
      return {
        HidTroubleName: item.HidTroubleName,
        HidTroubleCode: item.HidTroubleCode,
        CheckFreq: item.CheckFreq,
        StationName: item.GroupStationName,
        CheckGroup: CheckGroupName,
        CheckManager,
        SEManager,
        CheckItem: item.HidTroubleName,
        CheckNorm: '与操作规程和设备说明书的要求一致。',
        RectMeasure: Measure,
        Remark: guide,
        Files: item.Files,
      }
    },

    GetInspectionEditDetailByDangerSrc(call): PatrolDraft {
      const { DangerSrcId, DangerSrcName } = openSource(call.group, call.params.DangerSrcId)
      // An open draft is returned as stored, with its InspectionId. A blank one has none and isn't
      // stored by reading it, so looking at a source leaves no trace.
      return (
        findDraft(call, DangerSrcId) ?? {
          DangerSrcId,
          SrcName: DangerSrcName,
          HidTroubles: itemsToTick(edition, call.group, DangerSrcId),
          HasOtherHidTrouble: false,
          CreatePerson: reference(call.person),
        }
      )
    },

    SaveInspection(call): SavedPatrol {
      const { group, person } = call
      const { InspectionId, OpType, CheckPropId, ...sent } = call.json('DataJson')
      const { DangerSrcId, DangerSrcName, GroupAreaId } = openSource(group, sent.DangerSrcId)
      // a phone that missed the answer to its first save doesn't know the id yet
      const draft = InspectionId ? patrols(group).get(InspectionId) : findDraft(call, DangerSrcId)
      // A draft found by its source is the caller's own already; this is for one fetched by the id
      // that was sent, which could be anybody's.
      if (draft && !isOwn(call, draft)) throw refuse('只能修改自己的巡检！')
      if (draft?.submitted) throw refuse('该巡检已提交，不能再修改！')

      const nature = allNodes(checkNatures[edition](group)).find(({ Id }) => Id === CheckPropId)
      // The items are rebuilt from the source, and what was sent merely ticks them. With the items
      // a and b, sending [b, x] gives a unticked and b ticked, and x is dropped. An item that
      // isn't sent loses its tick.
      const news = {
        CheckProp: nature && { Id: nature.Id, Name: nature.Name },
        HidTroubles: itemsToTick(edition, group, DangerSrcId).map((item) => ({
          ...item,
          HasHidTrouble: sent.HidTroubles.includes(item.HidTroubleId),
        })),
        HasOtherHidTrouble: !!sent.HasOtherHidTrouble,
        OtherInfo: sent.OtherInfo ?? '',
        DegreeOfEmerg: sent.DegreeOfEmerg,
        ...readAssignment(call, sent),
      }
      const submits = OpType === 1
      // Drafts may lack a nature and an assignment. Both checks come before the first write, so a
      // refused submission leaves a stored draft as it was and adds no new one.
      if (submits && !nature) throw refuse('请选择检查性质')
      if (submits && hasTrouble(news)) requireAssignment(news)

      // A new patrol is added as a draft even if it is being submitted, and then takes the same
      // path as a known one.
      const patrol =
        draft ??
        patrols(group).add({
          ...news,
          submitted: false,
          InspectionNo: nextNumber('XJ', patrols(group).all, 'InspectionNo'),
          DangerSrcId,
          SrcName: DangerSrcName,
          GroupAreaId,
          Files: [],
          CreatePerson: reference(person),
          CreateDate: dateTime(),
          ...noRoad(),
        })
      // The result isn't used: the patrol's own array is handed over to be changed in place, and
      // the answer below reads it again.
      saveFiles(call, patrol.Files, FileInModule.Affair, sent.Files)
      // Repeats `news` for a new patrol too, because `noRoad()` was spread over it and may have
      // replaced fields of the assignment.
      Object.assign(patrol, news, { submitted: submits })
      // Needs the ticks and the assignment on the patrol, so it follows the line above.
      if (submits && hasTrouble(patrol)) road.start(call, patrol)
      return {
        InspectionId: patrol.InspectionId,
        Files: patrol.Files,
        LastInspectionDate: lastPatrol(group, DangerSrcId),
      }
    },

    GetInspectionDetail: (call): Patrol => road.detail(call),
    GetInspectionHistorys: archive(() => true),
    GetAllHidTroubleInspections: archive((_, patrol) => hasTrouble(patrol)),
    GetMyHidTroubleInspections: archive((call, patrol) => hasTrouble(patrol) && isOwn(call, patrol)),
    GetInspectionRects: road.list(toRectify),
    GetInspectionReChecks: road.list(toRecheck),
    ...road.steps,
  })
}

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
