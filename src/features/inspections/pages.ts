/*
 * Routes of the inspections: each key is a path below the common prefix, and a view is imported
 * only when its function is called.
 */
import { glyph, pages } from '@/platform/routes'

/**
 * Rectification and recheck share this view; `recheck` tells them apart.
 */
const step = () => import('./InspectionStep.vue')

export default pages('/pages/index/simple_click/environment_check/inspection/', '#1C76F5', {
  'rcxj/rcxj': { title: '日常巡检', view: () => import('./InspectionList.vue') },
  'xzxjbg/xzxjbg': { title: '巡检报告', buttons: [glyph('delete')], view: () => import('./InspectionEditor.vue') },
  'xjbg/xjbg': { title: '巡检报告', view: () => import('./InspectionDetail.vue') },
  'zgbg/zgbg': { title: '整改报告', view: step, props: { recheck: false } },
  'fjbg/fjbg': { title: '复检报告', view: step, props: { recheck: true } },
})
