import type { Page } from '@/platform/page'
import type { FlowPoint } from './flow'

/** What sets waste water and exhaust gas apart. */
export interface OutletKind {
  /** The heads of the columns of its flow. */
  titles: string[]
  /** The page of an outlet, and under which name that has its id. */
  detail: string
  key: string
  /** The codes of the pages that show what pollutes, and what treats that. */
  sourcePage(source: FlowPoint): string
  treatmentPage: string
}

export const wastewater: OutletKind = {
  titles: ['废水来源', '治理设施', '排放口'],
  detail:
    '/pages/APPS/FUN_PollutionSources/PollutionSourceManage/WasteWaterEmissionFile/WasteWaterEmissionFileDetailFile/WasteWaterEmissionFileDetailFile',
  key: 'WastewaterEmissionsFormId',
  sourcePage: ({ Flag }) => (Flag === 0 ? 'PU000539' : 'PU00053E'),
  treatmentPage: 'PU00053C',
}

export const exhaust: OutletKind = {
  titles: ['生产设施', '治理设施', '排放口'],
  detail:
    '/pages/APPS/FUN_PollutionSources/PollutionSourceManage/ExhaustEmissionFile/ExhaustEmissionFileDetailFile/ExhaustEmissionFileDetailFile',
  key: 'WastegasEmissionsFormId',
  sourcePage: () => 'PU000539',
  treatmentPage: 'PU00053B',
}

/** Shows what stands behind a part of a flow that is no outlet. A treatment that is only a name has nothing to show. */
export function openFacility(page: Page, kind: OutletKind, keys: object, point: FlowPoint, column: number) {
  if (column === 1 && point.Flag === 1) return
  const pageCode = column ? kind.treatmentPage : kind.sourcePage(point)
  const params = { extends: keys, id: point.Id, edit: false }
  page.open('/pages/custom/model1/detail', { query: { pageCode }, send: { params } })
}

export const openOutlet = (page: Page, { detail, key }: OutletKind, { Id }: FlowPoint) =>
  page.open(detail, { send: { params: { extends: { [key]: Id }, id: Id, edit: false } } })
