/*
 * Walks through safety patrols on phones that show the app beside a sample server run by the
 * test's own process. The first walk follows one finding from a worker's patrol through
 * rectification and recheck, handed back and forth between two signed-in phones, and then asks the
 * server what it kept. The second closes a source while a form about it is open and looks at what
 * becomes of the text. Every dialog and notice has to be read before the next step.
 */
import { expect, it } from 'vitest'
import { sources } from '../server/findings/dangerSources'
import { groups } from '../server/lib/organisation'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  line,
  loseAnswer,
  openPage,
  phones,
  photo,
  pickDate,
  pickPerson,
  reportStep,
  screen,
  succeeds,
} from './phone'

const folder = '/pages/APPS/FUN_SecInspection/'

it('takes a patrol with 20 photos through a broken line, a failed recheck and a good one', async () => {
  const [worker, checker] = [await phones.startAs('worker'), await phones.startAs('checker')]
  const question = '确定要提交回复？'

  await openPage(worker, folder + 'Patrol')
  await worker.getByRole('button', { name: '按单元巡查，发现隐患' }).click()
  await screen(worker, '巡检').getByText('配电室').click()
  const editor = screen(worker, '配电室')
  const item = editor.getByRole('group', { name: '母线、接头无过热变色' })
  await item.getByRole('button', { name: '有隐患' }).click()
  await editor.getByRole('button', { name: '母线、接头无过热变色，温度记录完整的说明' }).click()
  await worker.getByText('按日排查').waitFor()
  await worker.goBack()
  await editor.getByPlaceholder('请输入情况说明').fill('三号母线接头变色')
  await addPhotos(worker, ...Array<string>(20).fill(photo))
  // addPhotos returns as soon as the first new photo shows, so the counter has to tell that all 20
  // are in the form before it is saved.
  await editor.getByText('(20/20)').waitFor()
  await editor.getByRole('button', { name: '保存' }).click()
  await succeeds(worker, '操作成功！')

  await line(worker, '检查性质').click()
  await worker.getByRole('radio', { name: '电气安全' }).click()
  await worker.getByRole('button', { name: '确定' }).click()
  await pickDate(worker, '要求整改日期')
  await pickPerson(worker, '整改负责人', '王建国')
  await pickPerson(worker, '复检负责人', '林晓燕')
  const submit = async () => {
    await editor.getByRole('button', { name: '提交' }).click()
    await confirm(worker, '提交后不可修改，确定要提交？')
  }
  await worker.context().setOffline(true)
  // Without a network the failure is expected in place of the question whether to submit, so the
  // button is tapped here directly: submit() would wait for a question that does not come.
  await editor.getByRole('button', { name: '提交' }).click()
  await confirm(worker, '网络请求失败！')
  await worker.context().setOffline(false)
  // The server carries out this one request and the phone still sees a failure. The submit() after
  // it thus repeats a patrol that the server already has.
  await worker.route('**/SaveInspection*', loseAnswer, { times: 1 })
  await submit()
  await confirm(worker, '网络请求失败！')
  await submit()
  await succeeds(worker, '操作成功！')

  await openPage(worker, folder + 'MyRectification/MyRectification')
  await worker.getByText('三号母线接头变色').click()
  await reportStep(worker, '整改', '已紧固', { question })
  await openPage(checker, folder + 'MyRecheck/MyRecheck')
  await checker.getByText('三号母线接头变色').click()
  await reportStep(checker, '复检', '温度仍高')
  // The recheck failed, so the finding is the worker's again. Going back and opening it anew shows
  // the state in which it can be rectified a second time.
  await worker.goBack()
  await worker.getByText('三号母线接头变色').click()
  await reportStep(worker, '整改', '已更换接头', { question })
  await checker.goBack()
  await checker.getByText('三号母线接头变色').click()
  await reportStep(checker, '复检', '温度正常', { passes: true })

  const server = await signIn('checker')
  const { result } = await server('/and/Security/Inspection2/GetAllHidTroubleInspections', { RectStatus: 3 })
  const found = result.PagingData.filter(({ OtherInfo }: { OtherInfo: string }) => OtherInfo === '三号母线接头变色')
  // toMatchObject also compares the length of an array: a second finding, made by the repeated
  // submission, would fail here.
  expect(found).toMatchObject([{ SrcName: '配电室', CheckProp: { Name: '电气安全' }, RectStatus: 3, Overdue: false }])
  expect(found[0].Files).toHaveLength(20)
})

it('keeps what was written about a source that was closed meanwhile', async () => {
  const page = await phones.startAs('manager')
  await openPage(page, folder + 'patrolCheck/patrolCheck')
  await page.getByText('叉车作业').click()
  const text = page.getByPlaceholder('请输入情况说明')
  await text.fill('刹车异响')
  // The source is taken out of the server's data by a direct call, so the open page gets no word
  // of it until it saves.
  const { all, remove } = sources.safety(groups[0]!)
  remove(all.find(({ DangerSrcName }) => DangerSrcName === '叉车作业')!.DangerSrcId)

  await page.getByRole('button', { name: '保存' }).click()
  await confirm(page, '该风险源已关闭，不能再巡检！')
  expect(await text.inputValue()).toBe('刹车异响')
  await page.goBack()
  await confirm(page, '是否确认退出?')
  // The list still offers the closed source. Opening it must give the same message and leave the
  // list usable for another source.
  await page.getByText('叉车作业').click()
  await confirm(page, '该风险源已关闭，不能再巡检！')
  await screen(page, '巡检').getByText('配电室').click()
  await screen(page, '配电室').waitFor()
})
