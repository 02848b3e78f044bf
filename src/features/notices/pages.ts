/*
 * Routes for notices, news, explained regulations and the lists of who has read something. Each
 * group with its own prefix and colour comes from a separate `pages` call, and all are spread into
 * one list. Several routes share a view and differ in title, buttons or props, so a change to
 * `ArticleDetail`, `InterpretationList` or the tree picker shows at more than one address.
 */
import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/index/simple_click/environment_check/inform/', '#1C76F5', {
    'gglb/gglb': { title: '公告', view: () => import('./NoticeList.vue') },
    'ggxq/ggxq': { title: '通知详情', buttons: [glyph('menu')], view: () => import('./NoticeDetail.vue') },
    'xzgg/xzgg': { title: '新增公告', view: () => import('./NoticeEditor.vue') },
    'ggfl/ggfl': {
      title: '通知分类',
      buttons: ['确定'],
      // The picker is not tied to notices; it learns from `tree` what to offer, so this prop has
      // to go along at each address.
      view: () => import('@/pickers/SingleTreePicker.vue'),
      props: { tree: 'noticeClass' },
    },
    'consulting/consulting': { title: '资讯', view: () => import('./InformationList.vue') },
    'consulting_del/consulting_del': { view: () => import('./ArticleDetail.vue') },
  }),
  // the notice classes stand at two more addresses, under other titles
  ...pages('/pages/index/', '#2589EF', {
    'affairs/add_new_affairs/job_unit/job_unit': {
      title: '工作量单位',
      buttons: ['确定'],
      watermark: true,
      view: () => import('@/pickers/SingleTreePicker.vue'),
      props: { tree: 'noticeClass' },
    },
    'approve/apply_for_use_seal/type_of_seal/type_of_seal': {
      title: '公章类型',
      buttons: ['确定'],
      view: () => import('@/pickers/SingleTreePicker.vue'),
      props: { tree: 'noticeClass' },
    },
  }),
  ...pages('/pages/index/simple_click/environment_check/new_explain/', '#1C76F5', {
    new_explain: {
      title: '解读',
      buttons: [glyph('increase'), glyph('search')],
      view: () => import('./InterpretationList.vue'),
    },
    'new_searchlist/new_searchlist': {
      title: '查询列表',
      // The same view as the list above; only `isSearch` tells it that it stands on the search
      // page.
      view: () => import('./InterpretationList.vue'),
      props: { isSearch: true },
    },
    'new_detailinfo/new_detailinfo': { title: '解读详情', view: () => import('./ArticleDetail.vue') },
    'new_consult/new_consult': { title: '咨询', buttons: ['发送'], view: () => import('./ConsultForm.vue') },
  }),
  ...pages('/pages/common/', '#1C76F5', {
    'BrowsingHistory/BrowsingHistory': {
      title: '浏览列表',
      refresh: true,
      watermark: true,
      view: () => import('./NoticeReaders.vue'),
    },
    'browse_list/browse_list': {
      title: '浏览列表',
      bar: '#2589EF',
      watermark: true,
      // The title equals that of `BrowsingHistory`, but the view is another one, and `bar` names a
      // colour different from the group's.
      view: () => import('./RecordViewers.vue'),
    },
  }),
]
