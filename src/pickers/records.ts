import type { Company } from '@/components/forms/pick'

/* What the pickers read, as the servers send it. */

/** A company may have been entered with its name alone. */
export interface CompanyRow extends Company {
  Incorporator?: string
  UnifiedSocialCreditCode?: string
  Industry?: { Id?: string; Name?: string }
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
