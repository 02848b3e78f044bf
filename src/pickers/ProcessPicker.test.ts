// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { qorvel } from '@/core/api/qorvel'
import { createLonePage } from '@/platform/fakePage'
import { pageKey } from '@/platform/page'
import ProcessPicker from './ProcessPicker.vue'

it('names of who made a process, and when, what is known', async () => {
  const known = { IsUse: true, Approvers: [{ LocationName: '周敏' }], CreatePerson: {} }
  // The rows lack one thing more each time: first name and date, then the date alone, then
  // neither.
  const rows = [
    { ...known, TemplateId: 'a', CreatePerson: { LocationName: '林晓燕' }, CreateDate: '2026-12-29 11:16:00' },
    { ...known, TemplateId: 'b', CreateDate: '2026-12-30 11:16:00' },
    { ...known, TemplateId: 'c' },
  ]
  vi.spyOn(qorvel.Affair.AffApply, 'GetTemplates').mockResolvedValue({ result: rows } as never)
  const picker = mount(ProcessPicker, { global: { provide: { [pageKey as symbol]: createLonePage() } } })
  await flushPromises()
  // The group of the pattern is undefined where a process has no such line at all; an empty line
  // would give an empty string instead.
  const creations = picker.findAll('dl').map((facts) => /创建人：(.*)/.exec(facts.text())?.[1])
  // Four entries for three rows: the first `dl` on the page is none of these and names no maker.
  // Of the date the time is cut off.
  expect(creations).toEqual([undefined, '林晓燕 2026-12-29', '2026-12-30', undefined])
})
