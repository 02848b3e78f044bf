import { mergeEdited } from '@/components/forms/changes'
import type { FileRecord } from '@/components/photos/fileList'
import { midnight } from './head'
import type { CheckItem, CheckResult, SavedReport } from './records'
import { readFile, readItem, readResult } from './report'

/*
 * A save of a report tells only what is new, changed or gone among its items. Nobody marks that: the items are compared
 * with those that the server has.
 */

/** Each row has a name, under which the server tells the id that it gave it. */
export interface EditedResult extends CheckResult {
  ClientId: string
}
export interface EditedItem extends CheckItem {
  ClientId: string
  Results: EditedResult[]
}

type Row = EditedItem | EditedResult

const idsOf = (files: { FileId?: string }[]) => files.flatMap(({ FileId }) => FileId ?? [])

/** A result as it is sent, with all of its files. */
const resultJson = (result: EditedResult) => ({
  ClientId: result.ClientId,
  SecCheckItemResultId: result.SecCheckItemResultId,
  Result: result.Result,
  CheckStatus: result.CheckStatus,
  StatusRemark: result.StatusRemark,
  GroupAreaId: result.GroupArea ? result.GroupArea.Id : '',
  RectEndDate: midnight(result.RectEndDate),
  RectManager: result.RectManager?.PersonnelId,
  ReChecker: result.ReChecker?.PersonnelId,
  Files: idsOf(result.Files),
  Records: idsOf(result.Records),
})

/** An item as it is sent, but for its results. */
const itemJson = (item: EditedItem) => ({
  ClientId: item.ClientId,
  SecCheckItemId: item.SecCheckItemId,
  SecCheckItemName: item.SecCheckItemName,
  TemplateId: item.TemplateId,
  ParentTemplateItemId: item.ParentTemplateItemId,
  TemplateItemIds: item.TemplateItemIds,
  PlanItemId: item.PlanItemId,
})

const differ = (one: object, other: object) => JSON.stringify(one) !== JSON.stringify(other)
const without = (ids: string[], others: string[]) => ids.filter((id) => !others.includes(id))
const gone = <Some extends Row>(rows: Some[], now: Some[]) => {
  const names = new Set(now.map(({ ClientId }) => ClientId))
  return rows.filter(({ ClientId }) => !names.has(ClientId))
}

/** What a save has to tell of the items, where the server has those that are `known`. */
export function changesIn(items: EditedItem[], known: EditedItem[]) {
  const had = new Map<string, EditedItem>(known.map((item) => [item.ClientId, item]))
  const deleted = { DeleteFiles: [] as string[], DeleteRecords: [] as string[], DeleteResults: [] as string[] }

  function changeOf(result: EditedResult, before?: EditedResult) {
    const now = resultJson(result)
    if (!before) return [now]
    const { Files, Records } = resultJson(before)
    deleted.DeleteFiles.push(...without(Files, now.Files))
    deleted.DeleteRecords.push(...without(Records, now.Records))
    if (!differ(now, resultJson(before))) return []
    return [{ ...now, Files: without(now.Files, Files), Records: without(now.Records, Records) }]
  }

  const Items = items.flatMap((item) => {
    const before = had.get(item.ClientId)
    const Results = item.Results.flatMap((result) =>
      changeOf(
        result,
        before?.Results.find(({ ClientId }) => ClientId === result.ClientId),
      ),
    )
    const goneResults = gone(before?.Results ?? [], item.Results)
    deleted.DeleteResults.push(...goneResults.map(({ SecCheckItemResultId }) => SecCheckItemResultId!))
    const changed = !before || Results.length || goneResults.length || differ(itemJson(item), itemJson(before))
    return changed ? [{ ...itemJson(item), Results }] : []
  })
  return { ...deleted, DeleteItems: gone(known, items).map(({ SecCheckItemId }) => SecCheckItemId!), Items }
}

/** What comes of some items with those that are gone, new or changed. */
export function withChanges(items: EditedItem[], { gone, news }: { gone: string[]; news: EditedItem[] }) {
  const stay = items.filter(({ SecCheckItemId }) => !gone.includes(SecCheckItemId!))
  // a changed one takes the place of the former
  return [...new Map([...stay, ...news].map((item) => [item.ClientId, item])).values()]
}

/** Gives new rows the ids that the server made for them. */
export function putIds(items: EditedItem[], ClientIds: SavedReport['ClientIds']) {
  const ids = new Map((ClientIds ?? []).map(({ ClientId, Id }) => [ClientId, Id]))
  for (const item of items) {
    item.SecCheckItemId ??= ids.get(item.ClientId)
    for (const result of item.Results) result.SecCheckItemResultId ??= ids.get(result.ClientId)
  }
}

/**
 * The ids that the server has given to new rows, where nobody heard its answer: they are found by what was `said` of them.
 * Nothing where not all of them are there.
 */
export function findIds(said: EditedItem[], stored: EditedItem[], known: EditedItem[]) {
  const taken = new Set(known.flatMap((item) => [item, ...item.Results].map(idOf)))
  const ids: SavedReport['ClientIds'] = []
  const saysSame = (one: Row, other: Row) => !differ(contentOf(one), contentOf(other))

  function find<Some extends Row>(row: Some, rows: Some[]) {
    const id = idOf(row)
    const found = rows.find((other) => (id ? idOf(other) === id : !taken.has(idOf(other)) && saysSame(other, row)))
    if (found && !id) {
      taken.add(idOf(found))
      ids.push({ ClientId: row.ClientId, Id: idOf(found)! })
    }
    return found
  }

  const areThere = said.every((item) => {
    const found = find(item, stored)
    return found && item.Results.every((result) => find(result, found.Results))
  })
  return areThere ? ids : []
}

const idOf = (row: Row) => ('Results' in row ? row.SecCheckItemId : row.SecCheckItemResultId)

/** Of a result its photos and notes are counted: a server may give them other ids. */
const contentOf = (row: Row) =>
  'Results' in row
    ? [row.SecCheckItemName]
    : [row.Result, row.CheckStatus, row.StatusRemark, row.Files.length, row.Records.length]

/**
 * Without items that the server has only once: an answer that comes again, in another run of the app, knows them by their
 * former names.
 */
export function onceEach(items: EditedItem[]) {
  const ids = new Set<string>()
  return items.filter(({ SecCheckItemId: id }) => !id || (!ids.has(id) && ids.add(id)))
}

/** Rows that are read again keep the names that they have on this phone. */
export function keepNames(read: EditedItem[], own: EditedItem[]) {
  const named = new Map(
    own.flatMap((item) => [
      [item.SecCheckItemId, item.ClientId] as const,
      ...item.Results.map(({ SecCheckItemResultId, ClientId }) => [SecCheckItemResultId, ClientId] as const),
    ]),
  )
  for (const item of read) {
    item.ClientId = named.get(item.SecCheckItemId) ?? item.ClientId
    for (const result of item.Results) result.ClientId = named.get(result.SecCheckItemResultId) ?? result.ClientId
  }
  return read
}

interface Merging<Some> {
  keyOf: (row: Some) => string | undefined
  /** What is saved of a row, as those have it that were read. */
  read: (row: Some) => Some
  merge: (own: Some, before: Some, now: Some) => Some
  /** Makes one new that others have deleted. */
  renew: (own: Some, before: Some) => Some
}

/**
 * What the user has made of some rows, laid over what others have made of them meanwhile. What only others deleted goes;
 * what the user had changed there stays.
 */
function mergeRows<Some extends object>(
  [own, before, now]: [Some[], Some[], Some[]],
  { keyOf, read, merge, renew }: Merging<Some>,
) {
  const byKey = (rows: Some[]) => new Map(rows.map((row) => [keyOf(row), row]))
  const [mine, had, stored] = [byKey(own), byKey(before), byKey(now)]
  const isChanged = (row: Some) => !had.has(keyOf(row)) || differ(read(row), had.get(keyOf(row))!)

  const onServer = now.flatMap((row) => {
    const [ownRow, formerRow] = [mine.get(keyOf(row)), had.get(keyOf(row))]
    // deleted here, or new there
    if (!ownRow) return formerRow ? [] : [row]
    return [merge(ownRow, formerRow ?? row, row)]
  })
  const onlyHere = own.filter((row) => !stored.has(keyOf(row)) && isChanged(row))
  return [...onServer, ...onlyHere.map((row) => (had.has(keyOf(row)) ? renew(row, had.get(keyOf(row))!) : row))]
}

/** A file that went with the row that it belonged to, to be sent again from wherever this phone still has it. */
const renewFile = ({ FileName, FileUrl, CreateDate, Attributes, uri }: FileRecord): FileRecord => ({
  FileName,
  CreateDate,
  Attributes,
  uri: uri ?? `${FileUrl}#/${FileName}`,
  temp: true,
  IsNew: true,
})

const files: Merging<FileRecord> = {
  keyOf: ({ FileId, uri }) => FileId ?? uri,
  read: readFile,
  // what this phone has need not be fetched
  merge: ({ uri }, _, now) => ({ ...now, uri }),
  renew: renewFile,
}
const mergeFiles = <File extends FileRecord>(...lists: [File[], File[], File[]]) => mergeRows(lists, files) as File[]
const renewFiles = <File extends FileRecord>(own: File[], before: File[]) => {
  const gone = new Set(idsOf(before))
  return own.map((file) => (gone.has(file.FileId!) ? (renewFile(file) as File) : file))
}

const results: Merging<EditedResult> = {
  keyOf: ({ ClientId }) => ClientId,
  read: readResult,
  merge: (own, before, now) => ({
    ...mergeEdited(readResult(own), before, now),
    Files: mergeFiles(own.Files, before.Files, now.Files),
    Records: mergeFiles(own.Records, before.Records, now.Records),
  }),
  renew: (own, before) => ({
    ...own,
    SecCheckItemResultId: undefined,
    Files: renewFiles(own.Files, before.Files),
    Records: renewFiles(own.Records, before.Records),
  }),
}

const items: Merging<EditedItem> = {
  keyOf: ({ ClientId }) => ClientId,
  read: readItem,
  merge: (own, before, now) => ({
    ...mergeEdited(readItem(own), before, now),
    Results: mergeRows([own.Results, before.Results, now.Results], results),
  }),
  renew: (own, before) => ({
    ...own,
    SecCheckItemId: undefined,
    Results: own.Results.map((result) => {
      const former = before.Results.find(({ ClientId }) => ClientId === result.ClientId)
      return former ? results.renew(result, former) : result
    }),
  }),
}

/** The items of a report that others may have changed since they were read. */
export const mergeItems = (...lists: [own: EditedItem[], before: EditedItem[], now: EditedItem[]]) =>
  mergeRows(lists, items)
