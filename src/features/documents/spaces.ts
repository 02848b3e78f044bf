import type { Paging } from '@/components/lists/usePagedList'
import { FileInModule } from '@/core/enums'
import { fileType } from '@/core/fileType'
import type { Document } from './records'

/** The two spaces of a group's documents. */
export const spaces = [
  {
    FileInModule: FileInModule.FolderPublicGFile as number,
    title: '全员共享工作空间',
    text: '全员共享的工作文件',
    /** As the first word of the way into a folder. */
    top: '全员共享空间',
    Location: '>工作空间',
    picture: fileType.imgs.folder,
  },
  {
    FileInModule: FileInModule.Folder as number,
    title: '设限空间',
    text: '根据权限访问',
    top: '设限空间',
    Location: '>设限空间',
    picture: fileType.imgs.secretFolder,
  },
]

/** Files as the pages take them: what is asked of one later names its space, which a list of one space may leave out. */
export const filesIn = (FileInModule: number, files: Paging<Document>): Paging<Document> => ({
  ...files,
  PagingData: files.PagingData.map((file) => ({ ...file, FileInModule })),
})
