import { computed, ref, watch, type Ref } from 'vue'
import { usePage } from '@/platform/page'

/**
 * What a list is narrowed by, as the user chooses it on the page at `path`. That page hears the present conditions as
 * `event`. `choose` goes on only when the user has confirmed others. While there is any, "筛选" has a mark: in the title
 * bar by itself, beside a search field by its `filtered`.
 */
export function useFilter<Conditions extends object>(path: string, start: Conditions, event = 'params') {
  const page = usePage()
  const conditions = ref(start) as Ref<Conditions>
  const filtered = computed(() => hasValue(conditions.value))

  watch(
    filtered,
    (marked) => {
      const button = page.buttons.find(({ text }) => text === '筛选')
      if (button) button.marked = marked
    },
    { immediate: true },
  )

  async function choose() {
    conditions.value = await page.pick<Conditions>(path, { send: { [event]: conditions.value } })
  }

  return { conditions, filtered, choose }
}

/** A record of empty fields, such as a person who was not chosen, is no condition. */
const hasValue = (value: unknown): boolean =>
  typeof value === 'object' && value ? Object.values(value).some(hasValue) : (value ?? '') !== ''
