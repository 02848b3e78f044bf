/*
 * Runs the hazard functions through signed-in callers, the way the app would, and checks who may
 * do what and in which order. A helper reports a fresh hazard, on which most tests then work. The
 * tests share the server's tables, so items checked and hazards moved on by one stay so for the
 * next, and the reminder test has to run first.
 */
import { expect, it } from 'vitest'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'
import { items } from './dangerSources'

const [manager, checker, worker] = [await signIn('manager'), await signIn('checker'), await signIn('worker')]
/**
 * Assignments are sent as ids of persons, taken from the first group.
 */
const idOf = (account: 'checker' | 'worker') => holder(groups[0]!, account).PersonnelId
/**
 * Both coordinates are other than 0, as every check requires.
 */
const place = { Lng: 120, Lat: 32 }

type Caller = typeof manager

/** A hazard of the edition that has just been reported. */
async function report(family: string) {
  const { result: sources } = await worker(family + 'GetCheckDangerSrcs')
  // Only a source that is not completed still has items to check.
  const { DangerSrcId } = sources.find(({ Complated }: { Complated: boolean }) => !Complated)
  const { result: source } = await worker(family + 'GetCheckDangerSrcsDetail', { DangerSrcId })
  const { HidTroubleId } = source.Items[0]
  const { result } = await worker(family + 'CheckAbnormalRpt', { HidTroubleId, Remark: '渗漏', Files: '', ...place })
  // The report has used up the item, so even a normal check of it is refused. This shows that both
  // kinds of check share one mark.
  expect((await worker(family + 'CheckNormal', { HidTroubleId, ...place })).message).toBe('无法重复排查')
  return { AffairId: result.AffairId as string, HidTroubleId }
}

// first: what is done here leaves reminders that are out of date afterwards
it.each([manager, checker, worker])('reminds of hazards that wait for that step', async (person) => {
  const { PagingData } = (await person('/uni/AppMsg/GetMsgs', { RemindType: 6 })).result
  expect(PagingData.length).toBeGreaterThan(3)
  for (const { SubFunc, RemindId: AffairId } of PagingData as { SubFunc: number; RemindId: string }[]) {
    // Steps of the safety edition are counted from 11, those of the environmental one from 1.
    const family = SubFunc > 10 ? '/and/Security/AffCheckHitTro/' : '/and/AffCheckHitTro/'
    const { result } = await person(family + 'GetAffCheckHitTroRptDetail', { AffairId })
    const { CanSetRect, CanRect, CanReCheck, RectStatus } = result
    // The last digit picks the flag that has to hold: 12 leads to the safety pages, and 2 - 1 = 1
    // picks `CanRect`. So a reminder never leads to a page where its receiver can do nothing,
    // except for step 4, which only tells of a passed recheck.
    expect([CanSetRect, CanRect, CanReCheck, RectStatus === 3][(SubFunc % 10) - 1]).toBe(true)
  }
})

it.each(['/and/AffCheckHitTro/', '/and/Security/AffCheckHitTro/'])(
  'takes a hazard of %s through failure and success, each step by whom it waits for',
  async (family) => {
    const { AffairId } = await report(family)
    const codes: number[] = []
    // Notes the code of each call and gives back the status it led to. Rectifying and rechecking
    // answer with the hazard in `ListItem`, assigning answers with the hazard itself, and a
    // refusal gives undefined.
    const step = async (person: Caller, name: string, params: object) => {
      const { code, result } = await person(family + name, { AffairId, ...params })
      codes.push(code)
      return result?.ListItem?.RectStatus ?? result?.RectStatus
    }
    // The date is long past on purpose: the hazard has to come out as overdue at the end.
    const assignment = { RectManager: idOf('worker'), ReChecker: idOf('checker'), RectEndDate: '2020-02-03 00:00:00' }
    const DataJson = { AffairId, RectContent: '更换', ...assignment }
    const rect = { RectContent: '已更换', Files: '' }
    const recheck = (IsPass: boolean) => ({ ReCheckContent: '看过', IsPass, Files: '' })

    // Three refusals on a hazard at status 0: a worker may not assign, an assignment needs
    // somebody to recheck, and nothing can be rectified before it is assigned.
    await step(worker, 'SetHidTroubleRect', { DataJson })
    await step(manager, 'SetHidTroubleRect', { DataJson: { ...DataJson, ReChecker: '' } })
    await step(worker, 'AddRect', rect)
    // `splice(0)` also empties the list, so that the next comparison sees the later codes alone.
    expect(codes.splice(0)).toEqual([400, 400, 400])

    // The elements are awaited one after the other, and each step needs the status that the one
    // before has left.
    const states = [
      await step(manager, 'SetHidTroubleRect', { DataJson }),
      await step(worker, 'AddRect', rect),
      await step(checker, 'ReCheckRect', recheck(false)),
      await step(worker, 'AddRect', rect),
      await step(checker, 'ReCheckRect', recheck(true)),
    ]
    // The failed recheck leads to 4, from where the same worker rectifies once more.
    expect(states).toEqual([1, 2, 4, 2, 3])
    expect(codes.splice(0)).toEqual(Array(5).fill(200))

    // another who rechecks at the same time
    await step(checker, 'ReCheckRect', recheck(false))
    await step(manager, 'SetHidTroubleRect', { DataJson })
    expect(codes).toEqual([400, 400])
    const { result } = await worker(family + 'GetAffCheckHitTroRptDetail', { AffairId })
    // Still overdue although it passed, since the last rectification came after the date asked
    // for.
    expect(result).toMatchObject({ RectStatus: 3, Overdue: true, CanRect: false, CanReCheck: false })
    // Two rectifications and two rechecks; the refused calls have left no step behind.
    expect(result.RectOrCheckItems).toHaveLength(4)
  },
)

it('finds what belongs to the posts and departments below a chosen one', async () => {
  // Searches the given level of the tree only, not what is below it.
  const idIn = (nodes: { Id: string; Name: string }[], name: string) => nodes.find(({ Name }) => Name === name)!.Id
  const GroupStationId = idIn((await manager('/and/Group/GetStationsTree')).result, '操作岗位')
  const items = (await manager('/and/HidTrouble/GetHidTroubles', { GroupStationId })).result
  expect(items.PagingData[0].GroupStationName).toBe('合成操作工')

  const GroupId = idIn((await manager('/uni/Group/GetGroupTree')).result.Childs, '生产部')
  // A large page, so that records of both departments are on it.
  const checks = (await manager('/and/AffCheckHitTro/GetCheckHistory', { GroupId, PageSize: 200 })).result.PagingData
  const departments = new Set(checks.map(({ CheckGroupName }: { CheckGroupName: string }) => CheckGroupName))
  // The chosen department is a parent: its checks are found under the names of those below it.
  expect([...departments].sort()).toEqual(['二车间', '公用工程车间'].sort())
})

it('keeps the records of editions and groups apart', async () => {
  const { AffairId, HidTroubleId } = await report('/and/AffCheckHitTro/')
  const other = '/and/Security/AffCheckHitTro/'
  // The id is real, but the other edition has tables of its own and does not know it.
  expect((await manager(other + 'GetAffCheckHitTroRptDetail', { AffairId })).code).toBe(400)
  expect((await worker(other + 'GetHidTrouble', { HidTroubleId })).code).toBe(400)
  // Right edition this time, but an item of the second group, asked for by a worker of the first.
  const ofOthers = items.safety(groups[1]!).all[0]!
  expect((await worker(other + 'GetHidTrouble', { HidTroubleId: ofOthers.HidTroubleId })).message).toMatch('不属于')
})

it('lets the older pages put right what nobody was assigned to, once', async () => {
  const family = '/and/AffCheckHitTro/'
  const { AffairId } = await report(family)
  // An empty message stands for success.
  const save = async (person: Caller) =>
    (await person(family + 'SaveHidTroubleRect', { AffairId, Remark: '已清理', GroupId: '', Manager: '' })).message
  // The order matters: the refused account must leave the hazard open, the manager then settles
  // it, and the same call again finds it done.
  expect([await save(await signIn('demo')), await save(manager), await save(manager)]).toEqual([
    '无权限',
    '',
    '该隐患已整改，或已下发整改！',
  ])
  const { result } = await manager(family + 'GetHidTroubleRects')
  expect(result.PagingData[0]).toMatchObject({ RptAffairId: AffairId, RectRemark: '已清理' })
})
