/*
 * Builds the snapshot routes under two base paths. In the first set one list and one detail
 * component serve several routes, told apart by the `list` prop, and `findingPages` gets the same
 * two loaders along with the step page. The second set is the older feed of posts, with components
 * of its own.
 */
import { findingPages } from '@/components/findings/pages'
import { pages } from '@/platform/routes'

const list = () => import('./SnapList.vue')
const detail = () => import('./SnapDetail.vue')

/**
 * Already holds the view, so a row that spreads it adds just title and `props`.
 */
const rows = { refresh: true, watermark: true, view: list }

export default [
  ...pages('/pages/APPS/FUN_SecRandomSnap/', '#2589EF', {
    Patrol: { title: '随手拍', refresh: true, view: () => import('./SnapHub.vue') },
    'patrolCheck/checkDetail/checkDetail': { title: '随手拍', view: () => import('./SnapEditor.vue') },
    'MyAssign/MyAssign': { title: '我的交办', ...rows, props: { list: 'assigned' } },
    'MyAssign/MyAssignDetail/MyAssignDetail': { title: '我的交办详情', view: detail, props: { list: 'assigned' } },
    ...findingPages(list, detail, () => import('./SnapStep.vue')),
    'RandomSnapFile/RandomSnapFile': { title: '随手拍档案', ...rows, props: { list: 'all' } },
    'RandomSnapFile/RandomSnapFileDetail/RandomSnapFileDetail': {
      title: '随手拍档案详情',
      view: detail,
      props: { list: 'all' },
    },
  }),
  ...pages('/pages/index/simple_click/environment_check/snapshot/', '#1C76F5', {
    'ssp/ssp': { title: '随手拍', view: () => import('./PostFeed.vue') },
    'ssp_del/ssp_del': { title: '随手拍详情', view: () => import('./PostDetail.vue') },
    'fb/fb': { title: '我的发布', view: () => import('./PostEditor.vue') },
  }),
]
