import type { PersonReference } from '@/components/forms/pick'
import { ApplyStatus, ApproveStatus } from '@/core/enums'
import type { ApplyApprove } from '@/features/approvals/records'
import { DROPPED } from '@/features/approvals/status'
import type { FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, persons, reference } from '../lib/persons'
import { idOf } from '../lib/store'

/*
 * The way of an application through its approvers. Each move adds to its history, which the app shows from top to bottom;
 * `date` is when it happened, so that sample applications get their past by the same rules.
 */

export interface Step extends ApplyApprove {
  Files: FileRecord[]
}

export interface Course {
  ApplyNo: string
  CreatePerson: PersonReference
  ApplyStatus: number
  /** An approver sent it back. */
  isReturned: boolean
  /** One after the other, or all `together`. In the free process each may name the next. */
  process: { TemplateName: string; Approvers: PersonReference[]; together?: boolean; free?: boolean }
  steps: Step[]
}

const { Waiting, Processing, Agreed, Rejected, Canceled } = ApproveStatus

/** The applicant's own lines of the history, as the app names them. */
const own = { submitted: 1, withdrawn: 2, revising: 3, resubmitted: 4, canceled: 5, completed: 6, ended: 7 }

export const isOpen = ({ DataStatus, IsApply }: Step) => !IsApply && DataStatus === Processing

/** Whether a person may decide a step, be it in another's place. */
export const decides = (PersonnelId: string, { Approver, Agent }: Step) =>
  [Approver, Agent].some((person) => person?.PersonnelId === PersonnelId)

function add({ ApplyNo, steps }: Course, step: Omit<Step, 'ApproveId' | 'Files'>) {
  steps.push({ ...step, ApproveId: idOf('approve' + ApplyNo, steps.length + 1), Files: [] })
}

const note = (course: Course, DataStatus: number, ModifyDate: string) =>
  add(course, { IsApply: true, DataStatus, Approver: course.CreatePerson, Step: 0, ModifyDate })

export function submit(group: Group, course: Course, date: string) {
  const { steps, process } = course
  const last = steps.at(-1)
  if (last) Object.assign(last, { DataStatus: own.resubmitted, ModifyDate: date })
  else note(course, own.submitted, date)
  for (const [place, Approver] of process.Approvers.entries())
    add(course, { Approver, Step: process.together ? 1 : place + 1, DataStatus: Waiting })
  Object.assign(course, { ApplyStatus: ApplyStatus.Approving, isReturned: false })
  goOn(group, course, date)
}

/** Hands it to whoever comes next; nobody does after the last. */
function goOn(group: Group, course: Course, date: string) {
  const waiting = course.steps.filter(({ IsApply, DataStatus }) => !IsApply && DataStatus === Waiting)
  for (const step of waiting) {
    if (step.Step !== waiting[0]!.Step) continue
    // for whoever has left the company, its administrator decides
    const hasLeft = !persons(group).find(step.Approver!.PersonnelId)
    Object.assign(step, {
      DataStatus: Processing,
      ModifyDate: date,
      ...(hasLeft && { Agent: reference(holder(group, 'admin')) }),
    })
  }
  if (waiting.length) return
  course.ApplyStatus = ApplyStatus.Agreed
  note(course, own.completed, date)
}

interface Decision {
  agreed: boolean
  by: string
  Opinion?: string
  Files?: FileRecord[]
  /** Whom an approver of the free process names. */
  next?: PersonReference
}

export function decide(
  group: Group,
  course: Course,
  step: Step,
  { agreed, by, next, ...sent }: Decision,
  date: string,
) {
  const IsAgency = step.Agent?.PersonnelId === by
  Object.assign(step, { ...sent, DataStatus: agreed ? Agreed : Rejected, IsAgency, ModifyDate: date })
  if (!agreed) return giveBack(course, DROPPED, date, true)
  if (next) add(course, { Approver: next, Step: step.Step + 1, DataStatus: Waiting })
  if (!course.steps.some(isOpen)) goOn(group, course, date)
}

export function withdraw(course: Course, date: string) {
  note(course, own.withdrawn, date)
  giveBack(course, Canceled, date)
}

/** The applicant has it again; `open` is what becomes of the steps that were under way. */
function giveBack(course: Course, open: number, date: string, isReturned = false) {
  for (const step of course.steps) {
    if (isOpen(step)) Object.assign(step, { DataStatus: open, ModifyDate: date })
    else if (!step.IsApply && step.DataStatus === Waiting) step.DataStatus = DROPPED
  }
  Object.assign(course, { ApplyStatus: ApplyStatus.WaitSubmit, isReturned })
  note(course, own.revising, date)
}

export function cancel(course: Course, date: string) {
  Object.assign(course.steps.at(-1)!, { DataStatus: own.canceled, ModifyDate: date })
  course.ApplyStatus = ApplyStatus.Canceled
  note(course, own.ended, date)
}
