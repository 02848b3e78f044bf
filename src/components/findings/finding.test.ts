import { expect, it } from 'vitest'
import { codeTag } from './checkItem'
import { latenessOf, stateOf, type Finding } from './finding'

it.each<[Finding['RectStatus'], string | undefined, string | undefined]>([
  [0, undefined, undefined],
  [1, '待整改 accent', '待整改、已逾期 danger'],
  [2, '已整改、待复检 accent', '已整改、已逾期、待复检 danger'],
  [3, '已完成整改 success', '逾期完成整改 warning'],
  [4, '不通过、待整改 warning', '不通过、待整改、已逾期 danger'],
  [9, undefined, undefined],
])('state %i reads "%s", and when it is late "%s"', (RectStatus, onTime, late) => {
  const read = (Overdue: boolean) => {
    const state = stateOf({ RectStatus, Overdue })
    return state && `${state.text} ${state.tone}`
  }
  expect([read(false), read(true)]).toEqual([onTime, late])
})

it.each<[string, Finding['RectStatus'], string | undefined, string | undefined]>([
  ['three days after its end', 1, '2026-12-29 00:00', '逾期3天'],
  ['on the day after it', 4, '2026-12-31', '逾期1天'],
  ['without an end that is known', 1, undefined, '逾期'],
  ['once it is done', 3, '2026-12-29', undefined],
])('tells how late a finding is %s', (_, RectStatus, RectEndDate, text) => {
  const now = new Date(2027, 0, 1, 8)
  expect(latenessOf({ RectStatus, Overdue: true, RectEndDate }, now)).toBe(text)
  expect(latenessOf({ RectStatus, Overdue: false, RectEndDate }, now)).toBeUndefined()
})

it('shows a code only with its level, which is a capital', () => {
  expect(['A12', 'D', 'a12', 'E1', '', undefined].map((code) => codeTag(code)?.text)).toEqual([
    'A12(重大隐患)',
    'D(低隐患)',
    ...Array(4).fill(undefined),
  ])
})
