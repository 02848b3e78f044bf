/*
 * Checks how the dates of an affair become a status and days ahead or behind. Every case is
 * measured against one fixed noon, so the results don't depend on the day of the run.
 */
import { describe, expect, it } from 'vitest'
import { AffStatus } from '@/core/enums'
import { delayOf, statusOf } from './affairTiming'

const now = '2024-05-10 12:00:00'
/**
 * An empty text leaves both dates empty, and "09 08:00" only the end, which stands for work that
 * has begun but not ended.
 */
const period = (text: string) => {
  const [StartDate = '', EndDate = ''] = text.split(' to ').map((day) => (day ? `2024-05-${day}:00` : ''))
  return { StartDate, EndDate }
}
const affair = (plan: string, act: string, WaitCheck = false) => ({
  PlanDate: period(plan),
  ActDate: period(act),
  WaitCheck,
})

describe('an affair', () => {
  // The bare 2 and 16 are what statusOf gives for under way and late.
  it.each([
    ['has not started before its planned hour', affair('10 14:00 to 12 17:00', ''), AffStatus.NotStart, 0, -2],
    ['is under way from then on', affair('08 09:00 to 12 17:00', ''), AffStatus.Underway, 2, -2],
    ['is under way when it began early', affair('11 09:00 to 12 17:00', '09 08:00'), AffStatus.Underway, -2, -2],
    ['is not late on its last day', affair('08 09:00 to 10 08:00', '08 10:00'), AffStatus.Underway, 0, 0],
    ['is late on the next', affair('08 09:00 to 09 23:00', '08 10:00'), AffStatus.Deferred, 0, 1],
    ['is done', affair('01 09:00 to 05 17:00', '01 09:00 to 03 17:00'), AffStatus.Completed, 0, -2],
    ['was done late', affair('01 09:00 to 05 17:00', '02 09:00 to 06 17:00'), AffStatus.DeferredCompleted, 1, 1],
    ['does not get late while it waits', affair('01 09:00 to 05 17:00', '01 09:00 to 05 10:00', true), 2, 0, 0],
    ['was late when handed in', affair('01 09:00 to 05 17:00', '01 09:00 to 06 10:00', true), 16, 0, 1],
  ])('%s', (_, given, status, start, end) => {
    expect(statusOf(given, now)).toBe(status)
    const delay = delayOf(given, now)
    // One of each pair is 0, depending on whether the work has begun or ended, so the sum shows
    // the other. Work begun on the 9th for the 11th gives -2 + 0.
    expect([delay.StartStatus + delay.Start, delay.EndStatus + delay.End]).toEqual([start, end])
  })
})
