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

const [late, onTime, left, due, unknown] = ['#E67F21', '#3961C0', '#45A82F', 'green', 'gray']

// in this order the bits of a sum decide
const statusColors: [status: number, color: string][] = [
  [Deferred | DeferredCompleted, late],
  [Completed, onTime],
  [Underway, left],
  [NotStart, '#C872ED'],
  [InThePause, '#ED2D2D'],
]

export const getStatusColor = (status: number) =>
  status === Canceled ? '#C6C6C6' : (statusColors.find(([bits]) => bits & status)?.[1] ?? 'white')

type Part = [text: string, color: string]

/** The first of these that applies: early, late, still to come, overdue, and neither of them. */
function part(done: number, open: number, texts: string[], colors: string[], even: Part | undefined): Part | undefined {
  const place = [done < 0, done > 0, open < 0, open > 0].indexOf(true)
  if (place < 0) return even
  return [texts[place]!.replace('n', `${Math.abs(done || open)}`), colors[place]!]
}

/** How an affair goes against its plan, as it reads. */
export function getDelay(delay?: Delay | null) {
  if (delay?.Status === Canceled) return { color: getStatusColor(Canceled), text: '已取消' }
  if (delay?.Status === InThePause) return { color: getStatusColor(InThePause), text: '已暂停' }
  if (!delay || !([NotStart, Underway, Completed, Deferred, DeferredCompleted] as number[]).includes(delay.Status))
    return { color: unknown, text: '' }

  const { Status, StartStatus, Start, EndStatus, End, Model } = delay
  const early = getStatusColor(Status)
  const isDue = (...statuses: number[]) => statuses.includes(Status)
  const start = part(
    StartStatus,
    Start,
    ['提前n天开始', '延迟n天开始', 'n天后开始', '未开始延迟n天'],
    [early, late, due, late],
    Model === 1 ? (isDue(NotStart) ? ['待今天开始', due] : ['准时开始', onTime]) : undefined,
  )
  const end = part(
    EndStatus,
    End,
    ['提前n天完成', '延迟n天完成', '剩余n天', '已延迟n天'],
    [early, late, left, late],
    Model === 1 ? (isDue(NotStart, Underway) ? ['待今天完成', due] : ['准时完成', onTime]) : undefined,
  )
  const parts = [start, end].filter((one) => one !== undefined)
  const colors = parts.map(([, color]) => color)
  return {
    // a delay shows, whichever part reports it
    color: colors.includes(late) ? late : (colors.at(-1) ?? unknown),
    text: parts.map(([text]) => text).join('，'),
  }
}
