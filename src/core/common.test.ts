// @vitest-environment happy-dom
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Route } from '@/platform/routes'
import { startFakeServer, type Asked } from './http/fakeServer'

const routes: Route[] = ['/pages/my/my', '/pages/login/login'].map((path) => ({ path }))
const expired = { code: 10010000, Token: '' }
/** For tests that the person list does not matter to. */
const noPersons = { '/uni/Group/GetGroupPersonLastModifyDate': undefined }

// The services keep what they have read in module variables, so each test needs fresh modules.
// That is also why the tests import the app dynamically: a static import would run once, before
// this hook.
beforeEach(() => {
  vi.useFakeTimers()
  vi.resetModules()
  localStorage.clear()
})
// Lets requests and delays that a test leaves behind come to their end, so that they do not reach
// into the next one.
afterEach(() => vi.runAllTimersAsync())

/** The app as it starts with this in its storage, signed in, with one page open. */
async function startApp(stored: Record<string, unknown> = {}) {
  const { storage } = await import('@/platform/storage')
  // Storage has to be filled before `common` is imported, because `logined` reads the token while
  // the module loads. `stored` is spread last, so a test can override the token and the group.
  for (const [key, value] of Object.entries({ Token: 'T', CurrentGroup: 'G1', ...stored })) storage.set(key, value)
  const { pageStack, restart, startPages } = await import('@/platform/pageStack')
  const { common } = await import('./common')
  const { bus } = await import('@/platform/events')
  startPages({ routes, fail() {} })
  restart('/pages/my/my')
  return { common, storage, bus, openPages: () => pageStack.pages.map(({ route }) => route.path) }
}

/** The person list of both groups: 45 persons each, named after their group. */
function personLists({ group = 'G1', date = 'D1' } = {}) {
  // The answers read this object anew at each request, so a test can change the group or the date
  // while the app is running.
  const server = { group, date }
  const named = () => ({ CurrentGroup: server.group })
  const persons = () =>
    Array.from({ length: 45 }, (_, place) => ({ PersonnelId: `${server.group}-${place}`, Initial: 'A' }))
  const answers = {
    '/uni/Group/SetCurrentBaseGroup': ({ params }: Asked) => {
      // The group changes before the answer is built, so the answer already names the new one.
      server.group = params.GroupId!
      return named()
    },
    '/uni/Group/GetGroupPersonLastModifyDate': () => ({ ...named(), result: server.date }),
    '/uni/Group/GetPersonsPageInfo': () => ({ ...named(), result: { RecordCount: 45, PageCount: 3, Initials: [] } }),
    '/uni/Group/GetPersonsPageData': ({ params }: Asked) => {
      // Pages count from 1 and hold 20 persons: page 3 ends at 60, and the slice from 40 to 60
      // yields the last 5 of the 45.
      const end = Number(params.PageIndex) * 20
      return { ...named(), result: { PagingData: persons().slice(end - 20, end), TotalPagingCount: 3 } }
    },
  }
  return { server, answers }
}

/**
 * Gives `G12` for page 2 of group G1. The group is the one in the request's header, so this shows
 * what the app believed when it asked, not what the server held.
 */
const pagesAsked = (asked: Asked[]) =>
  asked
    .filter(({ path }) => path.endsWith('PageData'))
    .map(({ headers, params }) => headers.CurrentGroup + params.PageIndex)

test('requests that find the login expired open one sign-in page', async () => {
  const asked = startFakeServer({
    '/uni/Home/GetGeneralInfo': expired,
    '/uni/Home/GetHomeApps': expired,
    '/and/GroupArea/HasGroupArea': expired,
    '/uni/BasicCode/GetBasicCodeName': expired,
    '/uni/CustomPage/GetPage': expired,
    '/uni/Group/GetGroupPersonLastModifyDate': expired,
  })
  const { common, openPages } = await startApp()
  const reads = Promise.allSettled([
    common.person.getInfos(),
    common.group.groupApps.getHomeApps(),
    common.group.getHasGroupArea(),
    common.basicCode.getCodeName('C1'),
    common.customPage.getPage('P1'),
  ])
  // Under fake timers an answer arrives only when time is moved on. The reads are therefore begun
  // first, without awaiting them, and their results collected afterwards.
  await vi.runAllTimersAsync()
  expect((await reads).map(({ status }) => status)).toEqual(Array(5).fill('rejected'))
  // Five reads, and the question for the date of the person list.
  expect(asked).toHaveLength(6)
  expect(openPages()).toEqual(['/pages/my/my', '/pages/login/login'])
})

test('a late answer that the former login had expired leaves the next one alone', async () => {
  startFakeServer({ '/uni/Home/GetHomeApps': expired })
  const { common, storage, openPages } = await startApp()
  const read = common.group.groupApps.getHomeApps()
  // No time has passed since the request, so its answer is still to come when the next login takes
  // over.
  common.clear()
  storage.set('Token', 'next')
  // `Promise.all` attaches to the read before the timers run; otherwise its rejection would for a
  // while have no handler, which the test runner reports as an error.
  await expect(Promise.all([read, vi.runAllTimersAsync()])).rejects.toBeDefined()
  expect([openPages(), storage.get('Token')]).toEqual([['/pages/my/my'], 'next'])
})

test('signing out sends both requests with the token, and waits for no answer', async () => {
  const stored = {
    infos: { GroupId: 'G1' },
    index_NearestMessage: {},
    LocalPersons: { lastModifyDate: 'D1', Persons: [] },
  }
  const { common, storage, openPages } = await startApp(stored)
  // This answer names G1. If the app still heeded it after signing out, `CurrentGroup` would be
  // back in storage and the last check would fail.
  startFakeServer({ '/uni/Home/GetHomeApps': { CurrentGroup: 'G1' } }, 60)
  common.group.groupApps.getHomeApps() // answered only after the sign-out
  const asked = startFakeServer({ ...noPersons, '/and/Login/Logout': { Token: 'T' }, '/uni/Login/Logout': undefined })
  common.logout()
  // Checked before any timer runs, so the sign-in page has to open while both logouts are
  // unanswered.
  expect(openPages()).toEqual(['/pages/login/login'])
  await vi.runAllTimersAsync()
  const logouts = asked.filter(({ path }) => path.endsWith('Logout'))
  expect(logouts.map(({ path, headers }) => [path, headers.Token])).toEqual([
    ['/and/Login/Logout', 'T'],
    ['/uni/Login/Logout', 'T'],
  ])
  // The filter keeps the keys that still hold a value. `LocalPersons` belongs to the group rather
  // than to the login, so it alone remains.
  expect(['Token', 'CurrentGroup', ...Object.keys(stored)].filter((key) => storage.get(key))).toEqual(['LocalPersons'])
})

test('the person list stays for who signs in again, and not for the next group', async () => {
  const { answers } = personLists()
  const asked = startFakeServer(answers)
  const { common } = await startApp({ LocalPersons: { lastModifyDate: 'D1', Persons: [{ PersonnelId: 'P1' }] } })
  await vi.runAllTimersAsync()
  common.clear()
  await common.group.enter('G1')
  await vi.runAllTimersAsync()
  // The one stored person, and no page request: the stored date D1 is also the server's, so the
  // list needs no reload.
  expect([common.groupPerson.getAllPersons().length, pagesAsked(asked)]).toEqual([1, []])
  common.clear()
  await common.group.enter('G2')
  // No timers run before this check: the former group's persons have to be gone before anything of
  // G2 could load.
  expect(common.groupPerson.getAllPersons()).toEqual([])
})

test.each([
  ['signed somebody else in', { LoginOwner: 'berta' }],
  ['changed the group', { CurrentGroup: 'G2' }],
])('sends nothing any more once another window has %s', async (_, change) => {
  const { common, storage } = await startApp({ LoginOwner: 'anna' })
  await vi.runAllTimersAsync()
  // Started after the requests of the app's start are done, so the list holds only what is sent
  // from here on.
  const asked = startFakeServer()
  const { qorvel } = await import('./api/qorvel')
  const { topPage } = await import('@/platform/pageStack')
  // Written straight to `localStorage`, as another window would do it, past this window's own
  // `storage`.
  for (const [key, value] of Object.entries(change)) localStorage.setItem(key, JSON.stringify(value))
  // Both outcomes become a word, so a refusal is handled even while the timers are still running.
  const saved = qorvel.Affair.AffItem.AddAffair().then(
    () => 'saved',
    () => 'refused',
  )
  await vi.runAllTimersAsync()
  expect([await saved, asked]).toEqual(['refused', []])
  expect(topPage.value?.dialogs.alert?.message).toContain('其他窗口')

  // whoever signs in here next is at work here
  common.clear()
  storage.set('Token', 'next')
  // Needs no `expect`: if the request were refused again, `Promise.all` would reject and fail the
  // test.
  await Promise.all([qorvel.Affair.AffItem.AddAffair(), vi.runAllTimersAsync()])
})

test.each(['elsewhere', 'here'])(
  'a change of group made %s ends a running reload of the person list, and that of the new group loads',
  async (place) => {
    const { answers, server } = personLists()
    const asked = startFakeServer(answers)
    const { common, storage, bus } = await startApp({ infos: { GroupId: 'G1' } })
    const changes: unknown[] = []
    // Notes the user's data at the very moment of the event. The expected `undefined` means that
    // they are dropped before listeners hear of the new group, so none can read those of the old
    // one.
    bus.on('CurrentGroupChanged', (id) => changes.push(id, common.person.infos))
    await vi.advanceTimersByTimeAsync(15) // page 1 is on its way
    // Asks for a person of each group while G1 is loading. The reader has to wait through the
    // change and gets only `G2-7`; an id that the final list lacks is left out.
    const reader = common.groupPerson.getPerson(['G1-7', 'G2-7'])

    // Here only the server knows of the change, so the app has to learn it from the group that the
    // next answer names.
    if (place === 'elsewhere') server.group = 'G2'
    else {
      const { requestGate } = await import('./http/gate')
      const { qorvel } = await import('./api/qorvel')
      common.groupPerson.stop()
      requestGate.stop(() => qorvel.Group.SetCurrentBaseGroup({ GroupId: 'G2' }))
    }
    await vi.runAllTimersAsync()
    expect(changes).toEqual(['G2', undefined])
    // The load of G1 ends after its first page, and G2 begins again at page 1 instead of going on
    // at page 2.
    expect(pagesAsked(asked)).toEqual(['G11', 'G21', 'G22', 'G23'])
    expect((await reader).map(({ PersonnelId }) => PersonnelId)).toEqual(['G2-7'])
    expect(storage.get('LocalPersons')).toMatchObject({ lastModifyDate: 'D1', Persons: { length: 45 } })
  },
)

test('a reload that breaks off goes on where it was; meanwhile the old list has to do', async () => {
  const { answers } = personLists({ date: 'D2' })
  const old = { lastModifyDate: 'D1', Persons: [{ PersonnelId: 'old' }] }
  const pageData = answers['/uni/Group/GetPersonsPageData']
  // An answer of `undefined` makes the request fail; all other pages come as usual.
  const brokenOff = (asked: Asked) => (asked.params.PageIndex === '2' ? undefined : pageData(asked))
  startFakeServer({ ...answers, '/uni/Group/GetPersonsPageData': brokenOff })
  const { common, storage } = await startApp({ LocalPersons: old })
  await vi.waitFor(() => expect(common.groupPerson.getAllPersons()).toEqual(old.Persons))
  // The first page has arrived by now, but storage keeps the old list together with its old date.
  // A partial list stored under D2 would pass for complete at the next start.
  expect(storage.get('LocalPersons')).toEqual(old)

  const asked = startFakeServer(answers)
  common.groupPerson.refresh()
  await vi.waitFor(() => expect(common.groupPerson.getAllPersons()).toHaveLength(45))
  // Page 1 is kept from the first attempt: its 20 persons and the 25 of these two pages make 45.
  expect(pagesAsked(asked)).toEqual(['G12', 'G13'])
  expect(storage.get('LocalPersons')).toMatchObject({ lastModifyDate: 'D2' })
})

test('without a list of its own, the phone shows what has arrived and says why the rest is missing', async () => {
  const { answers } = personLists()
  const pageData = answers['/uni/Group/GetPersonsPageData']
  const brokenOff = (asked: Asked) => (asked.params.PageIndex === '2' ? undefined : pageData(asked))
  const asked = startFakeServer({ ...answers, '/uni/Group/GetPersonsPageData': brokenOff })
  const { common } = await startApp()
  const { list } = common.groupPerson
  // The expectation is attached before time moves on, so that the rejection finds a handler.
  const read = expect(common.groupPerson.getPerson(['G1-7'])).rejects.toBeDefined()
  await vi.runAllTimersAsync()
  await read
  expect(list).toMatchObject({ persons: { length: 20 }, loading: false, failed: '网络请求失败！', complete: false })
  // A single question for the page count shows that the waiting reader joins the running load and
  // that the failure does not set off another.
  expect(asked.filter(({ path }) => path.endsWith('PageInfo'))).toHaveLength(1)
})

// With 1 hidden, page 1 brings 19 persons; with 20 hidden it is empty. Neither may be taken for a
// page that has not been loaded.
test.each([1, 20])(
  'each page is asked for once, and all persons are there, where the server hides %s of a page',
  async (hidden) => {
    const { answers } = personLists()
    function pageData(asked: Asked) {
      const answer = answers['/uni/Group/GetPersonsPageData'](asked)
      if (asked.params.PageIndex === '1') answer.result.PagingData.splice(0, hidden)
      return answer
    }
    const asked = startFakeServer({ ...answers, '/uni/Group/GetPersonsPageData': pageData })
    const { common } = await startApp()
    await vi.waitFor(() => expect(common.groupPerson.list.complete).toBe(true))
    expect(pagesAsked(asked)).toEqual(['G11', 'G12', 'G13'])
    expect(common.groupPerson.getAllPersons()).toHaveLength(45 - hidden)
  },
)

test('the persons of a letter far down come first once the user wants them', async () => {
  const { answers } = personLists()
  const asked = startFakeServer(answers)
  const { common } = await startApp()
  const { list } = common.groupPerson
  // Places count from 0, so 44 is the last person, on page 3, which holds places 40 to 44.
  list.hurry(44)
  await vi.waitFor(() => expect(list.persons).toHaveLength(45))
  // The length is 45 as soon as place 44 is filled, but places 20 to 39 are still holes. `flat`
  // skips holes and so counts those present: 20 of page 1 and 5 of page 3.
  expect(list.persons.flat()).toHaveLength(25)
  await vi.waitFor(() => expect(list.complete).toBe(true))
  expect(pagesAsked(asked)).toEqual(['G11', 'G13', 'G12'])
  // Looks across the seam of pages 1 and 2: persons stand at their place in the list, not in the
  // order of arrival.
  expect(list.persons.map(({ PersonnelId }) => PersonnelId).slice(19, 21)).toEqual(['G1-19', 'G1-20'])
})

test('a stored person list is used once the server confirms its date, without loading it again', async () => {
  const { answers } = personLists()
  const asked = startFakeServer(answers)
  const Persons = [{ PersonnelId: 'P1', Initial: 'A' }]
  const { common } = await startApp({ LocalPersons: { lastModifyDate: 'D1', Persons } })
  const reads = Promise.all([common.groupPerson.getPerson(['P1']), common.groupPerson.refresh()])
  // Until the server has confirmed the date, the stored list is not shown, as it may be out of
  // date.
  expect(common.groupPerson.getAllPersons()).toEqual([])
  await vi.runAllTimersAsync()
  expect((await reads)[0]).toEqual(Persons)
  expect(common.groupPerson.list.letters).toEqual([{ Initial: 'A', RecordCount: 1 }])
  // The app's start, the read and the refresh share this one request. The letters are counted from
  // the stored persons, so no page information is asked for either.
  expect(asked.map(({ path }) => path)).toEqual(['/uni/Group/GetGroupPersonLastModifyDate'])
})

test('a change of the user’s own is read at once, also while the list is on its way', async () => {
  const { server, answers } = personLists()
  const asked = startFakeServer(answers)
  const { common } = await startApp()
  // between the second and the third page
  await vi.advanceTimersByTimeAsync(25)
  for (const date of ['D2', 'D3']) {
    server.date = date
    common.groupPerson.renew()
    // One second is ample for a whole load but would not cover a long wait before it, so this also
    // checks that `renew` begins promptly.
    await vi.advanceTimersByTimeAsync(1000)
  }
  // Two pages of the load that D2 interrupts, then a full load for D2 and another for D3.
  expect(pagesAsked(asked).join(' ')).toBe('G11 G12 G11 G12 G13 G11 G12 G13')
})

test('code lists asked for at once load once each, and an answer replaces a list', async () => {
  const code = (BasicCodeId: string, CodeType: number) => ({ BasicCodeId, CodeType, CodeName: `${BasicCodeId}名` })
  const asked = startFakeServer({
    ...noPersons,
    '/uni/BasicCode/GetTypeBasicCodes': ({ params }) => ({ result: [code('A', Number(params.CodeType))] }),
    '/uni/BasicCode/GetTypesBasicCodes': { result: [code('A', 9), code('B', 35)] },
  })
  const { common } = await startApp()
  const { basicCode } = common
  const reads = Promise.all([basicCode.getCodeType(9), basicCode.getCodeType(9)])
  basicCode.preLoadTypesData([9, 35])
  basicCode.preLoadTypesData([9, 35])
  await vi.runAllTimersAsync()
  // The preload brings `A` for type 9 a second time. The length stays 1 because the answer
  // replaces the held list; appending would give 2.
  expect((await reads).map((codes) => codes.length)).toEqual([1, 1])
  expect([9, 35, 36].map((type) => basicCode.heldCodeType(type).length)).toEqual([1, 1, 0])
  expect(basicCode.heldCodeName('B')).toBe('B名')
  // The leading slash and the exact name leave out `GetTypesBasicCodes`, which the preload uses.
  expect(asked.filter(({ path }) => path.endsWith('/GetTypeBasicCodes'))).toHaveLength(1)
})

test('the forms of a former group are dropped, and a failed load is made again', async () => {
  let group = 'G1'
  const templates = () => [{ TemplateConfigId: 'X', TemplateName: `${group}的申请`, Config: '{"Fields":[]}' }]
  startFakeServer({ ...noPersons, '/uni/Affair/AffApply/GetTemplateConfigs': undefined })
  const { common, bus } = await startApp()
  const applyConfig = await common.getApplyConfig()
  const failed = expect(applyConfig.getConfig('X')).rejects.toBeDefined()
  await vi.runAllTimersAsync()
  await failed

  startFakeServer({ '/uni/Affair/AffApply/GetTemplateConfigs': () => ({ result: templates() }) })
  // Assigns the outer `group` instead of declaring one, because `templates` reads it for each
  // answer. Both groups use the id X, so only the name reveals a form kept from the former group.
  for (group of ['G1', 'G2']) {
    bus.emit('CurrentGroupChanged', group)
    const config = applyConfig.getConfig('X')
    await vi.runAllTimersAsync()
    expect((await config).TemplateName).toBe(`${group}的申请`)
  }
})
