import { pages } from '@/platform/routes'
import { configured } from './configured'

const shown = (...view: Parameters<typeof configured>) => ({ watermark: true, view: configured(...view) })

const list = shown(() => import('./RecordList.vue'))
const tabs = shown(() => import('./RecordTabs.vue'))
const detail = shown(() => import('./RecordDetail.vue'))
const basis = shown(() => import('./BasisInfo.vue'))
const record = shown(() => import('./RecordForm.vue'))

export default [
  ...pages('/pages/custom/', '#2589EF', {
    'model1/apps': shown(() => import('./TilePage.vue')),
    'model1/list': { refresh: true, ...list },
    'model2/list': { refresh: true, ...list },
    'model1/tabList': tabs,
    'model1/tabClassifyPage': tabs,
    'model1/detail': detail,
    'model3/detail': detail,
    'model1/files': basis,
    'model1/basisInfo': basis,
    'model1/classBasisInfo': basis,
    'model4/basisInfo': basis,
    'model1/editInfoPage': record,
    'model2/editInfoPage': record,
    'model3/editInfoPage': record,
  }),
  ...pages('/pages/custom/', '#1C76F5', {
    'model1/filter': {
      title: '筛选',
      buttons: ['重置'],
      bounce: false,
      ...shown(() => import('./MoreConditions.vue')),
    },
    'model1/select': { buttons: ['确定'], bounce: false, ...tabs },
    'model2/select': { buttons: ['确定'], bounce: false, ...list },
    'model1/selectTree': { buttons: ['确定'], bounce: false, ...shown(() => import('./RecordTreePicker.vue')) },
    'model1/addInfoPage': { buttons: ['确定'], bounce: false, ...record },
    'model2/addInfoPage': { buttons: ['确定'], bounce: false, ...record },
    'model3/addInfoPage': { buttons: ['确定'], bounce: false, ...record },
    'model4/detail': { buttons: ['确定'], bounce: false, ...shown(() => import('./RowEditor.vue')) },
  }),
]
