// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useSave } from '@/components/forms/useSave'
import { common } from '@/core/common'
import { startFakeServer } from '@/core/http/fakeServer'
import { composeOn } from '@/platform/fakePage'
import { pageKey, type Page } from '@/platform/page'
import { openPage, pageStack, restart, startPages, topPage } from '@/platform/pageStack'
import { storage } from '@/platform/storage'
import CodeButton from './CodeButton.vue'
import Login from './Login.vue'

beforeEach(() => {
  // The clock is faked too, so time passes only where a case advances it.
  vi.useFakeTimers()
  localStorage.clear()
})
afterEach(() => vi.useRealTimers())

const home = '/pages/index/index'
// The routes are set up once for the whole file; each sign-in case then begins with its own
// `restart`.
startPages({ routes: [{ path: home, tab: true }, { path: '/pages/login/login' }, { path: '/form' }], fail() {} })

it.each([
  ['the same person finds the open pages again', 'anna', true],
  ['another person finds nothing of the former one', 'berta', false],
])('after a new sign-in %s', async (_, account, kept) => {
  startFakeServer({
    '/uni/Login/CheckLogin': { result: { Token: 'T2' }, CurrentGroup: 'G1' },
    '/uni/Group/GetGroupPersonLastModifyDate': undefined,
  })
  // The name stored here is that of the former user. The first case signs in under the same name,
  // the second under another.
  storage.set('loginName', 'anna')
  storage.set('index_NearestMessage', { Msgs: ['for anna'] })
  restart(home)
  // Kept to compare by identity later: both cases end on the home path, so the path alone cannot
  // tell a surviving page from a newly built one.
  const before = topPage.value
  openPage('/pages/login/login')

  const login = mount(Login, { global: { provide: { [pageKey as symbol]: topPage.value } } })
  await login.get('[name=LoginName]').setValue(account)
  await login.get('[name=Password]').setValue('secret')
  await login.get('form').trigger('submit')
  // Timers stand still under the fake clock, so the delayed steps after the sign-in need this push
  // before the stack is read.
  await vi.advanceTimersByTimeAsync(500)
  await flushPromises()

  expect(pageStack.pages.map(({ route }) => route.path)).toEqual([home])
  expect(topPage.value === before).toBe(kept)
  // Cached messages must not outlive a change of person, but the same person keeps them.
  expect(!!storage.get('index_NearestMessage')).toBe(kept)
  expect([storage.get('Token'), storage.get('loginName'), storage.get('CurrentGroup')]).toEqual(['T2', account, 'G1'])
})

// Both cases type a mobile number, which never equals the stored name 'anna'. Whether it is the
// same person therefore shows only in the `PersonnelId`: P1 matches the stored `Me` and keeps the
// form, P2 does not and leads home.
it.each([
  ['by mobile number, in the second group', { PersonnelId: 'P1' }, ['/form'], 'G2'],
  ['as somebody else', { PersonnelId: 'P2' }, [home], 'G1'],
])('goes on in the open form after a new sign-in %s', async (_, Person, pages, group) => {
  // The server's sign-in answer names G1, although the user was working in G2. Going on in the
  // form means asking the server to switch back, and this handler answers with the group it was
  // asked for.
  const asked = startFakeServer({
    '/uni/Login/CheckLogin': { result: { Token: 'T2' }, CurrentGroup: 'G1' },
    '/uni/Home/GetGeneralInfo': { result: { Person }, CurrentGroup: 'G1' },
    '/uni/Group/SetCurrentBaseGroup': ({ params }) => ({ CurrentGroup: params.GroupId }),
    '/uni/Group/GetGroupPersonLastModifyDate': undefined,
  })
  storage.set('loginName', 'anna')
  storage.set('Me', { PersonnelId: 'P1' })
  restart('/form')
  // Puts a form with a save on the open page, without mounting a real view.
  composeOn(topPage.value!, () => useSave({ send: async () => ({ result: 1 }), done() {} }))
  // Sets the group on the client only; the second case, which expects no request for a group,
  // would fail otherwise.
  common.group.setCurrentGroup('G2')
  openPage('/pages/login/login')

  const login = mount(Login, { global: { provide: { [pageKey as symbol]: topPage.value } } })
  await login.get('[name=LoginName]').setValue('13800000001')
  await login.get('[name=Password]').setValue('secret')
  await login.get('form').trigger('submit')
  await vi.advanceTimersByTimeAsync(500)
  await flushPromises()
  expect(pageStack.pages.map(({ route }) => route.path)).toEqual(pages)
  expect(storage.get('CurrentGroup')).toBe(group)
  // Exactly one switch for the person who goes on in G2, and none for somebody else, who stays in
  // the group that the sign-in gave.
  expect(asked.filter(({ path }) => path.endsWith('BaseGroup'))).toHaveLength(group === 'G2' ? 1 : 0)
})

it('sends a code at most once a minute, also when the phone stops the timers meanwhile', async () => {
  // Appends a star to the id it gets, so the recorded calls show whether the second request
  // carried the result of the first.
  const send = vi.fn(async (id: string) => ({ result: `${id}*` }))
  const page = { alert: async () => {}, onBackPress: () => () => {} } as unknown as Page
  const props = { modelValue: '', check: () => undefined, send, success: '验证码已发送！' }
  // Feeds the emitted value back as a prop, as `v-model` would; without it the second request
  // would again send an empty id.
  const button = mount(CodeButton, {
    props: { ...props, 'onUpdate:modelValue': (modelValue: string) => button.setProps({ modelValue }) },
    global: { provide: { [pageKey as symbol]: page } },
  })
  // Two clicks with no wait between them: the second arrives while the first is still under way
  // and must not send again.
  const tap = async () => {
    button.trigger('click')
    button.trigger('click')
    await flushPromises()
  }

  await tap()
  await vi.advanceTimersByTimeAsync(1000)
  expect(button.text()).toBe('获取验证码(59)')
  // Moves the clock without firing timers, as when a phone suspends the app. With 1 s before and 1
  // s after, 42 s have passed, so 60 - 42 leaves 18. A counter that went down by one per tick
  // would show 58.
  vi.setSystemTime(Date.now() + 40_000)
  await vi.advanceTimersByTimeAsync(1000)
  expect(button.text()).toBe('获取验证码(18)')
  // A tap during the wait must send nothing; the two recorded calls come from the first and the
  // last tap.
  await tap()
  await vi.advanceTimersByTimeAsync(18_000)
  expect(button.text()).toBe('获取验证码')
  await tap()
  expect(send.mock.calls).toEqual([[''], ['*']])
})
