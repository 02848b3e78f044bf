/*
 * Holds sample records as constants, next to the types that describe them. Common values sit in
 * base objects such as `contract`, `received` and `invoice`, which are spread into more special
 * ones; fields written after a spread win over it. Contracts and turnovers are told apart by
 * `Direction`, invoices by `InvoiceKind`. Money is text ready for display, so it has to be parsed
 * before anything can be added up.
 */
import type { Direction } from './direction'

/* Stands for the contracts, invoices and change visas of the group, which no server keeps yet. */

export interface ContractType {
  TypeName: string
  contractType: Direction
}

/**
 * Splits at single spaces, so a name can't contain one, and two spaces in a row would give a type
 * with an empty name. `typesOf('get', '总包合同 保证金')` gives two entries, both with `contractType:
 * 'get'`.
 */
const typesOf = (contractType: Direction, names: string) =>
  names.split(' ').map((TypeName): ContractType => ({ TypeName, contractType }))

/**
 * Keyed by the Chinese name of the direction, not by `get` and `pay`; each entry still carries its
 * direction in `contractType`.
 */
export const contractTypes = {
  收款合同: typesOf('get', '总包合同 保证金 甲方合同 承包合同 劳务承包合同 其他收款合同'),
  付款合同: typesOf(
    'pay',
    '分包合同 劳务分包 采购合同 设备租赁合同 人员工资 社保 机械 分公司承包 口头约定 其他付款合同',
  ),
}

type Side = 'Get' | 'Pay'

/** A plan to collect or to pay. Only the fields of its contract's side are there. */
export type Plan = { ProjectName: string } & {
  /**
   * Two sides times five endings make ten optional keys, from `GetPlanName` to `PayPlanNote`. As
   * they are all optional, the compiler accepts a plan that mixes both sides or lacks them.
   */
  [Name in `${Side}Plan${'Name' | 'Money' | 'Total' | 'Date' | 'Note'}`]?: string
}

/** Money that was collected or paid. */
export interface Payment {
  ProjectName: string
  ContractFrom: string
  ApproveId: string
  DoerName: string
  DoMoney: string
  DoDate: string
  DepartmentName: string
}

/** A contract on which money comes in or goes out; the fields of the other side are not there. */
export interface Contract extends Partial<Record<SideField | AccountField, string>> {
  /**
   * Tells which side's fields to read. Those fields are merely optional, so checking this value
   * doesn't narrow them and they may still be undefined for the compiler.
   */
  ContractShowType: Direction
  ContractListId: string
  ContractNoId: string
  ContractType: string
  ContractSimpleName: string
  ContractProject: string
  /** The other party. */
  ContractPartyName: string
  ContractDepartment: string
  ContractSignedDate: string
  ContractInputer: string
  ContractInputDate: string
  ContractSignedTotalMoney: string
  ContractTotalMoney: string
  ContractChangeTotal: string
  /** Still to come in or to be paid. */
  ContractNotTotal: string
  ContractPlanList: Plan[]
  ContractDoList: Payment[]
}

/**
 * Comes to six names: `ContractSaleTotal` and `ContractInputTotal`, then `ContractGetTotal` and
 * `ContractPayTotal`, each also with `Per` at its end.
 */
type SideField = `Contract${'SaleTotal' | 'InputTotal' | `${Side}Total${'' | 'Per'}`}`
/** Without an approved amount there is no final account yet. */
type AccountField = `Contract${'SendMoney' | 'ApprovalMoney' | 'Difference' | 'AddSubtract' | 'Note'}`

/** Stands where nothing has been added up. */
export const zero = '0,000,000,000.00'

/**
 * Used for the totals, plans, payments and final accounts alike, so the sums of a contract don't
 * follow from one another: the signed total equals what is still open.
 */
const amount = '1,286,500.00'
const day = '2020-12-12'
const project = '滨江路厂区扩建工程'

/**
 * A spread copies only the top level. Contracts that bring no lists of their own therefore share
 * these two empty arrays, and pushing into one would show up in the others.
 */
const contract = {
  ContractProject: project,
  ContractSignedDate: day,
  ContractDepartment: '工程部',
  ContractInputer: '李海燕',
  ContractInputDate: day,
  ContractSignedTotalMoney: amount,
  ContractTotalMoney: amount,
  ContractChangeTotal: amount,
  ContractNotTotal: amount,
  ContractPlanList: [],
  ContractDoList: [],
}

/**
 * Without `as const` the direction would widen to `string` in this untyped object, and the entries
 * spread from it would no longer fit `Contract`.
 */
const receivable = {
  ...contract,
  ContractShowType: 'get' as const,
  ContractSaleTotal: amount,
  ContractGetTotal: amount,
  ContractGetTotalPer: '10',
}

/**
 * Brings a `ContractListId`, which `receivable` leaves to its entries. Both payable contracts thus
 * have the id 20201206, and it is `ContractNoId` that differs between them.
 */
const payable = {
  ...contract,
  ContractShowType: 'pay' as const,
  ContractListId: '20201206',
  ContractInputTotal: amount,
  ContractPayTotal: amount,
  ContractPayTotalPer: '10',
}

const payment: Payment = {
  ProjectName: project,
  ContractFrom: '来自审批',
  ApproveId: '20201218',
  DoerName: '陆志强',
  DoMoney: amount,
  DoDate: day,
  DepartmentName: '财务部',
}

/**
 * Spread only into the first contract of each direction; the second one lacks these fields and so
 * stands for a contract without a final account.
 */
const finalAccount = {
  ContractSendMoney: amount,
  ContractApprovalMoney: amount,
  ContractDifference: amount,
  ContractAddSubtract: amount,
  ContractNote: '按现场签证核定，双方已盖章确认。',
}

const planNote =
  '第一期款项：主体结构验收合格，监理单位出具证明，并收到等额的增值税专用发票之后，三十日内以银行转账结清。'

/**
 * In each direction the first contract has a plan, a payment and a final account, while the second
 * keeps the empty lists, so both the filled and the empty state occur.
 */
export const contracts: Record<Direction, Contract[]> = {
  get: [
    {
      ...receivable,
      ContractListId: '20201201',
      ContractNoId: '20201212001',
      ContractType: '总包合同',
      ContractSimpleName: '扩建工程总包',
      ContractPartyName: '泰兴滨江新材料有限公司',
      ContractPlanList: [
        {
          ProjectName: project,
          GetPlanName: '第一期工程款',
          GetPlanMoney: amount,
          GetPlanTotal: amount,
          GetPlanDate: day,
          GetPlanNote: planNote,
        },
      ],
      ContractDoList: [payment],
      ...finalAccount,
    },
    {
      ...receivable,
      ContractListId: '20201202',
      ContractNoId: '20201212002',
      ContractType: '劳务承包合同',
      ContractSimpleName: '管廊安装劳务',
      ContractPartyName: '江苏长江管道工程有限公司',
    },
  ],
  pay: [
    {
      ...payable,
      ContractNoId: '20201212003',
      ContractType: '采购合同',
      ContractSimpleName: '反应釜采购',
      ContractPartyName: '无锡太湖化工设备有限公司',
      ContractPlanList: [
        {
          ProjectName: project,
          PayPlanName: '设备预付款',
          PayPlanMoney: amount,
          PayPlanTotal: amount,
          PayPlanDate: day,
          PayPlanNote: planNote,
        },
      ],
      ContractDoList: [payment],
      ...finalAccount,
    },
    {
      ...payable,
      ContractNoId: '20201212004',
      ContractType: '设备租赁合同',
      ContractSimpleName: '塔吊租赁',
      ContractPartyName: '泰州宏达机械租赁有限公司',
    },
  ],
}

/**
 * The cast widens the direction on purpose: `Turnover` is taken from this object, and with a
 * literal `'get'` the type would refuse `paid`.
 */
const received = {
  contractType: 'get' as Direction,
  contractMoneyName: '收款名字',
  contractName: '收款合同名字',
  contractProject: '收款项目的名字',
  contractDate: day,
  contractMoney: zero,
  contractPlan: zero,
  contractDo: zero,
}
/**
 * Replaces the direction and the three names, and keeps the date and the amounts of `received`.
 */
const paid: Turnover = {
  ...received,
  contractType: 'pay',
  contractMoneyName: '付款名字',
  contractName: '付款合同名字',
  contractProject: '付款项目的名字',
}

export type Turnover = typeof received

/** What came in and what was paid. */
export const turnovers: Turnover[] = [received, paid, received, received, paid, paid]

const remark =
  '本发票对应滨江路厂区扩建工程第一期款项，随货同行单与验收单已交财务部存档，如有疑问请在收到发票之日起十五日内联系开票人。'

type TicketType = 'specialTicket' | 'generalTicket'

/**
 * The first four parameters are all strings, so the compiler doesn't notice when two are swapped.
 * `invoiceMoney` already includes its currency sign; the date and the remark are the same for each
 * invoice.
 */
const linkedInvoice = (
  invoiceID: string,
  invoiceCompanyName: string,
  invoiceMoney: string,
  invoiceDrawer: string,
  ticketType: TicketType,
) => ({
  invoiceID,
  invoiceCompanyName,
  invoiceMoney,
  invoiceDrawer,
  ticketType,
  invoiceDate: day,
  NoteDetail: remark,
})

/** The invoices that belong to a payment. */
export const linkedInvoices = [
  linkedInvoice('0071826', '泰兴滨江新材料有限公司', '¥2000.00', '陆志强', 'specialTicket'),
  linkedInvoice('0071827', '江苏长江管道工程有限公司', '¥5000.00', '董欣然', 'generalTicket'),
  linkedInvoice('158204', '无锡太湖化工设备有限公司', '¥2000.00', '陆志强', 'specialTicket'),
  linkedInvoice('158311', '泰州宏达机械租赁有限公司', '¥5000.00', '李海燕', 'specialTicket'),
  linkedInvoice('0090415', '泰兴滨江新材料有限公司', '¥2000.00', '董欣然', 'generalTicket'),
]

export type InvoiceKind = 'inputInvoice' | 'outputInvoice'

export interface Invoice {
  /**
   * Decides which of the two optional companies is filled: `purchaser` for `inputInvoice`,
   * `seller` for `outputInvoice`. The type itself doesn't enforce the pairing.
   */
  invoice: InvoiceKind
  /** The type and the kind as one text. */
  invoidType: string
  contractName: string
  contractNumber: string
  /** Of input invoices. */
  purchaser?: string
  /** Of output invoices. */
  seller?: string
  invoicingDate: string
  taxPrice: string
  invoiceStatus: string
  /**
   * Left out rather than set to false where it doesn't apply, so test it for truth and don't
   * compare it with `false`.
   */
  isDeduction?: boolean
}

const company = '泰文诺化工有限公司'
const invoice = {
  contractName: '扩建工程总包',
  contractNumber: '032002000104',
  invoicingDate: day,
  taxPrice: '12,500,328.98',
}
/**
 * Spread into three invoices, with the statuses 0, 1 and 2 one after the other, as is `output`.
 * That way each status occurs once for each kind.
 */
const input = { ...invoice, invoice: 'inputInvoice' as const, purchaser: company }
const output = { ...invoice, invoice: 'outputInvoice' as const, seller: company }
const note = '（税务局代开）'

/** The first one has more in every field than there is room for. */
export const invoices: Invoice[] = [
  {
    ...input,
    invoidType: `增值税专用发票：进项发票${note}`,
    contractNumber: '0320020001040320020001040320020001040320',
    purchaser: company.repeat(3),
    invoicingDate: `由税务机关代开并于当日寄出 ${day}`,
    taxPrice: `${'125,'.repeat(11)}328.98`,
    invoiceStatus: '0',
    isDeduction: true,
  },
  { ...input, invoidType: `增值税专用发票：进项发票${note}`, invoiceStatus: '1' },
  { ...input, invoidType: '增值税普通发票：进项发票', invoiceStatus: '2', isDeduction: true },
  { ...output, invoidType: `增值税普通发票：销项发票${note}`, invoiceStatus: '0' },
  { ...output, invoidType: '增值税专用发票：销项发票', invoiceStatus: '1' },
  { ...output, invoidType: '增值税专用发票：销项发票', invoiceStatus: '2' },
]

/** Changes to contracts, which add to them or take away. */
export const changeVisas = [1, 2, 3].map((number) => ({
  visaName: `变更名称${number}`,
  visaStatus: '已取消',
  contractName: `合同名称${number}`,
  changeNumber: '2020121200001',
  changeInfo: `变更内容${number}`,
  changeDate: day,
  changeMoney: zero,
}))
