/*
 * Checks how a list of persons falls into pages of 20, using records that hold just an initial.
 */
import { expect, test } from 'vitest'
import { indexPersons, pageOf } from './personPages'

const persons = (initials: string) => [...initials].map((Initial) => ({ Initial }))

test('the index tells on which pages the persons of an initial stand', () => {
  // The first B has place 25: page floor(25 / 20) + 1 = 2, position 5. The last has place 44: page
  // 3, position 4.
  expect(indexPersons(persons('A'.repeat(25) + 'B'.repeat(20)))).toEqual({
    RecordCount: 45,
    PageCount: 3,
    Initials: [
      {
        Initial: 'A',
        RecordCount: 25,
        Pages: [
          { PageIndex: 1, StartIndex: 0, EndIndex: 19 },
          { PageIndex: 2, StartIndex: 0, EndIndex: 4 },
        ],
      },
      {
        Initial: 'B',
        RecordCount: 20,
        Pages: [
          { PageIndex: 2, StartIndex: 5, EndIndex: 19 },
          { PageIndex: 3, StartIndex: 0, EndIndex: 4 },
        ],
      },
    ],
  })
  expect(indexPersons([])).toEqual({ RecordCount: 0, PageCount: 0, Initials: [] })
  expect(indexPersons(persons('ABA')).Initials.map(({ Initial }) => Initial)).toEqual(['A', 'B', 'A'])
})

// Page 2 is full at 40 persons. With 25 loaded of 45 it is withheld; with 25 of 25 it gives the
// remaining 5.
test.each([
  ['a full page', 25, 1, undefined, 20],
  ['a page still growing', 25, 2, 45, undefined],
  ['the last page', 25, 2, 25, 5],
  ['a page past the end', 25, 3, 25, 0],
])('%s', (_, loaded, page, total, length) => {
  expect(pageOf(persons('A'.repeat(loaded)), page, total)?.length).toBe(length)
})
