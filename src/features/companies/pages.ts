/*
 * Registers the company pages under one base path and colour, each with a title and a view that is
 * imported only when asked for. The selection pages reuse general pickers, and their props decide
 * what is offered.
 */
import { glyph, pages } from '@/platform/routes'

export default pages('/pages/APPS/UnitManagement/', '#2589EF', {
  UnitManagement: { title: '单位管理', view: () => import('./CompanyList.vue') },
  'UnitDetail/UnitDetail': { title: '单位详情', buttons: [glyph('menu')], view: () => import('./CompanyDetail.vue') },
  'addUnit/addUnit': { title: '新增单位', view: () => import('./CompanyEditor.vue') },
  'UnitManagement_common/select_unitType/select_unitType': {
    title: '选择单位类别',
    buttons: ['确定'],
    view: () => import('@/pickers/SingleTreePicker.vue'),
    props: { tree: 'companyClass' },
  },
  'UnitManagement_common/select_industryType/select_industryType': {
    title: '选择行业类型',
    buttons: ['确定'],
    view: () => import('@/pickers/OptionPicker.vue'),
    props: { of: 'industries' },
  },
})
