/*
 * Drives the report endpoints of the safety edition with three signed-in users. The first test
 * follows one report from a draft with new items, through a refused save and deletions, to its
 * submission, and every step needs the state left by the one before. New rows are sent with a
 * ClientId, and the answer pairs these with the stored ids, which the later saves use.
 */
import { expect, it } from 'vitest'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'

const [worker, checker, manager] = [await signIn('worker'), await signIn('checker'), await signIn('manager')]
const family = '/and/Security/SecCheck/'
const photo = new File(['photo'], 'a.png', { type: 'image/png' })
const idOf = (account: 'worker' | 'manager') => holder(groups[0]!, account).PersonnelId

const head = { StartDate: '2027-01-04 00:00:00', EndDate: '2027-01-05 00:00:00', ByCheck: '一车间' }
/**
 * A save sends only changes, so these empty lists mean that nothing is deleted or altered.
 */
const nothing = { DeleteItems: [], DeleteResults: [], DeleteFiles: [], DeleteRecords: [], Items: [] }
/**
 * The report itself goes as C1, and fields come last so that a test can override the rest.
 */
const save = (fields: object, author = checker) =>
  author(family + 'SaveSecCheck', { SecCheckJson: { ClientId: 'C1', OpType: 0, ...head, ...nothing, ...fields } })

const result = (ClientId: string, fields: object = {}) => ({
  ClientId,
  Result: '通过',
  CheckStatus: 0,
  Files: [],
  Records: [],
  ...fields,
})
/**
 * Has no RectEndDate, which is enough for a draft but holds up the submission further down.
 */
const toRectify = { CheckStatus: 2, StatusRemark: '清理杂物', RectManager: idOf('worker'), ReChecker: idOf('manager') }

it('keeps what a save changes, all of it or nothing, and sends findings on their way with the submission', async () => {
  const FileId = (await checker('/uni/File/UploadTemplateFile', {}, [photo])).result[0].FileId
  const first = await save({
    Items: [
      { ClientId: 'C2', SecCheckItemName: '灭火器', Results: [result('C3', { Files: [FileId] }), result('C4')] },
      { ClientId: 'C5', SecCheckItemName: '配电柜', Results: [result('C6', toRectify)] },
    ],
  })
  const ids = Object.fromEntries(first.result.ClientIds.map(({ ClientId, Id }: any) => [ClientId, Id]))
  const { SecCheckId } = first.result
  expect(first.result).toMatchObject({ CheckItemCount: 2, CheckStatus: 2, DataStatus: 0, CanEdit: true })
  expect(ids).toMatchObject({ C1: SecCheckId })

  const items = async () =>
    (await checker(family + 'GetSecCheckItems', { SecCheckId, PeerSort: -1, PageSize: 30 })).result
  expect((await items())[0].Results.map((row: any) => row.SecCheckItemResultId)).toEqual([ids.C3, ids.C4])
  // A snapshot as text, to show that the refused save below leaves no trace.
  const before = JSON.stringify(await items())
  // Names an item that does not exist. The same save also deletes C2, so the comparison shows that
  // this deletion is not kept either.
  const unknown = { ClientId: 'C5', SecCheckItemId: 'gone', SecCheckItemName: '', Results: [] }
  expect((await save({ SecCheckId, DeleteItems: [ids.C2], Items: [unknown] })).message).toContain('已被他人删除')
  expect(JSON.stringify(await items())).toBe(before)

  await save({ SecCheckId, DeleteResults: [ids.C4], DeleteFiles: [FileId] })
  // C4 and the file of C3 are gone, while the result C3 and the item C5 remain.
  expect(await items()).toMatchObject([{ Results: [{ Files: [] }] }, { SecCheckItemId: ids.C5 }])

  const [{ Id: nature }] = (await checker(family + 'GetSecCheckPropTree')).result
  const whole = {
    SecCheckId,
    SecCheckPropIds: [nature],
    CheckPersonIds: [idOf('manager')],
    CheckGroupIds: [idOf('manager')],
    Signature: '[]',
    OpType: 1,
  }
  // All that the head needs is there, but the stored result C6 still lacks its end date.
  expect((await save(whole)).message).toBe('请填写完检查结果后再提交！')
  // Carries the stored id along with the ClientId, so it changes the existing result instead of
  // adding one.
  const dated = result('C6', { ...toRectify, SecCheckItemResultId: ids.C6, RectEndDate: '2027-02-01 00:00:00' })
  const item = { ClientId: 'C5', SecCheckItemId: ids.C5, SecCheckItemName: '配电柜', Results: [dated] }
  // Being sent as a checker does not open another person's draft to the manager.
  expect((await save({ ...whole, Items: [item] }, manager)).message).toBe('该检查报告尚未提交！')
  expect((await save({ ...whole, Items: [item] })).result).toMatchObject({ DataStatus: 2, CanEdit: false })
  expect((await save(whole)).message).toBe('该检查报告已提交，不能再修改！')
  // A PeerSort of 1 skips the first item, so only the switch cabinet with its finding comes back.
  const read = await worker(family + 'GetSecCheckRptItems', { SecCheckId, PeerSort: 1, PageSize: 30 })
  // The submission has set the rectification going, and the manager sent as an id is read as a
  // name.
  expect(read.result).toMatchObject([{ Results: [{ RectStatus: 1, RectManager: '王建国' }] }])
})

it('gives no number twice, whatever was deleted', async () => {
  // Deleting the first of two is the telling case: a number taken from the count of remaining
  // reports would repeat that of the second.
  const [first, second] = [await save({}), await save({})]
  await checker(family + 'DeleteSecCheck', { SecCheckId: first.result.SecCheckId })
  expect((await save({})).result.SecCheckNo).not.toBe(second.result.SecCheckNo)
})
