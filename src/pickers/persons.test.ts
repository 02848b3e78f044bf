// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'
import type { PersonChoice } from '@/components/forms/pick'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { composeOn } from '@/platform/fakePage'
import type { Page } from '@/platform/page'
import { answerPersons, usePersonChoice, type PersonQuestion } from './personChoice'

const one = { name: '王敏', id: '1' }
const other = { name: '陈敏', id: '2' }

afterEach(() => void vi.restoreAllMocks())

it.each<[string, PersonQuestion, PersonChoice[], unknown[]]>([
  ['one', { radio: true }, [one], [one]],
  ['nobody', { radio: true }, [], []],
  ['nobody where that is an answer', { radio: true, canEmpty: true }, [], [null]],
  ['several', {}, [one, other], [[one, other]]],
  ['none of several', {}, [], [[]]],
])('answers whom the user chose, and leaves: %s', (_name, question, choices, answers) => {
  const answer = vi.fn()
  const back = vi.fn()
  answerPersons({ answer, back } as unknown as Page, question, choices)
  expect(answer.mock.calls.map(([, choice]) => choice)).toEqual(answers)
  expect(back).toHaveBeenCalledTimes(answers.length ? 0 : 1)
})

function choose(loaded: PersonChoice[], complete = false) {
  const toPerson = ({ id, name }: PersonChoice) => ({ PersonnelId: id, LocationName: name }) as GroupPerson
  let press!: () => Promise<void>
  const answer = vi.fn()
  const page = { onButton: (handler: typeof press) => (press = handler) }
  const { made: marked, leave } = composeOn(page, () =>
    usePersonChoice({ persons: loaded.map(toPerson), complete }, answer),
  )
  marked.value = ['2', '1']
  vi.spyOn(common.person, 'getPerson').mockImplementation(async (id) => toPerson(id === '1' ? one : other))
  return { press, answer, leave }
}

it('answers once, with persons too that the list has not come to yet', async () => {
  const { press, answer } = choose([one])
  await Promise.all([press(), press()])
  expect(answer.mock.calls).toEqual([[[one, other]]])
})

it('leaves out who is no longer in the group', async () => {
  const { press, answer } = choose([one], true)
  await press()
  expect(answer.mock.calls).toEqual([[[one]]])
})

it('does not answer after the user has left', async () => {
  const { press, answer, leave } = choose([one])
  const pressed = press()
  leave()
  await pressed
  expect(answer).not.toHaveBeenCalled()
})
