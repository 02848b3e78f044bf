/*
 * Builds the routes of contracts, invoices and change visas as one flat array, into which the
 * results of five `pages` calls are spread. A call gets the start of an address, a colour, and a
 * map from the rest of the address to a title, a view and, where needed, buttons and props. Views
 * are given as functions around `import()`, so loading one waits until its function is called.
 * Several addresses share a view, which then learns from its props which case it serves.
 */
import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/APPS/FUN_Contract/', '#2589EF', {
    contract: { title: '合同管理', view: () => import('./ContractHub.vue') },
    'add_contract/add_contract': {
      title: '新建合同',
      // Six addresses in this list lead to the same form. Only `kind` tells it what is being
      // added: contract, plan, payment, finalAccount, invoice or change.
      view: () => import('./EntryForm.vue'),
      props: { kind: 'contract' },
    },
    'add_contract/select_contract_type/select_contract_type': {
      title: '选择合同类型',
      buttons: ['确定'],
      view: () => import('./ContractTypePicker.vue'),
    },
    'contract_list/contract_list': { title: '合同列表', view: () => import('./ContractList.vue') },
    'contract_statistics/contract_statistics': { title: '合同统计', view: () => import('./ContractStatistics.vue') },
    'contract_statistics/getpay_statistics/getpay_statistics': {
      title: '收付统计',
      view: () => import('./ReceiptPaymentList.vue'),
    },
    'contract_statistics/get_contract/get_contract': {
      title: '收款合同',
      // Both directions use this view. The values `get` and `pay` are also the keys of `contracts`
      // in samples.ts, so they have to stay the same in both places.
      view: () => import('./ContractSums.vue'),
      props: { direction: 'get' },
    },
    'contract_statistics/pay_contract/pay_contract': {
      title: '付款合同',
      view: () => import('./ContractSums.vue'),
      props: { direction: 'pay' },
    },
  }),
  ...pages('/pages/APPS/FUN_Contract/contract_list/contract_detail/', '#2589EF', {
    contract_detail: { title: '合同', buttons: [glyph('menu')], view: () => import('./ContractDetail.vue') },
    'add_NewGetPayPlan/add_NewGetPayPlan': {
      title: '新增收、付计划',
      view: () => import('./EntryForm.vue'),
      props: { kind: 'plan' },
    },
    'contract_GetPayPlan_detail/contract_GetPayPlan_detail': {
      title: '收/付款计划详情',
      buttons: [glyph('menu')],
      // Plan, payment, invoice and change share this detail view. A contract has a view of its
      // own, and a finalAccount has only an address for adding one.
      view: () => import('./EntryDetail.vue'),
      props: { kind: 'plan' },
    },
    'add_contract_CollectPay/add_contract_CollectPay': {
      title: '添加合同收/付款',
      view: () => import('./EntryForm.vue'),
      props: { kind: 'payment' },
    },
    'contract_CollectPay_detail/contract_CollectPay_detail': {
      title: '合同收/付款详情',
      buttons: [glyph('menu')],
      view: () => import('./EntryDetail.vue'),
      props: { kind: 'payment' },
    },
    'add_finalAccounts/add_finalAccounts': {
      title: '新增合同决算',
      view: () => import('./EntryForm.vue'),
      props: { kind: 'finalAccount' },
    },
  }),
  ...pages('/pages/APPS/FUN_Invoice/', '#2589EF', {
    invoice: { title: '发票', view: () => import('./InvoiceList.vue') },
    'add_invoice/add_invoice': { title: '添加发票', view: () => import('./EntryForm.vue'), props: { kind: 'invoice' } },
    'invoice_detail/invoice_detail': {
      title: '发票详情',
      buttons: [glyph('menu')],
      view: () => import('./EntryDetail.vue'),
      props: { kind: 'invoice' },
    },
  }),
  ...pages('/pages/common/invoice_list/', '#2589EF', {
    invoice_list: { title: '发票', view: () => import('./LinkedInvoices.vue') },
  }),
  ...pages('/pages/APPS/FUN_ChangeVisa/', '#2589EF', {
    ChangeVisa: { title: '变更签证', view: () => import('./ChangeVisaList.vue') },
    'add_visa/add_visa': { title: '添加变更签证', view: () => import('./EntryForm.vue'), props: { kind: 'change' } },
    'add_visa/select_change_type/select_change_type': {
      title: '选择变更类型',
      buttons: ['确定'],
      view: () => import('@/pickers/OptionPicker.vue'),
      props: { of: 'changeTypes' },
    },
    'change_detail/change_detail': {
      title: '变更详情',
      buttons: ['作废'],
      view: () => import('./EntryDetail.vue'),
      props: { kind: 'change' },
    },
  }),
]
