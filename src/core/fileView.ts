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

/** Opens a file for the user: pictures and PDF documents in the app, all others in the phone's viewer. */
export const fileView = {
  /** Shows the file at an address, under its name. */
  async show(address: string, name?: string) {
    if (fileType.isImg(address) || address.startsWith('data:image')) return previewImages([address])
    if (/\.pdf$/i.test(address)) {
      const title = withoutExtension(name ?? '')
      return openPage('/pages/common/viewpdf', { query: { file: address, name: title } })
    }
    const file = await cover(download(address))
    if (file.data) openFile(file.data, name)
    // another host may give its files to the browser, but not to the app
    else if (!file.statusCode && (await isReachable(address))) openAddress(address)
    else throw file
  },

  /** Shows a file that is stored on the server, in the form that it can be viewed in. */
  async showFile({ FileId, FileInModule, FileName }: { FileId: string; FileInModule: number; FileName: string }) {
    try {
      const { result } = await cover(qorvel.File.GetPdfPreview<string>({ FileId, FileInModule }))
      await fileView.show(result, FileName)
    } catch (failure) {
      // says nothing about the file
      if (failure instanceof Silent || hasExpired(failure)) throw failure
      topPage.value?.alert((failure as Reply).data?.message || '网络请求失败！', '预览文档失败')
    }
  },
}
