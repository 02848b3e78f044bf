/*
 * Holds the hazards and the checks of each edition in tables per group, and makes up the sample
 * records for them. A sample hazard joins what is known of a check item with a made-up road
 * towards its recheck. The sample checks are derived from those hazards, so the hazards of a group
 * have to be settled before its checks are first made.
 */
import { FileInModule } from '@/core/enums'
import type { PersonReference } from '@/components/forms/pick'
import { sampleFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, reference } from '../lib/persons'
import { dice, inDays, newestFirst, table } from '../lib/store'
import { both, describe, items, type Edition, type Item } from './dangerSources'
import type { Finding } from './findings'
import { remarks, requirements } from './hazardSamples'
import { sampleRoad } from './sampleRoad'

/** A check item that was found not in order, on its way to being rectified. */
export interface StoredHazard extends Finding {
  HidTroubleId: string
  SrcName: string
  HidTroubleCode: string
  HidTroubleName: string
  AreaName: string
  CheckGroupName: string
  CheckManager: PersonReference
  SEManager: PersonReference
  Measure: string
  Remark: string
  Files: FileRecord[]
  RectAssignPerson?: PersonReference
  RectAssignDate?: string
  RectContent?: string
  /** The department that has put it right, where the older pages asked for it. */
  RectGroupName?: string
}

/** A check of an item; without a hazard it was normal. */
export interface StoredCheck {
  HidTroubleId: string
  CreatePerson: PersonReference
  CreateDate: string
  /**
   * Key into the hazards of the same edition and group.
   */
  AffairId?: string
}

/** What a report takes over from its item. */
export function about(edition: Edition, group: Group, item: Item) {
  // Lists and pages of hazards read `SrcName`, so the name of the source is copied to that field
  // beside the original one.
  const known = describe(edition, group, item)
  return { ...known, SrcName: known.DangerSrcName }
}

function sampleHazards(edition: Edition, group: Group): StoredHazard[] {
  const luck = dice(edition + group.GroupId)
  const all = items[edition](group).all.filter(({ HidTroubleCode }) => HidTroubleCode.length < 4)
  const author = holder(group, 'worker')
  // Without items the length is 0 and not 32, so nothing is picked from an empty list.
  return Array.from({ length: all.length && 32 }, (_, place): StoredHazard => {
    const road = sampleRoad(group, place)
    // The assignment falls on this same day: everything from the first space on is replaced by
    // 17:30:00.
    const date = road.CreateDate
    return {
      ...about(edition, group, luck.pick(all)),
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

function sampleChecks(edition: Edition, group: Group): StoredCheck[] {
  // Spreads the normal checks over the last twelve days: place 0 gives yesterday at 8:10:00,
  // padded to 08:10:00, and place 13 gives two days ago at 12:23:00.
  const normal = items[edition](group).all.map(({ HidTroubleId, CheckManager }, place) => ({
    HidTroubleId,
    CreatePerson: CheckManager,
    CreateDate: inDays(-1 - (place % 12), `${8 + (place % 9)}:${10 + (place % 45)}:00`.padStart(8, '0')),
  }))
  // Each sample hazard gets a check with its own date and person, so that the archive can lead
  // from one to the other.
  const abnormal = hazards[edition](group).all.map(({ HidTroubleId, CreatePerson, CreateDate, AffairId }) => ({
    HidTroubleId,
    CreatePerson,
    CreateDate,
    AffairId,
  }))
  return [...normal, ...abnormal].sort(newestFirst)
}

export const hazards = both((edition) =>
  table('AffairId', (group) => sampleHazards(edition, group), `${edition} hazard`),
)
export const checks = both((edition) =>
  table('CheckId', (group) => sampleChecks(edition, group), `${edition} check record`),
)
