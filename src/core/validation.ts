import { fillText, valueAt } from './format'

interface Tests {
  minlength?: number
  maxlength?: number
  equalTo?: { val(): unknown }
  email?: boolean
  phone?: boolean
  telno?: boolean
  phoneOrTel?: boolean
  datetime?: boolean
  date?: boolean
  /** With `min` and `max` as its bounds. */
  number?: boolean
}

/** What a value must be, and what to say when it is not. */
export interface Rule extends Tests, Partial<Record<`${keyof Tests | 'required'}Msg`, string>> {
  /** An own test, in place of all others. */
  check?: () => unknown
  /** An empty value passes. */
  ignoreEmpty?: boolean
  min?: number | null
  max?: number | null
}

interface FieldRule extends Rule {
  /** The field's name, or the path to it. */
  prop: string
}

const matches = (pattern: RegExp) => (value: unknown) => pattern.test(`${value}`)

const isPhone = matches(/^1([3589]\d|4[5-9]|6[2567]|7[0-35-8])\d{8}$/)
/** Any number that a mobile phone can have; `isPhone` knows only those of its time. */
export const isMobile = matches(/^1[3-9]\d{9}$/)
const isLandline = matches(/^0\d{2,3}-\d{7,8}(-\d{3,})?$/)
const isTelNo = (value: unknown) => isLandline(value) || isPhone(value)
const isEmail = matches(/^(\w-*\.*)+@(\w-?)+(\.\w{2,})+$/)
const isDate = matches(/^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/)
const isTime = matches(/^ ([01]\d|2[0-3]):[0-5]\d:[0-5]\d$/)
const isDatetime = (value: unknown) => isDate(`${value}`.slice(0, 10)) && isTime(`${value}`.slice(10))

const isEmpty = (value: unknown) =>
  value === undefined ||
  value === null ||
  (typeof value === 'string' && !value.trim()) ||
  (Array.isArray(value) && !value.length)

function isNumber(value: unknown, min?: number | null, max?: number | null) {
  const number = isEmpty(value) ? NaN : Number(value)
  return Number.isFinite(number) && number >= (min ?? -Infinity) && number <= (max ?? Infinity)
}

/** A value without a length is neither too short nor too long. */
const lengthOf = (value: unknown) => (value as { length?: number }).length ?? NaN

/** In the order in which they are tried. */
const tests: [name: keyof Tests, fails: (value: unknown, rule: Rule) => boolean, message: string][] = [
  ['minlength', (value, rule) => lengthOf(value) < rule.minlength!, '最小输入{0}个字符'],
  ['maxlength', (value, rule) => lengthOf(value) > rule.maxlength!, '最大输入{0}个字符'],
  ['equalTo', (value, rule) => value !== rule.equalTo!.val(), '重复输入错误'],
  ['email', (value) => !isEmail(value), '请填写正确的邮箱'],
  ['phone', (value) => !isPhone(value), '请填写正确的手机'],
  ['telno', (value) => !isTelNo(value), '请填写正确的电话号码'],
  ['phoneOrTel', (value) => !isTelNo(value), '请填写正确的电话'],
  ['datetime', (value) => !isDatetime(value), '请填写正确的时间'],
  ['date', (value) => !isDate(value), '请填写正确的日期'],
  ['number', (value, rule) => !isNumber(value, rule.min, rule.max), '请填写正确的数字'],
]

/** What is wrong with a value; an empty text when nothing is. */
function check(value: unknown, rule: Rule) {
  if (rule.check) return rule.check() ? '' : (rule.requiredMsg ?? '')
  if (isEmpty(value)) return rule.ignoreEmpty ? '' : (rule.requiredMsg ?? '此处不能为空，请填写信息')
  for (const [name, fails, message] of tests) {
    if (rule[name] && fails(value, rule)) return rule[`${name}Msg`] ?? fillText(message, rule[name])
  }
  return ''
}

/** The message of the first rule that a record breaks, or null. */
function checkObject(record: object, rules: FieldRule[]) {
  for (const rule of rules) {
    try {
      const message = check(valueAt(record, rule.prop), rule)
      if (message) return message
    } catch (error) {
      // a rule's own test may also object by throwing
      return (error as Error).message
    }
  }
  return null
}

export const validation = {
  checkObject,
  check,
  isEmpty,
  isEmail,
  isPhone,
  isTelNo,
  isDatetime,
  isDate,
  isNumber,
}
