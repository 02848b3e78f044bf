/*
 * Builds the risk routes in three sets: environmental pages, safety pages that `twins` derives
 * from them under another path with their own titles and buttons, and older pages with their own
 * analysis view. The older list loads the same component as the environmental one, told apart by
 * `isOld`.
 */
import { pages, twins } from '@/platform/routes'

const list = () => import('./RiskList.vue')

const environmental = pages('/pages/APPS/FUN_RiskControl/', '#1C76F5', {
  RiskControl: {
    title: '环境因素分析',
    buttons: [{ text: '环境因素清单', size: 15, width: 105 }],
    bounce: false,
    watermark: true,
    view: () => import('./RiskAnalysis.vue'),
  },
  'riskList/riskList': { title: '环境因素清单', view: list },
})

export default [
  ...environmental,
  ...twins(environmental, '/pages/APPS/FUN_RiskControl/', '/pages/APPS/FUN_SecRiskControl/', {
    RiskControl: { title: '风险分析', buttons: [{ text: '风险清单', size: 15, width: 105 }] },
    'riskList/riskList': { title: '风险清单' },
  }),
  ...pages('/pages/index/simple_click/environment_check/riskctr/', '#1C76F5', {
    'znfx/znfx': {
      title: '智能分析',
      buttons: [{ text: '风控清单', size: 15, width: 75 }],
      view: () => import('./OldRiskAnalysis.vue'),
    },
    'fkqd/fkqd': { title: '风控清单', view: list, props: { isOld: true } },
  }),
]
