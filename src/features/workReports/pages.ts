/*
 * Routes the work report pages, from the list to editor, detail, review and filter. Each view is
 * imported on demand, and only the list is marked `refresh`.
 */
import { pages } from '@/platform/routes'

export default pages('/pages/index/job_report/', '#2589EF', {
  job_report: { title: '工作汇报', buttons: ['筛选'], refresh: true, view: () => import('./WorkReportList.vue') },
  'add_job_report/add_job_report': { title: '新增工作汇报', view: () => import('./WorkReportEditor.vue') },
  'detail_job_report/detail_job_report': { title: '工作汇报详情', view: () => import('./WorkReportDetail.vue') },
  'detail_job_report/review/review': {
    title: '评阅',
    buttons: ['确定'],
    view: () => import('./WorkReportReview.vue'),
  },
  'report_screen/report_screen': { title: '筛选', buttons: ['重置'], view: () => import('./WorkReportFilter.vue') },
})
