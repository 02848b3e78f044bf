/*
 * Checks the reminder table from two sides: each path in it, without its query, has to be a route
 * of the app, and `pageOf` has to give the expected path and query for chosen reminders.
 */
import { expect, it, test } from 'vitest'
import { routes } from '@/routes'
import { pageOf, reminderPages } from './reminderPages'

const known = new Set(routes.map(({ path }) => path))

test.each(reminderPages)('application %i, step %i leads to a page of the app', (_, __, path) => {
  expect(known).toContain(path.split('?')[0])
})

/**
 * The record id is fixed, so an 'R' in an expected query shows that it was passed on under the
 * right name.
 */
const from = (RemindType: number, SubFunc: number, FromPerson?: string) =>
  pageOf({ RemindType, SubFunc, FromPerson, RemindId: 'R' } as Parameters<typeof pageOf>[0])

it.each([
  [1, 9, 'P', '/pages/index/job_report/job_report', { person: 'P' }],
  [1, 9, '', '/pages/index/job_report/job_report', {}],
  [2, 0, 'P', expect.stringMatching('/transaction_details$'), { AffairId: 'R' }],
  [5, 4, 'P', expect.stringMatching(/\?range=2$/), { AffairId: 'R' }],
  [4, 1, 'P', expect.stringMatching('/safetyCheck/checkPlan/'), { SecCheckPlanId: 'R' }],
  [4, 13, 'P', expect.stringMatching('/FUN_SecCheck/safetyRectify/'), { SecCheckItemResultId: 'R' }],
  [7, 12, 'P', expect.stringMatching('/FUN_SecInspection/MyRectification/'), { InspectionId: 'R' }],
])('opens application %i, step %i of %s', (type, step, author, path, query) => {
  expect(from(type, step, author)).toEqual({ path, query })
})

// Steps 3/5 and 4/4 lie beyond the listed ones, 7/1 has no row and so no safety twin 7/11 either,
// and applications 0 and 8 are not in the table.
it.each([
  [3, 5],
  [4, 4],
  [7, 1],
  [7, 11],
  [0, 1],
  [8, 1],
])('opens nothing for application %i, step %i', (type, step) => {
  expect(from(type, step)).toBeUndefined()
})
