import { reactive } from 'vue'
import { usePagedList, type Paging } from '@/components/lists/usePagedList'
import { common } from '@/core/common'
import { formatDate } from '@/core/format'
import { hasExpired, isUnanswered } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { usePage } from '@/platform/page'
import type { Document, Folder, Level } from './records'

interface LevelPage {
  FolderId: string
  PageIndex: number
  PageSize: number
}

/**
 * A folder that is looked into, with all folders in it and its files a page at a time. `path` is the way to it from below
 * the top. Answers that come when the user is elsewhere count no more.
 */
export function useFolder(
  ask: (page: LevelPage, path: Folder[]) => Promise<Reply<Level>>,
  { path = [], pageSize = 100 }: { path?: Folder[]; pageSize?: number } = {},
) {
  const page = usePage()
  const place = reactive({ path, folders: [] as Folder[] })
  const idOf = (way: Folder[]) => way.at(-1)?.FolderId ?? ''

  const files = usePagedList<Document>({
    key: 'FileId',
    pageSize,
    async load(paging): Promise<Reply<Paging<Document>>> {
      const asked = place.path
      const { result } = await ask({ FolderId: idOf(asked), ...paging }, asked).catch(async (error) => {
        if (paging.PageIndex === 1 && asked.length > path.length && wasRefused(error)) await leave(asked, error)
        throw error
      })
      if (asked === place.path) {
        // some servers name the folders once more with each page of files
        const known = paging.PageIndex === 1 ? [] : place.folders
        const isNew = ({ FolderId }: Folder) => !known.some((folder) => folder.FolderId === FolderId)
        place.folders = [...known, ...result.Folders.filter(isNew)]
      }
      return { result: result.Files }
    },
  })

  /** The folder was closed to the user, or deleted, since it stood in the list. */
  async function leave(refused: Folder[], error: unknown) {
    await page.fail(error)
    if (refused === place.path) folder.show(refused.slice(0, -1))
  }

  const folder = Object.assign(place, {
    files,

    show(path: Folder[]) {
      place.path = path
      place.folders = []
      return files.reload()
    },

    enter: (child: Folder) => folder.show([...place.path, child]),

    /** Back to the folder at this depth of the way; 0 is the top. */
    goTo: (depth: number) => folder.show(place.path.slice(0, depth)),

    /** One folder up; false where there is none. */
    goUp() {
      if (!place.path.length) return false
      folder.goTo(place.path.length - 1)
      return true
    },

    /** Asks for a name, and puts the new folder behind the others. */
    async create(send: (ParentFolderId: string, FolderName: string) => Promise<Reply<string>>) {
      const into = place.path
      const FolderName = await page.prompt({
        title: '新建文件夹',
        placeholder: '请输入文件夹名称',
        required: true,
        maxlength: 32,
      })
      const { result: FolderId } = await send(idOf(into), FolderName).catch((failure) => {
        // it may be there all the same, and the user would make a second one
        if (isUnanswered(failure)) files.refresh()
        throw failure
      })
      if (into !== place.path) return
      const { PersonnelId, LocationName } = common.person.me
      place.folders.push({
        FolderId,
        FolderName,
        CreatePerson: PersonnelId,
        CreatePersonName: LocationName,
        CreateDate: formatDate(new Date(), 'yyyy-MM-dd hh:mm:ss'),
        ParentFolderId: idOf(into),
      })
    },
  })
  return folder
}

const wasRefused = (error: unknown) => !!(error as Reply).data && !hasExpired(error)

export type OpenFolder = ReturnType<typeof useFolder>
