import type { PersonReference } from '@/components/forms/pick'
import { AffStatus } from '@/core/enums'
import type { ProjectRow } from '@/pickers/records'
import { hosts } from '../lib/activity'
import { endpoints } from '../lib/api'
import { branches } from '../lib/organisation'
import { holder, isManager, persons, reference } from '../lib/persons'
import { sampleReminders } from '../lib/reminders'
import { contains, dice, inDays, paged, table } from '../lib/store'

interface Project extends Omit<ProjectRow, 'AffairId' | 'ProjectName'> {
  AffName: string
  Manager?: PersonReference
  /** One of `AffStatus`. */
  DataStatus: number
  WaitCheck: boolean
  /** 0 counts the planned duration in calendar days, 1 in work days. */
  DurationFormulaMode: number
}

const names = `
甲醇储罐区安全仪表系统改造
一车间反应釜自动化控制升级
二车间精馏塔节能改造
污水处理站提标改造工程
RTO废气治理设施新建项目
危废暂存间规范化改造
年产2万吨水性树脂扩建项目
年产2万吨水性树脂扩建项目配套公用工程（含循环水站、空压站、变配电室及厂区外管廊）设计、采购、施工总承包
雨污分流及初期雨水收集系统
厂区消防管网更换
盐酸罐区围堰防腐
泄漏检测与修复
特殊作业审批电子化
重大危险源在线监测预警平台
锅炉低氮燃烧改造
循环水站水泵变频改造
全厂防雷接地检测整改
DCS控制室抗爆加固
人员定位系统建设
安全生产标准化二级复评
清洁生产审核
排污许可证重新申请与自行监测方案编制
突发环境事件应急预案修编及备案
职业病危害因素检测
碳排放核算与减排路线图
质检中心实验室通风系统
甲类仓库防爆电气更换
叉车限速与防撞改造
厂区道路及装卸平台修缮
员工安全培训基地
土壤及地下水自行监测
2号导热油炉大修
有机热载体管线保温
`
  .trim()
  .split('\n')

const { NotStart, Underway, InThePause, Completed, Deferred, DeferredCompleted } = AffStatus

export const projects = table('AffairId', (group): Project[] => {
  const luck = dice('projects' + group.GroupId)
  const managers = [holder(group, 'manager'), ...persons(group).all.filter(isManager)]
  return names.flatMap((name, number) =>
    branches(group).map((branch): Project => {
      const DataStatus = luck.pick([
        NotStart,
        Underway,
        Underway,
        Underway,
        Deferred,
        Completed,
        DeferredCompleted,
        InThePause,
      ])
      const isDone = DataStatus === Completed || DataStatus === DeferredCompleted
      const start = DataStatus === NotStart ? luck.number(5, 60) : -luck.number(40, 300)
      const end = isDone
        ? luck.number(start + 20, -5)
        : DataStatus === Deferred
          ? -luck.number(1, 20)
          : luck.number(90, 400)
      return {
        AffName: branch + name,
        // an idea that nobody has taken up yet
        Manager: number % 11 === 10 ? undefined : reference(number % 4 ? luck.pick(managers) : managers[0]!),
        DataStatus,
        WaitCheck: DataStatus === Underway && luck.likely(0.15),
        AffPercent: isDone ? 100 : DataStatus === NotStart ? 0 : luck.number(1, 19) * 5,
        PlanDate: { StartDate: inDays(start), EndDate: inDays(end, luck.pick(['00:00:00', '17:30:00'])) },
        DurationFormulaMode: number % 2,
      }
    }),
  )
})

hosts.projects = (group, id) => {
  const project = projects(group).find(id)
  return (
    project && {
      kind: '项目',
      AffName: project.AffName,
      people: project.Manager ? [project.Manager.PersonnelId] : [],
      mayRead: () => true,
    }
  )
}

sampleReminders.projects = (group, person) =>
  projects(group)
    .all.filter(({ Manager, AffPercent }) => AffPercent && Manager?.PersonnelId === person.PersonnelId)
    .slice(0, 2)
    .map(({ AffairId, AffName }, place) => ({
      RemindType: 3,
      SubFunc: 1 + place,
      RemindId: AffairId,
      Message: (place ? '您负责的项目更新了进度：' : '您负责的项目已立项：') + AffName,
    }))

interface Query {
  Keywords?: string
  /** The states asked for; none are all. */
  DataStatus?: number[]
}

export default endpoints('/uni/Affair/AffProject/', {
  GetProjects({ group, params, json }) {
    const { Keywords, DataStatus }: Query = json('QueryJson', {})
    const found = projects(group).all.filter(
      (project) =>
        contains(Keywords, project.AffName, project.Manager?.LocationName) &&
        (!DataStatus?.length || DataStatus.includes(project.DataStatus)),
    )
    // in lists a project's name has another field than elsewhere
    return paged(found, params, ({ AffName, ...row }): ProjectRow => ({ ...row, ProjectName: AffName }))
  },
})
