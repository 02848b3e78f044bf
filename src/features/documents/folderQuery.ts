import type { Folder } from './records'

/** For pages that show one folder each: the way to it stands in the address, its names as JSON. */
export const queryOf = (path: Folder[]) => ({
  ParentFolderId: path.at(-1)?.FolderId,
  Location: JSON.stringify(path.map(({ FolderName }) => FolderName)),
})

/** Only the last folder has its id: the others are pages below. */
export function pathFrom({ ParentFolderId = '', Location }: { ParentFolderId?: string; Location?: string }): Folder[] {
  const names: string[] = Location ? JSON.parse(Location) : []
  return names.map((FolderName, place) => ({
    FolderId: place === names.length - 1 ? ParentFolderId : '',
    FolderName,
  }))
}
