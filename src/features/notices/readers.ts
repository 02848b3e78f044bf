/** Someone who is to read something. */
export interface Reader {
  LocationName: string
  AvatarUrl: string
  GroupName: string
  Phone: string
  /** Date and time; nothing for those who have not read it yet. */
  readAt?: string
}

export const readerTabs = ['全部', '已读', '未读'] as const
export type ReaderTab = (typeof readerTabs)[number]

/** What a tab lists: under each day those who read it then, and after them those who have not. */
export function linesOf(readers: Reader[], tab: ReaderTab): (Reader | { heading: string })[] {
  const days = new Map<string, Reader[]>()
  const unread: Reader[] = []
  for (const reader of readers) {
    const day = reader.readAt?.split(' ')[0]
    if (day === undefined) unread.push(reader)
    else if (!days.get(day)?.push(reader)) days.set(day, [reader])
  }
  return [
    ...(tab === '未读' ? [] : [...days].flatMap(([heading, those]) => [{ heading }, ...those])),
    ...(tab === '已读' || !unread.length ? [] : [{ heading: '未读人员' }, ...unread]),
  ]
}
