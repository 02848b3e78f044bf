/*
 * Joins the endpoint families for custom pages into one list; the bare imports, such as trees, run
 * so that their pages get registered.
 */
import { endpoints } from '../lib/api'
import definedPages from './definedPages'
import './chemicals'
import './contractors'
import equipment from './equipment'
import './monitoring'
import './plant'
import supplies from './supplies'
import './trees'

const explanations: Record<string, string> = {
  permit:
    '<h3>排污许可证编号</h3><p style="line-height: 100%;">由生态环境主管部门核发，共 22 位，印在许可证正本的右上角。</p>',
  supply: '<p>使用前检查压力和有效期，用后当班补齐。</p>',
  photos: '<p>请拍摄厂区大门、总平面图和主要装置，每张照片能看清铭牌。</p>',
}

export default [
  definedPages,
  equipment,
  supplies,
  endpoints('/uni/Home/', {
    // An id without an entry gives an empty string.
    GetExplain: ({ params }) => explanations[params.id] ?? '',
  }),
]
