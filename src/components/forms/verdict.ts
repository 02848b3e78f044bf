import type { Question } from '@/platform/dialogs'
import type { Tone } from '../display/facts'

/** One of the ways to decide something. */
export interface Verdict<Value> {
  title: string
  value: Value
  tone: Tone
}

/** Asks before it is sent, with what was decided above the question. */
export function askWith<Value>(text: string, verdicts: readonly Verdict<Value>[], chosen: Value): Question {
  const { title, tone } = verdicts.find(({ value }) => value === chosen)!
  return { text, verdict: { text: title, tone } }
}
