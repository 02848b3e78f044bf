/*
 * Answers the app's calls on the work items of projects: their tree, their changes, progress
 * reports, milestones and the summary of a project. A handler that works on one item opens it
 * first, which also checks the caller's right, then changes the stored record and mostly answers
 * with what `changesFrom` gives. An item can be assigned as an affair, which is kept under the
 * same id; from then on reported progress goes to the affair instead of the item.
 */
import { AffStatus, FileInModule } from '@/core/enums'
import { AffairRange } from '@/features/affairs/query'
import type {
  AffairChange,
  Milestone,
  ProgressNode,
  ProgressReport,
  ProjectSight,
  ReportedItem,
  WorkItem,
  WorkRight,
} from '@/features/projects/records'
import { findAffairs, tally, toRow } from '../affairs/affairLists'
import { affairs, tell } from '../affairs/affairRecords'
import { createAffair, readPlan, readWorkload } from '../affairs/affairs'
import { statusOf } from '../affairs/affairTiming'
import { allFiles, noteOperation } from '../lib/activity'
import { endpoints, refuse, type Call } from '../lib/api'
import { saveFiles } from '../lib/files'
import { persons, reference } from '../lib/persons'
import { dateTime, paged, periodToSeconds } from '../lib/store'
import { allNodes } from '../lib/trees'
import { ownProject, projects, workItems, type Work } from './projectRecords'
import { readPlanWithDays } from './projects'
import { changesFrom, readWork } from './projectWork'

/** A work item as the caller sees it, if the caller may do that with it. */
function openItem({ group, person }: Call, id = '', right?: WorkRight) {
  // `item` is the stored record and `shown` the view worked out for this caller. Handlers write to
  // the first and read rights and calculated values from the second. Without `right` the item just
  // has to exist.
  const work = readWork(group)
  const item = work.find(id)
  if (!item) throw refuse('该工作不存在，或已被删除！')
  const project = projects(group).get(item.ProjectId)
  const shown = work.toItem(person, project, item)
  if (right && !shown.OptionPerm[right]) throw refuse('您无权进行此操作，或工作的状态已改变！')
  return { item, project, shown }
}

/** What both forms of a work item send. */
function readForm(form: WorkItem, mode: number) {
  const { ProgressName, PlanDate, IsMilestone = false, Remark = '', Workload } = form
  if (!ProgressName) throw refuse('请输入进度名称')
  return { ProgressName, IsMilestone, Remark, ...readPlanWithDays(PlanDate, mode), Workload: readWorkload(Workload) }
}

/** Makes an affair of a work item, which from then on stands as that one does. */
function assign(call: Call, item: Work, form: object) {
  // The affair gets the id of the work item, which is how later calls find one by the other. What
  // the form sends wins over the values taken from the item, except `ProjectId` and `ParentId`,
  // which are spread last.
  const { AffProjectProgressId, ProjectId, ProgressName, Remark, PlanDate, ActDate, Workload, Files } = item
  const whole = { AffName: ProgressName, Remark, PlanDate, Workload, Files, NeedCheck: true, Checker: call.person }
  const affair = createAffair(call, { ...whole, ...form, ProjectId, ParentId: '' }, AffProjectProgressId)
  // what has begun goes on
  affair.ActDate = { ...ActDate }
}

const milestones = ({ group, person, params }: Call): Milestone[] =>
  allNodes(readWork(group).toTree(person, projects(group).get(params.AffairId))).flatMap(({ ItemData }) =>
    ItemData.IsMilestone ? ItemData : [],
  )

/** What was reported on each work item, the newest first. */
const reports = new Map<string, ProgressReport[]>()

const { NotStart, Underway, Completed, Deferred } = AffStatus
const any = 127

export default endpoints('/uni/Affair/AffProject/', {
  GetProjectProgressTree: ({ group, person, params }): ProgressNode[] =>
    readWork(group).toTree(person, projects(group).get(params.AffairId)),
  GetProjectProgressDetail(call): WorkItem {
    const { item, shown } = openItem(call, call.params.AffProjectProgressId)
    return { ...shown, Remark: item.Remark, Files: item.Files }
  },

  AddProgress(call) {
    const { ParentId, ProjectId, Manager, Files, ...form } = call.json('AddJson')
    const project = ownProject(call, ProjectId)
    // A parent that is itself a work item must allow children. Work at the top needs no such
    // check, as `ownProject` has already run.
    if (ParentId && ParentId !== ProjectId) openItem(call, ParentId, 'AddChild')
    const item = workItems(call.group).add({
      ...readForm(form, project.DurationFormulaMode),
      ProjectId,
      ParentId: ParentId || ProjectId,
      ActDate: { StartDate: '', EndDate: '' },
      Files: saveFiles(call, [], FileInModule.AffProjectProgressFile, { Files }),
    })
    const id = item.AffProjectProgressId
    // the files went with the item already
    if (Manager) assign({ ...call, files: [] }, item, { Manager: { PersonnelId: Manager } })
    // The item is opened anew because an assignment may just have changed how it stands. The
    // changes start from the parent, since the new item is sent on its own.
    return { ProgressItem: openItem(call, id).shown, ChangedItems: changesFrom(call, item.ParentId) }
  },
  UpdateProgress(call) {
    const form = call.json('UpdateJson')
    const { item, project, shown } = openItem(call, form.AffProjectProgressId, 'Edit')
    // Plan and workload are kept apart from the other fields because each needs its own right
    // below. They are still checked here, so a bad plan is refused even where it would not be
    // stored.
    const { PlanDate, Duration, Workload, ...fields } = readForm(form, project.DurationFormulaMode)
    Object.assign(item, fields)
    // what follows from the work below stays as it is
    if (shown.OptionPerm.Date) Object.assign(item, { PlanDate, Duration })
    // What has been done is not taken from the form: with 50 of 100 done, a form that sends a
    // total of 200 leaves 50 of 200.
    if (shown.OptionPerm.Workload) item.Workload = { ...Workload, Complated: item.Workload.Complated }
    saveFiles(call, item.Files, FileInModule.AffProjectProgressFile, { Files: form.Files })
    return changesFrom(call, item.AffProjectProgressId)
  },
  DeleteProgress(call) {
    const { item } = openItem(call, call.params.AffProjectProgressId, 'Delete')
    workItems(call.group).remove(item.AffProjectProgressId)
    // Starts from the parent, as the item itself is gone.
    return changesFrom(call, item.ParentId)
  },
  /** To one person, or with all that an affair can have. */
  AssignProgress(call) {
    const { item } = openItem(call, call.params.AffProjectProgressId, 'Assign')
    // With a form that names just the manager, `assign` takes name, remark, plan, workload and
    // files from the item.
    assign(call, item, call.json('AddJson', { Manager: { PersonnelId: call.params.Manager } }))
    return changesFrom(call, item.AffProjectProgressId)
  },

  GetProgressFillAddItem(call): ReportedItem {
    const { item, shown } = openItem(call, call.params.AffProjectProgressId)
    const { AffProjectProgressId, PlanDate, ActDate, Progress } = shown
    // The affair has the same id as the work item; where the item was not assigned, the answer has
    // null.
    const affair = affairs(call.group).find(item.AffProjectProgressId)
    const Affair = affair && { ...toRow(call, affair), ActDate: affair.ActDate }
    return { AffProjectProgressId, PlanDate, ActDate, Progress, Remark: '', Affair: Affair ?? null }
  },
  AddProgressFill(call) {
    const { AffProjectProgressId, ActDate, Progress, Remark } = call.json('AddJson')
    const { item, shown } = openItem(call, AffProjectProgressId, 'Feedback')
    const percent = Number(Progress)
    if (!ActDate?.StartDate) throw refuse('请选择实际开始时间')
    // Empty text needs its own test, because `Number('')` is 0 and would pass as no progress. Text
    // that is no number becomes NaN and fails the range.
    if (Progress === '' || !(percent >= 0 && percent <= 100)) throw refuse('请填写正确的进度（0~100）')
    if (percent === 100 && !ActDate.EndDate) throw refuse('请选择实际结束时间')
    const affair = affairs(call.group).find(AffProjectProgressId)
    // Once an affair exists, it carries the progress, and the workload of the item is left alone.
    const work = affair ?? item
    // Turns the percentage into an amount of the total: 35 % of 8 gives 2.8. Without a total 100
    // is taken, so the amount equals the percentage. Rounding to six places removes the noise of
    // binary fractions.
    work.Workload.Complated = Number((((work.Workload.Total ?? 100) * percent) / 100).toFixed(6))
    // The reported start is taken over each time, the reported end just for an unassigned item at
    // 100 %. At 60 % the stored end stays, though the report below keeps the end that was sent.
    const dates = periodToSeconds(ActDate)
    // an affair ends with its acceptance
    work.ActDate = { ...dates, EndDate: affair || percent < 100 ? work.ActDate.EndDate : dates.EndDate }
    const report: ProgressReport = {
      CreatePerson: reference(call.person),
      CreateDate: dateTime(),
      DataStatus: statusOf({ ...item, ActDate: dates, WaitCheck: percent < 100 }),
      PlanDate: shown.PlanDate,
      ActDate: dates,
      Progress: percent,
      Remark: Remark ?? '',
    }
    // Puts the report first, an order that the paged list relies on. Reports are held in this Map
    // alone, so they last as long as the process.
    reports.set(AffProjectProgressId, [report, ...(reports.get(AffProjectProgressId) ?? [])])
    return changesFrom(call, AffProjectProgressId)
  },
  GetProgressFillItems(call) {
    const { item } = openItem(call, call.params.AffProjectProgressId)
    return paged(reports.get(item.AffProjectProgressId) ?? [], call.params)
  },

  GetProgressAffairChangeItem({ group, params }): AffairChange {
    const { AffairId, AffName, Workload, PlanDate, Manager } = affairs(group).get(params.AffairId)
    return { AffairId, AffName, Workload, PlanDate, Manager }
  },
  ChangeAffair(call) {
    const { AffairId, Workload, PlanDate, Manager } = call.json('ChangeJson')
    // The right is checked on the work item, which the affair's id finds because both share it.
    openItem(call, AffairId, 'Change')
    const affair = affairs(call.group).get(AffairId)
    // Kept before the assignment below overwrites the manager; the comparison afterwards tells
    // just a newly chosen one.
    const former = affair.Manager.PersonnelId
    // all is read before anything changes: what is refused leaves the affair as it was
    Object.assign(affair, {
      PlanDate: readPlan(PlanDate),
      Workload: readWorkload({ ...Workload, Complated: affair.Workload.Complated }),
      Manager: Manager?.PersonnelId ? reference(persons(call.group).get(Manager.PersonnelId)) : affair.Manager,
    })
    if (affair.Manager.PersonnelId !== former) tell(call, 'assigned', affair, [affair.Manager], '给您分派了事务')
    noteOperation(call, AffairId, '变更事务', 53)
  },

  GetProjectView(call): ProjectSight {
    const { AffairId = '' } = call.params
    const stones = milestones(call)
    const files = allFiles(call, AffairId)
    // The affairs are searched once, and `count` then answers each figure below from that result.
    const count = tally(findAffairs(call, { Range: AffairRange.Statistics, ProjectId: AffairId }))
    // The sight shows the first five milestones and nine files; the counts beside them cover the
    // full lists.
    return {
      Milestones: stones.slice(0, 5),
      MilestoneCount: stones.length,
      Files: files.slice(0, 9),
      FileCount: files.length,
      MarkGradeCount: { Normal: count(any, 0), Urgency: count(any, 1), VeryUrgent: count(any, 2) },
      DataStatusCount: {
        NotStart: count(NotStart),
        Underway: count(Underway),
        Completed: count(Completed),
        Deferred: count(Deferred),
      },
    }
  },
  GetProjectMilestones: (call) => paged(milestones(call), call.params),
})
