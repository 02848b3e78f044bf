import { validation } from '@/core/validation'
import { isTooMuch, type Workload } from './records'

/** What stands behind an amount that is done: its unit, and how much there is to do, where that was planned. */
export const unitOf = ({ Total, Unit = '' }: Workload) => (Total ? `${Unit}，共${Total}${Unit}` : Unit)

const tooMuch = (workload: Workload, done: number) => (isTooMuch(workload, done) ? '完成量超限' : undefined)

/** What is wrong with an amount that was done since the last time. One below 0 takes back what was reported too much. */
export const faultOfMore = (typed: string, workload: Workload) =>
  validation.check(typed, { number: true }) || tooMuch(workload, workload.Complated + Number(typed))

/** What is wrong with the amount that was done in all. */
export const faultOfAll = (typed: string | number, workload: Workload) =>
  validation.check(typed, { number: true, min: 0 }) || tooMuch(workload, Number(typed))
