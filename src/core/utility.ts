import { topPage } from '@/platform/pageStack'
import { validation } from './validation'

/** A text of a server's record, where a field may be missing. */
type Text = string | null | undefined

/** A name with a dot inside is a path through records. */
const namesOf = (path: string) => (path.indexOf('.') > 0 ? path.split('.') : [path])

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null

const UNITS = '千百拾万千百拾亿千百拾万千百拾元角分'

/** From digits each with its unit to the way that an amount is written, step by step. */
const AMOUNT_STEPS: [RegExp, string][] = [
  [/零[千百拾角]/g, '零'],
  [/零+/g, '零'],
  [/零([万亿元])/g, '$1'],
  [/亿万/g, '亿'],
  [/壹拾/g, '拾'],
  [/^元零?|零分/g, ''],
  [/元$/, '元整'],
  [/^分$/, '零元整'],
]

/** The data in a value; nothing for functions, dates and the like. */
function copyData(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(copyData).filter((entry) => entry !== undefined)
  if (Object.prototype.toString.call(value) === '[object Object]') {
    const fields = Object.entries(value as object).map(([name, field]) => [name, copyData(field)])
    return Object.fromEntries(fields.filter(([, field]) => field !== undefined))
  }
  return value === null || ['string', 'number', 'boolean'].includes(typeof value) ? value : undefined
}

export const utility = {
  /** Cuts white space from both ends, or the first occurrence of a pattern. */
  trim: (text: Text, pattern?: string | RegExp) => (pattern ? text?.replace(pattern, '') : text?.trim()) ?? '',

  /** A date-time down to its minutes, or to its day when the time is midnight. */
  trimDate: (text: Text) => utility.dateMinutes(text).replace(' 00:00', ''),

  dateMinutes: (text: Text) => text?.slice(0, 16) ?? '',

  toUnitAndAmount(amount: number) {
    if (amount > 1e7) return { Unit: '亿', Amount: (amount / 1e8).toFixed(2) }
    if (amount > 1e3) return { Unit: '万', Amount: (amount / 1e4).toFixed(2) }
    return { Unit: '', Amount: amount.toFixed(2) }
  },

  /** Sets whole numbers apart in thousands. A text with decimals stays as it is. */
  amountFormat(amount: number | string) {
    const text = `${amount}`
    return text.includes('.') ? amount.toLocaleString() : text.replace(/\B(?=(\d{3})+$)/g, ',')
  },

  getLastTwo: (text: Text) => text?.slice(-2) ?? '',

  getPreTwo: (text: Text) => text?.slice(0, 2) ?? '',

  joinArray2Str: (list?: unknown[] | null) => list?.join(',') ?? '',

  /** An amount in capital numerals, its fraction cut to two places. */
  amountStr(amount: number | string | null | undefined) {
    const [, whole = '', fraction = ''] = /^(\d{0,16})(?:\.(\d*))?$/.exec(`${amount}`) ?? []
    if (!whole && !fraction) return ''
    const digits = whole + `${fraction}00`.slice(0, 2)
    const units = UNITS.slice(-digits.length)
    const spelled = [...digits].map((digit, place) => '零壹贰叁肆伍陆柒捌玖'[+digit]! + units[place])
    return AMOUNT_STEPS.reduce((text, [pattern, replacement]) => text.replace(pattern, replacement), spelled.join(''))
  },

  /** How long ago a date-time of the servers was; its day after a month. */
  parseNearDateStr(text: string) {
    const minutes = Math.floor((Date.now() - new Date(text.replaceAll('-', '/')).getTime()) / 60_000)
    const hours = Math.floor(minutes / 60)
    const days = Math.floor(hours / 24)
    if (minutes < 5) return '刚刚'
    if (minutes < 60) return `${minutes}分钟前`
    if (hours < 24) return `${hours}小时前`
    if (days < 30) return `${days}天前`
    return text.slice(0, 10)
  },

  getHourStr(duration: number | string | null | undefined) {
    if (validation.isEmpty(duration)) return ''
    const hours = Math.floor(Number(duration))
    if (hours < 1) return '1小时内'
    if (hours < 24) return `${hours}小时`
    return `${Math.floor(hours / 24)}天${hours % 24}小时`
  },

  isPhone: validation.isPhone,

  getWeekDay: (date: Date) => `星期${'日一二三四五六'[date.getDay()]}`,

  /** Seconds as minutes and seconds. */
  formatTime: (seconds: number) =>
    [seconds / 60, seconds % 60].map((part) => `${Math.floor(part)}`.padStart(2, '0')).join(':'),

  /** A deep copy of a record's data, without its functions and other objects. */
  clone: <T>(value: T) => copyData(value) as T,

  /** Hides the first button in the title bar of the page on top. */
  hideTitleNViewButton() {
    const page = topPage.value
    if (page) page.buttons = page.buttons.map((button, place) => (place ? button : { ...button, hidden: true }))
  },

  /** The value at a path such as `Industry.Id`, or the empty value on the way there. */
  getObjValue: <T = unknown>(record: object | null | undefined, path: string) =>
    namesOf(path).reduce((value: any, name) => {
      const member = value && value[name]
      // no data, but what all records share
      return typeof member === 'function' ? undefined : member
    }, record) as T,

  /** Writes a value at a path; `create` makes the records that are missing on the way. */
  setObjValue(record: object, path: string, value: unknown, create = false) {
    const names = namesOf(path)
    // leads out of the record, to what all records share
    if (names.includes('__proto__')) return
    const last = names.pop()!
    let holder: unknown = record
    for (const name of names) {
      if (!isRecord(holder)) return
      if (create) holder[name] ||= {}
      holder = holder[name]
    }
    if (isRecord(holder)) holder[last] = value
  },
}
