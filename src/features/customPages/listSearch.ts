import { computed, reactive, ref, shallowRef } from 'vue'
import { pickedCondition, reopenAt, startCondition, typedCondition, wheelsOf, type Condition } from './condition'
import {
  editField,
  getRequest,
  lineOf,
  put,
  textOf,
  type CustomForm,
  type FormState,
  type PageInput,
} from './customForm'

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
  data: FormState
  requestData: object
  filtered: boolean
}

/** Lists with a condition of their own: one that is typed or picked, and a page with more of them. */
export function searchByCondition(form: CustomForm, reload: () => unknown): ListSearch {
  const { page, keys } = form
  const { keywords, more } = form.definition
  if (!keywords) return { request: () => ({ ...keys }) }

  const start = startCondition(keywords)
  const text = ref(start.text)
  /** What each condition says now. The latest goes over the others, and what was taken back says nothing any more. */
  const conditions = new Map<unknown, object>([[keywords, start.values]])
  function narrow(by: unknown, values?: object) {
    conditions.delete(by)
    if (values) conditions.set(by, values)
    return reload()
  }
  function search(condition?: Condition) {
    text.value = condition?.text ?? ''
    return narrow(keywords, condition?.values)
  }

  const type = wheelsOf(keywords)
  const pick = async () => search(pickedCondition(keywords, await page.pickDate({ type, value: reopenAt(text.value) })))

  const further = shallowRef<FurtherConditions>()
  const choose = () =>
    page.open('/pages/custom/model1/filter', {
      on: {
        fastParam: (give) => give({ extends: keys, settings: more, data: further.value?.data } satisfies PageInput),
        confirm(answer: FurtherConditions) {
          further.value = answer
          // the keys of the list, which the answer has, too, say nothing against what was searched for
          const isChosen = ([name, value]: [string, unknown]) => JSON.stringify(keys[name]) !== JSON.stringify(value)
          return narrow(more, Object.fromEntries(Object.entries(answer.requestData).filter(isChosen)))
        },
      },
    })

  const bar = reactive({
    modelValue: text,
    placeholder: keywords.placeholder,
    filtered: computed(() => !!further.value?.filtered),
    onSearch: (text: string) => search(typedCondition(keywords, text)),
    onPick: type && pick,
    onClear: type && (() => search()),
    onFilter: more && choose,
  })
  return { bar, request: () => Object.assign({ ...keys }, ...conditions.values()) }
}

/** Lists that search by one of their fields and send all of them. */
export function searchByField(form: CustomForm, reload: () => unknown): ListSearch {
  const request = () => getRequest(form)
  const { blocks } = form.definition
  const item = blocks[0]?.parts[0]?.items[0]
  if (!item || blocks.length < 2) return { request }

  async function pick() {
    const value = await editField(form, item!)
    if (value !== undefined) put(form, item!.name, value)
    return reload()
  }
  function search(text?: string) {
    put(form, item!.name, text)
    return reload()
  }

  const bar = reactive({
    modelValue: computed(() => textOf(form, item)),
    placeholder: lineOf(form, item, true).placeholder,
    onSearch: search,
    onPick: item.disabled ? pick : undefined,
    onClear: item.disabled ? () => search() : undefined,
  })
  return { bar, request }
}
