/*
 * Answers the older endpoints for checks and hazards, on the environmental tables alone. A hazard
 * waits while it has no RectStatus; the count, the list of what is to be rectified and the
 * permission all ask the same `waits`. SaveHidTroubleRect takes a hazard straight to RectStatus 3
 * and pushes a step onto RectOrCheckItems. The list and the details of rectifications then read
 * that step back through `lastStep`, so status and step have to be written together.
 */
import { FileInModule } from '@/core/enums'
import type {
  OldCheck,
  OldRectification,
  OldRectificationRow,
  OldReport,
  OldReportRow,
} from '@/features/hazards/olderRecords'
import { endpoints, refuse, type Call } from '../lib/api'
import { saveFiles } from '../lib/files'
import { isManager, persons, reference } from '../lib/persons'
import { dateTime, paged } from '../lib/store'
import { allNodes } from '../lib/trees'
import { describe, items, sourcesToCheck } from './dangerSources'
import { checks, hazards as allHazards, type StoredHazard } from './hazardRecords'

/*
 * The road that hazards took before there were two editions: nobody assigns them and nobody rechecks. It has the same
 * records, and leaves those that somebody was assigned to.
 */

const hazards = allHazards.environmental
const find = ({ group, params }: Call) => hazards(group).get(params.AffairId)

/**
 * Any status but 0 ends the waiting, so a hazard assigned elsewhere drops out of these lists and
 * can't be rectified here.
 */
const waits = ({ RectStatus }: StoredHazard) => !RectStatus
const mayRectify = ({ person }: Call, hazard: StoredHazard) =>
  waits(hazard) && (isManager(person) || hazard.CheckManager.PersonnelId === person.PersonnelId)

const addresses = (files: { FileUrl: string }[]) => files.map(({ FileUrl }) => FileUrl)

/**
 * The fields that reports and rectifications have in common, under the names the older records
 * use: AffairId goes out as RptAffairId and SrcName as DangerSrcName.
 */
function about({ AffairId, SrcName, AreaName, HidTroubleCode, HidTroubleName, Measure }: StoredHazard & Id) {
  return { RptAffairId: AffairId, DangerSrcName: SrcName, AreaName, HidTroubleCode, HidTroubleName, Measure }
}
type Id = { AffairId: string }

function report(hazard: StoredHazard & Id): OldReportRow {
  const { Remark, CheckGroupName, CreatePerson, SEManager, Files, CreateDate } = hazard
  return {
    ...about(hazard),
    RptRemark: Remark,
    CheckGroupName,
    CreatePerson,
    SEManager,
    RptFiles: addresses(Files),
    CreateDate,
  }
}

/** The last thing that was done about a hazard. */
const lastStep = ({ RectOrCheckItems }: StoredHazard) => RectOrCheckItems.findLast(({ IsRect }) => IsRect)!

/**
 * Needs a hazard with at least one step marked IsRect; without one, taking `lastStep` apart would
 * throw.
 */
function rectification(hazard: StoredHazard & Id): OldRectificationRow {
  const { Content, Manager, Date } = lastStep(hazard)
  return {
    ...about(hazard),
    RptCreatePerson: hazard.CreatePerson,
    RectRemark: Content,
    RectManager: hazard.RectManager,
    RectCreatePerson: Manager,
    RectDate: Date,
  }
}

/** What `GetHidTroubleRpts` answers to the older list. */
export const reportsToRectify = ({ group, params }: Call) => paged(hazards(group).all.filter(waits), params, report)

export default endpoints('/and/AffCheckHitTro/', {
  GetCounts: (call) => ({
    CheckCount: sourcesToCheck('environmental', call).filter(({ Complated }) => !Complated).length,
    RptCount: hazards(call.group).all.filter(waits).length,
  }),

  GetHidTroubleChecks({ group, params }) {
    return paged(checks.environmental(group).all, params, (check): OldCheck => {
      const { HidTroubleId, AffairId, CreatePerson, CreateDate } = check
      const hazard = hazards(group).find(AffairId)
      // DataStatus is 1 for a check that led to no hazard, 3 for one whose hazard has RectStatus
      // 3, and 2 for a hazard in any other state.
      return {
        ...describe('environmental', group, items.environmental(group).get(HidTroubleId)),
        CreatePerson,
        CreateDate,
        DataStatus: !hazard ? 1 : hazard.RectStatus === 3 ? 3 : 2,
      }
    })
  },

  GetHidTroubleRpt(call): OldReport {
    const hazard = find(call)
    return { ...report(hazard), CanRect: mayRectify(call, hazard) }
  },

  SaveHidTroubleRect(call) {
    const { GroupId, Manager, Remark: Content = '' } = call.params
    const hazard = find(call)
    // Asked before the permission, because `mayRectify` also fails for a hazard that no longer
    // waits, and the caller would then be told of missing rights instead.
    if (!waits(hazard)) throw refuse('该隐患已整改，或已下发整改！')
    if (!mayRectify(call, hazard)) throw refuse('无权限')
    // Manager holds ids joined by commas. Splitting '' gives one empty part, which is dropped, so
    // no manager at all leaves the list empty and RectManager undefined. With several, the
    // reference is that of the first and LocationName joins the names of all.
    const managers = (Manager ?? '').split(',').flatMap((id) => (id ? persons(call.group).get(id) : []))
    Object.assign(hazard, {
      RectGroupName: allNodes(call.group.departments).find(({ Id }) => Id === GroupId)?.Name ?? '',
      RectManager: managers[0] && {
        ...reference(managers[0]),
        LocationName: managers.map(({ LocationName }) => LocationName).join('、'),
      },
      RectStatus: 3,
    })
    // Goes to the end, where `findLast` meets it first, so this is the step that the rectification
    // shows.
    hazard.RectOrCheckItems.push({
      IsRect: true,
      Manager: reference(call.person),
      Content,
      Files: saveFiles(call, [], FileInModule.Affair),
      Date: dateTime(),
    })
  },

  GetHidTroubleRects({ group, params }) {
    // The filter makes a new array, so sorting it leaves the table's order alone. The latest step
    // comes first.
    const done = hazards(group)
      .all.filter(({ RectStatus }) => RectStatus === 3)
      .sort((one, other) => lastStep(other).Date.localeCompare(lastStep(one).Date))
    return paged(done, params, rectification)
  },

  GetHidTroubleRectDetail(call): OldRectification {
    const hazard = find(call)
    // Looks for a step, not for RectStatus 3, and must precede `rectification`, which takes the
    // step for granted.
    if (!lastStep(hazard)) throw refuse('该隐患尚未整改！')
    const { RptRemark, RptFiles, SEManager } = report(hazard)
    // The default steps in for undefined only. A group that SaveHidTroubleRect couldn't find was
    // stored as '' and stays so.
    const { RectGroupName = hazard.CheckGroupName, CreateDate } = hazard
    return {
      ...rectification(hazard),
      RptRemark,
      RptFiles,
      RptDate: CreateDate,
      SEManager,
      RectGroupName,
      RectFiles: addresses(lastStep(hazard).Files),
    }
  },
})
