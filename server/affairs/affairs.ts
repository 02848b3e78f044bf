/*
 * Answers the requests that create, show and change affairs and that list their persons. A sent
 * form passes through readForm, which refuses incomplete input before anything is stored.
 * createAffair then adds the record, notes it in the history, attaches the files and reminds the
 * people concerned. Requests for an existing affair go through openAffair first, which checks that
 * the caller may see it and, for a change, holds the right to it.
 */
import type { AffairDraft } from '@/components/forms/affairForm'
import { AffType } from '@/core/enums'
import type { Affair, AffairPerson } from '@/features/affairs/records'
import { addFiles, countView, noteOperation, ownFiles } from '../lib/activity'
import { endpoints, refuse, type Call } from '../lib/api'
import { allLabels } from '../lib/labels'
import { persons, reference } from '../lib/persons'
import { dateTime, periodToSeconds } from '../lib/store'
import { toRow } from './affairLists'
import { affairs, openAffair, tell, type AffairFields } from './affairRecords'
import { delayOf } from './affairTiming'

type PersonId = { PersonnelId: string }

/** An affair as the forms send it. */
interface AffairForm extends Partial<Omit<AffairDraft, 'Labels' | 'Participants' | 'CopyTos' | 'Workload'>> {
  AffName: string
  PlanDate: AffairDraft['PlanDate']
  /**
   * A sent Complated is kept for a new affair; an update puts the stored one in its place.
   */
  Workload?: AffairDraft['Workload'] & { Complated?: number }
  Participants?: PersonId[]
  CopyTos?: PersonId[]
  /** Ids. */
  Labels?: string[]
  Files?: { FileId: string }[]
}

/**
 * All required fields are checked before a person is looked up. It returns no ParentId, so an
 * update cannot move an affair under another one.
 */
function readForm({ group, person }: Call, form: AffairForm) {
  const { AffName, Manager, NeedCheck = false, Checker } = form
  if (!AffName) throw refuse('请输入事务名称')
  if (!Manager?.PersonnelId) throw refuse('请选择负责人')
  const PlanDate = readPlan(form.PlanDate)
  if (NeedCheck && !Checker?.PersonnelId) throw refuse('请选择验收人')
  // Resolves the id within the caller's group, so names come from the stored person and not from
  // the form.
  const find = ({ PersonnelId }: Partial<PersonId>) => reference(persons(group).get(PersonnelId))
  // Label ids that the group doesn't have are dropped silently. Checker is filled with the caller
  // where none is chosen; NeedCheck decides whether that person has any say.
  return {
    AffName,
    Remark: form.Remark ?? '',
    PlanDate,
    Workload: readWorkload(form.Workload),
    MarkGrade: Number(form.MarkGrade ?? 0),
    Manager: find(Manager),
    Participants: (form.Participants ?? []).map(find),
    CopyTos: (form.CopyTos ?? []).map(find),
    Labels: allLabels(group).filter(({ LabelId }) => form.Labels?.includes(LabelId)),
    Location: form.Location ?? { Location: '' },
    ProjectId: form.ProjectId ?? '',
    NeedCheck,
    Checker: Checker?.PersonnelId ? find(Checker) : reference(person),
  }
}

/** When work is planned for, which no form may leave open. */
export function readPlan(period?: Parameters<typeof periodToSeconds>[0]) {
  if (!period?.StartDate) throw refuse('请选择计划开始时间')
  if (!period.EndDate) throw refuse('请选择计划结束时间')
  return periodToSeconds(period)
}

/** Work without an amount is measured in percent, unless it has another unit. */
export function readWorkload(
  { Total, Complated = 0, Unit }: NonNullable<AffairForm['Workload']> = { Total: null, Unit: '' },
) {
  // An empty, null or numeric 0 total becomes null here, while the text "0" becomes 0; the return
  // below treats both alike.
  const total = Total ? Number(Total) : null
  // Written as a negation so that NaN is refused along with negative numbers.
  if (total !== null && !(total >= 0)) throw refuse('工作量格式不正确！')
  // "4" with "个" stays 4 个, and no total with "个" keeps null. No total with "" or "%" becomes 100
  // percent.
  return total || (Unit && Unit !== '%')
    ? { Total: total, Complated, Unit: Unit ?? '' }
    : { Total: 100, Complated, Unit: '%' }
}

/** An affair that the caller assigns. That of a project's work item has the item's id. */
export function createAffair(call: Call, form: AffairForm, AffairId?: string) {
  // Checks no rights on a parent; the caller has to do that beforehand, as AddAffair does.
  const affair = affairs(call.group).add({
    ...readForm(call, form),
    ActDate: { StartDate: '', EndDate: '' },
    CreateDate: dateTime(),
    CreatePerson: reference(call.person),
    ParentId: form.ParentId ?? '',
    WaitCheck: false,
    submissions: [],
  })
  // Must come before the history, files and reminders, which are all filed under the affair's id.
  if (AffairId) affair.AffairId = AffairId
  noteOperation(call, affair.AffairId, '新建事务')
  addFiles(call, affair.AffairId, form.Files)
  tell(call, 'assigned', affair, [affair.Manager], '给您分派了事务')
  tell(call, 'assigned', affair, affair.Participants, '邀请您参与事务')
  tell(call, 'assigned', affair, affair.CopyTos, '抄送给您事务')
  return affair
}

/** The fields of the form as the history names them. */
const titles: Partial<Record<keyof AffairFields, string>> = {
  AffName: '事务名称',
  Remark: '事务描述',
  PlanDate: '计划时间',
  ProjectId: '项目',
  Workload: '工作量',
  MarkGrade: '紧急程度',
  Manager: '负责人',
  Participants: '参与人',
  CopyTos: '转抄人',
  Labels: '标签',
  Location: '发生地',
  NeedCheck: '验收',
  Checker: '验收人',
}

export default [
  endpoints('/uni/Affair/AffItem/', {
    GetAffairItem: (call) => toRow(call, openAffair(call, call.params.AffairId)),
    GetAffairDetail(call): Affair {
      const affair = openAffair(call, call.params.AffairId)
      const { AffairId, ParentId, ProjectId } = affair
      // Adds to the row what only the detail needs. Childs holds the direct parts, without a check
      // of each, since whoever may read an affair may read its parts.
      return {
        ...toRow(call, affair),
        AffType: ProjectId ? AffType.Project2Task : AffType.Normal,
        ActDate: affair.ActDate,
        NeedCheck: affair.NeedCheck,
        Checker: affair.Checker,
        Participants: affair.Participants,
        CopyTos: affair.CopyTos,
        Labels: affair.Labels,
        Location: affair.Location,
        ParentId,
        ParentName: affairs(call.group).find(ParentId)?.AffName ?? '',
        ProjectId,
        Childs: affairs(call.group)
          .all.filter((child) => child.ParentId === AffairId)
          .map((child) => toRow(call, child)),
        Files: ownFiles(call.group, AffairId),
        ViewCount: countView(call, AffairId),
        Delay: delayOf(affair),
      }
    },

    AddAffair(call) {
      const form: AffairForm = call.json('AffairJson')
      // A part may only be added while the parent is open, by its Manager or the person who
      // assigned it.
      if (form.ParentId) openAffair(call, form.ParentId, 'AddChild')
      return toRow(call, createAffair(call, form))
    },
    UpdateAffair(call) {
      const sent = call.json('AffairJson')
      const affair = openAffair(call, sent.AffairId, 'Edit')
      // The form must be complete even where the project's values will replace parts of it.
      const form = readForm(call, sent)
      // Taken before the record is overwritten: Manager is needed at the end to see whether it
      // changed.
      const { Manager, PlanDate, ProjectId, Workload } = affair
      // the project decides on these
      const fixed = ProjectId ? { Manager, PlanDate, ProjectId, Workload } : {}
      // Later spreads win: progress stays as reported, whatever the form sends, and for work of a
      // project the stored values replace those of the form.
      const changes = { ...form, Workload: { ...form.Workload, Complated: Workload.Complated }, ...fixed }
      // Has to run before the assignment below, or nothing would differ. The values are compared
      // as JSON because many are objects or lists, so another order of entries also counts as a
      // change.
      const changed = Object.entries(titles).filter(
        ([field]) => JSON.stringify(affair[field as 'AffName']) !== JSON.stringify(changes[field as 'AffName']),
      )
      Object.assign(affair, changes)
      // Saving without a change leaves no entry in the history.
      if (changed.length) noteOperation(call, affair.AffairId, `修改${changed.map(([, title]) => title).join('、')}`)
      // Only a new Manager is reminded; people added as participants or for a copy are not told by
      // an update.
      if (affair.Manager.PersonnelId !== Manager.PersonnelId)
        tell(call, 'assigned', affair, [affair.Manager], '给您分派了事务')
    },
  }),

  endpoints('/uni/Affair/AffPerson/', {
    GetAffPersons(call): AffairPerson[] {
      const { Participants, CopyTos } = openAffair(call, call.params.AffairId)
      // "1" asks for those who get a copy; any other value, or none, gives the participants.
      return (call.params.PersonType === '1' ? CopyTos : Participants).map(({ PersonnelId }) => {
        // Contact details are read from the person's record at each request, as the affair itself
        // is only used for the ids. Just these five fields are passed on.
        const { LocationName, AvatarUrl, Phone, Email, Job } = persons(call.group).get(PersonnelId)
        return { PersonnelId, LocationName, AvatarUrl, Phone, Email, Job }
      })
    },
  }),
]
