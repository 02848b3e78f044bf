/*
 * Takes one inspection from the scanned code to the finished recheck, with the checker's and the
 * manager's pages taking turns. Each side finds the report by the text 查看通风, so that text has to
 * stay unique among the inspections. At the end the server is asked for the stored report, photos
 * included.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  lacks,
  line,
  openPage,
  phones,
  pickDate,
  pickPerson,
  screen,
  sendStep,
  showCode,
  succeeds,
  type,
} from './phone'

const folder = '/pages/index/simple_click/environment_check/inspection/'

it('inspects a unit by its code, and has the trouble found there put right', async () => {
  const [checker, manager] = await Promise.all([phones.startAs('checker'), phones.startAs('manager')])
  const server = await signIn('checker')
  const { result: areas } = await server('/and/GroupArea/GetAreaTree')
  const { Id, Name } = areas[0].Childs[0]

  await openPage(checker, folder + 'rcxj/rcxj')
  // The code is built from the Id that the server gave, and the same Id has to stand in the stored
  // report at the end.
  await showCode(checker, `AREA${Id}00000000`)
  await checker.getByRole('button', { name: '新增' }).click()
  await checker.getByRole('button', { name: '扫码巡检' }).click()
  await line(checker, '巡检点').filter({ hasText: Name }).waitFor()
  await type(checker, '巡检内容', '查看通风')
  await addPhotos(checker)
  await checker.getByRole('button', { name: '有隐患' }).click()
  // Sent without a description on purpose: the form has to name what is missing, and is then
  // completed and sent again.
  await checker.getByRole('button', { name: '提交' }).click()
  await lacks(checker, '请填写问题描述！')
  await type(checker, '问题描述', '排风机停转')
  await pickDate(checker, '要求整改日期')
  await pickPerson(checker, '整改负责人', '陈志远')
  await pickPerson(checker, '检查复检人', '林晓燕')
  await checker.getByRole('button', { name: '提交' }).click()
  await confirm(checker, '确定要提交巡检报告？')
  await succeeds(checker, '提交巡检报告成功！')
  // Kept for the whole test and looked up anew at each use, it shows 待整改 now and 整改完成 after the
  // recheck.
  const row = screen(checker, '日常巡检').getByRole('article').filter({ hasText: '查看通风' })
  await row.getByText('待整改').waitFor()

  await openPage(manager, folder + 'rcxj/rcxj')
  await manager.getByText('查看通风').click()
  await manager.getByRole('button', { name: '整改回复' }).click()
  await manager.getByRole('textbox').fill('已更换电机')
  await addPhotos(manager)
  await sendStep(screen(manager, '整改报告'))
  await confirm(manager, '确定要提交整改报告？')
  await succeeds(manager, '提交整改报告成功！')
  await manager.getByText('已更换电机').waitFor()

  await row.click()
  await checker.getByRole('button', { name: '复检回复' }).click()
  const form = screen(checker, '复检报告')
  await form.getByRole('button', { name: '通过', exact: true }).click()
  await form.getByRole('textbox').fill('运转正常')
  // The choice and the button that sends share one name. The last match is the one that sends, as
  // the confirmation after it shows.
  await form.getByRole('button', { name: '通过', exact: true }).last().click()
  await confirm(checker, '确定要提交复检报告？')
  await succeeds(checker, '提交复检报告成功！')
  await checker.getByText('运转正常').waitFor()
  await checker.goBack()
  await row.getByText('整改完成').waitFor()

  const { result } = await server('/and/Inspection/GetInspections', { KeyWords: '查看通风' })
  const { InspectionId } = result.PagingData[0]
  const report = (await server('/and/Inspection/GetInspectionRptDetail', { InspectionId })).result
  // toMatchObject also compares the length of arrays, so [{}] means exactly one file, whatever its
  // fields. The items must be two, the repair with its photo before the recheck.
  expect(report).toMatchObject({ GroupAreaId: Id, DataStatus: 3, OpType: 0, Files: [{}] })
  expect(report.RectOrCheckItems).toMatchObject([{ Files: [{}] }, { DataStatus: 1 }])
})
