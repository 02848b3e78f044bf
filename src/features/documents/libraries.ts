import { kx } from '@/core/api/kx'
import { FileInModule } from '@/core/enums'
import { fileView } from '@/core/fileView'
import type { Reply } from '@/core/http/types'
import type { Document, Level } from './records'

export interface Library {
  /** The first word of the way into a folder. */
  top: string
  read(query: object): Promise<Reply<Level>>
  /** Where a file can be shown from. */
  address(file: Document, found: boolean): Promise<Reply<string>>
  /** The page that searches it. */
  search: string
  /** At the top the newest documents follow. */
  newest?: boolean
}

const knowledge: Library = {
  top: '知识',
  read: (query) => kx.File.GetFiles({ FileInModule: FileInModule.FolderPublicFile, ...query }),
  address: ({ FileId }) => kx.File.GetPdfPreview({ FileId, FileInModule: FileInModule.FolderPublicFile }),
  search: '../all_documents/all_documents',
  newest: true,
}

export const enterprise: Library = {
  top: '文档',
  read: (query) => kx.EnterpriseFile.GetFiles({ ...query }),
  address: ({ FileId }, found) =>
    kx.EnterpriseFile.GetPdfPreview(found ? { FileId } : { FileId, FileInModule: FileInModule.None }),
  search: 'EnterpriseDocumentList/EnterpriseDocumentList',
}

export const libraries = { knowledge, enterprise }

/** `found`: by a search, not in its folder. */
export const openDocument = (library: Library, file: Document, found = false) =>
  fileView.showAnswer(library.address(file, found), file.FileName)
