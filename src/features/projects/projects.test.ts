/*
 * Checks the logic behind the project pages without a page or a server: the counting of days, the
 * list of those who get copies, the numbered lines of the work tree and the JSON that a save
 * sends. The functions get small records made by hand, and their results are compared with values
 * worked out beforehand. Only the duration needs an answer from the API, which a mock gives. Its
 * tests share that mock and one reactive plan, so both are set back before each of them counts.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { effectScope, nextTick, reactive } from 'vue'
import { replaceManagers } from './copies'
import { daysBetween } from './days'
import { useDuration } from './duration'
import { editedProjectJson, emptyProject, newProjectJson, readProject } from './projectForm'
import type { EditedProject, ProgressNode } from './records'
import { applyChanges, linesOf } from './treeLines'

/**
 * Vitest moves `vi.mock` above the imports, so what its factory uses has to be hoisted as well.
 */
const getSettings = vi.hoisted(() => vi.fn())
vi.mock('@/core/api/qorvel', () => ({ qorvel: { Group: { GetDateSettings: getSettings } } }))

// Only the day counts, so the first row gives 1 although its end has the earlier hour. 2024 is a
// leap year: February 28 and 29 and March 1 make 3. February 31 becomes NaN in `timeOf`, and as no
// comparison with NaN holds, the loop never starts.
it.each([
  ['2024-03-05 18:00', '2024-03-05 08:00', 1],
  ['2024-02-28', '2024-03-01', 3],
  ['2023-12-31 08:00', '2024-01-01', 2],
  ['2024-03-06', '2024-03-05', 0],
  ['2024-02-31', '2024-03-05', 0],
  ['', '2024-03-05', 0],
])('from %j to %j it takes %i days', (start, end, count) => expect(daysBetween(start, end)).toHaveLength(count))

describe('a duration', () => {
  const answer = (...days: [SetDate: string, DateType: number][]) => ({
    result: days.map(([SetDate, DateType]) => ({ SetDate, DateType })),
  })
  // `void` matters: `mockReset` returns the mock, and Vitest would call a function returned from
  // here as a cleanup.
  beforeEach(() => void getSettings.mockReset())

  const plan = reactive({
    PlanDate: { StartDate: '', EndDate: '' },
    Duration: null as number | null,
    DurationFormulaMode: 1,
  })
  function open(StartDate: string, EndDate: string) {
    Object.assign(plan, { PlanDate: { StartDate, EndDate }, Duration: null, DurationFormulaMode: 1 })
    return effectScope().run(() => useDuration(() => plan))!
  }

  it('leaves out the days off of each year, asked for once', async () => {
    // Of the four days, December 31 and January 1 are off, which leaves 2. December 30 is listed
    // too, but with the type 0, which is a working day.
    getSettings.mockImplementation(async ({ Year }) =>
      Year === '2024' ? answer(['2024-12-31 00:00:00', 1], ['2024-12-30', 0]) : answer(['2025-01-01', 2]),
    )
    const { days, count } = open('2024-12-30 08:00', '2025-01-02')
    await vi.waitFor(() => expect(days.value).toBe(2))
    expect(await count()).toBe(2)
    // One call for each year: the second count finds both in `known`.
    expect(getSettings).toHaveBeenCalledTimes(2)
  })

  it('is that of the dates and the mode picked last, also where a year cannot be read at first', async () => {
    getSettings.mockRejectedValueOnce({}).mockResolvedValue(answer(['2024-05-01', 1]))
    const { days, count } = open('2024-05-01', '2024-05-03')
    await vi.waitFor(() => expect(days.value).toBe(3))
    // The failed year was not stored, so this count asks again and now leaves out May 1. `days`
    // keeps its 3 until the plan changes.
    expect(await count()).toBe(2)
    plan.PlanDate.EndDate = '2024-05-02'
    // Lets the effect start a count for the new end date. Without this, Vue would put both changes
    // into one run, and no older count could come in the way of the latest.
    await nextTick()
    plan.DurationFormulaMode = 0
    await vi.waitFor(() => expect(days.value).toBe(2))
    plan.DurationFormulaMode = 1
    await vi.waitFor(() => expect(days.value).toBe(1))
  })

  it('stays as the server has counted it until the form changes the plan', async () => {
    const { days } = open('2024-05-01', '2024-05-03')
    // Three days could never come to 9, so this can only be the server's number.
    Object.assign(plan, { Duration: 9, DurationFormulaMode: 0 })
    await vi.waitFor(() => expect(days.value).toBe(9))
    plan.Duration = null
    await vi.waitFor(() => expect(days.value).toBe(3))
  })
})

it('copies a project to the managers of its department, and to nobody else than the user wants', () => {
  const [P, M1, M2, M3] = ['P', 'M1', 'M2', 'M3'].map((PersonnelId) => ({ PersonnelId, LocationName: '' })) as any[]
  const brought = new Set<string>()
  // M1 was picked by hand, and stays when the department changes
  let copies = replaceManagers([P, M1], brought, [M1, M2])
  expect(copies).toEqual([P, M1, M2])
  // `brought` holds only M2 here, since M1 was in the list already. So M2 goes, M1 stays, and M3
  // is the one now brought.
  copies = replaceManagers(copies, brought, [M3])
  expect(copies).toEqual([P, M1, M3])
  // whom the user took out is not missed, whom the user kept still belongs to the department
  expect(replaceManagers([M3, P], brought, [])).toEqual([P])
})

it('numbers the work on show, and follows what the server says has changed', () => {
  const node = (Id: string, ...Childs: ProgressNode[]) =>
    ({ Id, Childs, ItemData: { PlanDate: { StartDate: '1', EndDate: '2' } } }) as ProgressNode
  const part = node('b', node('c'))
  const nodes = [node('x'), node('a', node('y'), part), { ...node('z'), Childs: null }]
  // `c` is in the set, yet has no line, because `b` above it isn't. `z` is there to show that an
  // open node may have null for its children.
  const shown = linesOf(nodes, new Set(['a', 'c', 'z']))
  expect(shown.map(({ number, node, parent, level }) => [number, node.Id, parent?.Id, level])).toEqual([
    ['1', 'x', undefined, 0],
    ['2', 'a', undefined, 0],
    ['2.1', 'y', 'a', 1],
    ['2.2', 'b', 'a', 1],
    ['3', 'z', undefined, 0],
  ])

  applyChanges(new Map([['b', part.ItemData]]), [
    { AffairId: 'elsewhere', Changeds: { Progress: 1 } },
    { AffairId: 'b', Changeds: { EndDate: '3', ActEndDate: '4', Delay: 5 } },
  ])
  // The end date goes into the plan. The actual one is left out, as this item has no `ActDate`,
  // and the change for an unknown id is passed over.
  expect(part.ItemData).toEqual({ PlanDate: { StartDate: '1', EndDate: '3' }, Delay: 5 })
})

describe('a project is sent', () => {
  const person = (PersonnelId: string) => ({ PersonnelId, LocationName: PersonnelId })

  it('new, with ids in the place of names and without what was never typed', () => {
    const draft = { ...emptyProject(), Participants: [person('1')], Labels: [{ LabelId: '2', LabelName: '' }] }
    // `JSON.stringify` drops keys that are undefined, which is how `TemplateName` disappears.
    expect(JSON.parse(newProjectJson({ ...draft, TemplateName: 'Usual' }, 3, []))).toEqual({
      ...emptyProject(),
      ManageGroup: '',
      Amount: 0,
      Duration: 3,
      Participants: [{ PersonnelId: '1' }],
      Labels: ['2'],
      Files: [],
    })
  })

  it('edited, with all that its form does not show as it came', () => {
    const PlanDate = { StartDate: '2024-05-06 08:00:00', EndDate: '2024-05-07 08:00:00' }
    const sent = {
      AffairId: '1',
      Secret: 'x',
      PlanDate,
      Amount: 0,
      Participants: [person('1')],
      CopyTos: [person('2')],
    }
    const read = readProject(sent as unknown as EditedProject)
    // Only this list differs from `read`, so it goes out as bare ids, while the participants go
    // back with their names.
    const edited = { ...read, CopyTos: [person('3')] }
    expect(JSON.parse(editedProjectJson(edited, 2, read))).toEqual({
      ...sent,
      PlanDate: { StartDate: '2024-05-06 08:00', EndDate: '2024-05-07 08:00' },
      SalesManager: { PersonnelId: '', LocationName: '' },
      Duration: 2,
      Labels: [],
      CopyTos: [{ PersonnelId: '3' }],
    })
  })
})
