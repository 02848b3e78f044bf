export const DAY = 24 * 60 * 60 * 1000

/**
 * Writes a date after a pattern of y, M, d, h (0 to 23), m, s, q (quarter) and S (milliseconds). Only the first run of
 * each letter is filled; there is no H.
 */
export function formatDate(date: Date, pattern: string) {
  const month = date.getMonth()
  const fields = {
    M: month + 1,
    d: date.getDate(),
    h: date.getHours(),
    m: date.getMinutes(),
    s: date.getSeconds(),
    q: Math.floor(month / 3) + 1,
  }
  let text = pattern.replace(/y+/, (run) => `${date.getFullYear()}`.slice(-run.length))
  for (const [letter, value] of Object.entries(fields)) {
    text = text.replace(new RegExp(`${letter}+`), (run) => `${value}`.padStart(run.length > 1 ? 2 : 1, '0'))
  }
  return text.replace('S', `${date.getMilliseconds()}`)
}

/** A date with its weekday, as the ways into the applications show today's. Here a Sunday is a "星期天". */
export const longDate = (date: Date) => `${formatDate(date, 'yyyy年MM月dd日')} 星期${'天一二三四五六'[date.getDay()]}`

/** The week of the year. Week 1 is that of the first Thursday; a week ends as its Saturday begins. */
function weekNumber(date: Date) {
  const newYear = new Date(date.getFullYear(), 0, 1)
  const firstThursday = new Date(date.getFullYear(), 0, 1 + ((11 - newYear.getDay()) % 7))
  const days = (date.getTime() - firstThursday.getTime()) / DAY
  return Math.ceil((days - 2) / 7) + 1
}

/** The value at a path such as `Persons[0].Name`; nothing where the path leads nowhere. */
export const valueAt = (data: unknown, path: string): unknown =>
  (path.match(/[^.[\]]+/g) ?? [path]).reduce((value: any, name) => value?.[name], data)

/** Fills placeholders: `{0}`, `{1}` with the arguments, or `{Person.Name}` from a single record or list. */
export function fillText(text: string, ...args: unknown[]) {
  const [data] = args
  if (args.length === 1 && typeof data === 'object') {
    return text.replace(/\{([^}]*)\}/g, (_, path) => `${valueAt(data, path) ?? ''}`)
  }
  return text.replace(/\{(\d+)\}/g, (placeholder, place) =>
    args[place] === undefined ? placeholder : `${args[place]}`,
  )
}

declare global {
  interface Date {
    Format(pattern: string): string
    getWeekNumber(): number
  }
  interface String {
    Format(...args: unknown[]): string
  }
}

const extend = (prototype: object, name: string, value: (this: any, ...args: any[]) => unknown) =>
  Object.defineProperty(prototype, name, { value, configurable: true })

extend(Date.prototype, 'Format', function (pattern) {
  return formatDate(this, pattern)
})
extend(Date.prototype, 'getWeekNumber', function () {
  return weekNumber(this)
})
extend(String.prototype, 'Format', function (...args) {
  return fillText(this, ...args)
})
