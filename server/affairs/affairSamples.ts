/*
 * Builds the affairs that a group starts with, from a table of texts and short lists of courses,
 * casts and grades. The table is parsed once, when the module loads. sampleAffairs then goes
 * through every place and every line of the table, and a running number picks the course, the cast
 * and the grade. progressOf turns the days of the course into dates and submissions. The draws of
 * people and of extra age share one dice, so adding, dropping or moving a draw can change the
 * affairs that follow.
 */
import { AffMarkGrade, AffStatus } from '@/core/enums'
import { allLabels } from '../lib/labels'
import { branches, type Group } from '../lib/organisation'
import { persons, reference } from '../lib/persons'
import { addressAt, places } from '../lib/places'
import { dice, idOf, inDays, newestFirst } from '../lib/store'
import { beginAffair } from './affairPast'
import type { AffairFields, Submission } from './affairRecords'

// name | description | amount and unit | label | number of the project; a line further in is a part of the one above
const work = `
甲醇储罐区可燃气体报警器年度校验 | 联系计量院到厂校验，校验期间安排专人巡检，报告归档。 | 48 个 | 设备检修 | 1
  拆检3号罐氮封阀 | 更换膜片并做气密试验。 | 3 台 | 设备检修 | 1
  校验甲醇泵区报警探头 | 与储罐区同批送检，先装备用探头。 | 12 个 | 设备检修 | 1
整改园区检查发现的危废标识缺失 | 暂存间门口及每个分区补贴新版标识，拍照上报。 | | 环保整改 | 6
编制三季度应急演练方案 | 以盐酸罐区泄漏为背景，明确各组职责和集合地点。 | | 教育培训 |
一车间反应釜温度联锁测试 | 停车窗口只有半天，请提前确认仪表和工艺人员到位。 | 6 台 | 安全整改 | 2
清理雨水收集池淤泥 | 清理前检测硫化氢，作业票现场审批。 | 2 处 | 环保整改 | 9
更换甲类仓库失效的灭火器 | 过期及压力不足的全部更换，登记新的有效期。 | 64 个 | 安全整改 |
组织新员工三级安全教育 | 本批共18人，考试不合格的补考一次。 | 18 个 | 教育培训 | 30
污水处理站鼓风机轴承更换 | 备件已到库，更换后连续观察24小时。 | 2 台 | 设备检修 | 4
提交排污许可证执行季报 | 数据与在线监测平台核对一致后再提交。 | | 资料归档 | 22
二车间精馏塔再沸器清洗 | 委托有资质单位化学清洗，废液按危废处置。 | 1 台 | 设备检修 | 3
RTO进口浓度超标原因排查 | 对照生产班次和阀门动作记录，三天内给出结论。 | | 环保整改 | 5
完善特殊作业票证台账 | 动火、受限空间、高处作业票补齐签字并扫描归档。 | 120 件 | 资料归档 | 13
厂区道路限速标线重新划设 | 夜间施工，装卸区先行。 | 1.6 公里 | 安全整改 | 29
客户审核问题项关闭 | 共7项，逐项附整改前后照片。 | 7 项 | 客户审核 |
  补充原料供应商资质文件 | 缺少的资质向采购部索取。 | 5 件 | 客户审核 |
重大危险源在线监测数据补传 | 中断期间的数据从控制系统导出后补传。 | | 政府检查 | 14
叉车司机证件复审 | 三名司机证件下月到期，提前报名。 | 3 个 | 教育培训 |
循环水站加药泵改造 | 由人工加药改为按电导率自动加药。 | 2 台 | 技术改造 | 16
防雷接地电阻检测 | 重点检测储罐区和控制室。 | 86 处 | 设备检修 | 17
职业病危害因素岗位告知牌更新 | 按最新检测结果更新告知牌内容。 | 24 块 | 安全整改 | 24
盐酸罐区围堰裂缝修补 | 修补后做24小时闭水试验。 | 35 米 | 安全整改 | 11
配电室绝缘垫更换 | 老化开裂的全部更换。 | 40 米 | 设备检修 |
泄漏检测与修复第二轮复测 | 首轮泄漏点修复后15日内复测。 | 310 处 | 环保整改 | 12
安全生产月宣传活动 | 包括知识竞赛、家属开放日和隐患随手拍评比。 | | 教育培训 |
导热油炉外部检验 | 检验前完成仪表和安全阀校验。 | 1 台 | 政府检查 | 32
质检中心通风柜面风速测试 | 低于0.5米每秒的停用整改。 | 14 台 | 设备检修 | 26
突发环境事件应急物资盘点 | 缺少和过期的物资列出采购清单。 | | 资料归档 | 23
人员定位系统基站补点 | 包装区和甲类仓库信号弱，各补两个基站。 | 4 个 | 技术改造 | 19
外包施工队伍入厂安全交底 | 交底记录当天归档，未交底不得入厂。 | 26 个 | 教育培训 | 7
消防泵每月试运行 | 记录启动时间、压力和油位。 | 2 台 | 设备检修 | 10
DCS控制室空调滤网清洗 | 避开交接班时间。 | 6 台 | 设备检修 | 18
危险化学品登记信息变更 | 新增两种原料，补充安全技术说明书。 | 2 项 | 政府检查 | 7
年产2万吨水性树脂扩建项目配套公用工程（含循环水站、空压站、变配电室及厂区外管廊）施工图会审意见逐条回复与确认 | 设计院要求一周内回复。 | 43 条 | 技术改造 | 8
清洁生产审核<b>中期</b>材料整理 | 能耗与物耗数据 < 3% 的差异需要说明原因。 | | 资料归档 | 21
锅炉低氮燃烧器调试 | 氮氧化物排放浓度稳定低于30毫克后验收。 | 1 套 | 环保整改 | 15
土壤隐患排查报告修改 | 按专家意见修改后重新提交。 | | 资料归档 | 31
班组安全活动记录抽查 | 每个班组抽查两个月的记录。 | 12 件 | 资料归档 |
员工食堂燃气报警联动测试 | 测试报警、切断和排风三项联动。 | 3 套 | 安全整改 |
`
  .trim()
  .split('\n')
  .map((line) => {
    // The missing project of a line that ends in a bar becomes Number(''), which is 0, and later
    // counts as no project.
    const [name = '', Remark = '', amount = '', label = '', project] = line.split('|').map((text) => text.trim())
    // "1.6 公里" gives a total of 1.6 and its unit; an empty amount gives an empty Total, and so 100
    // percent.
    const [Total, Unit = ''] = amount.split(' ')
    const Workload = Total ? { Total: Number(Total), Unit } : { Total: 100, Unit: '%' }
    // The untrimmed line shows whether it is a part. The trim of the whole text strips the
    // indentation of its very first line, so that one has to be a whole.
    return { name, Remark, Workload, label, project: Number(project), isPart: line.startsWith(' ') }
  })

/** How an affair goes, in days from today. */
interface Course {
  /**
   * Days before today are negative: [-4, 6] started four days ago and ends in six.
   */
  plan: [start: number, end: number]
  begun?: number
  /**
   * Left out for rejected work, which is open again and so has no end.
   */
  ended?: number
  /** The share of the work that is done. */
  done?: number
  halt?: AffairFields['Halt']
  /** Nobody has to accept it. */
  free?: boolean
  /**
   * Without it nothing has been handed in, and the affair gets no submission.
   */
  check?: 'waits' | 'passed' | 'rejected'
}

/**
 * There are 13 courses, 7 casts and 4 grades, numbers without a common factor, so the same three
 * positions meet again only after 364 affairs. Another entry in one of the lists shifts the
 * choices of nearly all affairs.
 */
const courses: Course[] = [
  { plan: [-4, 6], begun: -4, done: 0.4 },
  { plan: [-30, -12], begun: -31, ended: -14, done: 1, check: 'passed' },
  { plan: [-15, -5], halt: AffStatus.Canceled },
  { plan: [-18, -5], begun: -18, ended: -5, done: 1, free: true },
  { plan: [-6, 0], begun: -6, done: 0.8, free: true },
  { plan: [3, 12] },
  { plan: [-12, 8], begun: -12, done: 0.3, halt: AffStatus.InThePause },
  { plan: [-2, 9] },
  { plan: [-21, -3], begun: -19, done: 0.7 },
  { plan: [-9, 2], begun: -9, ended: -1, done: 1, check: 'waits' },
  { plan: [-11, 1], begun: -10, ended: -2, done: 1, check: 'waits' },
  { plan: [-28, -10], begun: -26, ended: -7, done: 1, check: 'passed' },
  { plan: [-16, 4], begun: -15, done: 0.9, check: 'rejected' },
]

// who assigned it, who does it, who accepts it, who takes part, who gets a copy; "-" is anybody
const casts = `
admin manager checker worker,- -
manager worker checker - admin
checker - manager manager worker
manager checker admin worker none
worker manager checker none -
manager - manager worker checker
worker worker - checker manager
`
  .trim()
  .split('\n')

/** Most work of the larger group is that of others than those who sign in by a short name. */
const strangers = '- - - -,- -'

/**
 * Normal stands twice, so that half of the affairs have no urgency.
 */
const { Normal, Urgency, VeryUrgent } = AffMarkGrade
const grades = [Normal, Urgency, Normal, VeryUrgent]

/** The building that the work names, else the middle of the plant. */
const siteOf = (name: string) =>
  places.find(({ Location }) => name.includes(Location.split('公司').at(-1)!)) ?? {
    Location: addressAt(119.95, 32.16),
    Lng: 119.95,
    Lat: 32.16,
  }

/** The work above as affairs: once, or in each of 21 plants of every branch, which makes ten thousand. */
export function sampleAffairs(group: Group): (AffairFields & { AffairId: string })[] {
  // Used by cast and for the age of finished work, in the order in which the affairs are built.
  const luck = dice('affairs' + group.GroupId)
  const everybody = persons(group).all
  // Persons without an account share the key undefined, which no role asks for.
  const holders = new Map(everybody.map((person) => [person.Account as string | undefined, person]))
  // A role that is no account, such as "-", falls back to a drawn person; "none" gives an empty
  // list. "worker,-" gives the worker and one person drawn.
  const cast = (roles = '') =>
    roles === 'none' ? [] : roles.split(',').map((role) => reference(holders.get(role) ?? luck.pick(everybody)))
  const known = allLabels(group)
  const count = branches(group).length
  // Hides the imported places inside this function; siteOf stands outside and still searches the
  // import. A branch with an empty name is one place whose affairs get no prefix.
  const places = branches(group).flatMap((branch, at) =>
    branch ? Array.from({ length: 21 }, (_, plant) => ({ at, name: `${branch}${plant + 1}号装置` })) : { at, name: '' },
  )
  // Both run on across places: the number makes ids differ between plants, and whole holds the id
  // of the last line that was not a part.
  let number = 0
  let whole = ''

  const affairs = places.flatMap((place) =>
    work.map(({ name, Remark, Workload, label, project, isPart }) => {
      // The choices read the number before it is raised for the id, so the first affair takes
      // course 0 and the id made from 1.
      const course = courses[number % courses.length]!
      // In the plants one affair in eight has a cast with named accounts; the others are left to
      // drawn people.
      const roles = place.name && number % 8 ? strangers : casts[number % casts.length]!
      const MarkGrade = grades[number % grades.length]!
      const AffairId = idOf('affair' + group.GroupId, ++number)
      // Has to precede the literal below. It works because parts directly follow their whole in
      // the table.
      if (!isPart) whole = AffairId
      const [creator, manager, checker, participants, copies] = roles.split(' ')
      // Each of these three is a single role and never "none", so each list has exactly one entry,
      // as the cast to a tuple claims.
      const [CreatePerson, Manager, Checker] = [...cast(creator), ...cast(manager), ...cast(checker)] as [Ref, Ref, Ref]
      // The project number must match the order in which projects are numbered: with 3 branches,
      // project 2 in the branch at index 1 is (2 - 1) * 3 + 1 + 1 = 5.
      const affair: AffairFields & { AffairId: string } = {
        AffairId,
        AffName: place.name + name,
        Remark,
        MarkGrade,
        Workload: { ...Workload, Complated: partOf(Workload.Total, course.done) },
        CreatePerson,
        Manager,
        Checker,
        Participants: cast(participants),
        CopyTos: cast(copies),
        Labels: known.filter(({ LabelName }) => LabelName === label),
        Location: siteOf(name),
        ParentId: isPart ? whole : '',
        // projects are numbered by work and branch
        ProjectId: project ? idOf('AffairId' + group.GroupId, (project - 1) * count + place.at + 1) : '',
        ...progressOf(course, Manager, Checker, luck.number(0, place.name ? 300 : 40)),
      }
      // Set afterwards, as the function needs the finished affair itself.
      affair.begin = (activity) => beginAffair(group, affair, activity)
      return affair
    }),
  )
  return affairs.sort(newestFirst)
}

/** Whole pieces, as long as not all is done. */
const partOf = (total: number, share = 0) => (share === 1 ? total : Math.floor(total * share))

type Ref = ReturnType<typeof reference>

/** The dates of an affair and what came of it. What is over may have been over for some days more. */
function progressOf(course: Course, Submitor: Ref, Checker: Ref, since: number) {
  const { plan, begun, ended, halt, free, check } = course
  // Moves all dates of a finished affair back by the same days, so its lateness stays as the
  // course has it. Work that waits for acceptance is not moved.
  const earlier = ended && check !== 'waits' ? since : 0
  // Compares with undefined, since day 0 is today and a valid day.
  const at = (day: number | undefined, time: string) => (day === undefined ? '' : inDays(day - earlier, time))
  // The default serves rejected work, which has no end: handed in three days ago and turned down
  // two days ago.
  const submit = (day = -3): Submission => ({
    Submitor,
    SubmitDate: at(day, '16:30:00'),
    Checker,
    CheckStatus: check === 'passed' ? 1 : check === 'rejected' ? 2 : 0,
    CheckDate: check === 'waits' ? '' : at(day + 1, '09:10:00'),
    Opinion: check === 'rejected' ? '现场仍有遗留问题，请整改后重新提交。' : '',
    ActDate: { StartDate: at(begun, '08:40:00'), EndDate: at(day, '16:20:00') },
  })
  // Work planned for later was still created in the past: a start in 3 days gives min(3, 0) - 2,
  // two days ago.
  return {
    CreateDate: at(Math.min(plan[0], 0) - 2, '14:25:00'),
    PlanDate: { StartDate: at(plan[0], '08:00:00'), EndDate: at(plan[1], '17:30:00') },
    ActDate: { StartDate: at(begun, '08:40:00'), EndDate: at(ended, '16:20:00') },
    NeedCheck: !free,
    WaitCheck: check === 'waits',
    Halt: halt,
    submissions: check ? [submit(ended)] : [],
  }
}
