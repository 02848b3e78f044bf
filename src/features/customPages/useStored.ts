import { useAnswer } from '@/components/lists/useAnswer'
import { fill, type CustomForm } from './customForm'
import { readRecord, type Reading } from './requests'

/**
 * Fills the form with the record that its page is about: `stored`, once it has arrived. Where there is none the page tells
 * why and closes.
 */
export function useStored(form: CustomForm, reading?: Reading) {
  const read = async () => {
    const { result } = await readRecord(form, reading)
    fill(form, result)
    return { result: true }
  }
  const { answer: stored, reload } = useAnswer(read, { refused: () => void (!stored.value && form.page.back()) })
  return { stored, reload }
}
