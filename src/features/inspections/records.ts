import type { Assignment } from '@/components/findings/assignment'
import type { Finding, FindingDetail, Step, StoredFinding } from '@/components/findings/finding'
import type { PersonReference } from '@/components/forms/pick'
import type { Paging } from '@/components/lists/usePagedList'
import type { FileRecord } from '@/components/photos/fileList'

/** What was looked at in a unit of the plant, and the trouble that was found there. */
interface Inspected {
  InspectionId: string
  GroupAreaId: string
  GroupAreaName: string
  Content: string
  /** 1 is trouble; without it nobody has anything to put right. */
  CheckStatus: number
  Problem?: string
  RectEndDate?: string | null
  Files?: FileRecord[] | null
}

/** How the server tells where a report stands: 0 is not submitted, 1 submitted, and then as all findings. */
interface Stored extends StoredFinding {
  InspectionNo: string
  CreateDate: string
}

export interface StoredRow extends Inspected, Stored {
  CreatePerson: PersonReference
  /** The user may go on writing it. */
  CanEdit: boolean
}

/** A report for its editor. */
export interface EditedInspection extends Inspected, Assignment {
  RectEndDate?: string | null
  CreatePerson?: Partial<PersonReference> | null
  CopyTos?: PersonReference[] | null
}

/** A report to be read: its persons are texts. */
export interface StoredReport extends Inspected, Stored {
  CreatePerson: string
  RectManager?: string
  ReChecker?: string
  CopyTos?: string
  RectOrCheckItems?: FindingDetail['RectOrCheckItems']
}

export type InspectionRow = StoredRow & Finding
export type InspectionReport = StoredReport & FindingDetail

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/Inspection/AddRect': Step
    '/and/Inspection/GetInspectionDetail': EditedInspection
    '/and/Inspection/GetInspectionRptDetail': StoredReport
    '/and/Inspection/GetInspections': Paging<StoredRow>
    '/and/Inspection/HasPermAddInspection': boolean
    '/and/Inspection/ReCheckRect': Step
    '/and/Inspection/SaveInspection': StoredRow
  }
}
