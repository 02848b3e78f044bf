import { changeSaved, formOf, holdPart } from '@/components/forms/form'
import { useEdited } from '@/components/forms/useEdited'
import { useAnswer } from '@/components/lists/useAnswer'
import { takeStored } from '@/components/photos/fileList'
import { utility } from '@/core/utility'
import { fill, stateOf, type CustomForm, type FormState } from './customForm'
import type { Row } from './definition'
import { readRecord, type Reading } from './requests'
import { mergeRows } from './rowChanges'

/**
 * Fills the form with the record that its page is about: `stored`, once it has arrived. Where there is none the page tells
 * why and closes.
 */
export function useStored(form: CustomForm, reading?: Reading, start = true) {
  const read = async () => {
    const { result } = await readRecord(form, reading)
    changeSaved(form.page, () => fill(form, result))
    return { result: true }
  }
  const refused = () => void (!stored.value && form.page.back())
  const { answer: stored, reload } = useAnswer(read, { start, refused })
  return { stored, reload }
}

/** The same for a record that is changed here, or a new one, which is kept until it is saved. */
export function useEditedForm(form: CustomForm, { isNew, ...reading }: Reading & { isNew?: boolean } = {}) {
  const { definition, page } = form
  // who changes a part of something decides on the whole
  const wholes = new Map<string, string[]>()
  for (const { name, key } of definition.holders) {
    const [whole = ''] = name.split('.')
    wholes.set(whole, [...(wholes.get(whole) ?? []), key])
  }
  async function read() {
    form.loaded = (await readRecord(form, reading)).result
    return stateOf(definition, form.loaded)
  }
  const blank = () => stateOf(definition)
  const tables = form.fields.filter(({ ctrtype }) => ctrtype === 'table')
  const merge = Object.fromEntries(
    tables.map(({ key, idname }) => [
      key,
      // rows that an unanswered save has added are no others'
      (own: Row[], before: Row[], now: Row[]) => (formOf(page).unanswered ? own : mergeRows(own, before, now, idname)),
    ]),
  )
  form.held = useEdited<FormState>({ ...(isNew ? { blank } : { read }), together: [...wholes.values()], merge })

  // what else the record has is shown, too, and no user's
  const { parts } = formOf(page)
  const isRestored = holdPart(page, 'loaded', {
    say: () => undefined,
    isChanged: () => !!parts.get('record')?.isChanged(),
    keep: () => form.loaded,
    restore: (loaded) => (form.loaded = loaded),
    saved: () => () => {},
  })
  // the server may have given the page more fields since it was kept
  if (isRestored) form.held.value = { ...stateOf(definition, form.loaded), ...form.held.value }
  return form.held
}

/**
 * What a save takes over of the record: what was changed after one whose answer got lost goes as a change, without the files
 * that are there by now. Nothing where there are tables: rows that were added can't be told from those that are there.
 */
export function takesChanges(form: CustomForm, reading?: Reading) {
  if (form.fields.some(({ ctrtype }) => ctrtype === 'table')) return
  const lists = form.fields.filter(({ ctrtype }) => ctrtype === 'files' || ctrtype === 'imgs')
  return async (_: unknown, earlier: boolean) => {
    if (!earlier || !lists.length) return
    const { result } = await readRecord(form, reading)
    for (const { key, name } of lists) form.state[key] = takeStored(form.state[key], utility.getObjValue(result, name))
  }
}
