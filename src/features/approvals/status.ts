import type { Tag } from '@/components/display/facts'
import { ApplyStatus, ApproveStatus } from '@/core/enums'
import type { ApplyApprove, ApplyRow } from './records'

const agreed: Tag = { text: '同意', tone: 'success' }
const refused: Tag = { text: '不同意', tone: 'danger' }
const canceled: Tag = { text: '已取消', tone: 'muted' }

const statuses: Record<number, Tag | undefined> = {
  [ApplyStatus.WaitSubmit]: { text: '待提交', tone: 'accent' },
  [ApplyStatus.Approving]: { text: '审批中', tone: 'warning' },
  [ApplyStatus.Agreed]: agreed,
  [ApplyStatus.Rejected]: refused,
  [ApplyStatus.Canceled]: canceled,
}

/** How an application stands. */
export const statusOf = ({ ApplyStatus }: ApplyRow['OtherData']) => statuses[ApplyStatus]

/** The same in a list, by its number: there one that an approver sent back counts as refused. */
export const stateInList = ({ ApplyStatus: status, IsReturned }: ApplyRow['OtherData']) =>
  status === ApplyStatus.WaitSubmit && IsReturned === '1' ? ApplyStatus.Rejected : status
export const listStatus = (facts: ApplyRow['OtherData']) => statuses[stateInList(facts)]

const ownStatuses: typeof statuses = {
  ...statuses,
  [ApproveStatus.Waiting]: undefined,
  [ApproveStatus.Processing]: { text: '待审批', tone: 'warning' },
}

/** What the user has decided, or still has to; nothing where it has not reached the user. */
export const ownStatus = ({ ApproveStatus: status }: ApplyRow['OtherData']) =>
  ownStatuses[status ?? ApproveStatus.Waiting]

const all = { title: '全部', value: '' }
const { WaitSubmit, Approving, Agreed, Rejected } = ApplyStatus

/** What a list is narrowed by: how its applications stand, or what the user has decided. */
export const statusChoices = [
  all,
  { title: '待提交', value: WaitSubmit },
  { title: '审批中', value: Approving },
  { title: '同意', value: Agreed },
  { title: '不同意', value: Rejected },
]
export const waiting = { title: '待审批', value: ApproveStatus.Processing }
export const ownChoices = [all, waiting, ...statusChoices.slice(3)]

interface StepState extends Tag {
  tone: 'success' | 'danger' | 'warning'
  /** Nothing more is known of the line than that all is over. */
  end?: boolean
}

/** What an applicant did, by its number. */
const ownSteps: (StepState | undefined)[] = [
  { text: '待提交申请', tone: 'warning' },
  { text: '提交申请', tone: 'success' },
  { text: '撤回申请', tone: 'danger' },
  { text: '修改待提交', tone: 'warning' },
  { text: '修改已提交', tone: 'success' },
  { text: '取消申请', tone: 'danger' },
  { text: '审批完成', tone: 'success', end: true },
  { text: '已取消申请', tone: 'danger', end: true },
]

/** A step that nobody has to decide any more. */
export const DROPPED = 255

/** How a line in the history of an application reads. */
export function stepState({ IsApply, DataStatus, IsAgency, Agent }: ApplyApprove): StepState | undefined {
  if (IsApply) return ownSteps[DataStatus]
  const delegate = Agent?.LocationName
  const by = IsAgency ? (delegate ? `${delegate}代签` : '代签人') : ''
  const states: Record<number, StepState> = {
    [ApproveStatus.Waiting]: { text: '待审批', tone: 'warning' },
    [ApproveStatus.Processing]: { text: delegate ? `审批中 代签人${delegate}` : '审批中', tone: 'warning' },
    [ApproveStatus.Agreed]: { text: `${by}同意`, tone: 'success' },
    [ApproveStatus.Rejected]: { text: `${by}不同意`, tone: 'danger' },
    [ApproveStatus.Canceled]: { text: '申请人撤回，审批取消', tone: 'danger' },
    [DROPPED]: { text: '审批取消', tone: 'danger' },
  }
  return states[DataStatus]
}
