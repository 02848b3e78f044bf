/*
 * Asks for the statistics of a risk register and then, for each figure in them, sends the matching
 * list query and compares the total count. It runs once for each of two registers, as a manager.
 */
import { expect, it } from 'vitest'
import type { RiskStatistics } from '@/features/risk/records'
import { signIn } from '../lib/testing'

it.each([
  ['/and/EnvHidTrouble/GetEnvDangerSrcItem', 2],
  ['/and/Security/HidTrouble/GetDangerSrcItem', 4],
])('lists behind each figure of %sStatistics as many risks as it says', async (path, levels) => {
  const manager = await signIn('manager')
  const all: RiskStatistics = (await manager(path + 'Statistics')).result
  const sum = (counts: { Count: number }[]) => counts.reduce((total, { Count }) => total + Count, 0)
  const figures: [count: number, query: object][] = [
    [all.TotalCount, {}],
    [all.YeaNewCount, { Range: 1 }],
    [all.MonthNewCount, { Range: 2 }],
    ...all.RiskStatistics.map(({ Count, RiskLevel }): [number, object] => [Count, { RiskLevel }]),
    ...all.MyRiskStatistics.map(({ Count, RiskLevel }): [number, object] => [Count, { RiskLevel, Range: 3 }]),
    ...all.AreaStatistics.map((unit): [number, object] => [
      sum(unit.RiskStatistics),
      { GroupAreaId: unit.GroupAreaId },
    ]),
  ]
  expect(all.RiskStatistics).toHaveLength(levels)
  expect(all.TotalCount).toBeGreaterThan(10)
  for (const [count, query] of figures) {
    // The empty values mean no narrowing, and the spread comes last so that the figure's own query
    // replaces them.
    const { result } = await manager(path + 's', { Range: '', RiskLevel: '', GroupAreaId: '', Keywords: '', ...query })
    // The query is on both sides only to name the failing figure in the message.
    expect([query, result.TotalRecordCount]).toEqual([query, count])
  }
})
