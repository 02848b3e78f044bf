/*
 * Lists the routes around affairs: the hub, creating, accepting, statistics, and the lists and
 * details of single affairs. Two blocks share a colour but have different prefixes, the second
 * lying below the first. Entries differ mainly in their title, buttons, refresh and watermark.
 * Each view is imported on demand, so listing a page here does not load its code.
 */
import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/index/affairs/', '#2589EF', {
    affairs: {
      title: '事务',
      buttons: [glyph('question-circle')],
      refresh: true,
      watermark: true,
      // `glyph` puts an icon where other entries have a text in `buttons`.
      view: () => import('./AffairHub.vue'),
    },
    'add_new_affairs/add_new_affairs': { title: '新建事务', watermark: true, view: () => import('./NewAffair.vue') },
    'acceptance_list/acceptance_list': {
      title: '待我验收',
      refresh: true,
      watermark: true,
      // This view loads its rows in a handler of the page's pull-down event, which its test fires
      // by hand.
      view: () => import('./AcceptanceList.vue'),
    },
    'acceptance_list/acceptance_fail/acceptance_fail': {
      title: '验收不通过',
      // The key nests below the list's own folder, but the entry is independent: it inherits
      // neither `refresh` nor `watermark` from `acceptance_list`.
      view: () => import('./AcceptanceRejection.vue'),
    },
    'history_acceptance/history_acceptance': {
      title: '历史验收',
      refresh: true,
      watermark: true,
      view: () => import('./AcceptanceHistory.vue'),
    },
    'affairs_statistical/affairs_statistical': {
      title: '事务统计',
      buttons: ['筛选'],
      watermark: true,
      view: () => import('./AffairStatistics.vue'),
    },
    'affairs_statistical/affairs_statistical_screen/affairs_statistical_screen': {
      title: '筛选',
      buttons: ['重置'],
      // The filter pages, the rejection, the editor and the persons page carry no watermark,
      // unlike the other entries here. A new page has to set the flag itself.
      view: () => import('./AffairStatisticsFilter.vue'),
    },
    'affairs_statistical/list': { watermark: true, view: () => import('./AffairStatisticsList.vue') },
  }),
  ...pages('/pages/index/affairs/my_responsible/', '#2589EF', {
    my_responsible: { title: '我负责的', refresh: true, watermark: true, view: () => import('./AffairList.vue') },
    'filter/filter': { title: '筛选', buttons: ['重置'], view: () => import('./AffairFilter.vue') },
    'progress_feedback/progress_feedback': {
      title: '进度反馈',
      buttons: ['确定'],
      watermark: true,
      // Keys in this block follow the longer prefix, so this one becomes
      // `/pages/index/affairs/my_responsible/progress_feedback/progress_feedback`.
      view: () => import('./ProgressFeedback.vue'),
    },
    'complete_affair/complete_affair': {
      title: '完成事务',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./AffairCompletion.vue'),
    },
    'transaction_details/transaction_details': {
      title: '事务详情',
      buttons: [glyph('menu')],
      watermark: true,
      view: () => import('./AffairDetail.vue'),
    },
    'transaction_details/edit_affairs/edit_affairs': { title: '编辑事务', view: () => import('./AffairEditor.vue') },
    'transaction_details/to_chat/to_chat': {
      title: '沟通',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./ChatEntry.vue'),
    },
    'transaction_details/operation_records/operation_records': {
      title: '操作记录',
      watermark: true,
      view: () => import('./OperationRecords.vue'),
    },
    'transaction_details/person_info/person_info': {
      title: '人员信息',
      bar: '#1C76F5',
      // Names a bar colour of its own, different from the #2589EF given for the block.
      view: () => import('./AffairPersons.vue'),
    },
  }),
]
