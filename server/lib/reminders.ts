import type { Reminder as GivenReminder } from '@/features/messages/records'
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
export function remind(group: Group, PersonnelId: string, reminder: Reminder) {
  const { all, add, remove } = reminders(group)
  const unread = all.find(
    (row) => row.RemindCount && row.PersonnelId === PersonnelId && subject(row) === subject(reminder),
  )
  if (unread) remove(unread.RemindMsgId)
  add({ ...reminder, PersonnelId, MessageDate: dateTime(), RemindCount: 1 + (unread?.RemindCount ?? 0) })
}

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
