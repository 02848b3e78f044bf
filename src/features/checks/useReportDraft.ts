import { onMounted, reactive, ref, watch } from 'vue'
import { useEdition } from '@/components/findings/useEdition'
import { mergeEdited } from '@/components/forms/changes'
import { isChanged, store } from '@/components/forms/keptForms'
import { useAnswer } from '@/components/lists/useAnswer'
import { batchAfter, useWholeList } from '@/components/lists/useWholeList'
import { common } from '@/core/common'
import { isRefused } from '@/core/http/failure'
import { cover, quiet } from '@/core/http/loading'
import { newRequestId } from '@/core/http/saves'
import { usePage } from '@/platform/page'
import { changesIn, differ, keepNames, mergeItems, putIds, type EditedItem } from './changes'
import type { CheckReport } from './records'
import { newItem, newReport, readItem, readReport, reportJson, withoutNewFiles } from './report'
import { useEditLock } from './useEditLock'
import { useKeptReport, type Kept, type Known, type Source } from './useKeptReport'
import { useResultFiles } from './useResultFiles'

/**
 * A report while it is written. Users go on without a connection, also when the phone has ended the app meanwhile. A save
 * that was not answered is sent again, as it was, before anything else is.
 */
export function useReportDraft() {
  const page = usePage<{ SecCheckId?: string }>()
  const { query } = page
  const { SecCheck } = useEdition().api
  const { GetSecCheckDetail, GetSecCheckItems, GetSecCheckItemPlans, SaveSecCheck, DeleteSecCheck } = SecCheck

  const report = ref<CheckReport>()
  const items = useWholeList<EditedItem>()
  const sources = reactive<Source[]>([])
  const { known, latest, hasChanges, restore } = useKeptReport(items.rows, sources)
  const files = useResultFiles(items.rows)
  const lock = useEditLock(
    () => report.value?.SecCheckId ?? query.SecCheckId,
    // who has written something stays with it, and can save it once the other one is done
    () => isChanged(page) || page.back(),
  )

  /* reading */

  const { answer: stored, reload } = useAnswer(() => GetSecCheckDetail(query), {
    start: false,
    refused: () => page.back(),
  })
  watch(stored, (stored) => {
    report.value = readReport(stored!)
    known.value = { ...known.value, report: readReport(stored!) }
  })

  async function readItems(PeerSort: number) {
    const { result } = await GetSecCheckItems({ ...query, ...batchAfter(PeerSort) }, quiet)
    return result.map(readItem)
  }

  async function readPlan(SecCheckPlanId: string, PeerSort: number) {
    const { result } = await GetSecCheckItemPlans({ SecCheckPlanId, ...batchAfter(PeerSort) }, quiet)
    return result.map(newItem)
  }

  /** Changed items of a former run that wait for their place among the others. */
  const waiting = new Map<string, EditedItem>()

  /** Reads on behind the items that are here. */
  function follow(begun: Source) {
    const source = reactive({ ...begun })
    sources.push(source)
    items.add(async () => {
      const { SecCheckPlanId, PeerSort } = source
      const read = await (SecCheckPlanId ? readPlan(SecCheckPlanId, PeerSort) : readItems(PeerSort))
      if (!sources.includes(source)) return []
      if (read.length) source.PeerSort = read.at(-1)!.PeerSort
      else sources.splice(sources.indexOf(source), 1)
      if (SecCheckPlanId) return read
      keepNames(read, [...waiting.values()])
      known.value = { ...known.value, items: [...known.value.items, ...read.map(readItem)] }
      return read.map((item) => waiting.get(item.SecCheckItemId!) ?? item)
    })
  }

  /** Each save sends the whole head, and would undo what the user wrote into it on another device. */
  async function catchUpHead() {
    const now = readReport((await GetSecCheckDetail(query, quiet)).result)
    report.value = mergeEdited(report.value!, known.value.report ?? now, now)
    known.value = { ...known.value, report: now }
  }

  /** Reads the items again, where others may have changed them meanwhile. */
  async function catchUpItems() {
    const read: EditedItem[] = []
    for (let some; !some || some.length; read.push(...some)) some = await readItems(read.at(-1)?.PeerSort ?? -1)
    lock.lapsed = false
    const { items: knownItems, clears } = known.value
    if (clears) return
    keepNames(read, [...knownItems, ...items.rows])
    items.rows.splice(0, Infinity, ...mergeItems(items.rows.map(readItem), knownItems, read))
    known.value = { ...known.value, items: read.map(readItem) }
  }

  async function catchUp() {
    await catchUpHead()
    if (lock.lapsed) await catchUpItems()
  }

  /** Puts on the page what was there when the phone ended it: new and changed items, among those that the server has. */
  function putBack(own: EditedItem[], { deleted, sources }: Kept, onServer: EditedItem[]) {
    const changed = new Map(own.map((item) => [item.ClientId, item]))
    const stored = onServer.filter(({ ClientId }) => !deleted.includes(ClientId))
    const names = new Set(stored.map(({ ClientId }) => ClientId))
    items.rows.push(...stored.map((item) => changed.get(item.ClientId) ?? readItem(item)))
    items.rows.push(...own.filter(({ ClientId }) => !names.has(ClientId)))
    sources.forEach(follow)
  }

  /** The same where the phone no longer has what the server had: that is read again. */
  function readAround(own: EditedItem[], { sources }: Kept) {
    for (const item of own) if (item.SecCheckItemId) waiting.set(item.SecCheckItemId, item)
    follow({ PeerSort: -1 })
    const added = own.filter(({ SecCheckItemId }) => !SecCheckItemId)
    items.add(async () => added.splice(0))
    sources.filter(({ SecCheckPlanId }) => SecCheckPlanId).forEach(follow)
  }

  function goOn(own: EditedItem[], kept: Kept, found?: Known) {
    lock.lapsed = true
    if (found || !query.SecCheckId) putBack(own, kept, found?.items ?? [])
    else readAround(own, kept)
    files.resume()
  }

  // what the phone has kept is there by then
  onMounted(async () => {
    const restored = await restore(goOn)
    if (!restored && query.SecCheckId) follow({ PeerSort: -1 })
    else if (!restored) items.rows.push(newItem({ PeerSort: 1 }))

    if (known.value.report) report.value = readReport(known.value.report)
    else if (query.SecCheckId) reload()
    else report.value = { ...newReport(), CreatePerson: common.person.me }
  })

  /* saving */

  /** Sends what has to be sent, as often as it takes: by its id the server knows what it has already. */
  async function deliver(OpType: 0 | 1, Signature?: string) {
    const { RequestId, SecCheckJson, report: sentReport, items: sentItems, outdated } = known.value.sent!
    // should the phone end the app now, the next run has to know of it
    await store()
    const reply = await SaveSecCheck({
      RequestId,
      SecCheckJson: { ...SecCheckJson, OpType, Signature },
    }).catch((error) => {
      if (isRefused(error)) {
        known.value = { ...known.value, sent: undefined }
        // others may have deleted what was changed here
        lock.lapsed = true
      }
      throw error
    })
    const { SecCheckId, ClientIds } = reply.result
    for (const rows of [sentItems, items.rows]) putIds(rows, ClientIds)
    // from now on the page is about this draft
    query.SecCheckId = report.value!.SecCheckId = SecCheckId
    known.value = {
      report: { ...sentReport, SecCheckId },
      items: outdated ? [] : sentItems.map(readItem),
      clears: outdated,
    }
    return reply
  }

  /** The server has all that stands on the page. */
  const isSent = () => !hasChanges() && !differ(reportJson(report.value!), reportJson(known.value.report!))

  async function save(OpType: 0 | 1, Signature?: string) {
    // a photo may have come in while the user was asked
    await files.finish()
    if (known.value.sent) {
      // as a draft: what was changed since has still to go along
      const earlier = await deliver(0)
      // it had been submitted after all
      if (earlier.result.DataStatus && isSent()) return earlier
    }
    if (query.SecCheckId) await cover(catchUp())
    const sent = {
      RequestId: newRequestId(),
      SecCheckJson: {
        ...reportJson(report.value!),
        ...changesIn(items.rows, known.value.items),
        ClearAllItem: !!known.value.clears,
      },
      report: report.value!,
      items: items.rows.map(withoutNewFiles),
    }
    // a copy, since the user may go on writing
    known.value = { ...known.value, sent: JSON.parse(JSON.stringify(sent)) }
    return deliver(OpType, Signature)
  }

  /** Gives the id that the report had on the server. A first save that was not answered may have brought it there. */
  async function remove() {
    if (known.value.sent && !query.SecCheckId) await deliver(0)
    const { SecCheckId } = query
    if (SecCheckId) await DeleteSecCheck({ SecCheckId })
    return SecCheckId
  }

  /** Adds what a plan asks for, behind the items that are here or in place of them all. */
  function takePlan(SecCheckPlanId: string, keepsItems: boolean) {
    if (!keepsItems) {
      items.stop()
      sources.length = items.rows.length = 0
      const { sent } = known.value
      known.value = { ...known.value, items: [], clears: true, sent: sent && { ...sent, outdated: true } }
    }
    follow({ SecCheckPlanId, PeerSort: -1 })
  }

  /** Waits until all items are there. Gives what keeps the report from being saved now. */
  async function prepare() {
    const message = await lock.ask()
    if (!message) await items.whole()
    return message
  }

  return { report, items, latest, takePlan, prepare: () => cover(prepare()), finishFiles: files.finish, save, remove }
}
