/*
 * Checks the date patterns, week numbers and placeholder filling that importing `./format` adds to
 * the prototypes of Date and String, and that these additions stay out of `for...in`.
 */
import { expect, it } from 'vitest'
import './format'

const date = new Date(2024, 2, 5, 14, 7, 9, 45)

it.each([
  ['yyyy-MM-dd hh:mm:ss', '2024-03-05 14:07:09'],
  ['yy-M-d h:m:s', '24-3-5 14:7:9'],
  ['yyy年MMM月', '024年03月'],
  ['yyyy-MM-dd HH:mm', '2024-03-05 HH:07'],
  ['q SSS', '1 45SS'],
  ['MM/dd - MM/dd', '03/05 - MM/dd'],
])('writes a date as %s', (pattern, text) => {
  expect(date.Format(pattern)).toBe(text)
})

// In 2021 the first Thursday is January 7, and January 1 lies 6 days before it: ceil((-6 - 2) / 7)
// + 1 = 0, the week before week 1.
it.each([
  [new Date(2024, 0, 1), 1],
  [new Date(2024, 0, 6, 12), 2],
  [new Date(2021, 0, 1), 0],
  [new Date(2024, 11, 31), 53],
])('counts the week of %s', (day, week) => {
  expect(day.getWeekNumber()).toBe(week)
})

it.each<[string, unknown[], string]>([
  ['{0} ~ {1}', [], '{0} ~ {1}'],
  ['{0} ~ {1}', ['a'], 'a ~ {1}'],
  ['{0}:{1} {0}', ['09', 5], '09:5 09'],
  ['{0}{1}', ['{1}', null], '{1}null'],
  ['{Person.Name} {Person.Age} {Job.Name}', [{ Person: { Name: '李', Age: 0 }, Job: null }], '李 0 '],
  ['{[1].Name}, {0.Name}', [[{ Name: 'a' }, { Name: 'b' }]], 'b, a'],
  ['{alert(1)}!', [{}], '!'],
  ['{Name}!', [null], '!'],
])('fills %s with %j', (text, args, filled) => {
  expect(text.Format(...args)).toBe(filled)
})

it('leaves no trace in loops over a date or text', () => {
  const names = []
  for (const name in date) names.push(name)
  // The wrapper of an empty text has no index keys of its own, so a name found here would be an
  // inherited one.
  for (const name in Object('')) names.push(name)
  expect(names).toEqual([])
})
