import { computed, reactive, ref } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { applyConfig } from '@/core/services/applyConfig'
import { missingIn, templateLines, valuesOf, type FieldValues } from './templateForm'

/**
 * The form of a kind of application with its values. Without it there is nothing to fill in or send: the page says so, and
 * offers to read it again.
 */
export function useTemplateForm(find: () => Promise<{ kind: string; stored?: object }>) {
  const values = ref<FieldValues>({})
  let kind: string

  const { answer: template } = useAnswer(async () => {
    const found = await find()
    kind = found.kind
    const result = await applyConfig.getConfig(kind)
    values.value = valuesOf(result.Fields, found.stored)
    return { result }
  })
  const lines = computed(() => templateLines(template.value?.Fields ?? []))

  /** What is missing. A form that the server has changed meanwhile has to be looked at first. */
  async function check() {
    const missing = missingIn(lines.value, values.value)
    if (missing) return missing
    // without a connection the save itself says so
    await applyConfig.renew().catch(() => {})
    const newest = await applyConfig.getConfig(kind).catch(() => undefined)
    if (!newest) return '该类申请已停用，不能提交！'
    if (JSON.stringify(newest.Fields) === JSON.stringify(template.value!.Fields)) return
    template.value = newest
    values.value = valuesOf(newest.Fields, values.value)
    return '申请表单已更新，请核对后重新提交！'
  }

  return reactive({ template, lines, values, check })
}
