import type { Tag } from '@/components/display/facts'

/** What a check came to, in the order in which users choose it. */
export const checkStatuses = [
  { title: '通过', value: 0, tone: 'success' },
  { title: '不通过', value: 3, tone: 'danger' },
  { title: '口头警告', value: 1, tone: 'warning' },
  { title: '书面整改', value: 2, tone: 'danger' },
] as const

export function verdictTag(status?: number): Tag | undefined {
  const found = checkStatuses.find(({ value }) => value === status)
  return found && { text: found.title, tone: found.tone }
}

/** The tag of a result that an award cites; one that just failed has none. */
export const resultTag = (status?: number) => (status === 3 ? undefined : verdictTag(status))

/** How a report stands: a draft has no verdict yet, whatever its results are. */
export const reportTag = ({ DataStatus, CheckStatus }: { DataStatus: number; CheckStatus: number }): Tag | undefined =>
  DataStatus ? verdictTag(CheckStatus) : { text: '已保存', tone: 'muted' }
