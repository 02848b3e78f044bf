import { pages, type RouteRow } from '@/platform/routes'

/** The three pages of a form: to add a record, to edit it and to look at it. */
function form(name: string, subject: string): Record<string, RouteRow> {
  const address = (purpose: string) => name.replace(/\*(\w+)/, `${purpose}$1/${purpose}$1`)
  return {
    [address('add')]: { title: `添加${subject}`, buttons: ['确定'] },
    [address('edit')]: { title: `编辑${subject}` },
    [address('detail')]: { title: `${subject}详情` },
  }
}

const withoutBounce = [
  ...pages('/pages/APPS/FUN_PollutionSources/map/', '#1C76F5', {
    listmap: { title: '地图图示' },
    sign: { title: '地图标记' },
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/ProductProcess/', '#1C76F5', {
    ProductProcess: { title: '生产流程' },
    ...form('*InfoPage', '生产流程数据'),
    'productionFacilities/productionFacilities': { title: '废气生产设施' },
    ...form('productionFacilities/*InfoPage', '生产设施'),
    'gasManageFacilities/gasManageFacilities': { title: '废气治理设施' },
    ...form('gasManageFacilities/*InfoPage', '废气治理设施'),
    'wastewaterSources/wastewaterSources': { title: '废水来源' },
    ...form('wastewaterSources/*InfoPage', '废水来源'),
    'wastewaterManageFacilities/wastewaterManageFacilities': { title: '废水治理设施' },
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/ExhaustEmissionFile/', '#1C76F5', {
    ExhaustEmissionFile: { title: '废气排放档案' },
    'ExhaustEmissionFileDetailFile/ExhaustEmissionFileDetailFile': { title: '废气排放档案详情' },
    ...form('ExhaustEmissionFileDetailFile/*RequireInfoPage', '许可要求'),
    ...form('ExhaustEmissionFileDetailFile/*MonitorInfoPage', '监测内容数据'),
    'noGroupreQuire/noGroupreQuire': { title: '无组织排放许可要求' },
    ...form('noGroupreQuire/*InfoPage', '许可要求'),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/WasteWaterEmissionFile/', '#1C76F5', {
    WasteWaterEmissionFile: { title: '废水排放档案' },
    'WasteWaterEmissionFileDetailFile/WasteWaterEmissionFileDetailFile': { title: '废水排放档案详情' },
    ...form('WasteWaterEmissionFileDetailFile/*NormInfoPage', '执行标准'),
    ...form('WasteWaterEmissionFileDetailFile/*RequireInfoPage', '许可要求'),
    ...form('WasteWaterEmissionFileDetailFile/*MonitorInfoPage', '监测数据'),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/Surroundings/', '#1C76F5', {
    Surroundings: { title: '周边环境' },
    ...form('*InfoPage', '敏感目标'),
  }),
  ...pages('/pages/APPS/FUN_PollutionSources/PollutionSources_common/', '#1C76F5', {
    'select_productfacility/select_productfacility': { title: '生产设施的选择', buttons: ['确定'], refresh: true },
    'select_exhaust/select_exhaust': { title: '废气排放口的选择', buttons: ['确定'], refresh: true },
    'select_drainage/select_drainage': { title: '废水排放口的选择', buttons: ['确定'], refresh: true },
    'select_managementfacility/select_managementfacility': { title: '治理设施选择', buttons: ['确定'], refresh: true },
    'select_managementfacility/select_managementfacilityMultiSelect': {
      title: '治理设施选择',
      buttons: ['确定'],
      refresh: true,
    },
    'WaterAreaCategory/WaterAreaCategory': { title: '水域功能区类别', buttons: ['确定'], refresh: true },
  }),
].map((page) => ({ ...page, bounce: false }))

export default [
  ...pages('/pages/APPS/FUN_PollutionSources/', '#1C76F5', {
    PollutionSources: { title: '污染源' },
    'PollutionSourceManage/PollutionSourceManage': {},
    'editPollutionSources/editPollutionSources': { title: '编辑污染源', bar: '#2589EF' },
    'select_Pollutionlabel/select_Pollutionlabel': { title: '选择标签', buttons: ['确定'] },
    'select_Pollutionlabel/select_Pollutionlabel_single': { title: '选择标签', buttons: ['确定'] },
  }),
  ...withoutBounce,
  ...pages('/pages/APPS/SourcesOfPollution/', '#1C76F5', {
    SourcesOfPollution: { title: '污染源' },
    'PollutionSourceManagement/PollutionSourceManagement': { title: '污染源管理' },
    'editPollutionSources/editPollutionSources': { title: '编辑污染源', bar: '#2589EF' },
  }),
]
