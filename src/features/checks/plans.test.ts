import { expect, it } from 'vitest'
import { mergePlans, type PlanDraft } from './plans'

const draft = (items: string, more: Partial<PlanDraft> = {}) =>
  ({
    PlanName: '月度检查',
    SecCheckItems: [...items].map((SecCheckItemName) => ({ SecCheckItemName, PeerSort: 0 })),
    SMSRemind: false,
    ...more,
  }) as PlanDraft

it.each([
  ['nobody', 'abc', 'abc', 'abc'],
  ['only others', 'abc', 'Xbcd', 'Xbcd'],
  ['only the user', 'bZ', 'abc', 'bZ'],
  ['both, each another item', 'aYc', 'Xbc', 'XYc'],
  ['both, the same item', 'aYc', 'aXc', 'aYXc'],
  ['both, who each take one away', 'bc', 'ab', 'b'],
  ['both, who each add one', 'abcY', 'abcX', 'abcYX'],
])('keeps what others made of the items of a draft: changed by %s', (_, own, now, expected) => {
  const { SecCheckItems } = mergePlans(draft(own), draft('abc'), draft(now))
  expect(SecCheckItems.map(({ SecCheckItemName }) => SecCheckItemName).join('')).toBe(expected)
})

it('keeps the name that others gave a draft, and the message that the user asks for', () => {
  const own = draft('a', { EntrustName: '监理', SMSRemind: true })
  expect(mergePlans(own, draft('a', { SMSRemind: true }), draft('a', { PlanName: '年度检查' }))).toMatchObject({
    PlanName: '年度检查',
    EntrustName: '监理',
    SMSRemind: true,
  })
})
