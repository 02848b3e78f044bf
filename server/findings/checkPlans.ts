import type { PlanChoice } from '@/features/checks/plans'
import { endpoints } from '../lib/api'
import type { Group } from '../lib/organisation'
import { holder, reference } from '../lib/persons'
import { inDays, table } from '../lib/store'
import { allNodes } from '../lib/trees'
import { checkNatures } from './checkNatures'
import { both, type Edition } from './dangerSources'

/** Plans, their natures, and when they begin and end, in days from today. */
const lines: Record<Edition, string> = {
  environmental: `
一季度废气治理设施专项检查 | 废气治理 | -6 | 20
危险废物规范化管理检查 | 危险废物 | 3 | 10
雨季前雨污分流检查 | 废水治理、日巡检 | 30 | 45
环保督察整改“回头看” | 环保督察整改复查 | -20 | -2`,
  safety: `
节前综合性安全检查 | 综合性检查、节假日检查 | -3 | 8
消防设施月度检查 | 消防安全 | -1 | 5
承包商特殊作业现场检查 | 危险作业 | 2 | 30
冬季防冻防滑专项检查 | 防冻防滑 | -25 | 15
配电室和临时用电检查 | 电气安全、车间巡检 | -12 | -4`,
}

function samples(edition: Edition, group: Group) {
  const natures = allNodes(checkNatures[edition](group))
  const departments = allNodes(group.departments).filter(({ ItemData }) => ItemData)
  return lines[edition]
    .trim()
    .split('\n')
    .map((line, place) => {
      const [PlanName = '', names = '', start, end] = line.split(' | ')
      const CheckPersons = [holder(group, 'checker'), holder(group, place % 2 ? 'manager' : 'worker')].map(reference)
      return {
        PlanNo: `JH${inDays(-30).slice(0, 7).replace('-', '')}${`${place + 1}`.padStart(3, '0')}`,
        PlanName,
        SecCheckProps: natures.filter(({ Name }) => names.split('、').includes(Name)),
        CheckPersons,
        CheckGroups: [departments[place % departments.length]!].map(({ Id, Name }) => ({
          GroupId: Id,
          GroupName: Name,
        })),
        StartDate: inDays(Number(start)),
        EndDate: inDays(Number(end)),
      }
    })
}

/** What is to be checked, by whom and when. */
export const checkPlans = both((edition) =>
  table('SecCheckPlanId', (group) => samples(edition, group), `${edition} plan`),
)

const joined = <Item>(items: Item[], name: (item: Item) => string) => items.map(name).join('、')

const inEdition = (edition: Edition, prefix: string) =>
  endpoints(`${prefix}SecCheck/`, {
    GetSelectSecCheckPlans: ({ group }): PlanChoice[] =>
      checkPlans[edition](group).all.map((plan) => ({
        SecCheckPlanId: plan.SecCheckPlanId,
        PlanNo: plan.PlanNo,
        PlanName: plan.PlanName,
        SecCheckProp: joined(plan.SecCheckProps, ({ Name }) => Name),
        CheckPersons: joined(plan.CheckPersons, ({ LocationName }) => LocationName),
        CheckGroups: joined(plan.CheckGroups, ({ GroupName }) => GroupName),
        StartDate: plan.StartDate,
        EndDate: plan.EndDate,
      })),
  })

export default [inEdition('environmental', '/and/'), inEdition('safety', '/and/Security/')]
