/*
 * Answers the requests for the document spaces: listing, searching, previewing and adding, and for
 * managers renaming, moving and deleting. Handlers get their folder or file through openFolder,
 * innerFolder or readableFile, which refuse what the caller may not look into, before anything
 * changes. A folder row holds its own Files array, and handlers pass that very array to saveFiles
 * and moveFile. Under '/uni/File/' the request names the space, while the '/and/' groups that list
 * files have it fixed.
 */
import type { Paging } from '@/components/lists/usePagedList'
import { FileInModule } from '@/core/enums'
import type { Document, Folder, Level } from '@/features/documents/records'
import { endpoints, refuse, type Call } from '../lib/api'
import { files, moveFile, removeFile, sampleFiles, saveFiles, type FileRecord } from '../lib/files'
import { isManager } from '../lib/persons'
import { contains, dateTime, newestFirst, paged } from '../lib/store'
import fileFacts, { factsOf } from './fileFacts'
import { branchOf, folders, foldersIn, openFolder, readableFile, show } from './folders'

const {
  Folder: Restricted,
  FolderPublicGFile: Shared,
  FolderPublicFile: Knowledge,
  FolderEnterpriseFile,
} = FileInModule

/**
 * A missing parameter gives NaN, which equals no space: openFolder then finds no top folder and
 * refuses, and GetSelectFiles takes it as no space chosen yet.
 */
const spaceOf = ({ params }: Call) => Number(params.FileInModule)

function managersOnly({ person }: Call) {
  if (!isManager(person)) throw refuse('只有管理员可以执行此操作！')
}

/** A folder's own files; for who searches, those below it as well. */
function findFiles(call: Call, space: number, everywhere = !!call.params.KeyWords): Paging<Document> {
  const { KeyWords, LabelId } = call.params
  const folder = openFolder(call, space)
  // branchOf leaves out closed folders for those who are not managers, so a search can't turn up
  // files from them.
  const list = everywhere ? branchOf(call, folder).flatMap(({ Files }) => Files) : folder.Files
  const isWanted = (file: FileRecord) =>
    contains(KeyWords, file.FileName) && (!LabelId || factsOf(call.group, file).LabelIds.includes(LabelId))
  return paged(list.filter(isWanted), call.params)
}

/**
 * Key words widen only Files to the whole branch; Folders stay the direct children, unfiltered.
 */
const level = (call: Call, space = spaceOf(call)): Level => ({
  Folders: foldersIn(call, openFolder(call, space)).map((child) => show(call, child)),
  Files: findFiles(call, space),
})

function addFolder(call: Call, space = spaceOf(call)) {
  const { ParentFolderId, FolderName } = call.params
  const parent = openFolder(call, space, ParentFolderId)
  // A parent without a parent of its own is the top of the space, so only first-level folders need
  // a manager. Deeper down, whoever may open the parent may add to it.
  if (!parent.ParentFolderId) managersOnly(call)
  if (!FolderName?.trim()) throw refuse('请输入文件夹名称！')
  return folders(call.group).add({
    FolderName,
    ParentFolderId: parent.FolderId,
    FileInModule: space,
    CreatePerson: call.person.PersonnelId,
    CreatePersonName: call.person.LocationName,
    CreateDate: dateTime(),
    Files: [],
  }).FolderId
}

/** A folder below the top of its space, which takes no files and stays as it is. */
function innerFolder(call: Call) {
  // openFolder takes a missing id as the top of the space, so without this check a deletion that
  // lacks its FolderId would clear the whole space.
  if (!call.params.FolderId) throw refuse('请选择一个文件夹！')
  return openFolder(call, spaceOf(call))
}

function preview(call: Call) {
  const file = readableFile(call)
  if (/\.dwg$/i.test(file.FileName)) throw refuse('暂不支持预览该格式的文件！')
  return file.FileUrl
}

/** What each person opened, the latest first. */
const used = new Map<string, FileRecord[]>()

function usedFiles(call: Call) {
  const { group, person } = call
  const key = group.GroupId + person.PersonnelId
  const samples = () =>
    branchOf(call, openFolder(call, Shared, ''))
      .flatMap(({ Files }) => Files.slice(0, 5))
      .reverse()
  // The first question fills the list, with up to five files from each folder the person may open;
  // the demo account starts empty.
  if (!used.has(key)) used.set(key, person.Account === 'demo' ? [] : samples())
  // Files deleted since are left out on reading; the stored list loses them when noteUse next
  // writes it.
  return used.get(key)!.filter(({ FileId }) => files(group).find(FileId))
}

function noteUse(call: Call, file: FileRecord) {
  // Taking the file out before it goes in front keeps it listed once: opening A, B and A again
  // gives A, B.
  const others = usedFiles(call).filter((other) => other !== file)
  used.set(call.group.GroupId + call.person.PersonnelId, [file, ...others])
}

/** What a report says is not known here: a document of its own stands in for it. */
function exportReport(call: Call) {
  const { group, person: author } = call
  const { Files } = innerFolder(call)
  const date = dateTime()
  for (const file of sampleFiles(
    { group, author, module: FolderEnterpriseFile, date },
    `检查报告${date.slice(0, 10)}.pdf`,
  ))
    moveFile(file, Files, FolderEnterpriseFile)
}

export default [
  fileFacts,
  endpoints('/uni/File/', {
    GetFiles: (call) => level(call),
    // Passing true searches the whole branch even without key words, unlike GetFiles.
    SelectFiles: (call) => findFiles(call, spaceOf(call), true),
    GetSelectFiles: (call): Level | Folder[] =>
      spaceOf(call)
        ? level(call)
        : [Shared, Restricted].map((space) => ({ ...show(call, openFolder(call, space, '')), FolderId: '' })),
    GetFolders: (call) =>
      foldersIn(call, openFolder(call, spaceOf(call), call.params.ParentId)).map((child) => show(call, child)),
    GetFileUseLogs: (call): Paging<Document> =>
      paged(usedFiles(call), call.params, (file) => ({
        ...file,
        CreatePerson: { LocationName: file.CreatePersonName },
      })),
    GetPdfPreview(call) {
      // The preview comes first, so that a file it refuses, such as a .dwg, is not noted as used.
      const address = preview(call)
      noteUse(call, readableFile(call))
      return address
    },

    AddFolder: (call) => addFolder(call),
    FolderRename(call) {
      managersOnly(call)
      innerFolder(call).FolderName = call.params.FolderName!
    },
    DeleteFolder(call) {
      managersOnly(call)
      // branchOf has collected the whole branch before the loop starts, so removing a parent does
      // not hide its children. As the caller is a manager, closed folders are included and none
      // stays behind without a parent.
      for (const { FolderId, Files } of branchOf(call, innerFolder(call))) {
        // The loop runs over a copy, so it misses nothing if removeFile takes entries out of
        // Files.
        for (const { FileId } of [...Files]) removeFile(call.group, FileId)
        folders(call.group).remove(FolderId)
      }
    },
    MoveFolder(call) {
      managersOnly(call)
      const folder = innerFolder(call)
      const parent = openFolder(call, spaceOf(call), call.params.ParentId)
      // two persons may move two folders into each other, and both would be lost
      if (branchOf(call, folder).includes(parent)) throw refuse('不能移动到该文件夹自身或其下级文件夹！')
      folder.ParentFolderId = parent.FolderId
    },

    AddFiles(call): Document[] {
      const { Files, FileInModule: space } = innerFolder(call)
      // The new files stand at the end of the list: with 3 before and 2 added, slice(3) returns
      // just those 2.
      const before = Files.length
      return saveFiles(call, Files, space).slice(before)
    },
    FileRename(call) {
      managersOnly(call)
      const file = readableFile(call)
      // The old extension is kept: '报告.v2.pdf' renamed to '总结' becomes '总结.pdf'. A name without a
      // dot, or with its only dot in front, has no extension and gets none.
      const [extension = ''] = /(?<=.)\.[^.]*$/.exec(file.FileName) ?? []
      return (file.FileName = call.params.FileName + extension)
    },
    CopyFile(call) {
      const { FileId } = readableFile(call)
      const { Files, FileInModule: space } = innerFolder(call)
      if (Files.some((file) => file.FileId === FileId)) throw refuse('文件已在该文件夹中！')
      saveFiles(call, Files, space, { Files: [FileId] })
    },
    MoveFile(call) {
      managersOnly(call)
      const { Files, FileInModule: space } = innerFolder(call)
      moveFile(readableFile(call), Files, space)
    },
  }),

  endpoints('/and/File/', {
    GetFiles: (call) => level(call, Knowledge),
    GetNewPublicFiles: (call) => {
      // flatMap makes a new array, so sorting it leaves the order within the folders alone.
      const all = branchOf(call, openFolder(call, Knowledge, '')).flatMap(({ Files }) => Files)
      return paged(all.sort(newestFirst), call.params)
    },
    GetPdfPreview: preview,
  }),

  endpoints('/and/EnterpriseFile/', {
    GetFiles: (call) => level(call, FolderEnterpriseFile),
    GetPdfPreview: preview,
    AddFolder: (call) => addFolder(call, FolderEnterpriseFile),
  }),
  endpoints('/and/SecCheck/', { ExportToFolder: exportReport }),
  endpoints('/and/Security/SecCheck/', { ExportToFolder: exportReport }),
]
