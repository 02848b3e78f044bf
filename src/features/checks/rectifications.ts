import type { Finding, StoredFinding } from '@/components/findings/finding'
import type { CheckItem, CheckResult, ResultToRead } from './records'

/** A result that has to be put right, as its list has it. */
export interface StoredResultRow extends StoredFinding {
  SecCheckItemResultId: string
  SecCheckItemResultNo: string
  SecCheckItemName: string
  /** What has to be put right. */
  RectRemark: string
  RectManager: string
  RectEndDate?: string | null
  SecCheckNo: string
  ByCheck: string
}
export type ResultRow = StoredResultRow & Finding

/** The same with the check that it comes from, whose persons and departments are texts. */
export interface StoredResultPage {
  SecCheckItemResultNo: string
  SecCheckPropName: string
  StartDate: string
  EndDate: string
  CheckPersons: string
  CheckGroups: string
  ByCheck: string
  CopyTos: string
  CreatePerson: string
  CheckItem: StoredFinding &
    Pick<CheckItem, 'SecCheckItemName' | 'TemplateId' | 'TemplateItemIds'> &
    Omit<CheckResult, 'Records'> &
    Pick<ResultToRead, 'RectOrCheckItems'>
}
