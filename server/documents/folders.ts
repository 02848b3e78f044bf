import type { Folder } from '@/features/documents/records'
import { refuse, type Call } from '../lib/api'
import { fileLocks, files, isLocked, sampleFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, isManager } from '../lib/persons'
import { inDays, table } from '../lib/store'
import { allNodes, tree } from '../lib/trees'
import { sampleSpaces } from './folderSamples'

interface StoredFolder extends Omit<Folder, 'FolderId'> {
  /** Of the top of a space: empty. */
  ParentFolderId: string
  FileInModule: number
  /** It and all below it are for managers. */
  Closed?: boolean
  CreateDate: string
  Files: FileRecord[]
}

/** The folders of all spaces; the top of each is one as well. */
export const folders = table('FolderId', (group): (StoredFolder & { FolderId: string })[] =>
  sampleSpaces(group).flatMap(([module, text]) =>
    allNodes(tree(`folder${module}${group.GroupId}`, text)).map(({ Id, Name, ParentId, ItemData }, place) => {
      const author = holder(group, (['manager', 'checker', 'admin'] as const)[place % 3]!)
      const date = inDays(place * 9 - 200, '10:20:00')
      return {
        FolderId: Id,
        FolderName: Name.replace('!', ''),
        ParentFolderId: ParentId,
        FileInModule: module,
        Closed: Name.startsWith('!'),
        CreatePerson: author.PersonnelId,
        CreatePersonName: author.LocationName,
        CreateDate: date,
        Files: sampleFiles({ group, author, module, date }, ...ItemData.split('、').filter(Boolean)),
      }
    }),
  ),
)

type FolderRow = ReturnType<ReturnType<typeof folders>['get']>

const topOf = (group: Group, module: number) =>
  folders(group).all.find((folder) => !folder.ParentFolderId && folder.FileInModule === module)

const isClosed = (group: Group, { Closed, ParentFolderId }: FolderRow): boolean =>
  Closed || (!!ParentFolderId && isClosed(group, folders(group).get(ParentFolderId)))

const mayOpen = ({ group, person }: Call, folder: FolderRow) => isManager(person) || !isClosed(group, folder)

/** A folder that the caller may look into; without an id, the top of the space. */
export function openFolder(call: Call, module: number, id = call.params.FolderId) {
  const folder = id ? folders(call.group).get(id) : topOf(call.group, module)
  if (!folder) throw refuse('文档空间不存在！')
  if (!mayOpen(call, folder)) throw refuse('您无权查看该文件夹！')
  return folder
}

/** A file that lies where the caller may not look can't be read there, nor taken into a record. */
fileLocks.documents = (call, file) => {
  const folder = folders(call.group).all.find(({ Files }) => Files.includes(file))
  return !!folder && !mayOpen(call, folder)
}

/** The file that is asked for. */
export function readableFile(call: Call) {
  const file = files(call.group).get(call.params.FileId)
  if (isLocked(call, file)) throw refuse('您无权查看该文件！')
  return file
}

/** Those that the caller may open, as they were made. */
export const foldersIn = (call: Call, { FolderId }: Folder) =>
  folders(call.group)
    .all.filter((folder) => folder.ParentFolderId === FolderId && mayOpen(call, folder))
    .sort((one, other) => one.CreateDate.localeCompare(other.CreateDate))

/** A folder and all that the caller may open below it. */
export const branchOf = (call: Call, folder: FolderRow): FolderRow[] => [
  folder,
  ...foldersIn(call, folder).flatMap((child) => branchOf(call, child)),
]

/** As the app gets it, which knows no id of a top. */
export function show({ group }: Call, folder: FolderRow): Folder {
  const isInside = !!folders(group).find(folder.ParentFolderId)?.ParentFolderId
  const shown = {
    ...folder,
    ParentFolderId: isInside ? folder.ParentFolderId : '',
    Closed: undefined,
    Files: undefined,
  }
  return shown
}
