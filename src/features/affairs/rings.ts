/*
 * Turns the flat statistics of the server into three rings: underway, deferred and completed. The
 * first two are split by urgency, the last by whether the work was on time. Ring and part queries
 * use the same status values, so a ring's query covers all its parts.
 */
import { urgencies } from '@/components/display/affairBadge'
import { AffStatus } from '@/core/enums'

/** What `GetAffairCout` gives: "Completed", "UnderwayMarkGrade0" and so on. */
export type AffairStatistics = Record<string, number>

const [usual, urgent, worst] = ['#73A0FA', '#F7C739', '#EB7E65'] as const
const { Underway, Deferred, Completed, DeferredCompleted } = AffStatus

/** The rings of the statistics. Each ring and each part of it has the query of its affairs. */
export function ringsOf(counts: AffairStatistics) {
  // A key that the server left out counts as 0.
  const part = (title: string, color: string, counted: string, query: { DataStatus: number; MarkGrade?: number }) => ({
    title,
    color,
    count: counts[counted] ?? 0,
    query,
  })
  // Colours go by position in `urgencies`, count keys by its value: value 2 under Deferred reads
  // "DeferredMarkGrade2". A fourth urgency would need a fourth colour.
  const byUrgency = (status: 'Underway' | 'Deferred') =>
    urgencies.map(({ title, value }, place) =>
      part(title, [usual, urgent, worst][place]!, `${status}MarkGrade${value}`, {
        DataStatus: AffStatus[status],
        MarkGrade: value,
      }),
    )

  return [
    { title: '进行中', query: { DataStatus: Underway }, items: byUrgency('Underway') },
    { title: '已延迟', query: { DataStatus: Deferred }, items: byUrgency('Deferred') },
    {
      title: '已完成',
      query: { DataStatus: Completed + DeferredCompleted },
      items: [
        part('如期完成', usual, 'Completed', { DataStatus: Completed }),
        part('延期完成', worst, 'DeferredCompleted', { DataStatus: DeferredCompleted }),
      ],
    },
  ]
}
