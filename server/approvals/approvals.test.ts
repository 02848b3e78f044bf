/*
 * Plays whole approvals through the endpoints as four signed-in people and checks what each of
 * them is shown afterwards. The worker sends the applications, and the others decide on them or
 * receive copies. `send` gives the id of a new application, `take` decides on it as the given
 * person, and `detail` and `history` read the outcome. The people and their ids are shared by all
 * tests and are set once beforehand.
 */
import { beforeAll, expect, it } from 'vitest'
import { signIn } from '../lib/testing'

const apply = '/uni/Affair/AffApply/'
/**
 * The kinds differ here only in the last two characters, so the tests name them by these.
 */
const kind = (end: string) => '000000000000000GW41E00009AJ10A' + end
type Caller = Awaited<ReturnType<typeof signIn>>

let worker: Caller, manager: Caller, checker: Caller, admin: Caller
/**
 * Filled in `beforeAll`, so it can be read inside a test but not while the file loads.
 */
const ids: Record<string, string> = {}
// The callers have to be signed in before their ids can be asked for; the names have to be in the
// same order as the variables.
beforeAll(async () => {
  ;[worker, manager, checker, admin] = await Promise.all(
    ['worker', 'manager', 'checker', 'admin'].map((name) => signIn(name)),
  )
  for (const [name, person] of Object.entries({ worker, manager, checker, admin }))
    ids[name] = (await person('/uni/Home/GetGeneralInfo')).result.Person.PersonnelId
})

/**
 * All values are texts, as the forms send them, also the number of days.
 */
const leave = {
  LeaveType: '1',
  StartDate: '2027-03-01 08:00:00',
  EndDate: '2027-03-02 17:30:00',
  Days: '2',
  Reason: '体检',
}
const purchase = { Goods: '滤盒', Number: '20', Amount: '900', NeedDate: '2027-03-01 00:00:00' }

/** Sends an application of the worker's by the process of that name, or freely to the manager; gives its id. */
async function send(end: string, Fields: object, process?: string, more: object = {}) {
  const TemplateConfigId = kind(end)
  const { result } = await worker(apply + 'GetTemplates')
  // A process is found by its kind and its name together, as the list holds those of all kinds.
  const found = result.find((row: any) => row.TemplateConfigId === TemplateConfigId && row.TemplateName === process)
  const Approvers = found?.Approvers ?? [{ PersonnelId: ids.manager }]
  // In the free process the id of the kind takes the place of that of a process, by which the
  // server tells the two apart.
  const { TemplateId = TemplateConfigId } = found ?? {}
  // `more` is spread last, so a test can replace the approvers or the copies.
  const answer = await worker(apply + 'AddApply', {
    ApplyJson: { Submit: true, TemplateConfigId, TemplateId, Approvers, CopyTos: [], Fields, Files: [], ...more },
  })
  // A refusal comes back as its message in place of an id, which lets a test compare the result of
  // `send` directly.
  if (answer.code !== 200) return answer.message
  // The answer to AddApply is not used for the id: the first row of the worker's own list is
  // taken, which relies on the newest being first.
  return (await worker(apply + 'GetApplys', { range: '0' })).result.PagingData[0].AffairId as string
}

/**
 * Reading is not without effect: it also marks the copy of that person as seen.
 */
const detail = async (person: Caller, AffairId: string, from = '2') =>
  (await person(apply + 'GetApplyDetail', { AffairId, from })).result
/**
 * One entry for each step in order; 我 marks those of the applicant, and the number is the status.
 */
const history = async (AffairId: string) =>
  (await worker(apply + 'GetApplyApproves', { AffairId })).result.map(
    ({ IsApply, DataStatus }: any) => (IsApply ? '我' : '') + DataStatus,
  )

async function take(person: Caller, AffairId: string, verb: 'Agree' | 'Reject', more: object = {}) {
  // The id is fetched anew each time, as the open step changes with every decision. It is
  // undefined for people who have nothing to decide.
  const { ApplyApproveId: ApproveId } = (await detail(person, AffairId)).OtherData
  // An opinion goes along always, because a refusal without one is not accepted.
  return (await person(apply + verb, { ApproveJson: { ApproveId, Opinion: '请补充', Files: [], ...more } })).code
}

it('an application goes on from approver to approver, and back to its applicant after a refusal', async () => {
  const AffairId = await send(
    '0K',
    { CostType: '1', Amount: '80', CostDate: '2027-01-01 00:00:00', Detail: '车费' },
    '费用两级审批',
  )
  // The manager is told who comes next but cannot change it, as the process is fixed.
  expect((await detail(manager, AffairId)).OtherData).toMatchObject({ NextApprove: ids.admin, CanChangeNextApprove: 0 })
  // The admin can open the application already but gets no step to decide yet.
  expect((await detail(admin, AffairId)).OtherData.ApplyApproveId).toBeUndefined()
  expect(await take(manager, AffairId, 'Reject')).toBe(200)
  // Submitted, refused by the manager, never reached the admin (255), and back with the applicant.
  expect(await history(AffairId)).toEqual(['我1', '3', '255', '我3'])
  expect((await detail(worker, AffairId, '1')).OptionPerm).toMatchObject({
    OtherData: true,
    Approve: true,
    Withdraw: false,
  })

  await worker(apply + 'SubmitApproval', { AffairId })
  expect(await take(manager, AffairId, 'Agree')).toBe(200)
  expect(await take(admin, AffairId, 'Agree')).toBe(200)
  // The first round stays in the history. The applicant's last entry has gone from 3 to 4 with the
  // new submission, and the steps of the second round follow it.
  expect(await history(AffairId)).toEqual(['我1', '3', '255', '我4', '2', '2', '我6'])
  expect((await detail(worker, AffairId, '1')).OtherData.ApplyStatus).toBe(2)
})

it('those who decide together must all agree', async () => {
  const AffairId = await send('0X', purchase, '多部门会审')
  expect(await take(admin, AffairId, 'Agree')).toBe(200)
  expect(await take(checker, AffairId, 'Agree')).toBe(200)
  // Two of three have agreed, so the application is still under approval, and only the third is
  // named as approver.
  expect((await detail(worker, AffairId, '1')).OtherData).toMatchObject({ ApplyStatus: 1, ApproverName: '陈志远' })
  // A single refusal outweighs the two agreements and sends the application back.
  expect(await take(manager, AffairId, 'Reject')).toBe(200)
  expect((await detail(worker, AffairId, '1')).OtherData).toMatchObject({ ApplyStatus: 0, IsReturned: '1' })
})

it('in the free process each approver names the next, and a delegate may decide', async () => {
  // Without the name of a process it goes to the manager freely.
  const AffairId = await send('0B', leave)
  const { ApplyApproveId } = (await detail(manager, AffairId)).OtherData
  await manager(apply + 'SaveAllographer', { AffairId, ApplyApproveId, Allographer: ids.checker })
  // The checker decides in the manager's place and names the admin as next. The admin then names
  // nobody, which ends the approval.
  expect(await take(checker, AffairId, 'Agree', { NextApprover: ids.admin })).toBe(200)
  // The first entry is the applicant's submission and is skipped.
  const [, step] = (await worker(apply + 'GetApplyApproves', { AffairId })).result
  expect(step).toMatchObject({ IsAgency: true, Agent: { PersonnelId: ids.checker } })
  expect(await take(admin, AffairId, 'Agree')).toBe(200)
  expect(await history(AffairId)).toEqual(['我1', '2', '2', '我6'])
})

it('nobody decides twice, nor on what was withdrawn, nor for others', async () => {
  const AffairId = await send('0B', leave, '部门审批')
  // Kept for the whole test, so that `agree` can send the same id again after the state has
  // changed.
  const { ApplyApproveId: ApproveId } = (await detail(manager, AffairId)).OtherData
  const agree = async (person: Caller) => (await person(apply + 'Agree', { ApproveJson: { ApproveId } })).code
  expect(await agree(checker)).toBe(400)
  await worker(apply + 'WithdrawAffApply', { AffairId })
  expect(await agree(manager)).toBe(400)
  await worker(apply + 'SubmitApproval', { AffairId })
  // `take` reads the id anew, while `agree` repeats the one from before the withdrawal. The array
  // is filled from left to right, so the second request starts after the first is answered.
  expect([await take(manager, AffairId, 'Agree'), await agree(manager)]).toEqual([200, 400])
})

it('an approver who has left is stood in for, and cannot be chosen', async () => {
  const AffairId = await send('0V', { Goods: '手套', Number: '5' }, '库房审批')
  expect(await take(manager, AffairId, 'Agree')).toBe(200)
  expect(await take(admin, AffairId, 'Agree')).toBe(200)
  // The message is compared in part only. The approver is looked up before anything is stored, so
  // this leaves no application behind.
  expect(await send('0B', leave, undefined, { Approvers: [{ PersonnelId: 'gone' }] })).toMatch('离职')
})

it('refuses a form without what its kind requires now', async () => {
  // A blank counts as missing, as the server trims before it checks.
  expect(await send('0B', { ...leave, Days: ' ' })).toBe('请填写请假天数！')
})

it('counts what waits, as the lists show it', async () => {
  const { result: counts } = await manager(apply + 'GetApplyNewCount')
  const waiting = (await manager(apply + 'GetApplys', { range: '1', status: '1' })).result
  // Compares the total and not the rows, which are only one page.
  expect(waiting.TotalRecordCount).toBe(counts.Approving)
  const { result: toDos } = await manager('/uni/Home/GetToDoList')
  // The list of things to do is expected to stop at 20: with 25 waiting it would show 20.
  expect(toDos.filter(({ ToDoType }: any) => ToDoType === 2).length).toBe(Math.min(20, counts.Approving))

  const AffairId = await send('0B', leave, undefined, { CopyTos: [{ PersonnelId: ids.checker }] })
  expect((await checker(apply + 'GetApplyNewCount')).result.HasNewCopy).toBe(true)
  const { result: copies } = await checker(apply + 'GetApplys', { range: '2', PageSize: '100' })
  // Samples may have unseen copies too, so each copy has to be opened before the mark can go away.
  // The page of 100 is meant to hold them all.
  for (const row of copies.PagingData) await detail(checker, row.AffairId, '1')
  expect(copies.PagingData[0].AffairId).toBe(AffairId)
  expect((await checker(apply + 'GetApplyNewCount')).result.HasNewCopy).toBe(false)
})
