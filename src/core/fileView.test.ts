/*
 * Checks which way `fileView` opens a file: in the picture preview, on the PDF page, through the
 * phone or in the browser. The device, network and page modules are replaced by mocks, so each
 * test reads the outcome from the calls they recorded. The server's PDF preview always fails with
 * an expired login.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openFile } from '@/platform/device/files'
import { previewImages } from '@/platform/device/preview'
import { openAddress } from '@/platform/device/phone'
import { download } from '@/platform/http'
import { openPage } from '@/platform/pageStack'
import { fileView } from './fileView'

/**
 * Vitest moves `vi.mock` above the imports, so values that the factories use have to be created
 * just as early, through `vi.hoisted`.
 */
const expired = vi.hoisted(() => ({ data: { code: 10010000, message: '登录已过期' } }))
const page = vi.hoisted(() => ({ confirm: vi.fn() }))
vi.mock('@/core/api/qorvel', () => ({ qorvel: { File: { GetPdfPreview: () => Promise.reject(expired) } } }))
vi.mock('@/platform/device/files', () => ({ openFile: vi.fn() }))
vi.mock('@/platform/device/preview', () => ({ previewImages: vi.fn() }))
vi.mock('@/platform/device/phone', () => ({ openAddress: vi.fn() }))
// Only addresses containing `other` count as reachable, which decides between opening the browser
// and failing.
vi.mock('@/platform/http', () => ({ download: vi.fn(), isReachable: async (url: string) => url.includes('other') }))
vi.mock('@/platform/pageStack', async (real) => ({
  ...(await real<object>()),
  openPage: vi.fn(),
  topPage: { value: page },
  pageStack: { pages: [page] },
}))

beforeEach(() => void vi.clearAllMocks())

// The query is cut off before the extension is read, a blob address carries the file name at its
// end, and a data address is known by its beginning.
test.each([
  'https://files/a.PNG',
  'https://files/a.png?size=1',
  'blob:https://app/1#/2/photo-1.jpg',
  'data:image/webp;base64,AA',
])('the picture %s opens in the preview', async (address) => {
  await fileView.show(address)
  expect(previewImages).toHaveBeenCalledWith([address])
})

// One reason suffices to skip the server: an address on the phone, no `FileId`, or a file not
// saved yet. Where both addresses exist, `uri` wins.
test.each([
  { uri: 'blob:1#/a.png', FileUrl: 'https://files/a.png' },
  { FileUrl: 'https://files/a.png' },
  { FileUrl: 'https://files/a.png', FileId: 'F', IsNew: true },
])('of %o the address is enough', async (file) => {
  await fileView.showFile(file)
  expect(previewImages).toHaveBeenCalledWith([file.uri ?? file.FileUrl])
})

test.each([
  ['Plan.final.pdf', 'Plan.final'],
  ['.pdf', '.pdf'],
  [undefined, ''],
])('the document %s opens as %s', async (name, title) => {
  await fileView.show('https://files/1.PDF', name)
  expect(openPage).toHaveBeenCalledWith('/pages/common/viewpdf', {
    query: { file: 'https://files/1.PDF', name: title },
  })
})

test('any other file is downloaded for the phone to open, and a failed download says so', async () => {
  // The second answer has neither data nor a status code, and its host is not reachable, so `show`
  // throws the answer itself.
  vi.mocked(download).mockResolvedValueOnce({ statusCode: 200, data: 'blob:1#/a.docx' }).mockResolvedValueOnce({})
  await fileView.show('https://files/a.docx?size=1', '图.docx')
  await expect(fileView.show('https://files/b.docx', 'b.docx')).rejects.toEqual({})
  expect(vi.mocked(openFile).mock.calls).toEqual([['blob:1#/a.docx', '图.docx']])
  expect(openAddress).not.toHaveBeenCalled()
})

// Without a recent tap the page's `confirm` decides; with one, it is not asked and its `false`
// does not matter.
test.each([
  ['at once', true, false, 1],
  ['by a second tap where the first was too long ago', false, true, 1],
  ['not where the user decides otherwise', false, false, 0],
])('what another host keeps from the app opens in the browser, %s', async (_, isActive, agreed, opened) => {
  vi.stubGlobal('navigator', { userActivation: { isActive } })
  page.confirm.mockResolvedValue(agreed)
  vi.mocked(download).mockResolvedValueOnce({})
  await fileView.show('https://other/c.docx')
  expect(vi.mocked(openAddress).mock.calls).toEqual(Array(opened).fill(['https://other/c.docx']))
})

// `toBe` demands the very same failure. The mocked page has no `alert`, so an attempt to report
// the failure there would reject with a different error.
test('an expired login is left to the page, which lets the user sign in again', () =>
  expect(fileView.showFile({ FileId: 'F', FileInModule: 1, FileName: 'a.docx' })).rejects.toBe(expired))
