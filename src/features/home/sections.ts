/*
 * Defines the parts of the home page, each a `useSection` with its own first state and its own
 * request. Answers reach the page through `show`, which merges the given fields into the section's
 * data and drops them if a newer load has begun. Sections with a `key` start from what the device
 * kept of their last answer. Where `failed` is left out, a failed load leaves the data as it was.
 */
import { smallCopy } from '@/core/smallCopy'
import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import { common } from '@/core/common'
import { utility } from '@/core/utility'
import type { AffairCounts, ApprovalCounts, Information, Message, PublicFile, Tile, ToDo } from './records'
import { useSection } from './section'

/**
 * Stands in for a message until one has been loaded or found on the device.
 */
const veiled = { Content: '**********', MessageDate: '' }

/**
 * The wording depends on the present time, so it is worked out afresh for stored rows as well as
 * for new ones.
 */
const tellTime = <Row extends { MessageDate: string }>(row: Row) => ({
  ...row,
  NearTime: utility.parseNearDateStr(row.MessageDate),
})

/** What the home page is made of. */
export const useSections = () => ({
  group: useSection({
    start: () => ({ GroupId: '', GroupName: '', isDemo: false }),
    async load(show) {
      const { GroupId, GroupName } = await common.person.getInfos()
      // Shown in one go after both answers, so the name never appears without the right `isDemo`;
      // if the second call fails, neither is shown.
      show({ GroupId, GroupName, isDemo: await common.isDemo() })
    },
  }),

  addressBook: useSection({
    start: () => ({ isOpen: false }),
    load: async (show) => show({ isOpen: (await qorvel.Group.HasPersonPerm()).result }),
    failed: { isOpen: false },
  }),

  /** Whether the user manages the group; not known at first. */
  management: useSection<{ isManager?: boolean }>({
    // Undefined means not known yet, which differs from a plain no. A failed load keeps whichever
    // of the three it had.
    start: () => ({ isManager: undefined }),
    load: async (show) => show({ isManager: (await qorvel.Personnel.GetIsManager()).result }),
  }),

  apps: useSection<{ Functions: Tile[] }>({
    key: 'index_FunctionController',
    start: (kept) => ({ Functions: kept?.Functions ?? [] }),
    async load(show) {
      const apps = await common.group.groupApps.getHomeApps()
      const Functions = apps.map(({ Name, Iconfont, Href, Color, ItemCode }) => ({
        functionName: Name,
        functionIcon: Iconfont,
        functionUrl: Href,
        functionBgc: Color,
        code: ItemCode,
      }))
      show({ Functions })
    },
  }),

  /** The two newest messages, and whether any at all is unread. */
  messages: useSection<{ HasNew: boolean; Msgs: Message[] }>({
    key: 'index_NearestMessage',
    // `HasNew` is not taken from the device, since the messages may have been read since.
    start: (kept) => ({ HasNew: false, Msgs: (kept?.Msgs ?? [veiled, veiled]).map(tellTime) }),
    async load(show) {
      const { result } = await qorvel.AppMsg.GetMsgs({ PageIndex: 1, PageSize: 2 })
      const HasNew = result.PagingData.some(({ RemindCount }) => RemindCount > 0)
      const Msgs = result.PagingData.map((row) => tellTime({ ...row, Content: row.Message }))
      // Shown before the second request so that the messages don't wait for it. If that request
      // fails, they stay, because `failed` applies only when nothing has been shown yet.
      show({ HasNew, Msgs })
      // The count is needed only if both newest are read and older ones exist. With a total of 2
      // there is nothing further to ask about.
      if (HasNew || result.TotalRecordCount <= 2) return
      show({ HasNew: (await qorvel.AppMsg.CountGroupMsg()).result > 0 })
    },
    failed: { HasNew: false, Msgs: [] },
  }),

  banners: useSection<{ Current: number; Informations: Information[] }>({
    key: 'index_Informations',
    // The whole data is stored, `Current` included, but only the banners are taken back, so a
    // start begins at the first one.
    start: (kept) => ({
      Current: 0,
      Informations: kept?.Informations ?? [{ CoverImg1: '/static/images/in_item4_banner.png' }],
    }),
    async load(show) {
      const paging = { PageIndex: 1, PageSize: 5 }
      const { result } = await kx.Information.GetPublicInformations(paging)
      const Informations = result.PagingData.map((row) => ({
        ...row,
        CoverImg1: smallCopy(row.CoverImg1, 'm_fill,h_250,w_690'),
      }))
      // Back to the first banner, as the old position may lie beyond the end of the new list.
      show({ Current: 0, Informations })
    },
    failed: { Informations: [] },
  }),

  toDos: useSection<{ Current: number; Affairs: ToDo[] }>({
    start: () => ({ Current: 0, Affairs: [] }),
    async load(show, data) {
      // Awaited before `data` is read, so a card the user moved to in the meantime is the one that
      // is kept in view.
      const { result } = await qorvel.Home.GetToDoList()
      // whatever came or went before it: a tap must not meet another one than the user sees
      const shown = data.Affairs[data.Current]?.AffairId
      const place = result.findIndex(({ AffairId }) => AffairId === shown)
      // If the card is gone, its place is kept as long as the new list reaches that far, else the
      // first is shown: place 3 in a list of 2 becomes 0. An empty list gives 0 as well.
      show({ Affairs: result, Current: place >= 0 ? place : data.Current < result.length ? data.Current : 0 })
    },
  }),

  /** How many files are new in the knowledge library, and the newest of them. */
  files: useSection<{ Count: number; Files: PublicFile[] }>({
    start: () => ({ Count: 0, Files: [] }),
    async load(show) {
      const { result } = await kx.File.GetNewPublicFiles({ PageIndex: 1, PageSize: 5 })
      // `Count` is the total on the server, which may exceed the five files fetched.
      show({ Count: result.TotalRecordCount, Files: result.PagingData })
    },
    failed: { Count: 0, Files: [] },
  }),

  affairs: useSection<{ counts?: AffairCounts }>({
    start: () => ({ counts: undefined }),
    load: async (show) => show({ counts: (await qorvel.Affair.AffItem.GetMyAffCount()).result }),
  }),

  approvals: useSection<{ counts?: ApprovalCounts }>({
    start: () => ({ counts: undefined }),
    load: async (show) => show({ counts: (await qorvel.Affair.AffApply.GetApplyNewCount()).result }),
  }),
})
