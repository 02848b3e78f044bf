// @vitest-environment happy-dom
import { expect, it, vi } from 'vitest'
import { composeOn } from '@/platform/fakePage'
import type { Document, Folder, Level } from './records'
import { useFolder } from './useFolder'
import { useUploads, type Upload } from './useUploads'

/**
 * Shared by the tests here, so calls from an earlier one may still be counted; the last test
 * therefore asks for the latest call only.
 */
const fail = vi.fn(async () => {})

const on = <T>(use: () => T) => composeOn({ fail, unread: new Map(), onPullDown() {}, onShow() {}, guard() {} }, use)
/**
 * Waits in real time, as an answer passes through several promises before the folder has taken it
 * over.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve, 30))

const folder = (FolderId: string): Folder => ({ FolderId, FolderName: FolderId })
const file = (FileId: string) => ({ FileId }) as Document
const level = (folders: string[], files: string[], pages = 1): { result: Level } => ({
  result: {
    Folders: folders.map(folder),
    Files: { PagingData: files.map(file), TotalPagingCount: pages, TotalRecordCount: 9 },
  },
})

it('shows only what lies in the folder where the user is by now, and each folder once', async () => {
  // Keyed by folder id and page number: the top has an empty id, so its first page is `1`, and
  // that of 甲 is `甲1`. Each answer can thus be given by hand, in any order.
  const answers: Record<string, (level: unknown) => void> = {}
  const { made } = on(() =>
    useFolder(({ FolderId, PageIndex }) => new Promise((resolve: any) => (answers[FolderId + PageIndex] = resolve))),
  )
  // The first value of a folder or file is its id, so the order of the fields in the helpers above
  // matters.
  const shown = () => [made.folders, made.files.rows].map((rows) => rows.map((row) => Object.values(row)[0]))

  made.enter(folder('甲'))
  answers['甲1']!(level(['乙'], ['2'], 2))
  // The top was asked first but answers after the user has entered 甲, so neither its folder nor
  // its file may show.
  answers['1']!(level(['甲'], ['1']))
  await settle()
  expect(shown()).toEqual([['乙'], ['2']])
  made.files.next()
  // Page 2 names 乙 again, which must not stand twice, while file 3 goes behind file 2.
  answers['甲2']!(level(['乙'], ['3'], 2))
  await settle()
  expect(shown()).toEqual([['乙'], ['2', '3']])
})

it('leaves a folder that was closed to the user, and says why', async () => {
  const refusal = { data: { code: 400, message: '您无权查看该文件夹！' } }
  const { made } = on(() =>
    useFolder(async ({ FolderId }) => {
      // A failure that carries `data` counts as a refusal, so the folder is left for the one
      // above: the path shrinks to the top, which is read again.
      if (FolderId) throw refusal
      return level(['甲'], []) as any
    }),
  )
  await made.enter(folder('甲'))
  await settle()
  expect(fail).toHaveBeenCalledWith(refusal)
  expect(made.path).toEqual([])
  expect(made.folders).toHaveLength(1)
})

it('uploads one file at a time, says why one is refused, and goes on where the line broke', async () => {
  const sent: string[] = []
  const signals: AbortSignal[] = []
  // A refusal with the server's message, no answer at all, a gateway timeout, and an expired
  // sign-in. Names that aren't listed here go through, except 慢.
  const failures: Record<string, unknown> = {
    大: { data: { message: '文件超过100MB，无法上传！' } },
    断: {},
    久: { statusCode: 504 },
    期: { data: { code: 10010000, message: '登录已过期' } },
  }
  const send = async ({ file: { name } }: Upload, { signal }: { signal?: AbortSignal }) => {
    sent.push(name)
    if (failures[name]) throw failures[name]
    // Never resolves, so this upload is still running when the page is left.
    if (name === '慢') await new Promise(() => signals.push(signal!))
  }
  const { made, leave } = on(() => useUploads(send))
  const add = (...names: string[]) =>
    made.add(
      names.map((name) => ({ name, uri: name })),
      '甲',
    )
  const left = () => made.uploads.map(({ file, failure }) => [file.name, failure])

  const brokenOff = expect.stringContaining('中断')
  const tooLarge = ['大', '文件超过100MB，无法上传！']
  const unknown = ['久', expect.stringContaining('可能已上传')]
  add('大', '断', '久', '期', '后')
  await vi.waitFor(() => expect(left()).toEqual([tooLarge, ['断', brokenOff], unknown, ['期', brokenOff]]))
  expect(sent).toEqual(['大', '断', '久', '期', '后'])
  // the user signs in again
  expect(fail).toHaveBeenLastCalledWith(failures.期)

  // Both have to go before the event, since coming online sends the broken-off files again. These
  // then succeed and leave the list, while 大 and 久 stay with their failures.
  delete failures.断
  delete failures.期
  dispatchEvent(new Event('online'))
  await vi.waitFor(() => expect(left()).toEqual([tooLarge, unknown]))

  add('慢')
  await vi.waitFor(() => expect(signals).toHaveLength(1))
  leave()
  expect(signals[0]!.aborted).toBe(true)
})
