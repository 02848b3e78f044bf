/*
 * Checks that a failing event handler is reported to the shell with the page that registered it,
 * whether it throws or rejects.
 */
import { expect, it, vi } from 'vitest'
import { createChannel } from './events'
import { createPage, type Shell } from './page'

it('shows on its own page what fails after an event of another', async () => {
  const [opener, own] = createChannel()
  const shell = { open: vi.fn(), back: vi.fn(), fail: vi.fn() } satisfies Shell
  const page = createPage({ path: '/list' }, {}, own, shell)

  page.open('/detail', { on: { changed: () => Promise.reject('reread') } })
  const [, { on }] = shell.open.mock.lastCall!
  on.changed()
  page.on('params', () => {
    throw 'params'
  })
  opener.emit('params')

  await vi.waitFor(() => expect(shell.fail).toHaveBeenCalledTimes(2))
  // The later failure comes first: a throw is caught at once, a rejection only after an await.
  expect(shell.fail.mock.calls.map(([where, error]) => [where === page, error])).toEqual([
    [true, 'params'],
    [true, 'reread'],
  ])
})
