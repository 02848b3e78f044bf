/*
 * Checks how `layOut` places three columns of parts and links neighbouring columns. Each case
 * writes its parts as short texts, which `points` turns into records, and expects the total
 * height, the top of each part and the two end heights of each link.
 */
import { expect, it } from 'vitest'
import { layOut, type FlowPoint } from './flow'

/** Parts written as "name < where from > where to", each end a list of names. */
const points = (...texts: string[]) =>
  texts.map((text): FlowPoint => {
    // 'X < A C > O' gives the id X, Froms ['A', 'C'] and Tos ['O']; an end left out becomes an
    // empty list. A text of another form matches nothing, and taking the result apart then throws.
    const [, Id, Froms, Tos] = text.match(/^(\w+)(?: < ([\w ]+?))?(?: > ([\w ]+))?$/)!
    return { Id: Id!, Name: Id!, Flag: 0, Froms: Froms?.split(' ') ?? [], Tos: Tos?.split(' ') ?? [] }
  })

// The expected heights are 100 plus 90 for each part of the longest column, so three parts give
// 370. A link ends 40 below the top of its part: B at 0 and Y at 27.5 give [40, 67.5].
it.each([
  {
    name: 'nothing',
    flow: [[], [], []],
    height: 100,
    columns: [{}, {}, {}],
    links: [[], []],
  },
  {
    name: 'parts that are joined close to each other',
    flow: [['A > X', 'B > Y', 'C > X Y'], ['Y < B C > O', 'X < A C > O'], ['O < Y X']],
    height: 370,
    columns: [{ B: 0, C: 90, A: 180 }, { Y: 27.5, X: 162.5 }, { O: 95 }],
    links: [
      [
        [40, 67.5],
        [130, 202.5],
        [130, 67.5],
        [220, 202.5],
      ],
      [
        [67.5, 135],
        [202.5, 135],
      ],
    ],
  },
  {
    name: 'a part that nothing is joined to where the server has it',
    flow: [['A > Y', 'alone', 'B > X'], ['X < B', 'Y < A'], []],
    height: 370,
    columns: [{ B: 0, alone: 90, A: 180 }, { X: 27.5, Y: 162.5 }, {}],
    links: [
      [
        [40, 67.5],
        [220, 202.5],
      ],
      [],
    ],
  },
  {
    name: 'no link to a part that is missing',
    flow: [['A > gone X'], ['X < gone A > gone'], ['O < gone']],
    height: 190,
    columns: [{ A: 0 }, { X: 0 }, { O: 0 }],
    links: [[[40, 40]], []],
  },
])('shows $name', ({ flow: [first, second, third], height, columns, links }) => {
  const laidOut = layOut({ Points1: points(...first!), Points2: points(...second!), Points3: points(...third!) })
  expect(laidOut).toMatchObject({ height, links })
  // in the order of their places, too
  const tops = laidOut.columns.map((column) => column.map(({ point, top }) => [point.Id, top]))
  // `Object.entries` keeps the order in which the names are written above, so this compares the
  // sequence of the parts as well as their tops.
  expect(tops).toEqual(columns.map(Object.entries))
})
