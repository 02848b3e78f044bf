/*
 * Routes the sign-in pages under one base path and colour; each view is a dynamic import, which
 * runs when the route's `view` is called.
 */
import { pages } from '@/platform/routes'

export default pages('/pages/APPS/FUN_SignIn/', '#2589EF', {
  sign_in: { title: '签到', view: () => import('./LocationSignIn.vue') },
  'add_new_sign_in/add_new_sign_in': {
    title: '新增签到',
    buttons: ['提交'],
    view: () => import('./NewLocationSignIn.vue'),
  },
  'sign_in_list/sign_in_list': {
    title: '签到统计',
    buttons: ['我的'],
    view: () => import('./LocationSignInList.vue'),
  },
  'sign_in_list/sign_in_detail/sign_in_detail': {
    title: '签到详情',
    view: () => import('./LocationSignInDetail.vue'),
  },
})
