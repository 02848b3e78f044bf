import type { Period } from '@/core/records'
import { dateField, fields, personField, type Kind } from '@/components/forms/fields'
import { toMinutes } from '@/components/forms/orderDates'
import { nobody, toIds, type Department, type PersonReference } from '@/components/forms/pick'
import type { FileRecord } from '@/components/photos/fileList'
import { utility } from '@/core/utility'
import { durationField, plannedDates } from './periods'
import type { EditedProject } from './records'

interface Template {
  TemplateId: string
  TemplateName: string
  /** The items that the project takes over. */
  TemplateItemIds?: string[]
}

/** What the form of a project fills in. */
export interface ProjectDraft
  extends Omit<EditedProject, 'AffairId' | 'Amount' | 'ActDate' | 'Duration'>, Partial<Template> {
  AffairId?: string
  /** As it was typed; null while nobody has. */
  Amount: string | number | null
  ActDate?: Partial<Record<keyof Period, string | null>> | null
  /** Null where it has to be counted. */
  Duration: number | null
  Participants: PersonReference[]
  CopyTos: PersonReference[]
  /** The ids of those whom the chosen department brought into that list. They aren't sent. */
  brought?: string[]
  /** Of a new one. */
  Files?: FileRecord[]
}

/** A new project, with the fields in the order in which they are sent. */
export const emptyProject = (): ProjectDraft => ({
  AffName: '',
  Remark: '',
  SimpleName: '',
  ProjectCode: '',
  ManageGroup: { GroupId: '', GroupName: '' },
  Customer: '',
  Mandator: '',
  Amount: null,
  PlanDate: { StartDate: '', EndDate: '' },
  ActDate: { StartDate: null, EndDate: null },
  Duration: null,
  DurationFormulaMode: 0,
  Manager: nobody(),
  SalesManager: nobody(),
  Participants: [],
  CopyTos: [],
  Labels: [],
  TemplateId: '',
  Location: { Location: '' },
  Files: [],
})

/** The actual dates, of which there may be none yet. */
const cut = (date?: string | null) => date && utility.dateMinutes(date)

/** A project as its editor takes it over: with dates down to the minute, and no list missing. */
export const readProject = (sent: EditedProject): ProjectDraft => ({
  ...sent,
  PlanDate: toMinutes(sent.PlanDate),
  ActDate: sent.ActDate && { StartDate: cut(sent.ActDate.StartDate), EndDate: cut(sent.ActDate.EndDate) },
  SalesManager: sent.SalesManager ?? { PersonnelId: '', LocationName: '' },
  Labels: sent.Labels ?? [],
  Participants: sent.Participants ?? [],
  CopyTos: sent.CopyTos ?? [],
})

/** A new project as the server takes it: ids in the place of names. */
export const newProjectJson = (draft: ProjectDraft, Duration: number, Files: unknown[]) =>
  JSON.stringify({
    ...draft,
    brought: undefined,
    Duration,
    ManageGroup: draft.ManageGroup?.GroupId,
    Amount: draft.Amount ?? 0,
    Participants: toIds(draft.Participants),
    CopyTos: toIds(draft.CopyTos),
    Labels: draft.Labels?.map(({ LabelId }) => LabelId),
    TemplateName: undefined,
    Files,
  })

/** An edited one. Lists of persons go back as they came in `read`, until somebody changes them. */
export function editedProjectJson(draft: ProjectDraft, Duration: number, read?: ProjectDraft) {
  const persons = (role: 'Participants' | 'CopyTos') => {
    const isSame = JSON.stringify(toIds(draft[role])) === JSON.stringify(toIds(read?.[role] ?? []))
    return isSame ? read?.[role] : toIds(draft[role])
  }
  return JSON.stringify({
    ...draft,
    brought: undefined,
    Duration,
    ManageGroup: draft.ManageGroup?.GroupId,
    Participants: persons('Participants'),
    CopyTos: persons('CopyTos'),
    Labels: draft.Labels?.map(({ LabelId }) => LabelId),
  })
}

const template: Kind<Template> = {
  text: ({ TemplateName }) => TemplateName,
  async edit(page) {
    const sources = [
      { title: '公共模板', value: 0 },
      { title: '群内模板', value: 1 },
    ]
    const { value: src } = await page.choose(sources)
    return page.pick<Template>('/pages/common/template/template', { query: { src } })
  },
}

/** An amount in words below its number; there are none for 0. */
const moneyWords: Kind<string | number> = {
  text: (amount) => (Number(amount) ? utility.amountStr(amount) : ''),
  edit: () => {},
}

/** The lines of the form. `takeManagers` runs when a department was chosen. */
export function projectFields(
  draft: ProjectDraft,
  days: number | undefined,
  takeManagers: (department: Department) => unknown,
) {
  const isNew = !draft.AffairId
  const recount = () => (draft.Duration = null)
  const money = isNew ? '项目金额(元)' : '项目造价(元)'

  return fields([
    { label: '项目全称', key: 'AffName', kind: 'text', required: true, missing: '请输入项目名称' },
    { label: '项目简称', key: 'SimpleName', kind: 'text' },
    { label: '项目编号', key: 'ProjectCode', kind: 'text' },
    { ...personField('Manager', '项目负责人'), missing: '请选择负责人' },
    personField('SalesManager', '销售负责人', false),
    { label: '客户(或甲方)', key: 'Customer', kind: 'text' },
    { label: '委托方', key: 'Mandator', kind: 'text' },
    { label: money, key: 'Amount', kind: 'amount' },
    { label: '', key: 'Amount', kind: moneyWords, fixed: true, shown: () => !!Number(draft.Amount) },
    { label: '项目标签', key: 'Labels', kind: 'labels' },
    { label: '项目发生地', key: 'Location', kind: 'place' },

    {
      heading: '',
      label: '工期计算',
      key: 'DurationFormulaMode',
      kind: 'chips',
      options: [
        { title: '按自然日', value: 0 },
        { title: '按工作日', value: 1 },
      ],
      stays: true,
      changed: recount,
    },
    ...plannedDates('both', { changed: recount }),
    durationField(days),
    dateField('ActDate', 'StartDate', 'start', { label: '实际开始日期', placeholder: '请选择实际开始时间' }),
    dateField('ActDate', 'EndDate', 'start', { label: '实际结束日期', placeholder: '请选择实际结束时间' }),

    { heading: '', label: '负责部门', key: 'ManageGroup', kind: 'department', changed: takeManagers },
    {
      label: '项目模板',
      placeholder: '请选择模板',
      key: { TemplateId: 'TemplateId', TemplateName: 'TemplateName', TemplateItemIds: 'TemplateItemIds' },
      kind: template,
      shown: () => isNew,
    },
    { label: '项目成员', key: 'Participants', kind: 'persons' },
    { label: isNew ? '转抄人' : '抄送人', key: 'CopyTos', kind: 'persons' },
    { label: '项目描述', key: 'Remark', kind: 'text', long: true },
  ])
}
