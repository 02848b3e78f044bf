import type { Assignment } from '@/components/findings/assignment'
import type { Finding, FindingDetail } from '@/components/findings/finding'
import type { PersonReference } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'

/** What somebody saw on site, and took a photo of. */
interface Seen extends Assignment {
  /** None where the unit was typed. */
  GroupAreaId?: string | null
  AreaName?: string
  OtherInfo?: string
  DegreeOfEmerg?: number | null
}

/** A snapshot, as lists have it. */
export interface SnapRow extends Finding, Seen {
  RandomSnapId: string
  RandomSnapNo: string
  CreatePerson: PersonReference
  CreateDate: string
  /** 0 is a draft, which only its author sees. */
  DataStatus: number
}

export interface Snap extends SnapRow, FindingDetail {
  Files?: FileRecord[] | null
}

/** A snapshot that is being written. */
export interface SnapDraft extends Seen {
  Files: FileRecord[]
}

/** What a save answers. */
export interface SavedSnap {
  RandomSnapId: string
  Files?: FileRecord[] | null
  Item: SnapRow
}
