/*
 * Follows a rating report through its pages: it is created from a template, scored by two people,
 * signed and then read again. The page plays one of them, and direct calls to the server play the
 * other, who saves a score in the same item while the page holds unsaved entries. The end checks
 * that both scores were kept and that a closed report refuses further ones.
 */
import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  findPerson,
  line,
  openPage,
  phones,
  pickDate,
  restart,
  screen,
  sign,
  succeeds,
  type,
  typeInstead,
} from './phone'

it('rates a company from a new report to the signature that closes it', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('admin')]
  await openPage(page, '/pages/APPS/FUN_AssessmentLevel/AssessmentLevel')
  const list = screen(page, '标准化评级')
  await list.getByRole('button', { name: '新增' }).click()

  await line(page, '模板').click()
  await screen(page, '选择模板').getByText('化工企业环保标准化评级').click()
  await screen(page, '选择模板').getByRole('button', { name: '确定' }).click()
  await line(page, '标签').click()
  await screen(page, '选择标签').getByText('年度评级').click()
  await screen(page, '选择标签').getByRole('button', { name: '确定' }).click()
  await pickDate(page, '开始日期')
  await line(page, '核查人员').click()
  await findPerson(page, '林晓燕')
  await typeInstead(page, '企业名称', '新沂河化工有限公司')
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await confirm(page, '确定要保存评级报告？')
  await succeeds(page, '保存评级报告成功！')

  const card = list.getByRole('article').filter({ hasText: '新沂河化工' })
  await card.getByRole('button', { name: '点击评级' }).click()
  await line(page, '环保责任制').click()
  const item = screen(page, '环保责任制')
  // Two quick clicks have to leave the box checked. It is one of the two checked boxes counted at
  // the end; the other person ticks the second.
  await item.getByRole('checkbox', { name: /未设置环保管理机构/ }).dblclick()
  // what is folded is saved as well
  await item.getByRole('button', { name: '培训' }).click()
  await type(page, '备注', '月底前重新发文')
  await addPhotos(page)
  // Nothing of this item was saved yet, and the test goes on in it without opening it again, so
  // the restart has to bring back both the page and its entries.
  await restart(page)

  // another person scores the same item meanwhile
  const family = '/uni/Score/'
  const [row] = (await other(family + 'GetScorings', { KeyWords: '新沂河化工' })).result.PagingData
  const read = async () => (await other(family + 'GetScoringScore', row)).result
  const { ScoseItems } = await read()
  // Picks the section by its shape, two scores of which the second is worth 1, so no code of an
  // item is written down here.
  const section = ScoseItems.find(({ Scores }: any) => Scores.length === 2 && Scores[1].TotalScore === 1)
  const Scores = [{ ItemCode: section.Scores[1].ItemCode, IsChecked: true }]
  const Items = [{ ItemCode: section.ItemCode, Remark: '', Files: [], DeleteFiles: [], Scores }]
  await other(family + 'SaveScoringScores', { ScoringJson: { ScoringId: row.ScoringId, Items } })

  // Going on with unsaved entries asks first, then saves and opens the next item, which is why the
  // step back starts from 环境管理台账.
  await item.getByRole('button', { name: '下一项' }).click()
  await confirm(page, '尚未保存，[确定]保存并继续下一项')
  await succeeds(page, '保存成功！')
  await screen(page, '环境管理台账').getByRole('button', { name: '返回' }).click()
  await line(page, '环保责任制').getByText('(共8分，得5分)').waitFor()
  await screen(page, '新沂河化工有限公司').getByRole('button', { name: '返回' }).click()
  await card.getByText('71', { exact: true }).waitFor()

  await card.click()
  await page.getByRole('button', { name: '完成', exact: true }).click()
  await sign(page, '完成评级报告')
  await confirm(page, '确定要完成评级报告？')
  await succeeds(page, '完成评级报告成功！')
  await card.getByText('已完成').waitFor()
  await card.getByRole('button', { name: '点击查看评级详情' }).click()
  await line(page, '环保责任制').click()
  await item.getByRole('button', { name: '照片1' }).waitFor()
  // `count()` doesn't wait, so it is polled until the boxes are drawn. They must be disabled too,
  // as the report is closed.
  await expect.poll(() => item.getByRole('checkbox', { checked: true, disabled: true }).count()).toBe(2)
  // The same entries that were accepted before the signature are refused after it.
  expect(
    (await other(family + 'SaveScoringScores', { ScoringJson: { ScoringId: row.ScoringId, Items } })).message,
  ).toBe('评级报告已完成，不能再修改！')
})
