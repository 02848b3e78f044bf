/*
 * Checks that the rings give each part its count together with the query that opens the matching
 * list.
 */
import { expect, it } from 'vitest'
import { ringsOf } from './rings'

it('counts affairs by status and urgency, each with the query of its list', () => {
  const counts = {
    UnderwayMarkGrade0: 5,
    UnderwayMarkGrade2: 1,
    DeferredMarkGrade1: 3,
    Completed: 7,
    DeferredCompleted: 2,
  }
  // Flattens each ring into its own row followed by its parts, so one comparison covers order,
  // titles, queries and counts. Counts left out above come out as 0, and 40 is 8 + 32, both
  // completed statuses added up.
  const rows = ringsOf(counts).flatMap(({ title, query, items }) => [
    [title, query],
    ...items.map((item) => [`${title}-${item.title}`, item.query, item.count]),
  ])
  expect(rows).toEqual([
    ['进行中', { DataStatus: 2 }],
    ['进行中-普通', { DataStatus: 2, MarkGrade: 0 }, 5],
    ['进行中-紧急', { DataStatus: 2, MarkGrade: 1 }, 0],
    ['进行中-非常紧急', { DataStatus: 2, MarkGrade: 2 }, 1],
    ['已延迟', { DataStatus: 16 }],
    ['已延迟-普通', { DataStatus: 16, MarkGrade: 0 }, 0],
    ['已延迟-紧急', { DataStatus: 16, MarkGrade: 1 }, 3],
    ['已延迟-非常紧急', { DataStatus: 16, MarkGrade: 2 }, 0],
    ['已完成', { DataStatus: 40 }],
    ['已完成-如期完成', { DataStatus: 8 }, 7],
    ['已完成-延期完成', { DataStatus: 32 }, 2],
  ])
})
