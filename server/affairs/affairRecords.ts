import type { PersonReference } from '@/components/forms/pick'
import type { AffStatus } from '@/core/enums'
import type { Affair as AffairDetail, AffairRights, CheckHistoryItem } from '@/features/affairs/records'
import { hosts, type Activity } from '../lib/activity'
import { refuse, type Call } from '../lib/api'
import type { Group } from '../lib/organisation'
import { isManager, type Person } from '../lib/persons'
import { remindAll, reminderOf, sampleReminders } from '../lib/reminders'
import { table } from '../lib/store'
import { sampleAffairs } from './affairSamples'

/** One time that the work was handed in to be accepted. */
export type Submission = Pick<
  CheckHistoryItem,
  'Submitor' | 'SubmitDate' | 'Checker' | 'CheckStatus' | 'CheckDate' | 'Opinion' | 'ActDate'
>

/** What is kept of an affair; how it stands follows from its dates. The end is set as long as the work counts as done. */
export interface AffairFields extends Omit<
  AffairDetail,
  | 'AffairId'
  | 'DataStatus'
  | 'AffPercent'
  | 'OptionPerm'
  | 'AffType'
  | 'ParentName'
  | 'ProjectName'
  | 'Childs'
  | 'Files'
  | 'ViewCount'
  | 'Delay'
> {
  CreatePerson: PersonReference
  Manager: PersonReference
  Checker: PersonReference
  Halt?: typeof AffStatus.InThePause | typeof AffStatus.Canceled
  /** The latest first. */
  submissions: Submission[]
  /** Gives a sample its past. */
  begin?: (activity: Activity) => void
}

export const affairs = table('AffairId', sampleAffairs, 'affair')

export type Affair = AffairFields & { AffairId: string }

const is = (person: Person, ...references: PersonReference[]) =>
  references.some(({ PersonnelId }) => PersonnelId === person.PersonnelId)

/** What a person has to do with an affair. */
export const roles = {
  manages: (person: Person, { Manager }: Affair) => is(person, Manager),
  assigned: (person: Person, { CreatePerson }: Affair) => is(person, CreatePerson),
  takesPart: (person: Person, { Participants }: Affair) => is(person, ...Participants),
  hasCopy: (person: Person, { CopyTos }: Affair) => is(person, ...CopyTos),
  accepts: (person: Person, { NeedCheck, Checker }: Affair) => NeedCheck && is(person, Checker),
}

/** Whether there is still work to do. */
export const isOpen = ({ Halt, ActDate }: Affair) => !Halt && !ActDate.EndDate

/** Managers see all affairs, others those that they have to do with. */
export const isVisible = (person: Person, affair: Affair) =>
  isManager(person) || Object.values(roles).some((role) => role(person, affair))

/** Who sees an affair also sees the parts that it was split into. */
const mayRead = (group: Group, person: Person, affair: Affair): boolean =>
  isVisible(person, affair) || (!!affair.ParentId && mayRead(group, person, affairs(group).get(affair.ParentId)))

export function rightsOf(person: Person, affair: Affair): Required<AffairRights> {
  const open = isOpen(affair)
  const manages = roles.manages(person, affair)
  const mayEdit = open && (manages || roles.assigned(person, affair))
  return {
    Edit: mayEdit,
    AddChild: mayEdit,
    Feedback: open && (manages || roles.takesPart(person, affair)),
    Complate: open && manages,
    Check: affair.WaitCheck && roles.accepts(person, affair),
  }
}

export type Right = keyof AffairRights

/** An affair that the caller may look at, or do that with. */
export function openAffair(call: Call, id?: string, right?: Right) {
  const affair = affairs(call.group).get(id)
  if (!mayRead(call.group, call.person, affair)) throw refuse('您无权查看该事务！')
  if (right && !rightsOf(call.person, affair)[right]) throw refuse('您无权进行此操作，或事务的状态已改变！')
  return affair
}

/** The steps of an affair: of each a person has one line of reminders. */
const steps = { assigned: 1, progress: 2, submitted: 3, checked: 4 }

/** Reminds persons of what the caller did with an affair. */
export const tell = (call: Call, step: keyof typeof steps, affair: Affair, whom: PersonReference[], text: string) =>
  remindAll(call, whom, reminderOf([2, steps[step]], affair, call.person, text))

hosts.affairs = (group, id) => {
  const affair = affairs(group).find(id)
  if (!affair) return
  const { Manager, CreatePerson, Checker, NeedCheck, Participants, CopyTos } = affair
  const people = [Manager, CreatePerson, ...(NeedCheck ? [Checker] : []), ...Participants, ...CopyTos]
  return {
    kind: '事务',
    AffName: affair.AffName,
    people: people.map(({ PersonnelId }) => PersonnelId),
    mayRead: (person) => mayRead(group, person, affair),
    begin: affair.begin,
  }
}

sampleReminders.affairs = (group, person) => {
  const some = (
    step: [RemindType: number, SubFunc: number],
    text: string,
    from: (affair: Affair) => PersonReference,
    fits: (affair: Affair) => unknown,
  ) =>
    affairs(group)
      .all.filter((affair) => fits(affair) && !is(person, from(affair)) && (step[0] === 2 || affair.ProjectId))
      .slice(0, 2)
      .map((affair) => reminderOf(step, affair, from(affair), text))
  const creator = ({ CreatePerson }: Affair) => CreatePerson
  const manager = ({ Manager }: Affair) => Manager
  const isNew = (affair: Affair) => isOpen(affair) && roles.manages(person, affair)
  const isBegun = (affair: Affair) => affair.Workload.Complated && roles.assigned(person, affair)
  return [
    ...some([2, steps.assigned], '给您分派了事务', creator, isNew),
    ...some([2, steps.progress], '反馈了事务进度', manager, isBegun),
    ...some([2, steps.submitted], '提交了事务，请您验收', manager, (affair) => rightsOf(person, affair).Check),
    // the work of projects has steps of its own
    ...some([3, 3], '给您分派了项目任务', creator, isNew),
    ...some([3, 4], '反馈了项目任务的进度', manager, isBegun),
  ]
}
