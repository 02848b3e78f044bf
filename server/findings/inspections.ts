/*
 * Answers the endpoints for inspections of units, from the first draft to the follow-up of a
 * trouble that was found. The records of a group stand in `reports`, which is also handed to
 * `findings`; the `road` that comes back supplies lists, details and the steps of rectification
 * over the same records. A report starts as a draft that its author can still change or delete.
 * SaveInspection with OpType 1 submits it, after which `ownDraft` refuses it, and a CheckStatus
 * that is set sends it out on the road as well.
 */
import { FileInModule } from '@/core/enums'
import type { EditedInspection, StoredReport, StoredRow } from '@/features/inspections/records'
import type { PersonReference } from '@/components/forms/pick'
import { endpoints, refuse, type Call } from '../lib/api'
import { areaName, areas } from '../lib/areas'
import { sampleFiles, saveFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, isOwn, persons, reference } from '../lib/persons'
import { dateTime, newestFirst, nextNumber, numberOf, table } from '../lib/store'
import { allNodes } from '../lib/trees'
import { findings, noRoad, readAssignment, requireAssignment, stepOf, type Finding } from './findings'
import { sampleRoad } from './sampleRoad'

/** Units, what was looked at there, and the trouble that may have been found. */
const inspected = `
污水处理站 | 检查加药间、曝气池和在线监测小屋。 | 加药泵出口法兰滴漏，地面有药剂结晶。
危废暂存间 | 核对台账与库存，检查包装和标签。 | 两只吨袋未封口，标签日期缺失。
锅炉房 | 查看燃烧工况和烟气在线数据。 | 烟道膨胀节处有轻微漏烟。
循环水站 | 检查排污阀、加药桶和围堰。 | 围堰内有积液，未及时抽排。
盐酸罐区 | 检查酸雾吸收装置和围堰。 | 吸收装置循环泵异响。
二车间 | 检查废气收集罩和活性炭箱。 | 三号集气罩软管脱落。`

interface StoredInspection extends Finding {
  InspectionNo: string
  GroupAreaId: string
  GroupAreaName: string
  Content: string
  CheckStatus: number
  Problem?: string
  CopyTos?: PersonReference[]
  Files: FileRecord[]
  /** One without trouble never sets out on the road. */
  Submitted: boolean
}

function samples(group: Group): StoredInspection[] {
  const lines = inspected.trim().split('\n')
  const units = new Map(allNodes(areas(group)).map(({ Name, Id }) => [Name, Id]))
  return Array.from({ length: 36 }, (_, place): StoredInspection => {
    const road = sampleRoad(group, place)
    // Places 1, 4, 7 and so on are clean: their road is blanked, CheckStatus is 0 and they count
    // as submitted. Any other sample is a draft if its road has RectStatus 0, and submitted if it
    // has gone further.
    const isClean = place % 3 === 1
    const [GroupAreaName = '', Content = '', Problem = ''] = lines[place % lines.length]!.split(' | ')
    const author = holder(group, 'checker')
    return {
      ...road,
      ...(isClean && { RectStatus: 0, RectManager: undefined, ReChecker: undefined, RectOrCheckItems: [] }),
      InspectionNo: numberOf('XJ', road.CreateDate, (place % 7) + 1),
      GroupAreaId: units.get(GroupAreaName)!,
      GroupAreaName,
      Content,
      CheckStatus: isClean ? 0 : 1,
      Problem: isClean ? undefined : Problem,
      CopyTos: place % 4 ? [] : [reference(holder(group, 'manager'))],
      Files: sampleFiles(
        { group, author, module: FileInModule.Affair, date: road.CreateDate },
        `现场${(place % 12) + 1}`,
      ),
      Submitted: isClean || road.RectStatus > 0,
    }
  }).sort(newestFirst)
}

const reports = table('InspectionId', samples, 'older inspection')

const mayEdit = (call: Call, report: StoredInspection) => !report.Submitted && isOwn(call, report)

const road = findings({
  key: 'InspectionId',
  records: reports,
  name: '巡检问题',
  texts: ({ CreatePerson, Content }) => [CreatePerson.LocationName, Content],
  // RectStatus wins where it isn't 0. Otherwise a draft gives 0 and a submitted report without
  // trouble gives 1.
  more: (call, report) => ({
    DataStatus: report.RectStatus || Number(report.Submitted),
    CanEdit: mayEdit(call, report),
  }),
})

/**
 * Every way to open, change or delete a draft passes through here, so the refusal comes before
 * anything is written. Being the author isn't enough once the report is submitted.
 */
function ownDraft(call: Call, id?: string) {
  const report = reports(call.group).get(id)
  if (!mayEdit(call, report)) throw refuse('只能修改自己尚未提交的巡检报告！')
  return report
}

const visible = road.list((call, report) => report.Submitted || mayEdit(call, report))

export default endpoints('/and/Inspection/', {
  HasPermAddInspection: ({ person }) => person.Role !== 'worker',
  // The keywords arrive as `KeyWords` and are handed on as `Keywords`, in a copy that leaves the
  // caller's own call as it was.
  GetInspections: (call) => visible({ ...call, params: { ...call.params, Keywords: call.params.KeyWords ?? '' } }),
  GetInspectionDetail: (call): EditedInspection => road.row(call, ownDraft(call, call.params.InspectionId)),

  // Persons are flattened to their LocationName, and the two permissions become one number: 1 to
  // rectify, 2 to recheck, 0 for neither. If both were granted, 1 would win.
  GetInspectionRptDetail(call): StoredReport {
    const { CanRect, CanReCheck, ...report } = road.detail(call)
    return {
      ...report,
      CreatePerson: report.CreatePerson.LocationName,
      RectManager: report.RectManager?.LocationName,
      ReChecker: report.ReChecker?.LocationName,
      CopyTos: report.CopyTos?.map(({ LocationName }) => LocationName).join('、'),
      OpType: CanRect ? 1 : CanReCheck ? 2 : 0,
    }
  },

  SaveInspection(call): StoredRow {
    const { InspectionId, GroupAreaId, Content, CheckStatus, Problem, CopyToIds, OpType, DeleteFiles, ...sent } =
      call.json('InspectionJson')
    // Without an id this stays falsy, and the `||` further down adds a new report instead.
    const known = InspectionId && ownDraft(call, InspectionId)
    const GroupAreaName = areaName(call.group, GroupAreaId ?? '')
    if (!GroupAreaName) throw refuse('请选择巡查点！')
    // The assignment is read for drafts too, so that a half-filled one is kept; it is demanded
    // only where OpType and CheckStatus are both set.
    const assignment = readAssignment(call, sent)
    if (OpType && !Content) throw refuse('请填写巡查内容！')
    if (OpType && CheckStatus) {
      if (!Problem) throw refuse('请填写问题描述！')
      requireAssignment(assignment)
    }

    const news = {
      GroupAreaId,
      GroupAreaName,
      Content,
      CheckStatus,
      Problem,
      ...assignment,
      CopyTos: CopyToIds?.map((id: string) => reference(persons(call.group).get(id))),
    }
    const { all, add } = reports(call.group)
    const report =
      known ||
      add({
        ...news,
        InspectionNo: nextNumber('XJ', all, 'InspectionNo'),
        CreatePerson: reference(call.person),
        CreateDate: dateTime(),
        Files: [],
        ...noRoad(),
        Submitted: false,
      })
    // A new report needs this as well: `noRoad()` is spread after `news` when it is added, so
    // whatever fields they share are put back here.
    Object.assign(report, news, { Submitted: OpType === 1 })
    // Comes after the assignment was written to the report, since `start` is given nothing but the
    // call and the report.
    if (OpType && CheckStatus) road.start(call, report)
    saveFiles(call, report.Files, FileInModule.Affair, { Removes: DeleteFiles })
    return road.row(call, report)
  },
  DeleteInspection(call) {
    // Called for its refusal alone; the report it returns isn't needed.
    ownDraft(call, call.params.InspectionId)
    reports(call.group).remove(call.params.InspectionId)
  },

  AddRect: stepOf(road.steps.AddRect),
  ReCheckRect: stepOf(road.steps.ReCheckRect),
})
