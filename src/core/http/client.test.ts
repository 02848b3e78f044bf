// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Page } from '@/platform/page'
import { openPage, restart, startPages, topPage } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import { client, hooks } from './client'
import { startFakeServer } from './fakeServer'
import { requestGate } from './gate'
import { sendAs, sendOnce } from './saves'

const server = { base: '' }

beforeEach(() => {
  // The fake server answers after 10 ms of this clock, so nothing is answered until a test moves
  // the time on.
  vi.useFakeTimers()
  localStorage.clear()
  storage.set('Token', 'T1')
  storage.set('CurrentGroup', 'G1')
})
// The gate counts requests in a variable of its module, which all tests here share. One left in
// flight would make a later `requestGate.stop` wait for it.
afterEach(() => vi.runAllTimersAsync())

test('a request says who asks, and each server gets back the session that it named', async () => {
  const asked = startFakeServer({ '/uni/GetA': { Token: 'T2', 'ASP.NET_SessionId': 'S1' } })
  // The client keeps the session on the server object itself, so two objects stand for two
  // sessions, while the token in the storage is common to both.
  const [uni, and] = [{ base: '' }, { base: '' }]
  client.get(uni, '/uni/GetA', { Name: '张 & 李', Empty: '', Nothing: null, Ids: [1, 2] })
  // The first answer has to be in before the next requests go out, since they take token and
  // session from what it left behind.
  await vi.runAllTimersAsync()
  client.post(uni, '/uni/b', { Name: '张 & 李' })
  client.post(and, '/and/c')
  await vi.runAllTimersAsync()

  const form = { 'Content-Type': 'application/x-www-form-urlencoded', CurrentGroup: 'G1' }
  expect(asked).toEqual([
    {
      method: 'GET',
      path: '/uni/GetA',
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
  ['a refusal that names no token leaves the login alone', { code: 400, Token: null }, 'T1'],
  ["a gateway's error in JSON leaves the login alone", { code: 502, Token: undefined }, 'T1'],
  ["a gateway's error page leaves the login alone", '<html>Bad Gateway</html>', 'T1'],
  ['no answer leaves the login alone', undefined, 'T1'],
])('%s', async (_, answer, token) => {
  startFakeServer({ '/uni/GetA': answer })
  // The expectation is attached before the time moves on, so that the rejection already has a
  // handler when it comes.
  const failed = expect(client.get(server, '/uni/GetA')).rejects.toMatchObject({ config: { url: '/uni/GetA' } })
  await vi.runAllTimersAsync()
  await failed
  expect(storage.get('Token')).toBe(token)
})

test('what changes something has an id: of its own, or of the save that it belongs to', async () => {
  const asked = startFakeServer({ '/add': { RequestId: 'S.0' } })
  const ids = async (ask: () => Promise<unknown>) => {
    const [before, work] = [asked.length, ask()]
    await vi.runAllTimersAsync()
    // The timers run before this wait: the other way round, the work would wait for answers that
    // the stopped clock never brings.
    await work
    return asked.slice(before).map(({ params }) => params.RequestId)
  }
  const photo = { name: 'a', uri: 'data:,a' }
  const done = vi.fn()
  const save = () => sendAs({ name: () => 'S.1', done }, () => sendAll())
  async function sendAll() {
    await client.get(server, '/GetNote')
    await client.get(server, '/add')
    await client.post(server, '/GetNotes')
    await client.post(server, '/add', {}, { showLoading: false })
    await sendOnce(photo, (named) => client.uploadFile(server, '/add', [photo], {}, named))
    await client.post(server, '/add')
  }
  const own = expect.stringMatching(/^\w{15,}(\.0)?$/)
  // Reads get no id, by GET or by POST. A request that shows no loading and one with a name of its
  // own stay out of the save, and the last post still belongs to it after all the waits in
  // between.
  expect(await ids(save)).toEqual([undefined, 'S.1', undefined, own, own, 'S.1'])
  // `done` hears the id that the answer names, here "S.0", and not the "S.1" that was sent. It is
  // called for the two requests that went out under the name of the save.
  expect(done.mock.calls).toEqual([['S.0'], ['S.0']])
  expect(await ids(sendAll)).toEqual([undefined, own, undefined, own, own, own])
})

test.each(['/uni/GetRows', '/uni/ListRows'])('leaves the query of %s as a server wrote it', async (path) => {
  const asked = startFakeServer()
  client.get(server, `${path}?Kind=1`, { Year: 2027 })
  await vi.runAllTimersAsync()
  // The match is partial, because the client adds parameters of its own, such as `from_platform`.
  expect(asked).toMatchObject([{ path, params: { Kind: '1', Year: '2027' } }])
})

test('an object is sent under one id until a server has done it, with a new number after each answer', async () => {
  const answers = [undefined, { code: 400 }, '<html>Bad Gateway</html>', {}, {}]
  // The request is recorded before its rule is asked, and the loop lets each one finish before the
  // next, so the length less one is the number of the current attempt.
  const asked = startFakeServer({ '/add': () => answers[asked.length - 1] })
  const photo = {}
  for (let time = 0; time < answers.length; time++) {
    sendOnce(photo, (named) => client.post(server, '/add', {}, named)).catch(() => {})
    await vi.runAllTimersAsync()
  }
  const ids = asked.map(({ params }) => params.RequestId!.split('.'))
  expect(ids.map(([id]) => id === ids[0]![0])).toEqual([true, true, true, true, false])
  // The first attempt got no answer, so the second repeats number 0. The refusal raises it to 1
  // and the gateway's page to 2. The fourth attempt succeeds, and the fifth starts under a new id
  // at 0.
  expect(ids.map(([, number]) => number)).toEqual(['0', '0', '1', '2', '0'])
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
  // The path decides what a request counts as, not the method: this POST is a read, and the GET
  // after it is a change.
  const read = client.post(server, '/uni/Pay/GetPays')
  const change = client.get(server, '/uni/Pay/SavePay')
  client.post(server, '/uni/Pay/LockPay', {}, { showLoading: false })
  // of uploads only that of a form, which nobody changes while it is being sent
  const upload = () => client.uploadFile(server, '/uni/Pay/AddPay', [{ name: 'a', uri: 'data:,a' }]).catch(() => {})
  upload()
  sendAs({ name: () => 'S.0', done() {} }, upload)
  // Nothing has been answered yet. The two changes are `SavePay` and the upload inside `sendAs`;
  // `LockPay` shows no loading, and the upload outside a save leaves the page free.
  expect([list.running, form.running]).toEqual([
    { reads: 0, changes: 0 },
    { reads: 1, changes: 2 },
  ])

  form.back()
  // Both failures are handed to the form, which is closed by now. The read's stays with the form,
  // while the change's comes up on the list below it.
  const failures = Promise.allSettled([read.catch(form.fail), change.catch(form.fail)])
  await vi.runAllTimersAsync()
  await failures
  expect(form.running).toEqual({ reads: 0, changes: 0 })
  // who left still has to know that nothing was saved
  expect(shown).toEqual(['/form: /uni/Pay/GetPays', '/list: /uni/Pay/SavePay'])
})

test('what only reads is asked once more where the phone cut it off in the background', async () => {
  startPages({ routes: [], fail: () => {} })
  const lost = { '/SaveA': undefined, '/GetResetPwdValidateCode': undefined }
  // All three requests are out before the first answer is worked out, so `/GetA` finds a length of
  // 3 and fails. Its repetition is the fourth and succeeds.
  const asked = startFakeServer({ '/GetA': () => (asked.length < 4 ? undefined : {}), ...lost })
  const answers = Promise.allSettled(['/GetA', ...Object.keys(lost)].map((path) => client.get(server, path)))
  // The value holds for one look, so that the event below reads as the app going to the background
  // while the requests are in flight.
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValueOnce('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.runAllTimersAsync()
  expect(asked.map(({ path }) => path)).toEqual(['/GetA', ...Object.keys(lost), '/GetA'])
  expect(await answers).toMatchObject([{ status: 'fulfilled' }, { status: 'rejected' }, { status: 'rejected' }])
})

test('nothing is asked again for the group that another window has gone over to meanwhile', async () => {
  startPages({ routes: [], fail: () => {} })
  const asked = startFakeServer({ '/GetA': undefined })
  // `exchange` asks twice: before it sends, where false lets the request out, and after the
  // connection was cut, where true keeps it from sending again. The values have to come in that
  // order.
  vi.spyOn(hooks, 'isOutdated').mockReturnValueOnce(false).mockReturnValueOnce(true)
  const answers = Promise.allSettled([client.get(server, '/GetA')])
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValueOnce('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.runAllTimersAsync()
  await answers
  expect(asked).toHaveLength(1)
})

test('a closed gate holds requests, and sends them in order, with fresh headers, when it opens', async () => {
  const asked = startFakeServer()
  const paths = () => asked.map(({ path, headers }) => `${path} ${headers.CurrentGroup}`)
  client.get(server, '/running')
  requestGate.stop(async () => {
    // This has to be sent in the first step of the follow-up, while the gate admits it. After an
    // `await` it would be held until the follow-up ends, which would itself be waiting for it.
    await client.get(server, '/alone')
    storage.set('CurrentGroup', 'G2')
  })
  client.get(server, '/held')
  client.post(server, '/heldToo')
  // `/running` is answered after 10 ms, but the gate looks only every 100 ms whether it is idle,
  // so at 99 ms the follow-up has not begun.
  await vi.advanceTimersByTimeAsync(99)
  expect(paths()).toEqual(['/running G1'])
  // At 104 ms `/alone` is out but unanswered until 110 ms, so the group is still G1 and the other
  // two are still held.
  await vi.advanceTimersByTimeAsync(5)
  expect(paths()).toEqual(['/running G1', '/alone G1'])
  await vi.runAllTimersAsync()
  expect(paths()).toEqual(['/running G1', '/alone G1', '/held G2', '/heldToo G2'])
})
