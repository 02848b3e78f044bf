/*
 * Follows the results of checks that have to be put right, through rectification and recheck.
 * `resultRoads` holds one road per edition, built by `findings` over that edition's result table;
 * the endpoints here list, show, count and advance it, while submitting a report starts it.
 * Results point to their item and report by id, so `originOf` joins those in for each row and
 * page.
 */
import type { StoredResultPage, StoredResultRow } from '@/features/checks/rectifications'
import { longDate } from '@/core/format'
import { endpoints, type Call } from '../lib/api'
import type { Group } from '../lib/organisation'
import { checkItems, checkReports, checkResults, textsOf, type StoredResult } from './checkRecords'
import { both, type Edition, type Prefix } from './dangerSources'
import { findings, stepOf, toRecheck, toRectify, waitsForRecheck, waitsForRect } from './findings'

type Origin = Pick<StoredResult, 'SecCheckItemId' | 'SecCheckId'>

/** The item and the report that a result belongs to. */
const originOf = (edition: Edition, group: Group, { SecCheckItemId, SecCheckId }: Origin) => ({
  item: checkItems[edition](group).get(SecCheckItemId),
  report: checkReports[edition](group).get(SecCheckId),
})

/** What checks found that has to be put right, from the submission of the report on. */
export const resultRoads = both((edition) =>
  findings({
    key: 'SecCheckItemResultId',
    records: checkResults[edition],
    name: '检查问题',
    reminding: { RemindType: 4, edition, step: 3 },
    texts(result, group) {
      const { item, report } = originOf(edition, group, result)
      return [item.SecCheckItemName, report.ByCheck, ...report.CheckPersons.map(({ LocationName }) => LocationName)]
    },
  }),
)

/** What a list is about, by its `Range`: all, or what waits for the caller. Without one it is all that is open. */
const ranges: Record<string, (call: Call, result: StoredResult) => boolean> = {
  '': (_, result) => waitsForRect(result),
  // Leaves out results at 0 but keeps completed ones at 3, unlike the other ranges, which ask for
  // something still waiting.
  0: (_, { RectStatus }) => RectStatus > 0,
  1: (call, result) => waitsForRect(result) && toRectify(call, result),
  2: (call, result) => waitsForRecheck(result) && toRecheck(call, result),
}

function inEdition(edition: Edition, prefix: Prefix) {
  const road = resultRoads[edition]

  return endpoints(`${prefix}SecCheck/`, {
    GetSecCheckItemRects(call) {
      const { KeyWords = '', DataStatus = '', Range = '' } = call.params
      // The road's list is given `Keywords` and `RectStatus`, while callers send `KeyWords` and
      // `DataStatus`. A copy of the call is adjusted, so the original params stay as they came.
      const asked = { ...call, params: { ...call.params, Keywords: KeyWords, RectStatus: DataStatus } }
      const found = road.list(ranges[Range])(asked)
      return {
        ...found,
        PagingData: found.PagingData.map((result): StoredResultRow => {
          const { item, report } = originOf(edition, call.group, result)
          return {
            SecCheckItemResultId: result.SecCheckItemResultId,
            SecCheckItemResultNo: result.SecCheckItemResultNo,
            SecCheckItemName: item.SecCheckItemName,
            RectRemark: result.StatusRemark ?? '',
            RectManager: result.RectManager?.LocationName ?? '',
            RectEndDate: result.RectEndDate,
            DataStatus: result.RectStatus,
            Overdue: result.Overdue,
            SecCheckNo: report.SecCheckNo,
            ByCheck: report.ByCheck,
          }
        }),
      }
    },

    GetSecCheckItemRectDetail(call): StoredResultPage {
      // The two permissions are taken out so that they do not reach the answer as such. They
      // become `OpType`: 1 to rectify, 2 to recheck, 0 for neither, with rectifying first should
      // both hold. In `CheckItem` the result is spread after the item and wins where names
      // coincide.
      const { CanRect, CanReCheck, ...result } = road.detail(call)
      const { item, report } = originOf(edition, call.group, result)
      const { SecCheckProps, ...texts } = textsOf(report)
      return {
        ...texts,
        SecCheckItemResultNo: result.SecCheckItemResultNo,
        SecCheckPropName: SecCheckProps,
        ByCheck: report.ByCheck,
        CheckItem: { ...item, ...result, DataStatus: result.RectStatus, OpType: CanRect ? 1 : CanReCheck ? 2 : 0 },
      }
    },

    AddRect: stepOf(road.steps.AddRect),
    ReCheckRect: stepOf(road.steps.ReCheckRect),
    GetRectCount(call) {
      // These figures have to match the list totals of ranges 1 and 2 above, so a change to one
      // side needs the other.
      const { WaitRect, WaitReCheck } = road.countWaiting(call)
      return { UnRectCount: WaitRect, UnReCheckCount: WaitReCheck, Date: longDate(new Date()) }
    },
  })
}

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
