/*
 * Builds a sample table of check results per group and edition by crossing four checks with the
 * edition's six lines of findings, which gives 24 results each. Ids and dates are derived from the
 * positions of check and line.
 */
import type { CheckedResult } from '@/features/checks/awards'
import type { Group } from '../lib/organisation'
import { holder } from '../lib/persons'
import { idOf, inDays, table } from '../lib/store'
import { both, type Edition } from './dangerSources'

/** Items, what the check found, and its status. */
const found: Record<Edition, string> = {
  environmental: `
1、废气收集罩完好，无破损\\n2、活性炭箱按期更换 | 三号集气罩软管脱落，已现场恢复。 | 1
危险废物分类存放，标签齐全 | 两只吨袋未封口，标签缺少产生日期。 | 2
污水站加药记录完整 | 记录完整，加药量与水量相符。 | 0
雨水排放口阀门处于关闭状态 | 阀门关闭，钥匙由值班长保管。 | 0
1、噪声设备隔声罩关闭\\n2、厂界无明显异响\\n3、夜间不进行装卸作业 | 空压机房门未关闭。 | 1
在线监测小屋温度、标气在有效期内 | 标气已过期12天，需立即更换并重新校准。 | 2`,
  safety: `
1、灭火器压力正常，铅封完好\\n2、消火栓箱内器材齐全 | 抽查12具灭火器，均符合要求。 | 0
配电柜前0.8米内无杂物 | 三号配电柜前堆放纸箱，影响应急操作。 | 2
动火作业票审批齐全，监火人在场 | 监火人中途离开作业现场。 | 1
叉车驾驶员持证上岗 | 驾驶员证件有效，车辆日检记录完整。 | 0
1、受限空间作业前进行气体检测\\n2、救援器材摆放到位 | 检测记录间隔超过两小时，缺少一次复测。 | 2
安全出口畅通，疏散指示灯常亮 | 东侧疏散指示灯不亮，当班已更换。 | 1`,
}

const checks = [
  ['春季综合性检查', '恒安设备安装有限公司'],
  ['节前专项检查', '一车间'],
  ['承包商现场检查', '江北建筑工程有限公司'],
  ['月度例行检查', '二车间'],
] as const

export interface StoredResult extends CheckedResult {
  SecCheckId: string
}

/** What checks found, the newest first. */
export const checkResults = both((edition) =>
  table(
    'SecCheckItemResultId',
    (group: Group): StoredResult[] =>
      checks.flatMap(([PlanName, ByCheck], check) =>
        found[edition]
          .trim()
          .split('\n')
          .map((line, place) => {
            // The `\\n` in a name is still a backslash and an n here, which is why splitting by
            // line left it whole; it becomes a real line break only below.
            const [name = '', Result = '', status] = line.split(' | ')
            return {
              SecCheckId: idOf(`${edition} check${group.GroupId}`, check),
              SecCheckItemId: idOf(`${edition} check item${group.GroupId}`, 100 * check + place),
              SecCheckItemName: name.replaceAll('\\n', '\n'),
              ByCheck,
              PlanName,
              CheckStatus: Number(status),
              Result,
              CheckPersons: [holder(group, 'checker'), holder(group, 'manager')]
                .map(({ LocationName }) => LocationName)
                .join('、'),
              CreateDate: inDays(-3 - 9 * check, `${10 + place}:20:00`),
            }
          }),
      ),
    `${edition} result`,
  ),
)
