/*
 * Follows a patrol draft from opening to sending: `edit` makes it ready, `fitDescription` keeps
 * the description in step with the ticks, `patrolJson` builds the request, and `mergeItems` joins
 * the user's ticks with a newer state from the server.
 */
import { expect, it } from 'vitest'
import { edit, fitDescription, mergeItems, patrolJson } from './draft'
import type { PatrolDraft } from './records'

/**
 * Two items without trouble, A and B; after `edit` the other trouble stands behind them at index
 * 2.
 */
const draft = (fields: Partial<PatrolDraft> = {}): PatrolDraft => ({
  DangerSrcId: 'S',
  SrcName: '配电室',
  HidTroubles: ['A', 'B'].map((id) => ({ HidTroubleId: id, HidTroubleName: id, HasHidTrouble: false })),
  HasOtherHidTrouble: false,
  CreatePerson: { PersonnelId: 'P', LocationName: '王建国' },
  ...fields,
})

it.each([
  ['says that all is in order', [], undefined, '无隐患'],
  ['takes that back when the first trouble is ticked', [0], '无隐患', ''],
  ['takes that back when only another trouble is ticked', [2], '无隐患', ''],
  ['keeps what the user wrote, with trouble', [0, 1], '渗漏', '渗漏'],
  ['keeps what the user wrote, without', [], '已清扫', '已清扫'],
])('%s', (_, ticked, OtherInfo, expected) => {
  // `edit` already fits the description once, so the first case has its '无隐患' from here; the call
  // after the ticks tests the change.
  const patrol = edit(draft({ OtherInfo }))
  for (const place of ticked) patrol.HidTroubles[place]!.HasHidTrouble = true
  fitDescription(patrol)
  expect(patrol.OtherInfo).toBe(expected)
})

it('begins without "无隐患" where a draft has a ticked item', () => {
  const [item, ...others] = draft().HidTroubles
  const HidTroubles = [{ ...item!, HasHidTrouble: true }, ...others]
  expect(edit(draft({ HidTroubles })).OtherInfo).toBe('')
})

it('sends an assignment only where there is trouble', () => {
  const CheckProp = { Id: 'N', Name: '日常检查' }
  const patrol = edit(draft({ DegreeOfEmerg: 5, RectEndDate: '2027-02-03 00:00:00', CheckProp }))
  // `InspectionId` is undefined here, which `toEqual` ignores. Degree, date and persons are absent
  // because nothing is ticked.
  expect(patrolJson(patrol, 1, {})).toEqual({
    OpType: 1,
    DangerSrcId: 'S',
    OtherInfo: '无隐患',
    HidTroubles: [],
    HasOtherHidTrouble: false,
    CheckPropId: 'N',
    Files: {},
  })

  // B goes out by its id, whereas index 2 has none and shows only in `HasOtherHidTrouble`. The
  // degree 5, being neither 1 nor 2, was made 0 by `edit`.
  patrol.HidTroubles[1]!.HasHidTrouble = patrol.HidTroubles[2]!.HasHidTrouble = true
  patrol.RectManager = patrol.ReChecker = patrol.CreatePerson
  expect(patrolJson(patrol, 0, {})).toMatchObject({
    HidTroubles: ['B'],
    HasOtherHidTrouble: true,
    DegreeOfEmerg: 0,
    RectEndDate: '2027-02-03 00:00:00',
    RectManager: 'P',
    ReChecker: 'P',
  })
})

it('keeps what two phones found, each on other items', () => {
  const items = (...found: string[]) =>
    ['A', 'B', 'C'].map((id) => ({ HidTroubleId: id, HidTroubleName: id, HasHidTrouble: found.includes(id) }))
  // Since the earlier state the user ticked A and unticked B, and both changes win. C was not
  // touched here, so the tick that the server has by now stays.
  expect(mergeItems(items('A'), items('B'), items('B', 'C'))).toEqual(items('A', 'C'))
})
