import { findingPages } from '@/components/findings/pages'
import { pages, twins } from '@/platform/routes'

const environmental = pages('/pages/APPS/FUN_Patrol/', '#2589EF', {
  Patrol: { title: '巡检管理' },
  'patrolCheck/patrolCheck': { title: '巡检', refresh: true },
  'patrolCheck/checkDetail/checkDetail': { title: '巡检明细' },
  'PatrolCommonPage/checkDetailsReminder/checkDetailsReminder': { title: '巡检明细提醒说明' },
  ...findingPages(),
  'MyAssign/MyAssign': { title: '我的交办', refresh: true },
  'MyAssign/MyAssignDetail/MyAssignDetail': { title: '我的交办详情' },
  'InspectionFile/InspectionFile': { title: '巡检档案', refresh: true },
  'InspectionFile/InspectionFileDetail/InspectionFileDetail': { title: '巡检档案详情' },
})

export default [
  ...environmental,
  ...twins(environmental, '/pages/APPS/FUN_Patrol/', '/pages/APPS/FUN_SecInspection/', {
    Patrol: { title: '安全巡检' },
  }),
]
