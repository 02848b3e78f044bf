import type { Paging } from '@/components/lists/usePagedList'
import type { PersonReference } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'

/* The records of applications as the server sends them. */

export interface ApplyCounts {
  /** Own applications on their way. */
  UnComplete: number
  /** Those that wait for the user's approval. */
  Approving: number
  /** A copy has come that the user has not seen. */
  HasNewCopy: boolean
}

/** What the user may do with an application. */
export interface ApplyRights {
  /** Change it. */
  OtherData?: boolean
  /** Decide on it, or as its applicant submit it. */
  Approve?: boolean
  Cancel?: boolean
  Withdraw?: boolean
  /** Name somebody who decides in the user's place. */
  Allographer?: boolean
  /** Delete the files that were uploaded to it. */
  Edit?: boolean
}

/** Whom an approver's consent leads to, and whom a refusal. */
interface Handover {
  /** The step that the user has to decide; missing where there is none. */
  ApplyApproveId?: string
  /** The next approver, where the process fixes one. */
  NextApprove?: string
  NextApproveName?: string
  NextApproveJob?: string
  NextApprovePhone?: string
  /** 1 where the user may name the next approver. */
  CanChangeNextApprove?: number | string
  ApplyPersonName?: string
  ApplyPersonJob?: string
  ApplyPersonPhone?: string
}

/** What lists know of an application's kind, process and state. */
interface ApplyFacts {
  TemplateConfigId: string
  TemplateConfigName: string
  /** The process. */
  TemplateName: string
  ApplyRemark: string
  /** One of `ApplyStatus`. */
  ApplyStatus: number
  /** How the user's own step stands, one of `ApproveStatus`. */
  ApproveStatus?: number
  /** "1" where an approver sent it back. */
  IsReturned?: string
  ApproverName?: string
  CurrApproveWaitHour?: number | string | null
}

/** An application as lists have it. */
export interface ApplyRow {
  AffairId: string
  AffName: string
  CreatePerson: PersonReference
  OtherData: ApplyFacts
}

/** An application with all that its page shows. Beside the facts stand the values of its form, by field. */
export interface Apply extends ApplyRow {
  /** One of `AffStatus`. */
  DataStatus: number
  SharePersonnels: PersonReference[]
  OptionPerm: ApplyRights
  OtherData: ApplyFacts & Handover & { ApplyNo: string; ApplyDate: string; ProjectName?: string }
  Files: (FileRecord & { /** 0: uploaded to the application itself. */ FromModule?: number })[]
}

/** What an approver decides on: the application, or what the home page knows of it. */
export interface Decidable {
  AffName?: string
  /** What it says, as the home page has it. */
  Remark?: string
  OtherData: Handover & { ApplyRemark?: string }
}

/** A line in the history of an application: what its applicant did, or what an approver has to decide. */
export interface ApplyApprove {
  ApproveId: string
  IsApply?: boolean
  DataStatus: number
  Approver?: PersonReference | null
  /** The delegate decided it. */
  IsAgency?: boolean
  /** Who may decide it in the approver's place. */
  Agent?: PersonReference | null
  Opinion?: string | null
  /** The level of approval. */
  Step: number
  ModifyDate?: string | null
  /** They come with a request of their own. */
  Files?: FileRecord[]
}

export interface ApproveFiles {
  /** The step. */
  Id: string
  Data: FileRecord[]
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Affair/AffApply/GetApplyApproves': ApplyApprove[]
    '/uni/Affair/AffApply/GetApplyDetail': Apply
    '/uni/Affair/AffApply/GetApplyNewCount': ApplyCounts
    '/uni/Affair/AffApply/GetApplys': Paging<ApplyRow>
    '/uni/Affair/AffApply/GetApproveFiles': ApproveFiles[]
    '/uni/Affair/AffPerson/SaveAffairPersonnels': Pick<Apply, 'SharePersonnels'>
  }
}
