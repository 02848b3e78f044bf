import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/xmkb/', '#1C76F5', {
    xmkb: { title: '项目看板', buttons: [glyph('arrows_circle_plus'), glyph('search')], refresh: true, tab: true },
    'project_list/project_list': { title: '项目列表' },
    'screen_project/screen_project': { title: '筛选', buttons: ['重置'] },
    'add_new_project/add_new_project': { title: '新增项目', buttons: ['保存'] },
    'add_new_project/project_edit': { title: '编辑项目', buttons: ['保存'] },
    'add_new_project/project_numbers/project_numbers': { title: '项目成员', buttons: [glyph('menu')] },
    'project_detail_info/project_detail_info': { title: '项目详情', buttons: [glyph('menu')] },
    'project_personnel_info/project_personnel_info': { title: '项目人员信息' },
    'all_inproject/all_inproject': { title: '全部参与项目' },
    'project_view/project_view': { title: '项目视图' },
    'project_view/milestone_list/milestone_list': { title: '里程碑列表' },
    'project_view/project_danger/project_danger': { title: '项目风险' },
    'progress_detail/progress_detail': { title: '进度详情', buttons: [glyph('question-circle')] },
    'progress_detail/work_progress/work_progress': { title: '新增工作' },
    'progress_detail/work_progress/work_progress_edit': { title: '编辑工作' },
    'progress_detail/affairs_dispatch/affairs_dispatch': { title: '事务分派' },
    'progress_detail/affair_change/affair_change': { title: '事务变更', buttons: [{ text: '变更记录', width: 75 }] },
    'progress_detail/fill_progress/fill_progress': { title: '填报进度', buttons: [{ text: '历史填报', width: 75 }] },
    'progress_detail/fill_progress/history_fill/history_fill': { title: '历史填报' },
  }),
  ...pages('/pages/index/progress_manage/', '#2589EF', {
    progress_manage: { title: '进度管理', buttons: [glyph('question-circle')] },
    'progress_manage_screen/progress_manage_screen': { title: '筛选', buttons: ['重置'] },
  }),
  ...pages('/pages/common/project_template/', '#2589EF', {
    project_template: { title: '选择模板', buttons: ['确定'] },
  }),
]
