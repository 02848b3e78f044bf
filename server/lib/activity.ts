import type { Chat as ChatEntry, FileGroup, ProgressLog as LogEntry } from '@/components/record/activity'
import { AffChatType, FileInModule } from '@/core/enums'
import type { Document } from '@/features/documents/records'
import { endpoints, refuse, type Call } from './api'
import { saveFiles, type FileChanges, type FileRecord } from './files'
import type { Group } from './organisation'
import { reference, type Person } from './persons'
import { dateTime, idOf, newestFirst, paged } from './store'
import { browsingHistory, noteView, type Views } from './views'

/*
 * What goes on around everything that has an `AffairId`: chats, files, progress, operations and viewers of affairs,
 * projects and applications alike.
 */

/** A record that has an `AffairId`. */
interface Host {
  /** "事务", "项目" or "申请". */
  kind: string
  AffName: string
  /** The ids of those concerned, who are expected to look at it. */
  people: string[]
  mayRead: (person: Person) => boolean
  /** Gives a sample record its past. */
  begin?: (activity: Activity) => void
}

/** Where the records are found. Each feature puts in its own function, under its name. */
export const hosts: Record<string, (group: Group, id: string) => Host | undefined> = {}

function findHost(group: Group, id: string) {
  for (const find of Object.values(hosts)) {
    const host = find(group, id)
    if (host) return host
  }
}

/** What persons wrote, with all that an answer may leave out. */
type Written<Kind> = Kind & { Content: string; Files: FileRecord[] }

export type Chat = Written<ChatEntry>
export type ProgressLog = Written<LogEntry>

/** Each list has the newest first. */
export interface Activity {
  chats: Chat[]
  progress: ProgressLog[]
  operations: { ModifyDate: string; Operation: string; OpType?: number }[]
  /** Those of the record itself, by upload. */
  uploads: { CreateDate: string; Files: FileRecord[] }[]
  views: Views
}

const activities = new Map<string, Activity>()

function activityOf(group: Group, id: string) {
  let activity = activities.get(id)
  if (!activity) {
    activity = { chats: [], progress: [], operations: [], uploads: [], views: new Map() }
    activities.set(id, activity)
    findHost(group, id)?.begin?.(activity)
  }
  return activity
}

/** The record that is asked for, with its activity, if the caller may see it. */
function read(call: Call, id = call.params.AffairId ?? '') {
  const host = findHost(call.group, id)
  if (!host) throw refuse('记录不存在，或不属于当前群组！')
  if (!host.mayRead(call.person)) throw refuse(`您无权查看该${host.kind}！`)
  return { ...host, ...activityOf(call.group, id) }
}

/** Notes that the caller looks at a record; gives how many have. */
export function countView(call: Call, id: string) {
  const { views } = activityOf(call.group, id)
  noteView(views, call)
  return views.size
}

/** A line of the record's history: what the caller did. `OpType` lets a page ask for one kind only. */
export const noteOperation = (call: Call, id: string, text: string, OpType?: number) =>
  void activityOf(call.group, id).operations.unshift({
    ModifyDate: dateTime(),
    Operation: call.person.LocationName + text,
    OpType,
  })

type Sent = { Content?: string } & Pick<FileChanges, 'Files'>

/** What the caller wrote, with the files that it names and those that came along. */
const entry = (call: Call, { Content = '', Files }: Sent) => ({
  CreatePerson: reference(call.person),
  CreateDate: dateTime(),
  Content,
  Files: saveFiles(call, [], FileInModule.Affair, { Files }),
})

/** Reports the progress of a record, which also stands in its history. */
export function addProgress(call: Call, id: string, LogContent: string, DateTimeStr = '', sent: Sent = {}) {
  const log: ProgressLog = { ...entry(call, sent), LogContent, DateTimeStr }
  activityOf(call.group, id).progress.unshift(log)
  noteOperation(call, id, LogContent)
  return log
}

/** Adds to the record's own files. */
export function addFiles(call: Call, id: string, Files: FileChanges['Files']) {
  const upload = entry(call, { Files })
  if (upload.Files.length) activityOf(call.group, id).uploads.unshift(upload)
  return upload.Files
}

export const ownFiles = (group: Group, id: string) => activityOf(group, id).uploads.flatMap(({ Files }) => Files)

/** All files of a record by where they come from; `FromModule` 0 is the record itself. */
const fileGroups = ({ kind, uploads, chats, progress }: ReturnType<typeof read>): FileGroup[] =>
  [
    ...uploads.map((upload) => ({ ...upload, FromModule: 0, FromModuleId: '', From: `${kind}上传` })),
    ...chats.map(({ ChatId, CreateDate, Files }) => ({
      FromModule: 1,
      FromModuleId: ChatId,
      From: '沟通',
      CreateDate,
      Files,
    })),
    ...progress.map(({ CreateDate, Files }) => ({
      FromModule: 2,
      FromModuleId: '',
      From: '进度反馈',
      CreateDate,
      Files,
    })),
  ]
    .filter(({ Files }) => Files.length)
    .sort(newestFirst)

/** The files of a record and of all that goes on around it. */
export const allFiles = (call: Call, id?: string) => fileGroups(read(call, id)).flatMap(({ Files }) => Files)

export default endpoints('/uni/Affair/AffItem/', {
  /** The files of each chat are asked for one by one. */
  GetChats: (call) => paged(read(call).chats, call.params, (chat) => ({ ...chat, Files: undefined })),
  GetChatFiles: (call) => read(call).chats.find(({ ChatId }) => ChatId === call.params.ChatId)?.Files ?? [],
  AddChat(call) {
    const { AffairId, ...sent } = call.json('ChatJson')
    const { chats } = read(call, AffairId)
    if (!sent.Content) throw refuse('请输入沟通内容')
    const written = entry(call, sent)
    const chat: Chat = {
      ...written,
      ChatId: idOf('chat' + AffairId, chats.length + 1),
      ChatType: written.Files.length ? AffChatType.TextAndFile : AffChatType.Normal,
    }
    chats.unshift(chat)
    return chat
  },

  AddFile(call) {
    const { AffairId = '' } = call.params
    read(call)
    const files = addFiles(call, AffairId, call.json('ModuleFileJson', []))
    noteOperation(call, AffairId, `上传文档：${files.map(({ FileName }) => FileName).join('、')}`)
    return files
  },
  GetAffFileGroups: (call) => fileGroups(read(call)),
  GetModuleFileItems: (call) => paged(allFiles(call) as Document[], call.params),

  GetProgressLogs: (call) => read(call).progress,
  GetAffairLogs(call) {
    const { OpType } = call.params
    return read(call).operations.filter((operation) => !OpType || operation.OpType === Number(OpType))
  },
  GetBrowsingHistorys(call) {
    const { views, people } = read(call)
    return browsingHistory(views, call, people)
  },
})
