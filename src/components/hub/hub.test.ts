/*
 * Checks the column counts for tiles, including counts that fill no row.
 */
import { expect, test } from 'vitest'
import { columnsOf } from './hub'

test.each([
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 4],
  [5, 3],
  [7, 4],
  [8, 4],
  [9, 3],
  [11, 4],
])('%i tiles stand in %i columns', (tiles, columns) => {
  expect(columnsOf(tiles)).toBe(columns)
})
