import type { Tag } from '@/components/display/facts'

/* How a check item reads: a point on site that has to be looked at regularly. */

const levels: Record<string, Tag> = {
  A: { text: '重大隐患', tone: 'danger' },
  B: { text: '较大隐患', tone: 'warning' },
  C: { text: '一般隐患', tone: 'caution' },
  D: { text: '低隐患', tone: 'accent' },
}

/** How grave it is when a check item is not in order: its code begins with the level, in capitals. */
export const levelOf = (code?: string | null): Tag | undefined => levels[code?.[0] ?? '']

/** A check item's code with its level; a code without a level is not shown. */
export function codeTag(code?: string | null): Tag | undefined {
  const level = levelOf(code)
  return level && { ...level, text: `${code}(${level.text})` }
}

/** How often a check item is looked at. */
export const frequencyOf = (CheckFreq?: number) => ['日', '周', '月', '季'][CheckFreq ?? -1]
