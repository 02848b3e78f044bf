/*
 * Checks how a verdict fills in a result, and what drafts and submissions are said to lack.
 * Results start from newResult, so they have passed with the text 通过 until a row changes them.
 */
import { expect, it } from 'vitest'
import { faultOf } from '@/components/forms/fields'
import { headFields } from './head'
import { judge, missingInItem, newItem, newReport, newResult } from './report'

// Only an empty text, 通过 or 不通过 gives way to the verdict's own. Verdicts 1 and 2 have none, so 通过
// becomes empty there.
it.each([
  [0, '', '通过'],
  [0, '不通过', '通过'],
  [0, '地面有油', '地面有油'],
  [3, '通过', '不通过'],
  [1, '通过', ''],
  [2, '不通过', ''],
  [2, '地面有油', '地面有油'],
])('the verdict %i makes "%s" to "%s"', (status, text, expected) => {
  const result = { ...newResult(), Result: text }
  judge(result, status, [])
  expect(result).toMatchObject({ CheckStatus: status, Result: expected })
})

it('proposes who rectifies and rechecks another result, in place of nobody', () => {
  const person = (name: string) => ({ PersonnelId: name, LocationName: name })
  const items = [newItem(), newItem()]
  const [first, second] = items.map(({ Results }) => Results[0]!)
  Object.assign(first!, { RectManager: person('A'), ReChecker: person('B') })
  second!.ReChecker = person('C')
  // Only verdict 2 proposes persons: A is copied from the first result, while C stays because that
  // role is already filled.
  judge(second!, 2, items)
  expect(second).toMatchObject({ RectManager: person('A'), ReChecker: person('C') })
})

it.each([
  [{}, {}, '请填写检查项！'],
  [{ SecCheckItemName: 'A' }, {}, undefined],
  [{ SecCheckItemName: 'A' }, { Result: '' }, '请填写检查结果！'],
  [{ SecCheckItemName: 'A' }, { CheckStatus: 1 }, '请填写口头警告内容！'],
  [{ SecCheckItemName: 'A' }, { CheckStatus: 2 }, '请填写整改要求！'],
  [{ SecCheckItemName: 'A' }, { CheckStatus: 2, StatusRemark: 'B' }, '请选择要求整改日期！'],
])('an item with %o and the result %o: %s', (item, result, expected) => {
  // Only the first gap is reported, in the order item text, result, remark, assignment.
  expect(missingInItem({ ...newItem(), ...item, Results: [{ ...newResult(), ...result }] })).toBe(expected)
})

it.each([
  ['a draft of the safety edition needs dates only', false, true, { EndDate: '' }, ['请选择结束日期！']],
  ['one of the environmental edition a nature, too', false, false, {}, ['请选择性质！']],
  ['a submission needs all', true, true, {}, ['请选择性质！', '请选择检查人！', '请选择检查部门！']],
])('%s', (_, submits, safety, more, expected) => {
  const lines = headFields('', { report: true, safety })
  // newReport sets both dates to today, so a date is missing only where a row empties it.
  const report = { ...newReport(), ...more }
  expect(lines.flatMap((line) => faultOf(line, report, !submits) ?? [])).toEqual(expected)
})
