/*
 * Serves the check reports of both editions: listing, reading, saving, submitting, deleting,
 * signing and passing on copies. `inEdition` closes over one edition's tables, and its handlers
 * reach a single report through `find`, or through `draft` where it must still be open. A save
 * first checks permissions and reads the head and the changes, then stores the report and keeps
 * its changes; a submission goes on to start the rectification of results with `CheckStatus` 2 and
 * to send out the copies. From then on the whole group sees the report, and it can no longer be
 * saved over.
 */
import type {
  CheckItem,
  CheckReport,
  CheckReportRow,
  ItemToRead,
  ReportToRead,
  SavedReport,
} from '@/features/checks/records'
import type { CheckedResult } from '@/features/checks/awards'
import type { PersonReference } from '@/components/forms/pick'
import { endpoints, refuse, type Call } from '../lib/api'
import { groups, type Group } from '../lib/organisation'
import { isManager, isOwn, reference } from '../lib/persons'
import { remindAll, sampleReminders } from '../lib/reminders'
import { contains, dateTime, inPeriod, nextNumber, paged } from '../lib/store'
import { addCopies, headTexts, readHead, readPersons } from './checkHead'
import { checkPlans, plansOf } from './checkPlans'
import { checkReports, checkResults, textsOf, type StoredReport, type StoredResult } from './checkRecords'
import { itemsOf, readChanges, resultsOf, type SentChanges } from './checkChanges'
import { resultRoads } from './checkRoad'
import { stepIn, type Edition, type Prefix } from './dangerSources'
import { waitsForRect } from './findings'

type Report = StoredReport & { SecCheckId: string }

/** What submitted reports found, for awards and penalties. */
export const checkedResults = (edition: Edition, group: Group): (CheckedResult & { SecCheckId: string })[] =>
  checkReports[edition](group)
    .all.filter(({ submitted }) => submitted)
    .flatMap((report) => {
      const { CheckPersons } = headTexts(report)
      // Indexed by id so that a result finds its item's name in one lookup. The `!` below relies
      // on every result pointing to an item of the same report; one that does not would make the
      // call throw for the whole group.
      const items = new Map(itemsOf(edition, group, report.SecCheckId).map((item) => [item.SecCheckItemId, item]))
      return resultsOf(edition, group, report.SecCheckId).map((result) => ({
        SecCheckId: report.SecCheckId,
        SecCheckItemId: result.SecCheckItemId,
        SecCheckItemName: items.get(result.SecCheckItemId)!.SecCheckItemName,
        ByCheck: report.ByCheck,
        PlanName: report.SecCheckPlanName ?? '',
        CheckStatus: result.CheckStatus,
        Result: result.Result,
        CheckPersons,
        CreateDate: report.CreateDate,
      }))
    })

const news = (edition: Edition, { SecCheckId }: Report) => ({
  RemindType: 4,
  SubFunc: stepIn(edition, 2),
  RemindId: SecCheckId,
  Message: '有一份新的检查报告，请查阅。',
})

/** The gravest verdict comes last. */
const gravity = [0, 1, 3, 2]

function inEdition(edition: Edition, prefix: Prefix) {
  const reports = checkReports[edition]

  // The key holds the edition, so the second call of `inEdition` adds to the first instead of
  // replacing it. A person gets at most one sample: the first submitted report in the table that
  // names them for a copy.
  sampleReminders[`${edition} check reports`] = (group, person) =>
    reports(group)
      .all.filter(
        ({ submitted, CopyTos }) => submitted && CopyTos.some((copied) => copied.PersonnelId === person.PersonnelId),
      )
      .slice(0, 1)
      .map((report) => news(edition, report))

  /** The administrator counts as the author of all reports. */
  const isAuthor = (call: Call, report: Report) => call.person.Role === 'admin' || isOwn(call, report)
  const mayAdd = ({ person }: Call) => person.Role !== 'worker'
  const checks = ({ person }: Call, { CheckPersons }: Report) =>
    CheckPersons.some(({ PersonnelId }) => PersonnelId === person.PersonnelId)
  // Submission ends editing for everybody, the administrator included. Before it, the persons
  // listed as checkers may change the draft as well, though submitting and deleting stay with the
  // author.
  const mayEdit = (call: Call, report: Report) => !report.submitted && (isAuthor(call, report) || checks(call, report))

  // Drafts show up only for those who may edit them. `find` applies the same rule to a single
  // report, so the list offers none that would then be refused.
  const visible = (call: Call) => reports(call.group).all.filter((report) => report.submitted || mayEdit(call, report))

  const mayLocate = (call: Call, report: Report) => isAuthor(call, report) || isManager(call.person)
  /** Who was checked signs on the phone of whoever did it. */
  const maySign = (call: Call, report: Report) =>
    report.submitted && !report.signature && (isAuthor(call, report) || checks(call, report))

  /** How far a report is: 0 draft, 2 with something to put right, 3 completed. */
  const statusOf = (group: Group, { SecCheckId, submitted }: Report) =>
    submitted ? (resultsOf(edition, group, SecCheckId).some(({ RectStatus }) => RectStatus % 3) ? 2 : 3) : 0

  function summary(call: Call, report: Report): Omit<SavedReport, 'ClientIds'> {
    const { SecCheckId, SecCheckNo, CreateDate } = report
    // Verdicts are compared by their place in `gravity`, not by their number. Results 1, 3 and 2
    // become places 1, 2 and 3; the largest, 3, leads back to status 2. The extra 0 in `Math.max`
    // gives a report without results the status 0 rather than -Infinity.
    const verdicts = resultsOf(edition, call.group, SecCheckId).map(({ CheckStatus }) => gravity.indexOf(CheckStatus))
    // `statusOf` takes the remainder by 3, so a `RectStatus` of 0 or 3 counts as settled and 1 or
    // 2 as open. One open result keeps a submitted report at 2; a submitted one without results is
    // at 3.
    return {
      SecCheckId,
      SecCheckNo,
      CreateDate,
      DataStatus: statusOf(call.group, report),
      CheckStatus: gravity[Math.max(0, ...verdicts)]!,
      CheckItemCount: itemsOf(edition, call.group, SecCheckId).length,
      CanEdit: mayEdit(call, report),
    }
  }

  function find(call: Call, id = call.params.SecCheckId) {
    const report = reports(call.group).get(id)
    if (!report.submitted && !mayEdit(call, report)) throw refuse('该检查报告尚未提交！')
    return report
  }

  function draft(call: Call, id?: string) {
    const report = find(call, id)
    if (report.submitted) throw refuse('该检查报告已提交，不能再修改！')
    return report
  }

  /** The items that follow one in a report, each with its results as `show` gives them. */
  const someItems =
    <Shown>(show: (result: StoredResult & { SecCheckItemResultId: string }) => Shown) =>
    (call: Call) => {
      // `PeerSort` works as a cursor: the caller sends the last one it has and gets the items
      // after it. With 29 and no `PageSize` these are up to 30 items from 30 on. Without
      // `PeerSort` the bound is -1, so an item at 0 is included.
      const { PeerSort, PageSize } = call.params
      const { SecCheckId } = find(call)
      const all = resultsOf(edition, call.group, SecCheckId)
      return itemsOf(edition, call.group, SecCheckId)
        .filter((item) => item.PeerSort > Number(PeerSort ?? -1))
        .slice(0, Number(PageSize) || 30)
        .map((item) => ({
          ...item,
          Results: all.filter(({ SecCheckItemId }) => SecCheckItemId === item.SecCheckItemId).map(show),
        }))
    }

  /** Tells those who get a copy. */
  const copy = (call: Call, report: Report, copied: PersonReference[]) =>
    remindAll(call, copied, { ...news(edition, report), FromPerson: call.person.PersonnelId })

  function readReport({ group }: Call, sent: any) {
    // The plan's name is stored in the report beside its id. Both keys exist even when no plan was
    // sent, so that `Object.assign` in `SaveSecCheck` clears a plan chosen earlier instead of
    // leaving it.
    const plan = sent.SecCheckPlanId && checkPlans[edition](group).get(sent.SecCheckPlanId)
    return {
      SecCheckPlanId: plan?.SecCheckPlanId,
      SecCheckPlanName: plan?.PlanName,
      ...readHead(edition, group, sent),
      ByCheck: sent.ByCheck ?? '',
      ByCheckId: sent.ByCheckId,
      EntrustId: sent.EntrustId,
      Location: sent.Location,
      CopyTos: readPersons(group, sent.CopyToIds),
    }
  }

  function requireHead(head: ReturnType<typeof readReport>, submits: boolean) {
    if (!head.StartDate || !head.EndDate) throw refuse('请选择检查日期！')
    if (!submits) return
    const { SecCheckProps, CheckPersons, CheckGroups, ByCheck } = head
    if (!(SecCheckProps.length && CheckPersons.length && CheckGroups.length && ByCheck))
      throw refuse('请填写完整后再提交！')
  }

  return endpoints(`${prefix}SecCheck/`, {
    HasPermAddSecCheck: mayAdd,

    GetCount(call) {
      const all = visible(call)
      // Taken from the whole group, not from the visible reports: the figure has to equal the
      // total that `GetSecCheckItemRects` gives without a `Range`.
      const results = checkResults[edition](call.group).all
      return {
        Plan: plansOf(edition, call).length,
        Create: all.length,
        UnSubmit: all.filter(({ submitted }) => !submitted).length,
        UnRect: results.filter(waitsForRect).length,
        ComplatedRpt: all.filter((report) => statusOf(call.group, report) === 3).length,
      }
    },

    GetSecChecks(call) {
      const { KeyWords, DataStatus, CheckStatus, ProjectIds } = call.params
      const wanted = ProjectIds && ProjectIds.split('|')
      // Rows are worked out before filtering because both statuses are derived, not stored. As
      // text, a status of '0' is truthy, so asking for drafts with `DataStatus` 0 does filter.
      const found = visible(call)
        .map((report) => ({ report, row: summary(call, report) }))
        .filter(
          ({ report, row }) =>
            (!DataStatus || row.DataStatus === Number(DataStatus)) &&
            // a draft has no verdict yet
            (!CheckStatus || (report.submitted && row.CheckStatus === Number(CheckStatus))) &&
            inPeriod(call.params, report.CreateDate) &&
            (!wanted || wanted.includes(report.Project?.AffairId ?? '')) &&
            contains(KeyWords, textsOf(report).SecCheckProps, report.ByCheck, report.CreatePerson.LocationName),
        )
      return paged(found, call.params, ({ report, row }): CheckReportRow => ({
        ...row,
        SecCheckName: textsOf(report).SecCheckProps,
        PlanName: report.SecCheckPlanName,
        ByCheck: report.ByCheck,
        CreatePerson: report.CreatePerson,
      }))
    },

    GetSecCheckDetail(call): CheckReport {
      const report = draft(call, call.params.SecCheckId)
      return { ...report, CanSubmit: isAuthor(call, report) }
    },
    GetSecCheckItems: someItems((result): CheckItem['Results'][number] => result),

    GetSecCheckRptDetail(call): ReportToRead {
      const report = find(call)
      // The order of the spreads counts: `textsOf` comes after the record so that its
      // `SecCheckProps` replaces the stored one.
      return {
        ...report,
        ...summary(call, report),
        ...textsOf(report),
        CanLocation: mayLocate(call, report),
      }
    },
    GetSecCheckRptItems: someItems((result): ItemToRead['Results'][number] => ({
      ...result,
      RectManager: result.RectManager?.LocationName,
      ReChecker: result.ReChecker?.LocationName,
    })),

    SaveSecCheck(call): SavedReport {
      const { group } = call
      const { SecCheckId, ClientId, OpType, Signature, ...sent } = call.json('SecCheckJson')
      const known = SecCheckId && draft(call, SecCheckId)
      const submits = OpType === 1
      if (!known && !mayAdd(call)) throw refuse('无权限填写检查报告！')
      if (submits && known && !isAuthor(call, known)) throw refuse('无权限提交检查报告！')
      if (submits && !Signature) throw refuse('请签名！')
      const head = readReport(call, sent)
      requireHead(head, submits)
      // Read before the report is stored, so a refusal up to this point leaves no half-saved
      // report. `keep` has to wait, because a new report receives its id from `add`.
      const changes = readChanges(edition, call, sent as SentChanges, SecCheckId, submits)

      // Nothing writes the draft back after `Object.assign`, so `get` has to hand out the stored
      // record itself and not a copy.
      const report: Report = known
        ? Object.assign(known, head)
        : reports(group).add({
            ...head,
            SecCheckNo: nextNumber('JC', reports(group).all, 'SecCheckNo'),
            CreatePerson: reference(call.person),
            CreateDate: dateTime(),
            submitted: false,
          })
      const ClientIds = changes.keep(report)
      // Comes after `keep`, because the results to start are read back from the table and must
      // include those just sent.
      if (submits) {
        report.submitted = true
        for (const result of resultsOf(edition, group, report.SecCheckId))
          if (result.CheckStatus === 2) resultRoads[edition].start(call, result)
        copy(call, report, report.CopyTos)
      }
      if (!known) ClientIds.push({ ClientId, Id: report.SecCheckId })
      return { ...summary(call, report), ClientIds }
    },

    DeleteSecCheck(call) {
      const report = draft(call, call.params.SecCheckId)
      if (!isAuthor(call, report)) throw refuse('只能删除自己的检查报告！')
      // The items go through the same `readChanges` and `keep` as in a save, before the report
      // itself, which `keep` still needs, is removed.
      readChanges(edition, call, dropAll, report.SecCheckId, false).keep(report)
      reports(call.group).remove(report.SecCheckId)
    },

    UpdateSecCheckLocation(call) {
      const report = find(call)
      if (!mayLocate(call, report)) throw refuse('无权限修改发生地！')
      const { Location = '', Lat, Lng } = call.params
      report.Location = { Location, Lat: Number(Lat), Lng: Number(Lng) }
    },

    AddSecCheckCopyTo(call): PersonReference[] {
      const report = find(call)
      const added = addCopies(call, report)
      copy(call, report, added)
      return added
    },

    CanByCheckSignatured: (call) => maySign(call, find(call)),
    SaveByCheckSignatured(call) {
      const report = find(call)
      if (!maySign(call, report)) throw refuse('该检查报告已由受检方签名，或尚未提交！')
      // `maySign` reads a missing signature as unsigned, so storing an empty one would leave the
      // report open to another signing.
      if (!call.params.Signature) throw refuse('请签名！')
      report.signature = call.params.Signature
    },
  })
}

const dropAll: SentChanges = {
  Items: [],
  DeleteItems: [],
  DeleteResults: [],
  DeleteFiles: [],
  DeleteRecords: [],
  ClearAllItem: true,
}

/**
 * The third family shares its path with the environmental one, '/and/' plus 'SecCheck/', and adds
 * `GetByCheckType` there; the safety path gets none from here.
 */
export default [
  inEdition('environmental', '/and/'),
  inEdition('safety', '/and/Security/'),
  endpoints('/and/SecCheck/', {
    /** Who is checked: 1 is a unit of the group, otherwise a company. */
    GetByCheckType: ({ group }) => (group === groups[0] ? 0 : 1),
  }),
]
