/*
 * Walks through a password reset by way of the server's own addresses, reading the code from the
 * console. The steps build on each other: refused attempts must leave the code usable, and the one
 * that succeeds must use it up.
 */
import { expect, it, vi } from 'vitest'
import { call, signIn } from '../lib/testing'

it('resets a password once per code, for the account that asked', async () => {
  const console = vi.spyOn(globalThis.console, 'log').mockImplementation(() => {})
  const LoginName = 'demo@tavenor.example'
  const { result: VerificationCodeId } = await call('', '/uni/Login/GetResetPwdValidateCode', { LoginName })
  // The logged line has to end with the six digits for this to find them.
  const ValidateCode = console.mock.lastCall![0].match(/\d{6}$/)[0]
  console.mockRestore()

  const reset = (change: object) =>
    call('', '/uni/Login/ResetPwd', { LoginName, VerificationCodeId, ValidateCode, Password: 'Changed123', ...change })

  expect((await reset({ LoginName: 'admin@tavenor.example' })).message).toBe('验证码错误！')
  // Too short a password is refused before the code is looked at, so the next line can still use
  // it.
  expect((await reset({ Password: 'short1' })).code).toBe(400)
  expect((await reset({ RequestId: 'r.0' })).code).toBe(200)
  // its answer got lost
  expect(await reset({ RequestId: 'r.1' })).toMatchObject({ code: 200, RequestId: 'r.0' })
  // The code is spent now, so even the right one is refused.
  expect((await reset({})).message).toBe('验证码错误！')
  expect((await reset({ ValidateCode: '' })).message).toBe('验证码错误！')
  await expect(signIn('demo')).rejects.toThrow('账号或密码错误！')
  await signIn('demo', 'Changed123')
})
