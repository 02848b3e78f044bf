/*
 * Tests the patrol endpoints of the safety edition by calling them as a signed-in worker and a
 * signed-in checker. `read` fetches what stands for a source and turns it into the shape that
 * `save` sends back, as a phone would. The tests share the server's tables, so each works on a
 * source of its own, by its place in the list, and the one that removes a source stands last:
 * removing it moves the later places.
 */
import { expect, it } from 'vitest'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'
import { sources } from './dangerSources'

const [worker, checker] = [await signIn('worker'), await signIn('checker')]
const idOf = (account: 'checker' | 'worker') => holder(groups[0]!, account).PersonnelId
const family = '/and/Security/Inspection2/'

const sourceAt = async (place: number): Promise<string> =>
  (await worker(family + 'GetInspectionDangerSrcs')).result.PagingData[place].DangerSrcId
const natures = async (prefix: string) => (await worker(prefix + 'SecCheck/GetSecCheckPropTree')).result

/** What a phone sends of the source's patrol, as it reads it now. */
async function read(DangerSrcId: string) {
  const { result } = await worker(family + 'GetInspectionEditDetailByDangerSrc', { DangerSrcId })
  const [{ Id: CheckPropId }] = await natures('/and/Security/')
  const { InspectionId, HidTroubles } = result
  // One item is sent as ticked, so the patrol has trouble and can't be submitted without an
  // assignment.
  const [item] = HidTroubles
  return { InspectionId, DangerSrcId, CheckPropId, OtherInfo: '', HidTroubles: [item.HidTroubleId], Files: {} }
}
const save = (draft: object, OpType = 0) => worker(family + 'SaveInspection', { DataJson: { ...draft, OpType } })

it('keeps one draft for two phones, until one of them submits it', async () => {
  const DangerSrcId = await sourceAt(2)
  // Read before anything is saved, so it has no InspectionId; saving it twice is the case of the
  // lost answer.
  const first = await read(DangerSrcId)
  const { result } = await save(first)
  // whose answer did not arrive saves again without an id
  expect((await save(first)).result.InspectionId).toBe(result.InspectionId)
  const second = await read(DangerSrcId)
  expect(second.InspectionId).toBe(result.InspectionId)

  const assignment = { RectManager: idOf('worker'), ReChecker: idOf('checker'), RectEndDate: '2030-01-01 00:00:00' }
  // The refused submission must leave the draft open, or the next save would fail.
  expect((await save(second, 1)).message).toBe('请选择要求整改日期')
  expect((await save({ ...second, ...assignment }, 1)).code).toBe(200)
  // This phone still holds the id of the submitted patrol. That '晚了' was not written shows further
  // down, where OtherInfo is still ''.
  expect((await save({ ...second, OtherInfo: '晚了' })).message).toBe('该巡检已提交，不能再修改！')
  // With the draft submitted, the same source begins a new patrol, which has no id until it is
  // saved.
  expect((await read(DangerSrcId)).InspectionId).toBeUndefined()

  const { InspectionId } = second
  const { RectStatus, CanRect, OtherInfo } = (await worker(family + 'GetInspectionDetail', { InspectionId })).result
  expect({ RectStatus, CanRect, OtherInfo }).toEqual({ RectStatus: 1, CanRect: true, OtherInfo: '' })
  const reminders = (await worker('/uni/AppMsg/GetMsgs', { RemindType: 7 })).result.PagingData
  for (const { SubFunc, RemindId } of reminders as { SubFunc: number; RemindId: string }[]) {
    // The reminders cover both editions, and SubFunc above 10 marks those to be opened under the
    // safety path. Each must lead to a patrol that can be read.
    const path = SubFunc > 10 ? family : '/and/Inspection2/'
    expect((await worker(path + 'GetInspectionDetail', { InspectionId: RemindId })).code).toBe(200)
  }
})

it('narrows the archive by state 0 and by a nature with those below it, and shows no drafts', async () => {
  const count = async (params: object) =>
    (await checker(family + 'GetInspectionHistorys', { ...params })).result.TotalRecordCount
  const all = await count({})
  // A patrol has one nature, so the counts of the top natures add up to the whole only if each
  // takes in the natures below it and none overlap.
  const ofTop = await Promise.all(
    (await natures('/and/Security/')).map(({ Id }: { Id: string }) => count({ CheckPropId: Id })),
  )
  expect(ofTop.reduce((sum, part) => sum + part)).toBe(all)
  // A nature of the other edition matches nothing here, and must not be ignored as if no filter
  // were given.
  expect(await count({ CheckPropId: (await natures('/and/'))[0].Id })).toBe(0)

  // If state 0 were taken for a missing filter, it would count the whole archive and the sum would
  // be too large.
  const states = await Promise.all([0, 1, 2, 3, 4].map((RectStatus) => count({ RectStatus })))
  expect(states.reduce((sum, part) => sum + part)).toBe(all)
  expect(Math.min(...states)).toBeGreaterThan(0)
  await save(await read(await sourceAt(3)))
  expect(await count({})).toBe(all)
})

it('takes no patrol of a source that was closed meanwhile', async () => {
  const DangerSrcId = await sourceAt(1)
  const draft = await read(DangerSrcId)
  // Removed directly from the table, between the reading and the saving of the same draft.
  sources.safety(groups[0]!).remove(DangerSrcId)
  expect((await save(draft)).message).toBe('该风险源已关闭，不能再巡检！')
})
