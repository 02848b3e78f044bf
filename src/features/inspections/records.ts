import type { Assignment } from '@/components/findings/assignment'
import type { Finding, FindingDetail } from '@/components/findings/finding'
import type { Tag } from '@/components/display/facts'
import type { PersonReference } from '@/components/forms/pick'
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
interface Stored {
  InspectionNo: string
  DataStatus: number
  Overdue?: boolean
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
  /** The step that the user may take now: 1 a rectification, 2 a recheck. */
  OpType?: number
  RectOrCheckItems?: FindingDetail['RectOrCheckItems']
}

export type InspectionRow = StoredRow & Finding
export type InspectionReport = StoredReport & FindingDetail

/** Says in the words of all findings how a report stands, and what the user may do. */
export const readFinding = <Report extends StoredRow | StoredReport>(report: Report): Report & FindingDetail => ({
  ...report,
  RectStatus: report.DataStatus,
  CanRect: 'OpType' in report && report.OpType === 1,
  CanReCheck: 'OpType' in report && report.OpType === 2,
})

const states: Record<number, Tag> = {
  1: { text: '待整改', tone: 'warning' },
  2: { text: '待复检', tone: 'accent' },
  3: { text: '整改完成', tone: 'success' },
  4: { text: '未通过', tone: 'danger' },
}

/** How a report stands, in one word; one without trouble has none. */
export function stateOf({ CheckStatus, RectStatus, Overdue }: Finding & Pick<Inspected, 'CheckStatus'>) {
  if (Overdue) return { text: '逾期', tone: 'danger' } satisfies Tag
  return CheckStatus === 1 ? states[RectStatus] : undefined
}
