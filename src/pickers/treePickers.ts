import type { Label, PersonReference } from '@/components/forms/pick'
import type { TreeItem } from '@/components/tree/treeState'
import { translateTree, type ServerTree } from '@/components/tree/useServerTree'
import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import type { Query } from '@/platform/page'
import type { NoticeClass } from './records'

export interface Person extends PersonReference {
  AvatarUrl: string
}

const loadAreas = async () => translateTree((await kx.GroupArea.GetAreaTree()).result)
const loadLabels = async () => translateTree((await qorvel.Affair.AffLabel.GetLabelTree()).result)
const loadRoot = async () => (await qorvel.Group.GetGroupTree()).result

interface SinglePicker {
  load: (query: Query) => Promise<ServerTree>
  /** The field of the opener's record, or of the address, that holds the id marked at start. */
  start: string
  answer: (item: TreeItem) => unknown
  markByName?: boolean
}

type Named = ReturnType<typeof named>
const named = ({ id, label }: TreeItem) => ({ Id: id, Name: label })
const department = ({ id, label }: TreeItem) => ({ GroupId: id, GroupName: label })

const noticeClasses: SinglePicker = {
  async load() {
    const { result } = await kx.GroupNotice.GetGroupNoticeClassifys()
    const toItem = ({ GroupNoticeClassifyId, ClassifyName }: NoticeClass) => ({
      id: GroupNoticeClassifyId,
      label: ClassifyName,
    })
    return { treeList: result.map(toItem), expandedKeys: [] }
  },
  start: 'classId',
  answer: named,
}

const oneLabel: SinglePicker = {
  load: loadLabels,
  start: 'LabelId',
  answer: ({ id, label }) => ({ LabelId: id, LabelName: label }),
}

/** The classes of companies. A list that is narrowed by one has their root on top, which stands for all. */
async function loadCompanyClasses({ all }: Query) {
  const { result: root } = await qorvel.Group.Company.GetClassifyTree()
  return translateTree(all ? [{ ...root, Id: '' }] : root.Childs)
}

/** The pages that pick one node of a tree. */
export const singlePickers: Record<string, SinglePicker> = {
  '/pages/common/bmxz/bmxz1': {
    load: async () => translateTree((await loadRoot()).Childs),
    start: 'GroupId',
    answer: department,
  },
  '/pages/common/bmxz/gwxz': {
    load: async () => translateTree((await kx.Group.GetStationsTree()).result),
    start: 'GroupStationId',
    answer: named,
  },
  '/pages/common/select_grouparea/grouparea': {
    load: loadAreas,
    start: 'GroupAreaId',
    answer: named,
  },
  '/pages/common/dianjiantoyong/qyxz/qyxz': {
    load: async () => ({ ...(await loadAreas()), expandedKeys: [] }),
    start: 'selected',
    answer: named,
    markByName: false,
  },
  '/pages/common/select_label/select_label_single': oneLabel,
  '/pages/APPS/FUN_PollutionSources/select_Pollutionlabel/select_Pollutionlabel_single': oneLabel,
  '/pages/APPS/FUN_PollutionSources/PollutionSources_common/WaterAreaCategory/WaterAreaCategory': oneLabel,
  '/pages/APPS/UnitManagement/UnitManagement_common/select_unitType/select_unitType': {
    load: loadCompanyClasses,
    start: 'Id',
    answer: named,
  },
  '/pages/index/simple_click/environment_check/inform/ggfl/ggfl': noticeClasses,
  '/pages/index/affairs/add_new_affairs/job_unit/job_unit': noticeClasses,
  '/pages/index/approve/apply_for_use_seal/type_of_seal/type_of_seal': noticeClasses,
}

interface MultiPicker {
  load: () => Promise<ServerTree>
  /** The most nodes that may be marked. */
  limit?: number
  /** Parents and children are marked together, and half-marked parents are answered, too. */
  linked?: boolean
  /** What is marked at start, from what the opener sends. */
  start?: (sent: any) => TreeItem[]
  /** Stands over the names of what is marked. */
  heading?: { title: string; hint: string }
  /** What stands for a marked node in the answer. */
  answer: (item: TreeItem) => unknown
}

const severalLabels: MultiPicker = {
  load: loadLabels,
  start: (labels: Label[]) => labels.map((label) => ({ id: label.LabelId, label: label.LabelName, data: label })),
  heading: { title: '已选标签', hint: '标签可以在基础设置中新增维护' },
  answer: ({ data }) => data,
}

/** The pages that pick several nodes of a tree. */
export const multiPickers: Record<string, MultiPicker> = {
  '/pages/common/bmxz/bmxz1_multiple': {
    load: async () => withPersons(translateTree([await loadRoot()])),
    limit: 5,
    answer: department,
  },
  '/pages/common/select_label/select_label': severalLabels,
  '/pages/APPS/FUN_AssessmentLevel/selectProp/selectProp': {
    load: async () => translateTree((await qorvel.Score.GetScoringPropTree()).result),
    linked: true,
    start: ({ Props = [] }: { Props?: Named[] }) => Props.map(({ Id, Name }) => ({ id: Id, label: Name })),
    answer: named,
  },
  '/pages/APPS/FUN_PollutionSources/select_Pollutionlabel/select_Pollutionlabel': severalLabels,
}

/** The departments, each with those below it and its own persons. */
function withPersons({ treeList, expandedKeys }: ServerTree<Person[]>): ServerTree {
  const add = ({ id, label, children, data }: TreeItem<Person[]>): TreeItem => ({
    id,
    label,
    children: [...(children ?? []).map(add), ...(data ?? []).map(toPerson)],
  })
  return { treeList: treeList.map(add), expandedKeys }
}

const toPerson = ({ PersonnelId, LocationName, AvatarUrl }: Person) => ({
  id: PersonnelId,
  label: LocationName,
  icon: AvatarUrl,
})
