/**
 * A line that only looks like one of a form: its label, with a star where the form would need it, what it asks for, and
 * whether it seems to lead somewhere.
 */
type Line = [label: string, text?: string, leads?: boolean]

export interface StaticForm {
  sections: Line[][]
  /** Where the user can type: the title and what to type. */
  texts: [title: string, placeholder: string][]
  hint?: string
}

const project: Line = ['项目', '请选择项目', true]
const period: Line[] = [
  ['开始日期*', '请选择开始日期', true],
  ['结束日期*', '请选择结束日期', true],
  ['时长（小时）*', '请输入时长'],
]

/** By the name of their page. */
export const staticForms = {
  business: {
    sections: [[['出差地点*', '请输入出差地点'], ...period]],
    texts: [['出差事由*', '请输入出差事由']],
  },
  contract: {
    sections: [
      [
        ['合同名称*', '请输入合同名称', true],
        ['合同简称*', '请输入合同简称'],
        ['合同编号', '请输入合同编号'],
        ['合同类型*', '请选择合同类型', true],
        ['收/付'],
        ['所属项目', '请选择所属项目', true],
      ],
      [
        ['甲方单位名称*', '请输入甲方单位名称'],
        ['甲方负责人*', '请输入甲方负责人'],
        ['联系方式*', '请输入联系方式'],
      ],
      [
        ['乙方单位名称*', '请输入乙方单位名称'],
        ['乙方负责人*', '请输入乙方负责人'],
        ['联系方式*', '请输入联系方式'],
      ],
      [
        ['签订日期', '请输入签订日期'],
        ['签订总额(元)', '请输入签订总额'],
        ['对谁可见(0/20)', '请选择', true],
      ],
    ],
    hint: '提示：如不选择，默认有相应权限的用户可见。',
    texts: [['合同内容描述*', '请输入合同内容描述']],
  },
  creat_project: {
    sections: [
      [
        ['项目名称*', '请输入项目名称'],
        ['项目负责人*', '请输入项目建设方负责人'],
        ['项目金额*', '请输入项目金额'],
      ],
    ],
    texts: [
      ['计划进度*', '请输入该项目计划进度'],
      ['项目概述', '请输入项目概述'],
    ],
  },
  general_application: { sections: [], texts: [['申请内容*', '请输入申请内容']] },
  leave: {
    sections: [[['请假类型*', '请选择请假类型', true], ...period]],
    texts: [['请假事由*', '请输入请假事由']],
  },
  loan: {
    sections: [[project, ['借款类型*', '请输入借款类型'], ['金额*', '请输入金额']]],
    texts: [['借款说明*', '请输入借款说明']],
  },
  pay: {
    sections: [
      [
        project,
        ['合同/订单号*', '请输入合同/订单号'],
        ['付款金额*', '请输入付款金额'],
        ['付款日期*', '请输入付款日期'],
        ['收款单位*', '请输入收款单位'],
        ['收款银行*', '请输入收款银行'],
        ['收款账号*', '请输入收款账号'],
      ],
    ],
    texts: [['付款说明*', '请输入付款说明']],
  },
  reimbursement: {
    sections: [[project, ['报销金额*', '请输入报销金额'], ['报销类别*', '请输入报销类别']]],
    texts: [['报销说明*', '请输入报销说明']],
  },
  use_seal: {
    sections: [
      [
        ['用印文件名称*', '请输入文件名称'],
        ['份数*', '请输入份数'],
        ['文件类型*', '请输入文件类型'],
        ['加盖公章类型*', '请选择加盖公章类型', true],
      ],
    ],
    texts: [['备注', '请输入备注']],
  },
} satisfies Record<string, StaticForm>
