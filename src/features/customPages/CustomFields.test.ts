// @vitest-environment happy-dom
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { nextTick } from 'vue'
import { pageKey, type Page } from '@/platform/page'
import CustomFields from './CustomFields.vue'
import { createForm, put } from './customForm'
import { readDefinition } from './definition'

// Runs without folding, with folding blocks and with folding fields, since a heading must follow
// its content in all three.
it.each([undefined, 'blocks', 'fields'] as const)(
  'has a heading only while something stands below it, where %s fold',
  async (folding) => {
    const page = { onShow() {} } as object as Page
    const options = [{ text: '是', value: true }]
    const datas = [
      {
        label: '结果',
        items: [{ name: 'IsOver', ctrtype: 'radio', options, displays: [{ name: 'Reason', value: true }] }],
      },
      { label: '超标说明', items: [{ name: 'Reason' }] },
    ]
    // No value for `IsOver` is loaded, so `Reason` is hidden and its block has nothing to show.
    const form = createForm(page, readDefinition({ datas }), {})
    const view = mount(CustomFields, {
      props: { form, folding },
      global: { provide: { [pageKey as symbol]: page } },
    })
    expect(view.text()).not.toContain('超标说明')
    // Meets the condition in `displays`, which reveals `Reason`. Vue updates the DOM later, hence
    // the wait for `nextTick` before the text is read.
    put(form, 'IsOver', true)
    await nextTick()
    expect(view.text()).toContain('超标说明')
  },
)
