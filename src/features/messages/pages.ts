/*
 * Routes for the message centre, its application filter and the system messages. Two `pages` calls
 * are spread into one list because the groups differ in path prefix and colour.
 */
import { pages } from '@/platform/routes'

export default [
  ...pages('/pages/index/all_Apps_Message/', '#1C76F5', {
    all_Apps_Message: {
      title: '全部应用消息',
      buttons: ['编辑'],
      refresh: true,
      watermark: true,
      view: () => import('./MessageCentre.vue'),
    },
    'select_apps/select_apps': {
      title: '选择应用',
      buttons: ['确定'],
      refresh: true,
      view: () => import('./MessageAppFilter.vue'),
    },
  }),
  ...pages('/pages/index/simple_click/environment_check/inform/xtxx/', '#2589EF', {
    xtxx: { title: '系统信息', view: () => import('./SystemMessages.vue') },
  }),
]
