import { addressOf, nameOf, type LocalFile } from './device/localFile'

/** What came of a request: nothing at all when no answer came in time. */
export interface Answer<T = unknown> {
  statusCode?: number
  header?: Record<string, string>
  data?: T
}

type Fields = Record<string, unknown>
type Header = Record<string, string>

/** How long a request may stand still. A big photo on a slow line takes its time. */
const STANDSTILL = 60_000

export interface UploadOptions {
  /** Hears how much has left the phone, from 0 to 1. */
  onProgress?: (share: number) => void
  /** Breaks the upload off. */
  signal?: AbortSignal
}

/** Sends the fields in the query of a GET or as the form of a POST. An answer that is no JSON stays text. */
export function request(method: 'GET' | 'POST', url: string, fields: Fields = {}, headers: Header = {}) {
  const form = new URLSearchParams(asTexts(fields))
  const [address, body] = method === 'POST' ? [url, form] : [withQuery(url, `${form}`)]
  // what the servers say now, and nothing of it left in the browser's cache
  return exchange(address, { method, headers, body, cache: 'no-store' }, async (answer) => parse(await answer.text()))
}

/** A file that the servers had is sent again where they have deleted it meanwhile: by then it may be gone. */
async function read(uri: string, signal: AbortSignal) {
  const answer = await fetch(uri, { signal })
  if (!answer.ok) throw new Error(`no file at ${uri}`)
  return answer.blob()
}

/** Sends local files, each as a form part under its own name, together with the fields. */
export const upload = (
  url: string,
  files: LocalFile[],
  fields: Fields = {},
  headers: Header = {},
  { onProgress, signal }: UploadOptions = {},
) =>
  whileMoving<unknown>(async (ending, moved) => {
    const body = new FormData()
    for (const [name, text] of asTexts(fields)) body.append(name, text)
    const contents = await Promise.all(files.map(({ uri }) => read(uri, ending)))
    const parts = distinct(files.map(({ name }) => name))
    const names = distinct(files.map(({ name, uri }) => (uri.includes('#/') ? nameOf(uri) : name)))
    contents.forEach((content, place) => body.append(parts[place]!, content, names[place]))
    ending.throwIfAborted()

    // only this older way to send tells how far it is
    const sending = new XMLHttpRequest()
    sending.open('POST', url)
    for (const [name, value] of Object.entries(headers)) sending.setRequestHeader(name, value)
    sending.onprogress = moved
    sending.upload.onprogress = ({ loaded, total }) => {
      moved()
      onProgress?.(loaded / total)
    }
    ending.addEventListener('abort', () => sending.abort())
    await new Promise((resolve, reject) => {
      sending.onload = resolve
      sending.onerror = sending.onabort = reject
      sending.send(body)
    })
    const header = sending.getAllResponseHeaders().matchAll(/^(.+?): *(.*?)\r?$/gm)
    return {
      statusCode: sending.status,
      header: Object.fromEntries([...header].map(([, name, value]) => [name, value])),
      data: parse(sending.responseText),
    }
  }, signal)

/** The same names, with a number in each that another one has already. */
const distinct = (names: string[]) =>
  names.reduce<string[]>((taken, name) => {
    let free = name
    for (let copy = 2; taken.includes(free); copy++) free = name.replace(/(\.[^.]*)?$/, `(${copy})$1`)
    return [...taken, free]
  }, [])

/** Fetches a file; `data` is the local address that it can be read from, ending in its name. */
export const download = (url: string) =>
  exchange(url, {}, async (answer) => {
    if (!answer.ok) return
    return addressOf(await answer.blob(), nameOf(url.replace(/[?#].*/, '')))
  })

/** Whether there is something at an address, also where its host lets only the browser itself read it. */
export const isReachable = (url: string) =>
  fetch(url, { method: 'HEAD', mode: 'no-cors' }).then(
    () => true,
    () => false,
  )

const exchange = <T>(url: string, init: RequestInit, read: (answer: Response) => Promise<T>) =>
  whileMoving(async (signal, moved) => {
    const answer = await fetch(url, { ...init, signal })
    moved()
    const passing = new TransformStream<Uint8Array<ArrayBuffer>>({
      transform(part, out) {
        moved()
        out.enqueue(part)
      },
    })
    const data = await read(new Response(answer.body?.pipeThrough(passing), answer))
    return { statusCode: answer.status, header: Object.fromEntries(answer.headers), data }
  })

/** Ends a request that has stood still for too long, or that the caller breaks off: then nothing comes of it. */
async function whileMoving<T>(
  send: (signal: AbortSignal, moved: () => void) => Promise<Answer<T>>,
  given?: AbortSignal,
): Promise<Answer<T>> {
  const ending = new AbortController()
  const end = () => ending.abort()
  let timer: ReturnType<typeof setTimeout> | undefined
  function moved() {
    clearTimeout(timer)
    timer = setTimeout(end, STANDSTILL)
  }

  moved()
  given?.addEventListener('abort', end)
  if (given?.aborted) end()
  try {
    return await send(ending.signal, moved)
  } catch {
    return {}
  } finally {
    clearTimeout(timer)
    given?.removeEventListener('abort', end)
  }
}

/** Null and undefined are left out, an empty text is not; lists and records travel as JSON. */
const asTexts = (fields: Fields) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => [name, typeof value === 'object' ? JSON.stringify(value) : `${value}`])

/** An address with more in its query, which it may have already. */
export const withQuery = (url: string, query: string) => (query ? url + (url.includes('?') ? '&' : '?') + query : url)

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
