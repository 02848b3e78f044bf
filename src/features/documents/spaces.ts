import { FileInModule } from '@/core/enums'
import { fileType } from '@/core/fileType'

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
