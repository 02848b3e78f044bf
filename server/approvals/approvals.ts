import type { ApprovalCounts } from '@/features/home/records'
import { endpoints } from '../lib/api'
import { isManager } from '../lib/persons'
import { sampleReminders } from '../lib/reminders'
import { idOf } from '../lib/store'

sampleReminders.approvals = (group, person) =>
  [
    '有一份申请等待您审批。',
    '催办：有一份申请等待您审批，请尽快处理。',
    '您提交的申请已审批。',
    '有一份申请抄送给您，请查阅。',
  ]
    .map((Message, place) => ({
      RemindType: 5,
      SubFunc: 1 + place,
      RemindId: idOf('application' + group.GroupId, 1),
      Message,
    }))
    // only managers approve
    .filter(({ SubFunc }) => SubFunc > 2 || isManager(person))

export default endpoints('/uni/Affair/AffApply/', {
  GetApplyNewCount: ({ person }): ApprovalCounts => ({
    UnComplete: person.Account === 'demo' ? 0 : 1,
    Approving: isManager(person) ? 3 : 0,
    HasNewCopy: isManager(person),
  }),
})
