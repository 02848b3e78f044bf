/*
 * Lets a second session hold a draft open while the first submits it, then checks that the second
 * one's late save is refused. Another account finally reads the record to see the submitted text
 * unchanged.
 */
import { expect, it } from 'vitest'
import { signIn } from '../lib/testing'

const family = '/and/Security/RandomSnap/'

it('keeps what was submitted from a draft that is open on another phone', async () => {
  const [phone, other] = await Promise.all([signIn('worker'), signIn('worker')])
  const { result: infos } = await phone('/uni/Home/GetGeneralInfo')
  const { PersonnelId } = infos.Person
  const draft = { OpType: 0, AreaName: '配电室', OtherInfo: '柜门未关', Files: {}, DegreeOfEmerg: 1 }
  const { RandomSnapId } = (await phone(family + 'SaveRandomSnap', { DataJson: draft })).result
  await other(family + 'GetRandomSnapEditDetail', { RandomSnapId })

  const whole = { ...draft, RandomSnapId, OpType: 1, RectManager: PersonnelId, ReChecker: PersonnelId }
  // Only RectEndDate is missing here; the refused attempt has to leave the draft open, or the next
  // save with the date couldn't submit it.
  expect((await phone(family + 'SaveRandomSnap', { DataJson: whole })).code).not.toBe(200)
  await phone(family + 'SaveRandomSnap', { DataJson: { ...whole, RectEndDate: '2030-01-01 00:00:00' } })
  const late = await other(family + 'SaveRandomSnap', { DataJson: { ...draft, RandomSnapId, OtherInfo: '' } })
  expect(late.message).toContain('已提交')

  const stranger = await signIn('checker')
  const { result } = await stranger(family + 'GetRandomSnapDetail', { RandomSnapId })
  expect(result).toMatchObject({ OtherInfo: '柜门未关', RectStatus: 1, CanRect: false })
})
