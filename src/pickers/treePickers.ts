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

export interface SinglePicker {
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

/** The trees of which one node is picked. */
export const singlePickers = {
  department: {
    load: async () => translateTree((await loadRoot()).Childs),
    start: 'GroupId',
    answer: department,
  },
  post: {
    load: async () => translateTree((await kx.Group.GetStationsTree()).result),
    start: 'GroupStationId',
    answer: named,
  },
  area: {
    load: loadAreas,
    start: 'GroupAreaId',
    answer: named,
  },
  closedArea: {
    load: async () => ({ ...(await loadAreas()), expandedKeys: [] }),
    start: 'selected',
    answer: named,
    markByName: false,
  },
  label: oneLabel,
  companyClass: {
    load: loadCompanyClasses,
    start: 'Id',
    answer: named,
  },
  noticeClass: noticeClasses,
} satisfies Record<string, SinglePicker>

export interface MultiPicker {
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

/** Those of which several are. */
export const multiPickers = {
  departments: {
    load: async () => withPersons(translateTree([await loadRoot()])),
    limit: 5,
    answer: department,
  },
  labels: severalLabels,
  ratingLabels: {
    load: async () => translateTree((await qorvel.Score.GetScoringPropTree()).result),
    linked: true,
    start: ({ Props = [] }: { Props?: Named[] }) => Props.map(({ Id, Name }) => ({ id: Id, label: Name })),
    answer: named,
  },
} satisfies Record<string, MultiPicker>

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
