import type { Context, HonoRequest } from 'hono'
import { randomUUID } from 'node:crypto'
import type { AnswerOf } from '@/core/api/catalogue'
import type { Group } from './organisation'
import type { Person } from './persons'

/** A login, valid on both servers; it works in one group at a time. */
interface Session {
  token: string
  person: Person
  group: Group
  /** When it expires, where it does. */
  until?: number
}

export type Params = Record<string, string>

/** What a function is called with when nobody needs to be signed in. */
interface OpenCall {
  /** Of the query and the form alike, as texts. */
  params: Params
  /** A parameter that is JSON text. Without a value to take in its place, a missing one is refused. */
  json<T = any>(name: string, missing?: T): T
  /** The uploaded parts, in order. */
  files: File[]
  /** Sign-in and sign-out set it. */
  session?: Session
}

export interface Call extends OpenCall {
  session: Session
  person: Person
  group: Group
}

/** The app gets null for nothing. */
type Result<Answer> = null extends Answer ? Answer | undefined : Answer
type Handler<Answer = unknown> = ((call: Call) => Result<Answer> | Promise<Result<Answer>>) & { open?: boolean }
type Endpoints = Record<string, Handler>

/** The functions of one family, by name; each gives the `result` of its answer, or throws a refusal. */
export const endpoints = <Prefix extends string, Name extends string>(
  prefix: Prefix,
  functions: { [N in Name]: Handler<AnswerOf<`${Prefix}${N}`>> },
): Endpoints =>
  Object.fromEntries(Object.entries<Handler>(functions).map(([name, handler]) => [prefix + name, handler]))

/** A function that works without a login. */
export const open = <Answer>(handler: (call: OpenCall) => Answer | Promise<Answer>): Handler<Answer> =>
  Object.assign(handler, { open: true })

class Refusal extends Error {
  constructor(
    message: string,
    readonly code: number,
  ) {
    super(message)
  }
}

/** To be thrown: the user reads the message. */
export const refuse = (message: string, code = 400) => new Refusal(message, code)

const sessions = new Map<string, Session>()

export function startSession(session: Omit<Session, 'token'>) {
  const token = newToken()
  sessions.set(token, { ...session, token })
  return sessions.get(token)!
}

export const endSession = (session?: Session) => void (session && sessions.delete(session.token))

const newToken = () => randomUUID().replaceAll('-', '')

const REMEMBERED = 7 * 24 * 60 * 60_000
/** What the latest saves came to, and the request that was carried out, by person, if somebody is signed in, and save. */
const done = new Map<string, { since: number; id: string; result: Promise<unknown> }>()

/**
 * Does a save once. Where its answer got lost it comes again, with the same id or that of a later attempt, and gets the
 * first answer, also while that is still being made. What was refused has changed nothing, and the next attempt counts.
 */
async function doOnce(call: Call, path: string, work: () => Promise<unknown>) {
  const { person, session, params } = call
  const now = Date.now()
  for (const [key, { since }] of done) if (since + REMEMBERED < now) done.delete(key)
  const id = params.RequestId
  if (!id) return { result: await work() }

  const key = [person?.PersonnelId, id.split('.')[0], path].join(' ')
  const known = done.get(key) ?? { since: now, id, result: work() }
  done.set(key, known)
  try {
    const result = await known.result
    // whoever signs in again gets a login of its own
    if (call.session !== session) done.delete(key)
    return { RequestId: known.id, result }
  } catch (refusal) {
    if (done.get(key) === known) done.delete(key)
    throw refusal
  }
}

/** A member without a value, or with an empty list, is null or not there at all: servers do either, here by its name. */
function writeEmpty(this: unknown, name: string, value: unknown) {
  const isEmpty = value === undefined || value === null || (Array.isArray(value) && !value.length)
  if (!isEmpty || Array.isArray(this)) return value
  return name.length % 2 ? null : undefined
}

/** Answers the calls of both servers with the functions of the modules. */
export function createApi(modules: Endpoints[]) {
  const functions = new Map<string, Handler>()
  for (const [path, handler] of modules.flatMap(Object.entries<Handler>)) {
    if (functions.has(path)) throw new Error(`two modules answer ${path}`)
    functions.set(path, handler)
  }

  return async (c: Context) => {
    const token = c.req.header('Token') ?? ''
    const session = validSession(token)
    const call = { session, person: session?.person, group: session?.group } as Call
    const envelope = await run(c.req, call)
    // no cache: some parameters are passwords, also of reads
    c.header('Cache-Control', 'no-store')
    const answer = {
      ...envelope,
      // the app goes on with the token that an answer names, whether it succeeded or not
      Token: call.session?.token ?? token,
      ...(envelope.code === 200 && {
        ...(call.session && { CurrentGroup: call.session.group.GroupId }),
        'ASP.NET_SessionId': c.req.header('ASP.NET_SessionId') || newToken(),
      }),
    }
    return c.body(JSON.stringify(answer, writeEmpty), 200, { 'Content-Type': 'application/json' })
  }

  async function run(request: HonoRequest, call: Call) {
    try {
      const handler = functions.get(request.path)
      if (!handler) throw refuse('示例服务器没有此功能：' + request.path, 404)
      if (!call.session && !handler.open) throw refuse('登录已过期，请重新登录', 10010000)
      Object.assign(call, await readParameters(request))
      const { RequestId, result } = await doOnce(call, request.path, async () => handler(call))
      return { code: 200, message: '', RequestId, result: result ?? null }
    } catch (error) {
      if (error instanceof Refusal) return { code: error.code, message: error.message }
      // the path alone: a query may hold a password
      console.error(request.path, error)
      return { code: 500, message: '示例服务器出错了！' }
    }
  }
}

function validSession(token: string) {
  const session = sessions.get(token)
  return session && (session.until ?? Infinity) > Date.now() ? session : undefined
}

async function readParameters(request: HonoRequest): Promise<Omit<OpenCall, 'session'>> {
  const params: Params = request.query()
  const files: File[] = []
  if (request.method === 'POST') {
    const multipart = request.header('Content-Type')?.startsWith('multipart/')
    const form = multipart ? await request.formData() : new URLSearchParams(await request.text())
    for (const [name, value] of form.entries()) {
      if (typeof value === 'string') params[name] = value
      // the app names each part after its file
      else files.push(new File([value], name, { type: value.type }))
    }
  }
  return {
    params,
    files,
    json(name, missing) {
      if (!params[name] && missing !== undefined) return missing
      try {
        return JSON.parse(params[name] ?? '')
      } catch {
        throw refuse(`参数${name}缺失或格式不正确！`)
      }
    },
  }
}
