/*
 * Tests the work report calls through signed-in users: the way from draft to submitted report with
 * its refusals, and stepping through the list. The steps of the first test build on each other,
 * since each call changes the stored reports that the next one meets.
 */
import { expect, it } from 'vitest'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'

const [manager, worker, stranger] = [await signIn('manager'), await signIn('worker'), await signIn('demo')]
const family = '/uni/Routine/WorkReport/'

const report = {
  Submit: false,
  ReportType: 1,
  Date: { StartDate: '2031-02-03', EndDate: '2031-02-09' },
  Plan: '',
  Record: '',
  Summarize: '',
  Cost: '12.50',
  Projects: [],
  Persons: [{ PersonnelId: holder(groups[0]!, 'manager').PersonnelId }],
}

it('a report is its author’s one draft until it is submitted, and once for each period', async () => {
  const draft = async () => (await worker(family + 'GetEditDetail')).result
  await worker(family + 'AddWorkReport', { AddJson: report })
  await worker(family + 'AddWorkReport', { AddJson: { ...report, Plan: '第二稿' } })
  const { WorkReportId, Plan, Cost } = await draft()
  expect([Plan, Cost]).toEqual(['第二稿', 12.5])
  // The manager is named in `Persons`, yet a report stays hidden from its readers until it is
  // submitted.
  expect((await manager(family + 'GetDetail', { WorkReportId })).code).toBe(400)

  const submitted = { ...report, WorkReportId, Submit: true, Summarize: '完成检修' }
  expect((await manager(family + 'UpdateWorkReport', { UpdateJson: submitted })).code).toBe(400)
  const { result: row } = await worker(family + 'UpdateWorkReport', { UpdateJson: submitted })
  expect(row).toMatchObject({ WorkReportId, Summarize: '完成检修', ReviewCount: 0 })
  expect(await draft()).toBeNull()
  // Type and start date equal those of the report just submitted, hence the special code. The next
  // line changes the type alone and passes.
  expect((await worker(family + 'AddWorkReport', { AddJson: submitted })).code).toBe(10170104)
  expect((await worker(family + 'AddWorkReport', { AddJson: { ...submitted, ReportType: 2 } })).code).toBe(200)

  expect((await manager(family + 'GetDetail', { WorkReportId })).result.BrowseCount).toBe(1)
  expect((await stranger(family + 'GetDetail', { WorkReportId })).code).toBe(400)
  expect((await stranger(family + 'AddReview', { AddJson: { WorkReportId, Content: '好' } })).code).toBe(400)
})

it('steps through the list in both directions, to either end', async () => {
  const { PagingData, TotalRecordCount } = (
    await manager(family + 'GetWorkReports', { Range: '2', PageIndex: '1', PageSize: '1000' })
  ).result
  const ids = PagingData.map(({ WorkReportId }: any) => WorkReportId)
  // Shows that the one page holds the whole list without repeats, so the first and last ids really
  // are its ends.
  expect(new Set(ids).size).toBe(TotalRecordCount)
  const step = async (WorkReportId: string, Previous: boolean) =>
    (await manager(family + 'GetPreOrNext', { WorkReportId, Range: '2', Previous })).result
  // The list runs from the newest down, so `Previous` leads to the next higher place, an older
  // report.
  expect(await step(ids[0], true)).toBe(ids[1])
  expect(await step(ids[1], false)).toBe(ids[0])
  expect([await step(ids[0], false), await step(ids.at(-1), true)]).toEqual(['', ''])
  // one that is gone has no place in the list, not the last
  expect((await manager(family + 'GetPreOrNext', { WorkReportId: 'gone', Range: '2', Previous: true })).code).toBe(400)
})
