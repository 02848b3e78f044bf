/*
 * Keeps the applications of each group and answers who may see one, who has to decide on it and
 * how it looks in lists and in detail. The small predicates on a person's id are the base: reading
 * rights, rows and handovers are put together from them and from the steps. A detail is a row with
 * the form, the handover and the permissions of the caller added, so a change to `toRow` shows in
 * both. Loading this also registers the applications as hosts, by which the shared activity code
 * finds their people and reading rights.
 */
import type { PersonReference } from '@/components/forms/pick'
import { AffStatus, ApplyStatus, ApproveStatus } from '@/core/enums'
import type { Apply, ApplyRow, Decidable } from '@/features/approvals/records'
import { hosts, ownFiles, type Activity } from '../lib/activity'
import { refuse, type Call } from '../lib/api'
import { persons } from '../lib/persons'
import { table } from '../lib/store'
import { sampleApplications } from './applicationSamples'
import { decides, isOpen, type Course } from './course'
import { readValues, templateOf } from './templates'

/**
 * The course holds what moves an application on; added here is what the applicant filled in and
 * who is informed.
 */
export interface Application extends Course {
  AffName: string
  CreateDate: string
  TemplateConfigId: string
  /** Of the form, by field. */
  values: Record<string, string>
  /**
   * Empty where the application belongs to no project.
   */
  ProjectId: string
  CopyTos: PersonReference[]
  /** Who has a copy and has not looked at it yet. */
  unseen: Set<string>
  /** Gives a sample its past. */
  begin?: (activity: Activity) => void
}

export type StoredApplication = Application & { AffairId: string }

/**
 * The samples are the first content of the table; applications that are sent later are added to
 * the same one.
 */
export const applications = table('AffairId', sampleApplications, 'application')

export const isOwn = (id: string, { CreatePerson }: Application) => CreatePerson.PersonnelId === id
export const hasCopy = (id: string, { CopyTos }: Application) => CopyTos.some(({ PersonnelId }) => PersonnelId === id)

/** The latest step that has reached a person. */
export const stepOf = (id: string, { steps }: Application) =>
  steps.findLast(
    (step) => !step.IsApply && decides(id, step) && step.DataStatus > ApproveStatus.Waiting && step.DataStatus <= 4,
  )

/**
 * Narrower than `stepOf`: a step that its approver has already decided is still found there, but
 * no longer counts here.
 */
export const waitsFor = (id: string, { steps }: Application) => steps.some((step) => isOpen(step) && decides(id, step))

/** An application that the caller has to do with. */
export function openApplication({ group, person: { PersonnelId } }: Call, id?: string) {
  // Checks only the right to read. Whether the caller may change something, and whether the state
  // allows it, is for the calling endpoint to check.
  const application = applications(group).get(id)
  if (!mayRead(PersonnelId, application)) throw refuse('您无权查看该申请！')
  return application
}

/**
 * Steps count whatever their state, so approvers can read an application before their turn and
 * after their decision.
 */
const mayRead = (id: string, application: Application) =>
  isOwn(id, application) || hasCopy(id, application) || application.steps.some((step) => decides(id, step))

hosts.approvals = (group, id) => {
  const application = applications(group).find(id)
  // An id that belongs to no application gives no host, instead of a refusal.
  if (!application) return
  const { AffName, CreatePerson, CopyTos, process, begin } = application
  return {
    kind: '申请',
    AffName,
    people: [CreatePerson, ...process.Approvers, ...CopyTos].map(({ PersonnelId }) => PersonnelId),
    // Bound to this application, so that the caller needs to hand over only the person.
    mayRead: ({ PersonnelId }) => mayRead(PersonnelId, application),
    begin,
  }
}

/**
 * Leaves out empty places, so that no stray separators appear; nobody at all gives an empty text.
 */
const joined = (people: (PersonReference | null | undefined)[]) =>
  people.flatMap((person) => person?.LocationName ?? []).join('、')

/** An application as lists have it. */
export function toRow({ person }: Pick<Call, 'person'>, application: StoredApplication): ApplyRow {
  // The row depends on who asks: ApproveStatus is that of the caller's own latest step, and
  // undefined for those without one.
  const { AffairId, AffName, CreatePerson, TemplateConfigId, process, ApplyStatus, isReturned, steps } = application
  const template = templateOf(TemplateConfigId)
  // Several steps are open at once where people decide together, and all their approvers are
  // named.
  const open = steps.filter(isOpen)
  // The waiting time counts from the last change of the first open step: changed at 09:00 and seen
  // at 10:30, it gives 1.5 hours. Without an open step it stays undefined.
  const since = open[0]?.ModifyDate
  return {
    AffairId,
    AffName,
    CreatePerson,
    OtherData: {
      TemplateConfigId,
      TemplateConfigName: template.TemplateName,
      TemplateName: process.TemplateName,
      ApplyRemark: readValues(template, application.values).slice(0, 4).join('\n'),
      ApplyStatus,
      ApproveStatus: stepOf(person.PersonnelId, application)?.DataStatus,
      IsReturned: isReturned ? '1' : '0',
      ApproverName: joined(open.map(({ Approver }) => Approver)),
      CurrApproveWaitHour: since ? (Date.now() - Date.parse(since)) / 3_600_000 : undefined,
    },
  }
}

/** Whom a decision of the caller leads to; nothing where there is none to take. */
export function handoverOf({ group, person }: Call, application: Application): Decidable['OtherData'] {
  const { steps, process, CreatePerson } = application
  const step = steps.find((step) => isOpen(step) && decides(person.PersonnelId, step))
  if (!step) return {}
  // Comparing Step passes over those who decide together with the caller, as they share a place in
  // the order. Nobody follows the last step, and the fields of the next approver are then empty.
  const next = steps.find((other) => other.DataStatus === ApproveStatus.Waiting && other.Step > step.Step)?.Approver
  // Job and phone are looked up now, while the names come from the references kept in the
  // application. The name of somebody no longer found thus stays, with job and phone empty.
  const applicant = persons(group).find(CreatePerson.PersonnelId)
  const approver = persons(group).find(next?.PersonnelId)
  return {
    ApplyApproveId: step.ApproveId,
    NextApprove: next?.PersonnelId ?? '',
    NextApproveName: next?.LocationName ?? '',
    NextApproveJob: approver?.Job ?? '',
    NextApprovePhone: approver?.Phone ?? '',
    CanChangeNextApprove: process.free ? 1 : 0,
    ApplyPersonName: CreatePerson.LocationName,
    ApplyPersonJob: applicant?.Job ?? '',
    ApplyPersonPhone: applicant?.Phone ?? '',
  }
}

const { WaitSubmit, Approving, Agreed, Canceled } = ApplyStatus
/**
 * A status that is not listed here, such as waiting for submission, is shown as underway.
 */
const states: Record<number, number> = { [Agreed]: AffStatus.Completed, [Canceled]: AffStatus.Canceled }

/** Who opens it to decide on it is shown that; its applicant is its applicant also where both are one. */
export function toDetail(call: Call, application: StoredApplication, decidesOn: boolean): Apply {
  const { group, person } = call
  const { AffairId, ApplyStatus, ProjectId, CopyTos } = application
  const row = toRow(call, application)
  const own = isOwn(person.PersonnelId, application)
  // Without `decidesOn` applicants get no handover, even where they are also the approver, and so
  // see the buttons of an applicant only.
  const handover = own && !decidesOn ? {} : handoverOf(call, application)
  // The id of a step is there only if the caller has an open one, so it doubles as the permission.
  const mayDecide = !!handover.ApplyApproveId
  // Holds after a refusal or a withdrawal too, as both lead back to this status; the applicant can
  // then edit, submit or cancel.
  const waits = own && ApplyStatus === WaitSubmit
  // The order of the spreads matters: values of the form come first, so a field that is named like
  // one of the fixed entries cannot replace it.
  return {
    ...row,
    DataStatus: states[ApplyStatus] ?? AffStatus.Underway,
    SharePersonnels: CopyTos,
    OptionPerm: {
      OtherData: waits,
      Edit: waits,
      Approve: waits || mayDecide,
      Cancel: waits,
      Withdraw: own && ApplyStatus === Approving,
      Allographer: mayDecide,
    },
    OtherData: {
      ...application.values,
      ...row.OtherData,
      // only lists have it
      ApproveStatus: undefined,
      ...handover,
      ApplyNo: application.ApplyNo,
      ApplyDate: application.CreateDate,
      ProjectName: hosts.projects?.(group, ProjectId)?.AffName ?? '',
    },
    Files: ownFiles(group, AffairId).map((file) => ({ ...file, FromModule: 0 })),
  }
}
