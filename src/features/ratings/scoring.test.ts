// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { createScoring, mergeAnswers, sectionsOf, toJson, type ScoreNode, type ScoreRule } from './scoring'

/**
 * A code that begins with 'one' gets rule 1, which makes its choices exclude each other.
 */
const node = (Code: string, type: number | string, Items: ScoreNode[] = [], Scorings: string[] = []): ScoreNode => ({
  Code,
  type,
  Value: {
    Name: Code,
    TotalScore: 10,
    Rule: Code.startsWith('one') ? 1 : 0,
    Scorings: Scorings.map((Code) => ({ Code, Name: Code, TotalScore: 2 })),
  },
  Items,
})

/**
 * Covers the three shapes of a part: with groups below it, with choices of its own, and with
 * neither, which yields no section.
 */
const item = node('item', '3', [
  node('grouped', 4, [node('one', 5, [], ['yes', 'no']), node('many', 5, [], ['a', 'b'])]),
  node('plain', 4, [], ['c']),
  node('bare', 4),
])
const tree = [node('A', 1, [node('B', 2, [item, node('next', 3)])]), node('C', 3, [node('D', 2), node('E', 3)])]
const nothing = { ScoseItems: [], TotalScore: 20, Score: 0 }

// The rule is looked up for the top nodes 'A' and 'C', and only nodes below them can be items: 'C'
// has type 3 itself but is never listed. In the second case 'A' falls through to type 3, while 'C'
// takes '2' and so gives 'D'.
it.each<[what: string, rule: ScoreRule | null, items: string[]]>([
  ['one type for all, as a number or a text', 3, ['item', 'next', 'E']],
  ['the first case that fits', [{ field: 'Name', value: 'C', type: '2' }, { type: 3 }], ['item', 'next', 'D']],
  ['nothing where no case fits', [{ field: 'Name', value: 'C', type: 3 }], ['E']],
  ['nothing without a rule', null, []],
])('scores %s', (_, rule, items) => {
  expect(createScoring(tree, rule, nothing, true).items.map(({ Code }) => Code)).toEqual(items)
})

const score = (ItemCode: string, IsChecked: boolean | null, Remark = '') => ({
  ItemCode,
  TotalScore: 2,
  Score: 1,
  IsChecked,
  Remark,
})

it('saves what one person changed over what another has saved meanwhile', async () => {
  const scoring = createScoring(tree, 3, nothing, true)
  // `sectionsOf` copies the choices, so the ticks set on `mine` below leave this state as it was.
  const before = sectionsOf(scoring, item)
  expect(before.map(({ name, groups }) => [name, ...groups.map(({ name }) => name)])).toEqual([
    ['grouped', 'one', 'many'],
    ['plain', ''],
  ])

  const mine = sectionsOf(scoring, item)
  const [one, many] = mine[0]!.groups
  one!.options[0]!.IsChecked = true
  // From null to false is no change, as `mergeAnswers` compares only whether a box is ticked.
  one!.options[1]!.IsChecked = false
  many!.options[0]!.IsChecked = true
  many!.options[1]!.IsChecked = false
  mine[0]!.Remark = 'mine'

  const theirs = [score('yes', false), score('no', true), score('b', true), score('unknown', true)]
  scoring.take({
    ScoseItems: [{ ...score('grouped', null, 'theirs'), Scores: theirs }, score('plain', null, 'theirs')],
    TotalScore: 20,
    Score: 15,
  })
  // No score was sent for 'item' itself, so its 10 comes from the template.
  expect([scoring.totals.Score, scoring.scoreOf(item).TotalScore]).toEqual([15, 10])

  const { Items } = JSON.parse(await toJson('S', mergeAnswers(mine, before, sectionsOf(scoring, item))))
  const ticks = (place: number) => Items[place].Scores.map((sent: any) => [sent.ItemCode, sent.IsChecked])
  // Ticking 'yes' claims the whole single-choice group, so 'no' stays false against their true. In
  // 'many' each box counts alone: 'a' is mine, 'b' follows theirs.
  expect(ticks(0)).toEqual(Object.entries({ yes: true, no: false, a: true, b: true }))
  expect(ticks(1)).toEqual([['c', null]])
  // The second remark was not edited, so it takes the text saved meanwhile.
  expect(Items.map((sent: any) => sent.Remark)).toEqual(['mine', 'theirs'])
})
