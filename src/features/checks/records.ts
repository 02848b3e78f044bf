import type { AddedFine, Award, AwardDraft, AwardRow, CheckedResult, SavedAward } from './awards'
import type { ExplainedItems, ExplainedTemplate } from './explanations'
import type { PlanChoice, PlanDraft, PlanRow, PlanToRead } from './plans'
import type { StoredResultPage, StoredResultRow } from './rectifications'
import type { CheckCounts } from './statistics'
import type { LockAnswer } from './useEditLock'
import type { Paging } from '@/components/lists/usePagedList'
import type { ServerNode } from '@/core/treeTranslator'
import type { Named } from '@/core/records'
import type { Assignment } from '@/components/findings/assignment'
import type { Step } from '@/components/findings/finding'
import type { Department, PersonReference, Place, Project } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'
import type { StoredFile } from '@/core/tempFile'

/** What a check is for, as plans and reports name it. */
export interface CheckNature {
  SecCheckPropId: string
  Name: string
}

/** What plans and reports tell alike: what is checked when, by whom and on whose order. */
export interface CheckHead {
  SecCheckProps: CheckNature[]
  StartDate?: string | null
  EndDate?: string | null
  CheckPersons: PersonReference[]
  CheckGroups: Department[]
  Project?: Project | null
  EntrustName?: string | null
}

/** What is to be looked at: typed, or made of items of a template. */
export interface ItemText {
  /** Of several template items, a numbered line each. */
  SecCheckItemName: string
  TemplateId?: string | null
  ParentTemplateItemId?: string | null
  TemplateItemIds?: string[] | null
}

export interface PlanItem extends ItemText {
  SecCheckItemPlanId?: string
  PeerSort: number
}

/** One thing that a check looked at. */
export interface CheckItem extends ItemText {
  /** The server gives it with the first save. */
  SecCheckItemId?: string
  /** The item of the plan that it came from: its text is fixed. */
  PlanItemId?: string | null
  /** Its place in the report. */
  PeerSort: number
  Results: CheckResult[]
}

/** What was found there, and what follows from it. */
export interface CheckResult extends Assignment {
  SecCheckItemResultId?: string
  Result: string
  /** One of `checkStatuses`. */
  CheckStatus: number
  /** What was warned of, or what has to be put right. */
  StatusRemark?: string | null
  GroupArea?: Partial<Named> | null
  Files: FileRecord[]
  /** Voice notes; their `Attributes` name how many seconds they last. */
  Records: StoredFile[]
}

/** A report as its editor has it, without its items, which come some at a time. */
export interface CheckReport extends CheckHead {
  /** The server gives it with the first save. */
  SecCheckId?: string
  SecCheckPlanId?: string | null
  SecCheckPlanName?: string | null
  /** Who was checked; without an id the name was typed. */
  ByCheck: string
  ByCheckId?: string | null
  EntrustId?: string | null
  Location?: Partial<Place> | null
  CopyTos: PersonReference[]
  CreatePerson?: Partial<PersonReference> | null
  CanSubmit?: boolean
}

/** What a save answers. */
export interface SavedReport {
  SecCheckId: string
  SecCheckNo: string
  CreateDate: string
  /** 0 is a draft. */
  DataStatus: number
  CheckStatus: number
  CheckItemCount: number
  CanEdit: boolean
  /** The ids of all that is new, the report among it, by the names under which it was sent. */
  ClientIds: { ClientId: string; Id: string }[]
}

/** A report, as lists have it. */
export interface CheckReportRow extends Omit<SavedReport, 'ClientIds'> {
  /** Its natures. */
  SecCheckName: string
  PlanName?: string | null
  ByCheck: string
  CreatePerson?: Partial<PersonReference> | null
}

/** A report for reading: who and what it names are texts. */
export interface ReportToRead {
  SecCheckNo: string
  DataStatus: number
  CheckStatus: number
  SecCheckProps: string
  StartDate: string
  EndDate: string
  CheckPersons: string
  CheckGroups: string
  ByCheck: string
  ByCheckId?: string | null
  Project?: Project | null
  EntrustName?: string | null
  Location?: Partial<Place> | null
  CopyTos: string
  CreatePerson: string
  /** The user may correct the place. */
  CanLocation: boolean
}

export interface ItemToRead extends ItemText {
  PeerSort: number
  Results: ResultToRead[]
}

export interface ResultToRead extends Omit<CheckResult, 'RectManager' | 'ReChecker' | 'Records'> {
  RectManager?: string | null
  ReChecker?: string | null
  RectOrCheckItems?: Step[] | null
}

/** What the user has to do. */
export interface Waiting {
  UnRectCount: number
  UnReCheckCount: number
  /** Today, as the server writes it. */
  Date: string
}

export type Totals = Record<'Plan' | 'Create' | 'UnSubmit' | 'UnRect' | 'ComplatedRpt', number>

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/RewardAndPunish/AddRewardAndPunishAddt': AddedFine
    '/and/RewardAndPunish/AddRewardAndPunishCopyTo': PersonReference[] | null
    '/and/RewardAndPunish/GeRewardAndPunishEditDetail': AwardDraft
    '/and/RewardAndPunish/GetRewardAndPunishDetail': Award
    '/and/RewardAndPunish/GetRewardAndPunishs': Paging<AwardRow>
    '/and/RewardAndPunish/GetSelectSecCheckItemResult': Paging<CheckedResult>
    '/and/RewardAndPunish/HasPermAddRewardAndPunish': boolean
    '/and/RewardAndPunish/SaveRewardAndPunish': SavedAward
    '/and/SecCheck/AddRect': Step
    '/and/SecCheck/AddSecCheckCopyTo': PersonReference[] | null
    '/and/SecCheck/CanByCheckSignatured': boolean
    '/and/SecCheck/GetByCheckType': number
    '/and/SecCheck/GetCount': Totals
    '/and/SecCheck/GetRectCount': Waiting
    '/and/SecCheck/GetSecCheckDetail': CheckReport
    '/and/SecCheck/GetSecCheckItemPlans': PlanItem[]
    '/and/SecCheck/GetSecCheckItemRectDetail': StoredResultPage
    '/and/SecCheck/GetSecCheckItemRects': Paging<StoredResultRow>
    '/and/SecCheck/GetSecCheckItems': CheckItem[]
    '/and/SecCheck/GetSecCheckPlanDetail': PlanToRead
    '/and/SecCheck/GetSecCheckPlanEditDetail': Omit<PlanDraft, 'SMSRemind'>
    '/and/SecCheck/GetSecCheckPlans': Paging<PlanRow>
    '/and/SecCheck/GetSecCheckPropTree': ServerNode[]
    '/and/SecCheck/GetSecCheckRptDetail': ReportToRead
    '/and/SecCheck/GetSecCheckRptItems': ItemToRead[]
    '/and/SecCheck/GetSecCheckStastistic': Partial<CheckCounts>
    '/and/SecCheck/GetSecChecks': Paging<CheckReportRow>
    '/and/SecCheck/GetSelectSecCheckPlans': PlanChoice[]
    '/and/SecCheck/GetTemplateFilePdfPreview': string
    '/and/SecCheck/GetTemplateItemTree': ServerNode[]
    '/and/SecCheck/GetTemplateItemsRemark': ExplainedItems
    '/and/SecCheck/GetTemplateTree': ServerNode[]
    '/and/SecCheck/GetTemplateTreeRemark': ExplainedTemplate
    '/and/SecCheck/HasPermAddPlan': boolean
    '/and/SecCheck/HasPermAddSecCheck': boolean
    '/and/SecCheck/ReCheckRect': Step
    '/and/SecCheck/SaveSecCheck': SavedReport
    '/and/SecCheck/SaveSecCheckPlan': PlanRow
    '/uni/EditLock/Lock': LockAnswer
  }
}
