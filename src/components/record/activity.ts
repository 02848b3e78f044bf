import type { Paging } from '@/components/lists/usePagedList'
import type { PersonReference } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'
import { AffChatType } from '@/core/enums'

/*
 * What goes on around a record with an `AffairId`, an affair, a project or an application: chats, files and progress,
 * as the server sends them.
 */

interface Entry {
  CreatePerson: PersonReference
  CreateDate: string
  /** What the person wrote. */
  Content?: string
  Files?: FileRecord[]
}

/** Its files come with a request of their own. */
export interface Chat extends Entry {
  ChatId: string
  /** One of `AffChatType`. */
  ChatType: number
}

export interface FileGroup {
  /** 0: uploaded to the record itself. */
  FromModule: number
  FromModuleId: string
  From: string
  CreateDate: string
  Files: FileRecord[]
}

export interface ProgressLog extends Entry {
  /** What was done, in the system's words. */
  LogContent: string
  DateTimeStr?: string
  /** What the report changed in a project, for the project's pages. */
  ChangedItems?: unknown[]
}

export const hasFiles = ({ ChatType }: Chat) => ChatType === AffChatType.TextAndFile
/** The other kinds are those of other apps. */
export const isShown = (chat: Chat) => chat.ChatType === AffChatType.Normal || hasFiles(chat)

/** Lets the user see the details of files and file them elsewhere; delete them only where `mayDelete` says so then. */
export function allow(files: FileRecord[] | undefined, mayDelete: () => boolean | undefined = () => false) {
  const OptionPerm = {
    Detail: true,
    Classify: true,
    get Delete() {
      return mayDelete()
    },
  }
  return (files ?? []).map((file) => ({ ...file, OptionPerm }))
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Affair/AffItem/AddFile': FileRecord[]
    '/uni/Affair/AffItem/GetAffFileGroups': FileGroup[]
    '/uni/Affair/AffItem/GetChatFiles': FileRecord[]
    '/uni/Affair/AffItem/GetChats': Paging<Chat>
    '/uni/Affair/AffItem/GetProgressLogs': ProgressLog[]
  }
}
