// @vitest-environment node
import { expect, it } from 'vitest'
import type { Document, Folder } from '@/features/documents/records'
import type { Call } from '../lib/api'
import { saveFiles } from '../lib/files'
import { groups } from '../lib/organisation'
import { holder } from '../lib/persons'
import { signIn } from '../lib/testing'

/**
 * Signed in once and shared by the tests below. They also work on the same stored data, so what
 * one test adds or deletes can still be there for the next.
 */
const [manager, worker] = await Promise.all([signIn('manager'), signIn('worker')])
const family = '/uni/File/'
const [restricted, shared] = [2, 4]

/**
 * Gives one level of a module as the given person sees it; an empty FolderId means the top.
 */
const look = async (who: typeof manager, FileInModule: number, FolderId = '') =>
  (await who(`${family}GetFiles`, { FileInModule, FolderId })).result as {
    Folders: Folder[]
    Files: { PagingData: Document[]; TotalRecordCount: number }
  }
/**
 * Looks as the manager, so that closed folders are found too. A name that does not exist gives
 * undefined in spite of the type.
 */
const find = async (FileInModule: number, name: string, FolderId?: string) =>
  (await look(manager, FileInModule, FolderId)).Folders.find(({ FolderName }) => FolderName === name)!
const names = ({ Folders }: { Folders: Folder[] }) => Folders.map(({ FolderName }) => FolderName)

it('loses no folders when two persons move them into each other', async () => {
  const make = async (FolderName: string) =>
    (await manager(`${family}AddFolder`, { FileInModule: shared, ParentFolderId: '', FolderName })).result as string
  // Both start at the top. Once 甲 lies in 乙, moving 乙 into 甲 would close a ring that no longer
  // hangs from the top, so that move has to be refused, as does a move into itself. The last check
  // shows that the first move still stands.
  const [one, other] = [await make('甲'), await make('乙')]
  const move = async (FolderId: string, ParentId: string) =>
    (await manager(`${family}MoveFolder`, { FileInModule: shared, FolderId, ParentId })).message
  expect(await move(one, other)).toBe('')
  expect(await move(other, one)).toMatch('不能移动')
  expect(await move(other, other)).toMatch('不能移动')
  expect(names(await look(manager, shared, other))).toEqual(['甲'])
})

it('keeps what lies below a closed folder from everybody but managers', async () => {
  expect(names(await look(worker, restricted))).toEqual(['第三方审计'])
  const closed = await find(restricted, '人事档案')
  // The worker asks for the inner folder by its own id, so the refusal has to come from the closed
  // folder above it.
  const inner = await find(restricted, '劳动合同', closed.FolderId)
  const [file] = (await look(manager, restricted, inner.FolderId)).Files.PagingData
  const asked = { FileInModule: restricted, FolderId: inner.FolderId, FileId: file!.FileId }
  for (const name of ['GetFiles', 'GetPdfPreview', 'GetRemark', 'CopyFile'])
    expect(await worker(family + name, asked)).toMatchObject({ code: 400, message: /无权查看/ })

  const [group] = groups
  // Only the fields given here are filled in, hence the cast. The worker hands in a file that the
  // manager found, and saveFiles must not take it over.
  const call = { group, person: holder(group!, 'worker'), files: [], params: {} } as unknown as Call
  expect(saveFiles(call, [], 1, { Files: [file!] })).toEqual([])
  expect(
    (await worker(`${family}SelectFiles`, { FileInModule: restricted, KeyWords: '合同' })).result.PagingData,
  ).toEqual([])
})

it('finds files below a folder by name and label, and forgets a deleted label', async () => {
  const search = async (params: object) =>
    (await worker(`${family}SelectFiles`, { FileInModule: shared, ...params })).result.PagingData.map(
      ({ FileName }: Document) => FileName,
    )
  const [label, ...others] = (await worker(`${family}GetLabels`)).result
  // With the other labels gone, the first one must still find its file; only deleting that one
  // empties its search.
  for (const other of others) await manager(`${family}DeleteLabel`, other)
  expect(await search({ LabelId: label.LabelId, KeyWords: '责任' })).toEqual(['安全生产责任制.pdf'])
  await manager(`${family}DeleteLabel`, label)
  expect(await search({ LabelId: label.LabelId })).toEqual([])
  expect(await search({ KeyWords: '聚合釜' })).toEqual(['聚合釜开停车操作规程.pdf', '一车间聚合釜检修.png'])
})

it('takes files into folders, never to the top, and keeps their extension', async () => {
  const { FolderId } = await find(shared, '待归档')
  const upload = (FolderId: string) =>
    worker(`${family}AddFiles`, { FileInModule: shared, FolderId }, [new File(['1'], '现场.v2.png')])
  expect((await upload('')).message).toMatch('请选择')
  const [{ FileId }] = (await upload(FolderId)).result
  // The .3 is part of the new name and not an extension, so the .png of the uploaded file is added
  // to it.
  expect((await manager(`${family}FileRename`, { FileId, FileName: '罐区.3' })).result).toBe('罐区.3.png')
  const { FolderId: target } = await find(restricted, '第三方审计')
  await manager(`${family}MoveFile`, { FileId, FolderId: target, ToModule: restricted })
  expect((await look(worker, shared, FolderId)).Files.PagingData).toEqual([])
  // The worker may see this folder of the restricted module, and the moved file now carries that
  // module's number.
  expect((await look(worker, restricted, target)).Files.PagingData.at(-1)).toMatchObject({ FileId, FileInModule: 2 })
})
