/*
 * Declares the routes of the approval pages in two groups, one below the approve path and one
 * below its my_application part. Each entry ties a path to a title, title bar buttons and a
 * component that is loaded only when its `view` is called. Several paths share one component and
 * differ by the props they pass.
 */
import { glyph, pages } from '@/platform/routes'

/**
 * One loader for the nine fixed forms. The `form` prop of each route is a key of `staticForms`, so
 * the two must be spelled alike, "creat_project" included.
 */
const staticForm = () => import('./StaticApplicationForm.vue')

/**
 * Keys are appended to the prefix of their group, so a nested page repeats the folder of its
 * parent in its key.
 */
export default [
  ...pages('/pages/index/approve/', '#2589EF', {
    safety_approve: {
      title: '审批',
      buttons: [glyph('question-circle')],
      view: () => import('./ApprovalHub.vue'),
    },
    'apply_process/apply_process': { title: '申请流程', view: () => import('./ApplicationKindList.vue') },
    'apply/add': { title: '申请', view: () => import('./NewApplication.vue') },
    'apply/edit': { title: '编辑申请', view: () => import('./ApplicationEditor.vue') },
    'apply/remark': { view: () => import('./ApplicationKindNote.vue') },
    'general_selectionprocess_page/general_selectionprocess_page': {
      title: '选择流程',
      buttons: ['确定'],
      // The picker comes from the shared pickers and not from this feature, though its path lies
      // among the approval pages.
      view: () => import('@/pickers/ProcessPicker.vue'),
    },
    'apply_for_business/apply_for_business': { title: '出差申请', view: staticForm, props: { form: 'business' } },
    'apply_for_contract/apply_for_contract': { title: '合同申请', view: staticForm, props: { form: 'contract' } },
    'apply_for_creat_project/apply_for_creat_project': {
      title: '立项申请',
      view: staticForm,
      props: { form: 'creat_project' },
    },
    'apply_for_general_application/apply_for_general_application': {
      title: '通用申请',
      view: staticForm,
      props: { form: 'general_application' },
    },
    'apply_for_leave/apply_for_leave': { title: '请假申请', view: staticForm, props: { form: 'leave' } },
    'apply_for_loan/apply_for_loan': { title: '借款申请', view: staticForm, props: { form: 'loan' } },
    'apply_for_pay/apply_for_pay': { title: '付款申请', view: staticForm, props: { form: 'pay' } },
    'apply_for_reimbursement/apply_for_reimbursement': {
      title: '报销申请',
      view: staticForm,
      props: { form: 'reimbursement' },
    },
    'apply_for_use_seal/apply_for_use_seal': { title: '用印申请', view: staticForm, props: { form: 'use_seal' } },
  }),
  ...pages('/pages/index/approve/my_application/', '#2589EF', {
    my_application: { title: '我的申请', refresh: true, view: () => import('./ApplicationList.vue') },
    'my_application_screen/my_application_screen': {
      title: '筛选',
      buttons: ['重置'],
      view: () => import('./ApplicationFilter.vue'),
    },
    'my_application_detail/my_application_detail': {
      title: '申请详情',
      buttons: [glyph('menu')],
      view: () => import('./ApplicationDetail.vue'),
    },
    'my_application_detail/approval_pass/approval_pass': {
      title: '同意',
      // Consent and refusal are the same component; `agrees` alone tells it which decision it
      // takes, so the two routes must keep opposite values.
      view: () => import('./ApprovalDecision.vue'),
      props: { agrees: true },
    },
    'my_application_detail/approval_denied/approval_denied': {
      title: '不同意',
      view: () => import('./ApprovalDecision.vue'),
      props: { agrees: false },
    },
  }),
]
