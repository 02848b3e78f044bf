import type { Flow, FlowPoint } from '@/features/pollution/flow'
import { dice, idOf } from '../lib/store'

export type Medium = 'gas' | 'water'

/** What waste arises from, what treats it, and where it leaves, each with the code that its numbers begin with. */
const parts: Record<Medium, [code: string, names: string][]> = {
  gas: [
    ['MF', '反应釜 干燥机 离心机 投料口 储罐呼吸口 导热油炉 包装机 真空泵 蒸馏塔 装车鹤管 实验室通风橱 污水站加盖池'],
    ['TA', '碱液喷淋塔 活性炭吸附装置 布袋除尘器 蓄热式热氧化炉 冷凝回收装置 生物滤池'],
    ['DA', '工艺废气排气筒 锅炉烟囱 粉尘排气筒 污水站排气筒'],
  ],
  water: [
    ['FS', '工艺废水 生活污水 设备清洗水 初期雨水 循环冷却排水 地面冲洗水 实验室废水'],
    ['TW', '调节池 化学混凝沉淀 厌氧生化池 芬顿氧化 化粪池'],
    ['DW', '污水总排口 雨水排口'],
  ],
}

/** A flow with so many points in each column. `kind` tells its ids from those of other flows. */
export function sampleFlow(kind: string, medium: Medium, counts: readonly number[]): Flow {
  const luck = dice(kind)
  const columns = parts[medium].map(([code, text], column) => {
    const names = text.split(' ')
    return Array.from({ length: counts[column]! }, (_, place): FlowPoint => {
      const round = place < names.length ? '' : `${Math.floor(place / names.length) + 1}#`
      return {
        Id: idOf(kind + code, place),
        Name: `${round}${names[place % names.length]}(${code}${String(place + 1).padStart(3, '0')})`,
        // of waste water, whether it comes from a production facility or from elsewhere
        Flag: medium === 'water' && column === 0 ? place % 3 : 0,
        Froms: [],
        Tos: [],
      }
    })
  })
  const [first = [], second = [], third = []] = columns
  connect(first, second)
  connect(second, third)
  return { Points1: first, Points2: second, Points3: third }

  function connect(from: FlowPoint[], to: FlowPoint[]) {
    if (!to.length) return
    for (const [place, point] of from.entries()) {
      const targets = new Set([to[place % to.length]!, ...(luck.likely(0.2) ? [luck.pick(to)] : [])])
      for (const target of targets) {
        point.Tos.push(target.Id)
        target.Froms.push(point.Id)
      }
    }
  }
}

export const partsOf = ({ Points1, Points2, Points3 }: Flow) => [...Points1, ...Points2, ...Points3]

/** The part of a flow that ends at one outlet. */
export function flowTo(id: string, { Points1, Points2, Points3 }: Flow): Flow {
  const leadingTo = (points: FlowPoint[], next: FlowPoint[]) => {
    const ids = next.map(({ Id }) => Id)
    return points
      .map((point) => ({ ...point, Tos: point.Tos.filter((to) => ids.includes(to)) }))
      .filter(({ Tos }) => Tos.length)
  }
  const third = Points3.filter(({ Id }) => Id === id)
  const second = leadingTo(Points2, third)
  return { Points1: leadingTo(Points1, second), Points2: second, Points3: third }
}
