/*
 * Lists the routes of the rating pages in two groups, one for each path prefix, and exports them
 * as one flat array. A key completes the prefix, and its entry gives the title, the view and,
 * where needed, a bar colour, buttons or props. Views are imported dynamically, so a component
 * loads only once its `view` is called.
 */
import { glyph, pages } from '@/platform/routes'

export default [
  ...pages('/pages/APPS/FUN_AssessmentLevel/', '#2589EF', {
    AssessmentLevel: { title: '标准化评级', view: () => import('./RatingList.vue') },
    'screen/screen': {
      title: '筛选',
      bar: '#1C76F5',
      buttons: ['重置'],
      view: () => import('./RatingFilter.vue'),
    },
    'editAssessmentLevelReport/editAssessmentLevelReport': {
      title: '标准化评级详情',
      view: () => import('./RatingEditor.vue'),
    },
    'selectProp/selectProp': {
      title: '选择标签',
      bar: '#1C76F5',
      buttons: ['确定'],
      // This view is shared with other features, so `props` carries what is particular to ratings.
      view: () => import('@/pickers/MultiTreePicker.vue'),
      props: { tree: 'ratingLabels' },
    },
  }),
  ...pages('/pages/APPS/FUN_AssessmentLevel/detailAssessmentLevelReport/', '#2589EF', {
    detailAssessmentLevelReport: { title: '标准化评级详情', view: () => import('./ScoreTree.vue') },
    'environmentalFacility/environmentalFacility': { title: '环保设施', view: () => import('./ScoreItemPage.vue') },
    'factoryEnvironment/factoryEnvironment': {
      title: '厂区环境',
      buttons: [glyph('question-circle')],
      view: () => import('./PlantEnvironment.vue'),
    },
  }),
]
