import { vi } from 'vitest'
import { FakeUpload } from '@/platform/fakeUpload'

export interface Asked {
  method: string
  path: string
  params: Record<string, string>
  headers: Record<string, string>
}

/** What a path answers: the envelope's differing fields, a text that is no envelope, or nothing at all. */
type Answer = Record<string, unknown> | string | undefined

/**
 * Stands in for both servers, behind `fetch`. Every request takes `delay` ms; a path without an answer of its own gets
 * an empty success. Gives back what was asked, in order.
 */
export function startFakeServer(answers: Record<string, Answer | ((asked: Asked) => Answer)> = {}, delay = 10) {
  const asked: Asked[] = []

  vi.stubGlobal('fetch', async (address: string, init?: RequestInit) => {
    // a file on the phone, which is read to be uploaded
    if (!init?.method) return new Response(address)
    const { pathname, searchParams } = new URL(address, 'http://app.example')
    const form = [...searchParams, ...((init.body as URLSearchParams | undefined) ?? [])]
    const request = {
      method: init.method!,
      path: pathname,
      params: Object.fromEntries(form),
      headers: init.headers as Record<string, string>,
    }
    asked.push(request)
    const rule = answers[pathname]
    await new Promise((answered) => setTimeout(answered, delay))
    const answer = pathname in answers ? (typeof rule === 'function' ? rule(request) : rule) : {}
    if (answer === undefined) throw new TypeError('no connection')
    if (typeof answer === 'string') return new Response(answer, { status: 502 })
    return new Response(JSON.stringify({ code: 200, Token: request.headers.Token, result: null, ...answer }))
  })

  vi.stubGlobal('XMLHttpRequest', FakeUpload)
  return asked
}
