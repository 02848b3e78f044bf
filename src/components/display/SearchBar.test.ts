// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h, ref } from 'vue'
import { createLonePage } from '@/platform/fakePage'
import { pageKey } from '@/platform/page'
import SearchBar from './SearchBar.vue'

// The clock has to be a fake one before the bar is mounted, so that every wait it starts can be
// stepped through.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * Mounts the bar under a parent that acts as `v-model` does: the render function reads `text`, so
 * each update comes back to the bar as its new `modelValue`.
 */
function setUp(props: object = {}) {
  const text = ref('')
  // Searches and taps share one list, which shows their order as well.
  const searched: string[] = []
  // Notes the text as it is at the moment of the tap; had the search come later, the old text
  // would stand here.
  const tab = () => h('button', { class: 'tab', onClick: () => searched.push(`tab ${text.value}`) })
  const own = {
    ...props,
    'onUpdate:modelValue': (typed?: string | null) => (text.value = typed ?? ''),
    onSearch: (typed: string) => searched.push(typed),
  }
  const list = () => h(SearchBar, { ...own, modelValue: text.value }, tab)
  // Focus and blur need a field that is in the document.
  const bar = mount(list, { attachTo: document.body, global: { provide: { [pageKey as symbol]: createLonePage() } } })
  return { text, searched, bar, field: bar.get('input') }
}

test('a text counts once the user searches or clears it, not when the field is left', async () => {
  const { text, searched, bar, field } = setUp()
  const cross = () => bar.find('[aria-label="清除"]')

  field.element.focus()
  await field.setValue('阀门')
  field.element.blur()
  // Runs out whatever leaving the field may have started, so a delayed search would show too.
  vi.runAllTimers()
  expect([searched, text.value]).toEqual([[], ''])
  await bar.get('form').trigger('submit')
  expect([searched, text.value]).toEqual([['阀门'], '阀门'])

  // the list is still narrowed
  await field.setValue('')
  await cross().trigger('click')
  expect([searched, text.value]).toEqual([['阀门', ''], ''])
  expect(cross().exists()).toBe(false)

  // `text` is already empty here, so clearing a word that was never searched adds no third search.
  await field.setValue('泵')
  await cross().trigger('click')
  expect(searched).toEqual(['阀门', ''])
  bar.unmount()
})

test('what is tapped below the field finds the word that stands there', async () => {
  const { searched, bar, field } = setUp()
  const tab = bar.get('.tab')
  await field.setValue('阀门')
  await field.trigger('click')
  expect(searched).toEqual([])
  await tab.trigger('click')
  // The word is searched by now: a second tap adds only its own entry.
  await tab.trigger('click')
  expect(searched).toEqual(['阀门', 'tab 阀门', 'tab 阀门'])
  bar.unmount()
})

test('a list that follows each letter does so in the next pause', async () => {
  const { text, bar, field } = setUp({ live: true })
  await field.setValue('阀')
  vi.advanceTimersByTime(60)
  await field.setValue('阀门')
  vi.advanceTimersByTime(60)
  // 120 ms after the first letter but only 60 after the second: each letter starts the wait anew.
  expect(text.value).toBe('')
  vi.advanceTimersByTime(60)
  expect(text.value).toBe('阀门')
  bar.unmount()
})
