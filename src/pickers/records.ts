import type { Named } from '@/core/records'
import type { Company, Process } from '@/components/forms/pick'

/* What the pickers read, as the servers send it. */

/** A company may have been entered with its name alone. */
export interface CompanyRow extends Company {
  Incorporator?: string
  UnifiedSocialCreditCode?: string
  Industry?: Partial<Named>
}

export interface ProcessRow extends Process {
  /** The kind of application; processes for contracts, invoices and visas have none. */
  TemplateConfigId: string | null
  IsUse: boolean
  Remark: string
  CreatePerson: { LocationName: string }
  CreateDate: string
}

export interface ProjectRow {
  AffairId: string
  ProjectName: string
  Manager?: { LocationName: string }
  AffPercent: number
  PlanDate?: { StartDate?: string; EndDate?: string }
}

export interface NoticeClass {
  GroupNoticeClassifyId: string
  ClassifyName: string
}
