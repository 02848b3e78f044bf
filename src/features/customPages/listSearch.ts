import { computed, reactive, ref } from 'vue'
import {
  noCondition,
  pickedCondition,
  reopenAt,
  startCondition,
  typedCondition,
  wheelsOf,
  type Condition,
} from './condition'
import { editField, getRequest, lineOf, textOf, type CustomForm } from './customForm'
import type { ListCondition } from './definition'

/** What a list is narrowed by: its search field, as `SearchBar` takes it, and what it asks the server for. */
interface ListSearch {
  bar?: {
    modelValue: string
    placeholder?: string
    filtered?: boolean
    onSearch(text: string): unknown
    onPick?(): unknown
    onClear?(): unknown
    onFilter?(): unknown
  }
  request(): object | Promise<object>
}

/** The answer of the page with more conditions. */
export interface FurtherConditions {
  /** What was chosen there, for the next time. */
  data: object
  requestData: object
  filtered: boolean
}

/** Lists with a condition of their own: one that is typed or picked, and a page with more of them. */
export function searchByCondition(form: CustomForm, reload: () => unknown): ListSearch {
  const { page, keys } = form
  const { keywords, more }: ListCondition = form.definition.condition ?? {}
  if (!keywords) return { request: () => ({ ...keys }) }

  const start = startCondition(keywords)
  const text = ref(start.text)
  const values = { ...start.values }
  function narrow(condition: Condition) {
    text.value = condition.text
    Object.assign(values, condition.values)
    return reload()
  }

  const type = wheelsOf(keywords)
  const pick = async () => narrow(pickedCondition(keywords, await page.pickDate({ type, value: reopenAt(text.value) })))

  const further = ref<FurtherConditions>()
  const choose = () =>
    page.open('/pages/custom/model1/filter', {
      send: { params: { extends: keys, settings: more, data: further.value?.data } },
      on: {
        confirm(answer: FurtherConditions) {
          further.value = answer
          Object.assign(values, answer.requestData)
          return reload()
        },
      },
    })

  const bar = reactive({
    modelValue: text,
    placeholder: keywords.placeholder,
    filtered: computed(() => !!further.value?.filtered),
    onSearch: (text: string) => narrow(typedCondition(keywords, text)),
    onPick: type && pick,
    onClear: type && (() => narrow(noCondition(keywords))),
    onFilter: more && choose,
  })
  return { bar, request: () => ({ ...keys, ...values }) }
}

/** Lists that search by one of their fields and send all of them. */
export function searchByField(form: CustomForm, reload: () => unknown): ListSearch {
  const request = () => getRequest(form)
  const [first, ...others] = form.definition.datas ?? []
  const item = first?.items?.[0]
  if (!item || !others.length) return { request }

  async function pick() {
    const value = await editField(form, item!)
    if (value !== undefined) form.put(item!.name!, value)
    return reload()
  }
  function search(text: string) {
    form.put(item!.name!, text)
    return reload()
  }

  const bar = reactive({
    modelValue: computed(() => textOf(form, item)),
    placeholder: lineOf(form, item, true).placeholder,
    onSearch: search,
    onPick: item.disabled ? pick : undefined,
    onClear: item.disabled ? () => search('') : undefined,
  })
  return { bar, request }
}
