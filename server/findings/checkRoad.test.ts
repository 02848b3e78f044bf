/*
 * Checks through signed-in requests that the counters of the check pages equal the totals of the
 * lists behind them, for a worker in one edition and a checker in the other.
 */
import { expect, it } from 'vitest'
import { signIn } from '../lib/testing'

it.each([
  ['/and/SecCheck/', 'worker'],
  ['/and/Security/SecCheck/', 'checker'],
])('lists behind each figure of %s as much as it says to the %s', async (family, account) => {
  const ask = await signIn(account)
  const count = async (list: string, query?: object) =>
    (await ask(family + list, { PageIndex: 1, PageSize: 10, ...query })).result.TotalRecordCount
  const { result: own } = await ask(family + 'GetRectCount')
  const { result: all } = await ask(family + 'GetCount')

  expect(await count('GetSecCheckItemRects', { Range: 1 })).toBe(own.UnRectCount)
  expect(await count('GetSecCheckItemRects', { Range: 2 })).toBe(own.UnReCheckCount)
  expect(await count('GetSecCheckItemRects')).toBe(all.UnRect)
  expect(await count('GetSecCheckPlans')).toBe(all.Plan)
  expect(await count('GetSecChecks')).toBe(all.Create)
  expect(await count('GetSecChecks', { DataStatus: 3 })).toBe(all.ComplatedRpt)
  // Needs sample data in which someone else also has something to put right, or the two figures
  // would be equal.
  expect(all.UnRect).toBeGreaterThan(own.UnRectCount)
})
