/*
 * Drives the plan endpoints of the safety edition as signed-in users would. The first test takes
 * one plan from draft to submission, and its steps build on each other; the second compares the
 * statistics with themselves, so it needs no fixed figures from the samples.
 */
import { expect, it } from 'vitest'
import { signIn } from '../lib/testing'

const family = '/and/Security/SecCheck/'
const item = (SecCheckItemName: string) => ({ SecCheckItemName, PeerSort: 0 })
const day = (date: string) => `${date} 00:00:00`

it('replaces the items of a draft at each save, and keeps a submitted plan as it is', async () => {
  const [checker, worker] = [await signIn('checker'), await signIn('worker')]
  const draft = { PlanName: '门卫室检查', StartDate: day('2020-01-01'), EndDate: day('2020-01-02') }
  // Later spreads win, so a call names only what differs from the draft.
  const save = (plan: object, caller = checker) =>
    caller(family + 'SaveSecCheckPlan', { SecCheckPlanJson: { OpType: 0, ...draft, ...plan } })

  expect((await save({}, worker)).message).toBe('无权限新增检查计划！')
  const { SecCheckPlanId } = (await save({ SecCheckItems: [item('甲'), item('乙')] })).result
  // The items come without ids, so they replace the two saved before, and their PeerSort of 0
  // gives way to their position.
  await save({ SecCheckPlanId, SecCheckItems: [item('丙'), item('')] })
  const { result } = await checker(family + 'GetSecCheckItemPlans', { SecCheckPlanId, PeerSort: -1, PageSize: 30 })
  expect(result.map((row: any) => [row.SecCheckItemName, row.PeerSort])).toEqual([
    ['丙', 1],
    ['', 2],
  ])

  const { PersonnelId } = (await checker('/uni/Home/GetGeneralInfo')).result.Person
  // A person's id may stand among the groups, since readHead falls back to persons when no
  // department has it.
  const whole = { SecCheckPlanId, OpType: 1, CheckPersonIds: [PersonnelId], CheckGroupIds: [PersonnelId] }
  expect((await save({ ...whole, SecCheckItems: [item('')] })).message).toBe('请填写完整后再提交！')
  // The period is long past, so the plan counts as over as soon as it is submitted.
  expect((await save({ ...whole, SecCheckItems: [item('丁')] })).result.DataStatus).toBe(3)
  expect((await save({ SecCheckPlanId })).message).toBe('该检查计划已提交，不能再修改！')
  const reports = (await checker(family + 'GetSecChecks', { PageSize: 50 })).result.PagingData
  expect(reports.map((row: any) => row.PlanName)).not.toContain(draft.PlanName)
})

it('counts each rectification once, whatever became of it', async () => {
  const manager = await signIn('manager')
  const count = async (period = {}) => (await manager(family + 'GetSecCheckStastistic', period)).result
  const all = await count()
  expect(all.RectComplated + all.RectUnderway + all.RectOverdu).toBe(all.Rect)
  // A kind with no cases would let the sum above hold without testing it.
  expect(Math.min(all.RectComplated, all.RectUnderway, all.RectOverdu)).toBeGreaterThan(0)
  expect(await count({ StartDate: '1999-01-01', EndDate: '1999-12-31' })).toMatchObject({ Result: 0, PlanComplated: 0 })
})
