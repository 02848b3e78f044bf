import type { Assignment } from '@/components/findings/assignment'
import type { FindingDetail, Step } from '@/components/findings/finding'
import type { PersonReference } from '@/components/forms/pick'
import type { Paging } from '@/components/lists/usePagedList'
import type { FileRecord } from '@/components/photos/fileList'
import type { Named } from '@/core/records'

/** A danger source, as a patrol chooses it. */
export interface PatrolSource {
  DangerSrcId: string
  SrcName: string
  /** 0 is an ordinary one, all others are important. */
  RiskLevel: number
  /** How many check items it has. */
  HidTroubleCounnt: number
  LastInspectionDate?: string | null
}

/** Something that a patrol looks at; what no check item asks for has no id. */
export interface PatrolItem {
  HidTroubleId?: string
  HidTroubleName: string
  /** It was not in order. */
  HasHidTrouble: boolean
}

/** A patrol, as lists have it. */
export interface PatrolRow extends Assignment {
  InspectionId: string
  InspectionNo: string
  SrcName: string
  OtherInfo?: string | null
  CreatePerson: PersonReference
  CreateDate: string
  DegreeOfEmerg?: number
  RectStatus: number
  Overdue?: boolean
  /** Only the archive of all patrols is sure to tell. */
  HasHidTrouble?: boolean
}

/** What the user goes on with: a patrol that was not submitted yet, or a new one without an id. */
export interface PatrolDraft extends Assignment {
  InspectionId?: string
  DangerSrcId: string
  SrcName: string
  /** What it is for; the pages of checks keep them. */
  CheckProp?: Named | null
  HidTroubles: PatrolItem[]
  HasOtherHidTrouble: boolean
  OtherInfo?: string | null
  Files?: FileRecord[] | null
  DegreeOfEmerg?: number
  CreatePerson: PersonReference
}

export interface Patrol extends PatrolRow, FindingDetail, Omit<PatrolDraft, 'InspectionId'> {}

export interface SavedPatrol {
  InspectionId: string
  Files?: FileRecord[] | null
  LastInspectionDate?: string
}

/** How a check item has to be looked at. */
export interface ItemGuide {
  HidTroubleName: string
  HidTroubleCode?: string
  CheckFreq?: number
  /** The post that looks at it. */
  StationName?: string
  CheckGroup?: string
  CheckManager?: PersonReference | null
  SEManager?: PersonReference | null
  CheckItem?: string
  CheckNorm?: string
  RectMeasure?: string
  Remark?: string
  Files?: FileRecord[] | null
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/Inspection2/AddRect': Step
    '/and/Inspection2/GetCount': Record<'WaitRect' | 'WaitReCheck', number>
    '/and/Inspection2/GetInspectionDangerSrcs': Paging<PatrolSource>
    '/and/Inspection2/GetInspectionDetail': Patrol
    '/and/Inspection2/GetInspectionEditDetailByDangerSrc': PatrolDraft
    '/and/Inspection2/GetAllHidTroubleInspections': Paging<PatrolRow>
    '/and/Inspection2/GetInspectionHistorys': Paging<PatrolRow>
    '/and/Inspection2/GetInspectionReChecks': Paging<PatrolRow>
    '/and/Inspection2/GetMyHidTroubleInspections': Paging<PatrolRow>
    '/and/Inspection2/GetInspectionRects': Paging<PatrolRow>
    '/and/Inspection2/GetInspectionRimindInfo': ItemGuide
    '/and/Inspection2/ReCheckRect': Step
    '/and/Inspection2/SaveInspection': SavedPatrol
  }
}
