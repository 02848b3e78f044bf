/*
 * Checks that `readAnswer` restores the same value whichever way a server wrote what is empty:
 * each sample is thinned out as a server would do it, and has to come back whole.
 */
import { expect, it } from 'vitest'
import { readAnswer } from './answers'

const isEmpty = (value: unknown) => typeof value === 'object' && !!value && !Object.keys(value).length

it.each([
  ['an empty list', '/uni/File/GetLabels', []],
  ['an empty page of rows', '/uni/Affair/AffApply/GetApplys', { PagingData: [], TotalPagingCount: 0 }],
  ['rows without a person', '/uni/Affair/AffApply/GetApplys', { PagingData: [{ CreatePerson: {}, OtherData: {} }] }],
  ['a tree', '/uni/Affair/AffItem/GetLabelTree', [{ Childs: [{ Childs: [{ Name: '废水', Childs: [] }] }] }]],
  ['a record of the safety edition', '/and/Security/SecCheck/AddRect', { Manager: {}, Files: [] }],
  ['what may be missing with all that it has', '/and/PollutionSrc/GetProductionFlow', { Wastegas: undefined }],
])('reads %s alike where a server writes null and where it leaves out what is empty', (_, path, answer) => {
  for (const nothing of [null, undefined]) {
    // The replacer sees a value before what is inside it: a row `{ Childs: [] }` still has its key
    // and stays, while the list in it goes. The wrapper `{ answer }` lets the whole answer be
    // missing, too.
    const sent = JSON.stringify({ answer }, (_, value) => (isEmpty(value) ? nothing : value))
    expect(readAnswer(JSON.parse(sent).answer, path)).toEqual(answer)
  }
})

it('keeps places in a list, texts, and the news that there is no record', () => {
  const answer = { PagingData: [null, { ChatId: 'A', Message: null, Files: null, CreatePerson: null }], Total: 0 }
  // Strict equality tells a key that holds undefined from one that is left out: `Message` has to
  // stay as a key.
  expect(readAnswer(answer, '/uni/Affair/AffItem/GetChats')).toStrictEqual({
    PagingData: [null, { ChatId: 'A', Message: undefined, Files: [], CreatePerson: {} }],
    Total: 0,
  })
  expect(readAnswer(null, '/uni/Affair/AffItem/GetAffairDetail')).toBeNull()
})
