// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createChannel } from '@/platform/events'
import { createPage, pageKey } from '@/platform/page'
import type { OptionInput } from './optionPickers'
import OptionPicker from './OptionPicker.vue'

/**
 * The cast gives a fixed tuple, so that the three names count as present for the compiler; `map`
 * alone gives an array of unknown length.
 */
const [one, two, three] = [1, 2, 3].map((value) => ({ value, text: `option ${value}` })) as [object, object, object]
const datas = [one, two, three]

/** What the opener hears when the user taps some options, by their place, and confirms. */
async function answersTo(input: OptionInput, taps: number[]) {
  const [opener, end] = createChannel()
  const answers: unknown[] = []
  opener.on('selected', (answer) => answers.push(answer))
  // `input` is spread last, so a case that brings its own `datas` replaces the three options here,
  // as the last row of the table does.
  opener.emit('params', { datas, ...input })
  const back = vi.fn()
  const page = createPage({ path: '/select_options' }, {}, end, { open: vi.fn(), back, fail: vi.fn() })
  const picker = mount(OptionPicker, { props: { of: 'given' }, global: { provide: { [pageKey as symbol]: page } } })
  // The options are loaded before they are drawn, so without this wait there would be no inputs to
  // tap.
  await flushPromises()
  for (const place of taps) await picker.findAll('input')[place]!.trigger('click')
  // 0 is the place of the button in the title bar.
  page.events.button[0]!(0)
  // The page has to close once in every case, also where the opener hears nothing.
  expect(back).toHaveBeenCalledOnce()
  return answers
}

// The last column lists the answers heard, not the options: `[]` is no answer at all, `[[]]` is
// one answer that is an empty list, and `[[one, three]]` is one answer with two options. There the
// option with value 3 was marked at start and place 0 was tapped later, yet `one` comes first.
it.each<[string, OptionInput, number[], unknown[]]>([
  ['the option tapped last', {}, [0, 2], [three]],
  ['nothing when the marked option was never tapped', { select: { value: 2 } }, [], []],
  ['the marked option when it was tapped', { select: { value: 2 } }, [1], [two]],
  ['several in the order of the list', { multiple: true, selects: [{ value: 3 }] }, [0], [[one, three]]],
  ['an empty list when all marks were taken off', { multiple: true, selects: [{ value: 3 }] }, [2], [[]]],
  [
    'what the options themselves say is marked',
    { multiple: true, datas: [one, { ...two, isChecked: true }] },
    [0],
    [[one, { ...two, isChecked: true }]],
  ],
])('answers %s', async (_, input, taps, expected) => {
  expect(await answersTo(input, taps)).toEqual(expected)
})
