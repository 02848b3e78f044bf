import { glyph, pages } from '@/platform/routes'

export default pages('/pages/index/simple_click/environment_check/inspection/', '#1C76F5', {
  'rcxj/rcxj': { title: '日常巡检' },
  'xzxjbg/xzxjbg': { title: '巡检报告', buttons: [glyph('delete')] },
  'xjbg/xjbg': { title: '巡检报告' },
  'zgbg/zgbg': { title: '整改报告', buttons: ['确定'] },
  'fjbg/fjbg': { title: '复检报告', buttons: ['确定'] },
})
