import { AffStatus } from '@/core/enums'
import type { Delay } from '@/features/affairs/delay'
import { dateTime } from '../lib/store'
import type { Affair } from './affairRecords'

type Timed = Pick<Affair, 'PlanDate' | 'ActDate' | 'WaitCheck' | 'Halt'>

const dayOf = (date: string) => date.slice(0, 10)

/** How an affair stands at a time. Whole days count: what is planned for today is not late today. */
export function statusOf({ PlanDate, ActDate, WaitCheck, Halt }: Timed, now = dateTime()) {
  if (Halt) return Halt
  const late = dayOf(ActDate.EndDate || now) > dayOf(PlanDate.EndDate)
  if (ActDate.EndDate && !WaitCheck) return late ? AffStatus.DeferredCompleted : AffStatus.Completed
  if (late) return AffStatus.Deferred
  return ActDate.StartDate || PlanDate.StartDate <= now ? AffStatus.Underway : AffStatus.NotStart
}

/** Whole days from one date to another. */
export const days = (from: string, to: string) => (Date.parse(dayOf(to)) - Date.parse(dayOf(from))) / 86_400_000

/** The days by which work is behind its plan. */
export const daysLate = ({ PlanDate, ActDate }: Pick<Timed, 'PlanDate' | 'ActDate'>, now = dateTime()) =>
  Math.max(0, days(PlanDate.EndDate, ActDate.EndDate || now))

/** The days by which an affair is ahead of its plan (below 0) or behind it, and those that are left. */
export function delayOf(affair: Timed, now = dateTime()): Delay {
  const { PlanDate, ActDate, WaitCheck } = affair
  const isBegun = !!ActDate.StartDate
  const isDone = !!ActDate.EndDate
  return {
    Status: statusOf(affair, now),
    StartStatus: isBegun ? days(PlanDate.StartDate, ActDate.StartDate) : 0,
    Start: isBegun ? 0 : days(PlanDate.StartDate, now),
    EndStatus: isDone ? days(PlanDate.EndDate, ActDate.EndDate) : 0,
    End: isDone ? 0 : days(PlanDate.EndDate, now),
    // what waits to be accepted is not due any more
    Model: WaitCheck ? 0 : 1,
  }
}
