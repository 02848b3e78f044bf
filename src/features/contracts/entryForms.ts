/*
 * Builds the forms in which a contract and the entries around it are filled in. Each function
 * takes the direction and the entry so far and returns fields whose keys say where in the entry a
 * value belongs. Some labels and facts are computed from the entry at that moment, so they follow
 * a change only when the function is called again. The kinds and builders at the top are shared,
 * and approval adds a switch with lines that depend on it and changes the entry when it is
 * switched off.
 */
import { dateRange, names, type Field, type Kind } from '@/components/forms/fields'
import { pickPersons, type PersonReference } from '@/components/forms/pick'
import type { OpenOptions } from '@/platform/page'
import { wordsOf } from './direction'
import type { EntryKind } from './entryDetails'
import type { ContractType } from './samples'

interface EntryForm {
  title?: string
  fields: Field[]
  /** Stands below the attachments. */
  approval?: Field[]
  /** The first button, where it isn't "删除". */
  first?: string
}

/**
 * Loosely typed, so the compiler doesn't notice a field key that is misspelt.
 */
type Entry = Record<string, any>
type Form = (direction: string | undefined, entry: Entry) => EntryForm

/** Numbers name their unit in the label, but not where they ask for a value. */
const line = (label: string, key: Field['key'], kind: Field['kind'] = 'text', more?: Partial<Field>): Field => ({
  label,
  key,
  kind,
  placeholder: kind === 'amount' ? `请输入${label.replace(/\(.*/, '')}` : undefined,
  ...more,
})
const longText = (label: string, key: string, more?: Partial<Field>) =>
  line(label, key, 'text', { long: true, ...more })
const must = { required: true }
const gap = { heading: '' }

/** A line that only tells something. */
const fact = (label: string, text = '') => line(label, {}, { text: () => text, edit: () => undefined }, { fixed: true })

/** A line that leads to a page from which nothing comes back. */
const link = (path: string, options?: OpenOptions): Kind => ({
  // Shows no value, and the lines that use it have an empty key: nothing from the opened page is
  // kept in the entry.
  text: () => undefined,
  edit: (page) => page.open(path, options),
})

/**
 * Keeps the whole type and not just its name, because the contract form reads contractType from it
 * to tell 收 from 付.
 */
const contractType: Kind<ContractType> = {
  text: (type) => type.TypeName,
  edit: (page) => page.pick('/pages/APPS/FUN_Contract/add_contract/select_contract_type/select_contract_type'),
}

const changeTypes: Kind<{ title: string; value: string }[]> = {
  text: names(({ title }) => title),
  // The default covers a line that was never filled in, so the picker gets a list in either case.
  edit: (page, selects = []) =>
    page.pick('/pages/APPS/FUN_ChangeVisa/add_visa/select_change_type/select_change_type', {
      send: { params: { multiple: true, selects } },
    }),
}

/**
 * '追加 追减' becomes two options. The text is also the stored value, so a title can't contain a
 * space, and rewording one changes what is stored.
 */
const chips = (titles: string): Partial<Field> => ({
  options: titles.split(' ').map((title) => ({ title, value: title })),
  stays: true,
})

/**
 * Wraps the list in an object so that the mark for hiding travels with the persons.
 */
interface People {
  persons: PersonReference[]
  /** The line names them no more, but whoever chooses again finds them marked. */
  hidden?: boolean
}

const people: Kind<People> = {
  text: ({ persons, hidden }) => (hidden ? undefined : names<PersonReference>((one) => one.LocationName)(persons)),
  // Returns a new object without the hidden mark, so the names show again after a new choice.
  edit: async (page, value) => ({ persons: await pickPersons(page, value?.persons) }),
}

/**
 * What a form may set differently; approval has a default for each of these.
 */
interface Approval {
  title?: string
  approver?: Field['kind']
  /** What becomes of its lines when it is switched off. */
  off?: (entry: Entry) => void
}

/**
 * Removes the keys altogether, so the lines start unfilled when approval is switched on again.
 */
const forgetAll = (entry: Entry) => ['Process', 'Approvers', 'CopyTos'].forEach((key) => delete entry[key])
/**
 * Expects both values in the shape of People, so it suits forms that keep the default kind of
 * approver. Either may be missing if nobody was chosen.
 */
const hidePeople = ({ Approvers, CopyTos }: Entry) => {
  for (const people of [Approvers, CopyTos]) if (people) people.hidden = true
}

/** Whether the entry has to be approved, and by whom. */
function approval(entry: Entry, { title = '审批', approver = people, off = forgetAll }: Approval = {}): Field[] {
  const lines = [
    line('流程', 'Process', 'process', must),
    line('审批人', 'Approvers', approver, must),
    line('转抄人', 'CopyTos', people),
  ]
  // The switch runs off only when it goes to false. Whether the other lines are shown is a
  // function, so it reads NeedApproval when asked and not when the list is built.
  return [
    line(title, 'NeedApproval', 'switch', { ...gap, changed: (on) => on || off(entry) }),
    ...lines.map((field) => ({ ...field, shown: () => !!entry.NeedApproval })),
  ]
}

/**
 * The role becomes the first part of the keys: PartyA gives PartyA.Name, PartyA.Manager and
 * PartyA.Phone.
 */
const party = (name: string, role: 'PartyA' | 'PartyB') => [
  line(`${name}单位名称`, `${role}.Name`, 'text', { ...must, ...gap }),
  line(`${name}负责人`, `${role}.Manager`, 'text', must),
  line('联系方式', `${role}.Phone`, 'typed', { ...must, keyboard: 'tel' }),
]

/** What each form asks for. */
export const entryForms: Record<EntryKind | 'contract' | 'finalAccount', Form> = {
  // The line 收/付 stays empty until a type is chosen, then shows 付 for a type whose contractType is
  // 'pay' and 收 otherwise. The count of persons is 0 while none are set.
  contract: (_, entry) => ({
    fields: [
      line('合同名称', 'Name', 'text', { ...must, title: '合同名字' }),
      line('合同简称', 'SimpleName', 'text', must),
      line('合同编号', 'No'),
      line('合同类型', 'Type', contractType, { ...must, placeholder: '请输入合同类型' }),
      fact('收/付', entry.Type && wordsOf(entry.Type.contractType)('收')),
      line('所属项目', 'Project', 'project'),
      line('所属部门', 'Department', 'department'),
      ...party('甲方', 'PartyA'),
      ...party('乙方', 'PartyB'),
      line('签订日期', 'Date', 'date', gap),
      line('签订总额(元)', 'Money', 'amount'),
      line(`对谁可见(${entry.Persons?.length ?? 0}/20)`, 'Persons', 'persons', { placeholder: '请选择对谁可见' }),
      longText('合同内容描述', 'Content', { ...must, heading: '提示：如不选择，默认有相应权限的用户可见。' }),
    ],
    approval: approval(entry, {
      title: '审批1',
      // Between the two shared ways: the process is forgotten, but the people are only hidden and
      // are still marked when the user chooses again.
      off(entry) {
        delete entry.Process
        hidePeople(entry)
      },
    }),
  }),

  plan(direction) {
    // Without a direction the labels read as for outgoing money, 付款计划名称 for example, while the
    // title stays undefined.
    const say = wordsOf(direction || 'pay')
    return {
      title: direction && say('新增收款计划'),
      first: '确定',
      fields: [
        line('项目', 'Project', 'project'),
        line(say('收款计划名称'), 'Name', 'text', must),
        line(say('计划收款金额(元)'), 'Money', 'amount', must),
        line(say('计划收款日期'), 'Date', 'date', must),
        longText(say('收款计划详情'), 'Content'),
        line('通知人', 'Persons', 'persons'),
        longText('备注', 'Remark', gap),
      ],
    }
  },

  payment(direction, entry) {
    const say = wordsOf(direction)
    // The direction also moves a requirement: a receipt needs a name, a payment needs an invoice.
    const pays = direction === 'pay'
    const invoices = link('/pages/common/invoice_list/invoice_list', { query: { pageType: direction } })
    return {
      title: direction && say('添加合同收款'),
      fields: [
        line('项目', 'Project', 'project'),
        line(say('收款名称'), 'Name', 'text', { required: !pays }),
        line('关联发票', {}, invoices, { required: pays, placeholder: `请${pays ? '选择' : '输入'}关联发票` }),
        line(say('收款金额(元)'), 'Money', 'amount', must),
        line(say('收款日期'), 'Date', 'date'),
        line(say('收款部门'), 'Department', 'department'),
        line(say('收款人'), 'Payee', 'text', must),
        line('联系人', 'Contact'),
        line('联系电话', 'Phone', 'typed', { keyboard: 'tel' }),
        line('通知人', 'Persons', 'persons', { placeholder: '请输入通知人' }),
        longText('备注', 'Remark', gap),
      ],
      approval: approval(entry),
    }
  },

  // Depends on neither direction nor entry. The difference and the rate are plain facts with an
  // empty text; nothing is computed from the amounts entered.
  finalAccount: () => ({
    fields: [
      fact('合同金额(元)', '2020,000.00'),
      line('送审金额(元)', 'SendMoney', 'amount', gap),
      line('定审金额(元)', 'ApprovalMoney', 'amount'),
      fact('差额(元)'),
      fact('核增核减率(%)'),
      longText('备注', 'Remark'),
    ],
  }),

  invoice(direction, entry) {
    // The direction is compared with 'buy' here, not with 'pay'. Without one, title and
    // counterparty are left out, but the nature still reads 销项税. Approvers are of the kind
    // 'person' and not People, which fits the default of approval, since that deletes the key
    // whatever it holds.
    const buys = direction === 'buy'
    const tax = buys ? '进项' : '销项'
    return {
      title: direction && `添加${tax}发票`,
      fields: [
        line('发票类型', 'Type', 'chips', chips('增值税专用 增值税普通 营业税发票 其他 增值税电子普通')),
        line('项目', 'Project', 'project'),
        line('合同', {}, link('/pages/common/common_documentation/uploading/uploading')),
        line('开票日期', 'Date', 'date'),
        fact('开票性质', `${tax}税`),
        ...(direction ? [line(buys ? '购买方' : '销售方', 'CompanyName')] : []),
        line('发票号', 'No'),
        line('价税合计(元)', 'Money', 'amount'),
        line('税率(%)', 'TaxRate', 'amount'),
        line('税额(元)', 'Tax', 'amount'),
        line('金额(元)', 'NetMoney', 'amount'),
        longText('备注', 'Remark', gap),
      ],
      approval: approval(entry, { approver: 'person' }),
    }
  },

  // The placeholders come from the labels: 工期开始日期 gives 请选择开始日期. Switching approval off hides the
  // people here and leaves the process in the entry, unlike in the contract form.
  change: (_, entry) => ({
    fields: [
      line('变更类型', 'Nature', 'chips', chips('追加 追减')),
      fact('合同'),
      line('变更名称', 'Name'),
      line('变更编号', 'No'),
      line('变更日期', 'Date', 'date'),
      line('变更类型', 'Types', changeTypes),
      longText('变更内容', 'Content'),
      line('变更金额(元)', 'Money', 'amount', { placeholder: '请输入金额' }),
      ...dateRange('', ['工期开始日期', '工期结束日期'], 'both').map((field) => ({
        ...field,
        placeholder: field.label.replace('工期', '请选择'),
      })),
      line('变更发起部门', 'Department', 'department', { placeholder: '请选择部门' }),
      longText('备注', 'Remark'),
    ],
    approval: approval(entry, { off: hidePeople }),
  }),
}
