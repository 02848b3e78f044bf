import { createQueue } from '@/core/queue'
import { isPrdEnv, settings } from '@/core/settings'
import { uploads } from '@/platform/notice'
import { request, upload, withQuery, type Answer } from '@/platform/http'
import { absences, showRunning } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { ref } from 'vue'
import { readAnswer } from './answers'
import { Silent } from './failure'
import { requestGate } from './gate'
import { onlyReads } from './loading'
import { nameRequest } from './saves'
import type { Envelope, HttpClient, Parameters, Reply, RequestOptions, Server } from './types'

type Headers = Record<string, string>

/** What the client needs of the services that are built on it; `common` fills it in. */
export const hooks = {
  platform: () => 255,
  /** Hears the group that a successful answer names, before the caller gets the answer. */
  onGroupNamed: undefined as ((group: Envelope['CurrentGroup']) => void) | undefined,
  /** Whether another window has changed person or group: what this one still sends would count for the wrong one. */
  isOutdated: () => false,
}

const logInTurn = createQueue(20)
let login = 0

/**
 * Sets a new login apart from late answers to what was sent before it: they no longer touch the token, session and
 * group, and a login that had expired by then says nothing about this one.
 */
export const forgetLogin = () => void login++

export const client: HttpClient = {
  get(server, url, parameters, options) {
    const { address, done } = nameChange(url, options)
    const data = withPlatform(parameters)
    const send = (headers: Headers) => request('GET', address, data, { ...form, ...headers })
    return exchange(server, { url, method: 'GET', data }, send, { ...options, done })
  },

  post(server, url, parameters, options) {
    const { address, done } = nameChange(url, options)
    const data = withPlatform(parameters)
    const send = (headers: Headers) => request('POST', address, data, { ...form, ...headers })
    return exchange(server, { url, method: 'POST', data }, send, { ...options, done })
  },

  uploadFile(server, url, files, data, { showLoading = true, name, signal, onProgress } = {}) {
    const { address, done } = nameChange(url, { name, showLoading })
    async function send(headers: Headers) {
      const sent = ref(0)
      const shown = { share: () => sent.value }
      if (showLoading) uploads.add(shown)
      const follow = (share: number) => {
        sent.value = share
        onProgress?.(share)
      }
      const answer = await upload(address, files, data, headers, { signal, onProgress: follow })
      uploads.delete(shown)
      return answer
    }
    // nobody changes a form that is just being sent; any other upload leaves the page free
    const options = { showLoading: !!done, renewsToken: false, signal, done }
    return exchange(server, { url, files, data }, send, options)
  },

  log(text) {
    if (isPrdEnv) return
    logInTurn(() => void request('POST', `${settings.qorvelUrl}/uni/Log/log`, { Log: text }))
  },
}

const form = { 'Content-Type': 'application/x-www-form-urlencoded' }

/** What changes something tells its id in its address, where a gateway sees it, too. */
function nameChange(url: string, options?: RequestOptions) {
  if (onlyReads(url)) return { address: url }
  const { id, done } = nameRequest(options)
  return { address: withQuery(url, `RequestId=${id}`), done }
}

const withPlatform = (parameters?: Parameters) => ({ ...parameters, from_platform: hooks.platform() })

interface Sending extends RequestOptions {
  signal?: AbortSignal
  /** Off: the login goes on with the token that it has. */
  renewsToken?: boolean
  /** Hears which request the server has carried out. */
  done?: (name?: string) => void
}

/** Sends when the gate lets it through, and takes from the answer what it says about the login. */
function exchange<T>(
  server: Server,
  config: { url: string; [more: string]: unknown },
  send: (headers: Headers) => Promise<Answer>,
  { showLoading = true, renewsToken = true, entersGroup = true, keepsNulls, signal, done }: Sending = {},
) {
  const exchanged = new Promise<Reply<T>>((resolve, reject) =>
    requestGate.start(async () => {
      if (hooks.isOutdated()) {
        requestGate.end()
        return reject(new Silent('another window has changed person or group'))
      }
      const sentDuring = login
      const before = absences
      const isOffline = !navigator.onLine
      let answer = await send(identify(server))
      // a phone cut the connection while the app was in the background: nobody has to ask again by hand
      const wasCut = !answer.statusCode && before !== absences && onlyReads(config.url)
      if (wasCut && !hooks.isOutdated()) answer = await send(identify(server))
      requestGate.end()

      const envelope = isEnvelope<T>(answer.data) ? answer.data : undefined
      const unsent = isOffline && !answer.statusCode
      const written = envelope?.result as T
      const result = keepsNulls ? written : readAnswer(written, config.url.slice(server.base.length))
      const reply = { ...answer, unsent, data: envelope, config, result }
      const succeeded = answer.statusCode === 200 && Number(envelope?.code) === 200
      const counts = sentDuring === login
      // a gateway's error may be JSON, too: it names no token, and says nothing about the login or what the server did
      const namesToken = typeof envelope?.Token === 'string'
      if (namesToken && renewsToken && counts) storage.set('Token', envelope.Token)
      if (!succeeded) return reject(counts && !signal?.aborted ? reply : new Silent(reply))

      if (counts) {
        server.NET_SessionId = envelope?.['ASP.NET_SessionId']
        if (entersGroup) hooks.onGroupNamed?.(envelope?.CurrentGroup)
      }
      done?.(envelope?.RequestId)
      resolve(reply)
    }),
  )
  if (onlyReads(config.url)) return showRunning('reads', exchanged)
  return showLoading ? showRunning('changes', exchanged) : exchanged
}

const identify = (server: Server): Headers => ({
  Token: storage.get<string>('Token') ?? '',
  CurrentGroup: storage.get<string>('CurrentGroup') ?? '',
  'ASP.NET_SessionId': server.NET_SessionId ?? '',
})

const isEnvelope = <T>(body: unknown): body is Envelope<T> => typeof body === 'object' && !!body && 'code' in body
