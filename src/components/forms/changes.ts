import { toRaw } from 'vue'
import { isRecord } from '@/core/records'
import { markOf, markRow, removedFrom, type RowMark } from '@/core/removals'

/** Where a value stands: a ref, or what reads and writes like one. */
interface Holder {
  value: unknown
}

/** A file of a record, as far as it matters here. */
interface SentFile {
  FileId?: string
  FileName?: string
  IsNew?: boolean
}

/** A value that was changed, and its place below a holder. */
export type Change = [place: string[], value: unknown]

/** What differs between two copies of a holder. A list counts as one value. */
export function changesBetween(before: unknown, now: unknown, place: string[] = []): Change[] {
  if (!isRecord(before) || !isRecord(now)) return isSame(before, now) ? [] : [[place, now]]
  const names = Object.keys({ ...before, ...now })
  return names.flatMap((name) => changesBetween(before[name], now[name], [...place, name]))
}

export const isSame = (one: unknown, other: unknown) => toText(one ?? null) === toText(other ?? null)

/** Makes changes where they are not made already. */
export function putChanges(holder: Holder, changes: Change[]) {
  for (const [place, value] of changes) {
    const names = [...place]
    const last = names.pop()!
    let record = holder as unknown as Record<string, unknown>
    for (const name of names) {
      if (!isRecord(record[name])) record[name] = {}
      record = record[name] as Record<string, unknown>
    }
    if (!isSame(record[last], value)) record[last] = value
  }
}

/** What stands at a place below a holder. */
export const readPlace = (holder: Holder, place: string[]) =>
  place.reduce<unknown>((value, name) => (value as Record<string, unknown> | undefined)?.[name], holder)

/** What the user has changed in a record since it was read, laid over what others have made of it meanwhile. */
export function mergeEdited<Row extends object>(edited: Row, before: Row, now: Row) {
  const merged = { value: copyOf(now) }
  putChanges(merged, changesBetween({ value: before }, { value: edited }))
  return merged.value
}

/**
 * Data as text. Lists take along what was removed from them and the marks of their rows. Some records may have others
 * written in their place.
 */
export function toText(data: unknown, others?: Map<object, object>) {
  try {
    return JSON.stringify(data, (_, value) => pack(others?.get(toRaw(value)) ?? value))
  } catch {
    // records that lead back to themselves are no data
    return 'null'
  }
}

function pack(value: unknown) {
  if (!Array.isArray(value)) return value
  const removed = removedFrom(value)
  const marks = value.map((row) => (isRecord(row) ? markOf(row) : undefined))
  return removed.length || marks.some(Boolean) ? [...value, { removed, marks }] : value
}

/** The same data, with nothing in common. */
export const copyOf = <Data>(data: Data): Data => fromText(toText({ value: data })).value

/** What others have done to a list of files, laid under what the user has: the list changes in place. */
export function mergeFiles<File extends SentFile>(own: File[], before: File[], now: File[]) {
  const idsOf = (files: File[]) => new Set(files.map(({ FileId }) => FileId))
  const [mine, had, stored] = [own, before, now].map(idsOf)
  const removed = removedFrom(own)
  const stays = ({ FileId }: File) => !FileId || !had!.has(FileId) || stored!.has(FileId)
  const isKnown = ({ FileId }: File) => mine!.has(FileId) || had!.has(FileId) || removed.includes(FileId!)
  own.splice(0, own.length, ...own.filter(stays), ...now.filter((file) => !isKnown(file)))
  return own
}

/** Whether a value of a record is a list of files, as far as one can see. */
export const isFileList = (value: unknown): value is SentFile[] =>
  Array.isArray(value) && value.some((row) => row?.FileId)

/**
 * The files that a save left with the record and the user has removed since. Gives what removes them once more when the
 * page has taken over how they were stored, new ones perhaps with other ids: then the next save tells of it.
 */
export function removedSince(said: object, own: object) {
  const listsOf = (record: object) =>
    new Map<string, SentFile[]>(Object.entries(record).filter(([, value]) => Array.isArray(value)))
  const is = (one: SentFile) => (other: SentFile) =>
    one.IsNew ? other.FileName === one.FileName : other.FileId === one.FileId
  const left = listsOf(own)
  const removed = [...listsOf(said)].flatMap(([name, files]) =>
    files
      .filter((file) => (file?.FileId || file?.IsNew) && !left.get(name)?.some(is(file)))
      .map((file) => ({ name, file })),
  )
  return (stored: object) => {
    const lists = listsOf(stored)
    for (const { name, file } of removed) {
      const files = lists.get(name) ?? []
      const [found, ...others] = files.filter(is(file))
      // a colleague's photo may have the same name
      if (others.length) continue
      if (found) files.splice(files.indexOf(found), 1)
      const id = found?.FileId ?? (file.IsNew ? undefined : file.FileId)
      if (id && !removedFrom(files).includes(id)) removedFrom(files).push(id)
    }
  }
}

/**
 * The data of a text that `toText` made. Photos that are gone from the phone are left out. One that stands there twice, as
 * a form's record and its photo grid both hold it, is still one, which goes to the server once.
 */
export function fromText(text: string) {
  const files = new Map<unknown, unknown>()
  return JSON.parse(text, (_, value) => {
    if (Array.isArray(value)) return unpack(value)
    if (!value?.uri) return value
    if (!files.has(value.uri)) files.set(value.uri, value)
    return files.get(value.uri)
  })
}

function unpack(value: any[]) {
  const { removed, marks = [] } = value.at(-1) ?? {}
  if (!Array.isArray(removed)) return value.filter((entry) => entry?.uri !== '')
  marks.forEach((mark: RowMark | null, place: number) => mark && markRow(value[place], mark))
  const list = value.slice(0, -1).filter((entry) => entry?.uri !== '')
  removedFrom(list).push(...removed)
  return list
}
