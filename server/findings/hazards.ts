/*
 * Answers requests for check items out of two hard-coded texts, with one set of endpoints for each
 * key of `items`. The key picks the text, forms the middle of the endpoint path and goes to
 * `table` beside the parsed records, so both families run through the same code.
 */
import type { CheckItem } from '@/components/scan/siteCodes'
import { endpoints } from '../lib/api'
import { table } from '../lib/store'
import './reminders'

const items = {
  AffCheckHitTro: `
危废暂存间 | B02 | 危废包装无破损、无渗漏，标签完整 | 安全环保部
污水处理站 | C11 | 在线监测数据正常，曝气设备运转良好 | 公用工程车间
二车间废气治理设施 | C07 | 活性炭吸附装置压差在规定范围内 | 二车间`,
  'Security/AffCheckHitTro': `
甲醇储罐区 | A01 | 可燃气体报警器在线，无报警、无故障 | 安全环保部
一车间反应釜区 | B05 | 安全阀、爆破片完好，铅封未动 | 一车间
配电室 | D09 | 门窗与防小动物挡板完好 | 设备部`,
}

/** What has to be looked at regularly; the two editions know nothing of each other's. */
const checkItems = (family: keyof typeof items) =>
  table(
    'HidTroubleId',
    () =>
      items[family]
        .trim()
        .split('\n')
        .map((line): Omit<CheckItem, 'HidTroubleId'> & { CheckGroupName: string } => {
          // The bar separates only with a space on either side. A line with fewer than four parts
          // gets '' for the rest instead of undefined.
          const [DangerSrcName = '', HidTroubleCode = '', HidTroubleName = '', CheckGroupName = ''] = line.split(' | ')
          return { DangerSrcName, HidTroubleCode, HidTroubleName, CheckGroupName, CanProcess: true }
        }),
    family,
  )

export default Object.keys(items).map((family) => {
  const all = checkItems(family as keyof typeof items)
  return endpoints(`/and/${family}/`, {
    GetHidTrouble: ({ group, params }) => all(group).get(params.HidTroubleId),
    CheckNormal({ group, params }) {
      all(group).get(params.HidTroubleId).CanProcess = false
    },
  })
})
