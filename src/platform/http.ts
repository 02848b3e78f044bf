import type { LocalFile } from './device/localFile'

/** What came of a request: nothing at all when no answer came in time. */
export interface Answer<T = unknown> {
  statusCode?: number
  header?: Record<string, string>
  data?: T
}

type Fields = Record<string, unknown>
type Header = Record<string, string>

const TIMEOUT = 60_000

/** Sends the fields in the query of a GET or as the form of a POST. An answer that is no JSON stays text. */
export function request(method: 'GET' | 'POST', url: string, fields: Fields = {}, headers: Header = {}) {
  const form = new URLSearchParams(asTexts(fields))
  const [address, body] = method === 'POST' ? [url, form] : [withQuery(url, `${form}`)]
  // what the servers say now, and nothing of it left in the browser's cache
  return exchange((signal) => fetch(address, { method, headers, body, signal, cache: 'no-store' }), readJson)
}

/** Sends local files, each as a form part under its own name, together with the fields. */
export const upload = (url: string, files: LocalFile[], fields: Fields = {}, headers: Header = {}) =>
  exchange(async (signal) => {
    const body = new FormData()
    for (const [name, text] of asTexts(fields)) body.append(name, text)
    const contents = await Promise.all(files.map(async ({ uri }) => (await fetch(uri)).blob()))
    files.forEach(({ name, uri }, index) => body.append(name, contents[index], localName(uri) ?? name))
    return fetch(url, { method: 'POST', headers, body, signal })
  }, readJson)

/** Fetches a file; `data` is the local address that it can be read from, ending in its name. */
export const download = (url: string) =>
  exchange(
    (signal) => fetch(url, { signal }),
    async (response) => {
      if (!response.ok) return
      const [, name] = /^[^?#]*\/([^?#]*)/.exec(url) ?? []
      return `${URL.createObjectURL(await response.blob())}#/${name}`
    },
  )

/** Local addresses end in "#/" and the file's name. */
const localName = (uri: string) => uri.split('#/')[1]?.split('/').pop()

async function exchange<T>(
  send: (signal: AbortSignal) => Promise<Response>,
  read: (response: Response) => Promise<T>,
): Promise<Answer<T>> {
  const ending = new AbortController()
  const timer = setTimeout(() => ending.abort(), TIMEOUT)
  try {
    const response = await send(ending.signal)
    return { statusCode: response.status, header: Object.fromEntries(response.headers), data: await read(response) }
  } catch {
    return {}
  } finally {
    clearTimeout(timer)
  }
}

/** Null and undefined are left out, an empty text is not; lists and records travel as JSON. */
const asTexts = (fields: Fields) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : `${value}`])

const withQuery = (url: string, query: string) => (query ? url + (url.includes('?') ? '&' : '?') + query : url)

async function readJson(response: Response): Promise<unknown> {
  const text = await response.text()
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
