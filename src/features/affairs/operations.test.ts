/*
 * Checks that a history is cut into months without being sorted.
 */
import { expect, it } from 'vitest'
import { byMonth } from './operations'

// The last date is in May again, after one in April. As `byMonth` compares only with the latest
// group, it opens a second May instead of adding to the first.
it('groups a history by months', () => {
  const dates = ['2024-05-03 09:15:00', '2024-05-01 08:00:00', '2024-04-30 17:30:00', '2024-05-02 10:00:00']
  const history = dates.map((ModifyDate, place) => ({ ModifyDate, Operation: `步骤${place}` }))
  expect(byMonth(history)).toEqual([
    {
      title: '2024年05月',
      entries: [
        { time: '03日 09:15:00', text: '步骤0' },
        { time: '01日 08:00:00', text: '步骤1' },
      ],
    },
    { title: '2024年04月', entries: [{ time: '30日 17:30:00', text: '步骤2' }] },
    { title: '2024年05月', entries: [{ time: '02日 10:00:00', text: '步骤3' }] },
  ])
})
