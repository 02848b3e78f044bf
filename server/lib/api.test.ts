/*
 * Sends requests through the test callers and checks what the server adds around a function's own
 * result: token and group in the answer, refusal without a valid login, saves done once per
 * `RequestId`, groups kept apart, and page positions that fit the pages. Sessions and remembered
 * saves are module state that outlives a single test. Tests that move the clock fake `Date` alone
 * and restore it at their end.
 */
import { describe, expect, it, vi } from 'vitest'
import { groups } from './organisation'
import { persons } from './persons'
import { call, signIn } from './testing'

/**
 * The cast promises two groups, so that neither name may be undefined to the compiler.
 */
const [plant, holding] = groups as [(typeof groups)[0], (typeof groups)[0]]

describe('an answer', () => {
  it('names token and group on success, and the token on failure', async () => {
    const manager = await signIn('manager')
    const answer = await manager('/and/GroupArea/HasGroupArea')
    expect(answer).toMatchObject({
      code: 200,
      result: true,
      Token: expect.stringMatching(/^\w{32}$/),
      CurrentGroup: plant.GroupId,
      'ASP.NET_SessionId': expect.stringMatching(/./),
    })
    const refused = await manager('/uni/Nothing/Here')
    // `toEqual` also proves that group and session id are absent, as `createApi` adds them only to
    // code 200.
    expect(refused).toEqual({ code: 404, message: '示例服务器没有此功能：/uni/Nothing/Here', Token: answer.Token })
  })

  it('refuses who is not signed in, or no longer', async () => {
    expect(await call('unknown', '/uni/Home/GetHomeApps')).toMatchObject({ code: 10010000, Token: 'unknown' })

    vi.useFakeTimers({ toFake: ['Date'] })
    const soonOut = await signIn('expired')
    expect((await soonOut('/uni/Home/GetHomeApps')).code).toBe(200)
    // `validSession` compares `until` with `Date.now()`, so the login of this account has to end
    // within these 61 seconds.
    vi.advanceTimersByTime(61_000)
    expect((await soonOut('/uni/Home/GetHomeApps')).code).toBe(10010000)
    vi.useRealTimers()

    const gone = await signIn('worker')
    expect((await gone('/and/Login/Logout')).code).toBe(200)
    // Signing out again by the other path must succeed as well, whether or not the first call has
    // already ended the login.
    expect((await gone('/uni/Login/Logout')).code).toBe(200)
    expect((await gone('/uni/Home/GetHomeApps')).code).toBe(10010000)
  })
})

it('does once what comes again because its answer got lost', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const [manager, worker] = [await signIn('manager'), await signIn('worker')]
  const add = async (as = manager, RequestId = 'r1') =>
    (await as('/uni/File/UploadTemplateFile', { RequestId }, [new File(['photo'], 'a.jpg')])).result?.[0].FileId
  // Sent together, the second call finds the first one's promise in `done`, which `doOnce` stores
  // before awaiting it.
  const [first, repeated] = await Promise.all([add(), add()])
  expect([repeated, await add()]).toEqual([first, first])

  // not another's request, and not another request
  expect(new Set([first, await add(worker), await add(manager, 'r2')]).size).toBe(3)
  // Eight days exceed the seven that `doOnce` remembers, so `r1` no longer finds its first answer.
  vi.advanceTimersByTime(8 * 24 * 3_600_000)
  expect(await add()).not.toBe(first)
  vi.useRealTimers()
})

it('says which attempt of a save it has done, and counts what comes after a refusal', async () => {
  const manager = await signIn('manager')
  const add = (RequestId: string, ...files: File[]) => manager('/uni/File/UploadTemplateFile', { RequestId }, files)
  const photo = new File(['photo'], 'a.jpg')
  // The part before the dot names the save, the part after it the attempt. A refusal drops the
  // entry for `s`, so `s.1` is carried out under its own id.
  const refused = await manager('/uni/Group/SetCurrentBaseGroup', { RequestId: 's.0', GroupId: 'none' })
  expect(refused.code).not.toBe(200)
  const { GroupId } = plant
  expect(await manager('/uni/Group/SetCurrentBaseGroup', { RequestId: 's.1', GroupId })).toMatchObject({
    code: 200,
    RequestId: 's.1',
  })
  const first = await add('t.0', photo)
  // The second attempt brings two files but gets the one-file answer of `t.0`, which shows that it
  // was not run.
  expect(await add('t.1', photo, photo)).toMatchObject({ RequestId: 't.0', result: first.result })
})

describe('groups', () => {
  it('names the new group in the answer to the switch itself', async () => {
    const manager = await signIn('manager')
    const { GroupId, GroupName } = holding
    // `createApi` reads the group after the function has run, so the answer already names the new
    // one.
    expect((await manager('/uni/Group/SetCurrentBaseGroup', { GroupId })).CurrentGroup).toBe(GroupId)
    expect((await manager('/uni/Home/GetGeneralInfo')).result.GroupName).toBe(GroupName)
  })

  it('keep their records to themselves', async () => {
    const visitor = await signIn('expired')
    const { PersonnelId } = persons(holding).all.find(({ Account }) => !Account)!
    expect((await visitor('/uni/Personnel/GetPersonTip', { PersonnelId })).code).toBe(400)
    expect((await visitor('/uni/Group/SetCurrentBaseGroup', { GroupId: holding.GroupId })).code).toBe(400)
  })
})

it('pages the persons as their page info says', async () => {
  const manager = await signIn('manager')
  const { result: info } = await manager('/uni/Group/GetPersonsPageInfo', { PageSize: 20 })
  const pages: any[] = []
  for (let page = 1; page <= info.PageCount; page++)
    pages.push((await manager('/uni/Group/GetPersonsPageData', { PageIndex: page, PageSize: 20 })).result)

  const all = pages.flatMap(({ PagingData }) => PagingData)
  expect(pages[0]).toMatchObject({ PagingIndex: 1, TotalPagingCount: info.PageCount, TotalRecordCount: all.length })
  for (const { Initial, RecordCount, Pages } of info.Initials) {
    const listed = Pages.flatMap((page: any) =>
      pages[page.PageIndex - 1].PagingData.slice(page.StartIndex, page.EndIndex + 1),
    )
    expect(listed).toEqual(all.filter((person) => person.Initial === Initial))
    expect(listed).toHaveLength(RecordCount)
  }
})
