import type { PersonReference } from '@/components/forms/pick'

/*
 * Hazards as the older pages have them: who handles one says what was done about it, and it is done. Photos are plain
 * addresses.
 */

type Person = Partial<PersonReference> | null

interface OldHazard {
  /** The reported hazard. */
  RptAffairId: string
  DangerSrcName: string
  AreaName: string
  HidTroubleCode: string
  HidTroubleName: string
  /** What to do about it. */
  Measure?: string
}

export interface OldReportRow extends OldHazard {
  RptRemark?: string
  CheckGroupName?: string
  CreatePerson?: Person
  SEManager?: Person
  RptFiles?: string[] | null
  CreateDate: string
}

export interface OldReport extends OldReportRow {
  CanRect: boolean
}

/** What was done about a hazard. */
export interface OldRectificationRow extends OldHazard {
  RptCreatePerson?: Person
  RectRemark?: string
  /** Who was to see to it, and who has written of it. */
  RectManager?: Person
  RectCreatePerson?: Person
  RectDate: string
}

export interface OldRectification extends OldRectificationRow {
  RptRemark?: string
  RptDate: string
  RptFiles?: string[] | null
  RectGroupName?: string
  SEManager?: Person
  RectFiles?: string[] | null
}

export interface OldCheck {
  DangerSrcName: string
  HidTroubleCode: string
  HidTroubleName: string
  AreaName: string
  CreatePerson?: Person
  CreateDate: string
  /** 0 being checked, 1 in order, 2 being rectified, 3 rectified. */
  DataStatus: number
}

/** Photos as grids take them. */
export const photosAt = (addresses?: string[] | null) => (addresses ?? []).map((FileUrl) => ({ FileUrl }))
