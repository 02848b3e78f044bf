/*
 * Builds the routes of the pollution pages. Each call of `pages` takes the start of an address, a
 * colour and rows keyed by the rest of the address, and the results are joined into one exported
 * list. Many rows share a view and differ in `props` such as `of`, `part` or `isWhole`, which tell
 * the view what it stands for. The groups in `withoutBounce` go through one more step that turns
 * bounce off. Other code opens some of these pages by their full address, so keys can't be renamed
 * here alone.
 */
import { configured } from '@/features/customPages/configured'
import { pages, type RouteRow } from '@/platform/routes'
import type { Purpose, SubRecord } from './subRecords'

/**
 * The views are functions around `import()`, so a module loads when its page first needs it and
 * not with this table. Those with a name here serve more than one route.
 */
const subRecordForm = () => import('./SubRecordForm.vue')
/**
 * The `of` of its routes has to be a key of `lists` in subRecords.ts. Here it is a plain string,
 * unlike the argument of `subForm`.
 */
const subRecordList = () => import('./SubRecordList.vue')
const sourceMap = () => import('./SourceMap.vue')
/**
 * Serves exhaust and waste water alike. `of` is 'gas' or 'water', the same names that `kinds` in
 * outlets.ts has.
 */
const outletList = () => import('./OutletList.vue')
/**
 * `openOutlet` reaches these pages by the `detail` address in outlets.ts, which repeats the prefix
 * and key of the route. Both have to change together.
 */
const outletDetail = () => import('./OutletDetail.vue')
/**
 * `part` says what is picked from. Treatments have two routes, and the one with `several` set is
 * for picking more than one.
 */
const partPicker = () => import('./PartPicker.vue')
const labelPicker = () => import('@/pickers/SingleTreePicker.vue')

/**
 * Spread into each page under PollutionSources_common. The label pickers further down have the
 * same button but neither `refresh` nor `watermark`, so they don't use it.
 */
const picker = { buttons: ['确定'], refresh: true, watermark: true }

/** The three pages of a form: to add a record, to edit it and to look at it. */
function form<V extends RouteRow['view'], Of extends object>(name: string, subject: string, view: V, of?: Of) {
  const address = (purpose: string) => name.replace(/\*(\w+)/, `${purpose}$1/${purpose}$1`)
  // Without `of` the spread adds nothing, so the page gets its purpose alone, as the form of
  // sensitive targets does.
  const props = <P extends Purpose>(purpose: P) => ({ ...(of as Of), purpose })
  return {
    [address('add')]: { title: `添加${subject}`, buttons: ['确定'], view, props: props('add') },
    [address('edit')]: { title: `编辑${subject}`, view, props: props('edit') },
    [address('detail')]: { title: `${subject}详情`, view, props: props('detail') },
  }
}
/**
 * The type of `of` lets only keys of `labels` through, so a form can't be routed without lines to
 * show. Treatment of waste water has a list but no call of this, in line with `formless` in
 * `lists`.
 */
const subForm = (name: string, subject: string, of: SubRecord) => form(name, subject, subRecordForm, { of })

/**
 * Joined first and mapped at the end, so a page added to any group in here gets `bounce: false`,
 * even if its own row says otherwise.
 */
const withoutBounce = [
  ...pages('/pages/APPS/FUN_PollutionSources/map/', '#1C76F5', {
    listmap: { title: '地图图示', watermark: true, view: sourceMap, props: { isWhole: true } },
    sign: { title: '地图标记', watermark: true, view: sourceMap, props: { isWhole: false } },
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/ProductProcess/', '#1C76F5', {
    ProductProcess: {
      title: '生产流程',
      view: configured(() => import('./ProductionProcess.vue'), { code: 'PU00053R' }),
    },
    ...subForm('*InfoPage', '生产流程数据', 'product'),
    'productionFacilities/productionFacilities': {
      title: '废气生产设施',
      view: subRecordList,
      props: { of: 'productionFacility' },
    },
    ...subForm('productionFacilities/*InfoPage', '生产设施', 'productionFacility'),
    'gasManageFacilities/gasManageFacilities': {
      title: '废气治理设施',
      view: subRecordList,
      props: { of: 'gasTreatment' },
    },
    ...subForm('gasManageFacilities/*InfoPage', '废气治理设施', 'gasTreatment'),
    'wastewaterSources/wastewaterSources': { title: '废水来源', view: subRecordList, props: { of: 'waterSource' } },
    ...subForm('wastewaterSources/*InfoPage', '废水来源', 'waterSource'),
    'wastewaterManageFacilities/wastewaterManageFacilities': {
      title: '废水治理设施',
      view: subRecordList,
      props: { of: 'waterTreatment' },
    },
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/ExhaustEmissionFile/', '#1C76F5', {
    ExhaustEmissionFile: {
      title: '废气排放档案',
      view: configured(outletList, { code: 'PU00053T' }),
      props: { of: 'gas' },
    },
    'ExhaustEmissionFileDetailFile/ExhaustEmissionFileDetailFile': {
      title: '废气排放档案详情',
      view: configured(outletDetail, { code: 'PU00053V' }),
      props: { of: 'gas' },
    },
    ...subForm('ExhaustEmissionFileDetailFile/*RequireInfoPage', '许可要求', 'gasPermit'),
    ...subForm('ExhaustEmissionFileDetailFile/*MonitorInfoPage', '监测内容数据', 'gasMonitoring'),
    'noGroupreQuire/noGroupreQuire': { title: '无组织排放许可要求', view: subRecordList, props: { of: 'unorganised' } },
    ...subForm('noGroupreQuire/*InfoPage', '许可要求', 'unorganised'),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/WasteWaterEmissionFile/', '#1C76F5', {
    WasteWaterEmissionFile: {
      title: '废水排放档案',
      view: configured(outletList, { code: 'PU00053W' }),
      props: { of: 'water' },
    },
    'WasteWaterEmissionFileDetailFile/WasteWaterEmissionFileDetailFile': {
      title: '废水排放档案详情',
      view: configured(outletDetail, { code: 'PU00053X' }),
      props: { of: 'water' },
    },
    ...subForm('WasteWaterEmissionFileDetailFile/*NormInfoPage', '执行标准', 'waterNorm'),
    ...subForm('WasteWaterEmissionFileDetailFile/*RequireInfoPage', '许可要求', 'waterPermit'),
    ...subForm('WasteWaterEmissionFileDetailFile/*MonitorInfoPage', '监测数据', 'waterMonitoring'),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/Surroundings/', '#1C76F5', {
    Surroundings: { title: '周边环境', view: () => import('./SurroundingsPage.vue') },
    ...form('*InfoPage', '敏感目标', () => import('./SensitiveTargetForm.vue')),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSources_common/', '#1C76F5', {
    'select_productfacility/select_productfacility': {
      title: '生产设施的选择',
      ...picker,
      view: partPicker,
      props: { part: 'production' },
    },
    'select_exhaust/select_exhaust': {
      title: '废气排放口的选择',
      ...picker,
      view: partPicker,
      props: { part: 'exhaust' },
    },
    'select_drainage/select_drainage': {
      title: '废水排放口的选择',
      ...picker,
      view: partPicker,
      props: { part: 'drainage' },
    },
    'select_managementfacility/select_managementfacility': {
      title: '治理设施选择',
      ...picker,
      view: partPicker,
      props: { part: 'treatment' },
    },
    'select_managementfacility/select_managementfacilityMultiSelect': {
      title: '治理设施选择',
      ...picker,
      view: partPicker,
      props: { part: 'treatment', several: true },
    },
    'WaterAreaCategory/WaterAreaCategory': {
      title: '水域功能区类别',
      ...picker,
      view: labelPicker,
      props: { tree: 'label' },
    },
  }),
].map((page) => ({ ...page, bounce: false }))

/**
 * Pages directly in this list keep whatever bounce `pages` gives them. A new page under the same
 * address belongs here or in `withoutBounce` according to that alone.
 */
export default [
  ...pages('/pages/APPS/FUN_PollutionSources/', '#1C76F5', {
    PollutionSources: { title: '污染源', watermark: true, view: () => import('./PollutionSourceList.vue') },
    'PollutionSourceManage/PollutionSourceManage': { watermark: true, view: () => import('./PollutionSourceHub.vue') },
    'editPollutionSources/editPollutionSources': {
      title: '编辑污染源',
      bar: '#2589EF',
      view: () => import('./SourceEditor.vue'),
    },
    'select_Pollutionlabel/select_Pollutionlabel': {
      title: '选择标签',
      buttons: ['确定'],
      // The picker of several labels gets the tree 'labels', the one of a single label gets
      // 'label'.
      view: () => import('@/pickers/MultiTreePicker.vue'),
      props: { tree: 'labels' },
    },
    'select_Pollutionlabel/select_Pollutionlabel_single': {
      title: '选择标签',
      buttons: ['确定'],
      view: labelPicker,
      props: { tree: 'label' },
    },
  }),
  ...withoutBounce,
  ...pages('/pages/APPS/SourcesOfPollution/', '#1C76F5', {
    // the first design never got further than an empty page here
    SourcesOfPollution: { title: '污染源', view: () => import('@/components/display/NoData.vue') },
    'PollutionSourceManagement/PollutionSourceManagement': {
      title: '污染源管理',
      view: () => import('./SourceMockupHub.vue'),
    },
    'editPollutionSources/editPollutionSources': {
      title: '编辑污染源',
      bar: '#2589EF',
      // The key is the same as that of `SourceEditor` above. Only the prefix of the group keeps
      // the two addresses apart.
      view: () => import('./SourceMockupForm.vue'),
    },
  }),
]
