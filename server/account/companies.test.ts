/*
 * Takes one company through adding, finding, reading, a refused deletion and closing, as three
 * persons with different rights. The steps build on each other through the id that adding returns.
 */
import { expect, it } from 'vitest'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'

const family = '/uni/GroupCompany/'

it('lets managers alone change a company, and shows it to those whom it names', async () => {
  const [manager, checker, worker] = [await signIn('manager'), await signIn('checker'), await signIn('worker')]
  // No sample company has this keyword in its name, so the length counts the new company alone.
  const find = async (user: typeof manager, more = {}) =>
    (await user(family + 'GetCompanys', { KeyWords: '测试单位', ...more })).result.PagingData.length

  const company = {
    CompanyName: '测试单位',
    EnterpriseScale: '35001',
    Persons: [{ PersonnelId: holder(groups[0]!, 'checker').PersonnelId }],
    Files: { Files: [], Removes: [] },
  }
  expect((await worker(family + 'AddCompany', { Json: company })).message).toBe('无权限新增单位！')
  const { GroupCompanyId } = (await manager(family + 'AddCompany', { Json: company })).result
  // The company names the checker, so the worker finds nothing; managers need not be named.
  expect([await find(manager), await find(checker), await find(worker)]).toEqual([1, 1, 0])
  expect((await worker(family + 'GetGroupCompanyDetail', { GroupCompanyId })).message).toBe('无权限查看该单位！')
  expect((await checker(family + 'GetGroupCompanyDetail', { GroupCompanyId })).result.CanEdit).toBe(false)
  expect((await checker(family + 'DeleteGroupCompany', { GroupCompanyId })).code).toBe(400)

  await manager(family + 'CloseCompany', { GroupCompanyId, Close: true })
  // Closing only changes the state: the company is still found unless state 0 is asked for.
  expect([await find(manager), await find(manager, { DataStatus: 0 })]).toEqual([1, 0])
})
