import type { Paging } from '@/components/lists/usePagedList'
import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import { common } from '@/core/common'
import { aloud, isRefused } from '@/core/http/failure'
import { sendOnce } from '@/core/http/saves'
import type { Parameters, Reply, RequestOptions } from '@/core/http/types'
import type { ServerNode } from '@/core/treeTranslator'
import type { Page } from '@/platform/page'
import { createForm, getRequest, type CustomForm, type PageInput } from './customForm'
import { itemsOf, readDefinition, rowPageOf, type PageDefinition, type PageSettings, type RowPages } from './definition'

/*
 * The calls for pages that the server defines. Their results are JSON texts, which are parsed here and nowhere else.
 */

const { CustomPage } = qorvel

async function parsed<Result>(call: Promise<Reply<string>>): Promise<Reply<Result>> {
  const { result } = await call
  return { result: result ? JSON.parse(result) : undefined }
}

/** Without its definition there is no page, so the user has to hear why. */
const readSettings = async (pageCode: string) =>
  (await aloud(common.customPage.getPage<PageSettings | null>(pageCode))) ?? {}

/** The definition of a page. That of a form comes with the pages of its rows, which lead on to those of rows in them. */
export async function readPage(pageCode: string, isForm = false): Promise<PageDefinition> {
  const settings = await readSettings(pageCode)
  const pages: RowPages = {}
  if (isForm) await readRowPages(settings, pages)
  return readDefinition(settings, pages)
}

async function readRowPages(settings: PageSettings, pages: RowPages): Promise<unknown> {
  const further = Object.values(settings.listdetail ?? {}).map((page) => page && readRowPages(page, pages))
  const tables = itemsOf(settings).filter((item) => item.ctrtype === 'table' && !rowPageOf(settings, item))
  const codes = tables.flatMap(({ addpage, editpage }) => [addpage, editpage])
  const unread = [...new Set(codes)].filter((code): code is string => !!code && !(code in pages))
  return Promise.all([...further, ...unread.map((code) => readRowPage(code, pages))])
}

/** Where the server has no such page, the record can be opened all the same. */
async function readRowPage(code: string, pages: RowPages) {
  pages[code] = undefined
  try {
    pages[code] = await readSettings(code)
  } catch (error) {
    if (isRefused(error)) return
    throw error
  }
  await readRowPages(pages[code], pages)
}

/** For pages that know the code of what they show. */
export const openForm = async (page: Page, pageCode: string, input?: PageInput) =>
  createForm(page, await readPage(pageCode), input, pageCode)

export interface Reading {
  /** By the definition's own query, where it has one. */
  query?: boolean
  /** The keys go along. */
  keys?: boolean
}

/** The record that the page is about. */
export function readRecord<Row extends object>({ definition, id, keys, pageCode }: CustomForm, reading: Reading = {}) {
  const Json = JSON.stringify(keys)
  const call =
    reading.query && definition.query
      ? CustomPage.GetData({ QMethod: definition.query, PageCode: pageCode, Json })
      : CustomPage.GetDetail({ Id: id, PageCode: pageCode, ...(reading.keys && { Json }) })
  return parsed<Row>(call)
}

export const saveRecord = async (form: CustomForm) =>
  parsed<object | undefined>(CustomPage.Save({ PageCode: form.pageCode, Json: JSON.stringify(await getRequest(form)) }))

export const removeRecord = (form: CustomForm) =>
  sendOnce(form, (named) => CustomPage.Remove({ Id: form.id, PageCode: form.pageCode }, named))

/** The top nodes of a tree to choose from. */
export async function readNodes({ definition, keys, pageCode }: CustomForm) {
  const request = { PageCode: pageCode, Json: JSON.stringify(keys) }
  if (definition.istree) {
    const { result } = await parsed<ServerNode>(CustomPage.GetDetail({ Id: '-', ...request }))
    return result.Childs
  }
  const query = { QMethod: definition.method?.name, ...request }
  const { result } = await parsed<ServerNode[] | { List?: ServerNode[] }>(CustomPage.GetList(query))
  return Array.isArray(result) ? result : result.List
}

type Rows<Row> =
  | Row[]
  | { List?: Row[] | null; PageCount?: number; RecordCount?: number }
  | (Partial<Paging<Row>> & { List?: undefined })

/** The rows of a list, from whatever its definition names. */
export async function readRows<Row extends object>(
  { definition: { method }, pageCode }: CustomForm,
  request: object,
  options?: RequestOptions,
): Promise<Reply<Paging<Row>>> {
  const { type, name, domain } = method ?? {}
  if (type === 2) {
    const { GetData } = domain === 'kx' ? kx : qorvel
    const { result } = await GetData<Rows<Row> | null>(name!, request as Parameters, { ...options, keepsNulls: true })
    return { result: pagingOf(result) }
  }
  const read = type === 1 ? CustomPage.GetData : CustomPage.GetList
  const query = { QMethod: name, PageCode: pageCode, Json: JSON.stringify(request) }
  return { result: pagingOf((await parsed<Rows<Row>>(read(query, options))).result) }
}

function pagingOf<Row>(rows?: Rows<Row> | null): Paging<Row> {
  if (!rows || Array.isArray(rows)) return { PagingData: rows ?? [], TotalPagingCount: 1 }
  if ('PagingData' in rows) return { TotalPagingCount: 1, ...rows, PagingData: rows.PagingData ?? [] }
  const { List, PageCount = 1, RecordCount } = rows as { List?: Row[]; PageCount?: number; RecordCount?: number }
  return { PagingData: List ?? [], TotalPagingCount: PageCount, TotalRecordCount: RecordCount || undefined }
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/CustomPage/GetData': string
    '/uni/CustomPage/GetDetail': string
    '/uni/CustomPage/GetList': string
    '/uni/CustomPage/Save': string
  }
}
