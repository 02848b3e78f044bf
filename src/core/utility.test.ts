/*
 * Pins down the text, number, date and record helpers, mostly by tables of input and expected
 * result. The clock is faked where the result depends on the present, and the page stack is filled
 * by hand for the title-bar helper.
 */
import { reactive } from 'vue'
import { afterEach, expect, it, vi } from 'vitest'
import { pageStack, topPage } from '@/platform/pageStack'
import { utility } from './utility'

afterEach(() => void vi.useRealTimers())

// The unit limits are exclusive: 1000 keeps no unit, while 1000.5 becomes 0.10 of 万. Hours are
// floored before they are split, so 49.5 gives 49, which is 2 days and 1 hour.
it.each<[keyof typeof utility, unknown[], unknown]>([
  ['trim', [' a '], 'a'],
  ['trim', ['a-b-c', '-'], 'ab-c'],
  ['trim', [undefined], ''],
  ['trimDate', ['2024-03-05 00:00:00'], '2024-03-05'],
  ['trimDate', ['2024-03-05 14:30:00'], '2024-03-05 14:30'],
  ['trimDate', [null], ''],
  ['toUnitAndAmount', [1000], { Unit: '', Amount: '1000.00' }],
  ['toUnitAndAmount', [1000.5], { Unit: '万', Amount: '0.10' }],
  ['toUnitAndAmount', [10000000], { Unit: '万', Amount: '1000.00' }],
  ['toUnitAndAmount', [20000000], { Unit: '亿', Amount: '0.20' }],
  ['amountFormat', [1234567], '1,234,567'],
  ['amountFormat', ['-123456'], '-123,456'],
  ['amountFormat', ['12345.67'], '12345.67'],
  ['getLastTwo', ['王小明'], '小明'],
  ['getPreTwo', ['王小明'], '王小'],
  ['joinArray2Str', [['a', 'b']], 'a,b'],
  ['joinArray2Str', [], ''],
  ['getHourStr', [undefined], ''],
  ['getHourStr', [0], '1小时内'],
  ['getHourStr', ['5.7'], '5小时'],
  ['getHourStr', [24], '1天0小时'],
  ['getHourStr', [49.5], '2天1小时'],
  ['getWeekDay', [new Date(2024, 2, 3)], '星期日'],
  ['formatTime', [65.9], '01:05'],
  ['formatTime', [6005], '100:05'],
])('%s of %j', (name, args, result) => {
  expect((utility[name] as (...args: unknown[]) => unknown)(...args)).toEqual(result)
})

// 10.05 becomes the digits 1005, spelled 壹拾零元零角伍分; the replacement steps then shorten that to
// 拾元零伍分. Signs and more than 16 whole digits don't match the pattern and give an empty text.
it.each([
  [12345.67, '壹万贰千叁百肆拾伍元陆角柒分'],
  [1000000.01, '壹百万元零壹分'],
  [10.05, '拾元零伍分'],
  [110, '壹百拾元整'],
  [100000, '拾万元整'],
  [110000000, '壹亿壹千万元整'],
  [100000000, '壹亿元整'],
  [0.5, '伍角'],
  ['1.234', '壹元贰角叁分'],
  [0, '零元整'],
  ['0.00', '零元整'],
  ['', ''],
  ['-5', ''],
  ['12345678901234567', ''],
])('spells the amount %s', (amount, text) => {
  expect(utility.amountStr(amount)).toBe(text)
})

it.each([
  [-60, '刚刚'],
  [4.9, '刚刚'],
  [5, '5分钟前'],
  [60, '1小时前'],
  [1439, '23小时前'],
  [1440, '1天前'],
  [30 * 1440, '2024-03-05'],
])('tells how long %d minutes are', (minutes, text) => {
  // The clock stands the given minutes after the parsed date. At -60 the date lies in the future,
  // which still counts as just now; 30 days is the first distance to show the day itself.
  vi.useFakeTimers({ now: new Date(2024, 2, 5, 14, 7, 9).getTime() + minutes * 60_000 })
  expect(utility.parseNearDateStr('2024-03-05 14:07:09')).toBe(text)
})

it('gives back a text that is no date', () => {
  expect(utility.parseNearDateStr('待定')).toBe('待定')
})

it('copies data at every depth and nothing else', () => {
  const record = reactive({
    a: { list: [{ b: 1 }, null] },
    text: '',
    no: false,
    run() {},
    at: new Date(),
    gone: undefined,
  })
  const copy = utility.clone(record)
  record.a.list.push({ b: 2 })
  // The strict comparison also fails on a key that holds undefined, so `run`, `at` and `gone` have
  // to be absent. The entry pushed after copying must not show up either.
  expect(copy).toStrictEqual({ a: { list: [{ b: 1 }, null] }, text: '', no: false })
})

it('reads and writes fields by path', () => {
  const record: Record<string, unknown> = { Industry: null, Area: { Id: 3 }, Count: 0 }
  expect(utility.getObjValue(record, 'Area.Id')).toBe(3)
  // An empty value on the way ends the walk and is itself the result, so null and 0 stay distinct
  // from undefined.
  expect(utility.getObjValue(record, 'Industry.Id')).toBeNull()
  expect(utility.getObjValue(record, 'Count.Id')).toBe(0)
  expect(utility.getObjValue(record, 'constructor.constructor')).toBeUndefined()

  utility.setObjValue(record, 'Area.Id', 4)
  // Without `create` a missing holder means that nothing is written.
  utility.setObjValue(record, 'Location.Lng', 1)
  expect(record).toEqual({ Industry: null, Area: { Id: 4 }, Count: 0 })
  utility.setObjValue(record, 'Location.Lng', 1, true)
  expect(record.Location).toEqual({ Lng: 1 })
  // Written through, this would put `Lng` on the prototype of every object, which a fresh `{}`
  // reveals.
  utility.setObjValue(record, '__proto__.Lng', 1, true)
  expect(({} as Record<string, unknown>).Lng).toBeUndefined()
})

it('hides the first title-bar button of this page only', () => {
  const buttons = [{ text: '修改' }, { text: '删除' }]
  pageStack.pages = [{ buttons } as never]
  utility.hideTitleNViewButton()
  expect(topPage.value?.buttons).toEqual([{ text: '修改', hidden: true }, { text: '删除' }])
  // the route's own row serves the next page at this address
  expect(buttons[0]).toEqual({ text: '修改' })
})
