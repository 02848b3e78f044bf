import type { WorkItem, WorkRight } from './records'

const ofAffair = { 验收分派事务: 'Check', 进度反馈: 'Feedback', 完成: 'Complate' } as const
const ofPlan = {
  添加子级: 'AddChild',
  编辑工作: 'Edit',
  分派事务: 'Assign',
  进度反馈: 'Feedback',
  完成: 'Complate',
  删除: 'Delete',
} as const

export type WorkAction = keyof typeof ofAffair | keyof typeof ofPlan | '详情'

/** What the menu of a work item offers, in its order. Once it is assigned, its affair decides on it. */
export const actionsOf = ({ IsAssigned, OptionPerm }: Pick<WorkItem, 'IsAssigned' | 'OptionPerm'>) => [
  ...(Object.entries(IsAssigned ? ofAffair : ofPlan) as [WorkAction, WorkRight][])
    .filter(([, right]) => OptionPerm[right])
    .map(([action]) => action),
  '详情' as const,
]
