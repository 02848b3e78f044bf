import type { ChangedItem } from '@/features/projects/records'
import { addProgress } from '../lib/activity'
import { endpoints, refuse, type Call } from '../lib/api'
import { reference } from '../lib/persons'
import { dateTime, periodToSeconds, toSeconds } from '../lib/store'
import { openAffair, tell, type Affair, type Right } from './affairRecords'

/** What progress can be reported on. */
export type Work = Pick<Affair, 'Workload' | 'ActDate'>

/** The part that projects play in this; they put in their own functions. */
export const projectWork: {
  /** A work item that nobody was assigned to, if the caller may report its progress. */
  find?: (call: Call, id: string) => Work | undefined
  /** What progress on a work item changes in its project. */
  changes?: (call: Call, id: string) => ChangedItem[]
} = {}

/** An affair; or, where `From` is 1, a work item that is none. */
function openWork(call: Call, id: string, right?: Right) {
  if (call.params.From !== '1') return openAffair(call, id, right)
  const item = projectWork.find?.(call, id)
  if (!item) throw refuse('您无权反馈该工作的进度！')
  return item
}

const isAffair = (work: Work): work is Affair => 'submissions' in work

function setDone({ Workload }: Work, amount: number) {
  const { Total, Unit } = Workload
  if (!(amount >= 0) || (Unit === '%' && amount > (Total ?? 100))) throw refuse('完成量超限')
  // 0.1 + 0.2 is to be 0.3
  Workload.Complated = Number(amount.toFixed(6))
}

const workload = (call: Call) => openWork(call, call.params.AffairId ?? '').Workload

/** Ends the acceptance of an affair that waits for the caller. */
function decide(call: Call, id: string, CheckStatus: number, Opinion = '') {
  const affair = openAffair(call, id, 'Check')
  affair.WaitCheck = false
  Object.assign(affair.submissions[0]!, { CheckStatus, CheckDate: dateTime(), Opinion })
  return affair
}

/** Hands finished work in, where somebody has to accept it. */
function submit(call: Call, affair: Affair) {
  if (!affair.NeedCheck) {
    tell(call, 'checked', affair, [affair.CreatePerson], '完成了事务')
    return false
  }
  affair.WaitCheck = true
  affair.submissions.unshift({
    Submitor: reference(call.person),
    SubmitDate: dateTime(),
    Checker: affair.Checker,
    CheckStatus: 0,
    CheckDate: '',
    Opinion: '',
    ActDate: affair.ActDate,
  })
  tell(call, 'submitted', affair, [affair.Checker], '提交了事务，请您验收')
  return true
}

export default endpoints('/uni/Affair/AffItem/', {
  GetWorkload: workload,
  /** Whoever completes the work has usually done all of it. */
  GetComplateInfo(call) {
    const known = workload(call)
    return { ...known, Complated: known.Total || known.Complated }
  },
  AddProFeedback(call) {
    const { AffairId, Feedback, FeedbackDate, Complated, Files } = call.json('FeedbackJson')
    const work = openWork(call, AffairId, 'Feedback')
    if (!Feedback) throw refuse('请输入进度说明')
    if (!FeedbackDate) throw refuse('请选择日期')
    const amount = Number(Complated || 0)
    setDone(work, work.Workload.Complated + amount)
    work.ActDate.StartDate ||= toSeconds(FeedbackDate)
    const { Complated: all, Unit } = work.Workload
    const log = addProgress(call, AffairId, `反馈进度：本次完成${amount}${Unit}，累计完成${all}${Unit}`, FeedbackDate, {
      Content: Feedback,
      Files,
    })
    if (isAffair(work)) tell(call, 'progress', work, [work.CreatePerson, work.Manager], '反馈了事务进度')
    return { ...log, ChangedItems: projectWork.changes?.(call, AffairId) }
  },

  SubmitCheck(call) {
    const { AffairId, ComplateRemark, ActDate, Complated, Files } = call.json('CheckJson')
    const work = openWork(call, AffairId, 'Complate')
    if (!ComplateRemark) throw refuse('请输入进度说明')
    if (!ActDate?.StartDate) throw refuse('请选择开始日期')
    if (!ActDate.EndDate) throw refuse('请选择结束日期')
    setDone(work, Number(Complated || 0))
    work.ActDate = periodToSeconds(ActDate)
    const waits = isAffair(work) && submit(call, work)
    const log = addProgress(
      call,
      AffairId,
      waits ? '完成事务，提交验收' : '完成事务',
      `${ActDate.StartDate} ~ ${ActDate.EndDate}`,
      { Content: ComplateRemark, Files },
    )
    return { ...log, ChangedItems: projectWork.changes?.(call, AffairId) }
  },
  CheckPass(call) {
    const affair = decide(call, call.params.AffairId ?? '', 1)
    tell(call, 'checked', affair, [affair.Manager, affair.CreatePerson], '验收通过了事务')
    return addProgress(call, affair.AffairId, '验收通过')
  },
  CheckReject(call) {
    const { AffairId, Opinion, Files } = call.json('RejectJson')
    if (!Opinion) throw refuse('请输入验收意见')
    const affair = decide(call, AffairId, 2, Opinion)
    affair.ActDate = { ...affair.ActDate, EndDate: '' }
    tell(call, 'checked', affair, [affair.Manager, affair.CreatePerson], '验收未通过事务')
    return addProgress(call, AffairId, '验收不通过', '', { Content: Opinion, Files })
  },
})
