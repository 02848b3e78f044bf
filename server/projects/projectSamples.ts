/*
 * Makes up the projects a group starts with, their trees of work, and the files and talk around
 * them. The outlines are the source: sampleProjects makes one project per branch from each row,
 * and sampleWork later finds the row again by the end of the project's name. Dates are counted in
 * days from today, and planOf draws them from name and course alone, so a project and its work
 * cover the same span. Work plans are kept in a map and reused, while a project's past is added
 * only when its begin is called.
 */
import { AffChatType, AffStatus, FileInModule } from '@/core/enums'
import type { Activity, Chat } from '../lib/activity'
import { sampleFiles } from '../lib/files'
import { allLabels } from '../lib/labels'
import { branches, type Group } from '../lib/organisation'
import { holder, isManager, persons, reference, type Person } from '../lib/persons'
import { places } from '../lib/places'
import { dice, idOf, inDays } from '../lib/store'
import { allNodes, tree, type TreeNode } from '../lib/trees'
import { countDays } from './daysOff'
import type { Project, ProjectFields, WorkFields } from './projectRecords'

/** How a project goes. */
type Course = 'new' | 'open' | 'late' | 'paused' | 'waits' | 'done' | 'doneLate'

// name | short name | million yuan | course
const outlines = `
甲醇储罐区安全仪表系统改造 | 储罐区SIS | 3.86 | open
一车间反应釜自动化控制升级 | 一车间自控 | 2.15 | open
二车间精馏塔节能改造 | 精馏塔节能 | 4.2 | late
污水处理站提标改造工程 | 污水提标 | 12.6 | open
RTO废气治理设施新建项目 | RTO | 8.9 | open
危废暂存间规范化改造 | 危废间 | 0.68 | late
年产2万吨水性树脂扩建项目 | 水性树脂扩建 | 186 | open
年产2万吨水性树脂扩建项目配套公用工程（含循环水站、空压站、变配电室及厂区外管廊）设计、采购、施工总承包 | 公用工程 | 43.7 | open
雨污分流及初期雨水收集系统 | 雨污分流 | 5.3 | open
厂区消防管网更换 | 消防管网 | 1.96 | new
盐酸罐区围堰防腐 | 围堰防腐 | 0.32 | open
泄漏检测与修复 | LDAR | 0.45 | open
特殊作业审批电子化 | 电子作业票 | 0.58 | paused
重大危险源在线监测预警平台 | 监测预警 | 1.2 | open
锅炉低氮燃烧改造 | 低氮改造 | 2.4 | late
循环水站水泵变频改造 | 水泵变频 | 0.76 | open
全厂防雷接地检测整改 | 防雷接地 | 0.19 | open
DCS控制室抗爆加固 | 控制室加固 | 3.3 | new
人员定位系统建设 | 人员定位 | 0.95 | open
安全生产标准化二级复评 | 标准化复评 | 0.12 | waits
清洁生产审核 | 清洁生产 | 0.15 | open
排污许可证重新申请与自行监测方案编制 | 排污许可 | 0.08 | open
突发环境事件应急预案修编及备案 | 应急预案 | 0.06 | paused
职业病危害因素检测 | 职业病检测 | 0.11 | open
碳排放核算与减排路线图 | 碳核算 | 0.28 | done
质检中心实验室通风系统 | 实验室通风 | 0.84 | open
甲类仓库防爆电气更换 | 防爆电气 | 1.05 | doneLate
叉车限速与防撞改造 | 叉车改造 | 0.09 | done
厂区道路及装卸平台修缮 | 道路修缮 | 1.4 | open
员工安全培训基地 | 培训基地 | 0 | new
土壤及地下水自行监测 | 土壤监测 | 0.22 | open
2号导热油炉大修 | 油炉大修 | 0.67 | late
有机热载体管线保温 | 管线保温 | 0.36 | done
`
  .trim()
  .split('\n')
  .map((line, number) => {
    // The course is cast, not checked, so a new row must use one of the words in Course. The mode
    // alternates between 0 and 1 from row to row.
    const [AffName = '', SimpleName = '', millions, course] = line.split('|').map((text) => text.trim())
    // An amount of 3.86 million becomes 3860000; rounding removes any remainder of the
    // floating-point product.
    const Amount = Math.round(Number(millions) * 1e6)
    return { AffName, SimpleName, Amount, course: course as Course, mode: number % 2 }
  })

/** The project whose tree has five hundred items. */
const largest = outlines[6]!.AffName

export function sampleProjects(group: Group): (ProjectFields & { AffairId: string })[] {
  const luck = dice('projects' + group.GroupId)
  const everybody = persons(group).all
  const [admin, worker] = [holder(group, 'admin'), holder(group, 'worker')]
  // The holder of the manager account stands first because rows 0, 4, 8 and so on take
  // managers[0], which gives that account projects of its own.
  const managers = [holder(group, 'manager'), ...everybody.filter(isManager)]
  const known = allLabels(group)
  const departments = allNodes(group.departments)
  // People drawn twice are kept once, so the result may be shorter than count.
  const some = (count: number) => [...new Set(Array.from({ length: count }, () => luck.pick(everybody)))].map(reference)

  return outlines.flatMap(({ AffName, SimpleName, Amount, course, mode }, number) => {
    const [start, end] = planOf(AffName, course)
    const Duration = countDays(mode, inDays(start), inDays(end))
    // Every row takes as many numbers as there are branches, so no two projects share one. With
    // three branches, row 2 at place 1 gets 2 * 3 + 1 + 1 = 8, for its id and its code alike.
    return branches(group).map((branch, place, { length }): ProjectFields & { AffairId: string } => {
      // affairs name projects by number
      const AffairId = idOf('AffairId' + group.GroupId, number * length + place + 1)
      // an idea that nobody has taken up yet
      const manager = number % 11 === 10 ? undefined : number % 4 ? luck.pick(managers) : managers[0]!
      // Without a manager no department matches, and ManageGroup stays undefined.
      const department = departments.find(({ Id }) => Id === manager?.DepartmentId)
      const project: ProjectFields & { AffairId: string } = {
        AffairId,
        AffName: branch + AffName,
        SimpleName,
        ProjectCode: `TW-${inDays(start).slice(0, 4)}-${String(number * length + place + 1).padStart(3, '0')}`,
        Remark: number % 3 ? '' : `${AffName}，按年度技改计划实施，施工期间装置不停产。`,
        Customer: branch || group.GroupName,
        Mandator: number % 2 ? '' : '江苏泰工工程设计有限公司',
        Amount,
        PlanDate: { StartDate: inDays(start), EndDate: inDays(end, number % 2 ? '17:30:00' : undefined) },
        ActDate: { StartDate: '', EndDate: '' },
        Duration,
        DurationFormulaMode: mode,
        Manager: manager && reference(manager),
        SalesManager: number % 5 ? undefined : reference(luck.pick(everybody)),
        ManageGroup: department && { GroupId: department.Id, GroupName: department.Name },
        Participants: number % 11 === 9 ? [] : [reference(worker), ...some(luck.number(2, 9))],
        CopyTos: number % 3 ? [] : some(2),
        Labels: number % 4 === 3 ? [] : [luck.pick(known)],
        Location: places[number % places.length]!,
        TemplateName: number % 4 ? '' : '技改项目标准流程',
        CreatePerson: reference(admin),
        CreateDate: inDays(course === 'new' ? -(number % 3) : start - 12, '10:20:00'),
        Halt: course === 'paused' ? AffStatus.InThePause : undefined,
        WaitCheck: course === 'waits',
      }
      // This is set after the object exists because the callback needs the finished project.
      project.begin = (activity) => beginProject(group, project, activity)
      return project
    })
  })
}

/** From when to when a sample project runs. */
function planOf(name: string, course: Course): [start: number, end: number] {
  // Both sampleProjects and planWork call this, so the seed must depend on nothing but the name
  // without its branch. A negative number is a day in the past: new projects lie wholly ahead,
  // late and done ones have their planned end behind them, and waiting ones are due within 2 to 9
  // days.
  const luck = dice('plan' + name)
  if (course === 'new') return [luck.number(5, 40), luck.number(90, 240)]
  const start = -luck.number(60, 260)
  if (course === 'late') return [start, -luck.number(1, 20)]
  if (course === 'waits') return [start, luck.number(2, 9)]
  if (course === 'done' || course === 'doneLate') return [start - 60, -luck.number(12, 40)]
  return [start, luck.number(60, 300)]
}

// the items of every project; those with an asterisk are milestones
const usual = tree(
  'usual work',
  `
前期准备
  现场勘察
  方案编制与评审
    工艺方案比选
    安全风险评估
  立项审批 *
采购
  技术协议签订
  设备制造与出厂检验
施工
  作业前安全交底
  土建及基础
  安装
    设备就位
    管道焊接与试压
    电气仪表接线
调试与验收
  单机试车
  联动试车 *
  竣工资料归档
`,
)

/**
 * These names make the large tree, and beginProject names drawings after them. With 13 units of 5
 * machines, and 7 items for each machine, installation alone brings 13 * (1 + 5 * 7) = 468 items.
 */
const units =
  '树脂合成 乳化分散 溶剂回收 中间罐区 灌装 循环水 空压制氮 冷冻 导热油 尾气处理 污水预处理 变配电 消防'.split(' ')
const machines = '反应釜 换热器 输送泵 储罐 真空机组'.split(' ')

/** A plant from its design to its start, unit by unit. */
const large = tree(
  'large work',
  `
设计
${units.map((unit) => `  ${unit}单元施工图`).join('\n')}
  施工图会审 *
设备与管道安装
${units
  .map(
    (unit) =>
      `  ${unit}单元\n` +
      machines
        .map(
          (machine, place) => `    ${unit}${machine}
      基础验收与就位找正
      配管
        管道预制
        现场焊接
        ${place ? '试压吹扫' : `${unit}单元${machine}工艺及公用工程管道强度试验、严密性试验与分段吹扫（含临时盲板拆装、安全阀校验和记录签认归档）`}
      电气仪表`,
        )
        .join('\n'),
  )
  .join('\n')}
  机械竣工 *
试生产
${units.map((unit) => `  ${unit}单元单机试车`).join('\n')}
  试生产方案备案
  投料试车 *
  竣工验收 *
`,
)

/**
 * A plan belongs to an outline, not to a project: its ids are those of the tree nodes, and
 * sampleWork adds what is particular to one project.
 */
type Plan = (Pick<TreeNode, 'Id' | 'ParentId'> & Omit<WorkFields, 'ProjectId' | 'ParentId' | 'Files'>)[]

/** The work of a sample project, spread over its time: what should be done by today usually is. */
function planWork({ AffName, course, mode }: (typeof outlines)[number], items: TreeNode[]): Plan {
  const [start, end] = planOf(AffName, course)
  const luck = dice('work' + AffName)
  const leaves = items.filter(({ HasChild }) => !HasChild)
  // Only leaves share out the time. The usual tree has 14 of them, so a project from day -140 to
  // day 140 gets a step of 20.
  const step = (end - start) / leaves.length

  return items.map((item) => {
    // An item with others below it is not among the leaves, so place is -1 and it is treated as
    // starting on the first day. Its standing is normally summed up from the items below it in
    // readWork.
    const place = leaves.indexOf(item)
    const from = Math.round(start + Math.max(0, place) * step)
    // Each item lasts 1.6 steps and so overlaps the next, but none passes the project's end. With
    // a step of 20 from day -140, place 3 runs from -80 to -48, and place 13 from 120 to 140
    // instead of 152.
    const to = Math.min(end, Math.round(from + step * 1.6))
    // Of 14 leaves these are places 12 and 13, since the limit is 11.2.
    const isLast = place > leaves.length * 0.8
    // Waiting projects have all their work finished, even what was planned for later. In late ones
    // every planned end has passed, so the last leaves must be left out here or nothing would
    // remain open.
    const isOver = course === 'waits' || (course !== 'new' && to < 0 && !(course === 'late' && isLast))
    const isBegun = isOver || (course !== 'new' && from < 0)
    // Nothing may have ended later than yesterday: waiting work planned until day 5 ends on day
    // -1. The actual start is held to this day too, so that it cannot follow the end. The last
    // leaves of a doneLate project end 9 days behind their plan.
    const ended = Math.min(-1, to + (course === 'doneLate' && isLast ? 9 : luck.number(-1, 0)))
    return {
      Id: item.Id,
      ParentId: item.ParentId,
      ProgressName: item.Name.replace(' *', ''),
      IsMilestone: item.Name.endsWith('*'),
      Remark: '',
      PlanDate: { StartDate: inDays(from), EndDate: inDays(to) },
      ActDate: {
        StartDate: isBegun ? inDays(Math.min(from, ended), '08:30:00') : '',
        EndDate: isOver ? inDays(ended, '17:00:00') : '',
      },
      Duration: countDays(mode, inDays(from), inDays(to)),
      Workload: { Total: 100, Complated: isOver ? 100 : isBegun ? luck.number(1, 8) * 10 : 0, Unit: '%' },
    }
  })
}

/** The branches of a group do the same. */
const plans = new Map<string, Plan>()

export function sampleWork({ AffairId, AffName }: Project): (WorkFields & { AffProjectProgressId: string })[] {
  // The branch stands in front of the outline's name, so only the end of the name can be compared.
  const outline = outlines.find((outline) => AffName.endsWith(outline.AffName))
  // somebody has added the project since
  if (!outline) return []
  // This comparison is exact, so a project with a branch before its name gets the usual tree. The
  // kind in the key keeps the two plans of that outline apart.
  const [kind, items] = AffName === largest ? ['large ', large] : ['', usual]
  const plan = plans.get(kind + outline.AffName) ?? planWork(outline, allNodes(items))
  plans.set(kind + outline.AffName, plan)
  // Projects share node ids, so the end of the project's id goes in front. Parents pass through
  // the same function to keep the links intact, and top items hang on the project itself.
  const idIn = (node: string) => AffairId.slice(-6) + node
  return plan.map(({ Id, ParentId, ActDate, Workload, ...fields }) => ({
    ...fields,
    AffProjectProgressId: idIn(Id),
    ProjectId: AffairId,
    ParentId: ParentId ? idIn(ParentId) : AffairId,
    ActDate: { ...ActDate },
    Workload: { ...Workload },
    Files: [],
  }))
}

/** What went on around a sample project until now. It is made up when somebody looks. */
function beginProject(group: Group, { AffairId, AffName, CreateDate, Participants }: Project, activity: Activity) {
  const luck = dice('past' + AffairId)
  // The holder of the manager account comes first and is therefore the author below, whoever
  // manages the project.
  const people = [holder(group, 'manager'), ...Participants.map(({ PersonnelId }) => persons(group).get(PersonnelId))]
  const files = (author: Person, date: string, ...names: string[]) =>
    sampleFiles({ group, author, module: FileInModule.Affair, date }, ...names)
  const [author] = people as [Person]

  activity.operations.unshift({ ModifyDate: CreateDate, Operation: `${author.LocationName}新建项目` })
  const contents = ['立项批复.pdf', '初步设计说明.pdf', '总平面布置', '施工组织设计.pdf', '现场照片1', '现场照片2']
  activity.uploads.push({ CreateDate, Files: files(author, CreateDate, ...contents.slice(0, luck.number(0, 6))) })
  // Unlike in sampleWork, the end of the name is enough here, so the projects of all branches get
  // the drawings.
  if (AffName.endsWith(largest))
    activity.uploads.unshift({
      CreateDate,
      Files: files(author, CreateDate, ...units.map((unit) => `${unit}单元施工图.pdf`)),
    })
  // The first remark is the newest: they date from 1, 3 and 5 days ago and so on, in turn at 16:42
  // and 09:15.
  activity.chats = remarks.slice(0, luck.number(0, remarks.length)).map((Content, place): Chat => ({
    ChatId: idOf('chat' + AffairId, place + 1),
    ChatType: AffChatType.Normal,
    Content,
    CreatePerson: reference(luck.pick(people)),
    CreateDate: inDays(-1 - 2 * place, ['16:42:00', '09:15:00'][place % 2]),
    Files: [],
  }))
}

const remarks = [
  '设备预计下周三到货，请提前安排卸车场地。',
  '本周例会改到周四下午，地点不变。',
  '施工图已会审，纪要见文档。',
  '动火作业较多，请各单元提前一天报计划。',
]
