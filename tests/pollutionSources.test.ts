/*
 * Edits pollution sources on a phone and checks the result through direct calls to the server,
 * which also play the other person who changes the same data meanwhile. The walks cover
 * surroundings saved in one go, deletions and changes by others, the way from a source to its
 * facilities, and a submission whose answer is lost. They share one sample server and run in
 * order, so what one walk changes is there for the next. State is therefore read before a walk
 * acts, and compared afterwards.
 */
import { expect, it } from 'vitest'
import type { SourceDetail, SourceRow, Surroundings } from '@/features/pollution/records'
import { editable, toJson } from '@/features/pollution/source'
import { signIn } from '../server/lib/testing'
import { addPhotos, confirm, line, loseAnswer, openPage, phones, screen, succeeds, type } from './phone'

const folder = '/pages/APPS/FUN_PollutionSources'
const family = '/and/PollutionSrc/'

it('changes what is near a pollution source, and saves it all at once', async () => {
  const manager = await signIn('manager')
  const { PagingData } = (await manager(`${family}GetPollutionSrcs`, { PageSize: 10 })).result
  const { PollutionSrcId } = PagingData[0] as SourceRow
  // The clone makes `before` independent of whatever object the server hands out, so the later
  // save cannot alter what it is compared with.
  const read = async (): Promise<Surroundings> =>
    structuredClone((await manager(`${family}GetSurroundingsDetail`, { PollutionSrcId })).result)
  const before = await read()

  const page = await phones.startAs('manager')
  // Stands for what the page before would send: which source is meant, and that it may be edited.
  const params = { extends: { PollutionSrcId }, edit: true }
  await openPage(page, `${folder}/PollutionSourceManage/Surroundings/Surroundings`, { send: { params } })
  await type(page, '东至', '园区绿化带')
  const surroundings = screen(page, '周边环境')

  await surroundings.getByRole('button', { name: '+添加' }).click()
  await line(page, '敏感目标类型').click()
  await page.getByRole('dialog').getByRole('button', { name: '学校' }).click()
  await type(page, '名称', '滨江幼儿园')
  await addPhotos(page)
  await page.getByRole('button', { name: '确定' }).click()
  // Four were there and one is new. So far this is the page's own count, as nothing has been
  // submitted.
  await surroundings.getByText('共：5条').waitFor()

  // a photo that is removed in the first of two edits is removed all the same
  await surroundings.getByRole('cell', { name: '滨江花园小区' }).click()
  const editor = screen(page, '编辑敏感目标')
  await editor.getByRole('button', { name: '删除照片1' }).click()
  await confirm(page, '确定要删除图片？')
  await editor.getByRole('button', { name: '保存' }).click()
  // Opens the same entry a second time and changes another field. The removal of the photo must
  // survive, though this edit does not touch photos.
  await surroundings.getByRole('cell', { name: '滨江花园小区' }).click()
  await type(page, '方位', '正东')
  await editor.getByRole('button', { name: '保存' }).click()

  await surroundings.getByRole('cell', { name: '园区职工医院' }).click()
  await editor.getByRole('button', { name: '删除本条' }).click()
  await confirm(page, '确定删除本条？')

  // the phone may end the page before all of it is saved
  await page.waitForFunction(() => localStorage.openForms?.includes('滨江幼儿园'))
  await page.reload()
  // The new entry was not submitted before the reload, so the page can have it only from what the
  // phone kept.
  await surroundings.getByRole('cell', { name: '滨江幼儿园' }).waitFor()
  await surroundings.getByRole('button', { name: '提交' }).click()
  await confirm(page, '确定要提交？')
  await succeeds(page, '提交成功！')

  const { EastTo, SouthTo, Items } = await read()
  expect(EastTo).toEqual({ ...before.EastTo, Orientation: '园区绿化带' })
  expect(SouthTo).toEqual(before.SouthTo)
  // The gap is the hospital, which was deleted above and must be missing from the saved list.
  const [estate, school, , river] = before.Items!
  // The array has to match in length and order: the three that are left keep their places and the
  // new one comes last. Its distance was never filled in and is expected as 0. The empty Files of
  // the first entry shows that the photo is gone.
  expect(Items).toMatchObject([
    { ...estate, Orientation: '正东', Files: [] },
    school,
    river,
    { ItemName: '滨江幼儿园', ItemType: '17002', Distance: 0, Files: [{ FileInModule: 0 }] },
  ])
})

it('saves what is near a source without what another person has deleted there, and says so', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('admin')]
  const { PagingData } = (await other(`${family}GetPollutionSrcs`, { PageSize: 10 })).result
  // The second source, because the walk before deleted the hospital of the first.
  const { PollutionSrcId } = PagingData[1] as SourceRow
  const read = async (): Promise<Surroundings> =>
    (await other(`${family}GetSurroundingsDetail`, { PollutionSrcId })).result
  const params = { extends: { PollutionSrcId }, edit: true }
  await openPage(page, `${folder}/PollutionSourceManage/Surroundings/Surroundings`, { send: { params } })
  // The edit is made before the other person deletes the entry, so the phone holds a change to
  // something that will no longer exist.
  await page.getByRole('cell', { name: '园区职工医院' }).click()
  await type(page, '方位', '正东')
  await page.getByRole('button', { name: '保存' }).click()

  const { Items, ...sides } = await read()
  const [school, hospital] = Items!.slice(1)
  const kept = Object.entries(sides).map(([name, side]) => [name, { ...side, Files: [] }])
  // Entries go by their ids in DeleteItems, and Items carries just the changed school. The housing
  // estate and the river are in neither list and are still there at the end.
  const DeleteItems = [hospital!.SurroundingsItemId]
  const changes = { DeleteItems, DeleteFiles: [], Items: [{ ...school, Distance: 77, Files: [] }] }
  await other(`${family}SaveSurroundings`, { Json: { PollutionSrcId, ...Object.fromEntries(kept), ...changes } })

  await page.getByRole('button', { name: '提交' }).click()
  await confirm(page, '敏感目标“园区职工医院”已被他人删除。')
  await succeeds(page, '提交成功！')
  // The school keeps the other person's 77: the phone's older copy must not overwrite an entry
  // that its user did not change. The edited hospital stays deleted.
  const now = (await read()).Items!.map(({ ItemName, Distance }) => [ItemName, Distance])
  expect(now).toEqual([
    ['滨江花园小区', 860],
    ['泰兴市滨江实验学校', 77],
    ['长江泰兴段', 620],
  ])
})

it('leads who looks after one source straight to it, and on to what stands behind its flow', async () => {
  const page = await phones.startAs('worker')
  await openPage(page, `${folder}/PollutionSources`)
  // The flow is reached without choosing a source from a list first, which is what this worker's
  // sign-in is for.
  await page.getByRole('button', { name: '生产流程' }).click()
  await page.getByRole('tab', { name: '产治排过程' }).click()
  await page.getByRole('tab', { name: '废气' }).click()
  await page.getByRole('button', { name: '碱液喷淋塔' }).click()
  await screen(page, '废气治理设施').getByText('TA001').waitFor()
  await page.goBack()
  await page.getByRole('button', { name: '工艺废气排气筒' }).click()
  // The text may occur several times in the details, and Playwright refuses to wait on a locator
  // that matches more than one element.
  await screen(page, '废气排放档案详情').getByText('非甲烷总烃').first().waitFor()
})

it('keeps what another person changed of a source while its form was open', async () => {
  const manager = await signIn('manager')
  const { PagingData } = (await manager(`${family}GetPollutionSrcs`, { PageSize: 10 })).result
  const { PollutionSrcId } = PagingData[1] as SourceRow
  const read = async (): Promise<SourceDetail> =>
    structuredClone((await manager(`${family}GetPollutionSrcDetail`, { PollutionSrcId })).result)
  const before = await read()

  const page = await phones.startAs('manager')
  // The form has to open before the other change is saved, so that it holds the old registration
  // number when it is submitted.
  await openPage(page, `${folder}/editPollutionSources/editPollutionSources`, { query: { PollutionSrcId } })
  await type(page, '排污许可证编码', 'L-2')
  // The other person's change, sent as a complete record: all fields as they were read before,
  // with only RegistrationNo replaced.
  const Json = toJson(PollutionSrcId, { ...editable(before), RegistrationNo: 'R-2' }, [])
  await manager(`${family}UpdatePollutionSrc`, { Json })
  await addPhotos(page)
  await page.getByRole('button', { name: '提交' }).click()
  await confirm(page, '确定要提交污染源？')
  await succeeds(page, '修改污染源成功！')

  const { Files, ...after } = await read()
  // Both changes must be there. A form that sent its old RegistrationNo along would undo R-2, and
  // one that sent too little would lose fields such as FloorSpace.
  expect(after).toMatchObject({ RegistrationNo: 'R-2', LicenseNo: 'L-2', FloorSpace: before.FloorSpace })
  expect(Files).toHaveLength(2)
})

it('adds one pollution source, also where the answer got lost and a word was changed', async () => {
  const [page, manager] = [await phones.startAs('manager'), await signIn('manager')]
  const count = async () => (await manager(`${family}GetPollutionSrcs`)).result.TotalRecordCount
  const before = await count()
  await openPage(page, `${folder}/editPollutionSources/editPollutionSources`)
  await line(page, '企业名称').click()
  // Some enterprises cannot be chosen, so the first one that is enabled is taken.
  await page.getByRole('radio', { disabled: false }).first().click()
  await page.getByRole('button', { name: '确定' }).click()
  await type(page, '固定源登记证号码', 'R-1')
  // In the first round the server adds the source but its answer is lost, so the user sees a
  // failure. He then changes L-1 to L-2 and submits again, and must be told that the earlier
  // submission went through and the change was not saved.
  for (const number of ['L-1', 'L-2']) {
    await type(page, '排污许可证编码', number)
    if (number === 'L-1') await page.route('**/AddPollutionSrc*', loseAnswer, { times: 1 })
    await page.getByRole('button', { name: '提交' }).click()
    await confirm(page, '确定要提交污染源？')
    await confirm(page, number === 'L-1' ? '网络请求失败！' : '之前已经提交成功，此后的修改没有保存。')
  }
  // Two submissions, one new source: without recognising the repeated one, the server would count
  // two more.
  expect(await count()).toBe(before + 1)
})
