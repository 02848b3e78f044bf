/*
 * Answers the requests about quick reports from the plant: lists, details, counts, and saving as a
 * draft or for good. The records lie in a table for each group, filled with samples, and the
 * shared road of findings supplies the lists and the later steps. A save with OpType submits
 * through that road, any other keeps a draft. Once RectStatus is above 0, ownDraft refuses both
 * editing and saving.
 */
import { FileInModule } from '@/core/enums'
import type { SavedSnap, Snap } from '@/features/snapshots/records'
import { endpoints, refuse, type Call } from '../lib/api'
import { areas } from '../lib/areas'
import { saveFiles, sampleFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, isOwn, reference } from '../lib/persons'
import { dateTime, newestFirst, nextNumber, numberOf, table } from '../lib/store'
import { allNodes } from '../lib/trees'
import { findings, noRoad, readAssignment, requireAssignment, toRecheck, toRectify, type Finding } from './findings'
import { sampleRoad } from './sampleRoad'

/** What somebody saw, and the unit of the plant; one of none was typed. */
const seen = `
反应釜区 | 三楼平台护栏松动，已用警戒带临时围挡。 | 2
甲类仓库 | 消防通道堆放空桶，叉车无法通过。 | 1
配电室 | 配电柜门未关，绝缘垫卷边。 | 0
危废暂存间 | 一只废油桶未贴标签，桶口有油迹。 | 1
包装区 | 地面积水，人员容易滑倒。 | 0
甲醇罐区 | 卸车静电接地夹损坏，作业前必须更换。 | 2
办公楼二楼 | 安全出口指示灯不亮。 | 0
锅炉房 | 压力表超过检定有效期。 | 1
污水处理站 | 曝气池旁救生圈缺失。 | 1
离心干燥区 | 员工未佩戴防护眼镜，已当场提醒。 | 0
厂区东门 | 限速牌被树枝遮挡。 | 0
盐酸罐区 | 洗眼器水压不足，冲洗时间达不到要求。\\n附近备用洗眼器在一百米外。 | 2
循环水站 | 风机皮带护罩缺一颗螺栓，运行时有异响。 | 0`

interface StoredSnap extends Finding {
  RandomSnapNo: string
  AreaName: string
  OtherInfo: string
  DegreeOfEmerg: number
  Files: FileRecord[]
}

function samples(group: Group): StoredSnap[] {
  // The doubled backslash in the text above gives a backslash and an n, not a line break, so that
  // entry survives this split and gets its real break only in OtherInfo below.
  const lines = seen.trim().split('\n')
  const units = new Map(allNodes(areas(group)).map(({ Name, Id }) => [Name, Id]))
  // The 13 texts and the 8 stages of sampleRoad come round at different times, so a repeated text
  // meets another state: place 13 has the first text again, but stage 5.
  return Array.from({ length: 48 }, (_, place): StoredSnap => {
    const road = sampleRoad(group, place)
    const [AreaName = '', text = '', degree] = lines[place % lines.length]!.split(' | ')
    const author = holder(group, 'worker')
    // One to three photos, numbered 1 to 12 in a circle: place 11 gets 现场12, 现场1 and 现场2.
    const names = Array.from({ length: 1 + (place % 3) }, (_, photo) => `现场${((place + photo) % 12) + 1}`)
    return {
      ...road,
      RandomSnapNo: numberOf('SSP', road.CreateDate, (place % 9) + 1),
      GroupAreaId: units.get(AreaName),
      AreaName,
      OtherInfo: text.replace('\\n', '\n'),
      DegreeOfEmerg: Number(degree),
      Files: sampleFiles({ group, author, module: FileInModule.Affair, date: road.CreateDate }, ...names),
    }
  }).sort(newestFirst)
}

const snaps = table('RandomSnapId', samples)

const road = findings({
  key: 'RandomSnapId',
  records: snaps,
  name: '随手拍',
  texts: ({ RandomSnapNo, AreaName, OtherInfo, CreatePerson }) => [
    RandomSnapNo,
    AreaName,
    OtherInfo,
    CreatePerson.LocationName,
  ],
  more: (_, { RectStatus }) => ({ DataStatus: RectStatus ? 1 : 0 }),
})

const isSubmitted = (_: Call, { RectStatus }: Finding) => RectStatus > 0

/** The caller's own draft: once submitted, on another phone perhaps, it can't be changed any more. */
function ownDraft(call: Call, id: string) {
  const snap = snaps(call.group).get(id)
  if (!isOwn(call, snap)) throw refuse('只能修改自己的随手拍！')
  if (snap.RectStatus) throw refuse('该随手拍已提交，不能再修改！')
  return snap
}

/**
 * Any non-empty DataStatus narrows the caller's own list to drafts; without one it holds submitted
 * records too.
 */
export default endpoints('/and/Security/RandomSnap/', {
  GetMyRandomSnaps: road.list((call, snap) => isOwn(call, snap) && (!call.params.DataStatus || !snap.RectStatus)),
  GetRandomSnapRects: road.list(toRectify),
  GetRandomSnapReChecks: road.list(toRecheck),
  GetRandomSnapHistorys: road.list(isSubmitted),
  GetAllRandomSnaps: road.list(isSubmitted),
  GetRandomSnapDetail: (call): Snap => road.detail(call),
  GetRandomSnapEditDetail: (call): Snap => road.whole(call, ownDraft(call, call.params.RandomSnapId!)),
  GetCount: road.countWaiting,

  SaveRandomSnap(call): SavedSnap {
    const { RandomSnapId, OpType, GroupAreaId, AreaName, OtherInfo, DegreeOfEmerg, Files, ...sent } =
      call.json('DataJson')
    // Checked before anything changes: the id of a submitted record or of somebody else's throws
    // here, while a save without an id leaves this falsy and leads to add below.
    const known = RandomSnapId && ownDraft(call, RandomSnapId)
    // Files stays out of news, because assigning news would otherwise replace the record's own
    // list by what was sent.
    const news = { GroupAreaId, AreaName, OtherInfo, DegreeOfEmerg, ...readAssignment(call, sent) }
    if (OpType) {
      // a refused one must not stay behind as a draft
      if (!AreaName) throw refuse('请选择单元')
      requireAssignment(news)
    }

    const { all, add } = snaps(call.group)
    const snap =
      known ||
      add({
        ...news,
        RandomSnapNo: nextNumber('SSP', all, 'RandomSnapNo'),
        CreatePerson: reference(call.person),
        CreateDate: dateTime(),
        Files: [],
        ...noRoad(),
      })
    if (OpType) road.start(call, snap, news)
    else Object.assign(snap, news)
    // The list is changed in place, so the return value isn't needed and the reply can read
    // snap.Files.
    saveFiles(call, snap.Files, FileInModule.Affair, Files)
    return { RandomSnapId: snap.RandomSnapId, Files: snap.Files, Item: road.row(call, snap) }
  },
  ...road.steps,
})
