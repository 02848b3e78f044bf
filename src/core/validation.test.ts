/*
 * Checks the single value tests, the rule check built on them, and the record check built on that.
 * The tables pair inputs with outcomes, so a new case is one more row. Messages are compared
 * literally, so rewording a default in the module breaks rows here.
 */
import { expect, it } from 'vitest'
import { validation, type Rule } from './validation'

const { check, checkObject, isDate, isDatetime, isEmail, isEmpty, isNumber, isPhone, isTelNo } = validation

it.each<[string, (value: any) => boolean, unknown[], unknown[]]>([
  ['empty', isEmpty, [undefined, null, '', ' \n', []], [0, false, 'a', [0]]],
  [
    'a mobile number',
    isPhone,
    ['13800138000', '14500000000', '17800000000'],
    ['14400000000', '17400000000', '1380013'],
  ],
  ['a telephone number', isTelNo, ['010-12345678', '0512-1234567-001', '13800138000'], ['01012345678', '010-123456']],
  ['a mail address', isEmail, ['a.b-c@d-e.com.cn', 'a_1@b.io'], ['a@b', '@b.com', 'a b@c.com', 'a@b.c']],
  ['a date', isDate, ['2024-02-31'], ['2024-2-3', '2024-13-01', '2024-01-00', '2024-01-32']],
  [
    'a date and time',
    isDatetime,
    ['2024-02-03 23:59:59'],
    ['2024-02-03 24:00:00', '2024-02-03', '2024-02-03 10:00', '2024-02-03  10:00:00'],
  ],
  ['a number', isNumber, [0, ' 1.5 ', '-2'], ['', ' ', '1a', null]],
  ['a number from 1 to 3', (value) => isNumber(value, 1, 3), [1, '3'], [0.9, '3.1']],
])('knows %s', (_, test, good, bad) => {
  // The arrow hands on the value alone. `filter` also passes the index and the array, which
  // `isNumber` would take for `min` and `max`.
  expect(good.filter((value) => !test(value))).toEqual([])
  expect(bad.filter(test)).toEqual([])
})

// Several rows pin an order or an exception: 'ab' breaks both `minlength` and `phone`, and the
// length is reported because it is tried first; 12345 has no length, so `maxlength: 3` lets it
// pass; 1 and '1' differ under `equalTo`, which compares strictly; an own `check` runs even for an
// empty value.
it.each<[unknown, Rule, string]>([
  ['', {}, '此处不能为空，请填写信息'],
  ['', { requiredMsg: '请填写' }, '请填写'],
  ['', { ignoreEmpty: true, phone: true }, ''],
  ['ab', { minlength: 3, phone: true }, '最小输入3个字符'],
  ['abcd', { maxlength: 3 }, '最大输入3个字符'],
  [12345, { maxlength: 3 }, ''],
  [1, { equalTo: { val: () => '1' } }, '重复输入错误'],
  ['1', { telno: true, telnoMsg: '固定电话格式错误' }, '固定电话格式错误'],
  ['13800138000', { phoneOrTel: true }, ''],
  [11, { number: true, max: 10 }, '请填写正确的数字'],
  ['', { check: () => true }, ''],
  ['a', { check: () => false, requiredMsg: '请选择' }, '请选择'],
])('checks %j against %j', (value, rule, message) => {
  expect(check(value, rule)).toBe(message)
})

// An `Id` of 0 counts as filled in, while a null `Industry` on the way to `Industry.Id` counts as
// empty instead of failing. With both fields missing, the order of the rules decides which message
// comes back.
it('reports the first rule that a record breaks', () => {
  const name = { prop: 'Name', requiredMsg: '请输入名称' }
  const industry = { prop: 'Industry.Id', requiredMsg: '请选择行业' }
  // An own test may throw instead of returning false; `checkObject` then reports the error's
  // message.
  const refuse = () => {
    throw new Error('已过期')
  }
  expect(checkObject({ Name: 'a', Industry: { Id: 0 } }, [name, industry])).toBeNull()
  expect(checkObject({ Name: 'a', Industry: null }, [name, industry])).toBe('请选择行业')
  expect(checkObject({ Industry: null }, [name, industry])).toBe('请输入名称')
  expect(checkObject({ Name: 'a' }, [name, { prop: 'Date', check: refuse }])).toBe('已过期')
})
