// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { createChannel } from '@/platform/events'
import { composeOn } from '@/platform/fakePage'
import { showFailure } from '@/core/http/failure'
import { createPage, usePage } from '@/platform/page'
import { dateRange, faultOf, kindOf, personField, readField, writeField, type Field } from './fields'
import { orderDates } from './orderDates'
import { useSave } from './useSave'

// The date to move is the one that was not picked. It gives way only when both dates are there and
// in the wrong order; while it is empty, `fill` decides. With EndDate picked and fill 'end', the
// empty start stays, since only 'start' or 'both' would fill it. Dates are compared as strings,
// which works because they all begin with the year and have equal length.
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
  // A new object for each row, because `orderDates` changes the range it is given and returns
  // nothing.
  const range = { StartDate, EndDate } as { StartDate: string; EndDate: string }
  orderDates(range, picked, fill)
  expect([range.StartDate, range.EndDate]).toEqual(expected)
})

it('keeps a value whose parts lie side by side in the record', () => {
  // The keys name the parts of the value, the texts say where each part stands in the record. A
  // point leads one level down, so the id and the name may lie at different depths.
  const project: Field = { label: '', kind: 'project', key: { AffairId: 'ProjectId', AffName: 'Texts.ProjectName' } }
  const record = {}
  writeField(record, project, { AffairId: '7', AffName: 'New boiler' })
  expect(record).toEqual({ ProjectId: '7', Texts: { ProjectName: 'New boiler' } })
  expect(readField(record, project)).toEqual({ AffairId: '7', AffName: 'New boiler' })
})

// Nobody is chosen whether the field is absent, null, or an object whose name is empty.
it.each([{}, { Manager: null }, { Manager: { LocationName: '' } }])('misses who is needed in %j', (record) => {
  expect(faultOf(personField('Manager', '负责人'), record, false)).toBe('请选择负责人')
})

it.each([
  ['day', '2024-05-06'],
  ['minute', '2024-05-06 00:00'],
] as const)('shows a date as exactly as it is chosen: to the %s', (type, shown) => {
  const field: Field = { label: '', key: '', kind: 'date', date: { type } }
  expect(kindOf(field)!.text('2024-05-06 00:00:00', field)).toBe(shown)
})

it('keeps the dates of a filter in order', () => {
  const [start, end] = dateRange('') as [Field, Field]
  const conditions = { StartDate: null, EndDate: null }
  // The end is written first, while the start is still null, and must not fill it. Only then comes
  // a start of 05-10, later than the end of 05-01, which moves the end to 05-10.
  writeField(conditions, end, '2024-05-01')
  expect(conditions.StartDate).toBeNull()
  writeField(conditions, start, '2024-05-10')
  expect(conditions).toEqual({ StartDate: '2024-05-10', EndDate: '2024-05-10' })
})

/** A form on a page of its own, whose dialogs a test answers. */
function openForm<T>(setup: () => T) {
  // Opening and going back do nothing here, but failures go through the real `showFailure`.
  const page = createPage({ path: '/form' }, {}, createChannel()[1], {
    open: vi.fn(),
    back: vi.fn(),
    fail: showFailure,
  })
  return { page, form: composeOn(page, setup).made }
}

it('saves once however often and whatever button is tapped, and again after a failure', async () => {
  const steps: string[] = []
  let refuse = true
  // The delay keeps a save under way long enough for another button to be tapped before the answer
  // comes.
  const send = vi.fn(async () => {
    await new Promise((answered) => setTimeout(answered, 100))
    return refuse ? Promise.reject({ data: { message: 'refused' } }) : { result: 7 }
  })
  let missing: string | undefined = 'a name'
  const { page, form } = openForm(() => ({
    save: useSave({
      // what it needs may take a while
      check: async () => missing,
      question: 'save?',
      send,
      success: 'saved',
      done: (result) => steps.push(`done ${result}`),
    }),
    submit: useSave({ question: 'submit?', send, done: () => steps.push('submitted') }),
  }))
  const { dialogs } = page

  // The text that `check` gives is shown as an alert, and the attempt ends there without a
  // question. The promise resolves once the alert is answered.
  const refused = form.save()
  await vi.waitFor(() => expect(dialogs.alert?.message).toBe('a name'))
  dialogs.alert!.answer()
  await refused

  missing = undefined
  const failed = form.save()
  await vi.waitFor(() => expect(dialogs.confirm?.question).toBe('save?'))
  dialogs.confirm!.answer(true)
  // A refused send rejects the promise of the save itself, and the form must be ready for the next
  // attempt afterwards.
  await expect(failed).rejects.toBeTruthy()

  refuse = false
  // Both taps share one question, so a single answer settles both promises.
  const taps = [form.save(), form.save()]
  await vi.waitFor(() => expect(dialogs.confirm).toBeDefined())
  dialogs.confirm!.answer(true)
  // Two calls are the refused one and this one. Waiting for the second makes sure that `submit` is
  // tapped while the save is being sent.
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
  taps.push(form.submit())
  await Promise.all(taps)
  expect(dialogs.confirm).toBeUndefined()
  expect(send).toHaveBeenCalledTimes(2)
  // Neither the second tap nor `submit` ran a `done` of its own.
  expect(steps).toEqual(['done 7'])
})

it('can save again after a question was cancelled that the save waited for', async () => {
  const send = vi.fn(async () => ({ result: 0 }))
  const { page, form } = openForm(() => {
    const { prompt } = usePage()
    // `void` drops the typed text, since a text returned from `check` would count as something
    // missing.
    return { save: useSave({ check: async () => void (await prompt({})), send, done: () => {} }) }
  })

  // Not awaited, as its question is cancelled next. The question is already there when `save`
  // returns, so the test can reach it without waiting.
  form.save()
  page.dialogs.prompt!.cancel()
  const saved = form.save()
  page.dialogs.prompt!.answer('me')
  await saved
  expect(send).toHaveBeenCalledOnce()
})

it('has a form signed before it asks, and stays until the answer is there, also to a second attempt', async () => {
  let answer!: (reply: { result: number }) => void
  // The first call fails without any message. Later ones stay open until the test calls `answer`.
  const send = vi
    .fn<(signature?: string) => Promise<{ result: number }>>(() => new Promise((resolve) => (answer = resolve)))
    .mockRejectedValueOnce({})
  const { page, form } = openForm(() => ({
    save: useSave({ signature: 'report', question: 'sure?', send, done() {} }),
  }))
  // A handler that returns true has taken the key press, so the page stays.
  const pressBack = () => page.events.backPress.some((handler) => handler() === true)

  const saved = form.save()
  // the pad is loaded first
  const ask = () => expect(page.dialogs.sheet?.props).toEqual({ title: 'report', question: 'sure?' })
  await vi.waitFor(ask, 20_000)
  page.dialogs.sheet!.answer([[{ X: 1, Y: 2 }]])
  await vi.waitFor(() => expect(page.dialogs.confirm?.yes).toBe('重试'))
  page.dialogs.confirm!.answer(true)
  // The second attempt sends the same strokes again, without asking for another signature.
  await vi.waitFor(() => expect(send.mock.calls).toEqual([['[[{"X":1,"Y":2}]]'], ['[[{"X":1,"Y":2}]]']]))
  expect(pressBack()).toBe(true)
  answer({ result: 1 })
  await saved
  expect(pressBack()).toBe(false)
})
