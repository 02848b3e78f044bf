import { pages } from '@/platform/routes'

export default [
  ...pages('/pages/custom/', '#2589EF', {
    'model1/apps': {},
    'model1/list': { refresh: true },
    'model2/list': { refresh: true },
    'model1/tabList': {},
    'model1/tabClassifyPage': {},
    'model1/detail': {},
    'model3/detail': {},
    'model1/files': {},
    'model1/basisInfo': {},
    'model1/classBasisInfo': {},
    'model4/basisInfo': {},
    'model1/editInfoPage': {},
    'model2/editInfoPage': {},
    'model3/editInfoPage': {},
  }),
  ...pages('/pages/custom/', '#1C76F5', {
    'model1/filter': { title: '筛选', buttons: ['重置'], bounce: false },
    'model1/select': { buttons: ['确定'], bounce: false },
    'model2/select': { buttons: ['确定'], bounce: false },
    'model1/selectTree': { buttons: ['确定'], bounce: false },
    'model1/addInfoPage': { buttons: ['确定'], bounce: false },
    'model2/addInfoPage': { buttons: ['确定'], bounce: false },
    'model3/addInfoPage': { buttons: ['确定'], bounce: false },
    'model4/detail': { buttons: ['确定'], bounce: false },
  }),
]
