import { reactive } from 'vue'
import { isRefused, messageOf, Problem, Silent } from '@/core/http/failure'
import type { Reply } from '@/core/http/types'
import { removedFrom } from '@/core/removals'
import { tempFile, type StoredFile } from '@/core/tempFile'
import type { LocalFile } from '@/platform/device/localFile'
import { uploads } from '@/platform/notice'
import { topPage } from '@/platform/pageStack'
import { shares } from './tileState'
import { upload } from './upload'

/*
 * A record's list of files, which photo grids and attachment lists show and change in place. A save asks the list itself
 * what the user did to it, so it does not matter whether its grid is on the page.
 */

/** A stored file, or one that the user has just added. */
export interface FileRecord extends Partial<Omit<StoredFile, 'FileUrl'>> {
  FileUrl?: string | null
  CreatePersonName?: string
  /** What the user may do with the file besides looking at it. */
  OptionPerm?: { Detail?: boolean; Classify?: boolean; Delete?: boolean }
  /** Added by the user, and not saved with the record yet. */
  IsNew?: boolean
  /** Goes to the server ahead of its record. */
  temp?: boolean
  /** Its address on this phone. */
  uri?: string
  /** When it was taken, as long as that and the place have still to be written on it. */
  taken?: number
  /** Its upload failed. */
  failed?: boolean
}

/** As records have it: a server may leave an empty list out. */
export type FileList = FileRecord[] | null | undefined

interface FileReference {
  FileId: string
  FileInModule: number
}

/** What a save tells of files that are on the server already. */
interface FileChanges {
  Files: FileReference[]
  Removes: string[]
}

/** What a save takes along where photos stay on this phone until then: the request's own files, and documents. */
interface NewFiles {
  Files: FileReference[]
  UploadFiles: LocalFile[]
}

/** How often there were photos to wait for. */
let waits = 0

const calledOff = new Silent('the user has called it off')

/**
 * The changes to send with the record. Waits for uploads that run and tries failed ones again; while one fails there are
 * no changes to send, and the user reads why.
 */
export async function getChanges(files: FileList, kind = '照片'): Promise<FileChanges> {
  const list = reactive(files ?? [])
  const waiting = list.filter(isWaiting)
  const shown = {
    page: topPage.value,
    share: () => waiting.reduce((sum, file) => sum + (shares.get(file) ?? 0), 0) / waiting.length,
    callOff() {},
  }
  const end = new Promise<never>((_, reject) => (shown.callOff = () => reject(calledOff)))
  if (waiting.length) {
    waits++
    uploads.add(shown)
  }
  try {
    // on a slow line the user may add others meanwhile
    while (list.some(isWaiting)) await Promise.race([end, Promise.all(list.map((file) => upload(file)))])
  } catch (failure) {
    const isKnown = failure === calledOff || (failure as Reply).data || messageOf(failure)
    throw isKnown ? failure : new Problem(`有${kind}上传失败，请重试！`)
  } finally {
    uploads.delete(shown)
  }
  // a saved file that was removed and chosen again is simply still there
  const removed = removedFrom(list)
  const stays = (id?: string) => removed.includes(id!) && list.some(({ FileId }) => FileId === id)
  return {
    Files: list.filter((file) => isNew(file) && !stays(file.FileId)).flatMap(toReference),
    Removes: removed.filter((id) => !stays(id)),
  }
}

/** The same for requests that take the ids of new files only, joined by "|". */
export const getNewIds = async (files: FileList) =>
  (await getChanges(files)).Files.map(({ FileId }) => FileId).join('|')

/**
 * Writes a request anew until no photo had to be waited for: what the user changes until then belongs to it, too. It only
 * writes: what sends the request comes afterwards, or would send it each time.
 */
export async function withPhotos<Request>(write: () => Promise<Request>) {
  for (;;) {
    const before = waits
    const request = await write()
    if (before === waits) return request
  }
}

/** The new files of a list that uploads nothing by itself. */
export function getNewFiles(files: FileList): NewFiles {
  const list = (files ?? []).filter(isNew)
  return {
    Files: list.flatMap(toReference),
    UploadFiles: list.flatMap(({ FileId, uri, FileName }) => (FileId ? [] : { uri: uri!, name: FileName! })),
  }
}

/** A photo from this phone, as a list takes it. */
export const newPhoto = ({ uri, name }: LocalFile): FileRecord => ({ uri, FileName: name, IsNew: true })

/**
 * Puts a number behind the name of a new file where the list has another by it: a server may give stored files other ids,
 * and then their names tell which are there. `sent` is what unanswered saves said, perhaps of files that are gone since.
 */
export function nameApart(added: FileRecord[], list: FileRecord[], sent = '') {
  const names = new Set(list.map(({ FileName }) => FileName))
  const isTaken = (name?: string) => names.has(name) || sent.includes(JSON.stringify(name))
  for (const file of added) {
    const [, name = '', end = ''] = /^(.*?)(\.[^.]*)?$/.exec(file.FileName ?? '') ?? []
    for (let number = 1; file.uri && isTaken(file.FileName); number++) {
      file.FileName = `${name}(${number})${end}`
      file.uri = file.uri.replace(/[^/]*$/, file.FileName)
    }
    names.add(file.FileName)
  }
}

const isNew = ({ IsNew }: FileRecord) => IsNew
/** It still has to go to the server, ahead of its record. */
export const isWaiting = ({ temp, FileId }: FileRecord) => temp && !FileId
const toReference = ({ FileId, FileInModule }: FileRecord) => (FileId ? [{ FileId, FileInModule: FileInModule! }] : [])

/**
 * The files of a record after a save that the page stays on: those that are stored now, and what the user has done to the
 * list since. New ones are known by their names, as the server may have given them other ids.
 */
export function takeStored(files: FileRecord[], stored: FileList) {
  // an answer need not name them: then they stand as the user has them
  if (!stored?.length) return [...files]
  const isStored = ({ FileId, FileName }: FileRecord) =>
    stored.some((file) => file.FileId === FileId || file.FileName === FileName)
  const removed = removedFrom(files)
  const list = stored.filter(({ FileId }) => !removed.includes(FileId!))
  list.push(...files.filter((file) => isNew(file) && !isStored(file)))
  removedFrom(list).push(...removed.filter((id) => stored.some(({ FileId }) => FileId === id)))
  return list
}

/**
 * Takes a file out of its list. A new one leaves the server as well, unless a `draft` may hold it already: then the next
 * save tells of its removal, as it does of a saved file's.
 */
export async function removeFile(files: FileRecord[], file: FileRecord, draft = false) {
  const { FileId, IsNew, temp } = file
  if (FileId && (draft || !IsNew)) removedFrom(files).push(FileId)
  else if (FileId && temp) {
    try {
      await tempFile.deleteTempFile(FileId)
    } catch (failure) {
      // where only an answer got lost it is gone already
      if (!isRefused(failure)) throw failure
    }
  }
  takeOut(files, file)
}

export function takeOut(files: FileRecord[], file: FileRecord) {
  let place = files.indexOf(file)
  // the list may have been read anew while the user was asked
  if (place < 0 && file.FileId) place = files.findIndex(({ FileId }) => FileId === file.FileId)
  if (place >= 0) files.splice(place, 1)
}
