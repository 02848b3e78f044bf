import type { RingItem } from '@/components/charts/ring'
import { statusBadge } from '@/components/display/affairBadge'
import { AffMarkGrade, AffStatus } from '@/core/enums'
import type { ProjectSight } from './records'

/** A part of a project's affairs, with what asks for just these. */
export interface AffairPart extends RingItem {
  filter: { DataStatus: number | null; MarkGrade?: number }
}

/** A project's affairs by how urgent they are, and by how they stand. */
export function ringsOf({ MarkGradeCount, DataStatusCount }: ProjectSight): AffairPart[][] {
  const grade = (title: string, color: string, counted: keyof typeof MarkGradeCount): AffairPart => ({
    title,
    color,
    count: MarkGradeCount[counted] ?? 0,
    filter: { DataStatus: null, MarkGrade: AffMarkGrade[counted] },
  })
  /** In the colour that its affairs have in lists. */
  function state(counted: keyof typeof DataStatusCount): AffairPart {
    const DataStatus = AffStatus[counted]
    const { text, tone } = statusBadge(DataStatus)!
    return { title: text, color: `var(--${tone})`, count: DataStatusCount[counted] ?? 0, filter: { DataStatus } }
  }
  return [
    [
      grade('普通', '#73A0FA', 'Normal'),
      grade('紧急', '#F7C739', 'Urgency'),
      grade('非常紧急', '#EB7E65', 'VeryUrgent'),
    ],
    [state('NotStart'), state('Underway'), state('Completed'), state('Deferred')],
  ]
}
