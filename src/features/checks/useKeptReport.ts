import { computed, ref, shallowRef, toRaw, watchPostEffect, type ComputedRef } from 'vue'
import { fromText } from '@/components/forms/changes'
import { beginForm, useKept } from '@/components/forms/useKept'
import { keepFile } from '@/platform/device/localFile'
import { usePage } from '@/platform/page'
import type { EditedItem } from './changes'
import type { CheckReport } from './records'
import { readItem } from './report'

/** A save that was not answered: the server may have it. */
export interface Sent {
  RequestId: string
  SecCheckJson: Record<string, unknown>
  report: CheckReport
  items: EditedItem[]
  /** A plan has taken the place of these items since. */
  outdated?: boolean
}

/** What the server has of a report, as far as this phone knows. */
export interface Known {
  report?: CheckReport
  items: EditedItem[]
  /** It has others besides, which the next save drops. */
  clears?: boolean
  sent?: Sent
}

/** Where more items come from, the report itself or a plan, and the last one that is here. */
export interface Source {
  SecCheckPlanId?: string
  PeerSort: number
}

export interface Kept {
  /** The address of a file with what the server has: it is long and rarely changes. */
  known: string
  /** New and changed items, as texts. */
  items: string[]
  /** The names of those that are gone. */
  deleted: string[]
  /** The name of the one that the user was at. */
  latest?: string
  sources: Source[]
}

/** What the server has of a report, and what the user has made of its items since; both outlive the app. */
export function useKeptReport(items: EditedItem[], sources: Source[]) {
  const page = usePage()
  const known = shallowRef<Known>({ items: [] })
  const latest = ref<string>()
  const knownTexts = computed(() => new Map(known.value.items.map((item) => [item.ClientId, textOf(item)])))
  const knownFile = computed(() => keepFile(new Blob([JSON.stringify(known.value)]), 'report.json').uri)
  // written ahead: it takes a moment, for which the first letter that the user types would wait
  watchPostEffect(() => void (sources.length || knownFile.value))

  /** Of hundreds of items only those that are new or change are written as text. */
  const texts = new WeakMap<object, ComputedRef<string>>()
  function textOf(item: EditedItem) {
    const key = toRaw(item)
    const text = texts.get(key) ?? computed(() => JSON.stringify(readItem(item)))
    texts.set(key, text)
    return text.value
  }

  const changes = computed((): Kept | undefined => {
    const names = new Set(items.map(({ ClientId }) => ClientId))
    const changed = items.filter((item) => knownTexts.value.get(item.ClientId) !== textOf(item))
    const deleted = [...knownTexts.value.keys()].filter((name) => !names.has(name))
    if (!changed.length && !deleted.length && !known.value.clears && !known.value.sent) return
    return { known: knownFile.value, items: changed.map(textOf), deleted, latest: latest.value, sources: [...sources] }
  })

  /** Of a former run, until it stands on the page again. */
  const former = shallowRef<Kept>()
  useKept('items', {
    value: {
      get changes() {
        return [former.value ?? changes.value].filter(Boolean)
      },
      set changes([kept]) {
        former.value = kept
        // it is the user's work already
        beginForm(page)
      },
    },
  })

  return {
    known,
    latest,
    hasChanges: () => !!changes.value,

    /** Has `putBack` put on the page what was there when the phone ended it. False where nothing was. */
    async restore(putBack: (own: EditedItem[], kept: Kept, found?: Known) => void) {
      const kept = former.value
      if (!kept) return false
      const own = kept.items.map((text) => readItem(fromText(text)))
      // a phone that runs short of room may have dropped the file
      const file = kept.known && (await fetch(kept.known).catch(() => undefined))
      const found: Known | undefined = file ? await file.json() : undefined
      if (found) known.value = found
      latest.value = kept.latest
      putBack(own, kept, found)
      former.value = undefined
      return true
    },
  }
}
