// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { common } from '@/core/common'
import PageWatermark from './PageWatermark.vue'

// The mark is drawn as an SVG inside a data address. Decoding and parsing it again yields the
// exact name only if `<` and `&` were escaped: a real `<b>` element would lose its tags in
// `textContent`.
it('shows a name as it is written, also where it looks like markup', async () => {
  const Person = { PersonnelId: 'P1', LocationName: '欧阳<b>震</b>华 & 贝拉', Phone: '13800000001' }
  vi.spyOn(common.person, 'getInfos').mockResolvedValue({ GroupId: 'G1', GroupName: '', Person })
  const mark = mount(PageWatermark)
  await flushPromises()
  const image = decodeURIComponent(/svg\+xml,([^"]*)/.exec(mark.html())![1]!)
  const text = new DOMParser().parseFromString(image, 'image/svg+xml').querySelector('text')
  expect(text?.textContent).toBe('欧阳<b>震</b>华 & 贝拉 13800000001')
})
