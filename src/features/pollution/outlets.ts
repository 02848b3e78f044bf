import type { Facts } from '@/components/display/facts'
import { kx } from '@/core/api/kx'
import type { Reply } from '@/core/http/types'
import type { Named } from '@/core/records'
import type { CustomForm } from '@/features/customPages/customForm'
import { readRecord, readRows } from '@/features/customPages/requests'
import type { Page } from '@/platform/page'
import type { Flow, FlowPoint } from './flow'

type Code = Partial<Named> | null

/** An outlet of exhaust or of waste water. The lists have a pollutant a row. */
export interface Outlet {
  PollutionSrcId?: string
  WastegasEmissionsFormId?: string
  WastewaterEmissionsFormId?: string
  EmissionsFormCode?: string
  EmissionsFormName?: string
  EmissionsFormType?: number
  OtherInfo?: string
  MonitoringContent?: string
  List1?: { PollutantName?: string }[] | null
  List2?: object[] | null
  List3?: object[] | null
  Lng?: number
  Lat?: number
  Height?: number
  InnerDiameter?: number
  EmissionsTo?: Code
  EmissionsFormMethod?: Code
  EmissionsLaws?: Code
  IsRequirements?: boolean
  IntermittentDischargePeriod?: string
  ReceiveWaterBodyName?: string
  ReceiveWaterBodyGoals?: Code
  ReceiveWaterBodyLng?: number
  ReceiveWaterBodyLat?: number
}

interface OutletLists {
  List1?: Outlet[] | null
  /** What leaves a source by no outlet. */
  List2?: { UnorganizedDmissionId: string; SourceName?: string }[] | null
}

/** What the pages of exhaust and those of waste water differ in. */
export interface OutletKind {
  key: 'WastegasEmissionsFormId' | 'WastewaterEmissionsFormId'
  /** The page of one outlet. */
  detail: string
  readOutlets(form: CustomForm): Promise<Reply<OutletLists>>
  /** The flow that ends at an outlet. */
  readFlow(keys: Record<string, unknown>): Promise<Reply<Flow | null>>
  /** The list of what was given off. */
  records: { title: string; pageCode: string }
  /** The pages of what is in the first two columns of a flow. */
  sourcePage(flag: number): string
  treatmentPage: string
  facts(outlet: Outlet): Facts
}

const manage = '/pages/APPS/FUN_PollutionSources/PollutionSourceManage/'
const productionFacility = 'PU000539'

/** What the server has on the page's subject, which may be nothing yet. */
export async function readKnown<Row extends object>(form: CustomForm): Promise<Reply<Partial<Row>>> {
  const { result } = await readRecord<Row>(form, { keys: true })
  return { result: result ?? {} }
}

const idOf = (key: OutletKind['key'], keys: Record<string, unknown>) => ({ [key]: keys[key] as string })

export const gas: OutletKind = {
  key: 'WastegasEmissionsFormId',
  detail: `${manage}ExhaustEmissionFile/ExhaustEmissionFileDetailFile/ExhaustEmissionFileDetailFile`,
  readOutlets: readKnown,
  readFlow: (keys) => kx.PollutionSrc.GetWastegasEmissionsFormPCDPoints(idOf('WastegasEmissionsFormId', keys)),
  records: { title: '废气排放', pageCode: 'PU000516' },
  sourcePage: () => productionFacility,
  treatmentPage: 'PU00053B',
  facts: (outlet) => ({
    排放口编号: outlet.EmissionsFormCode,
    排放口名称: outlet.EmissionsFormName,
    污染物种类: outlet.List1?.flatMap(({ PollutantName }) => PollutantName || []).join('、'),
    排放口经度: outlet.Lng,
    排放口纬度: outlet.Lat,
    '排放筒高度(m)': outlet.Height,
    '排气筒出口内径(m)': outlet.InnerDiameter,
    其他信息: outlet.OtherInfo,
  }),
}

export const water: OutletKind = {
  key: 'WastewaterEmissionsFormId',
  detail: `${manage}WasteWaterEmissionFile/WasteWaterEmissionFileDetailFile/WasteWaterEmissionFileDetailFile`,
  readOutlets: async (form) => ({ result: { List1: (await readRows<Outlet>(form, form.keys)).result.PagingData } }),
  readFlow: (keys) => kx.PollutionSrc.GetWastewaterEmissionsFormPCDPoints(idOf('WastewaterEmissionsFormId', keys)),
  records: { title: '废水排放', pageCode: 'PU000514' },
  sourcePage: (flag) => (flag === 0 ? productionFacility : 'PU00053E'),
  treatmentPage: 'PU00053C',
  facts: (outlet) => ({
    排放口编号: outlet.EmissionsFormCode,
    排放口名称: outlet.EmissionsFormName,
    排放去向: outlet.EmissionsTo?.Name,
    排放方式: outlet.EmissionsFormMethod?.Name,
    排放规律: outlet.EmissionsLaws?.Name,
    排放口设置是否符合要求: outlet.IsRequirements ? '是' : '否',
    间歇式排放时段: outlet.IntermittentDischargePeriod,
    受纳自然水体名称: outlet.ReceiveWaterBodyName,
    受纳水体功能目标: outlet.ReceiveWaterBodyGoals?.Name,
    汇入受纳自然水体处经度: outlet.ReceiveWaterBodyLng,
    汇入受纳自然水体处纬度: outlet.ReceiveWaterBodyLat,
    其他信息: outlet.OtherInfo,
  }),
}

export const kinds = { gas, water }

export const nameOf = ({ EmissionsFormName: name, EmissionsFormCode: code }: Outlet) =>
  name && code ? `${code}(${name})` : name || code

export function openOutlet(page: Page, { detail, key }: OutletKind, id: string, more?: { title?: string }) {
  page.open(detail, { send: { params: { extends: { [key]: id }, id, edit: false, ...more } } })
}

/** Opens what stands behind a part of a flow before its outlets. A treatment with the flag 1 has no record. */
export function openFacility(
  page: Page,
  { sourcePage, treatmentPage }: OutletKind,
  keys: Record<string, unknown>,
  { Id, Flag }: FlowPoint,
  column: number,
) {
  if (column === 3 || (column === 2 && Flag === 1)) return
  const pageCode = column === 1 ? sourcePage(Flag) : treatmentPage
  page.open('/pages/custom/model1/detail', { query: { pageCode }, send: { params: { extends: keys, id: Id } } })
}
