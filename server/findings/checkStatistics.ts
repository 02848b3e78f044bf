/*
 * Answers one request per edition with the figures of a period. The submitted reports created in
 * it decide which items and results count, whereas plans are picked by the period on their own.
 * The results are then narrowed step by step to those to rectify, those still open and those
 * overdue.
 */
import type { CheckCounts } from '@/features/checks/statistics'
import { endpoints } from '../lib/api'
import { inPeriod } from '../lib/store'
import { checkItems, checkReports, checkResults } from './checkRecords'
import { plansOfPeriod, planStatus } from './checkPlans'
import type { Edition, Prefix } from './dangerSources'
import { isOverdue } from './findings'

/** Counts what submitted reports of a period found, and the plans that take place in it. */
const inEdition = (edition: Edition, prefix: Prefix) =>
  endpoints(`${prefix}SecCheck/`, {
    GetSecCheckStastistic({ group, params }): CheckCounts {
      const plans = plansOfPeriod(edition, group, params).map(planStatus)
      const reports = checkReports[edition](group).all.filter(
        ({ submitted, CreateDate }) => submitted && inPeriod(params, CreateDate),
      )
      const ids = new Set(reports.map(({ SecCheckId }) => SecCheckId))
      const items = checkItems[edition](group).all.filter(({ SecCheckId }) => ids.has(SecCheckId))
      const results = checkResults[edition](group).all.filter(({ SecCheckId }) => ids.has(SecCheckId))

      const withStatus = (status: number) => results.filter(({ CheckStatus }) => CheckStatus === status)
      const toRectify = withStatus(2)
      const open = toRectify.filter(({ RectStatus }) => RectStatus !== 3)
      const overdue = open.filter(isOverdue)
      // Repeated means that the result's history holds more than one entry marked `IsRect`.
      const repeated = toRectify.filter(
        ({ RectOrCheckItems }) => RectOrCheckItems.filter(({ IsRect }) => IsRect).length > 1,
      )
      // Counts distinct items, since one item may have several results: three results on two items
      // give 2.
      const countItems = (found: typeof results) => new Set(found.map(({ SecCheckItemId }) => SecCheckItemId)).size
      // An item without results counts as passed. The last three figures add up to `Rect`: with 8
      // to rectify, 5 of them open and 2 of those overdue, they are 3, 3 and 2.
      return {
        PlanUnStart: plans.filter((status) => status === 1).length,
        PlanUnderway: plans.filter((status) => status === 2).length,
        PlanComplated: plans.filter((status) => status === 3).length,
        CheckItem: items.length,
        CheckItemPass: items.length - countItems(results.filter(({ CheckStatus }) => CheckStatus)),
        CheckItemRect: countItems(toRectify),
        CheckItemRepeatRect: countItems(repeated),
        Result: results.length,
        ResultPass: withStatus(0).length,
        ResultWarn: withStatus(1).length,
        ResultRect: toRectify.length,
        Rect: toRectify.length,
        RectComplated: toRectify.length - open.length,
        RectUnderway: open.length - overdue.length,
        RectOverdu: overdue.length,
      }
    },
  })

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
