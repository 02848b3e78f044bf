/*
 * Checks the ends and the order of ring sectors.
 */
import { expect, test } from 'vitest'
import { ringSectors } from './ring'

const sectorsOf = (...counts: number[]) =>
  ringSectors(counts.map((count, place) => ({ title: '', count, color: `${place}` }))).map(({ color, end }) => [
    color,
    end,
  ])

test('Sectors follow their counts; without any count there are none', () => {
  // Of 4 in all, the first item ends at 1/4 and the third at 4/4; a colour is its item's place.
  expect(sectorsOf(1, 0, 3)).toEqual([
    ['2', 1],
    ['0', 0.25],
  ])
  expect(sectorsOf(0, 0)).toEqual([])
})
