/*
 * Follows one penalty through its life over the endpoints: saved as a draft, submitted by its
 * author, then raised by a further fine. The steps build on each other, since the same record is
 * used throughout and its rights change once it is submitted.
 */
import { expect, it } from 'vitest'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'

const [worker, checker, admin] = [await signIn('worker'), await signIn('checker'), await signIn('admin')]
const family = '/and/Security/RewardAndPunish/'
const photo = (name: string) => new File(['photo'], name, { type: 'image/png' })

it('keeps a draft to its author, and lets fines be added to a submitted penalty only', async () => {
  const [{ SecCheckItemId: AffairId, SecCheckItemName }] = (await checker(family + 'GetSelectSecCheckItemResult'))
    .result.PagingData
  const award = {
    AffairId,
    AffairType: 1,
    IsReward: false,
    Amount: '100.10',
    Signer: holder(groups[0]!, 'admin').PersonnelId,
  }
  // The fields given override the common ones, so each save sends a whole award; the checker is
  // the author unless another is named.
  const save = (fields: object, files: File[] = [], author = checker) =>
    author(family + 'SaveRewardAndPunish', { RewardAndPunishJson: { ...award, ...fields } }, files)

  expect((await save({ OpType: 0 }, [], worker)).message).toBe('无权限新增奖惩！')
  const { ListItem, ClientIds } = (await save({ OpType: 0 }, [photo('C1'), photo('C2')])).result
  expect(ListItem).toMatchObject({ AffairName: SecCheckItemName, CanEdit: true, TotalAmount: 100.1 })
  const { RewardAndPunishId } = ListItem
  const detail = async () => (await admin(family + 'GetRewardAndPunishDetail', { RewardAndPunishId })).result
  // The admin is its signer, yet a draft is refused to all but its author, so no result comes
  // back.
  expect(await detail()).toBeUndefined()

  const whole = { Reason: '重复违规', PersonInCharge: '刘强', GroupInCharge: '一车间', DateOf: '2027-01-01 00:00:00' }
  // Submitting also deletes the first photo, which is why only the second is expected in the
  // detail below.
  const submit = { RewardAndPunishId, ...whole, DeleteFiles: [ClientIds[0].Id], OpType: 1 }
  const fine = (author = admin) =>
    author(family + 'AddRewardAndPunishAddt', { RewardAndPunishId, Reason: '仍未整改', Amount: '20.02' }, [photo('a')])
  // Even the author can't add a fine while the penalty is a draft.
  expect((await fine(checker)).message).toBe('无权限操作该奖惩！')
  expect((await save(submit)).result.ListItem.CanEdit).toBe(false)
  expect((await save(submit)).message).toBe('该奖惩已提交，不能再修改！')
  expect((await fine(worker)).message).toBe('无权限操作该奖惩！')
  expect((await fine()).result).toMatchObject({ Amount: 20.02, Files: [{ FileName: 'a' }] })
  expect(await detail()).toMatchObject({ Files: [{ FileId: ClientIds[1].Id }], AddTos: [{ Reason: '仍未整改' }] })
  const rows = (await admin(family + 'GetRewardAndPunishs', { IsReward: 'false' })).result.PagingData
  // 100.10 and the added 20.02 make 120.12.
  expect(rows).toContainEqual(expect.objectContaining({ RewardAndPunishId, TotalAmount: 120.12 }))
})
