import { qorvel } from '@/core/api/qorvel'
import { fileType, withoutExtension } from '@/core/fileType'
import { hasExpired, Silent } from '@/core/http/failure'
import { cover } from '@/core/http/loading'
import type { Reply } from '@/core/http/types'
import { openFile } from '@/platform/device/files'
import { previewImages } from '@/platform/device/preview'
import { openAddress } from '@/platform/device/phone'
import { download, isReachable } from '@/platform/http'
import { openPage, topPage } from '@/platform/pageStack'

/** A file of a record. Of some, only the address is known. */
interface ShownFile {
  FileId?: string
  FileInModule?: number
  FileName?: string
  FileUrl?: string | null
  /** Its address on this phone. */
  uri?: string
  /** Not saved with the record yet. */
  IsNew?: boolean
}

/** Opens a file for the user: pictures and PDF documents in the app, all others in the phone's viewer. */
export const fileView = {
  /** Shows the file at an address, under its name. */
  async show(address: string, name?: string) {
    const path = address.replace(/\?.*/, '')
    if (fileType.isImg(path) || address.startsWith('data:image')) return previewImages([address])
    if (/\.pdf$/i.test(path)) {
      const title = withoutExtension(name ?? '')
      return openPage('/pages/common/viewpdf', { query: { file: address, name: title } })
    }
    const file = await cover(download(address))
    if (file.data) openFile(file.data, name)
    // another host may give its files to the browser, but not to the app
    else if (!file.statusCode && (await isReachable(address))) await openOutside(address)
    else throw file
  },

  /** Shows the file whose address a server is asked for. A second tap meanwhile does not open it again. */
  async showAnswer(asked: Promise<Reply<string>>, name?: string) {
    const { result } = await cover(asked)
    await fileView.show(result, name)
  },

  /** Shows a file of a record; one that is stored on the server, in the form that it can be viewed in. */
  async showFile({ FileId, FileInModule, FileName, FileUrl, uri, IsNew }: ShownFile) {
    if (uri || IsNew || !FileId) return fileView.show(uri ?? FileUrl!, FileName)
    try {
      await fileView.showAnswer(qorvel.File.GetPdfPreview({ FileId, FileInModule }), FileName)
    } catch (failure) {
      // says nothing about the file
      if (failure instanceof Silent || hasExpired(failure)) throw failure
      topPage.value?.alert((failure as Reply).data?.message || '网络请求失败！', '预览文档失败')
    }
  },
}

/** Browsers open a window only shortly after a tap, and a slow line takes longer. */
async function openOutside(address: string) {
  const open = navigator.userActivation?.isActive || (await topPage.value?.confirm('文件将在浏览器中打开。', '打开'))
  if (open) openAddress(address)
}
