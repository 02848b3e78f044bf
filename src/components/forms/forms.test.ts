import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { pageKey, type Page } from '@/platform/page'
import { dateRange, readField, writeField, type Field } from './fields'
import { orderDates } from './orderDates'
import { useSave } from './useSave'

it.each([
  [
    'a start after the end moves the end',
    ['2024-05-10', '2024-05-01'],
    'StartDate',
    undefined,
    ['2024-05-10', '2024-05-10'],
  ],
  [
    'an end before the start moves the start',
    ['2024-05-10', '2024-05-01'],
    'EndDate',
    undefined,
    ['2024-05-01', '2024-05-01'],
  ],
  ['dates in order stay', ['2024-05-01', '2024-05-10'], 'StartDate', 'both', ['2024-05-01', '2024-05-10']],
  ['an empty end stays', ['2024-05-10', ''], 'StartDate', undefined, ['2024-05-10', '']],
  ['an empty end is filled', ['2024-05-10', ''], 'StartDate', 'end', ['2024-05-10', '2024-05-10']],
  ['an empty start stays', ['', '2024-05-10'], 'EndDate', 'end', ['', '2024-05-10']],
  ['an empty start is filled', ['', '2024-05-10'], 'EndDate', 'both', ['2024-05-10', '2024-05-10']],
] as const)('%s', (_, [StartDate, EndDate], picked, fill, expected) => {
  const range = { StartDate, EndDate } as { StartDate: string; EndDate: string }
  orderDates(range, picked, fill)
  expect([range.StartDate, range.EndDate]).toEqual(expected)
})

it('keeps a value whose parts lie side by side in the record', () => {
  const project: Field = { label: '', kind: 'project', key: { AffairId: 'ProjectId', AffName: 'Texts.ProjectName' } }
  const record = {}
  writeField(record, project, { AffairId: '7', AffName: 'New boiler' })
  expect(record).toEqual({ ProjectId: '7', Texts: { ProjectName: 'New boiler' } })
  expect(readField(record, project)).toEqual({ AffairId: '7', AffName: 'New boiler' })
})

it('keeps the dates of a filter in order', () => {
  const [start, end] = dateRange('') as [Field, Field]
  const conditions = { StartDate: null, EndDate: null }
  writeField(conditions, end, '2024-05-01')
  expect(conditions.StartDate).toBeNull()
  writeField(conditions, start, '2024-05-10')
  expect(conditions).toEqual({ StartDate: '2024-05-10', EndDate: '2024-05-10' })
})

it('saves once however often and whatever button is tapped, and again after a failure', async () => {
  const steps: string[] = []
  const page = {
    alert: async (text: string) => void steps.push(text),
    confirm: async () => true,
  } as unknown as Page
  let refuse = true
  const send = vi.fn(async () => (refuse ? Promise.reject({ data: { message: 'refused' } }) : { result: 7 }))
  let missing: string | undefined = 'a name'
  let save!: () => Promise<unknown>
  let submit!: () => Promise<unknown>
  mount(
    {
      setup() {
        save = useSave({
          check: () => missing,
          question: 'save?',
          send,
          success: 'saved',
          done: (result) => steps.push(`done ${result}`),
        })
        submit = useSave({ question: 'submit?', send, done: () => steps.push('submitted') })
        return () => null
      },
    },
    { global: { provide: { [pageKey as symbol]: page } } },
  )

  await save()
  expect(steps).toEqual(['a name'])
  missing = undefined
  await expect(save()).rejects.toBeTruthy()
  refuse = false
  await Promise.all([save(), save(), submit()])
  expect(send).toHaveBeenCalledTimes(2)
  expect(steps).toEqual(['a name', 'saved', 'done 7'])
})
