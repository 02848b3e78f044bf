/*
 * Checks how a record's list of files is uploaded, saved, renamed and pruned, with the two server
 * calls replaced by mocks. An id is made from the `uri` of its photo, so an expected id shows
 * which photo it belongs to. Removals are remembered with the list and not in its rows, which is
 * why a test hands the same array to `removeFile` and then to `getChanges`. Before each test
 * uploads succeed again, and a test that needs a failure sets it up itself.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { tempFile, type StoredFile } from '@/core/tempFile'
import {
  getChanges,
  getNewFiles,
  getNewIds,
  nameApart,
  newPhoto,
  removeFile,
  takeOut,
  takeStored,
  withPhotos,
  type FileRecord,
} from './fileList'
import { upload } from './upload'

vi.mock('@/core/tempFile', () => ({ tempFile: { addTempFile: vi.fn(), deleteTempFile: vi.fn() } }))
const { addTempFile, deleteTempFile } = vi.mocked(tempFile)

const stored = (uri: string) => ({ FileId: `id of ${uri}`, FileInModule: 255 }) as StoredFile
/**
 * `temp` without a `FileId` is what makes `getChanges` wait for a file and upload it.
 */
const added = (uri: string): FileRecord => ({ uri, FileName: uri, IsNew: true, temp: true })
const reference = (uri: string) => ({ FileId: `id of ${uri}`, FileInModule: 255 })

beforeEach(() => {
  addTempFile.mockReset().mockImplementation(async (uri) => stored(uri))
  deleteTempFile.mockReset()
})

test('a save waits for running uploads', async () => {
  const photos = [added('a'), added('b')]
  photos.map((photo) => upload(photo))
  // `getChanges` calls `upload` again for each photo, so a count of two calls below shows that it
  // joins the uploads that run instead of sending the photos twice.
  expect(await getChanges(photos)).toEqual({ Files: [reference('a'), reference('b')], Removes: [] })
  expect(addTempFile).toHaveBeenCalledTimes(2)
})

test('a photo that takes the place of another while some are on their way goes along', async () => {
  const photos = [added('a'), added('wrong')]
  addTempFile.mockImplementationOnce(async (uri) => {
    // The swap happens during the first upload. `getChanges` goes on until nothing in the list
    // waits, and builds its answer from the list as it stands then, so `b` is in it and `wrong` is
    // not.
    photos.splice(1, 1, added('b'))
    return stored(uri)
  })
  expect(await getNewIds(photos)).toBe('id of a|id of b')
})

test('what is typed while the last photo goes up is written, too', async () => {
  const form = { text: '', east: [added('a')], west: [added('b')] }
  addTempFile.mockImplementation(async (uri) => {
    await new Promise((sent) => setTimeout(sent, 5))
    if (uri === 'b') form.east.push(added('c'))
    if (uri === 'c') form.text = 'typed'
    return stored(uri)
  })
  // The text is read before the photos, so it takes three rounds: the first uploads `a` and `b`,
  // while `c` comes in too late for `east`; the second uploads `c`, during which the text changes;
  // the third waits for nothing, and its result counts.
  const write = async () => [form.text, await getNewIds(form.east), await getNewIds(form.west)]
  expect(await withPhotos(write)).toEqual(['typed', 'id of a|id of c', 'id of b'])
})

test('what waits for something else than photos is written once', async () => {
  const write = vi.fn(() => new Promise((end) => setTimeout(end, 5)))
  await withPhotos(write)
  expect(write).toHaveBeenCalledOnce()
})

test('a photo that a server has taken and does not name is none, and goes again as another', async () => {
  const photos = [added('a')]
  addTempFile.mockResolvedValueOnce(undefined)
  // An upload without an id must count as failed, or the photo would be missing from the save
  // without a word.
  await expect(getChanges(photos)).rejects.toThrow('上传失败')
  expect(await getNewIds(photos)).toBe('id of a')
  // a server gives its first answer to what has the same name
  const [first, second] = addTempFile.mock.calls.map(([, , options]) => options!.name!.split('.')[0])
  expect(second).not.toBe(first)
})

test('there is nothing to save while an upload fails, and all of it once none does', async () => {
  const photos = [added('a'), added('b')]
  addTempFile.mockImplementation(async (uri) => (uri === 'b' ? Promise.reject({}) : stored(uri)))
  // A bare `{}` carries neither data nor a message, so the user gets the general text with the
  // kind of file in it. The refusal below has `data` and must come through as the same object.
  await expect(getChanges(photos)).rejects.toThrow('照片')
  expect(photos.map(({ failed }) => failed)).toEqual([false, true])

  const refusal = { data: { code: 10010000 } }
  addTempFile.mockRejectedValue(refusal)
  await expect(getChanges(photos)).rejects.toBe(refusal)

  addTempFile.mockImplementation(async (uri) => stored(uri))
  expect(await getNewIds(photos)).toBe('id of a|id of b')
})

test('what was not sent since its page was closed goes with the next save', async () => {
  const photos = [added('a')]
  // The second argument says whether the photo is still wanted. The refusal must not stick to the
  // photo, since the next save uploads it.
  await expect(upload(photos[0]!, () => false)).rejects.toBeDefined()
  expect(addTempFile).not.toHaveBeenCalled()
  expect(await getNewIds(photos)).toBe('id of a')
})

test('a saved file that is removed and chosen again stays, until it is removed once more', async () => {
  const file = { FileId: 'S' }
  const files: FileRecord[] = [file]
  await removeFile(files, file)
  const again = { ...file, FileInModule: 4, IsNew: true }
  files.push(again)
  expect(await getChanges(files)).toEqual({ Files: [], Removes: [] })
  // The first removal is still remembered, and was only held back while the file was in the list.
  // Taking out the new entry records nothing itself, yet `S` is reported again.
  await removeFile(files, again)
  expect(await getChanges(files)).toEqual({ Files: [], Removes: ['S'] })
})

/**
 * Has both `temp` and a `FileId`: it is on the server, but no saved record holds it.
 */
const uploaded = { ...added('a'), ...reference('a') }
test.each<[string, FileRecord, boolean, { Removes: string[]; deleted: number }]>([
  ['a saved file is reported', { FileId: 'S' }, false, { Removes: ['S'], deleted: 0 }],
  ['a new photo leaves the server', uploaded, false, { Removes: [], deleted: 1 }],
  ['a new photo that a draft may hold is reported', uploaded, true, { Removes: ['id of a'], deleted: 0 }],
  ['a document just chosen is only left out', { FileId: 'D', IsNew: true }, false, { Removes: [], deleted: 0 }],
  ['a local photo is only left out', { uri: 'a', IsNew: true }, false, { Removes: [], deleted: 0 }],
])('removing: %s', async (_, file, draft, { Removes, deleted }) => {
  // The other file is neither new nor removed, so `Files` stays empty in each case.
  const files = [file, { FileId: 'other' }]
  await removeFile(files, file, draft)
  expect(files).toEqual([{ FileId: 'other' }])
  expect(deleteTempFile).toHaveBeenCalledTimes(deleted)
  expect(await getChanges(files)).toEqual({ Files: [], Removes })
})

test('a photo stays in its list until it has left the server', async () => {
  const files = [uploaded]
  // An error without an answer leaves open whether the photo is gone, so it stays and can be
  // removed again. The refusal further down counts as gone already.
  deleteTempFile.mockRejectedValue({})
  await expect(removeFile(files, uploaded)).rejects.toEqual({})
  expect(files).toEqual([uploaded])
  deleteTempFile.mockRejectedValue({ data: { message: '记录不存在！', Token: '' } })
  await removeFile(files, uploaded)
  expect(files).toEqual([])
})

test('after a save, only what came since is sent with the next one, whatever ids the server gave', async () => {
  const files = [added('a'), { FileId: 'S' }, { FileId: 'T' }]
  await removeFile(files, files[1]!)
  await getChanges(files)
  // while the answer is on its way
  files.push(added('b'))
  // `S` has left the list, so place 1 is now `T`.
  await removeFile(files, files[1]!)
  // `a` is recognised by its name, although its id is now `A`, and is not sent again. `S` is
  // absent from the answer, so its removal is done with; `T` is still in it, so its removal moves
  // to the new list.
  const kept = takeStored(files, [{ FileId: 'A', FileName: 'a' }, { FileId: 'T' }])
  expect(kept).toEqual([{ FileId: 'A', FileName: 'a' }, added('b')])
  expect(await getChanges(kept)).toEqual({ Files: [reference('b')], Removes: ['T'] })
  // some answers name no files
  expect(takeStored(kept, undefined)).toEqual(kept)
})

test('photos of this phone travel as files, documents by their ids', () => {
  const document = { FileId: 'D', FileInModule: 3, IsNew: true }
  // One of each kind: `S` is saved and goes nowhere, the document has an id to refer to, and the
  // photo has only its address on the phone.
  const files = [{ FileId: 'S' }, document, { uri: 'blob:1#/a.jpg', FileName: 'a.jpg', IsNew: true }]
  expect(getNewFiles(files)).toEqual({
    Files: [{ FileId: 'D', FileInModule: 3 }],
    UploadFiles: [{ uri: 'blob:1#/a.jpg', name: 'a.jpg' }],
  })
})

test('a photo picked twice is two, also where only the first was saved', () => {
  const photo = () => newPhoto({ uri: 'blob:a#/7/gate.jpg', name: 'gate.jpg' })
  const files = [photo()]
  const again = [photo(), photo()]
  // The number goes behind the original name each time, and each name given counts as taken for
  // the next photo: `gate.jpg` is in the list, so the first becomes `gate(1).jpg` and the second
  // `gate(2).jpg`.
  nameApart(again, files)
  files.push(...again)
  expect(files.map(({ uri }) => uri)).toEqual(['', '(1)', '(2)'].map((number) => `blob:a#/7/gate${number}.jpg`))
  const names = takeStored(files, [{ FileId: '1', FileName: 'gate.jpg' }]).map(({ FileName }) => FileName)
  expect(names).toEqual(['gate.jpg', 'gate(1).jpg', 'gate(2).jpg'])
})

test('a deleted file goes also where its list was read anew while the user was asked', () => {
  const files = [{ FileId: 'A' }, { FileId: 'B' }]
  // An equal but different object, as after a new read: it is not found by identity, so its
  // `FileId` decides.
  takeOut(files, { FileId: 'A' })
  expect(files).toEqual([{ FileId: 'B' }])
})
