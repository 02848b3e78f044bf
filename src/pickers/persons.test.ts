// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'
import type { PersonChoice } from '@/components/forms/pick'
import { letterGroups } from '@/components/persons/letterGroups'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { composeOn } from '@/platform/fakePage'
import type { Page } from '@/platform/page'
import { answerPersons, usePersonChoice, type PersonQuestion } from './personChoice'

const one = { name: '王敏', id: '1' }
const other = { name: '陈敏', id: '2' }
/**
 * Belongs to the record in `choose`, but no case puts him into the loaded list.
 */
const former = { name: '李强', id: '3' }

// the group's list stays as each test gives it
vi.stubGlobal('fetch', () => new Promise(() => {}))
/**
 * `answerPersons` reads this shared list by itself instead of being given it, so the tests fill
 * it, and it is cleared after each of them lest persons leak into the next case.
 */
const { list, clear } = common.groupPerson
afterEach(clear)

const toPerson = ({ id, name }: PersonChoice) => ({ PersonnelId: id, LocationName: name }) as GroupPerson

// `[null]` is one answer that says nobody, while `[]` is no answer, after which the page just goes
// back. The optional last column is the group's list; it is empty in the one case where `canEmpty`
// alone must not lead to null.
it.each<[string, PersonQuestion, PersonChoice[], unknown[], PersonChoice[]?]>([
  ['one', { radio: true }, [one], [one]],
  ['nobody', { radio: true }, [], []],
  ['nobody where that is an answer', { radio: true, canEmpty: true }, [], [null]],
  ['whom the opener has, where nobody is on show yet', { radio: true, canEmpty: true }, [], [], []],
  ['several', {}, [one, other], [[one, other]]],
  ['none of several', {}, [], [[]]],
])('answers whom the user chose, and leaves: %s', (_name, question, choices, answers, shown = [one, other]) => {
  list.persons = shown.map(toPerson)
  const answer = vi.fn()
  const back = vi.fn()
  answerPersons({ answer, back } as unknown as Page, question, choices)
  expect(answer.mock.calls.map(([, choice]) => choice)).toEqual(answers)
  // Either an answer or a step back, never both: `answerPersons` does not call `back` itself after
  // answering.
  expect(back).toHaveBeenCalledTimes(answers.length ? 0 : 1)
})

/** What "确定" answers while the group's list stands as given, and the persons on show. */
function choose(loaded: PersonChoice[], complete: boolean, unmarked?: PersonChoice) {
  const persons = loaded.map(toPerson)
  // The shared list is filled in place. One letter counts all persons, so the rows under it add up
  // to the list.
  Object.assign(list, { persons, letters: [{ Initial: 'A', RecordCount: persons.length }], complete })
  let press!: () => void
  const answer = vi.fn()
  // Stands for the page and keeps the button's handler, so that `press` can confirm later.
  const page = { onShow() {}, onPullDown() {}, onButton: (handler: typeof press) => (press = handler) }
  const { marked, group, start } = composeOn(page, () => usePersonChoice(answer)).made
  // The order differs from that of the loaded list, which lets the cases tell whose order an
  // answer follows.
  const named = [former, other, one]
  start({ selects: named.map(({ id }) => id), named })
  // Unmarking comes after `start`, which sets the marks anew and would undo it.
  marked.value = marked.value.filter((id) => id !== unmarked?.id)
  press()
  const shown = letterGroups(group.value).flatMap(({ rows }) => rows.map(({ LocationName }) => LocationName))
  return { answers: answer.mock.calls, shown }
}

// In the first case only `one` is loaded and the list is incomplete: he is found there, and
// `former` and `other` follow in the order of the record, though not on show. In the second the
// list is complete, so `former` is put on top and answered first. In the third he is unmarked: he
// stays on show but is not answered.
it.each<[string, Parameters<typeof choose>, PersonChoice[], string]>([
  ['whom the list has not come to yet', [[one], false], [one, former, other], '王敏'],
  ['who has left the group', [[one, other], true], [former, one, other], '李强 王敏 陈敏'],
  ['not who was unmarked after leaving it', [[one, other], true, former], [one, other], '李强 王敏 陈敏'],
])('keeps those of the record: %s', (_name, given, kept, names) => {
  const { answers, shown } = choose(...given)
  expect(answers).toEqual([[kept]])
  expect(shown.join(' ')).toBe(names)
})
