import { fillText, formatDate } from '@/core/format'
import type { DateQuestion, PickedDate } from '@/platform/dialogs'

/** How each kind of question writes its answer. The parts of the text are its wheels, in their order. */
const results = {
  minute: '{year}-{month}-{day} {hour}:{minute}',
  day: '{year}-{month}-{day}',
  month: '{year}-{month}',
  time: '{hour}:{minute}',
  year: '{year}',
  quarter: '{year}年{quarter}季度',
}

type DatePart = 'year' | 'month' | 'day' | 'hour' | 'minute' | 'quarter'
type DateParts = { [part in DatePart]: number }

/** Reads a date, with or without a time, or a time alone. What is neither, such as an empty text, is now. */
export function readDate(text?: string | null): DateParts {
  const given = text && /^(\d{4}|\d+:)/.test(text) ? text : formatDate(new Date(), 'yyyy-MM-dd hh:mm')
  const numbers = given.match(/\d+/g)!.map(Number)
  if (/^\d+:/.test(given)) numbers.unshift(2020, 1, 1)
  const [year = 0, month = 1, day = 1, hour = 0, minute = 0] = numbers
  return { year, month, day, hour, minute, quarter: Math.ceil(month / 3) }
}

/** The first and the last entry of each wheel, as the date stands. */
const ranges: { [part in DatePart]: (question: DateQuestion, date: DateParts) => [number, number] } = {
  year: ({ startYear = 1900, endYear = 2050 }) => [startYear, endYear],
  // the given months begin the first year and end the last
  month: ({ startYear, startMonth = 1, endYear, endMonth = 12 }, { year }) => [
    year === startYear ? startMonth : 1,
    year === endYear ? endMonth : 12,
  ],
  day: (_, { year, month }) => [1, new Date(year, month, 0).getDate()],
  hour: () => [0, 23],
  minute: () => [0, 59],
  quarter: () => [1, 4],
}

/**
 * The wheels of a question. Where the date has what a wheel has not, such as the 31st of a shorter month, the wheel's
 * first entry is the chosen one.
 */
export function wheelsAt(question: DateQuestion, date: DateParts) {
  const at = { ...date }
  const parts = results[question.type ?? 'day'].match(/\w+/g) as DatePart[]
  return parts.map((part) => {
    const [first, last] = ranges[part](question, at)
    if (at[part] < first || at[part] > last) at[part] = first
    return { part, first, last, chosen: at[part] }
  })
}

export function answerAt(question: DateQuestion, date: DateParts): PickedDate {
  const isNumber = (part: DatePart) => part === 'year' || part === 'quarter'
  const picked = wheelsAt(question, date).map(({ part, chosen }) => [
    part,
    isNumber(part) ? chosen : `${chosen}`.padStart(2, '0'),
  ])
  const parts = Object.fromEntries(picked)
  return { ...parts, result: fillText(results[question.type ?? 'day'], parts) }
}
