import type { Tone } from '@/components/display/facts'
import { AffStatus } from '@/core/enums'

/** How an affair goes against its plan, in whole days: below 0 early or still to come, above 0 late. */
export interface Delay {
  /** One of `AffStatus`. */
  Status: number
  /** The actual start against the planned one. */
  StartStatus: number
  /** Today against the planned start, while nothing has been started. */
  Start: number
  EndStatus: number
  End: number
  /** 1: what is neither early nor late is told, too. */
  Model: number
}

const { NotStart, Underway, InThePause, Completed, Deferred, DeferredCompleted, Canceled } = AffStatus

const ahead: Record<number, Tone | undefined> = {
  [NotStart]: 'success',
  [Underway]: 'success',
  [Completed]: 'accent',
  [Deferred]: 'danger',
  [DeferredCompleted]: 'danger',
}

type Part = [text: string, tone: Tone]

/** The first of these that applies: early, late, still to come, overdue, and neither of them. */
function part(done: number, open: number, texts: string[], tones: Tone[], even: Part | undefined): Part | undefined {
  const place = [done < 0, done > 0, open < 0, open > 0].indexOf(true)
  if (place < 0) return even
  return [texts[place]!.replace('n', `${Math.abs(done || open)}`), tones[place]!]
}

/** How an affair goes against its plan, as it reads. */
export function getDelay(delay?: Delay | null): { text: string; tone: Tone } {
  if (delay?.Status === Canceled) return { tone: 'muted', text: '已取消' }
  if (delay?.Status === InThePause) return { tone: 'muted', text: '已暂停' }
  const early = ahead[delay?.Status ?? NaN]
  if (!delay || !early) return { tone: 'muted', text: '' }

  const { Status, StartStatus, Start, EndStatus, End, Model } = delay
  const isDue = (...statuses: number[]) => statuses.includes(Status)
  const start = part(
    StartStatus,
    Start,
    ['提前n天开始', '延迟n天开始', 'n天后开始', '未开始延迟n天'],
    [early, 'danger', 'success', 'danger'],
    Model === 1 ? (isDue(NotStart) ? ['待今天开始', 'success'] : ['准时开始', 'accent']) : undefined,
  )
  const end = part(
    EndStatus,
    End,
    ['提前n天完成', '延迟n天完成', '剩余n天', '已延迟n天'],
    [early, 'danger', 'success', 'danger'],
    Model === 1 ? (isDue(NotStart, Underway) ? ['待今天完成', 'success'] : ['准时完成', 'accent']) : undefined,
  )
  const parts = [start, end].filter((one) => one !== undefined)
  const all = parts.map(([, tone]) => tone)
  return {
    // a delay shows, whichever part reports it
    tone: all.includes('danger') ? 'danger' : (all.at(-1) ?? 'muted'),
    text: parts.map(([text]) => text).join('，'),
  }
}
