/*
 * Checks how `linesOf` groups readers by day and divides them among the tabs, with each result
 * joined into one string in which headings end in a colon.
 */
import { expect, it } from 'vitest'
import { linesOf, type Reader, type ReaderTab } from './readers'

const reader = (LocationName: string, readAt?: string): Reader => ({
  LocationName,
  readAt,
  AvatarUrl: '',
  GroupName: '',
  Phone: '',
})

/**
 * 一 and 四 share a day although 三 stands between them, so the days must be gathered in order of
 * first appearance.
 */
const readers = [
  reader('一', '2026-06-02 09:10:00'),
  reader('二'),
  reader('三', '2026-06-01 08:00:00'),
  reader('四', '2026-06-02 07:30:00'),
  reader('五', ''),
]

it.each<[ReaderTab, Reader[], string]>([
  ['全部', readers, '2026-06-02: 一 四 2026-06-01: 三 : 五 未读人员: 二'],
  ['已读', readers, '2026-06-02: 一 四 2026-06-01: 三 : 五'],
  ['未读', readers, '未读人员: 二'],
  ['已读', readers.slice(1, 2), ''],
  ['未读', readers.slice(0, 1), ''],
])('lists readers by day: %s', (tab, readers, expected) => {
  const lines = linesOf(readers, tab).map((line) => ('heading' in line ? `${line.heading}:` : line.LocationName))
  expect(lines.join(' ')).toBe(expected)
})
