import type { PersonReference } from '@/components/forms/pick'
import type { Reminder as GivenReminder } from '@/features/messages/records'
import type { Call } from './api'
import type { Group } from './organisation'
import { holder, type Person } from './persons'
import { dateTime, inDays, table } from './store'

/**
 * What a person is told of a record. `RemindType` is the application, as in the app's table of reminders; the steps of
 * the safety editions are higher by 10. `FromPerson` caused it.
 */
export type Reminder = Pick<GivenReminder, 'RemindType' | 'SubFunc' | 'RemindId' | 'FromPerson' | 'Message'>

/** With whom it was left. */
interface StoredReminder extends Omit<GivenReminder, 'RemindMsgId'> {
  PersonnelId: string
}

/** What the persons of a group have been told, the newest first. */
export const reminders = table('RemindMsgId', seed)

const subject = ({ RemindType, SubFunc, RemindId }: Reminder) => [RemindType, SubFunc, RemindId].join()

/** Tells a person of a record. What they have not read yet about the same step of it is counted into the new line. */
function remind(group: Group, PersonnelId: string, reminder: Reminder) {
  const { all, add, remove } = reminders(group)
  const unread = all.find(
    (row) => row.RemindCount && row.PersonnelId === PersonnelId && subject(row) === subject(reminder),
  )
  if (unread) remove(unread.RemindMsgId)
  add({ ...reminder, PersonnelId, MessageDate: dateTime(), RemindCount: 1 + (unread?.RemindCount ?? 0) })
}

/** Reminds persons of what the caller does. Who does something need not be told. */
export function remindAll({ group, person }: Call, whom: { PersonnelId: string }[], reminder: Reminder) {
  for (const id of new Set(whom.map(({ PersonnelId }) => PersonnelId)))
    if (id !== person.PersonnelId) remind(group, id, reminder)
}

/** What somebody did with an affair or an application, as others are told of it. */
export const reminderOf = (
  [RemindType, SubFunc]: [number, number],
  { AffairId, AffName }: { AffairId: string; AffName: string },
  { PersonnelId, LocationName }: PersonReference,
  text: string,
): Reminder => ({
  RemindType,
  SubFunc,
  RemindId: AffairId,
  FromPerson: PersonnelId,
  Message: `${LocationName}${text}：${AffName}`,
})

/** What the sample records have reminded a person of. Each feature puts in its own function, under its name. */
export const sampleReminders: Record<string, (group: Group, person: Person) => Reminder[]> = {}

/** When they came, on each day before today. */
const times = ['18:00:00', '11:05:00', '08:35:00']

/** All of them for whoever can sign in, the first steps of each record last; for the administrator a thousand. */
function seed(group: Group): StoredReminder[] {
  return (['admin', 'manager', 'checker', 'worker'] as const).flatMap((account) => {
    const person = holder(group, account)
    const known = Object.values(sampleReminders)
      .flatMap((remindersOf) => remindersOf(group, person))
      .sort((one, other) => (one.SubFunc % 10) - (other.SubFunc % 10) || one.RemindType - other.RemindType)
    return Array.from({ length: account === 'admin' ? 1000 : known.length }, (_, place) => ({
      ...known[place % known.length]!,
      PersonnelId: person.PersonnelId,
      MessageDate: inDays(-1 - Math.floor(place / times.length), times[place % times.length]),
      RemindCount: [1, 0, 2, 0, 0, 1, 0][place % 7]!,
    }))
  })
}

// for everybody, the newest first
const announcements = `
系统将于本周六22:00至24:00升级，期间可能无法登录，请提前保存工作。
您的密码已使用超过90天，建议在“我的”中修改。
新版本增加了离线草稿：没有信号时填写的内容不会丢失。
本月隐患排查任务已生成，请在“隐患排查”中查看。
拍照水印现在可以同时显示区域名称和经纬度。
地图服务维护已完成，定位恢复正常。
通讯录已与人事系统同步。
文档空间单个文件的上限调整为100MB。
节假日期间值班电话不变。
审批提醒延迟的问题已解决。
请各单位核对企业信息，联系人变更后及时更新。
欢迎使用，遇到问题请在“意见反馈”中告诉我们。
`

/** What the system tells persons, or everybody, without a record to open. */
export const systemMessages = table('SysMsgId', () =>
  announcements
    .trim()
    .split('\n')
    .map((Content, place): { Content: string; CreateDate: string; PersonnelIds?: string[] } => ({
      Content,
      CreateDate: inDays(-2 - place * 6, '09:30:00'),
    })),
)
