/*
 * Registers the home tab and the page of all applications, whose views are imported on demand.
 */
import { pages } from '@/platform/routes'

export default pages('/pages/index/', '#1C76F5', {
  index: { refresh: true, ownTop: true, tab: true, view: () => import('./HomeTab.vue') },
  'all_application/all_application': {
    title: '所有应用',
    bar: '#2589EF',
    buttons: ['设置'],
    view: () => import('./AppCentre.vue'),
  },
})
