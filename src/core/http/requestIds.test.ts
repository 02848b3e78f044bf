// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

/**
 * The module takes the stored ids over as it loads. Importing it afresh while `localStorage` stays
 * is thus a new run of the app.
 */
const startApp = async () => {
  vi.resetModules()
  return (await import('./requestIds')).identifyRequest
}

test('a save that the phone cut off has the same id in the next run, and no trace of a password stays', async () => {
  const identify = await startApp()
  const { id } = identify('/add', { Text: 'done' })
  const secret = identify('/change', { NewPassword: 'abc' })
  identify('/add', { Text: 'answered' }).answered()
  dispatchEvent(new Event('pagehide'))
  // One of three is left: the key of the password marks it as secret, and the answered one was
  // deleted.
  expect(JSON.parse(localStorage.unanswered)).toEqual([[expect.stringMatching(/^\w+$/), id]])

  const identifyAgain = await startApp()
  expect(identifyAgain('/add', { Text: 'done' }).id).toBe(id)
  expect(identifyAgain('/change', { NewPassword: 'abc' }).id).not.toBe(secret.id)
})

test('what was answered while the app was out of sight is over, also when the phone then ends the app', async () => {
  const { id, answered } = (await startApp())('/like', { Id: 'A' })
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(true)
  document.dispatchEvent(new Event('visibilitychange'))
  // Going out of sight has already stored the id, so `answered` has to write again while the page
  // is hidden.
  answered()

  expect((await startApp())('/like', { Id: 'A' }).id).not.toBe(id)
})
