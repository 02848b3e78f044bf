/*
 * Answers the app's requests about checking items and reporting hazards, with the same handlers
 * built once for each edition. A check ends the item's being due and leaves a record; if something
 * was wrong, a hazard is stored first and the record points to it. The hazard then waits at status
 * 0 until a manager assigns it, and from there the shared road of findings takes it through
 * rectification and recheck. Lists, archive and counts are worked out from these same tables at
 * each request.
 */
import { FileInModule } from '@/core/enums'
import type { CheckRecord, Hazard } from '@/features/hazards/records'
import { endpoints, refuse, type Call } from '../lib/api'
import { areaName } from '../lib/areas'
import { saveFiles } from '../lib/files'
import { holder, isManager, persons, reference } from '../lib/persons'
import { sampleReminders } from '../lib/reminders'
import { dateTime, inPeriod, paged } from '../lib/store'
import { allNodes } from '../lib/trees'
import { describe, items, sourcesToCheck, stepIn, type Edition, type Prefix, type Item } from './dangerSources'
import { findings, noRoad, readAssignment, toRecheck, toRectify, type Finding } from './findings'
import * as records from './hazardRecords'
import { reportsToRectify } from './olderHazards'

/**
 * Missing, empty or unreadable coordinates become 0 or NaN and are refused, and so is a plain 0.
 * 120 and 32 pass.
 */
function checkPlace({ params: { Lng, Lat } }: Pick<Call, 'params'>) {
  if (!Number(Lng) || !Number(Lat)) throw refuse('定位失败，设置失败！')
}

function inEdition(edition: Edition, prefix: Prefix) {
  const hazards = records.hazards[edition]
  const checks = records.checks[edition]

  // Guards the assignment itself and also feeds the button, the sample reminder and the count, so
  // that all of them agree on who may assign what.
  const mayAssign = ({ person }: Call, { RectStatus }: Finding) => !RectStatus && isManager(person)

  const road = findings({
    key: 'AffairId',
    records: hazards,
    name: '隐患',
    reminding: { RemindType: 6, edition },
    // Added to list rows and detail pages alike, for the caller who asks.
    more: (call, hazard) => ({ CanSetRect: mayAssign(call, hazard) }),
  })

  const toAssign = '有一条隐患上报，请下发整改。'
  // At most one hazard for each person, the first in the table that still waits. The cast is
  // enough because `mayAssign` reads nothing but the person of a call.
  sampleReminders[`${edition} hazards to assign`] = (group, person) =>
    hazards(group)
      .all.filter((hazard) => mayAssign({ person } as Call, hazard))
      .slice(0, 1)
      .map(({ AffairId, CreatePerson }) => ({
        RemindType: 6,
        SubFunc: stepIn(edition, 1),
        RemindId: AffairId,
        FromPerson: CreatePerson.PersonnelId,
        Message: toAssign,
      }))

  /** The item that the caller has checked, once: it is not due any more. */
  function check({ group, params }: Call) {
    const item = items[edition](group).get(params.HidTroubleId)
    if (!item.due) throw refuse('无法重复排查')
    // Has to come before the item is marked: a refused place leaves it due, and the caller can try
    // again.
    checkPlace({ params })
    item.due = false
    return item
  }

  /** Keeps what was found, and tells those who say what becomes of it. */
  function report(call: Call, about: Omit<ReturnType<typeof records.about>, 'DangerSrcId' | 'DangerSrcName'>) {
    // the sample checks are made of the sample hazards alone
    checks(call.group)
    // Starts at status 0 with no steps, which is what `mayAssign` and `road.start` ask for.
    const hazard = hazards(call.group).add({
      ...about,
      Remark: call.params.Remark ?? '',
      Files: saveFiles(call, [], FileInModule.Affair, { Files: call.params.Files }),
      CreatePerson: reference(call.person),
      CreateDate: dateTime(),
      ...noRoad(),
    })
    // Only managers with an account are told.
    const managers = persons(call.group).all.filter(({ Role, Account }) => Account && Role === 'manager')
    road.tell(call, hazard, 1, toAssign, managers)
    return hazard
  }

  // Without `AffairId` the record counts as a normal check.
  const note = ({ group, person }: Call, { HidTroubleId }: Item, AffairId?: string) =>
    checks(group).add({ HidTroubleId, CreatePerson: reference(person), CreateDate: dateTime(), AffairId })

  /** A check as the archive shows it: 1 normal, else by the state of its hazard. */
  function toRecord(
    { group }: Call,
    { HidTroubleId, CreatePerson, CreateDate, AffairId }: records.StoredCheck,
  ): CheckRecord {
    // A check without a hazard gives 1. Otherwise the status is moved up by 2: a hazard not yet
    // assigned gives 2, one that passed its recheck (3) gives 5, one that failed it (4) gives 6.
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
      const item = check(call)
      // The hazard goes first, since the note needs its `AffairId`.
      const hazard = report(call, records.about(edition, call.group, item))
      note(call, item, hazard.AffairId)
      return road.row(call, hazard)
    },
    /** What somebody has seen that no item asks for. */
    CheckAbnormalRptTemp(call) {
      const { group, person, params } = call
      // The area stands in for the source, so a report without a known one is refused. No item is
      // marked and no check is noted here: such a hazard is found in the lists of hazards, not in
      // the check history.
      const AreaName = areaName(group, params.GroupAreaId ?? '')
      if (!AreaName) throw refuse('请选择区域！')
      checkPlace(call)
      report(call, {
        HidTroubleId: '',
        HidTroubleCode: '',
        HidTroubleName: '随拍隐患',
        SrcName: AreaName,
        AreaName,
        GroupAreaId: params.GroupAreaId,
        CheckGroupName: person.GroupName,
        CheckManager: reference(person),
        SEManager: reference(holder(group, 'manager')),
        Measure: '',
      })
    },

    // the older list tells what it wants by another name
    GetHidTroubleRpts: (call) => (call.params.DataStatus ? reportsToRectify(call) : road.list()(call)),
    GetAffCheckHitTroRptRects: road.list(toRectify),
    GetAffCheckHitTroRptReChecks: road.list(toRecheck),
    GetAffCheckHitTroRptRectHistorys: road.list((_, { RectStatus }) => RectStatus > 0),
    GetSetHidTroubleRectDetail: (call): Hazard => road.detail(call),
    GetAffCheckHitTroRptDetail: (call): Hazard => road.detail(call),

    SetHidTroubleRect(call) {
      // What is left in `sent` are the two persons and the date, which `readAssignment` turns into
      // references.
      const { AffairId, RectContent = '', ...sent } = call.json('DataJson')
      const hazard = hazards(call.group).get(AffairId)
      if (!mayAssign(call, hazard)) throw refuse('已下发或无权下发整改！')
      const RectAssignPerson = reference(call.person)
      // `start` examines the assignment before it writes anything, so a refusal leaves the hazard
      // unassigned.
      return road.start(call, hazard, {
        ...readAssignment(call, sent),
        RectContent,
        RectAssignPerson,
        RectAssignDate: dateTime(),
      })
    },
    ...road.steps,

    GetCheckHistory(call) {
      const { GroupId, Manager, DataStatus } = call.params
      // Takes the chosen department with all that are below it. Records know their department by
      // name alone, hence the set of names.
      const chosen = allNodes(call.group.departments).filter(({ Id }) => Id === GroupId)
      const departments = new Set(allNodes(chosen).map(({ Name }) => Name))
      // Records are completed before they are filtered, because department, manager and status
      // come from the item and the hazard and are not kept with the check.
      const found = checks(call.group)
        .all.map((row) => toRecord(call, row))
        .filter(
          (record) =>
            (!GroupId || departments.has(record.CheckGroupName)) &&
            (!Manager || record.CheckManager?.PersonnelId === Manager) &&
            (!DataStatus || record.DataStatus === Number(DataStatus)) &&
            inPeriod(call.params, record.CreateDate),
        )
      return paged(found, call.params)
    },
    // `WaitCheck` counts sources that are not completed, the others count hazards.
    GetCount: (call) => ({
      ...road.countWaiting(call),
      WaitCheck: sourcesToCheck(edition, call).filter(({ Complated }) => !Complated).length,
      WaitSetRect: hazards(call.group).all.filter((hazard) => mayAssign(call, hazard)).length,
    }),
  })
}

/**
 * Handlers have the same names in both, only the prefix tells the editions apart.
 */
export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
