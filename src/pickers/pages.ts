/*
 * Lists the pages under `/pages/common/` on which the user picks or enters something, in two
 * groups that differ in their colour. An entry joins the rest of the address with a title, its
 * buttons and a function that imports the view once it is called, so a picker's code is not loaded
 * along with this list. Several addresses share one view; `personPickers`, for one, holds by full
 * address what sets the person pages apart. The place of a button in its list is the number that
 * its handler gets, so the order of buttons matters.
 */
import { pages } from '@/platform/routes'

/**
 * Both groups are spread into one flat list. A search by address, as the tests do it with `find`,
 * stops at the first match, so an address should stand here once.
 */
export default [
  ...pages('/pages/common/', '#1C76F5', {
    'person/select': {
      title: '人员选择',
      buttons: ['确定'],
      refresh: true,
      watermark: true,
      view: () => import('./PersonPicker.vue'),
    },
    'person/search': {
      title: '搜索',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./PersonSearch.vue'),
    },
    'dianjiantoyong/ryxz/ryxz': {
      title: '人员选择',
      buttons: ['确定'],
      refresh: true,
      // The same view as `person/select`, but `personPickers` has `radio` for this address: one
      // person only, until the opener says otherwise.
      view: () => import('./PersonPicker.vue'),
    },
    'dianjiantoyong/rydx/rydx': {
      title: '人员选择',
      buttons: ['确定'],
      // `personPickers` knows this page by its full address, for the filtering search field and
      // for whole departments. Whoever changes the address here has to change that key as well.
      view: () => import('./PersonPicker.vue'),
    },
    'select_label/select_label': {
      title: '选择标签',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./MultiTreePicker.vue'),
    },
    'select_label/select_label_single': {
      title: '选择标签',
      buttons: ['确定'],
      watermark: true,
      // Takes a record with a `LabelId` and answers one label, whereas `select_label` takes and
      // answers a list of labels. Openers of the two are not interchangeable.
      view: () => import('./SingleTreePicker.vue'),
    },
    'select_project/select_project': {
      title: '选择项目',
      buttons: ['确定'],
      refresh: true,
      watermark: true,
      view: () => import('./ProjectPicker.vue'),
    },
    'select_project/select_multi_project': {
      title: '选择项目',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./ProjectPicker.vue'),
    },
    'select_unit/select_unit': {
      title: '选择单位',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./CompanyPicker.vue'),
    },
    'selectMap/selectMap': {
      title: '发生地',
      buttons: ['确定'],
      scroll: false,
      watermark: true,
      view: () => import('./MapPicker.vue'),
    },
    'input_page/input_page': { buttons: ['完成'], watermark: true, view: () => import('./TextInputPage.vue') },
  }),
  ...pages('/pages/common/', '#2589EF', {
    'bmxz/bmxz1': {
      title: '部门选择',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./SingleTreePicker.vue'),
    },
    'bmxz/bmxz1_multiple': {
      title: '部门选择',
      buttons: ['确定'],
      watermark: true,
      // Persons stand in this tree among the departments, and they are answered in the same
      // `GroupId` and `GroupName` fields.
      view: () => import('./MultiTreePicker.vue'),
    },
    'bmxz/gwxz': {
      title: '岗位选择',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./SingleTreePicker.vue'),
    },
    'select_grouparea/grouparea': {
      title: '单元选择',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./SingleTreePicker.vue'),
    },
    'dianjiantoyong/qyxz/qyxz': {
      title: '单元选择',
      buttons: [{ text: '确定', width: 50 }, '重置'],
      // 确定 is button 0 and 重置 is button 1.
      view: () => import('./SingleTreePicker.vue'),
    },
    'dianjiantoyong/xzrqfw/xzrqfw': {
      title: '筛选',
      buttons: ['重置'],
      watermark: true,
      // 重置 stands alone here, so it is button 0, unlike on the page above that has it second.
      view: () => import('./DateRangeFilter.vue'),
    },
    'select_workload/select_workload': {
      title: '选择工作量',
      buttons: ['确定'],
      watermark: true,
      view: () => import('./OptionPicker.vue'),
    },
    'select_basicCode/select_basicCode': {
      title: '选择',
      buttons: ['确定'],
      view: () => import('./OptionPicker.vue'),
    },
    'select_basicCode/select_industryType': {
      title: '选择行业类型',
      buttons: ['确定'],
      view: () => import('./OptionPicker.vue'),
    },
    'select_options/select_options': {
      title: '选择',
      buttons: ['确定'],
      view: () => import('./OptionPicker.vue'),
    },
    'template/template': { title: '选择模板', watermark: true, view: () => import('./TemplatePicker.vue') },
    'watermarkphoto/watermarkphoto': { title: '照片水印', view: () => import('./WatermarkPhotoPage.vue') },
  }),
]
