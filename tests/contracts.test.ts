/*
 * Checks forms around contracts, changes and other records on the manager's phone, mostly for what
 * they show while being filled in. The first test follows the wording of a payable contract down
 * to its invoices, the second the dependent fields of a change. The last runs once for each listed
 * address and expects the notice that nothing is saved, both on opening and on pressing the
 * button.
 */
import { expect, it } from 'vitest'
import { findPerson, line, openPage, phones, pickDate, screen, type } from './phone'

it('speaks of payments all the way from a payable contract to its invoices', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/FUN_Contract/contract')
  await page.getByRole('button', { name: '付款合同' }).click()
  await screen(page, '合同列表').getByRole('article').filter({ hasText: '采购合同' }).click()

  const contract = screen(page, '付款合同详情')
  await contract.getByText('进项发票合计(元)').waitFor()
  await contract.getByRole('tab', { name: '付款计划' }).click()
  await contract.getByRole('article').filter({ hasText: '设备预付款' }).click()
  await screen(page, '付款计划详情').getByRole('button', { name: '新增合同付款' }).click()
  await screen(page, '添加合同付款').waitFor()
  await type(page, '付款名称', '二期设备款')
  await line(page, '付款名称').getByText('二期设备款').waitFor()
  await line(page, '关联发票').click()
  // count() answers at once, so it is polled until the five invoices have loaded.
  await expect.poll(() => screen(page, '发票').getByRole('article').count()).toBe(5)
})

it('keeps the days of a change in order, and forgets its approvers when it needs no approval', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/APPS/FUN_ChangeVisa/add_visa/add_visa')

  await line(page, '变更类型').click()
  const types = screen(page, '选择变更类型')
  await types.getByText('设计变更').click()
  await types.getByText('洽商').click()
  await types.getByRole('button', { name: '确定' }).click()
  // Both marked types come back in one line, joined by '、'.
  await line(page, '变更类型').getByText('设计变更、洽商').waitFor()

  await pickDate(page, '工期开始日期')
  // Only the start was picked; the form must put a date in the end by itself.
  await expect.poll(() => line(page, '工期结束日期').innerText()).toMatch(/\d{4}-\d\d-\d\d/)

  const approval = page.getByRole('switch')
  await approval.click()
  await line(page, '审批人').click()
  await findPerson(page, '王建国')
  await line(page, '审批人').getByText('王建国').waitFor()
  // Switching approval off removes the line, and switching it on again brings the line back empty.
  await approval.click()
  await line(page, '审批人').waitFor({ state: 'detached' })
  await approval.click()
  await line(page, '审批人').getByText('请选择审批人').waitFor()
  // whoever has switched it off by mistake finds them marked
  await line(page, '审批人').click()
  // Nobody is picked this time. Confirming alone must restore the approver, which shows that the
  // picker kept the mark.
  await screen(page, '人员选择').getByRole('button', { name: '确定' }).click()
  await line(page, '审批人').getByText('王建国').waitFor()
})

it.each([
  ['/pages/APPS/FUN_Invoice/add_invoice/add_invoice', '提交'],
  ['/pages/APPS/FUN_SignIn/add_new_sign_in/add_new_sign_in', '提交'],
  ['/pages/APPS/FUN_ExternalContact/add_contact/add_contact', '确定'],
  ['/pages/index/approve/apply_for_leave/apply_for_leave', '提交'],
])('says that %s saves nothing, when it opens and to whoever tries', async (address, name) => {
  const page = await phones.startAs('manager')
  const notice = page.getByRole('status').filter({ hasText: '内容不会保存' })
  // it passes: on a busy machine it would be gone by the time that somebody asks for it
  const reads = async (act: Promise<unknown>) => {
    // This function runs inside the browser, so it has to search the document itself and cannot
    // use the locator above.
    const isThere = () =>
      [...document.querySelectorAll('[role=status]')].some((one) => /内容不会保存/.test(one.innerHTML))
    // The wait starts together with the action, so a notice that appears and fades during it is
    // still seen.
    await Promise.all([page.waitForFunction(isThere), act])
  }
  await reads(openPage(page, address))
  // The first notice must be gone, or it would be taken for the one that the button brings.
  await notice.waitFor({ state: 'detached' })
  await reads(page.getByRole('button', { name }).click())
  // of the page below it may not be true
  await page.getByRole('button', { name: '返回' }).click()
  expect(await notice.count()).toBe(0)
})
