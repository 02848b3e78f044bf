import type { ProcessRow } from '@/pickers/records'
import { endpoints } from '../lib/api'
import { holder, reference } from '../lib/persons'
import { table } from '../lib/store'
import { templateConfigs } from './templates'

type Role = Parameters<typeof holder>[1]

const remark = '发起后不可更换审批人，各级审批人须在两个工作日内处理。'

const seeds: { kinds?: string[]; name: string; roles: Role[]; Remark?: string; IsUse?: boolean }[] = [
  { kinds: ['请假申请', '加班申请', '外出申请'], name: '部门审批', roles: ['manager'] },
  { kinds: ['报销申请', '付款申请', '采购申请'], name: '费用两级审批', roles: ['manager', 'admin'], Remark: remark },
  { kinds: ['用印申请'], name: '用印审批', roles: ['admin'] },
  { kinds: ['用印申请'], name: '用印审批（旧）', roles: ['manager'], IsUse: false },
  { name: '合同会签', roles: ['checker', 'manager', 'admin'], Remark: remark },
  { name: '开票审批', roles: ['manager'] },
  { name: '现场签证与工程变更三级会审（含安全环保部前置审查）', roles: ['checker', 'manager', 'admin'] },
  { name: '待定流程', roles: [] },
]

const processes = table('TemplateId', (group): Omit<ProcessRow, 'TemplateId'>[] => {
  const named = (role: Role) => ({ ...reference(holder(group, role)), GroupId: group.GroupId })
  return seeds.flatMap(({ kinds = [undefined], name, roles, Remark = '', IsUse = true }) =>
    kinds.map((kind) => ({
      TemplateName: name,
      TemplateConfigId: templateConfigs.find(({ TemplateName }) => TemplateName === kind)?.TemplateConfigId ?? null,
      IsUse,
      Approvers: roles.map(named),
      Remark,
      CreatePerson: named('admin'),
      CreateDate: '2024-03-05 09:20',
    })),
  )
})

export default endpoints('/uni/Affair/AffApply/', {
  GetTemplates: ({ group }) => processes(group).all,
})
