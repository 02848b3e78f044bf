/*
 * Answers for two kinds of message: reminders, each kept for one person, and system messages,
 * which can be for several people or for everybody. The reminder functions start from the caller's
 * own, so somebody else's id is passed over without an error.
 */
import type { Paging } from '@/components/lists/usePagedList'
import type { SystemMessage } from '@/features/messages/records'
import { endpoints, type Call } from '../lib/api'
import { reminders, systemMessages } from '../lib/reminders'
import { paged } from '../lib/store'

const own = ({ group, person }: Call) =>
  reminders(group).all.filter(({ PersonnelId }) => PersonnelId === person.PersonnelId)

/** Those of the caller that "id|id" names. */
const named = (call: Call, ids = '') => own(call).filter(({ RemindMsgId }) => ids.split('|').includes(RemindMsgId))

const reminding = endpoints('/uni/AppMsg/', {
  GetMsgs: (call) =>
    paged(
      own(call).filter(({ RemindType }) => !call.params.RemindType || RemindType === Number(call.params.RemindType)),
      call.params,
    ),
  // Counts reminders, not the sum of their counts: two with 3 and 1 give 2.
  CountGroupMsg: (call) => own(call).filter(({ RemindCount }) => RemindCount).length,
  ReadMsg: (call) => named(call, call.params.RemindMsgId).forEach((reminder) => (reminder.RemindCount = 0)),
  ReadMsgs: (call) => named(call, call.params.RemindMsgIds).forEach((reminder) => (reminder.RemindCount = 0)),
  // `named` gives a filtered copy, so removing rows from the table during the loop skips none.
  DeleteMsgs: (call) =>
    named(call, call.params.RemindMsgIds).forEach(({ RemindMsgId }) => reminders(call.group).remove(RemindMsgId)),
})

const telling = endpoints('/and/Message/', {
  // Missing `PersonnelIds` means everybody; an empty array means nobody.
  GetSysMsgs: ({ group, person, params }): Paging<SystemMessage> =>
    paged(
      systemMessages(group).all.filter(({ PersonnelIds }) => PersonnelIds?.includes(person.PersonnelId) ?? true),
      params,
      ({ CreateDate, Content }) => ({ CreateDate, Content }),
    ),
})

export default [reminding, telling]
