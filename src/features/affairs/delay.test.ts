import { describe, expect, it } from 'vitest'
import { getDelay, getStatusColor, type Delay } from './delay'

const [NotStart, Underway, Paused, Completed, Deferred, DeferredCompleted, Canceled] = [1, 2, 4, 8, 16, 32, 64]

describe('how an affair goes against its plan', () => {
  const delay = (counts: Partial<Delay>): Delay => ({
    Status: Underway!,
    StartStatus: 0,
    Start: 0,
    EndStatus: 0,
    End: 0,
    Model: 0,
    ...counts,
  })

  it.each<[string, string, Partial<Delay>]>([
    ['延迟2天开始，剩余3天', '#E67F21', { StartStatus: 2, End: -3 }],
    ['5天后开始，剩余10天', '#45A82F', { Status: NotStart, Start: -5, End: -10 }],
    ['未开始延迟1天，待今天完成', '#E67F21', { Start: 1, Model: 1 }],
    ['提前1天开始，提前2天完成', '#3961C0', { Status: Completed, StartStatus: -1, EndStatus: -2 }],
    ['准时开始，延迟4天完成', '#E67F21', { Status: DeferredCompleted, EndStatus: 4, Model: 1 }],
    ['准时开始，已延迟4天', '#E67F21', { Status: Deferred, End: 4, Model: 1 }],
    ['准时开始，待今天完成', 'green', { Model: 1 }],
    ['待今天开始，待今天完成', 'green', { Status: NotStart, Model: 1 }],
    ['准时开始，准时完成', '#3961C0', { Status: Completed, Model: 1 }],
    ['5天后开始', 'green', { Status: NotStart, Start: -5 }],
    ['', 'gray', {}],
    ['已取消', '#C6C6C6', { Status: Canceled, End: 4 }],
    ['已暂停', '#ED2D2D', { Status: Paused, StartStatus: 2 }],
    ['', 'gray', { Status: Completed! + DeferredCompleted!, End: 4 }],
  ])('%s in %s', (text, color, counts) => expect(getDelay(delay(counts))).toEqual({ color, text }))

  it('is not told without a plan', () => expect(getDelay(null)).toEqual({ color: 'gray', text: '' }))
})

it.each([
  [Canceled, '#C6C6C6'],
  [Completed! + DeferredCompleted!, '#E67F21'],
  [Completed! + Underway!, '#3961C0'],
  [NotStart! + Paused!, '#C872ED'],
  [0, 'white'],
])('status %i is coloured %s', (status, color) => expect(getStatusColor(status!)).toBe(color))
