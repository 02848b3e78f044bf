/*
 * Turns the numbers for an affair's status and urgency into tags by looking them up in tables, and
 * offers the urgencies as form options with the same words. An absent value is looked up as NaN,
 * which no table has, so it gives undefined, as does a number without an entry.
 */
import { AffMarkGrade, AffStatus } from '@/core/enums'
import type { Tag } from './facts'

const waitsForCheck: Tag = { text: '待验收', tone: 'success', solid: true }

/**
 * Object keys are strings, so a status that comes as '8' finds its entry too.
 */
const statuses: Record<number, Tag | undefined> = {
  [AffStatus.NotStart]: { text: '未开始', tone: 'muted' },
  [AffStatus.Underway]: { text: '进行中', tone: 'success' },
  [AffStatus.InThePause]: { text: '暂停中', tone: 'muted' },
  [AffStatus.Completed]: { text: '已完成', tone: 'accent' },
  [AffStatus.Deferred]: { text: '已延迟', tone: 'warning', solid: true },
  [AffStatus.DeferredCompleted]: { text: '延迟完成', tone: 'warning' },
  [AffStatus.Canceled]: { text: '已取消', tone: 'muted' },
}

/**
 * Each value of `AffMarkGrade` needs an entry: `urgencies` reads its text while the module loads.
 */
const grades: Record<number, Tag | undefined> = {
  [AffMarkGrade.VeryUrgent]: { text: '非常紧急', tone: 'danger' },
  [AffMarkGrade.Urgency]: { text: '紧急', tone: 'warning' },
  [AffMarkGrade.Normal]: { text: '普通', tone: 'accent' },
}

/** How an affair stands; nothing for a value that is no single status. */
export const statusBadge = (status?: number | null, waitCheck?: boolean) =>
  waitCheck && Number(status) === AffStatus.Underway ? waitsForCheck : statuses[status ?? NaN]

/**
 * `??` keeps grade 0, which is a real one.
 */
export const urgencyBadge = (grade?: number | null) => grades[grade ?? NaN]

/** How urgent an affair can be, as options of a form. */
export const urgencies = Object.values(AffMarkGrade).map((value) => ({ title: grades[value]!.text, value }))
