import type { Operation } from './operations'
import type { AffairStatistics } from './rings'
import type { Paging } from '@/components/lists/usePagedList'
import type { Chat, ProgressLog } from '@/components/record/activity'
import type { Period } from '@/core/records'
import { urgencyBadge } from '@/components/display/affairBadge'
import { toMinutes } from '@/components/forms/orderDates'
import type { Label, PersonReference, Place } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'
import type { Reply } from '@/core/http/types'
import { utility } from '@/core/utility'
import { getDelay, type Delay } from './delay'

/*
 * The records of affairs as the server sends them. Dates are texts, down to the second or less; one that is not set is
 * empty or null.
 */

/** What the user may do with an affair. */
export interface AffairRights {
  Edit?: boolean
  AddChild?: boolean
  Feedback?: boolean
  Complate?: boolean
  /** To accept or reject it. */
  Check?: boolean
}

export interface Workload {
  /** Null where no amount was planned. */
  Total: number | null
  /** What is done so far. */
  Complated: number
  /** "%" makes the total the most that can be done. */
  Unit: string
}

/** An affair as lists have it. */
export interface AffairRow {
  AffairId: string
  AffName: string
  Remark: string
  /** One of `AffStatus`. */
  DataStatus: number
  /** The work is done and waits to be accepted. */
  WaitCheck: boolean
  /** One of `AffMarkGrade`. */
  MarkGrade: number
  AffPercent: number
  Workload: Workload
  PlanDate: Period
  CreateDate: string
  /** Who assigned it, unless that person is gone. */
  CreatePerson?: PersonReference | null
  Manager?: PersonReference | null
  /** Only where somebody has to accept the work. */
  Checker?: PersonReference | null
  ProjectName?: string
  OptionPerm: AffairRights
}

/** An affair with all that its page shows. */
export interface Affair extends AffairRow {
  /** `Project2Task` when it belongs to a project, which then decides on its manager, dates and workload. */
  AffType: number
  ActDate: Period
  NeedCheck: boolean
  Participants: PersonReference[]
  CopyTos: PersonReference[]
  Labels: Label[]
  Location?: Place
  /** Empty when it is no part of another. */
  ParentId: string
  ParentName: string
  Childs: AffairRow[]
  ProjectId: string
  Files: FileRecord[]
  ViewCount: number
  Delay: Delay | null
}

/** One time that an affair was handed in to be accepted. */
export interface CheckHistoryItem extends AffairRow {
  ActDate: Period
  Submitor: PersonReference
  SubmitDate: string
  Checker: PersonReference
  /** 1 passed, 2 not passed; any other value: not decided. */
  CheckStatus: number
  CheckDate: string
  Opinion: string
}

/** Who takes part in an affair or has a copy of it. */
export interface AffairPerson {
  LocationName: string
  Phone?: string
  Email?: string
  Job?: string
}

/** The user's affairs by role, each role also by status. */
export type AffairCounts = Record<
  | 'Manager'
  | 'Initiator'
  | 'Participant'
  | 'CopyTo'
  | 'WaitCheck'
  | 'Urgency'
  | `${'Manager' | 'Participant' | 'CopyTo'}${'Underway' | 'Completed' | 'Deferred'}`,
  number
>

/** An affair as its page takes it over: with dates down to the minute, as the forms write them. */
export const readAffair = (affair: Affair): Affair => ({
  ...affair,
  PlanDate: toMinutes(affair.PlanDate),
  ActDate: toMinutes(affair.ActDate),
  CreateDate: utility.dateMinutes(affair.CreateDate),
})

/** The day of a date, where there is one. */
export const dayOf = (date?: string | null) => date?.slice(0, 10) ?? ''

const names = (persons?: PersonReference[]) => (persons ?? []).map(({ LocationName }) => LocationName).join(',')

/** An affair's fields as they read; they travel with it between its page and the editor. */
export const textsOf = (affair: Partial<Affair>) => ({
  ParticipantNames: names(affair.Participants),
  CopyToNames: names(affair.CopyTos),
  LabelNames: (affair.Labels ?? []).map(({ LabelName }) => LabelName).join(','),
  MarkGradeText: urgencyBadge(affair.MarkGrade)?.text ?? '',
  ProjectName: affair.ProjectName ?? '',
  Delay: getDelay(affair.Delay),
})

/** Takes the user's rights in an affair away where the server says that there are none, as after somebody else took it over. */
export function dropRights(affair: AffairRow | undefined, failure: Reply): never {
  if (affair && /无权|权限/.test(failure.data?.message ?? '')) affair.OptionPerm = {}
  throw failure
}

/** Whether that much done is more than there is to do. Only a percentage has such an end. */
export const isTooMuch = ({ Total, Unit }: Workload, done: number) =>
  // as decimals: 0.1 and 0.2 are 0.3, and not a little more
  Unit === '%' && Number(done.toFixed(6)) > (Total || 100)

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Affair/AffItem/AddAffair': AffairRow
    '/uni/Affair/AffItem/AddChat': Chat
    '/uni/Affair/AffItem/AddProFeedback': ProgressLog
    '/uni/Affair/AffItem/CheckPass': ProgressLog
    '/uni/Affair/AffItem/CheckReject': ProgressLog
    '/uni/Affair/AffItem/GetAffairCout': AffairStatistics
    '/uni/Affair/AffItem/GetAffairDetail': Affair
    '/uni/Affair/AffItem/GetAffairItem': AffairRow
    '/uni/Affair/AffItem/GetAffairLogs': Operation[]
    '/uni/Affair/AffItem/GetAffairs': Paging<AffairRow>
    '/uni/Affair/AffItem/GetCheckHistorys': Paging<CheckHistoryItem>
    '/uni/Affair/AffItem/GetComplateInfo': Workload
    '/uni/Affair/AffItem/GetMyAffCount': AffairCounts
    '/uni/Affair/AffItem/GetWaitChecks': AffairRow[]
    '/uni/Affair/AffItem/GetWorkload': Workload
    '/uni/Affair/AffItem/SubmitCheck': ProgressLog
    '/uni/Affair/AffPerson/GetAffPersons': AffairPerson[]
  }
}
