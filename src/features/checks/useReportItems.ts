import { computed, reactive, ref, shallowRef, toRaw, watch, type ComputedRef } from 'vue'
import { useEdition } from '@/components/findings/useEdition'
import { fromText } from '@/components/forms/changes'
import { holdPart, isChanged, type FormPart } from '@/components/forms/form'
import { storeSoon } from '@/components/forms/keptForms'
import { batchAfter, useWholeList } from '@/components/lists/useWholeList'
import { didNothing, isRefused, Problem } from '@/core/http/failure'
import { keepFile } from '@/platform/device/localFile'
import { usePage } from '@/platform/page'
import { changesIn, findIds, keepNames, mergeItems, onceEach, putIds, withChanges, type EditedItem } from './changes'
import type { SavedReport } from './records'
import { countNames, isBlankItem, newItem, nextName, readItem, withoutNewFiles } from './report'
import { useEditLock } from './useEditLock'
import { useResultFiles } from './useResultFiles'

/** Where more items come from, the report itself or a plan, and the last one that is here. */
interface Source {
  SecCheckPlanId?: string
  PeerSort: number
}

/** What an attempt to save tells of the items. */
interface Said {
  /** New and changed ones. */
  news: EditedItem[]
  /** The ids of those that are gone. */
  gone: string[]
  /** All that the server had are gone. Each time that this happens has a name. */
  cleared?: string
}

/** What is kept while there are changes. */
interface Kept extends Omit<Said, 'news'> {
  news: string[]
  /** The address of a file with what the server has: it is long and rarely changes. */
  known: string
  sources: Source[]
  /** The name of the item that the user was at. */
  latest?: string
  names: number
}

/** They take more than one request. */
const isLong = (items: EditedItem[]) => items.length >= batchAfter(-1).PageSize

/**
 * The items of a report while it is written: the part of its form beside the head. There may be hundreds, so only what is new
 * or has changed is kept, compared and sent, and they are read again only where others may have changed them.
 */
export function useReportItems() {
  const page = usePage<{ SecCheckId?: string }>()
  const query = reactive(page.query)
  const { GetSecCheckItems, GetSecCheckItemPlans } = useEdition().api.SecCheck
  const list = useWholeList<EditedItem>()
  const { rows } = list
  const files = useResultFiles(rows)
  const lock = useEditLock(
    () => query.SecCheckId,
    // who has written something stays with it, and can save it once the other one is done
    () => isChanged(page) || page.back(),
  )

  /** As the server has them. */
  const known = shallowRef<EditedItem[]>([])
  const cleared = ref<string>()
  const latest = ref<string>()
  const sources = reactive<Source[]>([])

  /* reading */

  async function readStored(PeerSort: number) {
    const { result } = await GetSecCheckItems({ SecCheckId: query.SecCheckId, ...batchAfter(PeerSort) })
    return result.map(readItem)
  }

  async function readAll() {
    const read: EditedItem[] = []
    for (let some; !some || some.length; read.push(...some)) some = await readStored(read.at(-1)?.PeerSort ?? -1)
    return read
  }

  async function readPlan(SecCheckPlanId: string, PeerSort: number) {
    const { result } = await GetSecCheckItemPlans({ SecCheckPlanId, ...batchAfter(PeerSort) })
    return result.map(newItem)
  }

  /** Reads on behind the items that are here. */
  function follow(begun: Source) {
    const source = reactive({ ...begun })
    sources.push(source)
    list.add(async () => {
      const { SecCheckPlanId, PeerSort } = source
      const read = await (SecCheckPlanId ? readPlan(SecCheckPlanId, PeerSort) : readStored(PeerSort))
      if (!sources.includes(source)) return []
      if (read.length) source.PeerSort = read.at(-1)!.PeerSort
      else sources.splice(sources.indexOf(source), 1)
      if (!SecCheckPlanId) known.value = [...known.value, ...read.map(readItem)]
      return read
    })
  }

  /** Adds what a plan asks for, behind the items that are here or in place of them all. */
  function takePlan(SecCheckPlanId: string, keepsItems: boolean) {
    if (!keepsItems) {
      list.stop()
      sources.length = rows.length = 0
      former.value = undefined
      cleared.value = nextName()
    }
    follow({ SecCheckPlanId, PeerSort: -1 })
  }

  /* what is new, changed or gone */

  /** Of hundreds of items only those that are new or change are written as text. */
  const texts = new WeakMap<object, ComputedRef<string>>()
  function textOf(item: EditedItem) {
    const key = toRaw(item)
    const text = texts.get(key) ?? computed(() => JSON.stringify(readItem(item)))
    texts.set(key, text)
    return text.value
  }

  /** What a save builds on. */
  const base = computed(() => (cleared.value ? [] : known.value))
  const baseTexts = computed(() => new Map(base.value.map((item) => [item.ClientId, textOf(item)])))
  const changed = computed(() => rows.filter((item) => baseTexts.value.get(item.ClientId) !== textOf(item)))
  const gone = computed(() => {
    const names = new Set(rows.map(({ ClientId }) => ClientId))
    return base.value.flatMap(({ ClientId, SecCheckItemId }) => (names.has(ClientId) ? [] : SecCheckItemId!))
  })

  /** A new report, of whose items nobody has written anything. */
  const isBlank = () => !query.SecCheckId && rows.length === 1 && isBlankItem(rows[0]!)

  const knownFile = computed(() => keepFile(new Blob([`[${known.value.map(textOf)}]`]), 'report.json').uri)
  // written ahead: it takes a moment, for which the first letter that the user types would wait
  watch([known, () => sources.length], () => void (sources.length || knownFile.value), { flush: 'post' })

  /** Of a former run, until it stands on the page again. */
  const former = shallowRef<Kept>()

  const part: FormPart<Said> = {
    say: () => ({
      news: changed.value.map((item) => withoutNewFiles(readItem(item))),
      gone: gone.value,
      cleared: cleared.value,
    }),
    isChanged: () => !!(former.value || cleared.value || gone.value.length || (changed.value.length && !isBlank())),
    keep: (): Kept =>
      former.value ?? {
        news: changed.value.map(textOf),
        gone: gone.value,
        cleared: cleared.value,
        known: knownFile.value,
        sources: [...sources],
        latest: latest.value,
        names: countNames(),
      },

    restore(kept: Kept) {
      former.value = kept
      countNames(kept.names)
      latest.value = kept.latest
      cleared.value = kept.cleared
      lock.lapsed = true
      list.stop()
      sources.length = rows.length = 0
      list.add(() => putBack(kept))
      for (const source of kept.sources) follow(source)
    },

    /**
     * Whoever has the lock changes the items, maybe on two phones. So where there are many, they are read again only after it
     * ran out, and before the report is submitted.
     */
    async refresh(sent) {
      const message = await lock.ask()
      if (message) throw new Problem(message)
      await list.whole()
      if (sent.length) return recognise(sent)
      if (!lock.lapsed && isLong(known.value)) return
      lock.lapsed = false
      if (!query.SecCheckId || cleared.value) return
      try {
        const now = keepNames(await readAll(), [...known.value, ...rows])
        // the rows here also know where the phone has their photos
        if (Object.values(changesIn(now, known.value)).every(({ length }) => !length)) return
        rows.splice(0, Infinity, ...mergeItems([...rows], known.value, now.map(readItem)))
        known.value = now
      } catch (failure) {
        lock.lapsed = true
        throw failure
      }
    },

    saved(said) {
      if (said) {
        known.value = withChanges(said.cleared ? [] : known.value, said)
        if (said.cleared === cleared.value) cleared.value = undefined
      }
      return () => {}
    },
  }

  /** New rows that a save without an answer has brought there go no second time: not every server knows that save again. */
  async function recognise(sent: Said[]) {
    if (!query.SecCheckId) return
    const now = await readAll()
    for (const said of sent) {
      const ids = findIds(said.news, now, known.value)
      if (!ids.length) continue
      part.saved(said)
      takeIds(ids)
    }
  }

  function takeIds(ids: SavedReport['ClientIds']) {
    known.value = known.value.map(readItem)
    for (const items of [known.value, rows]) putIds(items, ids)
    known.value = onceEach(known.value)
  }

  /** What the server had in a former run. */
  async function readKnown(file: string, news: EditedItem[]): Promise<EditedItem[]> {
    const kept = file && (await fetch(file).catch(() => undefined))
    if (kept) return kept.json()
    // a phone that runs short of room may have dropped the file
    const own = sources.findIndex(({ SecCheckPlanId }) => !SecCheckPlanId)
    if (own >= 0) sources.splice(own, 1)
    return query.SecCheckId ? keepNames(await readAll(), news) : []
  }

  async function putBack(kept: Kept) {
    const news = kept.news.map((text) => readItem(fromText(text)))
    const read = await readKnown(kept.known, news)
    if (former.value !== kept) return []
    known.value = read.map(readItem)
    former.value = undefined
    rows.push(...withChanges(base.value.map(readItem), { gone: kept.gone, news }))
    files.resume()
    return []
  }

  if (!holdPart(page, 'items', part)) {
    if (query.SecCheckId) follow({ PeerSort: -1 })
    else rows.push(newItem({ PeerSort: 1 }))
  }
  watch([changed, gone, cleared, latest], storeSoon, { flush: 'post' })

  return {
    list,
    latest,
    isBlank,
    takePlan,
    finishFiles: files.finish,

    /** What a save tells of them. */
    json: () => ({ ...changesIn(rows, base.value), ClearAllItem: !!cleared.value }),

    /** Takes over the ids that the server has given. */
    stored({ SecCheckId, ClientIds }: SavedReport) {
      // from now on the page is about this draft
      query.SecCheckId = SecCheckId
      takeIds(ClientIds)
    },

    /** Nobody signs what was never on the screen: the next save reads them all again first. */
    distrust: () => void (lock.lapsed = true),

    /** Others may have deleted what was changed here, and what was sent may stand there twice. */
    failed: (failure: unknown) => void (lock.lapsed ||= isRefused(failure) || !didNothing(failure)),
  }
}
