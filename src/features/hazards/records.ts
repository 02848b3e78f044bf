import type { FindingDetail, Step } from '@/components/findings/finding'
import type { PersonReference } from '@/components/forms/pick'
import type { Paging } from '@/components/lists/usePagedList'
import type { FileRecord } from '@/components/photos/fileList'
import type { Named } from '@/core/records'
import type { OldCheck, OldRectification, OldRectificationRow, OldReport, OldReportRow } from './olderRecords'
import type { HazardAnalysis, OldStatistics } from './statistics'

type Person = PersonReference | null

/** A danger source, whose check items have to be looked at regularly. */
export interface DangerSource {
  DangerSrcId: string
  DangerSrcName: string
  /** The unit of the plant that it belongs to. */
  AreaName: string
  RiskLevel: number
  RiskLevelText: string
  TroubleType: string
  /** Nothing of it is due any more. */
  Complated: boolean
}

/** A check item of a source that is due. */
export interface DueItem {
  HidTroubleId: string
  HidTroubleCode: string
  HidTroubleName: string
}

/** A check item in the catalogue of all. */
export interface CheckItemRow {
  HidTroubleId: string
  Code: string
  Name: string
  CheckFreq: number
  /** The post that looks at it. */
  GroupStationName: string
  TroubleType?: Named | null
  SrcName: string
  CheckManager?: Person
  Measure?: string
  /** The work guide. */
  Remark?: string
}

export interface CheckItem extends CheckItemRow {
  CheckGroupName: string
  SEManager?: Person
  Files?: FileRecord[] | null
}

/** A check item that was found not in order, as the form has it that reports it. */
export interface ItemToReport extends DueItem {
  HidTroubleRemark?: string
  HidTroubleFiles?: FileRecord[] | null
  CheckGroupName: string
  CheckManager?: Person
  SEManager?: Person
  SrcName: string
  Measure?: string
  Remark?: string
  Files?: FileRecord[] | null
}

/** A reported hazard, as lists have it. */
export interface HazardRow {
  AffairId: string
  SrcName: string
  HidTroubleCode: string
  HidTroubleName: string
  Remark?: string
  CreatePerson: PersonReference
  CreateDate: string
  RectStatus: number
  Overdue?: boolean
  RectAssignPerson?: Person
  RectManager?: Person
  ReChecker?: Person
  RectEndDate?: string | null
  /** The user may say who puts it right. */
  CanSetRect?: boolean
}

export interface Hazard extends HazardRow, FindingDetail {
  Measure?: string
  CheckManager?: Person
  SEManager?: Person
  Files?: FileRecord[] | null
  RectAssignDate?: string
  RectContent?: string
}

/** A check that was made: 1 is normal, else the state of its hazard and 2. */
export interface CheckRecord {
  DangerSrcName: string
  HidTroubleCode: string
  HidTroubleName: string
  AreaName: string
  CheckGroupName: string
  CheckManager?: Person
  SEManager?: Person
  CreatePerson?: Person
  CreateDate: string
  DataStatus: number
}

export interface Source {
  DangerSrcName: string
  Items: DueItem[]
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/AffCheckHitTro/AddRect': Step
    '/and/AffCheckHitTro/CheckAbnormalRpt': HazardRow
    '/and/AffCheckHitTro/GetAffCheckHitTroRptDetail': Hazard
    '/and/AffCheckHitTro/GetCheckDangerSrcs': DangerSource[]
    '/and/AffCheckHitTro/GetCheckDangerSrcsDetail': Source
    '/and/AffCheckHitTro/GetCheckDetail': ItemToReport
    '/and/AffCheckHitTro/GetCheckHistory': Paging<CheckRecord>
    '/and/AffCheckHitTro/GetCount': Record<'WaitCheck' | 'WaitRect' | 'WaitReCheck' | 'WaitSetRect', number> | null
    '/and/AffCheckHitTro/GetCounts': { CheckCount: number; RptCount: number }
    '/and/AffCheckHitTro/GetHidTroubleRectDetail': OldRectification
    '/and/AffCheckHitTro/GetHidTroubleChecks': Paging<OldCheck>
    '/and/AffCheckHitTro/GetHidTroubleRects': Paging<OldRectificationRow>
    '/and/AffCheckHitTro/GetAffCheckHitTroRptRects': Paging<HazardRow>
    '/and/AffCheckHitTro/GetAffCheckHitTroRptReChecks': Paging<HazardRow>
    '/and/AffCheckHitTro/GetAffCheckHitTroRptRectHistorys': Paging<HazardRow>
    '/and/AffCheckHitTro/GetHidTroubleRpt': OldReport
    /** The older pages ask for those of one state, and get other rows. */
    '/and/AffCheckHitTro/GetHidTroubleRpts': Paging<HazardRow | OldReportRow>
    '/and/AffCheckHitTro/GetSetHidTroubleRectDetail': Hazard
    '/and/AffCheckHitTro/NeedSignature': string
    '/and/AffCheckHitTro/ReCheckRect': Step
    '/and/AffCheckHitTro/SetHidTroubleRect': HazardRow
    '/and/EnvHidTrouble/GeHidTroStatistics': OldStatistics
    '/and/HidTrouble/GeHidTroAnalysis': HazardAnalysis
    '/and/HidTrouble/GetHidTroubleDetail': CheckItem
    '/and/HidTrouble/GetHidTroubles': Paging<CheckItemRow>
  }
}
