/*
 * Checks that a save refused for one bad field leaves the list of chemicals unchanged, while a
 * good one adds exactly one record.
 */
import { expect, it } from 'vitest'
import { signIn } from '../lib/testing'

it('keeps nothing of a new record that it refuses', async () => {
  const manager = await signIn('manager')
  const ask = (name: string, PageCode: string, Json: object) => manager(`/uni/CustomPage/${name}`, { PageCode, Json })
  const count = async () => JSON.parse((await ask('GetList', 'PU0H0001', {})).result).List.length
  const before = await count()
  // `collection` adds a row only after `keep` has converted its fields, so a refusal there comes
  // before the table is touched.
  expect((await ask('Save', 'PU0H0002', { Name: '甲醛', Industry: 'none' })).code).toBe(400)
  expect(await count()).toBe(before)
  await ask('Save', 'PU0H0002', { Name: '甲醛', Industry: '9001' })
  expect(await count()).toBe(before + 1)
})
