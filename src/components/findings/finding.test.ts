// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { common } from '@/core/common'
import { codeTag } from './checkItem'
import { deed, duty, footOf, peopleIn } from './foot'
import { latenessOf, stateOf, type Finding } from './finding'

// Being late turns the tone to danger, but only to warning once the work is done. States 0 and 9
// have no words, late or not.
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

// The end counts from its midnight and only whole days count: from 29 December to 1 January at
// 8:00 are 3 days and 8 hours, so 3. Without an end the date is invalid, the days are NaN, and the
// bare word is left.
it.each<[string, Finding['RectStatus'], string | undefined, string | undefined]>([
  ['three days after its end', 1, '2026-12-29 00:00', '逾期3天'],
  ['on the day after it', 4, '2026-12-31', '逾期1天'],
  ['without an end that is known', 1, undefined, '逾期'],
  ['once it is done', 3, '2026-12-29', undefined],
])('tells how late a finding is %s', (_, RectStatus, RectEndDate, text) => {
  // Month 0 is January. The time is local, as is the end that `latenessOf` parses without a zone.
  const now = new Date(2027, 0, 1, 8)
  expect(latenessOf({ RectStatus, Overdue: true, RectEndDate }, now)).toBe(text)
  // `Overdue` decides, not the dates: without it even a day long past gives nothing.
  expect(latenessOf({ RectStatus, Overdue: false, RectEndDate }, now)).toBeUndefined()
})

it('shows a code only with its level, which is a capital', () => {
  expect(['A12', 'D', 'a12', 'E1', '', undefined].map((code) => codeTag(code)?.text)).toEqual([
    'A12(重大隐患)',
    'D(低隐患)',
    ...Array(4).fill(undefined),
  ])
})

it('tells at the foot of a card who did what and when, and who has to do the rest, as far as that is known', () => {
  // `trimDate` drops the seconds.
  const seen = deed('上报', { LocationName: '林晓燕' }, '2026-12-29 11:16:02')
  // An object without a name, a null and an undefined part each give nothing, and `footOf` filters
  // them out; a plain string counts as the name.
  const foot = footOf(seen, deed('下发', {}), duty('整改', null), duty('复检', '周敏'), undefined, 'XJ1')
  expect(foot).toEqual(['林晓燕 2026-12-29 11:16 上报', '复检：周敏', 'XJ1'])
})

it('leaves out only the user in the list of what is theirs to do: some see there what others have to do', () => {
  // `unlessMe` compares the `LocationName` of this person with the one in the finding.
  vi.spyOn(common.person, 'me', 'get').mockReturnValue({ PersonnelId: '1', LocationName: '周敏' })
  // No creator, assigner or rechecker is given, so only the rectifier can appear.
  const footIn = (list: 'toRectify' | 'archive', LocationName: string) =>
    footOf(...peopleIn(list, { RectManager: { LocationName } }, '上报'))
  expect(footIn('toRectify', '周敏')).toEqual([])
  expect(footIn('toRectify', '王建国')).toEqual(['整改：王建国'])
  // The same name stays here, as the archive is no list of the user's own tasks.
  expect(footIn('archive', '周敏')).toEqual(['整改：周敏'])
})
