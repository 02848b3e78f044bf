import type { Period } from '@/core/records'
import { urgencies } from '@/components/display/affairBadge'
import { common } from '@/core/common'
import { AffType } from '@/core/enums'
import { dateField, fields, personField } from './fields'
import { nobody, toIds, type Label, type PersonReference, type Place } from './pick'
import type { FileRecord } from '../photos/fileList'

/** What the form of an affair fills in. A record without labels, place or parent has no lines for them. */
export interface AffairDraft {
  AffairId?: string
  AffType?: number
  AffName: string
  Remark: string
  PlanDate: Period
  ParentId?: string
  ParentName?: string
  ProjectId?: string
  ProjectName?: string
  /** The amount as it was typed. */
  Workload: { Total: string | number | null; Unit: string }
  MarkGrade: number
  Manager?: PersonReference | null
  Participants: PersonReference[]
  CopyTos: PersonReference[]
  Labels?: Label[]
  Location?: Place
  Files?: FileRecord[]
  NeedCheck: boolean
  Checker?: PersonReference | null
}

/** The lines of the form, those before the attachments and those after them. */
export function affairFields(affair: AffairDraft) {
  const isPart = !!affair.ParentId && affair.ParentId !== affair.AffairId
  // one that exists may lack what is empty
  const has = (name: keyof AffairDraft) => !!affair.AffairId || name in affair
  // a project decides on these for its affairs
  const fixed = affair.AffType === AffType.Project2Task
  const planned = (end: keyof Period, label: string) =>
    dateField('PlanDate', end, 'both', { label, required: true, fixed })

  return {
    work: fields([
      { label: '父级', key: 'ParentName', kind: 'text', fixed: true, shown: () => isPart },
      { label: '事务名称', key: 'AffName', kind: 'text', required: true },
      { label: '事务描述', key: 'Remark', kind: 'text', long: true },

      { heading: '', ...planned('StartDate', '计划开始时间') },
      planned('EndDate', '计划结束时间'),
      {
        label: '项目',
        key: { AffairId: 'ProjectId', AffName: 'ProjectName' },
        kind: 'project',
        fixed,
        shown: () => has('ParentId') && (!isPart || !!affair.AffairId),
      },
      { label: '工作量', key: 'Workload.Total', kind: 'amount', fixed },
      { label: '工作量单位', key: 'Workload.Unit', kind: 'workloadUnit', fixed },
      { label: '紧急程度', key: 'MarkGrade', kind: 'choice', options: urgencies },

      { heading: '', ...personField('Manager', '负责人'), fixed },
      { label: '参与人', key: 'Participants', kind: 'persons' },
      { label: '转抄人', key: 'CopyTos', kind: 'persons' },

      { heading: '', label: '标签', key: 'Labels', kind: 'labels', shown: () => has('Labels') },
      { label: '发生地', key: 'Location', kind: 'place', shown: () => has('Location') },
    ]),
    acceptance: fields([
      { heading: '', label: '验收', key: 'NeedCheck', kind: 'switch' },
      { ...personField('Checker', '验收人'), shown: () => affair.NeedCheck },
    ]),
  }
}

/** Who has a role until somebody else is chosen. */
export const oneself = () => ({ ...nobody(), ...common.person.me })

/** A new affair, with the fields in the order in which they are sent. */
export const emptyAffair = (): AffairDraft => ({
  AffName: '',
  Remark: '',
  PlanDate: { StartDate: '', EndDate: '' },
  ParentId: '',
  Workload: { Total: null, Unit: '' },
  MarkGrade: 0,
  Manager: oneself(),
  Participants: [],
  CopyTos: [],
  Labels: [],
  Location: { Location: '' },
  Files: [],
  NeedCheck: false,
  Checker: oneself(),
})

/** A new affair as the servers take it: ids where it names several persons or labels, and no project's name. */
export const newAffairJson = (affair: AffairDraft, Files: unknown[]) =>
  JSON.stringify({
    ...affair,
    Participants: toIds(affair.Participants),
    CopyTos: toIds(affair.CopyTos),
    Labels: affair.Labels?.map(({ LabelId }) => LabelId),
    ProjectName: undefined,
    Files,
  })
