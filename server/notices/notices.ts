/*
 * Keeps the notices of each group and decides who sees, adds and deletes them. Functions that act
 * on one existing notice find it through `open`, which searches only what the caller may read, so
 * a hidden notice and a missing one get the same refusal. Reading a notice notes the caller in its
 * `views`; the read mark, the view count, the list of readers and the reminder to the others all
 * come from that map.
 */
import type { Paging } from '@/components/lists/usePagedList'
import { FileInModule } from '@/core/enums'
import type { Notice, NoticeReader, NoticeRow } from '@/features/notices/records'
import type { NoticeClass } from '@/pickers/records'
import { endpoints, refuse, type Call } from '../lib/api'
import { saveFiles } from '../lib/files'
import { isManager, persons } from '../lib/persons'
import { systemMessages } from '../lib/reminders'
import { contains, dateTime, paged, table } from '../lib/store'
import { browsingHistory, noteView } from '../lib/views'
import { classNames, sampleNotices, type StoredNotice } from './noticeSamples'

/**
 * Callers choose a class by its id, but a notice stores the name, so it does not depend on the
 * class record afterwards.
 */
const classes = table('GroupNoticeClassifyId', () => classNames.map((ClassifyName) => ({ ClassifyName })))
/** Other features announce their records here. */
export const notices = table('GroupNoticeId', sampleNotices)

const isOwn = ({ person }: Call, { CreatePersonId }: StoredNotice) => CreatePersonId === person.PersonnelId

/** Those that the caller may read, the pinned ones first. */
const readable = (call: Call) =>
  notices(call.group)
    .all.filter(
      (notice) =>
        !notice.Receivers.length ||
        notice.Receivers.includes(call.person.PersonnelId) ||
        isOwn(call, notice) ||
        isManager(call.person),
    )
    .sort((one, other) => Number(other.IsTop) - Number(one.IsTop) || other.PublishDate.localeCompare(one.PublishDate))

/** Nothing where there is none, or the caller may not read it. */
export const findNotice = (call: Call, id?: string) => readable(call).find(({ GroupNoticeId }) => GroupNoticeId === id)

function open(call: Call) {
  const notice = findNotice(call, call.params.GroupNoticeId)
  if (!notice) throw refuse('公告不存在，或对您不可见！')
  return notice
}

function toRow({ person }: Call, notice: StoredNotice & { GroupNoticeId: string }): NoticeRow {
  const { GroupNoticeId, Title, Content, ClassifyName, PublishPerson, PublishDate, IsTop, views } = notice
  return {
    GroupNoticeId,
    Title,
    SimpleContent: Content.slice(0, 60),
    ClassifyName,
    PublishPerson,
    PublishDate,
    IsTop,
    HasRead: views.has(person.PersonnelId),
    ViewCount: views.size,
  }
}

/** Those whom a notice is for, with when they read it. */
function readersOf(call: Call, { views, Receivers }: StoredNotice) {
  const everybody = persons(call.group).all.map(({ PersonnelId }) => PersonnelId)
  // People who looked without being receivers, such as a manager, are listed too, because the
  // history joins both groups and drops duplicates.
  return browsingHistory(views, call, Receivers.length ? Receivers : everybody)
}

export default endpoints('/and/GroupNotice/', {
  GetGroupNoticeClassifys: ({ group }): NoticeClass[] => classes(group).all,
  GetGroupNotices: (call): Paging<NoticeRow> =>
    paged(
      readable(call).filter(({ Title, PublishPerson }) => contains(call.params.Keywords, Title, PublishPerson)),
      call.params,
      (notice) => toRow(call, notice),
    ),
  GetGroupNotice(call): Notice {
    const notice = open(call)
    // Must come before `toRow`, so that the answer already has `HasRead` true and counts this
    // reading. Reading again renews the time and moves the caller to the end of the map, but does
    // not raise the count.
    noteView(notice.views, call)
    const { Content, ModifyPerson, Files } = notice
    return {
      ...toRow(call, notice),
      SummaryInfo: Content,
      ModifyPerson,
      Files: Files.map(({ FileName, FileSize, FileUrl }) => ({ FileName, FileSize, FileUrl })),
    }
  },
  GetCanAddNotice: ({ person }) => isManager(person),
  AddGroupNotice(call): NoticeRow {
    const { group, person, params } = call
    const { Title, Content, PublishPerson, GroupNoticeClassifyId, Receivers, IsTop } = params
    // Checked here as well, since `GetCanAddNotice` only informs the app and does not stop a call.
    if (!isManager(person)) throw refuse('对不起，您没有新增权限！')
    if (!Title) throw refuse('请输入通知标题！')
    if (!Content) throw refuse('请输入通知内容！')
    if (!PublishPerson) throw refuse('请输入发布人！')
    // The fields are worked out in order before `add` runs, so an unknown class is refused before
    // `saveFiles` is reached and no notice is stored. Parameters are text: only "true" pins the
    // notice, and "a,,b" names two receivers. Empty `Receivers` gives an empty list, which makes
    // the notice visible to everybody.
    const notice = notices(group).add({
      Title,
      Content,
      ClassifyName: GroupNoticeClassifyId ? classes(group).get(GroupNoticeClassifyId).ClassifyName : '',
      PublishPerson,
      PublishDate: dateTime(),
      CreatePersonId: person.PersonnelId,
      IsTop: IsTop === 'true',
      Receivers: (Receivers ?? '')
        .split(',')
        .filter(Boolean)
        .map((id) => persons(group).get(id).PersonnelId),
      Files: saveFiles(call, [], FileInModule.GroupNoticeFile),
      views: new Map(),
    })
    return toRow(call, notice)
  },
  DeleteGroupNotice(call) {
    const notice = open(call)
    // Managers can read every notice, but that does not let them delete one that somebody else
    // made; only the role `admin` does.
    if (!isOwn(call, notice) && call.person.Role !== 'admin') throw refuse('只能删除自己发布的公告！')
    notices(call.group).remove(notice.GroupNoticeId)
  },

  // A person without a `BrowsingDate` has not read the notice and comes after all who have.
  GetGroupNoticeViews: (call): Paging<NoticeReader> =>
    paged(readersOf(call, open(call)), call.params, ({ BrowsingDate, ...reader }) => ({
      ...reader,
      HasRead: !!BrowsingDate,
      ReadDate: BrowsingDate,
    })),
  RemindView(call) {
    const notice = open(call)
    // An empty array drops a person from the result, so only the ids of those who have not read
    // remain. Sending the reminder does not count as reading, so the caller can be among them.
    const PersonnelIds = readersOf(call, notice).flatMap(({ PersonnelId, BrowsingDate }) =>
      BrowsingDate ? [] : PersonnelId,
    )
    // `GetSysMsgs` shows the message only to the people listed here. Once everybody has read the
    // notice the list is empty, and the stored message reaches nobody.
    systemMessages(call.group).add({
      PersonnelIds,
      CreateDate: dateTime(),
      Content: `${call.person.LocationName}提醒您阅读公告“${notice.Title}”。`,
    })
  },
})
