import type { Paging } from '@/components/lists/usePagedList'

/** A message of an application about one of its records. */
export interface Reminder {
  RemindMsgId: string
  /** The application that sent it. */
  RemindType: number
  /** The step in that application. */
  SubFunc: number
  /** The id of the record. */
  RemindId: string
  /** Who caused it. */
  FromPerson?: string | null
  Message: string
  MessageDate: string
  /** How many unread reminders stand behind it. */
  RemindCount: number
}

/** What the system itself tells the user. */
export interface SystemMessage {
  CreateDate: string
  Content: string
}

/** The applications that remind, by `RemindType`, in the colours by which the user knows them from the home page. */
export const applications: Record<number, { name: string; color: string; icon: string }> = {
  1: { name: '工作汇报', color: '#9254DE', icon: 'icon-xinxishichang' },
  2: { name: '事务', color: '#3096F7', icon: 'icon-tavenor' },
  3: { name: '项目', color: '#7174EB', icon: 'icon-nav_renwufenjie' },
  4: { name: '检查', color: '#5AD9F9', icon: 'icon-fengxianbaozhangjihua' },
  5: { name: '审批', color: '#E95E4B', icon: 'icon-shenpi' },
  6: { name: '隐患排查', color: '#FF4D4F', icon: 'icon-yinhuanpaichazhili' },
  7: { name: '巡检', color: '#2F9E6E', icon: 'icon-xunjiandian' },
}

/** What the list is narrowed to; without a value it shows all applications. */
export interface AppChoice {
  text: string
  value?: number
}

declare module '@/core/api/catalogue' {
  interface Answers {
    '/and/Message/GetSysMsgs': Paging<SystemMessage>
    '/uni/AppMsg/CountGroupMsg': number
    '/uni/AppMsg/GetMsgs': Required<Paging<Reminder>>
  }
}
