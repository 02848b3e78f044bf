import type { Paging } from '@/components/lists/usePagedList'
import { refuse, type Params } from './api'
import type { Group } from './organisation'

/** An id as the real servers make them, the same at every start. */
export const idOf = (kind: string, number: number) => '000000000000000GW41E' + digits(hash(kind)) + digits(number)

const digits = (number: number) => number.toString(36).toUpperCase().padStart(6, '0').slice(-6)

function hash(text: string) {
  let value = 0x811c9dc5
  for (const letter of text) value = Math.imul(value ^ letter.codePointAt(0)!, 0x01000193)
  return value >>> 0
}

/** Chance that falls the same way at every start. */
export function dice(seed: string) {
  let state = hash(seed)
  function roll() {
    state = (state + 0x6d2b79f5) | 0
    let mixed = Math.imul(state ^ (state >>> 15), state | 1)
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61)
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  return {
    /** A whole number, both ends included. */
    number: (low: number, high: number) => low + Math.floor(roll() * (high - low + 1)),
    pick: <T>(list: readonly T[]): T => list[Math.floor(roll() * list.length)]!,
    /** True in that share of the cases. */
    likely: (share: number) => roll() < share,
  }
}

/** What each group has one of, made when it is first asked for. */
export function perGroup<Made>(make: (group: Group) => Made) {
  const made = new Map<Group, Made>()
  return (group: Group) => {
    if (!made.has(group)) made.set(group, make(group))
    return made.get(group)!
  }
}

/**
 * Records of one kind. Each group has its own; they begin with the sample rows that `seed` gives, and an id that
 * another group has is refused like one that nobody has. `kind` tells the ids of tables apart that share a key.
 */
export function table<Key extends string, Fields extends object>(
  key: Key,
  seed: (group: Group) => Fields[],
  kind: string = key,
) {
  type Row = Fields & Record<Key, string>

  function create(group: Group) {
    let made = 0
    const newId = () => ({ [key]: idOf(kind + group.GroupId, ++made) }) as Record<Key, string>
    const rows = {
      /** The newest first. */
      all: seed(group).map((fields): Row => ({ ...newId(), ...fields })),
      find: (id?: string) => rows.all.find((row) => row[key] === id),
      get(id?: string) {
        const row = rows.find(id)
        if (!row) throw refuse('记录不存在，或不属于当前群组！')
        return row
      },
      add(fields: Omit<Row, Key>) {
        const row = { ...fields, ...newId() } as Row
        rows.all.unshift(row)
        return row
      },
      remove(id?: string) {
        const row = rows.get(id)
        rows.all.splice(rows.all.indexOf(row), 1)
        return row
      },
    }
    return rows
  }

  return perGroup(create)
}

interface Page<Row> extends Required<Paging<Row>> {
  PagingIndex: number
}

/** The page of a list that `PageIndex` and `PageSize` ask for, with each row as `show` gives it. */
export function paged<T>(list: T[], params: Params): Page<T>
export function paged<T, Shown>(list: T[], params: Params, show: (row: T) => Shown): Page<Shown>
export function paged<T>(
  list: T[],
  { PageIndex, PageSize }: Params,
  show: (row: T) => unknown = (row) => row,
): Page<unknown> {
  const index = Math.max(1, Math.trunc(Number(PageIndex)) || 1)
  const size = Math.max(1, Math.trunc(Number(PageSize)) || 20)
  return {
    PagingData: list.slice((index - 1) * size, index * size).map((row) => show(row)),
    PagingIndex: index,
    TotalPagingCount: Math.ceil(list.length / size),
    TotalRecordCount: list.length,
  }
}

/** Whether one of the texts contains what was searched for; an empty search finds everything. */
export const contains = (search: string | undefined, ...texts: (string | undefined)[]) =>
  !search || texts.some((text) => text?.includes(search))

/** Whether a record's day, or some of its days, lie in the period that a list is narrowed to. */
export const inPeriod = (
  { StartDate, EndDate }: { StartDate?: string | null; EndDate?: string | null },
  start: string,
  end = start,
) =>
  (!StartDate || end.slice(0, 10) >= StartDate.slice(0, 10)) && (!EndDate || start.slice(0, 10) <= EndDate.slice(0, 10))

/** For lists of records, which have the newest first. */
export const newestFirst = (one: { CreateDate: string }, other: { CreateDate: string }) =>
  other.CreateDate.localeCompare(one.CreateDate)

/** Of records with that key, the first made first, which their ids tell. */
export const asMade =
  <Key extends string>(key: Key) =>
  (one: Record<Key, string>, other: Record<Key, string>) =>
    one[key] < other[key] ? -1 : 1

/** How people name a record: by letters, its day and its place among those of the day. */
export const numberOf = (letters: string, date: string, place: number) =>
  `${letters}${date.slice(0, 10).replaceAll('-', '')}${`${place}`.padStart(3, '0')}`

/** The next such name of today. Others may have been deleted, so it is counted on from the last one. */
export function nextNumber<Key extends string>(letters: string, records: Record<Key, string>[], key: Key) {
  const date = dateTime()
  const today = numberOf(letters, date, 0).slice(0, -3)
  const places = records.flatMap(({ [key]: name }) => (name.startsWith(today) ? Number(name.slice(today.length)) : []))
  return numberOf(letters, date, Math.max(0, ...places) + 1)
}

/** A date and time as the servers write it. */
export const dateTime = (date = new Date()) =>
  new Date(date.getTime() - date.getTimezoneOffset() * 60_000).toISOString().slice(0, 19).replace('T', ' ')

/** A date and time that a form sends to the minute; empty where there is none. */
export const toSeconds = (date?: string | null) => (date ? date.padEnd(19, ':00') : '')

export const periodToSeconds = (period?: { StartDate?: string | null; EndDate?: string | null } | null) => ({
  StartDate: toSeconds(period?.StartDate),
  EndDate: toSeconds(period?.EndDate),
})

/** Midnight, or the given time, so many days from today: sample records stay current. */
export const inDays = (days: number, time = '00:00:00') =>
  `${dateTime(new Date(Date.now() + days * 86_400_000)).slice(0, 10)} ${time}`
