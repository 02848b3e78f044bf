import type { Group } from './organisation'
import { holder } from './persons'
import { dateTime, idOf, table } from './store'

export interface Reminder {
  /** What it comes from: 1 work reports, 2 affairs, 3 projects, 4 checks, 5 approvals, 6 hazards, 7 patrols. */
  RemindType: number
  /** The step there; those of the safety editions are higher by 10. */
  SubFunc: number
  /** The id of the record that waits. */
  RemindId: string
  /** Who caused it: a work report is found by its author. */
  FromPerson?: string
  Message: string
}

interface GivenReminder extends Reminder {
  /** Who was reminded. */
  PersonnelId: string
  MessageDate: string
  /** How often, since they looked last. */
  RemindCount: number
}

/** What the persons of a group have been told, the newest first. */
export const reminders = table('RemindMsgId', sampleReminders)

const subject = ({ RemindType, SubFunc, RemindId }: Reminder) => [RemindType, SubFunc, RemindId].join()

/** Tells a person of a record. What they have not read yet about the same step of it is counted into the new line. */
export function remind(group: Group, PersonnelId: string, reminder: Reminder) {
  const { all, add, remove } = reminders(group)
  const unread = all.find(
    (row) => row.RemindCount && row.PersonnelId === PersonnelId && subject(row) === subject(reminder),
  )
  if (unread) remove(unread.RemindMsgId)
  add({ ...reminder, PersonnelId, MessageDate: dateTime(), RemindCount: 1 + (unread?.RemindCount ?? 0) })
}

/** A kind of reminder. `kind` names the table of its record, as in `idOf`; the first rows there are what it reminds of. */
type Sample = [RemindType: number, SubFunc: number, kind: string, Message: string]

const officeSamples: Sample[] = [
  [1, 1, 'WorkReportId', '提交了工作日报，请查阅。'],
  [2, 1, 'affair', '您有一项新的事务，请按计划完成。'],
  [3, 1, 'AffairId', '您参与的项目已立项，请查看项目进度。'],
  [3, 2, 'AffairId', '您参与的项目更新了进度，请关注。'],
  [3, 3, 'affair', '您有一项新的项目任务，请按计划完成。'],
  [3, 4, 'affair', '您关注的项目任务有新的进展。'],
  [5, 1, 'application', '有一份申请等待您审批。'],
  [5, 2, 'application', '催办：有一份申请等待您审批，请尽快处理。'],
  [5, 3, 'application', '您提交的申请已审批。'],
  [5, 4, 'application', '有一份申请抄送给您，请查阅。'],
]

const editionSamples: Sample[] = [
  [4, 1, 'checkPlan', '您有一次新的检查，请查看检查计划。'],
  [4, 2, 'check', '有一份新的检查报告，请查阅。'],
  [4, 3, 'checkResult', '检查中发现问题，请在期限内整改。'],
  [6, 1, 'hazard', '有一条隐患上报，请下发整改。'],
  [6, 2, 'hazard', '您有一条隐患需要整改，请在期限内回复。'],
  [6, 3, 'hazard', '隐患整改已回复，请您复检。'],
  [6, 4, 'hazard', '隐患整改已通过复检，可查看整改档案。'],
  [7, 2, 'patrol', '巡检发现异常，请您整改并回复。'],
  [7, 3, 'patrol', '巡检整改已回复，请您复检。'],
  [7, 4, 'patrol', '巡检整改已通过复检，可查看整改档案。'],
]

const samples = [
  ...officeSamples,
  ...editionSamples,
  ...editionSamples.map(([type, step, kind, text]): Sample => [type, step + 10, 'safety ' + kind, text]),
]

/** One of each kind for whoever can sign in, and a thousand for the administrator. */
function sampleReminders(group: Group): GivenReminder[] {
  const author = holder(group, 'worker')
  const counts = { admin: 1000, manager: samples.length, checker: samples.length, worker: samples.length }
  return Object.entries(counts).flatMap(([account, count]) => {
    const { PersonnelId } = holder(group, account as keyof typeof counts)
    return Array.from({ length: count }, (_, place) => {
      const [RemindType, SubFunc, kind, text] = samples[place % samples.length]!
      const round = Math.floor(place / samples.length)
      return {
        PersonnelId,
        RemindType,
        SubFunc,
        RemindId: idOf(kind + group.GroupId, 1 + (round % 3)),
        FromPerson: author.PersonnelId,
        Message: RemindType === 1 ? author.LocationName + text : text,
        MessageDate: dateTime(new Date(Date.now() - (place * 5 + 0.2) * 3_600_000)),
        RemindCount: [1, 0, 2, 0, 0, 1, 0][place % 7]!,
      }
    })
  })
}
