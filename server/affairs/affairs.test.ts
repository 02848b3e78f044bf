/*
 * Drives the endpoints of affairs as three signed-in people and checks what each may see and do
 * from assignment to acceptance. Unless a test says otherwise, the manager account assigns the
 * work, the worker account is its Manager and the checker account accepts it. Nothing is removed
 * between tests, so the later ones compare lists with counters or search for words of their own
 * instead of relying on fixed totals.
 */
import { describe, expect, it } from 'vitest'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'

const [manager, checker, worker] = [await signIn('manager'), await signIn('checker'), await signIn('worker')]
const item = '/uni/Affair/AffItem/'
/**
 * Only the id is sent; the server looks up the rest of the person.
 */
const id = (account: 'manager' | 'checker' | 'worker') => ({
  PersonnelId: holder(groups[0]!, account).PersonnelId,
})

/**
 * The start has passed, so new work is under way at once, and the far end keeps it from ever being
 * late in these tests. The total is text, to be turned into a number by the server.
 */
const form = {
  AffName: '更换安全阀',
  PlanDate: { StartDate: '2024-05-06 08:00', EndDate: '2099-05-10 17:30' },
  Workload: { Total: '4', Unit: '个' },
  Manager: id('worker'),
  NeedCheck: true,
  Checker: id('checker'),
}

/**
 * The merge is shallow: a Workload or PlanDate given here replaces the whole one of the form.
 */
async function assign(fields = {}) {
  const answer = await manager(item + 'AddAffair', { AffairJson: { ...form, ...fields } })
  return answer.result as { AffairId: string }
}
/**
 * The rights in the answer are those of whoever calls, so the same affair is read through
 * different people.
 */
const row = async (call: typeof manager, AffairId: string) => (await call(item + 'GetAffairItem', { AffairId })).result
/**
 * Reports all 4 pieces, which is the total of the default form.
 */
const complete = (AffairId: string) =>
  worker(item + 'SubmitCheck', {
    CheckJson: {
      AffairId,
      ComplateRemark: '全部更换',
      ActDate: { StartDate: '2024-05-06 09:00', EndDate: '2024-05-08 16:00' },
      Complated: 4,
    },
  })

describe('an affair', () => {
  it('goes from its assignment to its acceptance, with each person in their role', async () => {
    const { AffairId } = await assign()
    expect(await row(worker, AffairId)).toMatchObject({
      DataStatus: 2,
      AffPercent: 0,
      OptionPerm: { Edit: true, Feedback: true, Complate: true, Check: false },
    })
    // The checker may not accept yet, as nothing has been handed in.
    expect((await row(checker, AffairId)).OptionPerm).toMatchObject({ Feedback: false, Check: false })

    const FeedbackJson = { AffairId, Feedback: '已更换一个', FeedbackDate: '2024-05-07 10:00', Complated: '1' }
    // Refused because the checker neither manages the affair nor takes part in it.
    expect((await checker(item + 'AddProFeedback', { FeedbackJson })).code).toBe(400)
    const photo = new File(['photo'], 'photo.png', { type: 'image/png' })
    const { result: log } = await worker(item + 'AddProFeedback', { FeedbackJson }, [photo])
    expect(log).toMatchObject({ Content: '已更换一个', Files: [{ FileName: 'photo.png' }] })
    // One piece of four makes 25 percent.
    expect(await row(manager, AffairId)).toMatchObject({ AffPercent: 25, Workload: { Complated: 1 } })

    await complete(AffairId)
    // Handing in sets the end date, which closes the affair to further completion while it waits.
    expect(await row(worker, AffairId)).toMatchObject({ WaitCheck: true, OptionPerm: { Complate: false } })
    // Having assigned the work, or being a manager, is not enough: only the person named as
    // Checker may accept it.
    expect((await manager(item + 'CheckPass', { AffairId })).code).toBe(400)
    // Asks anew at each call, so that it can be used before and after the decision.
    const waiting = async () =>
      (await checker(item + 'GetWaitChecks')).result.some((affair: any) => affair.AffairId === AffairId)
    expect(await waiting()).toBe(true)

    await checker(item + 'CheckReject', { RejectJson: { AffairId, Opinion: '铅封缺失' } })
    // A rejection has to take the end date away again, or the work could not be completed a second
    // time.
    expect(await row(worker, AffairId)).toMatchObject({
      WaitCheck: false,
      DataStatus: 2,
      OptionPerm: { Complate: true },
    })
    await complete(AffairId)
    expect((await checker(item + 'CheckPass', { AffairId })).code).toBe(200)
    expect(await waiting()).toBe(false)
    // Accepted work counts as done in time, as its end lies before the planned one, and can no
    // longer be edited.
    expect(await row(manager, AffairId)).toMatchObject({ DataStatus: 8, AffPercent: 100, OptionPerm: { Edit: false } })

    const { PagingData } = (await checker(item + 'GetCheckHistorys', { Keywords: '安全阀' })).result
    // The latest comes first, so the acceptance precedes the rejection. Exactly two entries are
    // expected: earlier submissions to this checker that match the word would break this.
    expect(PagingData.map(({ CheckStatus, Opinion }: any) => [CheckStatus, Opinion])).toEqual([
      [1, ''],
      [2, '铅封缺失'],
    ])
    const reminders = (await checker('/uni/AppMsg/GetMsgs', { RemindType: 2 })).result.PagingData
    expect(reminders[0]).toMatchObject({ RemindId: AffairId, Message: '王建国提交了事务，请您验收：更换安全阀' })
  })

  // The form still names a checker here; without NeedCheck the row must not show one.
  it('is finished at once where nobody accepts it', async () => {
    const { AffairId } = await assign({ NeedCheck: false })
    await complete(AffairId)
    expect(await row(worker, AffairId)).toMatchObject({ DataStatus: 8, WaitCheck: false, Checker: undefined })
  })

  it.each(['', '%'])('in %j takes parts of a whole, and no more than a hundred percent', async (Unit) => {
    // Without a total, both units have to end up as 100 percent.
    const { AffairId } = await assign({ Workload: { Total: null, Unit } })
    const report = async (Complated: string) =>
      (
        await worker(item + 'AddProFeedback', {
          FeedbackJson: { AffairId, Feedback: '进度', FeedbackDate: '2024-05-07 10:00', Complated },
        })
      ).code
    // Reports add up: 60.1 + 40 would exceed 100 and is refused without being counted, so 39.9
    // still fits and fills the whole. The array awaits them one after the other, which this relies
    // on.
    expect([await report('60.1'), await report('40'), await report('39.9')]).toEqual([200, 400, 200])
    expect((await worker(item + 'GetWorkload', { AffairId })).result).toEqual({
      Total: 100,
      Complated: 100,
      Unit: '%',
    })
  })

  it('is hidden from those who have nothing to do with it, but its parts are not from those who have', async () => {
    // The worker has no role at all here, as the manager account both assigns and manages the
    // work.
    const { AffairId } = await assign({ Manager: id('manager') })
    expect((await worker(item + 'GetAffairDetail', { AffairId })).code).toBe(400)
    expect((await worker(item + 'AddChat', { ChatJson: { AffairId, Content: '你好' } })).code).toBe(400)

    const whole = await assign()
    // The worker has no role in the part itself and reads it only through its parent.
    const part = await assign({ ParentId: whole.AffairId, Manager: id('manager') })
    expect((await worker(item + 'GetAffairDetail', { AffairId: part.AffairId })).result.ParentName).toBe('更换安全阀')
    expect((await worker(item + 'GetAffairDetail', { AffairId: whole.AffairId })).result.Childs).toHaveLength(1)
  })

  it('that belongs to a project keeps its manager and dates', async () => {
    const { PagingData } = (await manager('/uni/Affair/AffProject/GetProjects')).result
    const { AffairId } = await assign({ ProjectId: PagingData[0].AffairId })
    // Sends an empty project and another manager; both must be ignored, as the stored affair
    // belongs to a project.
    const AffairJson = { ...form, AffairId, AffName: '更换全部安全阀', ProjectId: '', Manager: id('checker') }
    await manager(item + 'UpdateAffair', { AffairJson })
    expect((await manager(item + 'GetAffairDetail', { AffairId })).result).toMatchObject({
      AffName: '更换全部安全阀',
      AffType: 8,
      ProjectName: PagingData[0].ProjectName,
      Manager: id('worker'),
    })
  })
})

describe('the lists of affairs', () => {
  it.each(['manager', 'checker', 'worker'])('have as many as the counters of %s say', async (account) => {
    const call = await signIn(account)
    const { result: counts } = await call(item + 'GetMyAffCount')
    const count = async (query: object) =>
      (await call(item + 'GetAffairs', { QueryJson: query })).result.TotalRecordCount
    // Compares each counter with the total of the matching list, so the test holds for whatever
    // affairs the samples and earlier tests have left.
    expect({
      Manager: await count({ Range: '1', DataStatus: null }),
      Initiator: await count({ Range: '2' }),
      ParticipantDeferred: await count({ Range: '3', DataStatus: 16 }),
      CopyToCompleted: await count({ Range: '4', DataStatus: 40 }),
      Urgency: await count({ Range: '7' }),
    }).toEqual({
      Manager: counts.Manager,
      Initiator: counts.Initiator,
      ParticipantDeferred: counts.ParticipantDeferred,
      CopyToCompleted: counts.CopyToCompleted,
      Urgency: counts.Urgency,
    })
  })

  it('are narrowed by words, days, urgency, project and label', async () => {
    // Planned far ahead and named with words of its own, so that other affairs don't get in the
    // way of the searches.
    const { AffairId } = await assign({
      AffName: '独一无二的事务',
      MarkGrade: 2,
      PlanDate: { StartDate: '2031-02-03 08:00', EndDate: '2031-02-05 17:30' },
    })
    const find = async (query: object) =>
      (await manager(item + 'GetAffairs', { QueryJson: { Range: '2', ...query } })).result.PagingData.map(
        (affair: any) => affair.AffairId,
      )
    expect(await find({ Keywords: '独一无二' })).toEqual([AffairId])
    // A range that touches only the last planned day still finds the affair; one that begins a day
    // later does not. An end of null leaves the range open.
    expect(await find({ StartDate: '2031-02-05', EndDate: '2031-12-31' })).toContain(AffairId)
    expect(await find({ StartDate: '2031-02-06', EndDate: null })).not.toContain(AffairId)
    // Grade 0 has to work as a filter and not as an absent one: the affair has grade 2 and must
    // drop out.
    expect(await find({ Keywords: '独一无二', MarkGrade: 0 })).toEqual([])
    expect(await find({ Keywords: '独一无二', ProjectId: 'another' })).toEqual([])
    expect(await find({ Keywords: '独一无二', LabelId: 'another' })).toEqual([])
  })
})
