import { qorvel } from '@/core/api/qorvel'
import type { SendOptions } from '@/core/http/types'
import { nameOf } from '@/platform/device/localFile'

/** A file as the servers tell it. */
export interface StoredFile {
  FileId: string
  FileUrl: string
  FileName: string
  FileSize: number
  FileInModule: number
  CreateDate: string
  /** JSON text that went along with the upload. */
  Attributes?: string
}

/** Files that go to the server ahead of their record, which names their ids when it is saved. */
export const tempFile = {
  /** Uploads a local file, such as a photo or a voice note with its `duration`. */
  async addTempFile(uri: string, attributes?: Record<string, unknown>, options?: SendOptions) {
    const files = [{ uri, name: nameOf(uri) }]
    const { result } = await qorvel.File.UploadTemplateFile(files, { Attributes: attributes }, options)
    return result[0] as StoredFile | undefined
  },

  deleteTempFile: (FileId: string) => qorvel.File.DeleteTemplateFile({ FileId }),
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/File/UploadTemplateFile': StoredFile[]
  }
}
