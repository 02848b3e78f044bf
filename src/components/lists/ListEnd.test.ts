// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import ListEnd from './ListEnd.vue'

afterEach(() => vi.unstubAllGlobals())

it('asks for more when a busy phone tells late, and all at once, that its end came into sight', () => {
  // Holds the callback that the component gives the observer, so the test itself can say what came
  // into sight.
  let tell!: (changes: { isIntersecting: boolean }[]) => void
  const Observer = vi.fn(function (told: typeof tell) {
    tell = told
    return { observe() {}, disconnect() {} }
  })
  vi.stubGlobal('IntersectionObserver', Observer)
  const next = vi.fn()
  mount(ListEnd, { props: { list: { rows: [{}], loading: false, failed: '', complete: false, next } } })

  // One call may bring several changes, oldest first. Only the last says where the end stands now,
  // so a sighting that is already over asks for nothing.
  tell([{ isIntersecting: true }, { isIntersecting: false }])
  expect(next).not.toHaveBeenCalled()
  tell([{ isIntersecting: false }, { isIntersecting: true }])
  expect(next).toHaveBeenCalledOnce()
})

it('goes on by itself once the connection is back', () => {
  const next = vi.fn()
  const list = { rows: [], loading: false, failed: '网络请求失败！', complete: false, next }
  const end = mount(ListEnd, { props: { list }, global: { stubs: { NoData: true } } })
  dispatchEvent(new Event('online'))
  expect(next).toHaveBeenCalledOnce()
  // The listener must go with the component: the second event leaves the count at one.
  end.unmount()
  dispatchEvent(new Event('online'))
  expect(next).toHaveBeenCalledOnce()
})
