import { createQueue } from '@/core/queue'
import { isPrdEnv, settings } from '@/core/settings'
import { request, upload, type Answer } from '@/platform/http'
import { storage } from '@/platform/storage'
import { Silent } from './failure'
import { requestGate } from './gate'
import { loading } from './loading'
import type { Envelope, HttpClient, Parameters, Reply, RequestOptions, Server } from './types'

type Headers = Record<string, string>

/** What the client needs of the services that are built on it; `common` fills it in. */
export const hooks = {
  platform: () => 255,
  /** Hears the group that a successful answer names, before the caller gets the answer. */
  onGroupNamed: undefined as ((group: Envelope['CurrentGroup']) => void) | undefined,
}

const logInTurn = createQueue(20)
let login = 0

/**
 * Sets a new login apart from late answers to what was sent before it: they no longer touch the token, session and
 * group, and a login that had expired by then says nothing about this one.
 */
export const forgetLogin = () => void login++

export const client: HttpClient = {
  get: (server, url, data, options) => call(server, 'GET', url, data, options),
  post: (server, url, data, options) => call(server, 'POST', url, data, options),

  uploadFile: (server, url, files, data) =>
    exchange(server, { url, files, data }, (headers) => upload(url, files, data, headers), { renewsToken: false }),

  log(text) {
    if (isPrdEnv) return
    logInTurn(() => void request('POST', `${settings.qorvelUrl}/uni/Log/log`, { Log: text }))
  },
}

function call<T>(
  server: Server,
  method: 'GET' | 'POST',
  url: string,
  parameters?: Parameters,
  options?: RequestOptions,
) {
  const data = { ...parameters, from_platform: hooks.platform() }
  const send = (headers: Headers) =>
    request(method, url, data, { 'Content-Type': 'application/x-www-form-urlencoded', ...headers })
  return exchange<T>(server, { url, method, data }, send, options)
}

/** Sends when the gate lets it through, and takes from the answer what it says about the login. */
function exchange<T>(
  server: Server,
  config: object,
  send: (headers: Headers) => Promise<Answer>,
  { showLoading = true, renewsToken = true }: RequestOptions & { renewsToken?: boolean } = {},
) {
  return new Promise<Reply<T>>((resolve, reject) =>
    requestGate.start(async () => {
      const sentDuring = login
      if (showLoading) loading.show(true)
      const answer = await send(identify(server))
      if (showLoading) loading.show(false)
      requestGate.end()

      const envelope = isEnvelope<T>(answer.data) ? answer.data : undefined
      const reply = { ...answer, data: envelope, config, result: envelope?.result as T }
      const counts = sentDuring === login
      if (envelope && renewsToken && counts) storage.set('Token', envelope.Token)
      if (answer.statusCode !== 200 || Number(envelope?.code) !== 200) return reject(counts ? reply : new Silent(reply))

      if (counts) {
        server.NET_SessionId = envelope?.['ASP.NET_SessionId']
        hooks.onGroupNamed?.(envelope?.CurrentGroup)
      }
      resolve(reply)
    }),
  )
}

const identify = (server: Server): Headers => ({
  Token: storage.get<string>('Token') ?? '',
  CurrentGroup: storage.get<string>('CurrentGroup') ?? '',
  'ASP.NET_SessionId': server.NET_SessionId ?? '',
})

/** A gateway's error page is none, and must not sign the user out. */
const isEnvelope = <T>(body: unknown): body is Envelope<T> => typeof body === 'object' && !!body && 'code' in body
