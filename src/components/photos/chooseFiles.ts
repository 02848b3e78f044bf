import { choosePhotos } from '@/platform/device/photos'
import type { Page } from '@/platform/page'
import { newPhoto, type FileRecord } from './fileList'

const AT_ONCE = 20

/** Lets the user add photos, or documents of the document library; `room` is how many there may be. */
export async function chooseFiles(page: Page, room?: number): Promise<FileRecord[]> {
  const source = await page.choose(['拍照', '相册', '文件库'])
  if (source === '文件库') return chooseDocuments(page, room)
  const photos = await choosePhotos(source === '拍照' ? 'camera' : 'album', room ?? AT_ONCE)
  return photos.map(newPhoto)
}

async function chooseDocuments(page: Page, room?: number) {
  const documents = await page.pick<FileRecord[]>('/pages/wd/select_document/select_document', {
    send: room === undefined ? {} : { params: { maxcount: room } },
  })
  return documents.map((file) => ({ ...file, IsNew: true, OptionPerm: { Detail: true } }))
}
