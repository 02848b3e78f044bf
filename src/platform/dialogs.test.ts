/*
 * Follows the queue behind `alert`: equal messages that still wait share one promise, and a
 * different one opens after the one before is answered.
 */
import { expect, it, vi } from 'vitest'
import { createDialogs } from './dialogs'

it('shows messages one after another, and one that comes twice once', async () => {
  const { alert, dialogs } = createDialogs()
  const read: string[] = []
  for (const message of ['saved', 'no connection', 'saved', 'no connection'])
    alert(message).then(() => read.push(message))

  expect(dialogs.alert?.message).toBe('saved')
  dialogs.alert!.answer()
  await vi.waitFor(() => expect(dialogs.alert?.message).toBe('no connection'))
  // Four calls made two entries, so one answer settles both callers of "saved".
  expect(read).toEqual(['saved', 'saved'])
  dialogs.alert!.answer()
  await vi.waitFor(() => expect(read).toHaveLength(4))
  expect(dialogs.alert).toBeUndefined()

  // what was read may be said again
  alert('saved')
  expect(dialogs.alert).toBeDefined()
})
