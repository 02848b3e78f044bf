// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick, reactive, ref } from 'vue'
import { composeOn, createLonePage } from '@/platform/fakePage'
import { pageKey } from '@/platform/page'
import { fields, type Field } from './fields'
import FormRows from './FormRows.vue'
import LongText from './LongText.vue'
import { isComplete, useFault } from './missing'

/**
 * The page is provided under `pageKey`, so the lines register with the same page that a test later
 * hands to `isComplete`.
 */
function showForm(record: object, lines: Field[]) {
  const page = createLonePage()
  const form = mount(FormRows, {
    props: { record, fields: fields(lines) },
    global: { provide: { [pageKey as symbol]: page } },
  })
  return { page, form }
}

// Full-width signs and the Chinese full stop become plain ones, and letters and units drop out. A
// second point ends the number: '7a.5.1' gives 7.5, not 7.51. An amount also loses its minus.
it.each([
  ['number', '-5.2', '-5.2'],
  ['number', '-', ''],
  ['number', '.', ''],
  ['number', '7a.5.1', '7.5'],
  ['number', '7。5', '7.5'],
  ['number', '－１２．５', '-12.5'],
  ['amount', '120㎡', '120'],
  ['amount', '-500', '500'],
] as const)('a %s takes %j as %j', async (kind, typed, value) => {
  // It begins with '1' so that a lone '-' must empty the record, not just leave it alone.
  const record = reactive({ Value: '1' })
  const { form } = showForm(record, [{ label: '温度', key: 'Value', kind }])
  const input = form.get('input')
  await input.setValue(typed)
  expect(record.Value).toBe(value)
  // a minus stands there until the digits follow, or the line is left
  expect(input.element.value).toBe(value || typed)
  await input.trigger('blur')
  expect(input.element.value).toBe(value)
})

it('a number takes digits that a keyboard still composes, and leaves it others until they stand', async () => {
  const record = reactive({ Value: '' })
  const { form } = showForm(record, [{ label: '温度', key: 'Value', kind: 'amount' }])
  const input = form.get('input')
  // The value is set by hand, because the event has to say whether the keyboard is still
  // composing.
  async function write(text: string, event: string) {
    input.element.value = text
    await input.trigger(event, { isComposing: event === 'input' })
    return [record.Value, input.element.value]
  }
  expect(await write('1', 'input')).toEqual(['1', '1'])
  // Overwriting the field now would disturb the composition, so the record keeps the former '1'
  // until `compositionend` turns the digits into 12.
  expect(await write('１２', 'input')).toEqual(['1', '１２'])
  expect(await write('１２', 'compositionend')).toEqual(['12', '12'])
})

it('a line says what is missing from the refused attempt until it is mended, and not before anybody could fill it', async () => {
  const record = reactive({ Name: '', NeedCheck: false, Checker: '' })
  const { page, form } = showForm(record, [
    { label: '名称', key: 'Name', kind: 'text', required: true },
    { label: '验收人', key: 'Checker', kind: 'text', required: true, shown: () => record.NeedCheck },
  ])
  const faulty = async () => {
    await form.vm.$nextTick()
    return form.findAll('.faulty').map((line) => line.get('.label').text())
  }
  expect(await faulty()).toEqual([])
  expect(isComplete(page)).toBe(false)
  expect(await faulty()).toEqual(['名称*'])

  // Both change at once: the name is mended, and the checker's line appears, empty but silent
  // until the next attempt.
  record.NeedCheck = true
  record.Name = '更换阀门'
  expect(await faulty()).toEqual([])
  expect(isComplete(page)).toBe(false)
  expect(await faulty()).toEqual(['验收人*'])
})

it('what is drawn late of a list says what is missing, as long as the list does', async () => {
  const { page } = showForm({}, [])
  const missing = ref<string | undefined>('请填写检查项！')
  const element = ref(document.createElement('p'))
  // A row gives no `show`, which marks it as part of a list and not the list itself.
  const drawRow = () => composeOn(page, () => useFault(element, () => '请填写检查项！')).made
  composeOn(page, () => useFault(element, () => missing.value, vi.fn()))
  // The list now speaks, and its `show` is called in place of scrolling to the element.
  isComplete(page)
  await nextTick()
  expect(drawRow().value).toBe('请填写检查项！')
  missing.value = undefined
  // The watcher that silences the list runs with the next tick. A row drawn before that would
  // still find the list speaking.
  await nextTick()
  expect(drawRow().value).toBeUndefined()
})

it('a text that is longer than its field can be corrected, also where it comes late', async () => {
  const page = createLonePage()
  const text = mount(LongText, { props: { maxlength: 5 }, global: { provide: { [pageKey as symbol]: page } } })
  const room = () => text.get('textarea').attributes('maxlength')
  expect(room()).toBe('5')
  await text.setProps({ modelValue: '2026年第18期' })
  // The text has nine characters where five are allowed, so the limit grows to nine. It stays
  // there after two are deleted, or they could not be replaced.
  expect(room()).toBe('9')
  await text.setProps({ modelValue: '2026年第期' })
  expect(room()).toBe('9')
})
