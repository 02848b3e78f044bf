import { FileInModule } from '@/core/enums'
import type { CheckRecord, Hazard } from '@/features/hazards/records'
import type { PersonReference } from '@/components/forms/pick'
import { endpoints, refuse, type Call } from '../lib/api'
import { sampleFiles, saveFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, isManager, persons, reference } from '../lib/persons'
import { sampleReminders } from '../lib/reminders'
import { dateTime, dice, inDays, paged, table } from '../lib/store'
import { allNodes } from '../lib/trees'
import { describe, items, sourcesToCheck, type Edition, type Item } from './dangerSources'
import { findings, readAssignment, toRecheck, toRectify, type Finding } from './findings'
import { remarks, requirements } from './hazardSamples'
import { newestFirst, sampleRoad } from './sampleRoad'

/** A check item that was found not in order, on its way to being rectified. */
interface StoredHazard extends Finding {
  HidTroubleId: string
  SrcName: string
  HidTroubleCode: string
  HidTroubleName: string
  CheckManager: PersonReference
  SEManager: PersonReference
  Measure: string
  Remark: string
  Files: FileRecord[]
  RectAssignPerson?: PersonReference
  RectAssignDate?: string
  RectContent?: string
}

/** A check of an item; without a hazard it was normal. */
interface StoredCheck {
  HidTroubleId: string
  CreatePerson: PersonReference
  CreateDate: string
  AffairId?: string
}

function inEdition(edition: Edition, prefix: string) {
  const hazards = table('AffairId', sampleHazards, `${edition} hazard`)
  const checks = table('CheckId', sampleChecks, `${edition} check record`)

  /** What a report takes over from its item. */
  function about(group: Group, item: Item) {
    const { DangerSrcName: SrcName, ...fields } = describe(edition, group, item)
    const { HidTroubleId, HidTroubleCode, HidTroubleName, GroupAreaId, CheckManager, SEManager, Measure } = fields
    return { HidTroubleId, SrcName, HidTroubleCode, HidTroubleName, GroupAreaId, CheckManager, SEManager, Measure }
  }

  function sampleHazards(group: Group): StoredHazard[] {
    const luck = dice(edition + group.GroupId)
    const all = items[edition](group).all.filter(({ HidTroubleCode }) => HidTroubleCode.length < 4)
    const author = holder(group, 'worker')
    return Array.from({ length: all.length && 32 }, (_, place): StoredHazard => {
      const road = sampleRoad(group, place)
      const date = road.CreateDate
      return {
        ...about(group, luck.pick(all)),
        ...road,
        Remark: luck.pick(remarks),
        Files: sampleFiles({ group, author, module: FileInModule.Affair, date }, `现场${luck.number(1, 12)}`),
        ...(road.RectStatus && {
          RectAssignPerson: reference(holder(group, 'manager')),
          RectAssignDate: date.replace(/ .*/, ' 17:30:00'),
          RectContent: luck.pick(requirements),
        }),
      }
    }).sort(newestFirst)
  }

  function sampleChecks(group: Group): StoredCheck[] {
    const normal = items[edition](group).all.map(({ HidTroubleId, CheckManager }, place) => ({
      HidTroubleId,
      CreatePerson: CheckManager,
      CreateDate: inDays(-1 - (place % 12), `${8 + (place % 9)}:${10 + (place % 45)}:00`.padStart(8, '0')),
    }))
    const abnormal = hazards(group).all.map(({ HidTroubleId, CreatePerson, CreateDate, AffairId }) => ({
      HidTroubleId,
      CreatePerson,
      CreateDate,
      AffairId,
    }))
    return [...normal, ...abnormal].sort(newestFirst)
  }

  const mayAssign = ({ person }: Call, { RectStatus }: Finding) => !RectStatus && isManager(person)

  const road = findings({
    key: 'AffairId',
    records: hazards,
    name: '隐患',
    reminding: { RemindType: 6, edition: edition === 'safety' ? 10 : 0 },
    more: (call, hazard) => ({ CanSetRect: mayAssign(call, hazard) }),
  })

  const toAssign = '有一条隐患上报，请下发整改。'
  sampleReminders[`${edition} hazards to assign`] = (group, person) =>
    hazards(group)
      .all.filter((hazard) => mayAssign({ person } as Call, hazard))
      .slice(0, 1)
      .map(({ AffairId, CreatePerson }) => ({
        RemindType: 6,
        SubFunc: edition === 'safety' ? 11 : 1,
        RemindId: AffairId,
        FromPerson: CreatePerson.PersonnelId,
        Message: toAssign,
      }))

  /** The item that the caller has checked, once: it is not due any more. */
  function check({ group, params }: Call) {
    const { HidTroubleId, Lng, Lat } = params
    const item = items[edition](group).get(HidTroubleId)
    if (!item.due) throw refuse('无法重复排查')
    if (!Number(Lng) || !Number(Lat)) throw refuse('定位失败，设置失败！')
    item.due = false
    return item
  }

  const note = ({ group, person }: Call, { HidTroubleId }: Item, AffairId?: string) =>
    checks(group).add({ HidTroubleId, CreatePerson: reference(person), CreateDate: dateTime(), AffairId })

  /** A check as the archive shows it: 1 normal, else by the state of its hazard. */
  function toRecord({ group }: Call, { HidTroubleId, CreatePerson, CreateDate, AffairId }: StoredCheck): CheckRecord {
    const hazard = hazards(group).find(AffairId)
    return {
      ...describe(edition, group, items[edition](group).get(HidTroubleId)),
      CreatePerson,
      CreateDate,
      DataStatus: hazard ? hazard.RectStatus + 2 : 1,
    }
  }

  return endpoints(`${prefix}AffCheckHitTro/`, {
    CheckNormal: (call) => void note(call, check(call)),
    CheckAbnormalRpt(call) {
      const { group, person, params } = call
      const item = check(call)
      const hazard = hazards(group).add({
        ...about(group, item),
        Remark: params.Remark ?? '',
        Files: saveFiles(call, [], FileInModule.Affair, { Files: (params.Files ?? '').split('|') }),
        CreatePerson: reference(person),
        CreateDate: dateTime(),
        RectStatus: 0,
        RectOrCheckItems: [],
      })
      note(call, item, hazard.AffairId)
      const managers = persons(group).all.filter(({ Role, Account }) => Account && Role === 'manager')
      road.tell(
        call,
        hazard,
        1,
        toAssign,
        managers.map(({ PersonnelId }) => PersonnelId),
      )
      return road.row(call, hazard)
    },

    GetHidTroubleRpts: road.list(),
    GetAffCheckHitTroRptRects: road.list(toRectify),
    GetAffCheckHitTroRptReChecks: road.list(toRecheck),
    GetAffCheckHitTroRptRectHistorys: road.list((_, { RectStatus }) => RectStatus > 0),
    GetSetHidTroubleRectDetail: (call): Hazard => road.detail(call),
    GetAffCheckHitTroRptDetail: (call): Hazard => road.detail(call),

    SetHidTroubleRect(call) {
      const { AffairId, RectContent = '', ...sent } = call.json('DataJson')
      const hazard = hazards(call.group).get(AffairId)
      if (!mayAssign(call, hazard)) throw refuse('已下发或无权下发整改！')
      const RectAssignPerson = reference(call.person)
      return road.start(call, hazard, {
        ...readAssignment(call, sent),
        RectContent,
        RectAssignPerson,
        RectAssignDate: dateTime(),
      })
    },
    ...road.steps,

    GetCheckHistory(call) {
      const { GroupId, Manager, DataStatus, StartDate, EndDate } = call.params
      const department = allNodes(call.group.departments).find(({ Id }) => Id === GroupId)?.Name
      const found = checks(call.group)
        .all.map((row) => toRecord(call, row))
        .filter(
          (record) =>
            (!department || record.CheckGroupName === department) &&
            (!Manager || record.CheckManager?.PersonnelId === Manager) &&
            (!DataStatus || record.DataStatus === Number(DataStatus)) &&
            (!StartDate || record.CreateDate.slice(0, 10) >= StartDate) &&
            (!EndDate || record.CreateDate.slice(0, 10) <= EndDate),
        )
      return paged(found, call.params)
    },
    GetCount: (call) => ({
      ...road.countWaiting(call),
      WaitCheck: sourcesToCheck(edition, call).filter(({ Complated }) => !Complated).length,
      WaitSetRect: hazards(call.group).all.filter((hazard) => mayAssign(call, hazard)).length,
    }),
  })
}

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
