import { useEdited } from '@/components/forms/useEdited'
import { useAnswer } from '@/components/lists/useAnswer'
import { stateOf, type CustomForm, type FormState } from './customForm'
import { readRecord, type Reading } from './requests'

const reader = (form: CustomForm, reading?: Reading) => async () =>
  stateOf(form.definition, (await readRecord(form, reading)).result)

/**
 * Fills the form with the record that its page is about: `stored`, once it has arrived. Where there is none the page tells
 * why and closes.
 */
export function useStored(form: CustomForm, reading?: Reading, start = true) {
  const read = reader(form, reading)
  const { answer: stored, reload } = useAnswer(
    async () => {
      form.held.value = await read()
      return { result: true }
    },
    { start, refused: () => void (!stored.value && form.page.back()) },
  )
  return { stored, reload }
}

/** The same for a record that is changed here, or a new one, which is kept until it is saved. */
export function useEditedForm(form: CustomForm, { isNew, ...reading }: Reading & { isNew?: boolean } = {}) {
  const { definition } = form
  // who changes a part of something decides on the whole
  const wholes = new Map<string, string[]>()
  for (const { name, key } of definition.holders) {
    const [whole = ''] = name.split('.')
    wholes.set(whole, [...(wholes.get(whole) ?? []), key])
  }
  return (form.held = useEdited<FormState>({
    ...(isNew ? { blank: () => stateOf(definition) } : { read: reader(form, reading) }),
    together: [...wholes.values()],
  }))
}
