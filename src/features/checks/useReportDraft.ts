import { computed, onMounted, reactive, ref, shallowRef, toRaw, watch, type ComputedRef } from 'vue'
import { useEdition } from '@/components/findings/useEdition'
import { fromText, mergeEdited } from '@/components/forms/changes'
import { beginForm, isChanged, keepNow, useKept } from '@/components/forms/keptForms'
import { useAnswer } from '@/components/lists/useAnswer'
import { useWholeList } from '@/components/lists/useWholeList'
import { getChanges, type FileRecord } from '@/components/photos/fileList'
import { common } from '@/core/common'
import { isRefused, silently } from '@/core/http/failure'
import { quiet } from '@/core/http/loading'
import { newRequestId } from '@/core/http/requestIds'
import { keepFile } from '@/platform/device/localFile'
import { usePage } from '@/platform/page'
import { changesIn, keepNames, mergeItems, putIds, type EditedItem } from './changes'
import type { CheckItem, CheckReport, PlanItem, SavedReport } from './records'
import { newItem, newReport, readItem, readReport, reportJson } from './report'
import { useEditLock } from './useEditLock'

/** Items as texts, by their names on this phone. */
type Texts = [ClientId: string, text: string][]

/** A save that the server may have got. */
interface Sent {
  RequestId: string
  SecCheckJson: { OpType: 0 | 1; Signature?: string; [name: string]: unknown }
  report: CheckReport
  items: Texts
  /** All items have left the report since. */
  outdated?: boolean
}

/** What the server has, as far as this phone knows. */
interface Known {
  report?: CheckReport
  items: Texts
  /** It has other items besides, which the next save drops. */
  clears?: boolean
  sent?: Sent
}

/** Where more items come from: the report itself or a plan, behind the last one that is here. */
interface Source {
  SecCheckPlanId?: string
  PeerSort: number
}

/** What outlives the app. */
interface Kept {
  /** The address of a file with what the server has: it is long and rarely changes. */
  known: string
  /** New and changed items, as texts. */
  items: string[]
  /** The names of those that are gone. */
  deleted: string[]
  sources: Source[]
}

const BATCH = 30

const asItIs = <Data>(data: Data): Data => JSON.parse(JSON.stringify(data))

/**
 * A report while it is written, with its hundreds of items. The whole of it outlives the app, so that users go on without
 * a connection. So does a save without an answer, which is sent again as it was before anything else is.
 */
export function useReportDraft() {
  const page = usePage<{ SecCheckId?: string }>()
  const { query } = page
  const { GetSecCheckDetail, GetSecCheckItems, GetSecCheckItemPlans, SaveSecCheck } = useEdition().api.SecCheck

  const report = ref<CheckReport>()
  // who has written something meanwhile stays with it, and can save it once the other one is done
  const lock = useEditLock(
    () => report.value?.SecCheckId ?? query.SecCheckId,
    () => isChanged(page) || page.back(),
  )
  const items = useWholeList<EditedItem>()
  const sources = reactive<Source[]>([])

  const known = shallowRef<Known>({ items: [] })
  const knownTexts = computed(() => new Map(known.value.items))
  const asText = (item: EditedItem): Texts[number] => [item.ClientId, JSON.stringify(readItem(item))]
  const knownItems = () => known.value.items.map(([, text]): EditedItem => JSON.parse(text))
  const knownFile = computed(() => keepFile(new Blob([JSON.stringify(known.value)]), 'report', 'json').uri)

  /** Written anew only when the item changes. */
  const texts = new WeakMap<object, ComputedRef<string>>()
  function textOf(item: EditedItem) {
    const key = toRaw(item)
    if (!texts.has(key)) {
      const text = computed(() => JSON.stringify(readItem(item)))
      texts.set(key, text)
    }
    return texts.get(key)!.value
  }

  const restored = shallowRef<Kept>()
  const kept = computed((): Kept | undefined => {
    const names = new Set(items.rows.map(({ ClientId }) => ClientId))
    const changed = items.rows.filter((item) => knownTexts.value.get(item.ClientId) !== textOf(item))
    const deleted = [...knownTexts.value.keys()].filter((name) => !names.has(name))
    const { clears, sent } = known.value
    return changed.length || deleted.length || clears || sent
      ? { known: knownFile.value, items: changed.map(textOf), deleted, sources: [...sources] }
      : undefined
  })
  useKept('report', {
    value: {
      get items() {
        return [restored.value ?? kept.value].filter(Boolean)
      },
      set items([found]) {
        restored.value = found
        // it is the user's work already
        beginForm(page)
      },
    },
  })

  /* reading */

  const { answer: stored, reload } = useAnswer(() => GetSecCheckDetail<CheckReport>(query), {
    start: false,
    refused: () => page.back(),
  })
  watch(stored, (stored) => {
    report.value = readReport(stored!)
    known.value = { ...known.value, report: readReport(stored!) }
  })

  async function readItems(PeerSort: number) {
    const { result } = await GetSecCheckItems<CheckItem[]>({ ...query, PeerSort, PageSize: BATCH }, quiet)
    return result.map(readItem)
  }

  async function readPlan(SecCheckPlanId: string, PeerSort: number) {
    const { result } = await GetSecCheckItemPlans<PlanItem[]>({ SecCheckPlanId, PeerSort, PageSize: BATCH }, quiet)
    return result.map(newItem)
  }

  /** Items that were changed in a former run, where only the server still knows the others. */
  const former = new Map<string, EditedItem>()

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
      keepNames(read, [...former.values()])
      known.value = { ...known.value, items: [...known.value.items, ...read.map(asText)] }
      return read.map((item) => former.get(item.SecCheckItemId!) ?? item)
    })
  }

  /** Reads the report again, where others may have changed it meanwhile. */
  async function catchUp() {
    const { result } = await GetSecCheckDetail<CheckReport>(query)
    const now = readReport(result)
    const read: EditedItem[] = []
    for (;;) {
      const some = await readItems(read.at(-1)?.PeerSort ?? -1)
      if (!some.length) break
      read.push(...some)
    }
    keepNames(read, [...knownItems(), ...items.rows])
    report.value = mergeEdited(report.value!, known.value.report ?? now, now)
    if (!known.value.clears) {
      items.rows.splice(0, Infinity, ...mergeItems(items.rows.map(readItem), knownItems(), read))
      known.value = { ...known.value, items: read.map(asText) }
    }
    known.value = { ...known.value, report: now }
    lock.lapsed = false
  }

  /** Puts back what the user had on the page when the phone ended it. */
  async function restore({ known: address, items: texts, deleted, sources }: Kept) {
    const own = texts.map((text) => readItem(fromText(text)))
    const changed = new Map(own.map((item) => [item.ClientId, item]))
    lock.lapsed = true
    // a phone that runs short of room may have dropped the file
    const found =
      address &&
      (await fetch(address).then(
        (file): Promise<Known> => file.json(),
        () => undefined,
      ))
    if (found) {
      known.value = found
      const stored = found.items.filter(([name]) => !deleted.includes(name))
      items.rows.push(...stored.map(([name, text]) => changed.get(name) ?? readItem(JSON.parse(text))))
    } else if (query.SecCheckId) {
      for (const item of own) if (item.SecCheckItemId) former.set(item.SecCheckItemId, item)
      follow({ PeerSort: -1 })
    }
    const added = own.filter(({ SecCheckItemId }) => !SecCheckItemId)
    items.add(async () => added.splice(0))
    for (const source of sources) if (found || source.SecCheckPlanId) follow(source)
  }

  async function begin() {
    const kept = restored.value
    if (kept) await restore(kept)
    else if (query.SecCheckId) follow({ PeerSort: -1 })
    else items.rows.push(newItem({ PeerSort: 1 }))
    restored.value = undefined

    if (known.value.report) report.value = readReport(known.value.report)
    else if (query.SecCheckId) reload()
    else {
      report.value = newReport()
      const { PersonnelId, LocationName } = (await silently(common.person.getInfos())).Person
      report.value.CreatePerson = { PersonnelId, LocationName }
    }
  }
  // what the phone has kept is back by then
  onMounted(begin)

  /* saving */

  async function finishUploads() {
    const lists = items.rows.flatMap(({ Results }) => Results.flatMap(({ Files, Records }) => [Files, Records]))
    const waits = ({ temp, FileId }: FileRecord) => temp && !FileId
    await Promise.all(lists.filter((list: FileRecord[]) => list.some(waits)).map(getChanges))
  }

  /** Sends what is to be sent, as often as it takes: the server counts it once. */
  async function deliver() {
    const { RequestId, SecCheckJson, items: texts, outdated, ...sent } = known.value.sent!
    // should the phone end the app now, the next run has to know of it
    await keepNow()
    const reply = await SaveSecCheck<SavedReport>({ RequestId, SecCheckJson }).catch((error) => {
      if (isRefused(error)) {
        known.value = { ...known.value, sent: undefined }
        // others may have deleted what was changed here
        lock.lapsed = true
      }
      throw error
    })
    const { SecCheckId, ClientIds } = reply.result
    putIds(items.rows, ClientIds)
    const saved = texts.map(([, text]): EditedItem => JSON.parse(text))
    putIds(saved, ClientIds)
    // from now on the page is about this draft
    query.SecCheckId = report.value!.SecCheckId = SecCheckId
    known.value = {
      report: { ...sent.report, SecCheckId },
      items: outdated ? [] : saved.map(asText),
      clears: outdated,
    }
    return reply
  }

  async function save(OpType: 0 | 1, Signature?: string) {
    await finishUploads()
    const { sent } = known.value
    if (sent) {
      // what was changed since has still to go along
      Object.assign(sent.SecCheckJson, { OpType: 0, Signature: undefined })
      const earlier = await deliver()
      // it had been submitted after all
      if (OpType && earlier.result.DataStatus && !kept.value) return earlier
    }
    if (lock.lapsed && query.SecCheckId) await catchUp()
    known.value = {
      ...known.value,
      sent: asItIs({
        RequestId: newRequestId(),
        SecCheckJson: {
          ...reportJson(report.value!),
          ...changesIn(items.rows, knownItems()),
          ClearAllItem: !!known.value.clears,
          OpType,
          Signature,
        },
        report: report.value!,
        items: items.rows.map((item) => [item.ClientId, textOf(item)]),
      }),
    }
    return deliver()
  }

  return {
    report,
    items,

    /** Adds what a plan asks for, behind the items that are here or in place of them all. */
    takePlan(SecCheckPlanId: string, keepsItems: boolean) {
      if (!keepsItems) {
        items.stop()
        sources.length = items.rows.length = 0
        const { sent } = known.value
        known.value = { ...known.value, items: [], clears: true, sent: sent && { ...sent, outdated: true } }
      }
      follow({ SecCheckPlanId, PeerSort: -1 })
    },

    /** Why it can't be saved now. Goes on when all items are there. */
    async prepare() {
      const message = await lock.ask()
      if (!message) await items.whole()
      return message
    },
    save,
  }
}
