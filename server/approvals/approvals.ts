/*
 * Serves the requests about applications: sending, listing, opening, deciding, delegating,
 * withdrawing and copying. An action first finds the application and checks the caller and its
 * state, then has the course change the steps, then notes the operation in the activity, and last
 * reminds the people concerned. This order matters, since a refusal is thrown and has to come
 * before any change, and the reminders read the steps that the change has left open. Loading it
 * also registers the applications with the sample reminders and the list of things to do.
 */
import type { PersonReference } from '@/components/forms/pick'
import type { Paging } from '@/components/lists/usePagedList'
import { ApplyStatus, FileInModule } from '@/core/enums'
import type { ApplyApprove, ApplyCounts, ApplyRow, ApproveFiles } from '@/features/approvals/records'
import type { ApprovalCounts } from '@/features/home/records'
import { addFiles, noteOperation } from '../lib/activity'
import { endpoints, refuse, type Call } from '../lib/api'
import { saveFiles, type FileChanges } from '../lib/files'
import type { Group } from '../lib/organisation'
import { persons, reference } from '../lib/persons'
import { remindAll, reminderOf, sampleReminders } from '../lib/reminders'
import { contains, dateTime, inPeriod, nextNumber, paged } from '../lib/store'
import { toDos } from '../lib/toDos'
import {
  applications,
  handoverOf,
  hasCopy,
  isOwn,
  openApplication,
  stepOf,
  toDetail,
  toRow,
  waitsFor,
  type StoredApplication,
} from './applications'
import { cancel, decide, decides, isOpen, submit, withdraw } from './course'
import { processes } from './processes'
import { templateOf } from './templates'

/** What a reminder is about, as the app tells them apart. */
const steps = { waits: 1, urged: 2, decided: 3, copied: 4 }

/**
 * The one way by which reminders leave here, so that the sender is the caller throughout and the
 * pair of codes is put together in one place.
 */
const tell = (
  call: Call,
  step: keyof typeof steps,
  application: StoredApplication,
  whom: PersonReference[],
  text: string,
) => remindAll(call, whom, reminderOf([5, steps[step]], application, call.person, text))

/** Tells whoever has to decide now; where nobody has, the applicant. */
function tellNext(call: Call, application: StoredApplication) {
  // To be called after the course has moved on, as it reads who is open now. People who decide
  // together are all told.
  const open = application.steps.filter(isOpen)
  const { CreatePerson } = application
  // Where a step has a delegate, the delegate is told instead of the approver.
  const approvers = open.map(({ Approver, Agent }) => (Agent ?? Approver)!)
  tell(call, 'waits', application, approvers, '请您审批申请')
  // Only right after a submission or an agreement: after a refusal nothing is open either, and the
  // applicant would be told of an agreement. `take` therefore tells of refusals itself.
  if (!open.length) tell(call, 'decided', application, [CreatePerson], '同意了您的申请')
}

sampleReminders.approvals = (group, { PersonnelId }) => {
  // Gives at most two reminders of a kind, from the applicant unless another sender is named.
  const some = (
    SubFunc: number,
    text: string,
    fits: (application: StoredApplication) => unknown,
    from = ({ CreatePerson }: StoredApplication) => CreatePerson,
  ) =>
    applications(group)
      .all.filter(fits)
      .slice(0, 2)
      .map((application) => reminderOf([5, SubFunc], application, from(application), text))
  const waits = (application: StoredApplication) => waitsFor(PersonnelId, application)
  const isAgreed = (application: StoredApplication) =>
    isOwn(PersonnelId, application) && application.ApplyStatus === ApplyStatus.Agreed
  // The one who agreed last. An agreed application is taken to have at least one step that is not
  // the applicant's.
  const approver = ({ steps }: StoredApplication) => steps.findLast(({ IsApply }) => !IsApply)!.Approver!
  // The urging leaves out the first that waits: of two waiting applications only the second is
  // also urged, and with one there is no urging.
  return [
    ...some(steps.waits, '请您审批申请', waits),
    ...some(steps.urged, '催您审批申请', waits).slice(1),
    ...some(steps.decided, '同意了您的申请', isAgreed, approver),
    ...some(steps.copied, '抄送给您申请', (application) => hasCopy(PersonnelId, application)),
  ]
}

toDos.approvals = (call) =>
  applications(call.group)
    .all.filter((application) => waitsFor(call.person.PersonnelId, application))
    .map((application) => {
      // OtherData is taken out of the row because the handover has to be merged into it; spreading
      // the row alone would lose one or the other.
      const { OtherData, ...row } = toRow(call, application)
      return {
        ...row,
        ToDoType: 2,
        Remark: `${row.CreatePerson.LocationName}：${OtherData.ApplyRemark}`,
        OtherData: { ...OtherData, ...handoverOf(call, application) },
      }
    })

/** An application as the forms send it. */
interface SentApplication {
  /**
   * Read only when an application is edited; a new one gets its id from the table.
   */
  AffairId: string
  TemplateConfigId: string
  /**
   * Equal to TemplateConfigId where the applicant chose the free process.
   */
  TemplateId: string
  AffName: string
  Approvers: { PersonnelId: string }[]
  CopyTos: { PersonnelId: string }[]
  ProjectId?: string
  Fields: Record<string, string>
  Files: FileChanges['Files']
}

/** The values of the kind's form, as it is now. */
function readFields(TemplateConfigId: string, sent: Record<string, string> = {}) {
  const { Fields } = templateOf(TemplateConfigId).form
  // Names the first gap in the order of the form. Blanks do not count as filled in.
  const missing = Fields.find(({ Field, NotNull }) => NotNull && !sent[Field]?.trim())
  if (missing) throw refuse(`请填写${missing.Title}！`)
  // Built from the fields of the form and not from what was sent, so unknown keys are dropped and
  // optional fields left out become empty texts.
  return Object.fromEntries(Fields.map(({ Field }) => [Field, sent[Field] ?? '']))
}

function find(group: Group, { PersonnelId }: { PersonnelId: string }) {
  // Approvers, copies and delegates all pass through here, so the names that are stored come from
  // the list of persons and not from the request.
  const person = persons(group).find(PersonnelId)
  if (!person) throw refuse('所选人员已离职，请重新选择！')
  return reference(person)
}

/** The approvers are those of the process; in the free one the applicant names the first. */
function processOf({ group }: Call, { TemplateConfigId, TemplateId, Approvers }: SentApplication) {
  // For a fixed process the approvers that were sent are ignored, and those of the process count.
  if (TemplateId !== TemplateConfigId) {
    const process = processes(group).get(TemplateId)
    if (!process.IsUse) throw refuse('审批流程已停用，请重新选择！')
    return process
  }
  // Only the first is used; each later approver is named by the one before when agreeing.
  if (!Approvers[0]) throw refuse('请选择审批人')
  return { TemplateName: '自由流程', Approvers: [find(group, Approvers[0])], free: true }
}

/** An application of the caller's own that stands as it has to for what is asked. */
function openOwn(call: Call, ApplyStatus: number, id = call.params.AffairId) {
  // Loads by `openApplication`, so strangers are refused there already; those who may read but did
  // not apply are refused next.
  const application = openApplication(call, id)
  if (!isOwn(call.person.PersonnelId, application)) throw refuse('只能处理自己的申请！')
  // The page may be out of date: an application that was withdrawn in another window can no longer
  // be withdrawn here.
  if (application.ApplyStatus !== ApplyStatus) throw refuse('申请的状态已改变，请刷新后重试！')
  return application
}

function send(call: Call, application: StoredApplication, text: string) {
  // The submission comes first, because it opens the steps whose approvers `tellNext` looks for.
  submit(call.group, application, dateTime())
  noteOperation(call, application.AffairId, text)
  tellNext(call, application)
}

/** A step that the caller has to decide. */
function openStep(call: Call, id?: string) {
  // The request names only the step and not its application, so the group's applications are
  // searched for it.
  for (const application of applications(call.group).all) {
    const step = application.steps.find(({ ApproveId }) => ApproveId === id)
    if (!step) continue
    // Status 0 is that of an application back with its applicant, whether refused or withdrawn,
    // and picks the second message; every other status picks the first.
    if (!isOpen(step) || !decides(call.person.PersonnelId, step))
      throw refuse(application.ApplyStatus ? '该申请已审批，不能重复审批！' : '该申请已退回或撤回，不能审批！')
    return { application, step }
  }
  throw refuse('审批步骤不存在！')
}

function take(call: Call, agreed: boolean) {
  const { ApproveId, Opinion = '', Files, NextApprover } = call.json('ApproveJson')
  const { application, step } = openStep(call, ApproveId)
  // Agreeing needs no opinion, refusing does, so that the applicant learns what to change.
  if (!agreed && !Opinion.trim()) throw refuse('请填写审批意见')
  // Looked up and checked before files are saved and the step is decided, so that a wrong choice
  // leaves everything as it was.
  const next = NextApprover ? find(call.group, { PersonnelId: NextApprover }) : undefined
  if (next && !application.process.free) throw refuse('非自由流程，不可自由选择审批人！')
  // `by` is the caller, who may be the delegate and not the approver of the step.
  const decision = {
    agreed,
    by: call.person.PersonnelId,
    Opinion,
    Files: saveFiles(call, [], FileInModule.Affair, { Files }),
    next,
  }
  decide(call.group, application, step, decision, dateTime())
  noteOperation(call, application.AffairId, agreed ? '同意申请' : '不同意申请')
  // After agreeing, either the next approvers or, at the end, the applicant is told; a refusal
  // goes to the applicant directly.
  if (agreed) tellNext(call, application)
  else tell(call, 'decided', application, [application.CreatePerson], '不同意您的申请')
}

/** What a list shows as refused waits for its applicant again. */
const hasStatus = (row: ApplyRow, range: string | undefined, status: string) => {
  const { ApplyStatus, ApproveStatus, IsReturned } = row.OtherData
  // The list of those to approve is filtered by the caller's own step, not by the state of the
  // whole application.
  if (range === '1') return ApproveStatus === Number(status)
  // A refused application has ApplyStatus 0 and IsReturned 1: it is found under status 3 and not
  // under 0.
  return (IsReturned === '1' ? 3 : ApplyStatus) === Number(status)
}

export default [
  endpoints('/uni/Affair/AffApply/', {
    GetApplyNewCount({ group, person: { PersonnelId } }): ApplyCounts & ApprovalCounts {
      // Everything is counted anew with each request, so the numbers cannot drift from the lists.
      // Returned applications count as not complete, as they wait for submission again.
      const { all } = applications(group)
      const { WaitSubmit, Approving } = ApplyStatus
      return {
        UnComplete: all.filter(
          (application) =>
            isOwn(PersonnelId, application) && [WaitSubmit, Approving].includes(application.ApplyStatus as 0 | 1),
        ).length,
        Approving: all.filter((application) => waitsFor(PersonnelId, application)).length,
        HasNewCopy: all.some(({ unseen }) => unseen.has(PersonnelId)),
      }
    },
    GetApplys(call): Paging<ApplyRow> {
      const { range, status, templateconfigId, startdate, enddate, ProjectId, KeyWords } = call.params
      const id = call.person.PersonnelId
      // Range 1 lists what has reached the caller for a decision, 2 what was copied to them, and
      // anything else their own.
      const inRange = range === '1' ? stepOf : range === '2' ? hasCopy : isOwn
      // Filters on the application itself come first. Status and key words look at what the row
      // shows, so they have to wait until the rows are made.
      const found = applications(call.group)
        .all.filter(
          (application) =>
            inRange(id, application) &&
            (!templateconfigId || application.TemplateConfigId === templateconfigId) &&
            inPeriod({ StartDate: startdate, EndDate: enddate }, application.CreateDate) &&
            (!ProjectId || application.ProjectId === ProjectId),
        )
        .map((application) => toRow(call, application))
        .filter(
          (row) =>
            (!status || hasStatus(row, range, status)) &&
            contains(KeyWords, row.AffName, row.CreatePerson.LocationName, row.OtherData.ApplyRemark),
        )
      // Cut into pages last, so that the total counts all that match and not only what is shown.
      return paged(found, call.params)
    },
    /** `from` 2 is the list of those to approve. */
    GetApplyDetail(call) {
      const application = openApplication(call, call.params.AffairId)
      // Opening is what marks a copy as seen. It does nothing for those who have no unseen copy.
      application.unseen.delete(call.person.PersonnelId)
      return toDetail(call, application, call.params.from === '2')
    },
    // Files are left out of the steps here; they are asked for separately by the ids of the steps.
    GetApplyApproves: (call): ApplyApprove[] =>
      openApplication(call, call.params.AffairId).steps.map((step) => ({ ...step, Files: undefined })),
    GetApproveFiles(call): ApproveFiles[] {
      // The ids come in one text with bars between them; without it the answer is empty. Ids that
      // are not steps of this application are passed over, so the right to read it covers all that
      // is given.
      const ids = call.params.ApproveIds?.split('|') ?? []
      return openApplication(call, call.params.AffairId)
        .steps.filter(({ ApproveId }) => ids.includes(ApproveId))
        .map(({ ApproveId, Files }) => ({ Id: ApproveId, Data: Files }))
    },

    AddApply(call) {
      const sent: SentApplication = call.json('ApplyJson')
      const { group, person } = call
      const { TemplateConfigId, ProjectId = '' } = sent
      const date = dateTime()
      // Whatever can be refused is worked out here, before the table is touched: missing values, a
      // stopped process, or a person who has left. A refusal thus leaves no half-made application.
      const fields = {
        AffName: sent.AffName || templateOf(TemplateConfigId).TemplateName,
        CreateDate: date,
        CreatePerson: reference(person),
        TemplateConfigId,
        values: readFields(TemplateConfigId, sent.Fields),
        ProjectId,
        process: processOf(call, sent),
        CopyTos: sent.CopyTos.map((copy) => find(group, copy)),
      }
      // Added without steps and waiting for submission; `send` below turns it into one under
      // approval.
      const application = applications(group).add({
        ...fields,
        ApplyNo: nextNumber('SQ', applications(group).all, 'ApplyNo'),
        ApplyStatus: ApplyStatus.WaitSubmit,
        isReturned: false,
        steps: [],
        unseen: new Set(fields.CopyTos.map(({ PersonnelId }) => PersonnelId)),
      })
      // Needs the AffairId, which exists only once the application is in the table.
      addFiles(call, application.AffairId, sent.Files)
      send(call, application, '提交申请')
      tell(call, 'copied', application, fields.CopyTos, '抄送给您申请')
    },
    UpdateApply(call) {
      const sent: SentApplication = call.json('ApplyJson')
      // Only an application back with its applicant can be edited, so values never change while
      // somebody is deciding on them.
      const application = openOwn(call, ApplyStatus.WaitSubmit, sent.AffairId)
      // Checked against the form of the stored kind, whatever kind was sent. Process and copies
      // stay as they were.
      application.values = readFields(application.TemplateConfigId, sent.Fields)
      addFiles(call, application.AffairId, sent.Files)
      send(call, application, '修改并提交申请')
    },
    // Submits again with the values as they are; unlike an edit, it does not check them against
    // the form.
    SubmitApproval: (call) => send(call, openOwn(call, ApplyStatus.WaitSubmit), '提交审批'),
    WithdrawAffApply(call) {
      // Possible only while under approval; afterwards the application waits for submission and
      // can be edited, submitted or cancelled.
      const application = openOwn(call, ApplyStatus.Approving)
      withdraw(application, dateTime())
      noteOperation(call, application.AffairId, '撤回申请')
    },
    CancelAffApply(call) {
      // An application under approval has to be withdrawn before it can be cancelled.
      const application = openOwn(call, ApplyStatus.WaitSubmit)
      cancel(application, dateTime())
      noteOperation(call, application.AffairId, '取消申请')
    },

    Agree: (call) => take(call, true),
    Reject: (call) => take(call, false),
    SaveAllographer(call) {
      const { ApplyApproveId, Allographer = '' } = call.params
      // Only somebody who could decide the step now can name a delegate for it.
      const { application, step } = openStep(call, ApplyApproveId)
      const Agent = find(call.group, { PersonnelId: Allographer })
      if (Agent.PersonnelId === call.person.PersonnelId) throw refuse('代签人不能是自己！')
      // The approver stays on the step beside the delegate, and naming another replaces the one
      // before.
      step.Agent = Agent
      noteOperation(call, application.AffairId, `请${Agent.LocationName}代签`)
      tell(call, 'waits', application, [Agent], '请您代签申请')
    },
  }),

  endpoints('/uni/Affair/AffPerson/', {
    /** Changes who has a copy. */
    SaveAffairPersonnels(call) {
      // The two lists differ in form: those to add are objects with a PersonnelId, those to remove
      // are plain ids.
      const { AffairId, AddPersons = [], RemovePersons = [] } = call.json('RequestData')
      const application = openApplication(call, AffairId)
      // Whoever has a copy already is left out, so nobody is listed or reminded twice.
      const added = (AddPersons as { PersonnelId: string }[])
        .filter(({ PersonnelId }) => !hasCopy(PersonnelId, application))
        .map((person) => find(call.group, person))
      // Copies to A and B, with C added and A removed, leave B and C.
      application.CopyTos = application.CopyTos.filter(
        ({ PersonnelId }) => !RemovePersons.includes(PersonnelId),
      ).concat(added)
      // Goes along with the list of copies; otherwise somebody removed would still be counted as
      // having a new copy.
      for (const id of RemovePersons) application.unseen.delete(id)
      for (const { PersonnelId } of added) application.unseen.add(PersonnelId)
      tell(call, 'copied', application, added, '抄送给您申请')
      return { SharePersonnels: application.CopyTos }
    },
  }),
]
