// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { afterEach, describe, expect, it, vi } from 'vitest'
import { startFakeServer } from '@/core/http/fakeServer'
import { composeOn } from '@/platform/fakePage'
import { readAgain, type Page } from '@/platform/page'
import { useRecord } from './useRecord'
import { useRecordTabs } from './useRecordTabs'

afterEach(() => vi.unstubAllGlobals())

/** What a composable gives on a page, of which only some parts are needed. */
function on<T>(page: Partial<Page>, compose: () => T) {
  // `useRecord` registers with `on` and `onShow` as soon as it is called, so these have to exist
  // even where a test has no use for them. What `page` brings replaces them.
  const nothing = { on() {}, onShow() {}, onPullDown() {}, async fail() {}, back() {}, unread: new Map() }
  return composeOn({ ...nothing, ...page }, compose).made
}

describe('the record of a page', () => {
  const known = { name: '围堰', remark: undefined }
  // Hands the record over during registration, so it is known before `useRecord` returns. Other
  // events are passed by.
  const sent = (event: string, handler: (value: unknown) => unknown) => void (event === 'record' && handler(known))

  it('is at first what the opener knows, then all of it', async () => {
    const whole = { name: '围堰', remark: '修补' }
    const { record } = on({ on: sent }, () => useRecord(async () => ({ result: whole })))
    // The answer is still pending here, so `record` falls back on what the opener sent.
    expect(record.value).toEqual(known)
    await flushPromises()
    expect(record.value).toEqual(whole)
  })

  // The last two columns are whether the page is visible and how often it goes back once the
  // message is closed.
  it.each([
    ['closes', '记录不存在！', true, 1],
    ['stays below the sign-in page', '登录已过期', false, 0],
  ])('where it cannot be had, the page %s', async (_, message, visible, times) => {
    const [back, refusal] = [vi.fn(), { data: { message } }]
    let closeMessage!: () => void
    // The message stays open until the test calls `closeMessage`, which makes it possible to see
    // that the page does not go back before the user has read it.
    const fail = vi.fn(() => new Promise<void>((resolve) => (closeMessage = resolve)))
    on({ back, fail, visible }, () => useRecord(() => Promise.reject(refusal)))
    await flushPromises()
    expect(fail).toHaveBeenCalledExactlyOnceWith(refusal)
    expect(back).not.toHaveBeenCalled()
    closeMessage()
    await flushPromises()
    expect(back).toHaveBeenCalledTimes(times)
  })
})

describe('what goes on around a record', () => {
  const AffItem = '/uni/Affair/AffItem/'
  const file = (FileId: string) => ({ FileId, FileName: `${FileId}.pdf`, FileInModule: 1 })
  // Copying reads getters, such as the `Delete` that `allow` defines, so the result holds the
  // rights as they are at this moment.
  const rightsOf = (files: { OptionPerm?: object }[] = []) => files.map(({ OptionPerm }) => ({ ...OptionPerm }))
  // Waits in real time, as the answers of the fake server take more than a few promise turns.
  const settle = () => new Promise((resolve) => setTimeout(resolve, 60))

  it('has the chats of this app, with their files', async () => {
    const asked = startFakeServer({
      [`${AffItem}GetChats`]: {
        result: {
          PagingData: [0, 2, 7, 3].map((ChatType) => ({ ChatId: `${ChatType}`, ChatType })),
          TotalPagingCount: 1,
        },
      },
      [`${AffItem}GetChatFiles`]: { result: [file('报告')] },
    })
    const tabs = on({}, () => useRecordTabs({ AffairId: 'A', kind: '事务', titles: ['沟通', '文档'] }))
    // Of the types 0, 2, 7 and 3, the first and the third stay, in their order. A chat without
    // files ends up with an empty list, not with none.
    await vi.waitFor(() =>
      expect(tabs.chats.rows.map(({ ChatId, Files }) => [ChatId, Files?.length])).toEqual([
        ['0', 0],
        ['7', 1],
      ]),
    )
    expect(rightsOf(tabs.chats.rows[1]!.Files)).toEqual([{ Detail: true, Classify: true, Delete: false }])
    // Files are asked for just where the type says that there are some.
    expect(asked.filter(({ path }) => path.endsWith('GetChatFiles')).map(({ params }) => params.ChatId)).toEqual(['7'])
    // a talk that shrinks while it is read anew loses the reader's place
    await tabs.chats.refresh()
    // Looked at right after the refresh, without waiting: the files must not vanish and come back
    // later.
    expect(tabs.chats.rows[1]!.Files).toHaveLength(1)
  })

  it('lets only those who may edit the record delete its own files, but everybody what they add', async () => {
    const asked = startFakeServer({
      [`${AffItem}GetAffFileGroups`]: {
        result: [0, 1].map((FromModule) => ({ FromModule, Files: [file(`${FromModule}`)] })),
      },
      [`${AffItem}AddFile`]: { result: [{ ...file('新'), CreateDate: '2024-05-06 08:00:00' }] },
    })
    // Read through a function, so that a change counts for rows that are already there.
    let mayEdit = true
    const page = {
      choose: async () => '文件库',
      pick: async () => [file('库')],
    } as unknown as Page
    const tabs = on(page, () =>
      useRecordTabs({ AffairId: 'A', kind: '项目', titles: ['文档'], mayDelete: () => mayEdit }),
    )
    await settle()
    const deletable = () => tabs.files.rows.map(({ Files }) => Files[0]!.OptionPerm!.Delete)
    // The group with `FromModule` 0 belongs to the record itself and follows `mayEdit`; the other
    // one cannot be deleted from here in either case.
    expect(deletable()).toEqual([true, false])
    mayEdit = false
    // Nothing was read anew in between: the right is worked out when it is looked at.
    expect(deletable()).toEqual([false, false])

    await tabs.upload()
    // The added file comes first and can be deleted although `mayEdit` is off by now.
    expect(deletable()).toEqual([true, false, false])
    // The origin is made from the `kind` of the record, and the date is that of the file in the
    // server's answer.
    expect(tabs.files.rows[0]).toMatchObject({ From: '项目上传', CreateDate: '2024-05-06 08:00:00' })
    const { method, params } = asked.find(({ path }) => path.endsWith('AddFile'))!
    // What goes to the server is the picked file, `库`, while the row shows what the server made of
    // it, `新`.
    expect([method, JSON.parse(params.ModuleFileJson!)]).toMatchObject(['POST', [{ FileId: '库', FileInModule: 1 }]])
  })

  it('shows what others write meanwhile when the user comes back or taps the open tab again', async () => {
    const chats = [{ ChatId: '1', ChatType: 7 }]
    let connected = true
    // A function, so that each request sees the chats and the connection of its moment.
    // `undefined` stands for no answer.
    const asked = startFakeServer({
      [`${AffItem}GetChats`]: () =>
        connected ? { result: { PagingData: [...chats], TotalPagingCount: 1 } } : undefined,
      [`${AffItem}GetChatFiles`]: { result: [file('报告')] },
    })
    let comeBack!: () => unknown
    const unread: Page['unread'] = new Map()
    const tabs = on({ unread, onShow: (handler) => void (comeBack = handler) }, () =>
      useRecordTabs({ AffairId: 'A', kind: '事务', titles: ['沟通'] }),
    )
    const ids = () => tabs.chats.rows.map(({ ChatId }) => ChatId)
    await settle()
    // The reading fails on coming back. Once there is a connection, `readAgain` has to make up for
    // it through `unread`, without the user coming back a second time.
    async function comeBackWithoutConnection() {
      connected = false
      await comeBack()
      connected = true
      readAgain({ unread })
    }
    for (const look of [comeBack, () => tabs.turnTo('沟通'), comeBackWithoutConnection]) {
      // The newest chat stands first, and its id follows from the length: 2, 3 and 4 in the three
      // rounds.
      chats.unshift({ ChatId: `${chats.length + 1}`, ChatType: 0 })
      await look()
      await settle()
      expect(ids()).toEqual(chats.map(({ ChatId }) => ChatId))
    }
    expect(tabs.chats.rows.at(-1)!.Files).toHaveLength(1)
    // The list was read several times, but the files of chat 1 were fetched once and kept.
    expect(asked.filter(({ path }) => path.endsWith('GetChatFiles'))).toHaveLength(1)
  })

  it('misses no chat where others wrote more meanwhile than come at once', async () => {
    const chats = [{ ChatId: '0', ChatType: 0 }]
    startFakeServer({
      [`${AffItem}GetChats`]: ({ params }) => {
        // Pages count from 1 and hold ten chats: page 1 is 0 to 9, page 2 is 10 to 19.
        const end = 10 * Number(params.PageIndex)
        return { result: { PagingData: chats.slice(end - 10, end), TotalPagingCount: Math.ceil(chats.length / 10) } }
      },
    })
    let comeBack!: () => unknown
    const tabs = on({ onShow: (handler) => void (comeBack = handler) }, () =>
      useRecordTabs({ AffairId: 'A', kind: '事务', titles: ['沟通'] }),
    )
    await settle()
    // With 13 chats, the first page now holds 12 down to 3. Chats 2 and 1 are on the second page,
    // between the new ones and chat 0, which was already shown.
    for (let id = 1; id <= 12; id++) chats.unshift({ ChatId: `${id}`, ChatType: 0 })
    // one of another app
    chats[3]!.ChatType = 2
    await comeBack()
    // Going on from here has to bring 2 and 1, not just what lies beyond the old end.
    await tabs.chats.next()
    // 13 chats less the one of type 2, with none twice.
    expect(tabs.chats.rows).toHaveLength(12)
  })

  it('shows new progress once, also when its list was not there yet', async () => {
    const logs = [{ LogContent: '新建事务' }]
    startFakeServer({ [`${AffItem}GetProgressLogs`]: () => ({ result: [...logs] }) })
    const tabs = on({}, () => useRecordTabs({ AffairId: 'A', kind: '事务', titles: ['进度反馈'] }))
    const report = (LogContent: string) => {
      // The server knows the entry as well, so it can arrive both from `addProgress` and with the
      // list.
      logs.unshift({ LogContent })
      tabs.addProgress({ ...logs[0]!, CreateDate: '', CreatePerson: { PersonnelId: '', LocationName: '' } })
    }
    // Reported before the first list is there. The second report below meets a list that is
    // already loaded.
    report('反馈进度')
    await settle()
    report('完成事务')
    await settle()
    expect(tabs.progress.rows.map(({ LogContent }) => LogContent)).toEqual(['完成事务', '反馈进度', '新建事务'])
  })
})
