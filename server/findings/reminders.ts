import { groups } from '../lib/organisation'
import { sampleReminders } from '../lib/reminders'
import { idOf } from '../lib/store'

/** The kind names the table of the records, as in `idOf`; those of the safety edition have "safety " before it. */
const steps: [RemindType: number, SubFunc: number, kind: string, Message: string][] = [
  [4, 2, 'check', '有一份新的检查报告，请查阅。'],
  [4, 3, 'checkResult', '检查中发现问题，请在期限内整改。'],
]

/** The larger group has no environmental applications. */
sampleReminders.findings = (group) =>
  steps.flatMap(([RemindType, SubFunc, kind, Message]) =>
    (group === groups[0] ? ['', 'safety '] : ['safety ']).map((edition) => ({
      RemindType,
      SubFunc: SubFunc + (edition ? 10 : 0),
      RemindId: idOf(edition + kind + group.GroupId, 1),
      Message,
    })),
  )
