import { pages } from '@/platform/routes'
import { configured } from './configured'

const list = configured(() => import('./RecordList.vue'))
const tabs = configured(() => import('./RecordTabs.vue'))
const detail = configured(() => import('./RecordDetail.vue'))
const basis = configured(() => import('./BasisInfo.vue'))
const record = configured(() => import('./RecordForm.vue'))

export default [
  ...pages('/pages/custom/', '#2589EF', {
    'model1/apps': { view: configured(() => import('./TilePage.vue')) },
    'model1/list': { refresh: true, view: list },
    'model2/list': { refresh: true, view: list },
    'model1/tabList': { view: tabs },
    'model1/tabClassifyPage': { view: tabs },
    'model1/detail': { view: detail },
    'model3/detail': { view: detail },
    'model1/files': { view: basis },
    'model1/basisInfo': { view: basis },
    'model1/classBasisInfo': { view: basis },
    'model4/basisInfo': { view: basis },
    'model1/editInfoPage': { view: record },
    'model2/editInfoPage': { view: record },
    'model3/editInfoPage': { view: record },
  }),
  ...pages('/pages/custom/', '#1C76F5', {
    'model1/filter': {
      title: '筛选',
      buttons: ['重置'],
      bounce: false,
      view: configured(() => import('./MoreConditions.vue')),
    },
    'model1/select': { buttons: ['确定'], bounce: false, view: tabs },
    'model2/select': { buttons: ['确定'], bounce: false, view: list },
    'model1/selectTree': {
      buttons: ['确定'],
      bounce: false,
      view: configured(() => import('./RecordTreePicker.vue')),
    },
    'model1/addInfoPage': { buttons: ['确定'], bounce: false, view: record },
    'model2/addInfoPage': { buttons: ['确定'], bounce: false, view: record },
    'model3/addInfoPage': { buttons: ['确定'], bounce: false, view: record },
    'model4/detail': { buttons: ['确定'], bounce: false, view: configured(() => import('./RowEditor.vue')) },
  }),
]
