/*
 * Answers the app's calls on projects: counting and listing them, showing one, and adding,
 * changing or deleting it. What the forms send passes through one reader, which refuses bad input
 * before the stored projects are touched. The state of a project is worked out through `readWork`
 * at each request and laid over the stored record. The reading of a plan with its days is shared
 * with the work items.
 */
import { AffStatus } from '@/core/enums'
import type { EditedProject, Project as ProjectDetail, ProjectTotals } from '@/features/projects/records'
import { affairs } from '../affairs/affairRecords'
import { readPlan } from '../affairs/affairs'
import { findTemplate } from '../affairs/affairTemplates'
import { addFiles, noteOperation } from '../lib/activity'
import { endpoints, refuse, type Call } from '../lib/api'
import { allLabels } from '../lib/labels'
import { isManager, persons, reference } from '../lib/persons'
import { contains, dateTime, inPeriod, paged, periodToSeconds } from '../lib/store'
import { allNodes } from '../lib/trees'
import { countDays } from './daysOff'
import { manages, ownProject, projects, workItems, type Project, type ProjectFields } from './projectRecords'
import { readWork } from './projectWork'

type PersonId = { PersonnelId: string }

/** A project as the forms send it. */
interface ProjectForm extends Partial<
  Omit<EditedProject, 'ManageGroup' | 'Labels' | 'Participants' | 'CopyTos' | 'Amount'>
> {
  Amount?: number | string | null
  ManageGroup?: string | null
  /** Ids. */
  Labels?: string[]
  Participants?: PersonId[]
  CopyTos?: PersonId[]
}

/**
 * Returns the whole set of fields, not just those sent. As an update assigns the result over the
 * stored project, a field that the form leaves out falls back to its default there: a missing
 * `Remark` becomes empty text. A department id that matches none gives undefined, and unknown
 * label ids drop out.
 */
function readForm({ group }: Call, form: ProjectForm) {
  const { AffName, Manager, Amount } = form
  if (!AffName) throw refuse('请输入项目名称')
  if (!Manager?.PersonnelId) throw refuse('请选择负责人')
  const DurationFormulaMode = Number(form.DurationFormulaMode ?? 0)
  const plan = readPlanWithDays(form.PlanDate, DurationFormulaMode)
  // Missing and empty amounts become 0, "12.5" becomes 12.5 and "abc" becomes NaN. NaN fails every
  // comparison, which is why the test asks for "not at least 0": `amount < 0` would let it
  // through.
  const amount = Number(Amount ?? 0)
  if (!(amount >= 0)) throw refuse('项目金额格式不正确！')
  const find = ({ PersonnelId }: PersonId) => reference(persons(group).get(PersonnelId))
  const department = allNodes(group.departments).find(({ Id }) => Id === form.ManageGroup)
  return {
    AffName,
    Remark: form.Remark ?? '',
    SimpleName: form.SimpleName ?? '',
    ProjectCode: form.ProjectCode ?? '',
    ManageGroup: department && { GroupId: department.Id, GroupName: department.Name },
    Customer: form.Customer ?? '',
    Mandator: form.Mandator ?? '',
    Amount: amount,
    ...plan,
    ActDate: periodToSeconds(form.ActDate),
    DurationFormulaMode,
    Manager: find(Manager),
    SalesManager: form.SalesManager?.PersonnelId ? find(form.SalesManager) : undefined,
    Participants: (form.Participants ?? []).map(find),
    CopyTos: (form.CopyTos ?? []).map(find),
    Labels: allLabels(group).filter(({ LabelId }) => form.Labels?.includes(LabelId)),
    Location: form.Location ?? { Location: '' },
  }
}

/** When a project or a piece of its work is planned for, and how many days that are. */
export function readPlanWithDays(period: ProjectForm['PlanDate'], mode: number) {
  const PlanDate = readPlan(period)
  if (PlanDate.EndDate < PlanDate.StartDate) throw refuse('计划结束时间不能早于计划开始时间！')
  return { PlanDate, Duration: countDays(mode, PlanDate.StartDate, PlanDate.EndDate) }
}

/** The chosen items of a template as the work of a new project, each planned for all of its time. */
function takeOver({ group }: Call, { AffairId, PlanDate, Duration }: Project, template: string, chosen: string[]) {
  // Leads from the id of a template item to that of the work item made from it. Parents are set in
  // a second pass, as the work id of a parent may not exist yet while its child is added.
  const ids = new Map<string, string>()
  // the newest stand first
  const items = allNodes(findTemplate(template).Childs).filter(({ Id }) => chosen.includes(Id))
  const added = items.map(({ Id, Name }) => {
    const item = workItems(group).add({
      ProjectId: AffairId,
      ParentId: AffairId,
      ProgressName: Name,
      IsMilestone: false,
      Remark: '',
      PlanDate,
      ActDate: { StartDate: '', EndDate: '' },
      Duration,
      Workload: { Total: 100, Complated: 0, Unit: '%' },
      Files: [],
    })
    ids.set(Id, item.AffProjectProgressId)
    return item
  })
  // `added` and `items` have the same order, so one place serves both. An item whose template
  // parent was not chosen stays directly under the project: with A and A.1.1 chosen but not A.1,
  // both stand at the top.
  for (const [place, item] of added.entries()) item.ParentId = ids.get(items[place]!.ParentId) ?? AffairId
  const { all } = workItems(group)
  // Restores the order of the template. Adding A, B, C one by one leaves C, B, A at the front, and
  // just these three places are overwritten with A, B, C. Nothing else may be added in between.
  all.splice(0, added.length, ...added)
}

interface Query {
  /** As text or number: 1 under way, 2 new this year, 3 completed this year; any other has all. */
  Range?: string | number
  Keywords?: string
  /** The states asked for; none are all. */
  DataStatus?: number[]
  StartDate?: string | null
  EndDate?: string | null
  LabelId?: string | null
}

const { Underway, Deferred, Completed, DeferredCompleted } = AffStatus

type State = ReturnType<ReturnType<typeof readWork>['projectState']>
/**
 * Compares the first four characters as text. An empty date, as of work that has not ended, gives
 * empty text and does not match.
 */
const isThisYear = (date: string) => date.slice(0, 4) === dateTime().slice(0, 4)

/** What the board counts; each count opens a list of just these. */
const ranges: ((project: Project, state: State) => boolean)[] = [
  () => true,
  (_, { DataStatus }) => [Underway, Deferred].includes(DataStatus as 2),
  ({ CreateDate }) => isThisYear(CreateDate),
  (_, { DataStatus, ActDate }) =>
    [Completed, DeferredCompleted].includes(DataStatus as 8) && isThisYear(ActDate.EndDate),
]

export default endpoints('/uni/Affair/AffProject/', {
  HasPermAddProject: ({ person }) => isManager(person),

  GetProjectCount({ group }): ProjectTotals {
    const { projectState } = readWork(group)
    // Each state is worked out once and serves all four counts. A project can add to several of
    // them, for example when it was created this year and is under way.
    const known = projects(group).all.map((project) => ({ project, state: projectState(project) }))
    // The names follow the order of `ranges`; a range put in between would shift the totals.
    const [all, underway, created, completed] = ranges.map((isIn) => {
      const found = known.filter(({ project, state }) => isIn(project, state))
      return { count: found.length, amount: found.reduce((sum, { project }) => sum + (project.Amount ?? 0), 0) }
    }) as [Total, Total, Total, Total]
    return {
      Count: all.count,
      Amount: all.amount,
      UnderwayCount: underway.count,
      UnderwayAmount: underway.amount,
      CreateCount: created.count,
      CreateAmount: created.amount,
      ComplateCount: completed.count,
      ComplateAmount: completed.amount,
    }
  },

  GetProjects({ group, person, params, json }) {
    const query: Query = json('QueryJson', {})
    const { Range = 0, Keywords, DataStatus, LabelId } = query
    const work = readWork(group)
    // "2" and 2 pick the same range. "abc" becomes NaN and finds no entry, nor does 9, so both
    // fall back to the first range, which holds every project.
    const isIn = ranges[Number(Range)] ?? ranges[0]!
    const found = projects(group).all.filter((project) => {
      const { PlanDate, Labels = [] } = project
      const state = work.projectState(project)
      return (
        isIn(project, state) &&
        contains(Keywords, project.AffName, project.Manager?.LocationName) &&
        (!DataStatus?.length || DataStatus.includes(state.DataStatus)) &&
        inPeriod(query, PlanDate.StartDate, PlanDate.EndDate) &&
        (!LabelId || Labels.some((label) => label.LabelId === LabelId))
      )
    })
    return paged(found, params, (project) => work.toRow(person, project))
  },
  GetProjectItem: ({ group, person, params }) => readWork(group).toRow(person, projects(group).get(params.AffairId)),

  // The state is spread after the stored fields, so its `ActDate` wins over the one that the form
  // once stored.
  GetProjectDetail({ group, person, params }): ProjectDetail {
    const project = projects(group).get(params.AffairId)
    return {
      ...project,
      ...readWork(group).projectState(project),
      ParticipantCount: project.Participants.length,
      OptionPerm: { Edit: manages(person, project) },
    }
  },
  GetProjectEditDetail: (call): EditedProject => ownProject(call, call.params.AffairId),

  AddProject(call) {
    const { group, person } = call
    if (!isManager(person)) throw refuse('无权限新增项目')
    const { TemplateId, TemplateItemIds = [], Files, ...form } = call.json('AddJson')
    const fields: ProjectFields = {
      ...readForm(call, form),
      TemplateName: TemplateId ? findTemplate(TemplateId).Name : '',
      CreatePerson: reference(person),
      CreateDate: dateTime(),
      WaitCheck: false,
    }
    // The form and the template's name have been read by now, so a refusal there leaves no project
    // behind. The note, the files and the template's work follow because they need the new
    // `AffairId`.
    const project = projects(group).add(fields)
    noteOperation(call, project.AffairId, '新建项目')
    addFiles(call, project.AffairId, Files)
    if (TemplateId) takeOver(call, project, TemplateId, TemplateItemIds)
    return readWork(group).toRow(person, project)
  },
  UpdateProject(call) {
    const form = call.json('UpdateJson')
    const project = ownProject(call, form.AffairId)
    // Changes the stored object itself. Creator, creation date and template name are not among the
    // fields that `readForm` returns, so they stay.
    Object.assign(project, readForm(call, form))
    noteOperation(call, project.AffairId, '修改项目')
  },
  /** The affairs of its work go on without it. */
  DeleteProject(call) {
    const { group, params } = call
    const { AffairId } = ownProject(call, params.AffairId)
    projects(group).remove(AffairId)
    const items = workItems(group)
    // A new array takes the place of the old one, so a reference to `items.all` taken earlier
    // would still hold the deleted work.
    items.all = items.all.filter(({ ProjectId }) => ProjectId !== AffairId)
    for (const affair of affairs(group).all) if (affair.ProjectId === AffairId) affair.ProjectId = ''
  },
  AddCopyTos(call) {
    const project = ownProject(call, call.params.AffairId)
    project.CopyTos = join(call, project.CopyTos)
  },
})

interface Total {
  count: number
  amount: number
}

/** A list of persons with those that the caller adds; nobody stands in it twice. */
export function join({ group, json }: Call, known: ProjectFields['CopyTos']) {
  const added: PersonId[] = json('PersonJson')
  // A Set keeps the first place of each id: known A, B and added B, C give A, B, C.
  const ids = new Set([...known, ...added].map(({ PersonnelId }) => PersonnelId))
  return [...ids].map((id) => reference(persons(group).get(id)))
}
