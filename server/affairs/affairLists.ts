/*
 * Finds affairs for lists, counts, to-dos and acceptance. A range says how the person has to be
 * related to an affair; `findAffairs` joins it with the other criteria of a query, then `toRow`
 * shapes the result or `tally` counts it. The state of an affair is worked out by `statusOf` at
 * the time of asking, as a bit, so one number can ask for several states. Loading this module also
 * enters the affairs among the to-dos.
 */
import { AffStatus } from '@/core/enums'
import { AffairRange, type AffairQuery } from '@/features/affairs/query'
import type { AffairCounts, AffairRow, CheckHistoryItem } from '@/features/affairs/records'
import type { AffairCounts as HomeCounts, ToDo } from '@/features/home/records'
import { hosts } from '../lib/activity'
import { endpoints, refuse, type Call } from '../lib/api'
import { subordinates, type Person } from '../lib/persons'
import { contains, dateTime, inPeriod, paged } from '../lib/store'
import { toDos } from '../lib/toDos'
import { affairs, isOpen, isVisible, rightsOf, roles, type Affair } from './affairRecords'
import { statusOf } from './affairTiming'

/** How much of the work is done; what no amount was planned of is done or is not. */
export const percentOf = ({ Workload: { Total, Complated }, ActDate }: Pick<Affair, 'Workload' | 'ActDate'>) =>
  Total ? Math.min(100, Math.round((Complated / Total) * 100)) : ActDate.EndDate ? 100 : 0

/** An affair as lists show it to the caller. */
export function toRow({ group, person }: Call, affair: Affair): AffairRow {
  // Some fields depend on the caller or on other records. The percentage is rounded and capped: 3
  // done of 8 give 38, and 9 of 8 give 100. The checker is left out where no acceptance is needed,
  // and the project name is empty where no project is found.
  const { AffairId, AffName, Remark, WaitCheck, MarkGrade, Workload, PlanDate, CreateDate, CreatePerson } = affair
  return {
    AffairId,
    AffName,
    Remark,
    DataStatus: statusOf(affair),
    WaitCheck,
    MarkGrade,
    AffPercent: percentOf(affair),
    Workload,
    PlanDate,
    CreateDate,
    CreatePerson,
    Manager: affair.Manager,
    Checker: affair.NeedCheck ? affair.Checker : null,
    ProjectName: hosts.projects?.(group, affair.ProjectId)?.AffName ?? '',
    OptionPerm: rightsOf(person, affair),
  }
}

/** Whose affairs a list has, seen from a person with those `below`. */
const ranges: Record<string, (person: Person, affair: Affair, below: Set<string>) => boolean> = {
  [AffairRange.Managed]: roles.manages,
  [AffairRange.Assigned]: roles.assigned,
  [AffairRange.Participated]: roles.takesPart,
  [AffairRange.Copied]: roles.hasCopy,
  // The only range that needs `below`; it looks at who manages the affair, not at who takes part.
  [AffairRange.Subordinates]: (_, { Manager }, below) => below.has(Manager.PersonnelId),
  [AffairRange.Other]: roles.accepts,
  /** Those that the person still has to work on. */
  [AffairRange.Urgent]: (person, affair) =>
    affair.MarkGrade > 0 && isOpen(affair) && (roles.manages(person, affair) || roles.takesPart(person, affair)),
  [AffairRange.Statistics]: isVisible,
}

export function findAffairs(call: Call, query: AffairQuery) {
  const inRange = ranges[query.Range]
  // The range comes from the request, so it may be one that the table lacks.
  if (!inRange) throw refuse('没有这样的事务列表！')
  const { DataStatus, ProjectId, MarkGrade, LabelId, Keywords, PersonnelId } = query
  const { group, person } = call
  // This and the time are taken once, before the filter, so that all affairs are judged by the
  // same moment and the subordinates are not gathered again for each.
  const below = subordinates(group, person)
  const now = dateTime()
  // All criteria must hold, and one that is not given lets everything pass. DataStatus is a mask:
  // Underway | Deferred accepts either. MarkGrade is compared with null because 0 is a grade that
  // can be asked for. PersonnelId means the manager, while the keywords are sought in the name of
  // the affair and of its creator.
  return affairs(group).all.filter(
    (affair) =>
      inRange(person, affair, below) &&
      (!DataStatus || DataStatus & statusOf(affair, now)) &&
      inPeriod(query, affair.PlanDate.StartDate, affair.PlanDate.EndDate) &&
      (!ProjectId || affair.ProjectId === ProjectId) &&
      (MarkGrade == null || affair.MarkGrade === MarkGrade) &&
      (!LabelId || affair.Labels.some((label) => label.LabelId === LabelId)) &&
      (!PersonnelId || affair.Manager.PersonnelId === PersonnelId) &&
      contains(Keywords, affair.AffName, affair.CreatePerson.LocationName),
  )
}

/** How many of them stand in one of these states, and are that urgent. */
export function tally(found: Affair[]) {
  // States are worked out once, and the returned function only counts them, as its callers ask for
  // up to eight numbers. Without a grade it counts all grades; grade 0 counts only those with 0.
  const now = dateTime()
  const states = found.map((affair) => ({ status: statusOf(affair, now), grade: affair.MarkGrade }))
  return (bits: number, grade?: number) =>
    states.filter((state) => state.status & bits && (grade === undefined || state.grade === grade)).length
}

const { Underway, Deferred, Completed, DeferredCompleted } = AffStatus

/**
 * Both conditions matter: a person may be the one to accept an affair long before it is handed in.
 */
const toAccept = ({ group, person }: Call) =>
  affairs(group).all.filter((affair) => affair.WaitCheck && roles.accepts(person, affair))

toDos.affairs = (call) => {
  // The filter has made a new array, so sorting leaves the table in its order. The affair whose
  // planned end is nearest, or longest past, comes first.
  const own = findAffairs(call, { Range: AffairRange.Managed, DataStatus: Underway | Deferred })
    .filter(isOpen)
    .sort((one, other) => one.PlanDate.EndDate.localeCompare(other.PlanDate.EndDate))
  const show = (ToDoType: number, { AffairId, AffName, Remark, Manager, Participants }: Affair): ToDo => ({
    ToDoType,
    AffairId,
    AffName,
    Remark,
    OtherData: {
      ManagerName: Manager.LocationName,
      todo_join: Participants.map(({ LocationName }) => LocationName).join('，'),
    },
  })
  // Type 1 is work to accept and type 0 the person's own; what others wait for stands first.
  return [...toAccept(call).map((affair) => show(1, affair)), ...own.map((affair) => show(0, affair))]
}

/**
 * For 'Manager' the keys are Manager, ManagerUnderway, ManagerCompleted and ManagerDeferred. The
 * first counts all that were found, whatever their state, and Completed includes those completed
 * late. Computed keys lose their names in the type, hence the cast.
 */
function countRole<Role extends string>(call: Call, role: Role, Range: number) {
  const found = findAffairs(call, { Range })
  const count = tally(found)
  return {
    [role]: found.length,
    [`${role}Underway`]: count(Underway),
    [`${role}Completed`]: count(Completed | DeferredCompleted),
    [`${role}Deferred`]: count(Deferred),
  } as Record<Role | `${Role}${'Underway' | 'Completed' | 'Deferred'}`, number>
}

/** An affair as it was handed in, once for each time. */
const submissions = ({ group, person }: Call) =>
  affairs(group)
    .all.flatMap((affair) => affair.submissions.map((submission) => ({ affair, submission })))
    .filter(({ submission }) => submission.Checker.PersonnelId === person.PersonnelId)
    .sort((one, other) => other.submission.SubmitDate.localeCompare(one.submission.SubmitDate))

export default endpoints('/uni/Affair/AffItem/', {
  GetAffairs: (call) => paged(findAffairs(call, call.json('QueryJson')), call.params, (affair) => toRow(call, affair)),

  // The numbers overlap and are not to be added up: an urgent affair that the person manages
  // counts under both Manager and Urgency.
  GetMyAffCount: (call): AffairCounts & HomeCounts => ({
    ...countRole(call, 'Manager', AffairRange.Managed),
    ...countRole(call, 'Participant', AffairRange.Participated),
    ...countRole(call, 'CopyTo', AffairRange.Copied),
    Initiator: findAffairs(call, { Range: AffairRange.Assigned }).length,
    Urgency: findAffairs(call, { Range: AffairRange.Urgent }).length,
    WaitCheck: toAccept(call).length,
  }),
  GetAffairCout(call) {
    // The range stands after the parameters, so a caller cannot choose another one here.
    const count = tally(findAffairs(call, { ...call.params, Range: AffairRange.Statistics }))
    return {
      UnderwayMarkGrade0: count(Underway, 0),
      UnderwayMarkGrade1: count(Underway, 1),
      UnderwayMarkGrade2: count(Underway, 2),
      DeferredMarkGrade0: count(Deferred, 0),
      DeferredMarkGrade1: count(Deferred, 1),
      DeferredMarkGrade2: count(Deferred, 2),
      Completed: count(Completed),
      DeferredCompleted: count(DeferredCompleted),
    }
  },

  GetWaitChecks: (call) =>
    toAccept(call)
      .filter(({ AffairId }) => !call.params.AffairId || AffairId === call.params.AffairId)
      .map((affair) => toRow(call, affair)),
  GetCheckHistorys(call) {
    // One entry for each time of handing in, so an affair that was rejected and handed in again
    // appears twice. One that still waits is among them.
    const found = submissions(call).filter(({ affair: { AffName, Manager } }) =>
      contains(call.params.Keywords, AffName, Manager.LocationName),
    )
    // The submission is spread last: its checker replaces the one in the row, which may since have
    // changed or be null.
    return paged(found, call.params, ({ affair, submission }): CheckHistoryItem => ({
      ...toRow(call, affair),
      ...submission,
    }))
  },
})
