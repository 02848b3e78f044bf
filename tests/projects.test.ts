/*
 * Plays the life of a project in the app's pages, from adding it on the board to its deletion by
 * somebody else. A browser page stands for one user, while functions got from `signIn` call the
 * server's endpoints directly for others. A change made on one side is looked for on the other,
 * and the steps of a test build on what earlier ones stored, so their order matters. The last test
 * replaces the server's answer about permission and expects the page for a new project to close.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import { confirm, findPerson, line, loseAnswer, openPage, phones, pickDate, screen, succeeds, type } from './phone'

/**
 * Both are beginnings of endpoint paths; the calls below append the endpoint's name.
 */
const family = '/uni/Affair/AffProject/'
const items = '/uni/Affair/AffItem/'

it('plans the work of a project, has it done, and moves the card on the board along', async () => {
  const [page, worker] = [await phones.startAs('manager'), await signIn('worker')]
  const board = screen(page, '项目看板')
  // Locators are looked up anew at each use, so this one may be made before the project exists.
  const card = board.locator('article', { hasText: '空压站扩容' })
  const tree = screen(page, '进度详情')
  const row = (name: string) => tree.locator('article', { hasText: name })

  await page.getByRole('button', { name: '项目', exact: true }).click()
  await board.locator('article').first().waitFor()
  await board.getByRole('button', { name: '更多操作' }).first().click()
  await page.getByRole('menuitem', { name: '新增' }).click()
  await type(page, '项目全称', '空压站扩容')
  await pickDate(page, '计划开始日期')
  // A start date alone has to give a duration of one day.
  await screen(page, '新增项目').getByText('1天', { exact: true }).waitFor()
  // the managers of a department are copied in, however early the user saves
  await page.route('**/GetGroupManagers*', (route) => setTimeout(() => route.continue(), 1500))
  await line(page, '负责部门').click()
  await screen(page, '部门选择').getByText('安全环保部').click()
  await screen(page, '部门选择').getByRole('button', { name: '确定' }).click()
  // This press comes while the managers are still held back by the route above. The test goes on
  // only when the name stands on its line, then saves again and answers the question.
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await line(page, '转抄人').getByText('陈志远').waitFor()
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await confirm(page, '确定要添加项目？')
  await succeeds(page, '添加项目成功！')

  await card.getByRole('button', { name: '点击管理进度' }).click()
  // Expects the form for a new piece of work to be open already: the caller opens it, either from
  // the tree for a top-level one or from a row's menu for a child.
  async function add(name: string) {
    await type(page, '工作名称', name)
    await screen(page, '新增工作').getByRole('button', { name: '确定' }).click()
    await confirm(page, '确定要新建进度？')
    await succeeds(page, '新建进度成功！')
  }
  await tree.getByRole('button', { name: '新增' }).click()
  await add('设备安装')
  for (const name of ['管道连接', '空压机就位']) {
    await row('设备安装').getByRole('button', { name: '更多操作' }).click()
    await page.getByRole('button', { name: '添加子级' }).click()
    await add(name)
  }
  await row('设备安装').getByRole('button', { name: '展开' }).click()
  // 空压机就位 was added second, yet it is expected as 1.1, so the latest child comes first.
  await tree.getByText('1.1 空压机就位').waitFor()

  // one half is reported from the tree, the other is somebody's affair
  await row('空压机就位').getByRole('button', { name: '更多操作' }).click()
  await page.getByRole('button', { name: '完成', exact: true }).click()
  await screen(page, '完成事务').getByPlaceholder('请输入进度说明').fill('就位完成')
  await pickDate(page, '开始日期')
  await screen(page, '完成事务').getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要完成事务？')
  await succeeds(page, '操作成功！')
  // One of the two children is done and the other not begun: (100 + 0) / 2 = 50.
  await tree.getByText('总进度：50%').waitFor()

  await row('管道连接').getByRole('button', { name: '未分派事务' }).click()
  await findPerson(page, '王建国')
  await succeeds(page, '分派事务成功！')
  await screen(page, '事务详情').getByText('王建国').first().waitFor()
  // The worker works without a page: the affair is found by the name of the work and reported as
  // complete through the server. `PlanDate` serves twice, as the actual dates here and as the plan
  // of the work added at the end.
  const { PagingData } = (await worker(items + 'GetAffairs', { QueryJson: { Range: 1, Keywords: '管道连接' } })).result
  const { AffairId, PlanDate } = PagingData[0]
  const CheckJson = { AffairId, ComplateRemark: '已试压', ActDate: PlanDate, Complated: 100 }
  expect((await worker(items + 'SubmitCheck', { CheckJson })).code).toBe(200)
  await page.goBack()

  // The worker's report alone doesn't finish the work; it waits for the manager to accept it, and
  // only then is the total expected at 100%.
  await row('管道连接').getByRole('button', { name: '待验收' }).click()
  await page.getByRole('button', { name: '验收通过', exact: true }).click()
  await confirm(page, '确定要验收通过？')
  await succeeds(page, '提交成功！')
  await page.getByText('验收通过', { exact: true }).last().waitFor()
  await page.goBack()
  await tree.getByText('总进度：100%').waitFor()
  await page.goBack()
  await card.getByText('已完成').waitFor()
  await card.getByText('100%').waitFor()

  // others go on with it while the user is elsewhere
  await page.getByRole('button', { name: '首页', exact: true }).click()
  const other = await signIn('admin')
  const [project] = (await other(family + 'GetProjects', { QueryJson: { Keywords: '空压站扩容' } })).result.PagingData
  const AddJson = { ProjectId: project.AffairId, ProgressName: '试运行', PlanDate }
  expect((await other(family + 'AddProgress', { AddJson })).code).toBe(200)
  await page.getByRole('button', { name: '项目', exact: true }).click()
  // A finished project goes back to being in progress once unfinished work is added. The board has
  // to show that on return, though the change was made through another session.
  await card.getByText('进行中').waitFor()
})

it('copes with what others do to the same project meanwhile', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('admin')]
  const { result: project } = await other(family + 'AddProject', {
    AddJson: {
      AffName: '冷冻机组更换',
      PlanDate: { StartDate: '2024-01-31 08:00', EndDate: '2024-02-29 17:30' },
      Manager: (await other('/uni/Home/GetGeneralInfo')).result.Person,
    },
  })
  const { AffairId } = project
  const { PlanDate } = project
  // Returns the item as the server stored it, since the update further down sends all of its
  // fields back and the deletion needs its id.
  const add = async (ProgressName: string) => {
    const AddJson = { ProjectId: AffairId, ProgressName, PlanDate }
    return (await other(family + 'AddProgress', { AddJson })).result.ProgressItem
  }
  const item = await add('拆除旧机组')
  const gone = await add('清理基础')

  // Opened only after both items were added, so that the first reading of the tree has them.
  await openPage(page, '/pages/xmkb/progress_detail/progress_detail', { query: { AffairId } })
  const tree = screen(page, '进度详情')
  const menuOf = (name: string) =>
    tree.locator('article', { hasText: name }).getByRole('button', { name: '更多操作' }).click()

  // two persons change different fields of one item, and both changes stay
  await menuOf('拆除旧机组')
  await page.getByRole('button', { name: '编辑工作' }).click()
  const form = screen(page, '编辑工作')
  await form.getByText('拆除旧机组').waitFor()
  // The form has been read by now and knows nothing of this remark. Were the form to send back all
  // that it had read, the remark would be lost when the user saves the new name.
  await other(family + 'UpdateProgress', { UpdateJson: { ...item, Remark: '先回收制冷剂' } })
  await type(page, '工作名称', '拆除旧冷冻机组')
  await form.getByRole('button', { name: '确定' }).click()
  await confirm(page, '确定要修改进度？')
  await succeeds(page, '修改进度成功！')
  await tree.getByText('拆除旧冷冻机组').click()
  await page.getByRole('dialog').getByText('先回收制冷剂').waitFor()
  await page.goBack()
  // The box has to be gone before the next step back, which is meant to leave the tree.
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  // a deletion whose answer got lost is no deletion of something that isn't there
  await add('拆除支架')
  // The new item was added behind the page's back, so the tree is left and opened again to read
  // it.
  await page.goBack()
  await tree.waitFor({ state: 'detached' })
  await openPage(page, '/pages/xmkb/progress_detail/progress_detail', { query: { AffairId } })
  await page.route('**/DeleteProgress*', loseAnswer, { times: 1 })
  await tree.getByText('拆除支架').waitFor()
  // Set only after the tree has been read, as the single abort would otherwise hit that first
  // reading. With the next reading failing, the row stays in place after the first attempt and can
  // be deleted a second time.
  await page.route('**/GetProjectProgressTree*', (route) => route.abort(), { times: 1 })
  // The first round ends with the network message; the second goes straight on to the success
  // below, although the server may have nothing left to delete.
  for (const message of ['网络请求失败！', '']) {
    await menuOf('拆除支架')
    await page.getByRole('button', { name: '删除', exact: true }).click()
    await confirm(page, '确定要删除进度？')
    if (message) await confirm(page, message)
  }
  await succeeds(page, '删除进度成功！')
  await tree.getByText('拆除支架').waitFor({ state: 'detached' })

  // what somebody else has deleted leaves the tree when the user comes upon it
  await other(family + 'DeleteProgress', { AffProjectProgressId: gone.AffProjectProgressId })
  await tree.getByText('清理基础').click()
  await confirm(page, '该工作不存在，或已被删除！')
  await tree.getByText('清理基础').waitFor({ state: 'detached' })

  // one changes the dates, the other how their days are counted
  await openPage(page, '/pages/xmkb/add_new_project/project_edit', { query: { AffairId } })
  const editor = screen(page, '编辑项目')
  // Both ends count: January 31 is one day and February 1 to 29 of a leap year are 29 more, which
  // makes 30. Seeing this also shows that the editor has read the old dates before the other user
  // changes them.
  await editor.getByText('30天').waitFor()
  const { result: edited } = await other(family + 'GetProjectEditDetail', { AffairId })
  const week = { StartDate: '2027-01-04 08:00', EndDate: '2027-01-10 17:30' }
  await other(family + 'UpdateProject', { UpdateJson: { ...edited, ManageGroup: '', Labels: [], PlanDate: week } })
  await editor.getByRole('button', { name: '按工作日' }).click()
  await editor.getByRole('button', { name: '保存' }).click()
  await confirm(page, '确定要修改项目？')
  await succeeds(page, '修改项目成功！')
  const { result: counted } = await other(family + 'GetProjectEditDetail', { AffairId })
  // Monday to Sunday is seven days, five of them working days. The 5 comes out only if the other
  // user's dates and this user's way of counting were both kept; the old dates hold 22 weekdays.
  expect(counted).toMatchObject({ PlanDate: { StartDate: '2027-01-04 08:00:00' }, DurationFormulaMode: 1, Duration: 5 })

  await other(family + 'DeleteProject', { AffairId, Remark: '' })
  // Two messages follow one tap: first that the work is gone, then that the record is.
  await tree.getByText('拆除旧冷冻机组').click()
  await confirm(page, '该工作不存在，或已被删除！')
  await confirm(page, '记录不存在')
  // what was read stays, whatever a later reading is refused for
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await tree.getByText('拆除旧冷冻机组').waitFor()
})

it('turns away whoever may add no project before anything is written, also where a server refuses to say so', async () => {
  const page = await phones.startAs('worker')
  // The refusal stands in the body's `code` only; the HTTP status of this answer is 200, so a page
  // that looked at the status alone would take it for a success.
  await page.route('**/HasPermAddProject*', (route) =>
    route.fulfill({ json: { code: 400, message: '无权限', Token: null } }),
  )
  await openPage(page, '/pages/xmkb/add_new_project/add_new_project')
  await confirm(page, '无权限新增项目')
  await screen(page, '新增项目').waitFor({ state: 'detached' })
})
