/*
 * Drives the reminder functions through the whole sample server, with accounts signed in side by
 * side so that one can try to change what belongs to another. Deletions last between calls, so the
 * tests use different reminder types.
 */
import { expect, it } from 'vitest'
import { signIn } from '../lib/testing'

const idsOf = (answer: Awaited<ReturnType<Awaited<ReturnType<typeof signIn>>>>) =>
  answer.result.PagingData.map(({ RemindMsgId }: { RemindMsgId: string }) => RemindMsgId).join('|')

it("reads and deletes the caller's own reminders alone", async () => {
  const [checker, worker] = [await signIn('checker'), await signIn('worker')]
  const unread = async () => (await checker('/uni/AppMsg/CountGroupMsg')).result
  const before = await unread()
  // The page size replaces the default of 20. Ids left on a second page would survive the deletion
  // and fail the check for an empty list.
  const RemindMsgIds = idsOf(await checker('/uni/AppMsg/GetMsgs', { RemindType: 6, PageSize: 100 }))

  await worker('/uni/AppMsg/ReadMsgs', { RemindMsgIds })
  await worker('/uni/AppMsg/DeleteMsgs', { RemindMsgIds })
  expect(await unread()).toBe(before)

  await checker('/uni/AppMsg/ReadMsgs', { RemindMsgIds })
  expect(await unread()).toBeLessThan(before)
  await checker('/uni/AppMsg/DeleteMsgs', { RemindMsgIds })
  expect(idsOf(await checker('/uni/AppMsg/GetMsgs', { RemindType: 6 }))).toBe('')
  expect(idsOf(await checker('/uni/AppMsg/GetMsgs', { RemindType: 7 }))).not.toBe('')
})

it.each(['admin', 'manager', 'checker', 'worker'])('reminds %s of affairs that can be opened', async (account) => {
  const person = await signIn(account)
  const { PagingData } = (await person('/uni/AppMsg/GetMsgs', { RemindType: 2 })).result
  // Without this, an empty list would pass, as the loop would check nothing.
  expect(PagingData).not.toEqual([])
  for (const { RemindId } of PagingData)
    expect((await person('/uni/Affair/AffItem/GetAffairDetail', { AffairId: RemindId })).code).toBe(200)
})
