/*
 * Turns a fixed list of seeds into the approval processes of one group and serves them through one
 * endpoint. Each seed is spread over the kinds of application it covers, and its roles become
 * persons of the group asked for. The template list supplies the id that ties a process to its
 * kind, so both lists have to spell the kinds alike.
 */
import type { ProcessRow } from '@/pickers/records'
import { endpoints } from '../lib/api'
import { holder, reference } from '../lib/persons'
import { idOf, table } from '../lib/store'
import { templateConfigs } from './templates'

/** The fourth one has left the company, and nobody has changed the process since. */
type Role = Parameters<typeof holder>[1] | 'left'

interface StoredProcess extends Omit<ProcessRow, 'TemplateId'> {
  /** All approvers decide at the same time. */
  together?: boolean
}

const remark = '发起后不可更换审批人，各级审批人须在两个工作日内处理。'

const seeds: {
  kinds?: string[]
  name: string
  roles: Role[]
  Remark?: string
  IsUse?: boolean
  together?: boolean
}[] = [
  { kinds: ['请假申请', '加班申请', '外出申请'], name: '部门审批', roles: ['manager'] },
  { kinds: ['报销申请', '付款申请', '采购申请'], name: '费用两级审批', roles: ['manager', 'admin'], Remark: remark },
  { kinds: ['用印申请'], name: '用印审批', roles: ['admin'] },
  {
    kinds: ['用印申请', '采购申请'],
    name: '多部门会审',
    roles: ['checker', 'manager', 'admin'],
    Remark: '三个部门同时审批，全部同意后通过。',
    together: true,
  },
  { kinds: ['物品领用申请'], name: '库房审批', roles: ['manager', 'left'] },
  { kinds: ['用印申请'], name: '用印审批（旧）', roles: ['manager'], IsUse: false },
  { name: '合同会签', roles: ['checker', 'manager', 'admin'], Remark: remark },
  { name: '开票审批', roles: ['manager'] },
  { name: '现场签证与工程变更三级会审（含安全环保部前置审查）', roles: ['checker', 'manager', 'admin'] },
  { name: '待定流程', roles: [] },
]

export const processes = table('TemplateId', (group): StoredProcess[] => {
  // The role 'left' bypasses `holder` and gets an id of its own. When goOn in course.ts finds no
  // such person in the group, the administrator becomes the Agent of that step.
  const named = (role: Role) => ({
    ...(role === 'left' ? { PersonnelId: idOf('left', 1), LocationName: '孙德明' } : reference(holder(group, role))),
    GroupId: group.GroupId,
  })
  // One row comes out per kind: '费用两级审批' yields three. A seed without kinds still yields one,
  // since the default holds a single undefined; that matches no template, so its TemplateConfigId
  // is null. A misspelt kind would end as null in the same way.
  return seeds.flatMap(({ kinds = [undefined], name, roles, Remark = '', IsUse = true, together }) =>
    kinds.map((kind) => ({
      TemplateName: name,
      TemplateConfigId: templateConfigs.find(({ TemplateName }) => TemplateName === kind)?.TemplateConfigId ?? null,
      IsUse,
      Approvers: roles.map(named),
      Remark,
      CreatePerson: named('admin'),
      CreateDate: '2024-03-05 09:20',
      together,
    })),
  )
})

export default endpoints('/uni/Affair/AffApply/', {
  GetTemplates: ({ group }) => processes(group).all,
})
