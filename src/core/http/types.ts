import type { LocalFile } from '@/platform/device/localFile'
import type { UploadOptions } from '@/platform/http'

export interface Parameters {
  [name: string]: unknown
  /** Belongs in the options: among the parameters it would do nothing. */
  showLoading?: never
}

export interface RequestOptions {
  /** Off: the page stays free although something is changed. Reading never covers it. */
  showLoading?: boolean
  /** Off: the app does not go over to the group that the answer names. */
  entersGroup?: boolean
  /** Each null of the answer stays, for formulas that the server writes itself. */
  keepsNulls?: boolean
  /** The id by which the server knows what it changes; it comes from `sendOnce`. */
  name?: string
}

/** Uploads do not cover the page; with `showLoading` off they show nothing at all. */
export type SendOptions = RequestOptions & UploadOptions

/** The body of every answer of both servers. */
export interface Envelope<T = unknown> {
  /** 200 on success; a gateway may write it as text. */
  code: number | string
  message?: string
  result: T
  Token?: string
  CurrentGroup?: string | number
  'ASP.NET_SessionId'?: string
  /** The id of the request that was carried out: an earlier one, where this came again. */
  RequestId?: string
}

/** What a call resolves with, and rejects with: without status and body when no answer came. */
export interface Reply<T = unknown> {
  statusCode?: number
  /** The phone had no network: nothing has left it. */
  unsent?: boolean
  data?: Envelope<T>
  header?: Record<string, string>
  config?: unknown
  /** The envelope's result. */
  result: T
}

/** One of the two servers: its base address and the session id that it named last. */
export interface Server {
  base: string
  NET_SessionId?: string
}

export interface HttpClient {
  get<T>(server: Server, url: string, data?: Parameters, options?: RequestOptions): Promise<Reply<T>>
  post<T>(server: Server, url: string, data?: Parameters, options?: RequestOptions): Promise<Reply<T>>
  uploadFile<T>(
    server: Server,
    url: string,
    files: LocalFile[],
    data?: Parameters,
    options?: SendOptions,
  ): Promise<Reply<T>>
  /** Writes a line to the server's log, outside production only. */
  log(text: string): void
}
