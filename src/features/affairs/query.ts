import type { Label, PersonReference } from '@/components/forms/pick'
import { AffStatus } from '@/core/enums'

/** Whose affairs a list has. */
export const AffairRange = {
  Managed: 1,
  Assigned: 2,
  Participated: 3,
  Copied: 4,
  Subordinates: 5,
  /** Only a tile of the server's may open it. */
  Other: 6,
  Urgent: 7,
  Statistics: 8,
} as const

/** What the user narrows a list by on its filter page. */
export interface AffairConditions {
  StartDate?: string | null
  EndDate?: string | null
  ProjectId?: string
  ProjectName?: string
  MarkGrade?: number | null
  Label?: Partial<Label> | null
}

/** What the statistics are narrowed by. */
export interface StatisticsConditions {
  StartDate?: string | null
  EndDate?: string | null
  ProjectId?: string
  ProjectName?: string
  Person: Partial<PersonReference>
}

/** The conditions of a list, as `GetAffairs` takes them; what was never set is left out. */
export interface AffairQuery {
  Range: number | string
  /** Of `AffStatus`, added up; null for all. */
  DataStatus?: number | null
  StartDate?: string | null
  EndDate?: string | null
  ProjectId?: string
  MarkGrade?: number | null
  LabelId?: string
  Keywords?: string
  /** Who does them: asked for by the statistics only. */
  PersonnelId?: string
}

const completed = AffStatus.Completed + AffStatus.DeferredCompleted

const tabs = [
  { title: '全部', value: null },
  { title: '进行中', value: AffStatus.Underway },
  { title: '已延迟', value: AffStatus.Deferred },
  { title: '已完成', value: completed },
]

/** The tabs of a list, if it has any, each with the status that it asks for; urgent affairs are never completed ones. */
export function statusTabs(range: number | string): { title: string; value: number | null }[] {
  if (Number(range) === AffairRange.Other) return []
  return Number(range) === AffairRange.Urgent ? tabs.filter(({ value }) => value !== completed) : tabs
}

/** The `QueryJson` of a list. */
export function queryJson(
  Range: number | string,
  DataStatus: number | null,
  Keywords: string,
  { StartDate, EndDate, ProjectId, MarkGrade, Label }: AffairConditions = {},
) {
  const query: AffairQuery = {
    Range,
    DataStatus,
    StartDate,
    EndDate,
    ProjectId,
    MarkGrade,
    LabelId: Label?.LabelId,
    Keywords,
  }
  return JSON.stringify(query)
}
