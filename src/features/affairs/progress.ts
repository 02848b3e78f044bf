import type { Period } from '@/core/records'
import { firstMissing } from '@/components/forms/useSave'
import { validation } from '@/core/validation'
import { isTooMuch, type Workload } from './records'

/** What was done since the last time. */
export interface Feedback {
  /** The amount as it was typed. */
  Complated: string
  FeedbackDate: string
  Feedback: string
}

/** The work as it was finished. */
export interface Completion extends Period {
  /** The amount done in all, known or typed. */
  Complated: string | number
  ComplateRemark: string
}

/** What stands behind an amount that is done: its unit, and how much there is to do, where that was planned. */
export const unitOf = ({ Total, Unit }: Workload) => (Total ? `${Unit}，共${Total}${Unit}` : Unit)

const tooMuch = (workload: Workload, done: number) => (isTooMuch(workload, done) ? '完成量超限' : '')

/** Why progress cannot be reported like this. */
export const feedbackProblem = ({ Complated, FeedbackDate, Feedback }: Feedback, workload: Workload) =>
  firstMissing([Feedback.trim(), '请输入进度说明'], [FeedbackDate, '请选择日期']) ||
  validation.check(Complated, { number: true, ignoreEmpty: true }) ||
  tooMuch(workload, workload.Complated + Number(Complated))

/** Why an affair cannot be completed like this. */
export const completionProblem = ({ Complated, StartDate, EndDate, ComplateRemark }: Completion, workload: Workload) =>
  firstMissing([ComplateRemark.trim(), '请输入进度说明'], [StartDate, '请选择开始日期'], [EndDate, '请选择结束日期']) ||
  validation.check(Complated, { number: true, min: 0, requiredMsg: '请输入累计完成' }) ||
  tooMuch(workload, Number(Complated))
