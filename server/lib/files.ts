import { Hono } from 'hono'
import { getMimeType } from 'hono/utils/mime'
import { randomUUID } from 'node:crypto'
import type { FileRecord as ShownFile } from '@/components/photos/fileList'
import { FileInModule } from '@/core/enums'
import type { StoredFile } from '@/core/tempFile'
import { endpoints, refuse, type Call } from './api'
import type { Group } from './organisation'
import { isManager, type Person } from './persons'
import { documentUrl, pictureUrl } from './samples'
import { dateTime, table } from './store'

export interface FileRecord extends StoredFile {
  CreatePersonId: string
  CreatePersonName: string
}

export const files = table('FileId', (): Omit<FileRecord, 'FileId'>[] => [])

/** Tell of files that the caller may not have, by the name of the feature that keeps them. */
export const fileLocks: Record<string, (call: Call, file: FileRecord) => boolean> = {}
export const isLocked = (call: Call, file: FileRecord) => Object.values(fileLocks).some((lock) => lock(call, file))

/** The list that a file stands in, from which its deletion takes it. */
const lists = new Map<string, FileRecord[]>()

/** What was uploaded, by the part of its address that nobody can guess: pictures load without a login. */
const uploads = new Map<string, File>()
const keyOf = ({ FileUrl }: FileRecord) => FileUrl.split('/')[3]!

const put = (list: FileRecord[], file: FileRecord) => {
  list.push(file)
  lists.set(file.FileId, list)
}

function keep({ group, person, params }: Call, file: File, module: number) {
  const key = randomUUID()
  const name = file.name.split(/[/\\]/).at(-1)!
  uploads.set(key, file)
  return files(group).add({
    FileName: name,
    FileUrl: `/sample/files/${key}/${encodeURIComponent(name)}`,
    FileSize: file.size,
    FileInModule: module,
    CreatePersonId: person.PersonnelId,
    CreatePersonName: person.LocationName,
    CreateDate: dateTime(),
    Attributes: params.Attributes,
  })
}

export interface FileChanges {
  /** Temporary files, or files of the document spaces, of which the record gets copies; or their ids, joined by "|". */
  Files?: string | (string | { FileId: string })[]
  Removes?: string[]
}

/**
 * Brings a record's list of files up to date when the record is saved: with the files that the saved text names, and
 * with those that were uploaded along with it. Changes the list in place; ids that do not fit are passed over.
 */
export function saveFiles(
  call: Call,
  record: ShownFile[],
  module: number,
  { Files = [], Removes = [] }: FileChanges = {},
) {
  // records have the app's types, and their lists only what this module has put there
  const list = record as FileRecord[]
  for (const id of Removes) if (list.some((file) => file.FileId === id)) removeFile(call.group, id)
  for (const entry of typeof Files === 'string' ? Files.split('|') : Files) {
    const file = files(call.group).find(typeof entry === 'string' ? entry : entry.FileId)
    if (!file || list.includes(file) || isLocked(call, file)) continue
    const own = file.FileInModule === FileInModule.TemporaryFile ? file : files(call.group).add(file)
    own.FileInModule = module
    put(list, own)
  }
  for (const part of call.files) put(list, keep(call, part, module))
  return list
}

interface SampleFile {
  group: Group
  author: Person
  /** One of `FileInModule`. */
  module: number
  date: string
}

/** The files of a sample record: a name with an extension gives a document, any other a picture. */
export function sampleFiles({ group, author, module, date }: SampleFile, ...names: string[]) {
  const list: FileRecord[] = []
  for (const name of names) {
    const title = name.replace(/\.[a-z]+$/, '')
    const isDocument = title !== name
    const record = {
      FileName: isDocument ? name : `${name}.png`,
      FileUrl: isDocument ? documentUrl(title) : pictureUrl(name),
      FileSize: isDocument ? 2_600 : 10_400,
      FileInModule: module,
      CreatePersonId: author.PersonnelId,
      CreatePersonName: author.LocationName,
      CreateDate: date,
    }
    put(list, files(group).add(record))
  }
  return list
}

function takeOut(file: FileRecord) {
  const list = lists.get(file.FileId)
  list?.splice(list.indexOf(file), 1)
  lists.delete(file.FileId)
}

/** Puts a file into another list. */
export function moveFile(file: FileRecord, list: FileRecord[], module: number) {
  takeOut(file)
  file.FileInModule = module
  put(list, file)
}

export function removeFile(group: Group, id: string) {
  const file = files(group).remove(id)
  takeOut(file)
  if (!files(group).all.some(({ FileUrl }) => FileUrl === file.FileUrl)) uploads.delete(keyOf(file))
}

/** A file is changed and deleted by who uploaded it, and by managers. */
export const mayChange = ({ person }: Call, { CreatePersonId }: FileRecord) =>
  isManager(person) || CreatePersonId === person.PersonnelId

function deleteFile(call: Call) {
  const { group, params } = call
  if (!mayChange(call, files(group).get(params.FileId))) throw refuse('只能删除自己上传的文件！')
  removeFile(group, params.FileId)
}

const upload = (call: Call) => call.files.map((file) => keep(call, file, FileInModule.TemporaryFile))

export default [
  endpoints('/uni/File/', {
    UploadTemplateFile: upload,
    DeleteTemplateFile: deleteFile,
    DeleteFile: deleteFile,
  }),
  endpoints('/and/File/', {
    /** The marks are not drawn. */
    WatermarkImgs: upload,
  }),
]

/** Only these open in the browser; a page or a drawing with scripts would run as a part of the app. */
const harmless = /^(image\/(?!svg)|audio\/|video\/|application\/pdf|text\/plain)/

export const uploadedFiles = new Hono().get('/files/:key/:name', async (c) => {
  const file = uploads.get(c.req.param('key'))
  if (!file) return c.notFound()
  const type = getMimeType(file.name) ?? file.type
  return c.body(await file.arrayBuffer(), 200, {
    'Cache-Control': 'private, max-age=86400',
    'X-Content-Type-Options': 'nosniff',
    ...(harmless.test(type)
      ? { 'Content-Type': type }
      : { 'Content-Type': 'application/octet-stream', 'Content-Disposition': 'attachment' }),
  })
})
