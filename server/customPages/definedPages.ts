import type { ItemSettings, PageSettings } from '@/features/customPages/definition'
import { endpoints, refuse, type Call } from '../lib/api'
import { paged } from '../lib/store'

/** What a page sends of itself: what it is about, and its fields. */
export type Request = Record<string, any>

/** A page that is defined here, with what it shows and keeps. */
export interface DefinedPage {
  definition: PageSettings
  /** What its query gives: the rows of a list, or one record. */
  query?(call: Call, request: Request): unknown
  record?(call: Call, id: string, request: Request): unknown
  /** Gives the record as it is kept. */
  save?(call: Call, request: Request): unknown
  remove?(call: Call, id: string): unknown
}

/** By page code. Whoever has pages of this kind adds them. */
export const definedPages: Record<string, DefinedPage> = {}

/** A part of a page that is one table, as all of a list is. */
export const tableBlock = (table: ItemSettings) => ({ items: [{ ctrtype: 'table', ...table }] })

/** The rows of a list as its query gives them: all, or the page that it asks for. */
export function listOf(rows: object[], request: Request) {
  if (!request.PageSize) return { List: rows }
  const { PagingData, TotalPagingCount, TotalRecordCount } = paged(rows, request)
  return { List: PagingData, PageCount: TotalPagingCount, RecordCount: TotalRecordCount }
}

function pageOf(code: string) {
  const page = Object.hasOwn(definedPages, code) ? definedPages[code] : undefined
  if (!page) throw refuse('页面没有配置：' + code)
  return page
}

/** Every result of this family is JSON text. */
const answer = (give: (page: DefinedPage, call: Call) => unknown) => (call: Call) =>
  JSON.stringify(give(pageOf(call.params.PageCode), call) ?? null)

const query = answer((page, call) => page.query?.(call, call.json('Json')))

export default endpoints('/uni/CustomPage/', {
  GetPage: answer(({ definition }) => definition),
  GetList: query,
  GetData: query,
  GetDetail: answer((page, call) => page.record?.(call, call.params.Id, call.json('Json', {}))),
  Save: answer((page, call) => {
    if (!page.save) throw refuse('此页面不能保存！')
    return page.save(call, call.json('Json'))
  }),
  Remove: answer((page, call) => {
    if (!page.remove) throw refuse('此页面不能删除！')
    return page.remove(call, call.params.Id)
  }),
})
