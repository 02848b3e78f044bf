// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'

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
  expect(JSON.parse(localStorage.unanswered)).toEqual([[expect.stringMatching(/^\w+$/), id]])

  const identifyAgain = await startApp()
  expect(identifyAgain('/add', { Text: 'done' }).id).toBe(id)
  expect(identifyAgain('/change', { NewPassword: 'abc' }).id).not.toBe(secret.id)
})
