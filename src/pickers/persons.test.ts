import { mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import type { PersonChoice } from '@/components/forms/pick'
import { common } from '@/core/common'
import type { GroupPerson } from '@/core/services/groupPerson'
import { bus } from '@/platform/events'
import { pageKey, type Page } from '@/platform/page'
import { storage } from '@/platform/storage'
import { idsOf, usePersonChoice, type PersonQuestion } from './personChoice'
import { personPickers } from './personPickers'

const one = { name: '王敏', id: '1' }
const other = { name: '陈敏', id: '2' }
const [select, single, several] = Object.values(personPickers)

afterEach(() => void vi.restoreAllMocks())

it.each<[string, typeof select, PersonQuestion, PersonChoice[], string, unknown, unknown[][]]>([
  ['one', select, { src: 'a', radio: true }, [one], 'person_selected', { src: 'a', data: one }, [['selected', one]]],
  ['nobody', select, { radio: true }, [], 'person_selected', { src: '', data: null }, []],
  [
    'nobody where that is an answer',
    select,
    { radio: true, canEmpty: true },
    [],
    'person_selected',
    { src: '', data: null },
    [['selected']],
  ],
  [
    'several',
    select,
    {},
    [one, other],
    'person_selected',
    { src: '', data: [one, other] },
    [['selected', [one, other]]],
  ],
  ['none of several', select, {}, [], 'person_selected', { src: '', data: [] }, [['selected', []]]],
  ['one, older', single, { src: '1', radio: true }, [one], 'selectDeptPerson1', [one], []],
  ['several, older', several, {}, [one, other], 'selectPerson', [one, other], []],
  ['none, older', several, {}, [], 'selectPerson', undefined, []],
])('tells whom the user chose: %s', (_name, picker, question, choices, event, told, answers) => {
  const heard = vi.fn()
  const end = bus.on(event, heard)
  const emit = vi.fn()
  picker!.answer({ emit } as unknown as Page, question, choices)
  end()
  expect(heard.mock.calls).toEqual(told === undefined ? [] : [[told]])
  expect(emit.mock.calls).toEqual(answers)
})

it.each([
  [
    [one, other],
    ['1', '2'],
  ],
  ['all', []],
  [{ Persons: [one] }, []],
])('the older picker of several starts from what the phone holds: %j', (stored, marked) => {
  storage.set('personIds3', stored)
  expect(idsOf(several!.question({ src: '3' }))).toEqual(marked)
})

function choose(loaded: PersonChoice[], question?: PersonQuestion) {
  const toPerson = ({ id, name }: PersonChoice) => ({ PersonnelId: id, LocationName: name }) as GroupPerson
  let press!: () => Promise<void>
  let marked!: ReturnType<typeof usePersonChoice>
  const answer = vi.fn()
  const view = mount(
    {
      setup() {
        marked = usePersonChoice({ persons: loaded.map(toPerson), letters: [] }, answer, question)
        return () => null
      },
    },
    { global: { provide: { [pageKey as symbol]: { onButton: (handler: typeof press) => (press = handler) } } } },
  )
  marked.value = ['2', '1']
  vi.spyOn(common.person, 'getPerson').mockImplementation(async (id) => toPerson(id === '1' ? one : other))
  return { press, answer, view }
}

it('answers once, with persons too that the list has not come to yet', async () => {
  const { press, answer } = choose([one])
  await Promise.all([press(), press()])
  expect(answer.mock.calls).toEqual([[[one, other]]])
})

it.each<[string, PersonQuestion | undefined, PersonChoice[]]>([
  ['leaves out who is no longer in the group', undefined, [one]],
  ['keeps whom the opener knows by name', { chosen: [other] }, [one, other]],
])('%s', async (_name, question, answered) => {
  vi.spyOn(common.groupPerson, 'getAllPersons').mockReturnValue([{} as GroupPerson])
  const { press, answer } = choose([one], question)
  await press()
  expect(answer.mock.calls).toEqual([[answered]])
})

it('does not answer after the user has left', async () => {
  const { press, answer, view } = choose([one])
  const pressed = press()
  view.unmount()
  await pressed
  expect(answer).not.toHaveBeenCalled()
})
