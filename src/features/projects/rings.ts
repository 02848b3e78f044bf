import type { RingItem } from '@/components/charts/ring'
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
  const state = (title: string, color: string, counted: keyof typeof DataStatusCount): AffairPart => ({
    title,
    color,
    count: DataStatusCount[counted] ?? 0,
    filter: { DataStatus: AffStatus[counted] },
  })
  return [
    [
      grade('普通', '#73A0FA', 'Normal'),
      grade('紧急', '#F7C739', 'Urgency'),
      grade('非常紧急', '#EB7E65', 'VeryUrgent'),
    ],
    [
      state('未开始', '#C26EE5', 'NotStart'),
      state('进行中', '#4BA42E', 'Underway'),
      state('已完成', '#385FBC', 'Completed'),
      state('已延迟', '#DE7B36', 'Deferred'),
    ],
  ]
}
