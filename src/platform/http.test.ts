// @vitest-environment node
import { afterEach, expect, test, vi } from 'vitest'
import { FakeUpload } from './fakeUpload'
import { download, request, upload } from './http'

/**
 * Taken before a test stubs the global, so that a stub can pass an address on to the real one
 * without calling itself.
 */
const fetchLocal = fetch

afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

test('files travel as parts of their own names, each with another one, beside the fields', async () => {
  let sent: FormData | undefined
  // The first address holds `#/`, so its file name is read from the address; the second has none
  // and keeps the name it was given.
  const local: Record<string, string> = { 'blob:app/1#/现场.jpg': 'photo', 'data:image/png;base64,aGk/aGk=': 'drawing' }
  vi.stubGlobal('fetch', async (url: string, init: RequestInit = {}) => {
    if (url in local) return new Response(local[url])
    sent = init.body as FormData
    return new Response('{"code":200}')
  })
  vi.stubGlobal('XMLHttpRequest', FakeUpload)
  const files = Object.keys(local).map((uri, index) => ({ name: `file${index}`, uri }))
  // Part names and file names are counted up separately, the number going before the extension:
  // `file0(2)` travels with `现场(2).jpg`.
  files.push({ ...files[0]! }, { ...files[0]! })
  expect(await upload('/add', files, { Json: { A: 1 }, None: undefined })).toMatchObject({
    statusCode: 200,
    data: { code: 200 },
  })

  // The sizes show that each content kept its place: 5 for `photo`, 7 for `drawing`.
  const parts = [...sent!].map(([name, part]) => (part instanceof File ? [name, part.name, part.size] : [name, part]))
  expect(parts).toEqual([
    ['Json', '{"A":1}'],
    ['file0', '现场.jpg', 5],
    ['file1', 'file1', 7],
    ['file0(2)', '现场(2).jpg', 5],
    ['file0(3)', '现场(3).jpg', 5],
  ])
})

test('a download ends in the name of the file', async () => {
  vi.stubGlobal('fetch', async (url: string) => new Response('file', { status: url.includes('gone') ? 404 : 200 }))
  // The query is cut off before the name is taken, or its own slash would end up in it.
  expect((await download('http://files/a/b.jpg?x-oss-process=image/resize,w_1')).data).toMatch(/^blob:.*#\/b\.jpg$/)
  expect(await download('http://files/gone.jpg')).toMatchObject({ statusCode: 404, data: undefined })
})

test('a request ends after a minute without movement, however long it takes', async () => {
  vi.useFakeTimers()
  let sending!: { upload: any; abort(): void }
  // Calls neither `onload` nor `onerror`, so the upload hangs until it is aborted; the kept
  // instance lets the test report progress by hand.
  class SlowUpload extends FakeUpload {
    override async send() {
      // eslint-disable-next-line @typescript-eslint/no-this-alias
      sending = this
    }
  }
  vi.stubGlobal('XMLHttpRequest', SlowUpload)
  vi.stubGlobal('fetch', (url: string, { signal }: RequestInit = {}) => {
    if (url.startsWith('data:')) return fetchLocal(url)
    // Settles only by the abort, so `/stored.jpg` hangs while it is still being read, before
    // anything is sent.
    return new Promise((_, fail) => signal!.addEventListener('abort', () => fail(signal!.reason)))
  })
  const ended: string[] = []
  request('GET', '/slow').then((answer) => ended.push(`request ${JSON.stringify(answer)}`))
  upload('/add', [{ name: 'b', uri: '/stored.jpg' }]).then(() => ended.push('upload of a stored file'))
  const shares: number[] = []
  const photo = [{ name: 'a', uri: 'data:,a' }]
  upload('/add', photo, {}, {}, { onProgress: (share) => shares.push(share) }).then(() => ended.push('upload'))
  await vi.advanceTimersByTimeAsync(59_999)
  // One millisecond before the limit, this starts the minute anew for this upload alone: it now
  // ends at 59,999 + 60,000 = 119,999.
  sending.upload.onprogress({ loaded: 1, total: 4 })
  expect(ended).toEqual([])
  await vi.advanceTimersByTimeAsync(1)
  // An abort resolves with an empty answer instead of rejecting, which is why `then` runs.
  expect(ended).toEqual(['request {}', 'upload of a stored file'])
  await vi.advanceTimersByTimeAsync(59_998)
  expect([shares, ended.length]).toEqual([[0.25], 2])
  await vi.advanceTimersByTimeAsync(1)
  expect(ended[2]).toBe('upload')
})
