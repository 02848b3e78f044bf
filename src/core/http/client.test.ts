// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Page } from '@/platform/page'
import { openPage, restart, startPages, topPage } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { client } from './client'
import { startFakeServer } from './fakeServer'
import { requestGate } from './gate'

const server = { base: '' }

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  storage.set('Token', 'T1')
  storage.set('CurrentGroup', 'G1')
})
afterEach(() => vi.runAllTimersAsync())

test('a request says who asks, and each server gets back the session that it named', async () => {
  const asked = startFakeServer({ '/uni/a': { Token: 'T2', 'ASP.NET_SessionId': 'S1' } })
  const [uni, and] = [{ base: '' }, { base: '' }]
  client.get(uni, '/uni/a', { Name: '张 & 李', Empty: '', Nothing: null, Ids: [1, 2] })
  await vi.runAllTimersAsync()
  client.post(uni, '/uni/b', { Name: '张 & 李' })
  client.post(and, '/and/c')
  await vi.runAllTimersAsync()

  const form = { 'Content-Type': 'application/x-www-form-urlencoded', CurrentGroup: 'G1' }
  expect(asked).toEqual([
    {
      method: 'GET',
      path: '/uni/a',
      params: { Name: '张 & 李', Empty: '', Ids: '[1,2]', from_platform: '255' },
      headers: { ...form, Token: 'T1', 'ASP.NET_SessionId': '' },
    },
    {
      method: 'POST',
      path: '/uni/b',
      params: { Name: '张 & 李', from_platform: '255', RequestId: expect.stringMatching(/^\w{15,}$/) },
      headers: { ...form, Token: 'T2', 'ASP.NET_SessionId': 'S1' },
    },
    {
      method: 'POST',
      path: '/and/c',
      params: { from_platform: '255', RequestId: expect.stringMatching(/^\w{15,}$/) },
      headers: { ...form, Token: 'T2', 'ASP.NET_SessionId': '' },
    },
  ])
})

test.each([
  ['a refusal brings the token of the envelope', { code: 10010000, Token: 'T2' }, 'T2'],
  ['a server ends the login with an empty token', { code: 211, Token: '' }, ''],
  ["a gateway's error in JSON leaves the login alone", { code: 502, Token: undefined }, 'T1'],
  ["a gateway's error page leaves the login alone", '<html>Bad Gateway</html>', 'T1'],
  ['no answer leaves the login alone', undefined, 'T1'],
])('%s', async (_, answer, token) => {
  startFakeServer({ '/uni/a': answer })
  const failed = expect(client.get(server, '/uni/a')).rejects.toMatchObject({ config: { url: '/uni/a' } })
  await vi.runAllTimersAsync()
  await failed
  expect(storage.get('Token')).toBe(token)
})

test('a request keeps its id until it is answered, and what says something else has another', async () => {
  let answer: Parameters<typeof startFakeServer>[0]
  const asked = startFakeServer({ '/add': () => answer as never })
  const photos = [{ name: 'a', uri: 'data:,a' }]
  async function send(given: unknown, ask = () => client.post(server, '/add', { Text: 'done' })) {
    answer = given as never
    ask().catch(() => {})
    await vi.runAllTimersAsync()
    return asked.at(-1)!.params.RequestId
  }
  const upload = () => client.uploadFile(server, '/add', photos, { Text: 'done' })

  const first = await send(undefined)
  expect(await send('<html>Bad Gateway</html>')).toBe(first)
  expect(await send({ code: 504, Token: undefined })).toBe(first)
  expect(await send(undefined, () => client.post(server, '/add', { Text: 'changed' }))).not.toBe(first)
  expect(await send(undefined, () => client.post(server, '/add', { Text: 'done', Signature: '[]' }))).toBe(first)
  // nothing was done with it: it goes on after the new sign-in
  expect(await send({ code: 10010000 })).toBe(first)
  expect(await send({ code: 500 })).toBe(first)
  expect(await send({})).not.toBe(first)

  const withPhoto = await send(undefined, upload)
  expect(await send({}, upload)).toBe(withPhoto)
  expect(await send({}, upload)).not.toBe(withPhoto)
})

test('what runs shows on the page that it was begun on, and what changes something covers it', async () => {
  const shown: string[] = []
  const fail = ({ route }: Page, { config }: any) => void shown.push(`${route.path}: ${config.url}`)
  startPages({ routes: [{ path: '/list' }, { path: '/form' }], fail })
  restart('/list')
  const list = topPage.value!
  startFakeServer({ '/uni/Pay/SavePay': undefined, '/uni/Pay/GetPays': undefined })

  openPage('/form')
  const form = topPage.value!
  const read = client.post(server, '/uni/Pay/GetPays')
  const change = client.get(server, '/uni/Pay/SavePay')
  client.post(server, '/uni/Pay/LockPay', {}, { showLoading: false })
  expect([list.running, form.running]).toEqual([
    { reads: 0, changes: 0 },
    { reads: 1, changes: 1 },
  ])

  form.back()
  const failures = Promise.allSettled([read.catch(form.fail), change.catch(form.fail)])
  await vi.runAllTimersAsync()
  await failures
  expect(form.running).toEqual({ reads: 0, changes: 0 })
  // who left still has to know that nothing was saved
  expect(shown).toEqual(['/form: /uni/Pay/GetPays', '/list: /uni/Pay/SavePay'])
})

test('a closed gate holds requests, and sends them in order, with fresh headers, when it opens', async () => {
  const asked = startFakeServer()
  const paths = () => asked.map(({ path, headers }) => `${path} ${headers.CurrentGroup}`)
  client.get(server, '/running')
  requestGate.stop(async () => {
    await client.get(server, '/alone')
    storage.set('CurrentGroup', 'G2')
  })
  client.get(server, '/held')
  client.post(server, '/heldToo')
  await vi.advanceTimersByTimeAsync(99)
  expect(paths()).toEqual(['/running G1'])
  await vi.advanceTimersByTimeAsync(5)
  expect(paths()).toEqual(['/running G1', '/alone G1'])
  await vi.runAllTimersAsync()
  expect(paths()).toEqual(['/running G1', '/alone G1', '/held G2', '/heldToo G2'])
})
