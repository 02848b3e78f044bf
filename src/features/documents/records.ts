import type { Paging } from '@/components/lists/usePagedList'
import type { StoredFile } from '@/core/tempFile'

/** What stands in a space of documents. The top of a space has an empty id. */
export interface Folder {
  FolderId: string
  FolderName: string
  /** The id of whoever made it. */
  CreatePerson?: string
  CreatePersonName?: string
  CreateDate?: string
  ParentFolderId?: string
  /** The space that it opens, where spaces are offered. */
  FileInModule?: number
}

export interface Document extends StoredFile {
  CreatePersonName?: string
  /** Among the files used last. */
  CreatePerson?: { LocationName: string }
}

/** What a folder holds: all folders, and a page of the files. */
export interface Level {
  Folders: Folder[]
  Files: Paging<Document>
}

export interface FileLabel {
  LabelId: string
  LabelName: string
  Color: string
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/EnterpriseFile/AddFolder': string
    '/and/EnterpriseFile/GetFiles': Level
    '/and/EnterpriseFile/GetPdfPreview': string
    '/and/File/GetFiles': Level
    '/and/File/GetNewPublicFiles': Required<Paging<Document>>
    '/and/File/GetPdfPreview': string
    '/uni/Affair/AffItem/GetModuleFileItems': Paging<Document>
    '/uni/File/AddFiles': Document[]
    '/uni/File/AddFolder': string
    '/uni/File/FileRename': string
    '/uni/File/GetFileLabels': FileLabel[]
    '/uni/File/GetFilePerm': boolean
    '/uni/File/GetHistoryFiles': Document[]
    '/uni/File/GetRemark': string | null
    '/uni/File/GetFileUseLogs': Paging<Document>
    '/uni/File/GetFiles': Level
    '/uni/File/GetFolders': Folder[]
    '/uni/File/GetLabels': FileLabel[]
    '/uni/File/GetPdfPreview': string
    '/uni/File/GetSelectFiles': Level | Folder[] | null
    '/uni/File/SelectFiles': Paging<Document>
  }
}
