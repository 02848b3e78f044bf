/*
 * Checks that a draft whose answer got lost is repeated unchanged until it is answered, and only
 * then followed by the newer text, which carries the id from that answer. A refused text is
 * dropped instead.
 */
import { expect, it } from 'vitest'
import { sendDraft } from './sendDraft'

it('makes one record of a draft whose first answer got lost, also where the user has written on', async () => {
  const draft: { Id?: number; Text: string } = { Text: 'one' }
  const sent: object[] = []
  let failure: object | undefined = {}
  const send = sendDraft(
    async (submits: boolean) => ({ ...draft, submits }),
    async (text) => {
      sent.push(text)
      if (failure) throw failure
      draft.Id = 7
      return { result: undefined }
    },
  )
  const lost = { Text: 'one', submits: false }

  await expect(send(false)).rejects.toBe(failure)
  await expect(send(false)).rejects.toBe(failure)
  failure = undefined
  draft.Text = 'two'
  await send(true)
  // The third `lost` and the text with `Id: 7` both come from `send(true)`, as `write` runs again
  // after the repeat.
  expect(sent.splice(0)).toEqual([lost, lost, lost, { Id: 7, Text: 'two', submits: true }])

  // what the server has refused does not come again
  failure = { data: { Token: '', message: 'no' } }
  await expect(send(true)).rejects.toBe(failure)
  failure = undefined
  await send(false)
  expect(sent).toHaveLength(2)
})
