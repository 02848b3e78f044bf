import { markRaw, shallowReactive, type Component } from 'vue'

interface TextQuestion {
  title?: string
  /** Shown in the empty input, and as the message where `required` refuses it. */
  placeholder?: string
  required?: boolean
  maxlength?: number
  value?: string
}

/** What the user is asked; the verdict that a "yes" gives stands above it, on the colour of its tone. */
export type Question = string | { text: string; verdict: { text: string; tone: string } }

/** An entry of an action sheet: its text, or a record that names it. */
export type Choice = string | { title?: string; text?: string; color?: string; background?: string }

interface ChoiceTexts {
  title?: string
  summary?: string
  /** The entry that holds now, as it reads: it is marked. */
  chosen?: string
}

export interface DateQuestion {
  /** How exactly: a date down to its minute, to its day (where nothing is said) and so on, or the time of a day alone. */
  type?: 'minute' | 'day' | 'month' | 'quarter' | 'year' | 'time'
  /** The date it starts at; empty is now. */
  value?: string
  startYear?: number
  endYear?: number
  startMonth?: number
  endMonth?: number
}

/** The picked parts, numbers below 10 with a leading zero, and all of them as one text, such as "2024-03-05 08:07". */
export interface PickedDate {
  year?: number
  month?: string
  day?: string
  hour?: string
  minute?: string
  quarter?: number
  result: string
}

/**
 * A page's own questions to the user. What waits for an answer goes on only when there is one: after a cancel, or when
 * another question of the same kind took its place, it never does. Messages wait for one another instead.
 */
export interface Dialogs {
  /** Says what went wrong, or something with a title. Goes on when the user has closed the message. */
  alert(message: string, title?: string): Promise<void>
  /** Whether the user agreed. */
  confirm(question: Question, yes?: string, no?: string): Promise<boolean>
  /** A line of text, as typed. */
  prompt(question: TextQuestion): Promise<string>
  /** One of a few entries, from a sheet at the bottom. */
  choose<T extends Choice>(entries: readonly T[], texts?: ChoiceTexts): Promise<T>
  pickDate(question?: DateQuestion): Promise<PickedDate>
  /** Shows a component over the page until it emits `answer` or `cancel`. */
  ask<Answer>(view: Component, props?: Record<string, unknown>): Promise<Answer>
  readonly dialogs: OpenDialogs
}

type Open<Asked, Answer> = Asked & { answer(answer: Answer): void; cancel(): void }

interface OpenDialogs {
  alert?: Open<{ message: string; title?: string }, void>
  confirm?: Open<{ question: Question; yes: string; no: string }, boolean>
  prompt?: Open<TextQuestion, string>
  choice?: Open<{ entries: readonly Choice[] } & ChoiceTexts, Choice>
  date?: Open<DateQuestion, PickedDate>
  sheet?: Open<{ view: Component; props?: Record<string, unknown> }, unknown>
}

export function createDialogs(): Dialogs {
  const dialogs = shallowReactive<OpenDialogs>({})
  const messages: { message: string; title?: string; closed: Promise<void> }[] = []

  const open = <A>(kind: keyof OpenDialogs, question: object) =>
    new Promise<A>((resolve) => {
      // another may have taken its place
      const cancel = () => void (dialogs[kind] === asked && (dialogs[kind] = undefined))
      const answer = (given: A) => {
        cancel()
        resolve(given)
      }
      const asked = { ...question, answer, cancel }
      Object.assign(dialogs, { [kind]: asked })
    })

  /** One after another; what several have to say at once is read once. */
  function alert(message: string, title?: string) {
    const same = messages.find((other) => other.message === message && other.title === title)
    if (same) return same.closed
    const show = () => open<void>('alert', { message, title }).then(() => void messages.shift())
    const last = messages.at(-1)
    const closed = last ? last.closed.then(show) : show()
    messages.push({ message, title, closed })
    return closed
  }

  return {
    dialogs,
    alert,
    confirm: (question, yes = '确定', no = '取消') => open('confirm', { question, yes, no }),
    prompt: (question) => open('prompt', question),
    choose: (entries, texts) => open('choice', { entries, title: '请选择', ...texts }),
    pickDate: (question = {}) => open('date', question),
    ask: (view, props) => open('sheet', { view: markRaw(view), props }),
  }
}
