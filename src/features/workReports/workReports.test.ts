/*
 * Checks the pure helpers of work reports without a server or a page: periods, the JSON that is
 * sent, merging of drafts, the refusal message and cost texts.
 */
import { describe, expect, it } from 'vitest'
import { draftJson, emptyDraft, explainRefusal, fits } from './draft'
import { periodsAt, periodText } from './periods'
import { costText } from './records'

/**
 * Without an offset the string is read as local time, so the day stays the same in every time
 * zone.
 */
const at = (day: string) => new Date(`${day}T15:30:00`)

// Sunday is day 0, and (0 + 6) % 7 goes back 6 days, from the 12th to the 6th. New Year 2025 is a
// Wednesday: 1 - 2 gives day -1 of January, which `Date` turns into 30 December.
it.each([
  ['a Monday', '2024-05-06', '2024-05-06 ~ 2024-05-12', '2024-05-01 ~ 2024-05-31'],
  ['a Sunday', '2024-05-12', '2024-05-06 ~ 2024-05-12', '2024-05-01 ~ 2024-05-31'],
  ['New Year', '2025-01-01', '2024-12-30 ~ 2025-01-05', '2025-01-01 ~ 2025-01-31'],
  ['a leap day', '2024-02-29', '2024-02-26 ~ 2024-03-03', '2024-02-01 ~ 2024-02-29'],
  ['a February', '2023-02-10', '2023-02-06 ~ 2023-02-12', '2023-02-01 ~ 2023-02-28'],
  ['the last day of a year', '2024-12-31', '2024-12-30 ~ 2025-01-05', '2024-12-01 ~ 2024-12-31'],
])('the periods of %s', (_, day, week, month) => expect(periodsAt(at(day)).map(periodText)).toEqual([day, week, month]))

describe('a report that is being written', () => {
  it('is sent for a period, with the readers and projects by their ids', () => {
    const persons = [{ PersonnelId: 'P1', LocationName: '王建国' }]
    const draft = { ...emptyDraft(), ReportType: 1, Summarize: '巡检', Plan: '无', Persons: persons }
    const week = periodsAt(at('2024-05-08'))[1]!
    // The person has no `GroupId`, and `JSON.stringify` drops undefined keys, so only the id
    // remains; the empty cost becomes null.
    expect(JSON.parse(draftJson({ ...draft, WorkReportId: 'R1' }, week, true, []))).toEqual({
      Submit: true,
      ReportType: 1,
      Date: { StartDate: '2024-05-06', EndDate: '2024-05-12' },
      Plan: '无',
      Record: '',
      Summarize: '巡检',
      Cost: null,
      Projects: [],
      Persons: [{ PersonnelId: 'P1' }],
      Files: [],
      WorkReportId: 'R1',
    })
  })

  // A text passes if it is empty or contains the draft's: 巡检，换垫片 contains 巡检, and the empty plan
  // can take 复查. In the last case the texts agree, but type 1 against 0 is enough to refuse.
  it.each([
    ['nothing yet', {}, { ReportType: 1, Summarize: '巡检' }, true],
    ['the same and more', { Summarize: '巡检，换垫片' }, { Summarize: '巡检', Plan: '复查' }, true],
    ['something else', { Summarize: '换垫片' }, { Summarize: '巡检' }, false],
    ['the same for a week', { ReportType: 1, Summarize: '巡检' }, { Summarize: '巡检' }, false],
  ])('goes on with a draft of another phone where it says %s', (_, own, draft, expected) =>
    expect(fits({ ...emptyDraft(), ...own }, { ...emptyDraft(), ...draft })).toBe(expected),
  )

  // Only the code for a second report becomes a message naming period and type; another failure
  // comes back as it was.
  it('is refused for a period that has one', () => {
    const refused = (code: number) => ({ data: { code, message: 'no', result: null }, result: null })
    const messages = [0, 1, 2].map((type) => (explainRefusal(refused(10170104), type) as Error).message)
    expect(messages).toEqual(['操作失败，今日已提交过日报', '操作失败，本周已提交过周报', '操作失败，本月已提交过月报'])
    expect(explainRefusal(refused(400), 0)).toEqual(refused(400))
  })
})

// Text is converted first, and null counts as 0, which like 0 itself reads as nothing.
it.each([
  [1234.5, '1234.50'],
  ['80', '80.00'],
  [0, ''],
  [null, ''],
])('a cost of %s reads "%s"', (cost, text) => expect(costText(cost)).toBe(text))
