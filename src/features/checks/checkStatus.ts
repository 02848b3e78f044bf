import type { Tag } from '@/components/display/facts'

/** What a check came to, in the order in which users choose it. */
export const checkStatuses = [
  { title: '通过', value: 0, tone: 'success' },
  { title: '不通过', value: 3, tone: 'danger' },
  { title: '口头警告', value: 1, tone: 'warning' },
  { title: '书面整改', value: 2, tone: 'danger' },
] as const

/** The tag of a result; one that just failed has none. */
export function resultTag(status?: number): Tag | undefined {
  const found = checkStatuses.find(({ value }) => value === status && value !== 3)
  return found && { text: found.title, tone: found.tone }
}
