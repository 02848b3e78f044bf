/*
 * Checks what `makeFormatter` makes of a setting, be it the text of a function, a record of
 * values, a date pattern or a template. The first table expects a result for each setting, the
 * test after it follows a row that changes, and the last table holds texts that must leave value
 * and row alone.
 */
import { expect, it, vi } from 'vitest'
import { computed, reactive } from 'vue'
import { makeFormatter, plainText } from './formatter'

const row = {
  Limit: 50,
  Name: '甲醇',
  Type: { Name: '危险品' },
  Labels: [{ Name: '易燃' }, { Name: '有毒' }, { Name: '' }],
}

// Operators keep their usual precedence: with 4, `2 + v * 3 % 5 - -1` is 2 + (12 % 5) + 1 = 5. A
// member missing from the row reads as undefined, but going on from there gives the value itself
// back.
it.each([
  ["function (v, row) { return v > row.Limit ? v + ' 超标' : v }", 60, '60 超标'],
  ["function (v, row) { return v > row.Limit ? v + ' 超标' : v }", 3, 3],
  ["function format(v) { if (v === null || v == '') return '无'; else if (!v) { return '零' } return v }", null, '无'],
  [
    "function (v, row) { var names = row.Labels.filter(function (x) { return x.Name }).map(x => x.Name), n = names.length\n return names.join('、') + '(' + n + ')' }",
    '',
    '易燃、有毒(2)',
  ],
  ["(v, row) => row['Type'].Name.slice(0, 2) + row.Labels[0].Name.length", '', '危险2'],
  ['v => 2 + v * 3 % 5 - -1', 4, 5],
  ["v => v.split('-').join('/').replace('2024', '\\u4eca年')", '2024-05', '今年/05'],
  ['v => v && v.Id !== undefined || "没有"', { Id: 0 }, true],
  ['function (v) { // 未填\n return v ? v.toString() + "℃" : "-" }', 25, '25℃'],
  // a record without the member, and one that leads nowhere
  ["(v, row) => row.Missing + ''", 1, 'undefined'],
  ['(v, row) => row.Missing.Name', 1, 1],
  [{ values: { 1: '正常', 2: '停用' } }, 2, '停用'],
  [{ values: { 1: '正常' } }, 'constructor', 'constructor'],
  [{ date: 'yyyy年M月d日' }, '2024-05-06 08:00:00', '2024年5月6日'],
  [{ date: 'yyyy' }, '不详', '不详'],
  [{ date: 'YYYY/MM/DD HH:mm' }, '2024-02-03 08:30:00', '2024/02/03 08:30'],
  [{ template: '{Name}（{Type.Name}）' }, 1, '甲醇（危险品）'],
])('%j of %j reads %j', (setting, value, text) => {
  // Compared strictly, so a 3 that passes through must stay a number.
  expect(makeFormatter(setting)!(value, row)).toBe(text)
})

it('reads anew once a record has what it lacked', () => {
  const row = reactive<Record<string, unknown>>({ Name: '循环水泵' })
  const text = computed(() => makeFormatter("(v, row) => row.Note ? v + '（' + row.Note + '）' : v")!(row.Name, row))
  // This first read makes the computed value depend on `Note`, though the row has none yet;
  // otherwise the assignment below would change nothing.
  expect(text.value).toBe('循环水泵')
  row.Note = '待修'
  expect(text.value).toBe('循环水泵（待修）')
})

vi.spyOn(console, 'warn').mockImplementation(() => {})
/**
 * Three nested maps over this would take 1000 × 1000 × 1000 calls.
 */
const many = Array.from({ length: 1000 }, () => 1)

it.each([
  'v => window.location.href',
  'v => v.constructor.constructor("return globalThis")()',
  'v => v["constructor"]["constructor"]("return globalThis")().location',
  'v => [].map.constructor("return 1")()',
  'v => v.map',
  'v => ({}).toString()',
  'function (v) { while (true) {} }',
  'function (v, row) { row.Name = "x"; return row }',
  'function (v) { throw v }',
  'v => v.map(a => v.map(b => v.map(c => c)))',
  'v => ' + '('.repeat(100_000),
  'v => v )',
  'alert(1)',
  '',
])('leaves the value as it is for %.60s', (text) => {
  const value = text.includes('v.map(') ? many : '浓度'
  const shown = makeFormatter(text)?.(value, row) ?? value
  // The list has to come back as the same array, since members are compared by identity.
  expect([value, plainText(value), '']).toContain(shown)
  expect(row.Name).toBe('甲醇')
})
