import { computed, reactive, watch } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { applyConfig } from '@/core/services/applyConfig'
import { missingUnseen, templateLines, valuesOf, type FieldValues } from './templateForm'

/**
 * The form of a kind of application, over the values that the page keeps. Without it there is nothing to fill in or send:
 * the page says so, and offers to read it again.
 */
export function useTemplateForm(kind: () => string | undefined) {
  const { answer: template, reload } = useAnswer(async () => ({ result: await applyConfig.getConfig(kind()!) }), {
    start: false,
  })
  watch(kind, (known) => known && reload(), { immediate: true })
  const lines = computed(() => templateLines(template.value?.Fields ?? []))

  /** What no line says by itself. A form that the server has changed meanwhile has to be looked at first. */
  async function check(values: FieldValues) {
    const missing = missingUnseen(lines.value, values)
    if (missing) return missing
    // without a connection the save itself says so
    await applyConfig.renew().catch(() => {})
    const newest = await applyConfig.getConfig(kind()!)
    if (JSON.stringify(newest.Fields) === JSON.stringify(template.value!.Fields)) return
    template.value = newest
    return '申请表单已更新，请核对后重新提交！'
  }

  const toSend = (values: FieldValues) => valuesOf(template.value!.Fields, values)
  return reactive({ template, lines, check, toSend })
}
