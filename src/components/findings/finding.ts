import type { Fact, Tag } from '@/components/display/facts'
import type { PersonReference } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'
import { DAY } from '@/core/format'

/*
 * A finding is what somebody saw on site: another person has to put it right until a date, and a third one looks at it
 * then and passes it or sends it back.
 */

/** How something was found on site. */
export const outcomes = [
  { title: '无隐患', value: false, tone: 'success' },
  { title: '有隐患', value: true, tone: 'danger' },
] as const

export function outcomeTag(hasTrouble?: boolean): Tag {
  const { title, tone } = outcomes[hasTrouble ? 1 : 0]
  return { text: title, tone }
}

/** How a finding stands: 0 not assigned, 1 to be rectified, 2 to be rechecked, 3 done, 4 failed and to be rectified again. */
export interface Finding {
  RectStatus: number
  /** Not done by its date, or done after it. */
  Overdue?: boolean
}

/** A finding as lists have it. */
export interface DatedFinding extends Finding {
  /** The day by which it has to be put right. */
  RectEndDate?: string | null
}

/** A finding as its page has it, with what was done about it, the oldest first. */
export interface FindingDetail extends DatedFinding {
  /** The user may report the next step. */
  CanRect?: boolean
  CanReCheck?: boolean
  RectOrCheckItems?: Step[] | null
}

/** A rectification, or a recheck of one. */
export interface Step {
  IsRect: boolean
  Manager: PersonReference
  Content: string
  Files?: FileRecord[] | null
  Date: string
  /** Of a recheck: 1 is passed. */
  DataStatus?: number
  /** Comes with a new step: the finding's row in lists, as it is from now on. */
  ListItem?: Finding
}

/** What a finding is about, in the words that its application has for it. */
export interface Subject {
  problem?: string | null
  place?: string | null
  /** The check item. */
  item?: string | null
  /** What has to be done about it. */
  demand?: string | null
}

/** A finding as it stands above the form for its next step. */
export interface OpenFinding extends DatedFinding, Subject {
  /** What was said about it last, and by whom. */
  last: string
}

/** What one of an application's lists of findings asks for, and where its rows lead. */
export interface FindingList<Ask> {
  ask: Ask
  /** The state at entry; without one it begins with all. */
  start?: number
  states: Record<string, number>
  detail: string
}

const doneLate: Tag = { text: '逾期完成整改', tone: 'warning' }

/** How a finding stands, in words; a state that is not known has none. */
export function stateOf({ RectStatus, Overdue }: Finding): Tag | undefined {
  if (RectStatus === 3) return Overdue ? doneLate : { text: '已完成整改', tone: 'success' }
  const late = Overdue ? ['已逾期'] : []
  const words: Record<number, string[]> = {
    1: ['待整改', ...late],
    2: ['已整改', ...late, '待复检'],
    4: ['不通过', '待整改', ...late],
  }
  const text = words[RectStatus]?.join('、')
  return text ? { text, tone: Overdue ? 'danger' : RectStatus === 4 ? 'warning' : 'accent' } : undefined
}

/** How a finding stands after a step that came without its row. */
export const statusAfter = ({ IsRect, DataStatus }: Step) => (IsRect ? 2 : DataStatus === 1 ? 3 : 4)

/** How checks and the older inspections tell the same. */
export interface StoredFinding {
  /** As `RectStatus`. */
  DataStatus: number
  Overdue?: boolean
  /** The step that the user may take now: 1 a rectification, 2 a recheck. */
  OpType?: number
}

export const readFinding = <Stored extends StoredFinding>(stored: Stored): Stored & FindingDetail => ({
  ...stored,
  RectStatus: stored.DataStatus,
  CanRect: stored.OpType === 1,
  CanReCheck: stored.OpType === 2,
})

/** By how many days a finding that is not done yet is late. */
export function latenessOf({ RectStatus, Overdue, RectEndDate }: DatedFinding, now = new Date()) {
  if (!Overdue || RectStatus === 3) return
  const end = new Date(`${RectEndDate?.slice(0, 10)}T00:00`)
  const days = Math.floor((now.getTime() - end.getTime()) / DAY)
  return days > 0 ? `逾期${days}天` : '逾期'
}

/** Until when it has to be put right, on its page. */
export const dueFact = (finding: DatedFinding): Fact => ({
  text: finding.RectEndDate?.slice(0, 10),
  strong: true,
  tone: latenessOf(finding) ? 'danger' : undefined,
})

const words: Record<number, Tag> = {
  1: { text: '待整改', tone: 'accent' },
  2: { text: '待复检', tone: 'accent' },
  3: { text: '整改完成', tone: 'success' },
  4: { text: '未通过', tone: 'danger' },
}

/** How checks and the older inspections say it: in one word. */
export const wordOf = ({ RectStatus, Overdue }: Finding): Tag | undefined =>
  RectStatus === 3 && Overdue ? doneLate : words[RectStatus]
export const briefStateOf = (finding: Finding): Tag | undefined =>
  latenessOf(finding) ? { text: '逾期', tone: 'danger', solid: true } : wordOf(finding)

/** How they say that a recheck ended. */
export const verdictOf = ({ DataStatus }: Step) => ['', '通过', '未通过'][DataStatus ?? 0]

/** The tabs of a list: all, and some of the states. */
export const stateTabs = (states: Record<string, number>) => [
  { title: '全部', value: '' as number | '' },
  ...Object.entries(states).map(([title, value]) => ({ title, value })),
]

/** How soon something has to be put right; what is not known is ordinary. */
export function urgencyOf(degree?: number | null): Tag {
  if (degree === 2) return { text: '特急', tone: 'danger' }
  return degree === 1 ? { text: '紧急', tone: 'warning' } : { text: '一般', tone: 'accent' }
}

/** An application's lists of findings: what waits for the user, what the user has assigned, what has come up, and all. */
export type FindingListName = 'toAssign' | 'toRectify' | 'toRecheck' | 'assigned' | 'archive' | 'all'

/** The form that the page of a finding leads to, by its list and the user's right; most lead to none. */
export const stepForms: { [Name in FindingListName]?: { CanRect?: string; CanReCheck?: string } } = {
  toRectify: { CanRect: 'InputRectification/InputRectification' },
  toRecheck: { CanReCheck: 'InputRecheck/InputRecheck' },
}
