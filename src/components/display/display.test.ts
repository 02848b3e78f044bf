/*
 * Checks the small functions that turn raw values into what a reader sees: badges, initials, table
 * cells and lists of facts. They are pure, so each case only compares a result with its input.
 * Most cases lie at the edges, where 0, empty and absent values have to be told apart.
 */
import { expect, test } from 'vitest'
import { statusBadge, urgencyBadge } from './affairBadge'
import { avatarText } from './avatar'
import { knownFacts } from './facts'
import { cellText } from './table'

// The flag changes status 2 only: 4 keeps its own word. 40 is 8 + 32, two statuses at once, and
// has no entry.
test.each([
  [1, false, '未开始'],
  [2, false, '进行中'],
  [2, true, '待验收'],
  [4, true, '暂停中'],
  [8, false, '已完成'],
  [16, false, '已延迟'],
  [32, false, '延迟完成'],
  [64, false, '已取消'],
  [0, false, undefined],
  [40, false, undefined],
  [undefined, true, undefined],
])('An affair of status %s, waiting for its acceptance: %s, reads %s', (status, waitCheck, text) => {
  expect(statusBadge(status, waitCheck)?.text).toBe(text)
})

test('A status that the server sends as text counts as its number', () => {
  // The flag is compared strictly with a number, so `statusBadge` converts the text first; without
  // that this would read 进行中.
  expect(statusBadge('2' as never, true)?.text).toBe('待验收')
  expect(statusBadge('8' as never)?.text).toBe('已完成')
})

test('Urgency 0 is the ordinary one, an absent urgency none', () => {
  expect([0, 1, 2, 3, undefined, null].map((grade) => urgencyBadge(grade)?.text)).toEqual([
    '普通',
    '紧急',
    '非常紧急',
    undefined,
    undefined,
    undefined,
  ])
})

// Names of up to two characters stay whole; of longer ones the second and third remain, so a
// fourth is cut off.
test.each([
  ['王', '王'],
  ['李雷', '李雷'],
  ['王建国', '建国'],
  ['欧阳明月', '阳明'],
  ['', ''],
])('%s without a picture shows as %s', (name, text) => {
  expect(avatarText(name)).toBe(text)
})

test.each([
  ['the number of the row before all else', { no: true, name: 'Name', value2text: () => 'x' }, 3],
  [
    'what the formatter makes of value and row',
    { name: 'Kind', value2text: (kind: number, row: any) => row.Name + kind },
    'A0',
  ],
  ['the value, also a 0', { name: 'Kind' }, 0],
  ['`field` before `name`, along a path', { name: 'Name', field: 'Area.Name' }, 'North'],
  ['nothing where the path leads nowhere', { name: 'Missing.Name' }, undefined],
])('A cell shows %s', (_, column, text) => {
  // The row's index is 2, which the numbering column shows as 3.
  expect(cellText({ text: '', ...column }, { Name: 'A', Kind: 0, Area: { Name: 'North' } }, 2)).toBe(text)
})

test('What has no value is no fact, a 0 is one, and a tag is a fact like any other', () => {
  const facts = {
    无: undefined,
    空: ' ',
    否: false,
    没有人: { text: null, strong: true },
    数: 0,
    状态: { text: '已延迟', tone: 'warning' },
  }
  // The label is added to the fact's own fields, so a tag keeps its tone.
  expect(knownFacts(facts)).toEqual([
    { label: '数', text: 0 },
    { label: '状态', text: '已延迟', tone: 'warning' },
  ])
})
