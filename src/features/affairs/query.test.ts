/*
 * Checks the query sent for a list of affairs and the status tabs above it. The JSON is parsed
 * before comparing, so the order of its keys does not matter.
 */
import { describe, expect, it } from 'vitest'
import { queryJson, statusTabs } from './query'

describe('a list of affairs', () => {
  it('asks for what the user chose, and nothing more', () => {
    expect(JSON.parse(queryJson('1', null, ''))).toEqual({ Range: '1', DataStatus: null, Keywords: '' })
    // A `MarkGrade` of 0 is a choice and must survive, and the label is reduced to its `LabelId`.
    const chosen = { StartDate: '2024-05-01', EndDate: null, ProjectId: 'P1', MarkGrade: 0, Label: { LabelId: 'L1' } }
    expect(JSON.parse(queryJson('1', 2, '阀', chosen))).toEqual({
      Range: '1',
      DataStatus: 2,
      StartDate: '2024-05-01',
      EndDate: null,
      ProjectId: 'P1',
      MarkGrade: 0,
      LabelId: 'L1',
      Keywords: '阀',
    })
    // After a reset the label has no id, so the query has no `LabelId` key at all, while the other
    // emptied fields are still sent.
    const reset = { StartDate: null, EndDate: null, ProjectId: '', MarkGrade: null, Label: { LabelName: '' } }
    expect(JSON.parse(queryJson('1', null, '', reset))).toEqual({
      Range: '1',
      DataStatus: null,
      StartDate: null,
      EndDate: null,
      ProjectId: '',
      MarkGrade: null,
      Keywords: '',
    })
  })

  it('has no completed affairs among the urgent ones', () => {
    // 40 is 8 + 32, completed in time or late, asked for in one tab; range '7' lacks it.
    expect(statusTabs('1').map(({ value }) => value)).toEqual([null, 2, 16, 40])
    expect(statusTabs('7').map(({ value }) => value)).toEqual([null, 2, 16])
  })
})
