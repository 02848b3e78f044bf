/*
 * Registers the explanation pages, the system update page and a web page view, in two groups
 * because the path prefix and the colour differ.
 */
import { pages } from '@/platform/routes'

/**
 * An entry may set its own `bar`, as the project help and `link` do; `link` also has no title here
 * and turns scrolling off.
 */
export default [
  ...pages('/pages/common/common_documentation/', '#2589EF', {
    'affairs_explain/affairs_explain': { title: '事务说明', watermark: true, view: () => import('./AffairHelp.vue') },
    'approve_explain/approve_explain': { title: '审批说明', view: () => import('./ApprovalHelp.vue') },
    'ProjectProgress_explain/ProjectProgress_explain': {
      title: '项目进度说明',
      bar: '#1C76F5',
      refresh: true,
      watermark: true,
      view: () => import('./ProjectHelp.vue'),
    },
    'uploading/uploading': { title: '系统更新', view: () => import('./ComingSoon.vue') },
  }),
  ...pages('/pages/common/', '#1C76F5', {
    'explain/explain': { title: '解释', view: () => import('./ExplanationPage.vue') },
    link: { bar: '#2589EF', scroll: false, view: () => import('./WebPage.vue') },
  }),
]
