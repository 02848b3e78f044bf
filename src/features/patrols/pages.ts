/*
 * Builds the patrol routes of the environmental edition and derives those of the safety edition
 * from them with `twins`. List, detail and step views are shared by several routes, which use the
 * `list` prop to say whose patrols are meant.
 */
import { findingPages } from '@/components/findings/pages'
import { pages, twins } from '@/platform/routes'

const list = () => import('./PatrolList.vue')
const detail = () => import('./PatrolDetail.vue')
const step = () => import('./PatrolStep.vue')

/**
 * Spread into the routes for assigned patrols and for the archive, which add their own title and
 * `list`.
 */
const rows = { refresh: true, watermark: true, view: list }

const environmental = pages('/pages/APPS/FUN_Patrol/', '#2589EF', {
  Patrol: { title: '巡检管理', view: () => import('./PatrolHub.vue') },
  'patrolCheck/patrolCheck': { title: '巡检', refresh: true, view: () => import('./PatrolSourceList.vue') },
  'patrolCheck/checkDetail/checkDetail': { title: '巡检明细', view: () => import('./PatrolEditor.vue') },
  'PatrolCommonPage/checkDetailsReminder/checkDetailsReminder': {
    title: '巡检明细提醒说明',
    view: () => import('./CheckItemGuide.vue'),
  },
  ...findingPages(list, detail, step),
  'MyAssign/MyAssign': { title: '我的交办', ...rows, props: { list: 'assigned' } },
  'MyAssign/MyAssignDetail/MyAssignDetail': { title: '我的交办详情', view: detail, props: { list: 'assigned' } },
  'InspectionFile/InspectionFile': { title: '巡检档案', ...rows, props: { list: 'all' } },
  'InspectionFile/InspectionFileDetail/InspectionFileDetail': {
    title: '巡检档案详情',
    view: detail,
    props: { list: 'all' },
  },
})

/**
 * The second edition is made from the finished first one, so a route belongs in `environmental`,
 * and only a differing title is given here.
 */
export default [
  ...environmental,
  ...twins(environmental, '/pages/APPS/FUN_Patrol/', '/pages/APPS/FUN_SecInspection/', {
    Patrol: { title: '安全巡检' },
  }),
]
