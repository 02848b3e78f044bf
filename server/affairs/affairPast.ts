/*
 * Makes up the past of a sample affair: operations, progress, uploads, chats and views. It follows
 * the dates, people, workload and submission that the affair already has, so that the details
 * agree with the lists. Events are told from the oldest on, and `note` and `report` put each in
 * front, so the newest ends up first.
 */
import type { PersonReference } from '@/components/forms/pick'
import { AffChatType, FileInModule } from '@/core/enums'
import type { Activity, Chat } from '../lib/activity'
import { sampleFiles } from '../lib/files'
import type { Group } from '../lib/organisation'
import { persons } from '../lib/persons'
import { dateTime, dice, idOf } from '../lib/store'
import type { Affair } from './affairRecords'

const reports = [
  '已完成现场勘查，材料和人员到位。',
  '按计划推进，现场照片见附件。',
  '本周完成过半，剩余部分等待停车窗口。',
  '已与车间确认作业时间，作业票办理完毕。',
  '主体工作完成，正在整理记录。',
]

const remarks = [
  '请注意安全，作业前确认隔离措施。',
  '备件明天上午到货，到货后我通知大家。',
  '昨天现场看过，进度正常。',
  '照片已上传，请确认是否符合要求。',
  '这项工作需要仪表班配合，请提前半天通知。',
  '收到，今天下午安排。',
  '检测报告出来了，结果合格。',
]

/** What went on around a sample affair until now. It is made up when somebody looks. */
export function beginAffair(group: Group, affair: Affair, activity: Activity) {
  const luck = dice(affair.AffairId)
  const { CreatePerson, Manager, Participants, CreateDate, ActDate, Workload, submissions } = affair
  const people = [CreatePerson, Manager, ...Participants]
  const files = (by: PersonReference, date: string, ...names: string[]) =>
    sampleFiles({ group, author: persons(group).get(by.PersonnelId), module: FileInModule.Affair, date }, ...names)

  const note = (by: PersonReference, ModifyDate: string, text: string) =>
    activity.operations.unshift({ ModifyDate, Operation: by.LocationName + text })
  // Each report is also noted among the operations, so the two lists do not drift apart.
  const report = (by: PersonReference, date: string, LogContent: string, Content = '', ...pictures: string[]) => {
    note(by, date, LogContent)
    const Files = files(by, date, ...pictures)
    activity.progress.unshift({ CreatePerson: by, CreateDate: date, LogContent, Content, Files })
  }

  note(CreatePerson, CreateDate, '新建事务')
  if (luck.likely(0.6))
    activity.uploads.push({
      CreateDate,
      Files: files(CreatePerson, CreateDate, '现场照片', `${affair.AffName.slice(0, 20)}技术要求.pdf`),
    })

  if (Workload.Complated) {
    // A number and its unit joined as text: 60 and '%' give '60%'.
    const done = Workload.Complated + Workload.Unit
    report(
      Manager,
      `${ActDate.StartDate.slice(0, 10)} 17:05:00`,
      `反馈进度：累计完成${done}`,
      luck.pick(reports),
      '作业现场',
    )
  }
  // Submissions stand newest first, so this is the latest. While its CheckStatus is 0 nobody has
  // decided, and no result is reported.
  const [submission] = submissions
  if (submission) {
    const { Submitor, SubmitDate, Checker, CheckStatus, CheckDate, Opinion } = submission
    report(Submitor, SubmitDate, '完成事务，提交验收', '工作已全部完成，请验收。', '完工照片1', '完工照片2')
    if (CheckStatus) report(Checker, CheckDate, CheckStatus === 1 ? '验收通过' : '验收不通过', Opinion)
  } else if (ActDate.EndDate) report(Manager, ActDate.EndDate, '完成事务', '工作已全部完成。')

  const end = Date.parse(ActDate.EndDate || dateTime())
  const count = Participants.length > 1 ? 24 : luck.number(0, 4)
  // Five hours between chats at most, less where the time is short: 24 chats in 48 hours are 2
  // hours apart. The newest is then 0.8 hours before the end and the oldest 46.8, still after the
  // creation. With a count of 0 the step is never used.
  const step = Math.min(5 * 3_600_000, (end - Date.parse(CreateDate)) / count)
  activity.chats = Array.from({ length: count }, (_, place): Chat => {
    const by = luck.pick(people)
    // Places 1, 7, 13 and 19 of 24 have a file.
    const hasFile = place % 6 === 1
    const date = dateTime(new Date(end - (place + 0.4) * step))
    // Place 0 is the newest chat, so the number in the id counts down and ids grow with time.
    return {
      ChatId: idOf('chat' + affair.AffairId, count - place),
      // voice notes of other apps stand among them
      ChatType: hasFile ? AffChatType.TextAndFile : place === 3 ? AffChatType.Voice : AffChatType.Normal,
      Content: luck.pick(remarks),
      CreatePerson: by,
      CreateDate: date,
      Files: hasFile ? files(by, date, '现场情况') : [],
    }
  })
  // Views lie seven hours apart, in the order of the people. Somebody who is here twice, as
  // creator and manager, keeps the later time.
  for (const [place, { PersonnelId }] of people.entries())
    if (luck.likely(0.6))
      activity.views.set(PersonnelId, dateTime(new Date(Date.parse(CreateDate) + (place + 1) * 7 * 3_600_000)))
}
