/*
 * Lists the routes for signing in, for the user's own pages and for switching groups. Each block
 * joins its keys to a common prefix and shares a colour, and the spreads merge the blocks into one
 * flat list. The views are functions around a dynamic import, so a page's code is not loaded until
 * its view is asked for.
 */
import { pages } from '@/platform/routes'

export default [
  ...pages('/pages/login/', '#2589EF', {
    login: { ownTop: true, open: true, view: () => import('./Login.vue') },
    qorvel_register: { title: '申请注册', view: () => import('./OrganisationSignUp.vue') },
  }),
  ...pages('/pages/my/', '#1C76F5', {
    my: { title: '我的', tab: true, view: () => import('./MyTab.vue') },
    'my_info/my_info': { title: '我的信息', buttons: ['修改'], view: () => import('./OwnProfile.vue') },
    'edit_myinfo/edit_myinfo': {
      title: '编辑我的信息',
      buttons: ['保存'],
      // The key repeats its folder, so the full path is `/pages/my/edit_myinfo/edit_myinfo`. Code
      // that opens a page uses that path as a string, so renaming a key means changing those
      // strings too.
      view: () => import('./OwnProfileEditor.vue'),
    },
    'pwd/pwd': { title: '忘记密码', view: () => import('./PasswordReset.vue') },
    'my_QRcode/my_QRcode': { title: '我的二维码', view: () => import('./AppDownloadCode.vue') },
    'my_feedback/my_feedback': { title: '意见反馈', buttons: ['发送'], view: () => import('./ProductFeedback.vue') },
    'group_info/group_info': { title: '组织信息', view: () => import('./OrganisationInfo.vue') },
    'Enterprise_Certification/Enterprise_Certification': {
      title: '企业认证',
      view: () => import('./EnterpriseCertification.vue'),
    },
    'certificate_upload/certificate_upload': {
      title: '资质上传',
      buttons: ['提交'],
      view: () => import('./CertificateUpload.vue'),
    },
  }),
  ...pages('/pages/index/change_group/', '#1C76F5', {
    change_group: { title: '切换群组', buttons: ['切换'], view: () => import('./GroupSwitch.vue') },
  }),
]
