/*
 * Keeps what is known of a file beyond its record, which is its labels, remark and older versions,
 * and answers the requests about them. Reading goes through factsFor, which needs only the right
 * to read the file; saving goes through changeableFile, which also needs the right to change it.
 * Both hand out the stored object from one shared map, so assigning to its fields is the save.
 * Labels are rows of their own per group, and the facts hold only their ids.
 */
import { FileInModule } from '@/core/enums'
import type { Document, FileLabel } from '@/features/documents/records'
import { endpoints, refuse, type Call } from '../lib/api'
import { mayChange, sampleFiles, type FileRecord } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, isManager } from '../lib/persons'
import { inDays, table } from '../lib/store'
import { readableFile } from './folders'

const labels = table(
  'LabelId',
  (): Omit<FileLabel, 'LabelId'>[] => [
    { LabelName: '重要', Color: '#fa5a55' },
    { LabelName: '待审核', Color: '#ffa415' },
    { LabelName: '已归档', Color: '#66c060' },
    { LabelName: '培训资料', Color: '#4e8af9' },
    { LabelName: '环保检查备查', Color: '#22d7bb' },
  ],
  'fileLabel',
)

interface FileFacts {
  LabelIds: string[]
  Remark: string
  /** The older ones, the latest first. */
  versions: FileRecord[]
}

/**
 * By FileId, for all groups together; factsOf adds an entry when a file is first asked about.
 */
const facts = new Map<string, FileFacts>()

/** What is known of a file besides its record. */
export function factsOf(group: Group, file: FileRecord) {
  const known = facts.get(file.FileId) ?? sampleFacts(group, file)
  facts.set(file.FileId, known)
  return known
}

/** One of the sample files has been described, labelled and revised. */
function sampleFacts(group: Group, { FileName, FileInModule: space }: FileRecord): FileFacts {
  if (FileName !== '安全生产责任制.pdf' || space !== FileInModule.FolderPublicGFile)
    return { LabelIds: [], Remark: '', versions: [] }
  // some may have been deleted by now
  const own = labels(group).all.filter(({ LabelName }) => ['重要', '已归档'].includes(LabelName))
  // The age is in days: 400 for the revised draft and 760 for the first one, listed in that order
  // to keep the latest in front.
  const revision = (name: string, age: number) =>
    sampleFiles(
      { group, author: holder(group, 'checker'), module: FileInModule.History, date: inDays(-age, '14:05:00') },
      `安全生产责任制（${name}）.pdf`,
    )
  return {
    LabelIds: own.map(({ LabelId }) => LabelId),
    Remark: '按新《安全生产法》修订，自发布之日起执行。\n各部门负责人组织学习，学习记录交安全环保部存档。',
    versions: [...revision('修订稿', 400), ...revision('初稿', 760)],
  }
}

function changeableFile(call: Call) {
  const file = readableFile(call)
  if (!mayChange(call, file)) throw refuse('您无权修改该文件！')
  return factsOf(call.group, file)
}

const factsFor = (call: Call) => factsOf(call.group, readableFile(call))

export default endpoints('/uni/File/', {
  GetFilePerm: (call) => mayChange(call, readableFile(call)),
  GetFileLabels: (call): FileLabel[] => factsFor(call).LabelIds.map((id) => labels(call.group).get(id)),
  SaveFileLabels(call) {
    // The ids come joined by "|": 'a|b|' gives a and b, as the empty part is dropped. An empty or
    // missing parameter takes all labels off the file.
    const ids = (call.params.LabelIds ?? '').split('|').filter(Boolean)
    changeableFile(call).LabelIds = ids.map((id) => labels(call.group).get(id).LabelId)
  },
  GetRemark: (call) => factsFor(call).Remark,
  SaveRemark: (call) => void (changeableFile(call).Remark = call.params.Remark ?? ''),
  // The current file leads, followed by its older versions.
  GetHistoryFiles: (call): Document[] => [readableFile(call), ...factsFor(call).versions],

  GetLabels: ({ group }): FileLabel[] => labels(group).all,
  AddLabel({ group, params: { LabelName = '', Color = '' } }) {
    if (labels(group).all.some((label) => label.LabelName === LabelName)) throw refuse('标签已存在！')
    labels(group).add({ LabelName, Color })
  },
  DeleteLabel({ group, person, params: { LabelId } }) {
    if (!isManager(person)) throw refuse('只有管理员可以删除标签！')
    labels(group).remove(LabelId)
    // Without this, files would keep the id of a label that is gone, and GetFileLabels would look
    // it up in vain.
    for (const known of facts.values()) known.LabelIds = known.LabelIds.filter((id) => id !== LabelId)
  },
})
