import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/index/affairs/', '#2589EF', {
    affairs: { title: '事务', buttons: [glyph('question-circle')], refresh: true },
    'add_new_affairs/add_new_affairs': { title: '新建事务' },
    'acceptance_list/acceptance_list': { title: '待我验收', refresh: true },
    'acceptance_list/acceptance_fail/acceptance_fail': { title: '验收不通过' },
    'history_acceptance/history_acceptance': { title: '历史验收', refresh: true },
    'affairs_statistical/affairs_statistical': { title: '事务统计', buttons: ['筛选'] },
    'affairs_statistical/affairs_statistical_screen/affairs_statistical_screen': { title: '筛选', buttons: ['重置'] },
    'affairs_statistical/list': {},
  }),
  ...pages('/pages/index/affairs/my_responsible/', '#2589EF', {
    my_responsible: { title: '我负责的', refresh: true },
    'filter/filter': { title: '筛选', buttons: ['重置'] },
    'progress_feedback/progress_feedback': { title: '进度反馈', buttons: ['确定'] },
    'complete_affair/complete_affair': { title: '完成事务', buttons: ['确定'] },
    'transaction_details/transaction_details': { title: '事务详情', buttons: [glyph('menu')] },
    'transaction_details/edit_affairs/edit_affairs': { title: '编辑事务' },
    'transaction_details/to_chat/to_chat': { title: '沟通', buttons: ['确定'] },
    'transaction_details/operation_records/operation_records': { title: '操作记录' },
    'transaction_details/person_info/person_info': { title: '人员信息', bar: '#1C76F5' },
  }),
]
