/*
 * Drives pages that are built from definitions: records with nested rows and photos, their lists
 * and filters, and saves that are interrupted. Some tests use pages that the server already has,
 * others put their own into definedPages and look at what reaches the save or query function
 * there. The recurring question is whether typed content survives a reload, a restart or a lost
 * answer, and whether it is then stored once. Stored data is read back through a direct sign-in or
 * from the objects that the definitions share with the test.
 */
import { expect, it } from 'vitest'
import { definedPages } from '../server/customPages/definedPages'
import { signIn } from '../server/lib/testing'
import {
  addPhotos,
  confirm,
  line,
  loseAnswer,
  openPage,
  phones,
  pickDate,
  restart,
  screen,
  succeeds,
  type,
  typeInstead,
} from './phone'

it('adds a record with a row and its photo, changes it, and finds it again', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('manager')]
  // Both the condition and the result travel as JSON text inside the call, so the result is parsed
  // once more. With no match the first entry is undefined, which the end of the test expects after
  // the deletion.
  const stored = async () => {
    const { result } = await other('/uni/CustomPage/GetList', { PageCode: 'PU0M0001', Json: '{"Place":"3#排气筒"}' })
    return JSON.parse(result).List[0]
  }
  const list = screen(page, '监测记录')
  const form = screen(page, '添加监测记录')
  const editor = screen(page, '编辑、删除监测记录')

  await page.getByText('更多', { exact: true }).click()
  await page.getByRole('button', { name: '监测记录' }).click()
  await list.getByRole('button', { name: '新增' }).click()
  await pickDate(page, '所属月份')
  await typeInstead(page, '监测点位', '3#排气筒')
  // The line for the reason exists only once '是' is chosen, so its absence is checked before that.
  expect(await line(page, '超标原因').count()).toBe(0)
  await form.getByRole('button', { name: '是', exact: true }).click()
  await type(page, '超标原因', '布袋破损')

  await form.getByRole('button', { name: '点击添加监测因子数据' }).click()
  const row = screen(page, '添加监测因子')
  await row.getByPlaceholder('请输入浓度').fill('60')
  await addPhotos(page)
  await row.getByRole('button', { name: '保存', exact: true }).click()
  // The photo belongs to the row, and the form shows it there as a count.
  await form.getByText('1 张').waitFor()
  await form.getByRole('button', { name: '保存并继续添加' }).click()
  await confirm(page, '确定要保存？')
  await succeeds(page, '添加成功！')
  // nothing more to add
  await form.getByRole('button', { name: '确定', exact: true }).click()
  // Kept as the measure for the later change: what is not edited must still be equal to this.
  const first = await stored()
  expect(first).toMatchObject({
    IsOver: true,
    Reason: '布袋破损',
    Factors: [{ Value: '60', Photos: [{ CreatePersonName: '陈志远' }] }],
  })

  await list.getByText('3#排气筒').click()
  const changed = screen(page, '监测因子')
  await editor.getByText('1 张').click()
  await changed.getByPlaceholder('请输入浓度').fill('1')
  // Leaving the row with an unsaved 1 asks first. After that the form must still show 60, which
  // the next tap relies on.
  await page.goBack()
  await confirm(page, '尚未保存，是否退出?')
  await editor.getByText('60', { exact: true }).click()
  await changed.getByPlaceholder('请输入浓度').fill('45')
  await changed.getByRole('button', { name: '保存' }).click()
  await editor.getByText('45', { exact: true }).waitFor()
  await type(page, '超标原因', '布袋已更换')
  await editor.getByRole('button', { name: '保存' }).click()
  await confirm(page, '确定要保存？')
  await succeeds(page, '保存成功！')
  // Spreading the first state means that ids and the photo of the row have to survive; only the
  // reason and the value 45 may differ.
  expect(await stored()).toMatchObject({
    ...first,
    Reason: '布袋已更换',
    Factors: [{ ...first.Factors[0], Value: '45' }],
  })

  await list.getByRole('button', { name: '筛选' }).click()
  // Part of the name is enough for a match: '3#' finds '3#排气筒'.
  await type(page, '监测点位', '3#')
  await screen(page, '筛选').getByRole('button', { name: '确定' }).click()
  await list.getByText('共：1条').waitFor()
  await list.getByText('3#排气筒').click()
  await editor.getByRole('button', { name: '删除本条' }).click()
  await confirm(page, '确定要删除？')
  await succeeds(page, '删除成功！')
  await list.getByText('暂无数据').waitFor()
  expect(await stored()).toBeUndefined()
})

it('opens once its definition can be read, and sends the rows of a record together', async () => {
  const [page, other] = [await phones.startAs('manager'), await signIn('manager')]
  const squads = async () => {
    const { result } = await other('/uni/CustomPage/GetDetail', { PageCode: 'PU0P0004' })
    return JSON.parse(result).Squads.map(({ Name, Size }: { Name?: string; Size: unknown }) => [Name, Size])
  }
  // Read before anything is touched, to compare with the state before and after the submission.
  const before = await squads()

  await page.route('**/CustomPage/GetPage*', (route) => route.abort())
  await openPage(page, '/pages/custom/model1/apps?pageCode=PU0P0001')
  await page.getByText('网络请求失败！').waitFor()
  // The retry can only succeed once the blocked call is let through again.
  await page.unroute('**/CustomPage/GetPage*')
  await page.getByRole('button', { name: '重试' }).click()
  await screen(page, '本企业信息').getByText('维护应急组织').click()

  const form = screen(page, '应急组织')
  await form.getByText('抢险组').click()
  await screen(page, '应急小组').getByRole('button', { name: '删除本条' }).click()
  await form.getByRole('button', { name: '+添加' }).click()
  const row = screen(page, '添加应急小组')
  await row.getByPlaceholder('请输入人数').fill('9')
  await row.getByRole('button', { name: '保存并继续添加' }).click()
  await row.getByPlaceholder('请输入人数').fill('12')
  // The second tap of the double tap must not add a row. With three squads at first, one removed
  // and two added, 3 - 1 + 2 gives the 4 expected below.
  await row.getByRole('button', { name: '保存并继续添加' }).dblclick()
  await row.getByRole('button', { name: '保存', exact: true }).click()
  await form.getByText('共：4条').waitFor()
  // Changed rows stay on the phone until the whole form is submitted, so the server still has the
  // old squads.
  expect(await squads()).toEqual(before)

  // the phone has ended the page meanwhile
  await page.waitForFunction(() => /Squads.*12/.test(localStorage.openForms))
  // The wait before this makes sure that the row with 12 is already in localStorage; an earlier
  // reload could lose it.
  await page.reload()
  await form.getByText('共：4条').waitFor()
  // the server has it, but nobody hears so
  await page.route('**/CustomPage/Save*', loseAnswer, { times: 1 })
  await form.getByRole('button', { name: '提交' }).click()
  await confirm(page, '确定要提交？')
  await confirm(page, '网络请求失败！')
  await form.getByRole('button', { name: '提交' }).click()
  await confirm(page, '确定要提交？')
  await succeeds(page, '提交成功！')
  // The submission arrived twice, yet each new squad may be there only once. The first of the old
  // ones is gone and the new ones stand at the end.
  expect(await squads()).toEqual([...before.slice(1), ['', '9'], ['', '12']])
})

it('opens the pages of a row in a row again where the phone ended the app, and saves what was typed there', async () => {
  let saved: any
  const points = {
    name: 'Points',
    text: '测点',
    ctrtype: 'table',
    addpage: 'PU0Z0003',
    cols: [{ text: '测点', name: 'Name' }],
  }
  const outlets = {
    name: 'Outlets',
    text: '排口',
    ctrtype: 'table',
    idname: 'Id',
    editpage: 'PU0Z0002',
    cols: [{ text: '排口', name: 'Name' }],
  }
  // Shared by the three pages below. Two of them give it another text, so that a label points to
  // one line even while several forms are open.
  const name = { name: 'Name', text: '名称' }
  // The server reads these definitions in the same process as the test, which is how save can hand
  // its request to the variable above.
  Object.assign(definedPages, {
    PU0Z0001: {
      definition: { title: '污染源', datas: [{ items: [name, outlets] }] },
      // Both rows have the id 'o', so the id alone cannot tell which one was opened. Editing '西'
      // must still produce a single update.
      record: () => ({
        Id: 's',
        Name: '一号',
        Outlets: [
          { Id: 'o', Name: '东' },
          { Id: 'o', Name: '西' },
        ],
      }),
      save: (_: unknown, request: object) => (saved = request),
    },
    PU0Z0002: { definition: { title: '排口', datas: [{ items: [{ ...name, text: '排口名' }, points] }] } },
    PU0Z0003: {
      definition: {
        title: '测点',
        datas: [
          {
            items: [
              { ...name, text: '测点名' },
              { name: 'Photos', ctrtype: 'imgs' },
            ],
          },
        ],
      },
    },
  })
  const page = await phones.startAs('manager')
  const [form, outlet, point] = ['编辑、删除污染源', '排口', '添加测点'].map((title) => screen(page, title))
  const query = { pageCode: 'PU0Z0001' }
  await openPage(page, '/pages/custom/model1/editInfoPage', {
    query,
    send: { params: { extends: { Id: 's' }, id: 's' } },
  })
  await type(page, '名称', '二号')
  await form!.getByText('西').click()
  await type(page, '排口名', '北')
  await outlet!.getByRole('button', { name: '点击添加测点数据' }).click()
  await type(page, '测点名', '平台')
  await addPhotos(point!)

  // there is no connection when the app opens again
  await page.route('**/CustomPage/*', (route) => route.abort())
  // With the calls blocked, the three open pages and their content can come only from what the
  // phone has kept.
  await restart(page)
  await point!.getByText('平台').waitFor()
  await page.unroute('**/CustomPage/*')
  // The rows are saved from the inside out: the point goes into its outlet, the outlet into the
  // form, and only the form's own save asks and sends.
  await point!.getByRole('button', { name: '保存', exact: true }).click()
  await outlet!.getByText('平台').waitFor()
  await outlet!.getByRole('button', { name: '保存' }).click()
  await form!.getByText('北').waitFor()
  await form!.getByRole('button', { name: '保存' }).click()
  await confirm(page, '确定要保存？')
  // The request holds the changes and not the full record: the untouched outlet is absent, and the
  // new point sits under Adds inside the updated outlet, with its one photo.
  await expect
    .poll(() => saved)
    .toMatchObject({
      ...{ Id: 's', Name: '二号' },
      Outlets: {
        ...{ Adds: [], Removes: [] },
        Updates: [{ Id: 'o', Name: '北', Points: { Adds: [{ Name: '平台', Photos: { Files: [{}], Removes: [] } }] } }],
      },
    })
})

it('searches with the conditions that its page shows, also after one was taken back', async () => {
  const asked: object[] = []
  const keywords = { ctrtype: 'month', name: 'Month' }
  const items = [
    { name: 'Name', text: '名称' },
    { name: 'Maker', text: '厂家', ctrtype: 'company' },
  ]
  definedPages.PU0Z0004 = {
    definition: { title: '台账', method: 'GetAll', condition: { keywords, more: { datas: [{ items }] } } },
    // Notes each request and returns nothing, so the test looks at the conditions and not at found
    // records.
    query: (_, request) => void asked.push(request),
  }
  const page = await phones.startAs('manager')
  await openPage(page, '/pages/custom/model1/list?pageCode=PU0Z0004', { send: { params: { extends: { Site: 's' } } } })
  const [list, filter] = [screen(page, '台账'), screen(page, '筛选')]
  // Waits until the filter has closed, so that the next tap meets the list.
  const search = async () => {
    await filter.getByRole('button', { name: '确定' }).click()
    await filter.waitFor({ state: 'detached' })
  }
  await list.getByRole('button', { name: '筛选' }).click()
  await type(page, '名称', '泵')
  await typeInstead(page, '厂家', '新厂')
  await search()
  // A typed maker has no id, so Maker stays empty and the text goes in MakerName. Site comes from
  // the parameters that opened the page and goes along with each search.
  await expect.poll(() => asked.at(-1)).toEqual({ Site: 's', Name: '泵', Maker: '', MakerName: '新厂' })
  await list.getByRole('button', { name: '筛选' }).click()
  await filter.getByText('新厂').waitFor()
  await type(page, '名称', '')
  await search()
  // A cleared name is sent as an empty text, while the maker from the earlier search still
  // applies.
  await expect.poll(() => asked.at(-1)).toEqual({ Site: 's', Name: '', Maker: '', MakerName: '新厂' })
  await list.getByRole('button', { name: '筛选' }).click()
  await filter.getByText('请输入名称').waitFor()
  await page.getByRole('button', { name: '重置' }).click()
  await search()
  // The reset drops MakerName altogether, but Site remains because it is not part of the filter.
  await expect.poll(() => asked.at(-1)).toEqual({ Site: 's', Name: '', Maker: '' })
})

it('changes a record whose save got no answer once more, with each photo once', async () => {
  // The save function below changes this object in place, so it shows directly what the server has
  // stored.
  const stored = { Id: 'a', Name: '泵', Note: '', Photos: [] as object[] }
  const items = [
    { name: 'Name', text: '名称' },
    { name: 'Note', text: '说明' },
    { name: 'Photos', ctrtype: 'imgs' },
    ...['合格', '在用'].map((text) => ({
      name: text,
      text,
      ctrtype: 'radio',
      options: [{ text: '是' }, { text: '否' }],
    })),
  ]
  definedPages.PU0Z0005 = {
    definition: { title: '设备', datas: [{ items }] },
    record: () => stored,
    // Photos are appended and the other fields merged. A photo sent twice would therefore stand
    // there twice, and a field sent with an old value would overwrite a newer one.
    save(_, { Photos, ...texts }) {
      stored.Photos.push(...Photos.Files)
      return Object.assign(stored, texts)
    },
  }
  const page = await phones.startAs('manager')
  const form = screen(page, '编辑设备')
  await openPage(page, '/pages/custom/model2/editInfoPage', {
    query: { pageCode: 'PU0Z0005' },
    send: { params: { extends: { Id: 'a' }, id: 'a' } },
  })
  const save = async () => {
    await form.getByRole('button', { name: '确 定' }).click()
    await confirm(page, '确定要保存？')
  }
  await type(page, '名称', '水泵')
  await addPhotos(form)
  await page.route('**/CustomPage/Save*', loseAnswer, { times: 1 })
  await save()
  await confirm(page, '网络请求失败！')
  await restart(page)
  // Someone else's change arrives between the two saves. If the repeated save sent the untouched
  // note as well, its empty text would wipe this out.
  stored.Note = '他人'
  await type(page, '名称', '循环水泵')
  await save()
  await succeeds(page, '保存成功！')
  expect(stored).toMatchObject({ Name: '循环水泵', Note: '他人', Photos: [{}] })

  // the same where only the standing data of the record is changed
  const basis = screen(page, '设备')
  await openPage(page, '/pages/custom/model1/basisInfo', {
    query: { pageCode: 'PU0Z0005', op: 1 },
    send: { params: { id: 'a' } },
  })
  const submit = async () => {
    await basis.getByRole('button', { name: '提交' }).click()
    await confirm(page, '确定要提交？')
  }
  // Both choices offer the same buttons, so position tells them apart: the first '是' belongs to
  // '合格', the last '否' to '在用'.
  await basis.getByRole('button', { name: '是' }).first().click()
  await page.route('**/CustomPage/Save*', loseAnswer, { times: 1 })
  await submit()
  await confirm(page, '网络请求失败！')
  await basis.getByRole('button', { name: '否' }).last().click()
  await submit()
  await succeeds(page, '提交成功！')
  // The first choice came with the save that got no answer, the second with its repeat. Both have
  // to be stored, and the photo from before must not have multiplied.
  expect(stored).toMatchObject({ 合格: '是', 在用: '否', Photos: [{}] })
})
