/*
 * Answers the app's calls on work reports: writing, listing, reading and reviewing them. An empty
 * `SubmitDate` marks a draft, which is reached through `draftOf` by its author alone; submitted
 * reports are reached through `readable`, which also decides who may see them. Both ways of saving
 * end in `save`, which checks first, then stores, and tells the readers once a report is
 * submitted. Lists, stepping and copying rely on the order that `readable` gives, the newest
 * first.
 */
import type { PersonReference } from '@/components/forms/pick'
import { FileInModule } from '@/core/enums'
import {
  reportType,
  type ReportContents,
  type Review,
  type WorkReport as ReportDetail,
  type WorkReportRow,
} from '@/features/workReports/records'
import { hosts } from '../lib/activity'
import { endpoints, refuse, type Call } from '../lib/api'
import { saveFiles, type FileRecord } from '../lib/files'
import { isOwn, persons, reference, subordinates } from '../lib/persons'
import { remindAll, sampleReminders } from '../lib/reminders'
import { dateTime, inPeriod, paged, table } from '../lib/store'
import { browsingHistory, noteView, type Views } from '../lib/views'
import { sampleReports } from './workReportSamples'

/** What is kept of a report. */
export interface WorkReport extends Omit<ReportDetail, 'WorkReportId' | 'Projects' | 'BrowseCount'> {
  /** Ids. */
  Projects: string[]
  Cost: number | null
  CreatePerson: PersonReference
  /** Empty as long as it is a draft. */
  SubmitDate: string
  Files: FileRecord[]
  /**
   * Has one entry for each person who looked, so its size is the browse count.
   */
  views: Views
}

type StoredReport = WorkReport & { WorkReportId: string }

const reports = table('WorkReportId', sampleReports)

/** Those that the caller may read: all, 1 the caller's own, 2 those of others. */
function readable(call: Call, Range?: string) {
  // Others' reports are open to those above the author and to the persons named in them. The
  // caller's own pass by `isOwn`, without that test. Drafts drop out through their empty
  // `SubmitDate`. `filter` makes a new array, so sorting leaves the table's order alone.
  const below = subordinates(call.group, call.person)
  const mayRead = ({ CreatePerson, Persons }: WorkReport) =>
    below.has(CreatePerson.PersonnelId) || Persons.some(({ PersonnelId }) => PersonnelId === call.person.PersonnelId)
  return reports(call.group)
    .all.filter(
      (report) => report.SubmitDate && (isOwn(call, report) ? Range !== '2' : Range !== '1' && mayRead(report)),
    )
    .sort((one, other) => other.SubmitDate.localeCompare(one.SubmitDate))
}

function open(call: Call, id?: string) {
  // Searches without a range, so own reports and those of others are both found. A hidden report
  // is refused in the same words as a missing one.
  const report = readable(call).find(({ WorkReportId }) => WorkReportId === id)
  if (!report) throw refuse('工作汇报不存在，或对您不可见！')
  return report
}

/** The projects that a report names, as the app shows them. */
const projectsOf = ({ group }: Call, { Projects }: WorkReport) =>
  Projects.flatMap((AffairId) => {
    // A project that is no longer found is left out of the answer, while its id stays in the
    // report.
    const project = hosts.projects?.(group, AffairId)
    return project ? { AffairId, AffName: project.AffName } : []
  })

/** A report as lists show it. */
function toRow(call: Call, report: StoredReport): WorkReportRow {
  const { WorkReportId, ReportType, CreatePerson, Summarize, Cost, SubmitDate, Reviews } = report
  const projects = projectsOf(call, report).map(({ AffName }) => AffName)
  return {
    WorkReportId,
    ReportType,
    CreatePerson,
    Projects: projects.join('，'),
    Summarize,
    Cost,
    SubmitDate,
    ReviewCount: Reviews.length,
  }
}

/** The one report that a person has not submitted yet. */
const draftOf = (call: Call) => reports(call.group).all.find((report) => !report.SubmitDate && isOwn(call, report))

function openDraft(call: Call, id?: string) {
  const draft = draftOf(call)
  if (draft?.WorkReportId === id) return draft!
  throw refuse('草稿不存在，或已经提交！')
}

/** A report as the editor sends it. */
interface SentReport extends Pick<WorkReport, 'ReportType' | 'Date' | 'Summarize' | 'Plan' | 'Record' | 'Projects'> {
  /** Off: it stays a draft. */
  Submit: boolean
  Cost: string | number | null
  Persons: { PersonnelId: string }[]
  Files?: { FileId: string }[]
}

/** The code by which the app tells this refusal. */
const alreadySubmitted = 10170104

/**
 * Holds for submitting alone; a draft may lack its summary and readers. The draft being submitted
 * cannot clash with itself, because `readable` leaves drafts out.
 */
function checkSubmitted(call: Call, sent: SentReport) {
  if (!sent.Summarize) throw refuse('请输入完成工作！')
  if (!sent.Persons.length) throw refuse('请选择可见人！')
  const isSame = ({ ReportType, Date }: WorkReport) =>
    ReportType === sent.ReportType && Date.StartDate === sent.Date.StartDate
  if (readable(call, '1').some(isSame)) throw refuse('该周期的工作汇报已提交过！', alreadySubmitted)
}

/** Keeps what the editor sends: as the caller's draft, or for others to read. */
function save(call: Call, sent: SentReport, draft?: StoredReport) {
  if (sent.Submit) checkSubmitted(call, sent)
  const { group, person } = call
  const { ReportType, Date, Summarize, Plan, Record, Cost, Projects, Persons } = sent
  // Empty text and null count as 0 and pass, "abc" becomes NaN and is refused. Below, "12.50" is
  // stored as 12.5 and an empty cost as null.
  if (!(Number(Cost) >= 0)) throw refuse('产生费用格式不正确！')
  const fields = {
    ReportType,
    Date,
    Summarize,
    Plan,
    Record,
    Cost: Cost ? Number(Cost) : null,
    Projects,
    Persons: Persons.map(({ PersonnelId }) => reference(persons(group).get(PersonnelId))),
    SubmitDate: sent.Submit ? dateTime() : '',
  }
  // Submitting a draft changes the stored object, so id, files, reviews and views stay. `fields`
  // has none of these, which is why a new report gets empty ones here.
  const report = draft
    ? Object.assign(draft, fields)
    : reports(group).add({ ...fields, CreatePerson: reference(person), Files: [], Reviews: [], views: new Map() })
  saveFiles(call, report.Files, FileInModule.Affair, sent)
  // A draft ends here: nobody is told, and the caller gets no row.
  if (!sent.Submit) return
  tell(call, report, report.Persons, '提交了')
  return toRow(call, report)
}

/** What somebody did with a report, as others are told of it; the app then lists those of its author. */
const reminderOf = (
  { WorkReportId, ReportType, CreatePerson }: StoredReport,
  { LocationName }: PersonReference,
  text: string,
) => ({
  RemindType: 1,
  SubFunc: 1,
  RemindId: WorkReportId,
  FromPerson: CreatePerson.PersonnelId,
  Message: `${LocationName}${text}工作${reportType(ReportType).title}，请查阅。`,
})

/**
 * The message names the caller, while `FromPerson` stays the author of the report. The two differ
 * when a reader reviews.
 */
const tell = (call: Call, report: StoredReport, whom: PersonReference[], text: string) =>
  remindAll(call, whom, reminderOf(report, call.person, text))

/** The newest daily report of each author. */
sampleReminders.workReports = (group, person) => {
  const found = reports(group).all.filter(
    ({ ReportType, SubmitDate, Persons }) =>
      !ReportType && SubmitDate && Persons.some(({ PersonnelId }) => PersonnelId === person.PersonnelId),
  )
  // Of authors a, a, b the places 0 and 2 are kept, the first for each. This gives the newest
  // because the sample reports of an author are written latest first.
  const authors = found.map(({ CreatePerson }) => CreatePerson.PersonnelId)
  return found
    .filter((_, place) => authors.indexOf(authors[place]!) === place)
    .map((report) => reminderOf(report, report.CreatePerson, '提交了'))
}

const contents = ({ Summarize, Plan, Record, Cost, Projects, Persons }: WorkReport) => ({
  Summarize,
  Plan,
  Record,
  Cost,
  Projects,
  Persons,
})

export default endpoints('/uni/Routine/WorkReport/', {
  GetWorkReports(call) {
    const { Range, ReportType, PersonnelIds, ProjectId } = call.params
    // The conditions add up, and one that was not sent lets everything pass. "0" is text and
    // therefore true, so asking for daily reports does filter.
    const found = readable(call, Range).filter(
      (report) =>
        (!ReportType || report.ReportType === Number(ReportType)) &&
        (!PersonnelIds || PersonnelIds.split('|').includes(report.CreatePerson.PersonnelId)) &&
        (!ProjectId || report.Projects.includes(ProjectId)) &&
        inPeriod(call.params, report.Date.StartDate, report.Date.EndDate),
    )
    return paged(found, call.params, (report) => toRow(call, report))
  },
  GetDetail(call): ReportDetail {
    const report = open(call, call.params.WorkReportId)
    // Noted before the views are counted below, so a first look is already in the number sent
    // back.
    noteView(report.views, call)
    return { ...report, Projects: projectsOf(call, report), BrowseCount: report.views.size }
  },
  GetBrowsingHistorys(call) {
    const { views, Persons } = open(call, call.params.WorkReportId)
    const readers = Persons.map(({ PersonnelId }) => PersonnelId)
    return browsingHistory(views, call, readers)
  },
  /** The id of the report below in the list, or with `Previous` off of the one above; empty at either end. */
  GetPreOrNext(call) {
    const { WorkReportId, Range, Previous } = call.params
    const list = readable(call, Range)
    // `open` searches without the range, so a report can be readable and yet missing from `list`;
    // that gives -1. Without the test for it, -1 + 1 would answer with the first report. Past
    // either end there is no entry, and the answer is empty text.
    const place = list.indexOf(open(call, WorkReportId))
    return (place >= 0 && list[place + (Previous === 'true' ? 1 : -1)]?.WorkReportId) || ''
  },
  AddReview(call) {
    const { WorkReportId, Content, Files } = call.json('AddJson')
    const report = open(call, WorkReportId)
    if (!Content) throw refuse('请输入评阅内容！')
    const review: Review = {
      CreatePerson: reference(call.person),
      Content,
      Files: saveFiles(call, [], FileInModule.Affair, { Files }),
      CreateDate: dateTime(),
    }
    // New reviews go to the front, so the latest stands first.
    report.Reviews.unshift(review)
    tell(call, report, [report.CreatePerson], '评阅了您的')
    return review
  },

  GetEditDetail(call): ReportDetail | undefined {
    const draft = draftOf(call)
    return draft && { ...draft, Projects: projectsOf(call, draft), BrowseCount: 0 }
  },
  GetCopyInfo(call): ReportContents | undefined {
    // The first match is the latest one submitted, thanks to the order of `readable`.
    const last = readable(call, '1').find(({ ReportType }) => ReportType === Number(call.params.ReportType))
    return last && { ...contents(last), Projects: projectsOf(call, last) }
  },
  AddWorkReport(call) {
    const sent: SentReport = call.json('AddJson')
    // Looked up before saving, because afterwards there may be two drafts. It is removed only once
    // `save` has succeeded, so a refused draft does not cost the former one; a submitted report
    // leaves it in place.
    const former = draftOf(call)
    const row = save(call, sent)
    // a second draft, as of another phone, takes the place of the first
    if (former && !sent.Submit) reports(call.group).remove(former.WorkReportId)
    return row
  },
  UpdateWorkReport(call) {
    const sent = call.json('UpdateJson')
    return save(call, sent, openDraft(call, sent.WorkReportId))
  },
  // Goes through `openDraft`, so the id of a submitted report is refused.
  DeleteWorkReport: (call) => void reports(call.group).remove(openDraft(call, call.params.WorkReportId).WorkReportId),
})
