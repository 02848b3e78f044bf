/*
 * Checks three things about affairs: how a record is made ready for its page, how an edited form
 * is merged with what the server holds by then, and when reported work exceeds its plan. The page
 * tests share one affair that is read once and never changed.
 */
import { describe, expect, it } from 'vitest'
import { mergeEdited } from '@/components/forms/changes'
import { isTooMuch, readAffair, textsOf, type Affair } from './records'

describe('an affair on its page', () => {
  const person = (LocationName: string) => ({ PersonnelId: LocationName, LocationName })
  const affair = readAffair({
    PlanDate: { StartDate: '2024-05-06 08:00:00', EndDate: null as unknown as string },
    ActDate: { StartDate: '2024-05-06', EndDate: '' },
    CreateDate: '2024-05-01 10:20:30',
    Participants: [person('王建国'), person('林晓燕')],
    CopyTos: [],
    Labels: [{ LabelId: '1', LabelName: '安全整改' }],
    MarkGrade: 2,
    Delay: null,
  } as Partial<Affair> as Affair)

  // A date without a time keeps its ten characters, and null becomes an empty text.
  it('has dates down to the minute', () =>
    expect(affair).toMatchObject({
      PlanDate: { StartDate: '2024-05-06 08:00', EndDate: '' },
      ActDate: { StartDate: '2024-05-06', EndDate: '' },
      CreateDate: '2024-05-01 10:20',
    }))

  it('names persons, labels and urgency', () =>
    expect(textsOf(affair)).toMatchObject({
      ParticipantNames: '王建国,林晓燕',
      CopyToNames: '',
      LabelNames: '安全整改',
      MarkGradeText: '非常紧急',
    }))
})

// Three-way merge, field by field down into Workload: Total was edited from 5 to '8' and wins,
// while Complated is untouched by the user, so the 3 of the others stays.
it('keeps what others changed while its form was open', () => {
  const before = { AffName: '更换阀门', Remark: '', PlanDate: {}, Workload: { Total: 5, Complated: 1, Unit: '个' } }
  const edited = { ...before, AffName: '更换闸阀', Workload: { Total: '8', Complated: 1, Unit: '个' } }
  const now = { ...before, AffName: '换阀', Remark: '今天到货', Workload: { Total: 5, Complated: 3, Unit: '个' } }
  expect(mergeEdited<object>(edited, before, now)).toEqual({
    AffName: '更换闸阀',
    Remark: '今天到货',
    PlanDate: {},
    Workload: { Total: '8', Complated: 3, Unit: '个' },
  })
})

// The sums are left to floating point on purpose; 100.9 exceeds 100, but 120 days pass since only
// "%" has a limit.
it.each([
  ['%', 60 + 40, false],
  ['%', 60 + 40.9, true],
  ['%', 33.3 + 66.7, false],
  ['天', 120, false],
])('work in %s may come to %d: too much is %s', (Unit, done, expected) =>
  expect(isTooMuch({ Total: 100, Complated: 0, Unit }, done)).toBe(expected),
)
