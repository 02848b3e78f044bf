import { findingPages } from '@/components/findings/pages'
import { pages } from '@/platform/routes'

export default [
  ...pages('/pages/APPS/FUN_SecRandomSnap/', '#2589EF', {
    Patrol: { title: '随手拍', refresh: true },
    'patrolCheck/checkDetail/checkDetail': { title: '随手拍' },
    'MyAssign/MyAssign': { title: '我的交办', refresh: true },
    'MyAssign/MyAssignDetail/MyAssignDetail': { title: '我的交办详情' },
    ...findingPages(),
    'RandomSnapFile/RandomSnapFile': { title: '随手拍档案', refresh: true },
    'RandomSnapFile/RandomSnapFileDetail/RandomSnapFileDetail': { title: '随手拍档案详情' },
  }),
  ...pages('/pages/index/simple_click/environment_check/snapshot/', '#1C76F5', {
    'ssp/ssp': { title: '随手拍' },
    'ssp_del/ssp_del': { title: '随手拍详情' },
    'fb/fb': { title: '我的发布' },
  }),
]
