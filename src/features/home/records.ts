import type { Answers } from '@/core/api/catalogue'

/** A tile of the user's favourite applications, as the device keeps it. */
export interface Tile {
  functionName: string
  functionIcon: string
  functionUrl: string
  functionBgc: string
  code: string
}

export interface Message {
  Content: string
  MessageDate: string
  /** How long ago it came, by the clock of its last reading. */
  NearTime: string
}

/** An article of the information pages; here it stands as a banner. */
export interface Information {
  CoverImg1: string
  Title?: string
  ContentUrl?: string
}

export interface ToDo {
  /** 0 an affair to work on, 1 one to accept, 2 an application to approve. */
  ToDoType: number
  AffairId: string
  AffName: string
  Remark?: string
  OtherData: {
    ManagerName?: string
    /** The participants' names. */
    todo_join?: string
    TemplateConfigName?: string
    TemplateName?: string
    ApplyApproveId?: string
  }
}

export type PublicFile = Answers['/and/File/GetNewPublicFiles']['PagingData'][number]

/** The user's affairs, by the user's part in them and by how they stand. */
export type AffairCounts = Answers['/uni/Affair/AffItem/GetMyAffCount']

export type ApprovalCounts = Answers['/uni/Affair/AffApply/GetApplyNewCount']

/** The newest version of the app. */
export interface Version {
  /** The whole number that versions are compared by. */
  AppVersion: number | string
  AppVersionName: string
  /** The package, or on an iPhone its page in the store. */
  AppVersionUrl: string
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/uni/Group/HasPersonPerm': boolean
    '/uni/Home/GetExplain': string | null
    '/uni/Home/GetToDoList': ToDo[]
    '/uni/Login/GetVersion': Version
  }
}
