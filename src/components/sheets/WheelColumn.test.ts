// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import WheelColumn from './WheelColumn.vue'

// Entries are 40 px high here, so 190 px is 4.75 entries down, nearest to the fifth after January:
// month 6. Both -30 and 470 must stay within 1 to 12.
it.each([
  [-30, 1],
  [0, 1],
  [190, 6],
  [440, 12],
  [470, 12],
])('a wheel of months that stands at %d px shows month %d, also where it bounces past an end', async (top, month) => {
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue({ height: 40 } as DOMRect)
  const wheel = mount(WheelColumn, { props: { first: 1, last: 12, unit: '月', modelValue: 1 } })
  wheel.element.scrollTop = top
  await wheel.trigger('scroll')
  // No event means that the wheel kept the 1 it was given.
  expect(wheel.emitted('update:modelValue')?.flat().at(-1) ?? 1).toBe(month)
})

it('keeps its number when another page covers it while it rolls', async () => {
  // A covered page has no height, so no entry can be worked out from the scroll position.
  vi.spyOn(Element.prototype, 'getBoundingClientRect').mockReturnValue({ height: 0 } as DOMRect)
  const wheel = mount(WheelColumn, { props: { first: 1, last: 12, unit: '月', modelValue: 6 } })
  await wheel.trigger('scroll')
  expect(wheel.emitted('update:modelValue')).toBeUndefined()
})
