/*
 * Tests projects through the same calls that the app makes, signed in as a manager, a checker and
 * a worker. The helpers add projects and items, report on work and read back the row or the tree.
 * Each test in the first group makes its own project, so none depends on what another left behind.
 * The last test reads the projects that are there and compares the lists with the board's counts.
 */
import { describe, expect, it } from 'vitest'
import type { WorkItem } from '@/features/projects/records'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'
import type { TreeNode } from '../lib/trees'

const [manager, checker, worker] = [await signIn('manager'), await signIn('checker'), await signIn('worker')]
const family = '/uni/Affair/AffProject/'
const affairs = '/uni/Affair/AffItem/'
const id = (account: 'manager' | 'worker') => holder(groups[0]!, account).PersonnelId

/**
 * The end lies far ahead, so that the work does not count as late while the tests run.
 */
const form = {
  AffName: '空压站扩容',
  PlanDate: { StartDate: '2024-05-06 08:00', EndDate: '2099-05-31 17:30' },
  Manager: { PersonnelId: id('manager') },
}

const addProject = async (fields = {}) =>
  (await manager(family + 'AddProject', { AddJson: { ...form, ...fields } })).result.AffairId as string

/**
 * A refusal is thrown with its message, so a failed setup stops the test, and a test can also
 * expect the refusal itself. The fields come last and may override the defaults.
 */
async function addItem(ProjectId: string, ProgressName: string, fields = {}) {
  const AddJson = { ProjectId, ProgressName, PlanDate: form.PlanDate, Workload: { Total: null, Unit: '' }, ...fields }
  const { result, message } = await manager(family + 'AddProgress', { AddJson })
  if (!result) throw new Error(message)
  return result.ProgressItem.AffProjectProgressId as string
}

const row = async (AffairId: string) => (await manager(family + 'GetProjectItem', { AffairId })).result
const tree = async (AffairId: string): Promise<TreeNode<WorkItem>[]> =>
  (await manager(family + 'GetProjectProgressTree', { AffairId })).result
/**
 * An item without others below it becomes its name, any other a pair of its name and the list
 * below it.
 */
const names = (nodes: TreeNode<WorkItem>[]): unknown[] =>
  nodes.map(({ Name, Childs }) => (Childs.length ? [Name, names(Childs)] : Name))

/**
 * From tells where the report is made: '1' from the project, '0' from the affair.
 */
const feedBack = (call: typeof manager, AffairId: string, Complated: number, From = '0') =>
  call(affairs + 'AddProFeedback', {
    FeedbackJson: { AffairId, Complated, Feedback: '正常', FeedbackDate: '2024-05-07 10:00' },
    From,
  })
const complete = (call: typeof manager, AffairId: string, From = '0') =>
  call(affairs + 'SubmitCheck', {
    CheckJson: { AffairId, Complated: 100, ComplateRemark: '完工', ActDate: form.PlanDate },
    From,
  })

describe('a project', () => {
  it('stands as its work does, whoever does that and wherever it is reported', async () => {
    const project = await addProject()
    const whole = await addItem(project, '安装')
    const part = await addItem(project, '就位', { ParentId: whole })
    const other = await addItem(project, '调试', { ParentId: whole, Manager: id('worker') })
    // The item added last is expected first.
    expect(names(await tree(project))).toEqual([['安装', ['调试', '就位']]])

    // one item is reported on from its project, the other as the affair that it is
    const { result } = await feedBack(manager, part, 50, '1')
    // Both parts have the same planned period and so the same weight: 50 and 0 percent make 25 for
    // the item above and for the project.
    expect(result.ChangedItems).toMatchObject([
      { AffairId: part, Changeds: { Progress: 50, ActStartDate: '2024-05-07 10:00:00' } },
      { AffairId: whole, Changeds: { Progress: 25 } },
      { AffairId: project, Changeds: { AffPercent: 25, DataStatus: 2 } },
    ])
    // The affair is the worker's, so the manager's report on it is refused.
    expect((await feedBack(manager, other, 10)).code).toBe(400)
    await complete(worker, other)
    // Work handed in counts in full before it is accepted: 100 and 50 percent make 75.
    expect(await row(project)).toMatchObject({ AffPercent: 75 })
    // While an affair waits to be accepted, readWork leaves its end empty, and a sum has an end
    // only when each part has one. The project therefore needs this step as well as the completion
    // of the other part to reach status 8.
    await manager(affairs + 'CheckPass', { AffairId: other })
    await complete(manager, part, '1')
    expect(await row(project)).toMatchObject({ AffPercent: 100, DataStatus: 8 })

    // what others make of the affair is what the project shows
    const [top] = await tree(project)
    expect(top!.ItemData).toMatchObject({ Progress: 100, ActDate: { EndDate: '2099-05-31 17:30:00' } })
    expect(top!.Childs[0]!.ItemData).toMatchObject({ IsAssigned: true, OptionPerm: { Complate: false } })
  })

  it('lets each person do what is left to do, and no more', async () => {
    const project = await addProject()
    const whole = await addItem(project, '安装')
    const part = await addItem(project, '就位', { ParentId: whole })
    const codes = async (...calls: Promise<{ code: number }>[]) => (await Promise.all(calls)).map(({ code }) => code)
    const remove = (call: typeof manager, AffProjectProgressId: string) =>
      call(family + 'DeleteProgress', { AffProjectProgressId })

    // work is below it; the worker plans nothing; an assigned item is no more split or deleted
    expect(await codes(remove(manager, whole), remove(worker, part))).toEqual([400, 400])
    // This must follow the refusals above, since from here on the part is an affair with rules of
    // its own.
    await manager(family + 'AssignProgress', { AffProjectProgressId: part, Manager: id('worker') })
    expect(await codes(remove(manager, part))).toEqual([400])
    await expect(addItem(project, '找正', { ParentId: part })).rejects.toThrow('状态已改变')

    expect((await worker(family + 'DeleteProject', { AffairId: project, Remark: '' })).code).toBe(400)
    await manager(family + 'DeleteProject', { AffairId: project, Remark: '' })
    expect((await manager(family + 'GetProjectProgressTree', { AffairId: project })).code).toBe(400)
    // The affair outlives the deleted project and merely loses its link to it.
    expect((await worker(affairs + 'GetAffairDetail', { AffairId: part })).result).toMatchObject({ ProjectId: '' })
  })

  it('takes the chosen items of a template over in their order', async () => {
    const template = (await manager('/uni/Affair/AffTemplate/GetTypeAndPublicTemplateTree')).result[0].Childs[0]
    // The choice skips the first child of the first item and the whole second item, so the
    // expected tree shows that neither is taken along.
    const items = (await manager('/uni/Affair/AffTemplate/GetPublicTemplateTree', { TemplateId: template.Id })).result
    const TemplateItemIds = [items[0].Id, items[0].Childs[1].Id, items[2].Id]
    const project = await addProject({ TemplateId: template.Id, TemplateItemIds })
    expect(names(await tree(project))).toEqual([['方案设计', ['工艺方案评审']], '验收'])
  })
})

it('lists as many projects as the board counts', async () => {
  const { result: counts } = await checker(family + 'GetProjectCount')
  // Without a Range all projects are counted.
  const count = async (Range?: string) =>
    (await checker(family + 'GetProjects', { QueryJson: { Range, DataStatus: [] } })).result.TotalRecordCount
  expect([await count(), await count('1'), await count('2'), await count('3')]).toEqual([
    counts.Count,
    counts.UnderwayCount,
    counts.CreateCount,
    counts.ComplateCount,
  ])
  // Equal counts would also come out if there were no projects at all, so this asks for a real
  // number of them.
  expect(counts.UnderwayCount).toBeGreaterThan(5)
})
