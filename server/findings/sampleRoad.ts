/*
 * Makes up the history of a sample finding from its place in a list: state, people, deadline and
 * the steps taken so far. The place selects one of the stages, and the number of times the stages
 * have gone round shifts people and dates. Dates are counted in days from today, so deadlines stay
 * current.
 */
import { FileInModule } from '@/core/enums'
import { sampleFiles } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, reference } from '../lib/persons'
import { inDays } from '../lib/store'
import type { Finding } from './findings'

type Step = Finding['RectOrCheckItems'][number]

const accounts = ['worker', 'checker', 'manager', 'admin'] as const

/** States of sample findings in turn, each with the days that are left, or that have passed since. */
const stages: [RectStatus: number, days: number, late?: boolean][] = [
  [0, 0],
  [1, 5],
  [2, 3],
  [3, -4],
  [4, 2],
  [1, -2],
  [3, -9, true],
  [4, -3],
]

const done = [
  '已停用并更换损坏部件，现场已清理。',
  '已整改完成，张贴标识并对当班人员作了交底。',
  '已联系厂家处理，试运行正常。',
]
const failed = ['标识仍不清楚，请重新制作后回复。', '只更换了一处，另一处仍有渗漏。']

/** The road of a sample finding up to the state that its place in the list gives; from `first` on, all come up in turn. */
export function sampleRoad(group: Group, place: number, first = 0): Finding {
  const possible = stages.filter(([status]) => status >= first)
  const stage = place % possible.length
  const [RectStatus, days, late] = possible[stage]!
  const round = Math.floor(place / possible.length)
  // Three neighbours in a circle of four accounts, so author, manager and checker use different
  // ones. Without round, each of the 8 stages would always fall to the same accounts, 8 being a
  // multiple of 4.
  const person = (shift: number) => holder(group, accounts[(stage + round + shift) % accounts.length]!)
  const [author, manager, checker] = [person(0), person(1), person(2)]

  const end = RectStatus === 3 ? days - 5 * round : days
  // In state 3 the last step falls a day before the deadline, or two days after it if late: place
  // 14 has round 1, end -14 and last -12. In other states it was yesterday.
  const last = RectStatus === 3 ? end + (late ? 2 : -1) : -1
  const rectify = (day: number): Step => ({
    IsRect: true,
    Manager: reference(manager),
    Content: done[place % done.length]!,
    Files: sampleFiles(
      { group, author: manager, module: FileInModule.Affair, date: inDays(day) },
      `整改后${place % 12}`,
    ),
    Date: inDays(day, '15:20:00'),
    DataStatus: 0,
  })
  const recheck = (day: number, passed: boolean): Step => ({
    IsRect: false,
    Manager: reference(checker),
    Content: passed ? '现场复核，符合要求。' : failed[place % failed.length]!,
    Files: [],
    Date: inDays(day, '16:45:00'),
    DataStatus: passed ? 1 : 2,
  })
  // Indexed by RectStatus: state 3 has passed after a failed first round, state 4 has just failed.
  const steps = [
    [],
    [],
    [rectify(last)],
    [rectify(last - 1), recheck(last - 1, false), rectify(last), recheck(last, true)],
    [rectify(last), recheck(last, false)],
  ]

  return {
    RectStatus,
    CreatePerson: reference(author),
    CreateDate: inDays(Math.min(-1, end) - 2 * RectStatus - round, `${10 + (place % 7)}:${15 + (place % 40)}:00`),
    ...(RectStatus && { RectManager: reference(manager), ReChecker: reference(checker), RectEndDate: inDays(end) }),
    RectOrCheckItems: steps[RectStatus]!,
  }
}
