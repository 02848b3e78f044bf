import { configured } from '@/features/customPages/configured'
import { pages, type RouteRow } from '@/platform/routes'

const subRecordForm = () => import('./SubRecordForm.vue')
const subRecordList = () => import('./SubRecordList.vue')
const sourceMap = () => import('./SourceMap.vue')
const outletList = () => import('./OutletList.vue')
const outletDetail = () => import('./OutletDetail.vue')
const partPicker = () => import('./PartPicker.vue')
const labelPicker = () => import('@/pickers/SingleTreePicker.vue')

const picker = (title: string, view = partPicker): RouteRow => ({
  title,
  buttons: ['确定'],
  refresh: true,
  watermark: true,
  view,
})

/** The three pages of a form: to add a record, to edit it and to look at it. */
function form(name: string, subject: string, view: RouteRow['view']): Record<string, RouteRow> {
  const address = (purpose: string) => name.replace(/\*(\w+)/, `${purpose}$1/${purpose}$1`)
  return {
    [address('add')]: { title: `添加${subject}`, buttons: ['确定'], view },
    [address('edit')]: { title: `编辑${subject}`, view },
    [address('detail')]: { title: `${subject}详情`, view },
  }
}

const withoutBounce = [
  ...pages('/pages/APPS/FUN_PollutionSources/map/', '#1C76F5', {
    listmap: { title: '地图图示', watermark: true, view: sourceMap },
    sign: { title: '地图标记', watermark: true, view: sourceMap },
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/ProductProcess/', '#1C76F5', {
    ProductProcess: {
      title: '生产流程',
      view: configured(() => import('./ProductionProcess.vue'), { code: 'PU00053R' }),
    },
    ...form('*InfoPage', '生产流程数据', subRecordForm),
    'productionFacilities/productionFacilities': { title: '废气生产设施', view: subRecordList },
    ...form('productionFacilities/*InfoPage', '生产设施', subRecordForm),
    'gasManageFacilities/gasManageFacilities': { title: '废气治理设施', view: subRecordList },
    ...form('gasManageFacilities/*InfoPage', '废气治理设施', subRecordForm),
    'wastewaterSources/wastewaterSources': { title: '废水来源', view: subRecordList },
    ...form('wastewaterSources/*InfoPage', '废水来源', subRecordForm),
    'wastewaterManageFacilities/wastewaterManageFacilities': { title: '废水治理设施', view: subRecordList },
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/ExhaustEmissionFile/', '#1C76F5', {
    ExhaustEmissionFile: { title: '废气排放档案', view: configured(outletList, { code: 'PU00053T' }) },
    'ExhaustEmissionFileDetailFile/ExhaustEmissionFileDetailFile': {
      title: '废气排放档案详情',
      view: configured(outletDetail, { code: 'PU00053V' }),
    },
    ...form('ExhaustEmissionFileDetailFile/*RequireInfoPage', '许可要求', subRecordForm),
    ...form('ExhaustEmissionFileDetailFile/*MonitorInfoPage', '监测内容数据', subRecordForm),
    'noGroupreQuire/noGroupreQuire': { title: '无组织排放许可要求', view: subRecordList },
    ...form('noGroupreQuire/*InfoPage', '许可要求', subRecordForm),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/WasteWaterEmissionFile/', '#1C76F5', {
    WasteWaterEmissionFile: { title: '废水排放档案', view: configured(outletList, { code: 'PU00053W' }) },
    'WasteWaterEmissionFileDetailFile/WasteWaterEmissionFileDetailFile': {
      title: '废水排放档案详情',
      view: configured(outletDetail, { code: 'PU00053X' }),
    },
    ...form('WasteWaterEmissionFileDetailFile/*NormInfoPage', '执行标准', subRecordForm),
    ...form('WasteWaterEmissionFileDetailFile/*RequireInfoPage', '许可要求', subRecordForm),
    ...form('WasteWaterEmissionFileDetailFile/*MonitorInfoPage', '监测数据', subRecordForm),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/Surroundings/', '#1C76F5', {
    Surroundings: { title: '周边环境', view: () => import('./SurroundingsPage.vue') },
    ...form('*InfoPage', '敏感目标', () => import('./SensitiveTargetForm.vue')),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSources_common/', '#1C76F5', {
    'select_productfacility/select_productfacility': picker('生产设施的选择'),
    'select_exhaust/select_exhaust': picker('废气排放口的选择'),
    'select_drainage/select_drainage': picker('废水排放口的选择'),
    'select_managementfacility/select_managementfacility': picker('治理设施选择'),
    'select_managementfacility/select_managementfacilityMultiSelect': picker('治理设施选择'),
    'WaterAreaCategory/WaterAreaCategory': picker('水域功能区类别', labelPicker),
  }),
].map((page) => ({ ...page, bounce: false }))

export default [
  ...pages('/pages/APPS/FUN_PollutionSources/', '#1C76F5', {
    PollutionSources: { title: '污染源', watermark: true, view: () => import('./SourceList.vue') },
    'PollutionSourceManage/PollutionSourceManage': { watermark: true, view: () => import('./PollutionSourceHub.vue') },
    'editPollutionSources/editPollutionSources': {
      title: '编辑污染源',
      bar: '#2589EF',
      view: () => import('./SourceEditor.vue'),
    },
    'select_Pollutionlabel/select_Pollutionlabel': {
      title: '选择标签',
      buttons: ['确定'],
      view: () => import('@/pickers/MultiTreePicker.vue'),
    },
    'select_Pollutionlabel/select_Pollutionlabel_single': { title: '选择标签', buttons: ['确定'], view: labelPicker },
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
      view: () => import('./SourceMockupForm.vue'),
    },
  }),
]
