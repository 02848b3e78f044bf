/*
 * Checks the wording and the colour that `getDelay` gives for an affair's start and end against
 * its plan. Each row states the expected text and tone, and then only the counts that differ from
 * a neutral affair.
 */
import { describe, expect, it } from 'vitest'
import { getDelay, type Delay } from './delay'

/**
 * Written out instead of taken from `AffStatus`, so that a changed code there shows up here.
 */
const [NotStart, Underway, Paused, Completed, Deferred, DeferredCompleted, Canceled] = [1, 2, 4, 8, 16, 32, 64]

describe('how an affair goes against its plan', () => {
  // The neutral affair is underway with all counts at 0 and `Model` 0, which gives an empty text
  // in 'muted'.
  const delay = (counts: Partial<Delay>): Delay => ({
    Status: Underway!,
    StartStatus: 0,
    Start: 0,
    EndStatus: 0,
    End: 0,
    Model: 0,
    ...counts,
  })

  // In the third row `Start` 1 gives a late start in 'danger', and `End` 0 with `Model` 1 gives
  // 待今天完成 in 'success'; the danger wins although it is not the last part. The final row adds 8 and
  // 32 to 40, which is no single status, so nothing is told.
  it.each<[string, string, Partial<Delay>]>([
    ['延迟2天开始，剩余3天', 'danger', { StartStatus: 2, End: -3 }],
    ['5天后开始，剩余10天', 'success', { Status: NotStart, Start: -5, End: -10 }],
    ['未开始延迟1天，待今天完成', 'danger', { Start: 1, Model: 1 }],
    ['提前1天开始，提前2天完成', 'accent', { Status: Completed, StartStatus: -1, EndStatus: -2 }],
    ['准时开始，延迟4天完成', 'danger', { Status: DeferredCompleted, EndStatus: 4, Model: 1 }],
    ['准时开始，已延迟4天', 'danger', { Status: Deferred, End: 4, Model: 1 }],
    ['准时开始，待今天完成', 'success', { Model: 1 }],
    ['待今天开始，待今天完成', 'success', { Status: NotStart, Model: 1 }],
    ['准时开始，准时完成', 'accent', { Status: Completed, Model: 1 }],
    ['5天后开始', 'success', { Status: NotStart, Start: -5 }],
    ['', 'muted', {}],
    ['已取消', 'muted', { Status: Canceled, End: 4 }],
    ['已暂停', 'muted', { Status: Paused, StartStatus: 2 }],
    ['', 'muted', { Status: Completed! + DeferredCompleted!, End: 4 }],
  ])('%s in %s', (text, tone, counts) => expect(getDelay(delay(counts))).toEqual({ tone, text }))

  it('is not told without a plan', () => expect(getDelay(null)).toEqual({ tone: 'muted', text: '' }))
})
