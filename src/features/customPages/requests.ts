import type { Paging } from '@/components/lists/usePagedList'
import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import { common } from '@/core/common'
import { aloud } from '@/core/http/failure'
import type { Parameters, Reply, RequestOptions } from '@/core/http/types'
import type { ServerNode } from '@/core/treeTranslator'
import type { Page } from '@/platform/page'
import { createForm, getRequest, type CustomForm, type PageInput } from './customForm'
import type { FormatterSetting, PageDefinition } from './definition'
import { prepare } from './formatter'

/*
 * The calls for pages that the server defines. Their results are JSON texts, which are parsed here and nowhere else.
 */

const { CustomPage } = qorvel

async function parsed<Result>(call: Promise<Reply<string>>): Promise<Reply<Result>> {
  const { result } = await call
  return { result: result ? JSON.parse(result) : undefined }
}

/** The definition of a page, as the page's own copy. Without it there is no page, so the user has to hear why. */
export const readDefinition = async (pageCode: string) =>
  prepare(await aloud(common.customPage.getPage<PageDefinition<FormatterSetting>>(pageCode)))

/** For pages that know the code of what they show. */
export const openForm = async (page: Page, pageCode: string, input?: PageInput) =>
  createForm(page, await readDefinition(pageCode), input, pageCode)

export interface Reading {
  /** By the definition's own query, where it has one. */
  query?: boolean
  /** The keys go along. */
  keys?: boolean
}

/** The record that the page is about. */
export function readRecord<Row extends object>({ definition, id, keys, pageCode }: CustomForm, reading: Reading = {}) {
  const { method } = definition
  const Json = JSON.stringify(keys)
  const call =
    reading.query && method && typeof method === 'string'
      ? CustomPage.GetData<string>({ QMethod: method, PageCode: pageCode, Json })
      : CustomPage.GetDetail<string>({ Id: id, PageCode: pageCode, ...(reading.keys && { Json }) })
  return parsed<Row>(call)
}

export const saveRecord = async (form: CustomForm) =>
  parsed<object | undefined>(
    CustomPage.Save<string>({ PageCode: form.pageCode, Json: JSON.stringify(await getRequest(form)) }),
  )

export const removeRecord = ({ id, pageCode }: CustomForm) => CustomPage.Remove<unknown>({ Id: id, PageCode: pageCode })

/** The top nodes of a tree to choose from. */
export async function readNodes({ definition, keys, pageCode }: CustomForm) {
  const request = { PageCode: pageCode, Json: JSON.stringify(keys) }
  if (definition.istree) {
    const { result } = await parsed<ServerNode>(CustomPage.GetDetail<string>({ Id: '-', ...request }))
    return result.Childs
  }
  const query = { QMethod: definition.method, ...request }
  const { result } = await parsed<ServerNode[] | { List?: ServerNode[] }>(CustomPage.GetList<string>(query))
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
  const { type = 0, name = '', domain } = typeof method === 'object' ? method : { name: method }
  if (type === 2) {
    const server = domain === 'kx' ? kx : qorvel
    return { result: pagingOf((await server.GetData<Rows<Row>>(name, request as Parameters, options)).result) }
  }
  const read = type === 1 ? CustomPage.GetData<string> : CustomPage.GetList<string>
  const query = { QMethod: name || undefined, PageCode: pageCode, Json: JSON.stringify(request) }
  return { result: pagingOf((await parsed<Rows<Row>>(read(query, options))).result) }
}

function pagingOf<Row>(rows: Rows<Row> | undefined): Paging<Row> {
  if (!rows || Array.isArray(rows)) return { PagingData: rows ?? [], TotalPagingCount: 1 }
  if ('PagingData' in rows) return { TotalPagingCount: 1, ...rows, PagingData: rows.PagingData ?? [] }
  const { List, PageCount = 1, RecordCount } = rows as { List?: Row[]; PageCount?: number; RecordCount?: number }
  return { PagingData: List ?? [], TotalPagingCount: PageCount, TotalRecordCount: RecordCount || undefined }
}
