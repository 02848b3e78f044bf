import { nextTick, reactive, shallowReactive } from 'vue'
import { usePagedList, type PagedList } from '@/components/lists/usePagedList'
import { chooseFiles } from '@/components/photos/chooseFiles'
import { getNewFiles, type FileRecord } from '@/components/photos/fileList'
import { qorvel } from '@/core/api/qorvel'
import { failureText, silently } from '@/core/http/failure'
import { sendOnce } from '@/core/http/saves'
import { usePage } from '@/platform/page'
import { allow, hasFiles, isShown, type Chat, type FileGroup, type ProgressLog } from './activity'

interface Settings {
  AffairId: string
  /** What the record is: "事务", "项目" or "申请". */
  kind: string
  /** "沟通", "文档" and "进度反馈" show their lists, any other what the page places there. */
  titles: string[]
  /** Whether the user may delete files of the record itself. */
  mayDelete?: () => boolean | undefined
}

/**
 * The tabs below a record with an `AffairId`, and what adds to them. A list is read each time the user turns to its tab or
 * comes back to the page, since others write there, too; where that fails, it stands there with a way to try again.
 */
export function useRecordTabs({ AffairId, kind, titles, mayDelete }: Settings) {
  const page = usePage()
  const { AffItem } = qorvel.Affair

  const pageSize = 10
  const askChats = (paging: { PageIndex: number; PageSize: number }) =>
    silently(AffItem.GetChats({ AffairId, ...paging }))
  const chats = usePagedList({
    key: 'ChatId',
    pageSize,
    start: false,
    ages: false,
    load: askChats,
    read: (chat) => (isShown(chat) ? readChat(chat) : undefined),
  })

  /** Puts what others have written above the rest, so that the user keeps the place in a long talk. */
  async function readNewChats() {
    page.unread.delete(readNewChats)
    const answer = await askChats({ PageIndex: 1, PageSize: pageSize }).catch(
      (failure) => void page.unread.set(readNewChats, failureText(failure)),
    )
    if (!answer) return
    const { PagingData } = answer.result
    const news = PagingData.filter((chat) => isShown(chat) && !chats.find(chat.ChatId))
    // between these and the known ones there may be more
    if (news.length && !PagingData.some(({ ChatId }) => chats.find(ChatId))) await chats.refresh()
    else for (const chat of news.reverse()) chats.putFirst(readChat(chat))
  }

  const files = useTabRows<FileGroup>(async () => {
    const { result } = await silently(AffItem.GetAffFileGroups({ AffairId }))
    return result.map((group) => ({ ...group, Files: allow(group.Files, group.FromModule ? undefined : mayDelete) }))
  })
  const progress = useTabRows<ProgressLog>(async () => {
    const { result } = await silently(AffItem.GetProgressLogs({ AffairId }))
    return result.map(readProgress)
  })
  const lists: Record<string, PagedList<any> | undefined> = { 沟通: chats, 文档: files, 进度反馈: progress }

  const renew = (list: PagedList<any>) => (list === chats ? readNewChats() : list.refresh())

  /** Chats that are read anew keep their files meanwhile: the talk would shrink, and the user lose the place in it. */
  const knownFiles = new Map<string, FileRecord[]>()

  /** A chat stands there while its files are on their way. */
  function readChat(sent: Chat) {
    const chat = reactive({ ...sent, Files: knownFiles.get(sent.ChatId) ?? [] })
    if (hasFiles(chat)) readFiles(chat).catch(page.fail)
    return chat
  }

  async function readFiles(chat: Chat) {
    const { ChatId } = chat
    const { result } = await AffItem.GetChatFiles({ AffairId, ChatId })
    chat.Files = allow(result)
    knownFiles.set(ChatId, chat.Files)
  }

  const tabs = shallowReactive({
    titles,
    current: '',
    /** Where the tabs begin on the page. */
    top: undefined as HTMLElement | undefined,
    chats,
    files,
    progress,

    turnTo(title: string) {
      tabs.current = title
      const list = lists[title]
      if (list?.rows.length || list?.complete) renew(list).catch(page.fail)
      else if (!list?.loading) list?.reload()
    },

    /** Turns to a tab and brings it into sight, for the user to add something to it. */
    show(title: string) {
      tabs.turnTo(title)
      tabs.top?.scrollIntoView()
    },

    chat() {
      tabs.show('沟通')
      page.open('/pages/index/affairs/my_responsible/transaction_details/to_chat/to_chat', {
        query: { AffairId },
        on: { saved: (chat: Chat) => add(chats, readChat(chat)) },
      })
    },

    async upload() {
      tabs.show('文档')
      const chosen = await chooseFiles(page)
      if (!chosen.length) return
      const ModuleFileJson = chosen.filter(({ FileId }) => FileId)
      const { UploadFiles } = getNewFiles(chosen)
      async function send() {
        const { result } = await sendOnce(chosen, (named) =>
          AffItem.AddFile({ AffairId, ModuleFileJson }, UploadFiles, named),
        )
        await add(files, {
          FromModule: 0,
          FromModuleId: '',
          From: `${kind}上传`,
          CreateDate: result.at(-1)?.CreateDate ?? '',
          Files: allow(result, () => true),
        })
      }
      // a photo just taken may be nowhere else: it can be sent again from here
      await send().catch(async (failure) => {
        await page.fail(failure, send)
        // without an answer it may be there all the same, and the user would add it again
        return renew(files)
      })
    },

    addProgress(log: ProgressLog) {
      tabs.current = '进度反馈'
      return add(progress, readProgress(log))
    },
  })

  /** Puts a new row first and into sight. Nobody knows whether a list that is on its way has it: that one is read again. */
  async function add<Row extends object>(list: PagedList<Row>, row: Row) {
    if (list.rows.length || list.complete) list.putFirst(row)
    else await list.reload()
    // a short page could not be scrolled that far before
    await nextTick()
    tabs.top?.scrollIntoView()
  }

  tabs.turnTo(titles[0]!)
  page.onShow(() => {
    const list = lists[tabs.current]
    // a first answer that is still on its way is new enough
    if (list?.rows.length || list?.complete) return renew(list)
  })
  return tabs
}

export type RecordTabs = ReturnType<typeof useRecordTabs>

const useTabRows = <Row extends object>(read: () => Promise<Row[]>) =>
  usePagedList<Row>({
    start: false,
    ages: false,
    load: async () => ({ result: { PagingData: await read(), TotalPagingCount: 1 } }),
  })

const readProgress = (log: ProgressLog): ProgressLog => ({ ...log, Files: allow(log.Files) })
