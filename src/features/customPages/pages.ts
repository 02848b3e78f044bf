/*
 * Ties the paths under /pages/custom/ to the views that draw them, and exports them as one list.
 * Several paths share one entry and differ only in the props or buttons spread around it. Each
 * view sits behind a dynamic import, which does not run until its function is called.
 */
import { pages } from '@/platform/routes'
import { configured } from './configured'

const form = { isForm: true }
const tiles = { watermark: true, view: configured(() => import('./TileGroups.vue')) }
const list = { watermark: true, view: configured(() => import('./RecordList.vue')) }
const tabs = { watermark: true, view: configured(() => import('./TableTabs.vue')) }
const tree = { watermark: true, view: configured(() => import('./RecordTreePicker.vue')) }
const filter = { watermark: true, view: configured(() => import('./MoreConditions.vue')) }
const detail = { watermark: true, view: configured(() => import('./RecordDetail.vue'), form) }
const basis = { watermark: true, view: configured(() => import('./BasisInfo.vue'), form) }
const record = { watermark: true, view: configured(() => import('./RecordForm.vue'), form) }
const row = { watermark: true, view: configured(() => import('./RowEditor.vue')) }

/**
 * Spread before the view's entry, so a key that both had would come from the view.
 */
const picker = { buttons: ['确定'], bounce: false }
/**
 * A second `props` would replace the first, not join it, so shared props are spread inside:
 * model2/select gets both byField and picking.
 */
const ofField = { byField: true }
const added = { isNew: true }

/**
 * Other modules build these paths from a model number: a table with page 3 opens model3/detail,
 * one with page 2 falls back to model1/detail. A path renamed here has to change there, too.
 */
export default [
  ...pages('/pages/custom/', '#2589EF', {
    'model1/apps': { ...tiles, props: { tips: true } },
    'model1/list': { refresh: true, ...list },
    'model2/list': { refresh: true, ...list, props: ofField },
    'model1/tabList': tabs,
    'model1/tabClassifyPage': tabs,
    'model1/detail': detail,
    'model3/detail': detail,
    'model1/files': { ...basis, props: { folding: 'fields' } },
    'model1/basisInfo': basis,
    'model1/classBasisInfo': { ...basis, props: { folding: 'blocks' } },
    'model4/basisInfo': basis,
    'model1/editInfoPage': record,
    'model2/editInfoPage': { ...record, props: { isPlain: true } },
    'model3/editInfoPage': record,
  }),
  ...pages('/pages/custom/', '#1C76F5', {
    'model1/filter': { title: '筛选', buttons: ['重置'], bounce: false, ...filter },
    'model1/select': { ...picker, ...tabs, props: { picking: true } },
    'model2/select': { ...picker, ...list, props: { ...ofField, picking: true } },
    'model1/selectTree': { ...picker, ...tree },
    'model1/addInfoPage': { ...picker, ...record, props: added },
    'model2/addInfoPage': { ...picker, ...record, props: { ...added, isPlain: true } },
    'model3/addInfoPage': { ...picker, ...record, props: added },
    'model4/detail': { ...picker, ...row },
  }),
]
