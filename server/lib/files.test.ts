// @vitest-environment node
import { describe, expect, it } from 'vitest'
import type { Call } from './api'
import { saveFiles, sampleFiles } from './files'
import { server } from '../index'
import { groups } from './organisation'
import { holder } from './persons'
import { signIn } from './testing'

/**
 * Signed in once, before the tests are collected; they all share this login.
 */
const checker = await signIn('checker')

/**
 * The content is the same script whatever the name and type, so only these two decide how the file
 * is served.
 */
const upload = async (name: string, type: string) =>
  (await checker('/uni/File/UploadTemplateFile', {}, [new File(['<script>alert(1)</script>'], name, { type })]))
    .result[0]

describe('uploaded files', () => {
  it('are served until they are deleted, also with a processing query', async () => {
    const photo = await upload('现场 照片.png', 'image/png')
    // The query is not part of the route, so the file is still found by its key.
    const address = photo.FileUrl + '?x-oss-process=image/resize'
    expect((await server.request(address)).headers.get('Content-Type')).toBe('image/png')
    await checker('/uni/File/DeleteTemplateFile', { FileId: photo.FileId })
    expect((await server.request(address)).status).toBe(404)
  })

  // The type that the name implies wins over the declared one, which counts only where the
  // extension tells nothing. So `page` falls back to `text/html`, and `page.xhtml` gains nothing
  // from claiming `image/png`.
  it.each([
    ['page.html', 'text/html'],
    ['drawing.svg', 'image/svg+xml'],
    ['page', 'text/html'],
    ['page.xhtml', 'image/png'],
  ])('never open as a page: %s', async (name, type) => {
    const { headers } = await server.request((await upload(name, type)).FileUrl)
    expect(headers.get('Content-Type')).toBe('application/octet-stream')
    expect(headers.get('Content-Disposition')).toBe('attachment')
  })
})

it('refuses too much with a reason, once all has been sent', async () => {
  let left = 3
  const body = new ReadableStream({
    pull: (stream) => (left-- ? stream.enqueue(new Uint8Array(9)) : stream.close()),
  })
  // The header announces 101 MiB, though the stream yields just three chunks of 9 bytes.
  const headers = { 'Content-Length': `${101 * 2 ** 20}`, 'Content-Type': 'multipart/form-data; boundary=-' }
  const request = new Request('http://localhost/uni/File/UploadTemplateFile', {
    method: 'POST',
    headers,
    body,
    duplex: 'half',
  } as RequestInit)
  expect(await (await server.request(request)).json()).toMatchObject({ code: 413, message: /100MB/ })
  // Three pulls bring `left` to 0 and the fourth closes the stream, leaving -1: the body was read
  // to its end despite the refusal.
  expect(left).toBe(-1)
})

describe('the files of a record', () => {
  // File tables are kept per group, so this has to be the group in which `checker` uploads.
  const group = groups[0]!
  const call = { group, person: holder(group, 'checker'), files: [], params: {} } as unknown as Call
  const ids = (list: { FileId: string }[]) => list.map(({ FileId }) => FileId)

  it('follow what a save names, also when it is sent twice', async () => {
    const [photo, other] = [await upload('1.png', 'image/png'), await upload('2.png', 'image/png')]
    // An entry may be an object or a bare id; the unknown id is passed over.
    const list = saveFiles(call, [], 1, { Files: [photo, other.FileId, 'unknown'] })
    expect(ids(list)).toEqual([photo.FileId, other.FileId])
    // Removals run first, so `photo` is gone from the table when `Files` names it again, and
    // `other` already stands in the list. The doubled id is harmless because the list is checked
    // before each removal.
    const again = { Files: [photo, other], Removes: [photo.FileId, photo.FileId] }
    saveFiles(call, list, 1, again)
    saveFiles(call, list, 1, again)
    expect(ids(list)).toEqual([other.FileId])
  })

  it('are copies where they come from a document space, and go when one is deleted', async () => {
    const space = sampleFiles(
      { group, author: call.person, module: 4, date: '2026-05-08 09:00:00' },
      '安全管理制度.pdf',
    )
    const list = saveFiles(call, [], 1, { Files: space })
    expect(list).toMatchObject([{ FileName: '安全管理制度.pdf', FileInModule: 1 }])
    // The copy keeps the author's id, so `checker` may delete it. `removeFile` takes it out of
    // `list` itself, while the original in `space` has its own id and stays.
    await checker('/uni/File/DeleteFile', { FileId: list[0]!.FileId, FileInModule: '1', Remark: '' })
    expect(list).toEqual([])
    expect(space).toHaveLength(1)
  })
})
