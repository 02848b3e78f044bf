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
