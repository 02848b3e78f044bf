/*
 * Builds the sample applications of a group by playing them through the functions for submitting,
 * deciding, withdrawing and cancelling that the endpoints use too, so that steps and states come
 * about in the same way. A table of texts gives the values of the forms, and `courses` gives the
 * moves after the first submission; a running number pairs the two. Each application is first made
 * without steps, then submitted, then moved on at ever later times, and the finished list is
 * sorted at the end.
 */
import { FileInModule } from '@/core/enums'
import { sampleFiles } from '../lib/files'
import { branches, type Group } from '../lib/organisation'
import { holder, isManager, persons, reference, type Person } from '../lib/persons'
import { places } from '../lib/places'
import { dateTime, dice, idOf, inDays, newestFirst, numberOf } from '../lib/store'
import type { Application } from './applications'
import { cancel, decide, isOpen, submit, withdraw, type Course } from './course'
import { processes } from './processes'
import { templateConfigs } from './templates'

// kind | the values of its form in their order; a date is so many days from that of the application
const contents = `
请假申请 | 年假 | 3 08:00 | 5 17:30 | 3 | 带父母体检，工作已交接给同班组同事。
请假申请 | 病假 | 0 13:00 | 1 17:30 | 1.5 | 发烧到医院就诊，诊断证明随后补交。
请假申请 | 调休 | 6 08:00 | 6 17:30 | 1 | 上月节假日值班调休一天。
请假申请 | 婚假 | 12 08:00 | 24 17:30 | 13 | 回老家办婚礼，顶岗人员已与班长确认。
加班申请 | 2 18:00 | 2 22:00 | 4 | 反应釜停车检修，只能在夜间进行。
外出申请 | 1 09:00 | 1 16:00 | 园区管委会 | 递交排污许可证变更材料。
出差申请 | 园区消防站 | 4 | 6 | 4 07:30 | 李工、张工 | 经济型 | 火车,汽车 | 设备验收 | 3200 | 首日下午到厂，次日出厂试验，第三天返回。
出差申请 | 公用码头 | 9 | 10 | | | 自理 | 汽车 | 供应商考察 | 800 | 考察危化品运输单位的车辆和人员资质。
报销申请 | 差旅费 | 1286.50 | -6 | 赴南京参加安全培训：火车票2张、住宿2晚、市内交通。
报销申请 | 招待费 | 640 | -3 | 接待第三方检测人员午餐，共8人。
付款申请 | 泰兴市安衡检测技术有限公司 | 6222 0000 0000 0000 001 | 48600 | 可燃气体报警器年度校验费，合同约定验收后付清。
付款申请 | 示例环保工程有限公司 | 6222 0000 0000 0000 002 | 356000 | 污水处理站提标改造工程第二期进度款。
采购申请 | 防静电工作服 | 夏装，加大码占三成 | 120 | 21600 | 20
采购申请 | 便携式四合一气体检测仪 | 泵吸式 | 6 | 25800 | 15
用印申请 | 公章,合同专用章 | 危险废物委托处置合同（含补充协议、废物清单及应急处置方案等全部附件） | 4
用印申请 | 公章 | 安全生产标准化复评申请表 | 2
证照使用申请 | 排污许可证副本 | 2 | 4 | 办理环保税申报核对。
物品领用申请 | 3M防毒面具滤盒 | 24 | 甲醇泵区巡检更换。
通用申请 | 申请在一车间东门增设一台洗眼器，现有的一台距卸料口超过15米。 | 15
招聘申请 | 污水处理工 | 2 | 一人退休，一人调岗，需在下月底前到岗。
录用申请 | 周晓 | 化验员 | 10
转正申请 | -90 | 5 | 能独立完成精馏工段操作，试用期内无违章。
离职申请 | 30 | 回乡照顾家人，感谢公司的培养。
开票申请 | 示例精细化工有限公司 | 91320000000000000X | 128000
`
  .trim()
  .split('\n')
  .map((line) => line.split('|').map((text) => text.trim()))

/** What has become of an application, and how many days ago it was begun. */
const courses: { ago: number; goes: ('agree' | 'reject' | 'submit' | 'withdraw' | 'cancel')[] }[] = [
  { ago: 1, goes: [] },
  { ago: 6, goes: ['agree', 'agree', 'agree'] },
  { ago: 3, goes: ['agree'] },
  { ago: 4, goes: ['reject'] },
  { ago: 0, goes: [] },
  { ago: 12, goes: ['reject', 'submit', 'agree', 'agree', 'agree'] },
  { ago: 9, goes: ['withdraw', 'cancel'] },
  { ago: 2, goes: [] },
  { ago: 15, goes: ['agree', 'agree', 'agree'] },
  { ago: 5, goes: ['withdraw'] },
]

/**
 * A dash stands for anybody of the group, picked by chance. These seven repeat out of step with
 * the ten courses, so the same role meets different courses.
 */
const applicants = ['worker', 'manager', 'worker', '-', 'checker', 'worker', '-'] as const
const refusals = ['申请人填写详细资料后，重新申请', '申请人上传必要文件资料后，重新申请']
const opinions = ['同意。', '', '情况属实，同意。', '请注意交接。']

/** So many are those of people who can sign in by a short name; the others are among strangers. */
const KNOWN = 60

/** The applications of a group: two of each line, and in the larger group two for each of its branches. */
export function sampleApplications(group: Group): Application[] {
  // One dice serves the whole list, so an extra draw anywhere shifts what the later applications
  // draw.
  const luck = dice('applications' + group.GroupId)
  const everybody = persons(group).all
  const approvers = everybody.filter(isManager)
  // The number runs on through the rounds and decides nearly everything else: with 24 lines, the
  // second round has the numbers 24 to 47 and is 20 days earlier.
  const list = Array.from({ length: branches(group).length * 2 }, (_, round) =>
    contents.map((content, place) => ({ content, number: round * contents.length + place, earlier: round * 20 })),
  ).flat()

  return list
    .map(({ content, number, earlier }): Application => {
      // Number 25 is in the second round and takes course 5, which has several moves, so it is
      // begun 12 + 20 = 32 days ago. Number 27 takes course 7, which has none, and stays 2 days
      // old.
      const { ago, goes } = courses[number % courses.length]!
      // what is not finished is of these days
      const days = ago + (goes.length > 1 ? earlier : 0)
      // Number 1 is the manager's and number 3 anybody's; from 60 on the applicant is drawn every
      // time.
      const role = number < KNOWN ? applicants[number % applicants.length]! : '-'
      const applicant = role === '-' ? luck.pick(everybody) : holder(group, role)
      // The manager's own applications go to the admin, as the manager would otherwise decide on
      // them. It matters only in the free process; a fixed one brings its own approvers.
      const approver = number < KNOWN ? holder(group, role === 'manager' ? 'admin' : 'manager') : luck.pick(approvers)
      const application = begin(group, content, applicant, approver, days, number)
      let hour = 0
      // Reads `hour` at the moment of the call, so the hours of a move have to be added first. The
      // cap keeps moves out of the future, whatever their hours add up to.
      const next = () =>
        dateTime(new Date(Math.min(Date.now() - 60_000, Date.parse(application.CreateDate) + hour * 3_600_000)))
      submit(group, application, next())
      for (const move of goes) {
        hour += luck.number(2, 9)
        play(group, application, move, next(), luck.pick(move === 'reject' ? refusals : opinions))
      }
      return application
    })
    .sort(newestFirst)
}

function begin(
  group: Group,
  [kind, ...texts]: string[],
  applicant: Person,
  approver: Person,
  days: number,
  number: number,
): Application {
  // The kind in the table has to equal a TemplateName exactly, or the next line fails.
  const template = templateConfigs.find(({ TemplateName }) => TemplateName === kind)!
  const { TemplateConfigId, form, CanProject } = template
  // today's are a few minutes old, however early it is
  const times = [
    inDays(-days, `0${8 + (number % 2)}:${10 + (number % 50)}:00`),
    dateTime(new Date(Date.now() - 300_000)),
  ]
  // Sorted as text, the earlier comes first, which needs both in one format with the year in
  // front. At 07:30 number 4 would be of 08:14 today, so it gets 07:25 instead.
  const date = times.sort()[0]!
  const known = processes(group).all.filter((row) => row.TemplateConfigId === TemplateConfigId && row.IsUse)
  // The index may be one past the end, which gives undefined and so the free process. With two
  // processes in use, the numbers 0, 1 and 2 get the first, the second and the free one.
  const fixed = number < KNOWN ? known[number % (known.length + 1)] : undefined
  const values = form.Fields.map(({ Field, DataType }, place) => {
    const text = texts[place] ?? ''
    // Fields with options hold values and not labels: each label between the commas is looked up,
    // and one that is not among the options drops out.
    const options = form.FieldValuesText?.find((list) => list.Field === Field)?.ValuesText
    if (options)
      return [Field, options.flatMap(({ Value, Text }) => (text.split(',').includes(Text) ? Value : [])).join(',')]
    if (DataType === 'location') return [Field, JSON.stringify(places.find(({ Location }) => Location.includes(text)))]
    // Days count from the application: "3 08:00" in one begun yesterday becomes 3 - 1 = 2 days
    // from today at 08:00. An empty cell stays empty, and a day without a time means midnight.
    const [day, time = '00:00'] = text.split(' ')
    return [Field, text && DataType.startsWith('date') ? inDays(Number(day) - days, `${time}:00`) : text]
  })
  const copies = number < KNOWN && number % 3 === 0 ? (['manager', 'checker', 'worker'] as const) : []
  // Applicants get no copy of their own application.
  const CopyTos = copies
    .map((role) => reference(holder(group, role)))
    .filter((copy) => copy.PersonnelId !== applicant.PersonnelId)
  return {
    ApplyNo: numberOf('SQ', date, number + 1),
    AffName: template.TemplateName,
    CreatePerson: reference(applicant),
    CreateDate: date,
    TemplateConfigId,
    values: Object.fromEntries(values),
    ProjectId: CanProject && number % 2 ? idOf('AffairId' + group.GroupId, 1 + (number % 30)) : '',
    ApplyStatus: 0,
    isReturned: false,
    process: fixed ?? { TemplateName: '自由流程', Approvers: [reference(approver)], free: true },
    steps: [],
    CopyTos,
    unseen: new Set(days < 3 ? CopyTos.map(({ PersonnelId }) => PersonnelId) : []),
    // The operations and uploads are filled in only when this is called. Payments, expenses and
    // seals get files named after the first two characters of the kind, such as 用印依据.pdf.
    begin(activity) {
      activity.operations.push({ ModifyDate: date, Operation: `${applicant.LocationName}提交申请` })
      if (/付款|报销|用印/.test(template.TemplateName))
        activity.uploads.push({
          CreateDate: date,
          Files: sampleFiles(
            { group, author: applicant, module: FileInModule.Affair, date },
            `${template.TemplateName.slice(0, 2)}依据.pdf`,
            '单据照片',
          ),
        })
    },
  }
}

function play(group: Group, course: Course, move: string, date: string, Opinion: string) {
  // Looked up anew for each move, as the move before may have closed one step and opened another.
  // Where nothing is open, agreeing or refusing does nothing, so a course may list more of it than
  // a process has steps.
  const step = course.steps.find(isOpen)
  if (move === 'withdraw') withdraw(course, date)
  else if (move === 'cancel') cancel(course, date)
  else if (move === 'submit') submit(group, course, date)
  else if (step) {
    // A delegate goes before the approver, as in the reminders.
    const by = (step.Agent ?? step.Approver)!.PersonnelId
    decide(group, course, step, { agreed: move === 'agree', by, Opinion }, date)
  }
}
