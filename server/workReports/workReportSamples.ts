/*
 * Makes up the work reports that a group starts with. For each author and type it walks back
 * through past periods and writes one report for each, then adds reviews to some and finally one
 * draft. The order matters: the draft comes last, so that no review falls on it.
 */
import type { Period } from '@/core/records'
import { FileInModule } from '@/core/enums'
import { periodsAt } from '@/features/workReports/periods'
import { sampleFiles } from '../lib/files'
import type { Group } from '../lib/organisation'
import { holder, reference, type Person } from '../lib/persons'
import { dice, idOf } from '../lib/store'
import type { WorkReport } from './workReports'

const done = [
  '巡检一车间反应釜区两次，紧固R-102搅拌机地脚螺栓。',
  '完成甲醇罐区可燃气体报警器送检前的拆装和标识。',
  '配合电仪班更换配电室绝缘垫，清理电缆沟积水。',
  '组织班组安全活动，学习近期园区事故通报。',
  '核对危废入库台账与联单，补签两份。',
  '跟进RTO进口浓度偏高的排查，更换一只泄漏的阀门垫片。',
  '参加循环水站加药改造方案评审，提出三条意见。',
]

const open = [
  '3号罐氮封阀膜片未到货，预计后天更换。',
  '两张动火作业票待补签字。',
  '继续完成剩余报警器的复装和联动测试。',
  '编制下一阶段检修计划并报生产部确认。',
  '无',
]

const reviews = ['已阅，注意作业票要当天归档。', '辛苦了。', '请补充现场照片。', '膜片已催，周五到货。']

const toCoordinate = ['无', '无', '无', '需要仪表班配合停用联锁半天。', '请采购部催促膜片到货时间。']

/** How many daily, weekly and monthly reports each has written. */
const authors = { worker: [22, 3, 0], checker: [12, 6, 2], manager: [0, 8, 4], admin: [0, 0, 3] } as const

/** The last periods of a type, the latest first; the current one is still free, and nobody reports on a weekend. */
function pastPeriods(type: number, count: number) {
  const today = periodsAt(new Date())[0]!.StartDate
  const periods: Period[] = []
  for (let day = new Date(); periods.length < count;) {
    const period = periodsAt(day)[type]!
    // Text dates compare by day, so a period that ends today is still left out. `getDay() % 6` is
    // 0 for Sunday (0) and Saturday (6), which skips weekends for type 0 alone.
    if (period.EndDate < today && (type || day.getDay() % 6)) periods.push(period)
    // Goes on from the day before the period: a week from 2031-02-03 leads to 2031-02-02. Noon
    // keeps clear of clock changes around midnight.
    day = new Date(`${period.StartDate}T12:00:00`)
    day.setDate(day.getDate() - 1)
  }
  return periods
}

export function sampleReports(group: Group): WorkReport[] {
  const luck = dice('work reports' + group.GroupId)
  const readers = Object.keys(authors).map((account) => holder(group, account as keyof typeof authors))
  const lines = (count: number) => {
    // Takes neighbouring entries and wraps around: of the seven, a start at 5 with three lines
    // gives 5, 6, 0. At most four are asked for, so none repeats.
    const first = luck.number(0, done.length - 1)
    return Array.from({ length: count }, (_, place) => `${place + 1}. ${done[(first + place) % done.length]}`).join(
      '\n',
    )
  }

  const write = (
    author: Person,
    ReportType: number,
    Date: Period,
    SubmitDate = `${Date.EndDate} 17:${luck.number(10, 59)}:00`,
  ): WorkReport => ({
    ReportType,
    Date,
    Summarize: lines(1 + ReportType + luck.number(0, 1)),
    Plan: luck.pick(open),
    Record: luck.pick(toCoordinate),
    Cost: luck.likely(0.3) ? luck.number(50, 250_000) / 100 : null,
    Projects: luck.likely(0.5) ? [idOf('AffairId' + group.GroupId, luck.number(1, 3))] : [],
    Persons: readers.filter((reader) => reader !== author).map(reference),
    CreatePerson: reference(author),
    SubmitDate,
    Files: luck.likely(0.3)
      ? sampleFiles({ group, author, module: FileInModule.Affair, date: SubmitDate }, '工作现场', '检修记录.pdf')
      : [],
    Reviews: [],
    views: new Map(),
  })
  // `readers` was built from the same keys, so `place` fits both; the place within `counts` is the
  // report type.
  const reports = Object.values(authors).flatMap((counts, place) =>
    counts.flatMap((count, type) => pastPeriods(type, count).map((period) => write(readers[place]!, type, period))),
  )
  for (const report of reports.filter(() => luck.likely(0.4))) {
    const reader = luck.pick(report.Persons)
    // Two hours after submission. The space before 17 keeps the 17th of a month from being
    // replaced.
    const CreateDate = report.SubmitDate.replace(' 17', ' 19')
    report.views.set(reader.PersonnelId, CreateDate)
    report.Reviews.push({ CreatePerson: reader, Content: luck.pick(reviews), Files: [], CreateDate })
  }

  const [draft] = reports.filter(
    ({ CreatePerson }) => CreatePerson.LocationName === holder(group, 'checker').LocationName,
  )
  // Gets its own lists and Map, so that changes to the draft do not reach the report it was copied
  // from.
  reports.push({ ...draft!, SubmitDate: '', Files: [], Reviews: [], views: new Map() })
  return reports
}
