import type { Tag } from '@/components/display/facts'
import type { PersonReference, Project } from '@/components/forms/pick'
import type { CheckHead, PlanItem } from './records'

interface PlanName {
  SecCheckPlanId: string
  PlanNo: string
  PlanName: string
}

/** A plan as whoever begins a check chooses it; persons and departments are names. */
export interface PlanChoice extends PlanName {
  SecCheckProp: string
  CheckPersons: string
  CheckGroups: string
  StartDate?: string | null
  EndDate?: string | null
}

/** A plan, as its list has it; natures, persons and departments are names. */
export interface PlanRow extends PlanName {
  /** One of `planStates`. */
  DataStatus: number
  SecCheckPropName: string
  CheckPersons: string
  CheckGroups: string
  Project?: Project | null
  StartDate: string
  EndDate: string
}

interface Plan extends CheckHead {
  PlanName: string
  /** Whom the plan's notice is for, besides those who check. */
  NotifyParts?: PersonReference[] | null
  CreatePerson?: Partial<PersonReference> | null
}

/** As its editor has it. */
export interface PlanDraft extends Plan {
  /** Those who check get a text message. */
  SMSRemind: boolean
  SecCheckItems: PlanItem[]
}

/** A save replaces all items, and may give them new ids: they are told apart by their texts. */
export function mergeItems(own: PlanItem[], before: PlanItem[], now: PlanItem[]) {
  const [had, stored] = [before, now].map((items) => items.map(({ SecCheckItemName }) => SecCheckItemName))
  if (`${had}` === `${stored}`) return own
  const mine = own.map(({ SecCheckItemName }) => SecCheckItemName)
  const merged = now.filter(({ SecCheckItemName: text }) => mine.includes(text) || !had!.includes(text))
  own.forEach((item, place) => {
    if (![...had!, ...stored!].includes(item.SecCheckItemName)) merged.splice(place, 0, item)
  })
  return merged
}

/** A plan for reading, without its items, which come some at a time. */
export interface PlanToRead extends Plan, PlanName {
  DataStatus: number
  CreateDate: string
  /** It was announced by this notice, which so many have read. */
  GroupNoticeId?: string | null
  GroupNoticeViewCount?: number
}

export const periodOf = ({ StartDate, EndDate }: Pick<CheckHead, 'StartDate' | 'EndDate'>) =>
  StartDate || EndDate ? [StartDate, EndDate].map((date) => date?.slice(0, 10)).join(' 至 ') : ''

/** How a plan stands, by its `DataStatus`. */
export const planStates: Tag[] = [
  { text: '已保存', tone: 'muted' },
  { text: '未开始', tone: 'accent' },
  { text: '进行中', tone: 'success' },
  { text: '已结束', tone: 'muted' },
]
