/*
 * Lists the pages for projects, their progress and the choice of a template as one flat array of
 * routes. Each call of `pages` takes a path prefix, a colour and the pages by the rest of their
 * path, and its result is spread into the array. A page has its title, its buttons and its flags
 * here, while its component sits behind a function with a dynamic import, so that this table can
 * be loaded without loading the components. The colour belongs to the whole group: a page that
 * needs another one has to go into another call.
 */
import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/xmkb/', '#1C76F5', {
    xmkb: {
      title: '项目看板',
      buttons: [glyph('arrows_circle_plus'), glyph('search')],
      refresh: true,
      tab: true,
      watermark: true,
      // Of the pages in this table only this one sets `refresh` and `tab`.
      view: () => import('./ProjectBoard.vue'),
    },
    'project_list/project_list': { title: '项目列表', watermark: true, view: () => import('./ProjectList.vue') },
    'screen_project/screen_project': {
      title: '筛选',
      buttons: ['重置'],
      watermark: true,
      view: () => import('./ProjectFilter.vue'),
    },
    'add_new_project/add_new_project': {
      title: '新增项目',
      buttons: ['保存'],
      watermark: true,
      view: () => import('./ProjectEditor.vue'),
    },
    'add_new_project/project_edit': {
      title: '编辑项目',
      buttons: ['保存'],
      watermark: true,
      // The same component as for a new project. What differs in the form follows from the draft:
      // `projectFields` takes it for new while it has no `AffairId`.
      view: () => import('./ProjectEditor.vue'),
    },
    'add_new_project/project_numbers/project_numbers': {
      title: '项目成员',
      buttons: [glyph('menu')],
      watermark: true,
      view: () => import('./ProjectMembers.vue'),
    },
    'project_detail_info/project_detail_info': {
      title: '项目详情',
      buttons: [glyph('menu')],
      watermark: true,
      view: () => import('./ProjectDetail.vue'),
    },
    'project_personnel_info/project_personnel_info': {
      title: '项目人员信息',
      watermark: true,
      view: () => import('./ProjectPeople.vue'),
    },
    'all_inproject/all_inproject': {
      title: '全部参与项目',
      watermark: true,
      view: () => import('./PersonProjects.vue'),
    },
    'project_view/project_view': { title: '项目视图', watermark: true, view: () => import('./ProjectView.vue') },
    'project_view/milestone_list/milestone_list': {
      title: '里程碑列表',
      watermark: true,
      view: () => import('./MilestoneList.vue'),
    },
    'project_view/project_danger/project_danger': {
      title: '项目风险',
      watermark: true,
      view: () => import('./ProjectRisks.vue'),
    },
    'progress_detail/progress_detail': {
      title: '进度详情',
      buttons: [glyph('question-circle')],
      watermark: true,
      view: () => import('./ProgressTree.vue'),
    },
    'progress_detail/work_progress/work_progress': {
      title: '新增工作',
      watermark: true,
      view: () => import('./NewWorkItem.vue'),
    },
    'progress_detail/work_progress/work_progress_edit': {
      title: '编辑工作',
      watermark: true,
      // Unlike projects, work items have one component for adding and another for editing, so a
      // change to one form doesn't reach the other.
      view: () => import('./WorkItemEditor.vue'),
    },
    'progress_detail/affairs_dispatch/affairs_dispatch': {
      title: '事务分派',
      watermark: true,
      view: () => import('./WorkItemDispatch.vue'),
    },
    'progress_detail/affair_change/affair_change': {
      title: '事务变更',
      buttons: [{ text: '变更记录', width: 75 }],
      watermark: true,
      // The button's longer text comes with a width of its own; the buttons with two characters
      // are plain strings.
      view: () => import('./AffairChange.vue'),
    },
    'progress_detail/fill_progress/fill_progress': {
      title: '填报进度',
      buttons: [{ text: '历史填报', width: 75 }],
      watermark: true,
      view: () => import('./ProgressFill.vue'),
    },
    'progress_detail/fill_progress/history_fill/history_fill': {
      title: '历史填报',
      watermark: true,
      view: () => import('./ProgressFillHistory.vue'),
    },
  }),
  ...pages('/pages/index/progress_manage/', '#2589EF', {
    progress_manage: {
      title: '进度管理',
      buttons: [glyph('question-circle')],
      watermark: true,
      view: () => import('./ProgressManagement.vue'),
    },
    'progress_manage_screen/progress_manage_screen': {
      title: '筛选',
      buttons: ['重置'],
      watermark: true,
      view: () => import('./ProgressFilter.vue'),
    },
  }),
  ...pages('/pages/common/project_template/', '#2589EF', {
    project_template: {
      title: '选择模板',
      buttons: ['确定'],
      watermark: true,
      // The template field of the project form doesn't lead here: it picks from
      // '/pages/common/template/template', which has another prefix.
      view: () => import('./SampleTemplateTree.vue'),
    },
  }),
]
