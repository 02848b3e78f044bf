import { useAnswer } from '@/components/lists/useAnswer'
import { fill, type CustomForm } from './customForm'
import { readRecord, type Reading } from './requests'

/** Fills the form with the record that its page is about: `stored`, once it has arrived. */
export function useStored(form: CustomForm, reading?: Reading) {
  const { answer: stored, reload } = useAnswer(async () => {
    const { result } = await readRecord(form, reading)
    fill(form, result)
    return { result: true }
  })
  return { stored, reload }
}
