/*
 * Applies a saved form to the items and results of a check report in two steps. readChanges sorts
 * the stored rows into those left and those gone, pairs each sent row that has an id with its
 * stored one, and prepares the new values. The keep function it returns works on these same lists:
 * it removes what is gone, then deleted attachments, and last writes changed and new items with
 * their results. The tables should not change between the two steps, as keep does not look again.
 */
import { FileInModule } from '@/core/enums'
import type { SavedReport } from '@/features/checks/records'
import { refuse, type Call } from '../lib/api'
import { areas } from '../lib/areas'
import { removeFile, saveFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { asMade, nextNumber } from '../lib/store'
import { allNodes } from '../lib/trees'
import { checkItems, checkResults, type StoredReport, type StoredResult } from './checkRecords'
import type { Edition } from './dangerSources'
import { noRoad, readAssignment } from './findings'

/** What a save tells of a report's items: only what is new, changed or gone. */
export interface SentChanges {
  Items: SentItem[]
  DeleteItems: string[]
  DeleteResults: string[]
  DeleteFiles: string[]
  DeleteRecords: string[]
  /** All items that the report had go, before the others are taken in. */
  ClearAllItem?: boolean
}

interface SentItem {
  /**
   * Chosen by the client, to be matched with the real id that keep returns for a new row.
   */
  ClientId: string
  SecCheckItemId?: string
  SecCheckItemName: string
  TemplateId?: string
  ParentTemplateItemId?: string
  TemplateItemIds?: string[]
  PlanItemId?: string
  Results: SentResult[]
}

interface SentResult {
  ClientId: string
  SecCheckItemResultId?: string
  Result: string
  CheckStatus: number
  StatusRemark?: string
  GroupAreaId?: string
  RectManager?: string
  ReChecker?: string
  RectEndDate?: string
  /** New ones. */
  Files: string[]
  Records: string[]
}

/**
 * Sorts the new array that filter makes, so the order of the table itself stays as it is.
 */
export const itemsOf = (edition: Edition, group: Group, id?: string) =>
  checkItems[edition](group)
    .all.filter(({ SecCheckId }) => SecCheckId === id)
    .sort((one, other) => one.PeerSort - other.PeerSort)

export const resultsOf = (edition: Edition, group: Group, id?: string) =>
  checkResults[edition](group)
    .all.filter(({ SecCheckId }) => SecCheckId === id)
    .sort(asMade('SecCheckItemResultId'))

function readResult(call: Call, sent: SentResult) {
  // An id that no area has leaves both area fields undefined. Only id and name are copied, without
  // the areas below.
  const area = allNodes(areas(call.group)).find(({ Id }) => Id === sent.GroupAreaId)
  return {
    Result: sent.Result,
    CheckStatus: sent.CheckStatus,
    StatusRemark: sent.StatusRemark,
    GroupAreaId: area?.Id,
    GroupArea: area && { Id: area.Id, Name: area.Name },
    ...readAssignment(call, sent),
  }
}

function requireWhole({ Result, CheckStatus, StatusRemark, ...rest }: Partial<StoredResult>) {
  // CheckStatus 2 needs a date, a manager and a rechecker. The remainder by 3 makes both 1 and 2
  // need a remark, while 0 and 3 do without; Result is needed for all.
  const isWhole = CheckStatus !== 2 || (rest.RectEndDate && rest.RectManager && rest.ReChecker)
  if (!Result || (CheckStatus! % 3 && !StatusRemark) || !isWhole) throw refuse('请填写完检查结果后再提交！')
}

/**
 * Reads what a save changes in a report. It refuses what does not fit before anything is kept, so that a refused save
 * leaves the report as it was; `keep` then does it, and gives the ids of all that is new.
 */
export function readChanges(edition: Edition, call: Call, sent: SentChanges, id: string | undefined, submits: boolean) {
  const { group } = call
  const [items, results] = [checkItems[edition](group), checkResults[edition](group)]
  const goneItems = new Set(sent.DeleteItems)
  const goneResults = new Set(sent.DeleteResults)
  const allItems = id ? itemsOf(edition, group, id) : []
  // ClearAllItem leaves nothing, whatever DeleteItems names. For a new report the list is empty
  // anyway.
  const left = allItems.filter(({ SecCheckItemId }) => !sent.ClearAllItem && !goneItems.has(SecCheckItemId))
  const leftIds = new Set(left.map(({ SecCheckItemId }) => SecCheckItemId))
  const allResults = id ? resultsOf(edition, group, id) : []
  // A result goes with its item, even if DeleteResults does not name it.
  const leftResults = allResults.filter(
    (result) => leftIds.has(result.SecCheckItemId) && !goneResults.has(result.SecCheckItemResultId),
  )

  // Searches only the rows that are left, so a row that another person deleted, or that this very
  // save deletes, is refused and not made anew.
  function known<Row>(rows: Row[], isMeant: (row: Row) => boolean) {
    const row = rows.find(isMeant)
    if (!row) throw refuse('检查项已被他人删除，请重新保存！')
    return row
  }
  const changes = sent.Items.map((item) => ({
    ...item,
    known: item.SecCheckItemId ? known(left, (row) => row.SecCheckItemId === item.SecCheckItemId) : undefined,
    Results: item.Results.map((result) => ({
      ...result,
      news: readResult(call, result),
      known: result.SecCheckItemResultId
        ? known(leftResults, (row) => row.SecCheckItemResultId === result.SecCheckItemResultId)
        : undefined,
    })),
  }))

  if (submits) {
    const changed = changes.flatMap(({ Results }) => Results)
    // Stored results that are also sent are checked by their new values only; those not sent are
    // checked as they stand. A draft skips all this and may be incomplete.
    const replaced = new Set(changed.map((result) => result.known))
    for (const result of [...changed.map(({ news }) => news), ...leftResults.filter((row) => !replaced.has(row))])
      requireWhole(result)
    if (![...left, ...changes].every(({ SecCheckItemName }) => SecCheckItemName)) throw refuse('请填写检查项！')
  }

  // The report is passed in only now, because a new one has no id yet when its changes are read.
  function keep({ SecCheckId, CreatePerson, CreateDate }: StoredReport & { SecCheckId: string }) {
    const ClientIds: SavedReport['ClientIds'] = []
    for (const result of allResults)
      if (!leftResults.includes(result)) {
        // Attachments go before the row that leads to them, and the loop runs over a new array,
        // whatever removeFile does to the two lists.
        for (const { FileId } of [...result.Files, ...result.Records]) removeFile(group, FileId)
        results.remove(result.SecCheckItemResultId)
      }
    for (const { SecCheckItemId } of allItems) if (!leftIds.has(SecCheckItemId)) items.remove(SecCheckItemId)
    // The sent ids do not tell which result a file belongs to, so they are tried on every result
    // that is left.
    for (const { Files, Records } of leftResults) {
      for (const [files, gone] of [[Files, sent.DeleteFiles] as const, [Records, sent.DeleteRecords] as const])
        if (gone.length) saveFiles(call, files, FileInModule.Affair, { Removes: gone })
    }

    // New items go to the end and gaps stay: after 1, 2 and 5 the next are 6 and 7. With no items
    // left the first gets 1.
    let last = Math.max(0, ...left.map(({ PeerSort }) => PeerSort))
    for (const { known, Results, ClientId, ...change } of changes) {
      const { SecCheckItemName, TemplateId, ParentTemplateItemId, TemplateItemIds, PlanItemId } = change
      const text = { SecCheckItemName, TemplateId, ParentTemplateItemId, TemplateItemIds, PlanItemId }
      // A known item is changed in place and keeps its id and PeerSort; last moves on only for new
      // ones.
      const item = known ? Object.assign(known, text) : items.add({ ...text, SecCheckId, PeerSort: ++last })
      const { SecCheckItemId } = item
      if (!known) ClientIds.push({ ClientId, Id: SecCheckItemId })
      // Within this loop known and sent mean those of the result, no longer those of the item and
      // of the whole save.
      for (const { known, news, ...sent } of Results) {
        const result =
          known ??
          results.add({
            ...news,
            ...noRoad(),
            SecCheckId,
            SecCheckItemId,
            SecCheckItemResultNo: nextNumber('JG', results.all, 'SecCheckItemResultNo'),
            Files: [] as FileRecord[],
            Records: [] as FileRecord[],
            CreatePerson,
            CreateDate,
          })
        // Changes a known result; a new one just gets the same values once more.
        Object.assign(result, news)
        // Needs the result to exist already, as the sent files are added to its own lists; those
        // it had before are not sent again.
        saveFiles(call, result.Files, FileInModule.Affair, { Files: sent.Files })
        saveFiles(call, result.Records, FileInModule.Affair, { Files: sent.Records })
        if (!known) ClientIds.push({ ClientId: sent.ClientId, Id: result.SecCheckItemResultId })
      }
    }
    return ClientIds
  }

  return { keep }
}
