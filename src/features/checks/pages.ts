/*
 * Registers the views for plans, reports, rectifications, statistics and awards under the paths by
 * which they are opened. Each call of pages takes a path prefix, a colour and entries keyed by the
 * rest of the path. Views are given as import functions, so evaluating this module loads none of
 * them. The environmental list is built first, because the export both contains it and hands it to
 * twins with a second prefix.
 */
import { glyph, pages, twins } from '@/platform/routes'

/**
 * An entry added here also goes to twins, so its view has to cope with both path prefixes.
 */
const environmental = [
  ...pages('/pages/APPS/safetyCheck/', '#1C76F5', {
    safetyCheck: { title: '环境检查', watermark: true, view: () => import('./CheckHub.vue') },
    'check/check': { title: '检查报告', watermark: true, view: () => import('./CheckReportList.vue') },
    'check/safetyCheckReport/safetyCheckReport': {
      title: '检查报告',
      buttons: [glyph('menu')],
      watermark: true,
      view: () => import('./CheckReportDetail.vue'),
    },
    'addNewCheckReport/addNewCheckReport': {
      title: '编辑检查报告',
      watermark: true,
      view: () => import('./CheckReportEditor.vue'),
    },
    'checkPlan/checkPlan': { title: '检查计划', view: () => import('./CheckPlanList.vue') },
    'checkPlan/checkPlanDetail/checkPlanDetail': { title: '计划详情', view: () => import('./CheckPlanDetail.vue') },
    'checkPlan/edit_check_plan/edit_check_plan': { title: '编辑检查计划', view: () => import('./CheckPlanEditor.vue') },
    'safetyRectify/safetyRectify': { title: '检查整改', watermark: true, view: () => import('./ResultList.vue') },
    'safetyRectify/safetyRectifyDetail/safetyRectifyDetail': {
      title: '检查整改',
      watermark: true,
      view: () => import('./ResultDetail.vue'),
    },
    'safetyRectify/safetyRectifyDetail/RectifyReport/RectifyReport': {
      title: '整改报告',
      watermark: true,
      // The same view serves rectifying and rechecking; the recheck prop is what tells the two
      // paths apart.
      view: () => import('./ResultStep.vue'),
      props: { recheck: false },
    },
    'safetyRectify/safetyRectifyDetail/RecheckReport/RecheckReport': {
      title: '复检报告',
      watermark: true,
      view: () => import('./ResultStep.vue'),
      props: { recheck: true },
    },
    'checkStatistical/checkStatistical': {
      title: '检查统计',
      buttons: ['筛选'],
      watermark: true,
      view: () => import('./CheckStatistics.vue'),
    },
    'explains/explains': { title: '检查模板说明', view: () => import('./CheckTemplateTree.vue') },
    'assessAward/assessAward': { title: '奖惩', watermark: true, view: () => import('./AwardList.vue') },
  }),
  ...pages('/pages/APPS/safetyCheck/assessAward/', '#2589EF', {
    'addAward/addAward': { title: '编辑奖惩', watermark: true, view: () => import('./AwardEditor.vue') },
    'addAward/selectPenaltyreason/selectPenaltyreason': {
      title: '选择检查事由',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./AwardReasonPicker.vue'),
    },
    'awardPenaltydetail/awardPenaltydetail': {
      title: '奖惩详情',
      buttons: [glyph('menu')],
      watermark: true,
      view: () => import('./AwardDetail.vue'),
    },
    'awardPenaltydetail/addPenalty/addPenalty': {
      title: '追加罚款',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./AddedFineForm.vue'),
    },
  }),
  ...pages('/pages/APPS/safetyCheck/SafetyCheck_common/', '#1C76F5', {
    'selectPlan/selectPlan': {
      title: '选择计划',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./CheckPlanPicker.vue'),
    },
    'selectPlanNature/selectPlanNature': {
      title: '选择检查性质',
      buttons: ['确定'],
      watermark: true,
      // The nature field in head.ts appends this path to its edition's prefix, so renaming the key
      // here breaks that field unless both change. It sends the chosen ids as selects and takes an
      // empty answer as no change.
      view: () => import('./CheckNaturePicker.vue'),
    },
    'SelectCheckItem/SelectCheckItem': {
      title: '选择检查项',
      watermark: true,
      view: () => import('./CheckItemPicker.vue'),
    },
    'safetyCheckScreen/safetyCheckScreen': {
      title: '筛选',
      buttons: ['重置'],
      watermark: true,
      // Opened here without byNature, whereas the sx entry at the end sets it to true for the same
      // view.
      view: () => import('./CheckFilter.vue'),
    },
    'check_explain/check_explain': {
      title: '检查模板说明',
      bar: '#2589EF',
      view: () => import('./TemplateExplanation.vue'),
    },
    'check_explain2/check_explain2': {
      title: '检查说明',
      bar: '#2589EF',
      buttons: [glyph('explain')],
      view: () => import('./TemplateItemExplanation.vue'),
    },
  }),
]

/**
 * Only the title of the home entry is overridden for the second prefix, 安全检查 in place of 环境检查. The
 * sx filter stands outside the environmental list, so twins does not receive it.
 */
export default [
  ...environmental,
  ...twins(environmental, '/pages/APPS/safetyCheck/', '/pages/APPS/FUN_SecCheck/', {
    safetyCheck: { title: '安全检查' },
  }),
  ...pages('/pages/index/simple_click/environment_check/sx/', '#1C76F5', {
    sx: { title: '筛选', buttons: ['重置'], view: () => import('./CheckFilter.vue'), props: { byNature: true } },
  }),
]
