/*
 * Builds the route table for hazards in three groups, each under its own path prefix and spread
 * into one exported array. The newer pages are defined once and entered twice, the second time
 * through `twins` under another prefix. The older pages form a separate group with their own
 * views. Views are functions around a dynamic import, so a page's code is fetched only when its
 * function is called.
 */
import { findingPages } from '@/components/findings/pages'
import { pages, twins } from '@/platform/routes'

/**
 * Used directly for the list of hazards to assign, which passes `toAssign`, and handed to
 * `findingPages` with the next two loaders for the routes built there.
 */
const list = () => import('./HazardList.vue')
const detail = () => import('./HazardDetail.vue')
const step = () => import('./HazardStep.vue')
/**
 * Serves two routes that differ in `isItem`: true for a report from the older check list, false
 * for a snapshot report.
 */
const oldReport = () => import('./OldReport.vue')
/**
 * One view for three older lists; the `list` prop picks reports, rectifications or checks.
 */
const oldList = () => import('./OldRecordList.vue')

/**
 * Held in a constant because the export needs it twice, as it stands and as the source of the
 * twins. A page added here therefore reaches both prefixes.
 */
const environmental = pages('/pages/APPS/FUN_HiddenDangersCheck/', '#2589EF', {
  hiddenDangersCheck: { title: '环境隐患排查', view: () => import('./HazardHub.vue') },
  'CheckList/CheckList': {
    title: '排查清单',
    refresh: true,
    watermark: true,
    view: () => import('./CheckItemList.vue'),
  },
  'CheckList/CheckListDetail/CheckListDetail': { title: '排查清单详情', view: () => import('./CheckItemDetail.vue') },
  'MyInvestigation/MyInvestigation': { title: '我的排查', buttons: ['筛选'], view: () => import('./SourceList.vue') },
  'MyInvestigation/InvestigationDetail/InvestigationDetail': {
    title: '排查详情',
    view: () => import('./SourcePage.vue'),
  },
  'MyInvestigation/InvestigationDetail/HiddenDangerReport/HiddenDangerReport': {
    title: '隐患上报',
    view: () => import('./HazardReport.vue'),
  },
  'LssueRectification/LssueRectification': {
    title: '下发整改',
    refresh: true,
    watermark: true,
    view: list,
    props: { list: 'toAssign' },
  },
  'LssueRectification/LssueRectificationDetailEdit/LssueRectificationDetailEdit': {
    title: '下发整改',
    buttons: ['确定'],
    view: () => import('./HazardAssignment.vue'),
  },
  ...findingPages(list, detail, step),
  'CheckFile/CheckFile': {
    title: '排查档案',
    refresh: true,
    watermark: true,
    view: () => import('./CheckRecordList.vue'),
  },
  'analysis/analysis': { title: '隐患分析', refresh: true, view: () => import('./HazardAnalysis.vue') },
})

/**
 * The first prefix given to `twins` has to match the one `environmental` was built with, and the
 * key `hiddenDangersCheck` has to match its entry there, whose title is replaced for the second
 * set.
 */
export default [
  ...environmental,
  ...twins(environmental, '/pages/APPS/FUN_HiddenDangersCheck/', '/pages/APPS/FUN_SecHiddenDangersCheck/', {
    hiddenDangersCheck: { title: '安全隐患排查' },
  }),
  ...pages('/pages/index/simple_click/environment_check/yhpc_new/', '#1C76F5', {
    yhpc_new: { title: '隐患排查', bar: '#268bf3', view: () => import('./OldHazardHub.vue') },
    'yhpc/yhpc': {
      title: '我的排查清单',
      buttons: [' 随拍', '筛选  '].map((text) => ({ text, size: 15 })),
      view: () => import('./OldSourceList.vue'),
    },
    'pcxq/pcxq': { title: '排查详情', view: () => import('./OldSourcePage.vue') },
    'yhsb/yhsb': { title: '隐患上报', view: oldReport, props: { isItem: true } },
    'lsyhsb/lsyhsb': { title: '随拍隐患上报', view: oldReport, props: { isItem: false } },
    'yhsbjl/yhsbjl': { title: '隐患上报记录', view: oldList, props: { list: 'reports' } },
    'yhzg/yhzg': { title: '隐患处理', view: () => import('./OldRectification.vue') },
    'yhcljl/yhcljl': { title: '整改记录清单', view: oldList, props: { list: 'rectifications' } },
    'clxq/clxq': { title: '处理详情', view: () => import('./OldRectificationDetail.vue') },
    'pcjl/pcjl': { title: '排查记录', view: oldList, props: { list: 'checks' } },
    'statistical/statistical': { title: '统计分析', view: () => import('./OldHazardStatistics.vue') },
  }),
]
