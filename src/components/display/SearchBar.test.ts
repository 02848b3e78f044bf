// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { h, ref } from 'vue'
import SearchBar from './SearchBar.vue'

test('each text is searched once, whichever way the user ends it', async () => {
  const text = ref('')
  const searched: string[] = []
  const list = () =>
    h(SearchBar, {
      modelValue: text.value,
      'onUpdate:modelValue': (typed?: string | null) => (text.value = typed ?? ''),
      onSearch: (typed: string) => searched.push(typed),
    })
  const bar = mount(list, { attachTo: document.body })
  const field = bar.get('input')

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
  expect(searched).toEqual(['阀门', '泵'])

  await bar.vm.$nextTick()
  await bar.get('[aria-label="清除"]').trigger('click')
  expect([searched, text.value]).toEqual([['阀门', '泵', ''], ''])
  expect(bar.find('[aria-label="清除"]').exists()).toBe(false)
  bar.unmount()
})
