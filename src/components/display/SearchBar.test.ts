// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h, reactive, ref } from 'vue'
import { pageKey } from '@/platform/page'
import SearchBar from './SearchBar.vue'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function setUp(props: object = {}) {
  const text = ref('')
  const searched: string[] = []
  let comeBack = () => {}
  const page = reactive({ visible: true, onShow: (handler: () => void) => (comeBack = handler) })
  const list = () =>
    h(SearchBar, {
      ...props,
      modelValue: text.value,
      'onUpdate:modelValue': (typed?: string | null) => (text.value = typed ?? ''),
      onSearch: (typed: string) => searched.push(typed),
    })
  const bar = mount(list, { attachTo: document.body, global: { provide: { [pageKey as symbol]: page } } })
  const show = (visible: boolean) => {
    page.visible = visible
    if (visible) comeBack()
  }
  return { text, searched, bar, field: bar.get('input'), show }
}

test('each text is searched once, whichever way the user ends it', async () => {
  const { text, searched, bar, field } = setUp()

  // the button takes the focus from the field, which is left by that
  field.element.focus()
  await field.setValue('阀门')
  await bar.get('form').trigger('submit')
  expect([searched, text.value]).toEqual([['阀门'], '阀门'])

  field.element.focus()
  await field.setValue('泵')
  field.element.blur()
  field.element.focus()
  field.element.blur()
  vi.runAllTimers()
  expect(searched).toEqual(['阀门', '泵'])

  await bar.vm.$nextTick()
  await bar.get('[aria-label="清除"]').trigger('click')
  expect([searched, text.value]).toEqual([['阀门', '泵', ''], ''])
  expect(bar.find('[aria-label="清除"]').exists()).toBe(false)
  bar.unmount()
})

test('a row that is tapped with a new word in the field opens first', async () => {
  const { searched, bar, field, show } = setUp()
  field.element.focus()
  await field.setValue('阀门')
  field.element.blur()
  expect(searched).toEqual([])
  show(false)
  vi.runAllTimers()
  expect(searched).toEqual([])
  show(true)
  expect(searched).toEqual(['阀门'])
  bar.unmount()
})

test('a list that follows each letter does so in the next pause', async () => {
  const { text, bar, field } = setUp({ live: true })
  await field.setValue('阀')
  vi.advanceTimersByTime(60)
  await field.setValue('阀门')
  vi.advanceTimersByTime(60)
  expect(text.value).toBe('')
  vi.advanceTimersByTime(60)
  expect(text.value).toBe('阀门')
  bar.unmount()
})
