/*
 * Turns a block of text, one line a notice, into the notices that a group starts with, complete
 * with files, times and readers. The lines are split into columns once, when the module loads;
 * `sampleNotices` then makes a notice from each line for each branch. Times are counted back from
 * the moment of the call, while a seeded choice picks the readers.
 */
import { FileInModule } from '@/core/enums'
import { sampleFiles, type FileRecord } from '../lib/files'
import { branches, type Group } from '../lib/organisation'
import { holder, persons, reference, type Person } from '../lib/persons'
import { dateTime, dice } from '../lib/store'
import type { Views } from '../lib/views'

/**
 * The text names a class by the part before 通知. A class used there but absent here would show on
 * notices without being offered for choice.
 */
export const classNames = ['安全通知', '环保通知', '行政通知', '人事通知', '培训通知', '会议通知']

/** What is kept of a notice. */
export interface StoredNotice {
  Title: string
  Content: string
  /** One of the classes, where it has any. */
  ClassifyName: string
  PublishPerson: string
  PublishDate: string
  CreatePersonId: string
  ModifyPerson?: { LocationName: string }
  IsTop: boolean
  /** The ids of those whom it is for; none stands for everybody. */
  Receivers: string[]
  Files: FileRecord[]
  /**
   * Its size is the view count, and a person's key in it marks the notice as read.
   */
  views: Views
}

// class | title | publisher | text | files; "!" pins it on top
const texts = String.raw`
!安全 | 台风红色预警：今晚八点起停止一切室外作业 | 应急指挥中心 | 预计今晚十点前后风力最大。\n1. 八点前完成室外设备和物料的固定；\n2. 关闭雨水总阀，事故池保持低位；\n3. 值班人员不得离岗，每小时报告一次。 | 应急值班表.pdf
!安全 | 安全生产月活动安排 | 安全环保部 | 本月开展“人人讲安全、个个会应急”主题活动，请各部门周五前报送联络人名单。活动照片由各车间安全员收集。 | 安全生产月活动方案.pdf 去年演练现场
环保 | 危险废物暂存间搬迁通知 | 安全环保部 | 新暂存间位于污水站西侧，自下周一起启用。旧暂存间不再接收，请提前联系环保员办理入库。 | 新暂存间位置
行政 | 食堂维修期间就餐安排 | 行政人事部 | 食堂一楼维修三天，午餐改在二楼，分两批就餐：生产部门11:20，其他部门12:00。 |
培训 | 特种作业证复审报名 | 行政人事部 | 证件在三个月内到期的人员请于本月20日前报名，逾期需重新取证。 | 复审名单.pdf
安全 | 甲醇储罐区检修期间禁止通行 | 设备部 | 检修时间为明天8:00至17:00，车辆请绕行南门，行人走管廊东侧通道。 | 绕行路线
会议 | 二季度安全委员会会议纪要 | 总经理办公室 | 会议确定七项整改任务，责任人和期限见附件。下次会议检查完成情况。 | 会议纪要.pdf
人事 | 关于调整夜班津贴标准的通知 | 行政人事部 | 自下月起执行新标准，请各部门核对考勤。 |
环保 | 重污染天气黄色预警响应 | 安全环保部 | 减少车辆运输，停止厂区土方作业，喷漆工序限产30%。解除时间另行通知。 |
安全 | 关于对7月份特殊作业票证抽查情况、现场监护人履职情况以及承包商入厂安全教育记录完整性检查结果的通报 | 安全环保部 | 共抽查票证46份，发现问题5处，已当场整改。 | 抽查结果.pdf 票证样例 监护现场
行政 | 厂区临时停水 | 公用工程车间 | 本周六6:00至10:00停生活水，请提前储水。消防水不受影响。 |
培训 | 消防器材实操培训 | 安全环保部 | 每个班组派两人参加，地点在消防训练场，请穿工作服和劳保鞋。 |
会议 | 客户审核首次会议 | 质检中心 | 周三9:00在一号会议室，请相关部门负责人准时参加。 |
人事 | 新任车间主任任职公示 | 行政人事部 | 公示期五个工作日，有意见请向行政人事部反映。 |
`
  .trim()
  .split('\n')
  .map((line) =>
    line
      .replaceAll(String.raw`\n`, '\n')
      .split('|')
      .map((text) => text.trim()),
  )

const DAY = 86_400_000

/** Some have read it, one after another since it came out; never so many that the start takes long. */
function sampleViews(seed: string, members: Person[], published: number): Views {
  const luck = dice(seed)
  // This is the number of draws, not of readers: the set keeps a person drawn twice only once. A
  // group of one still works, as the range from 2 to 1 gives 2 and both draws find the same
  // person. An empty group would fail in `pick`.
  const count = luck.number(2, Math.min(members.length, 400))
  const readers = new Set(Array.from({ length: count }, () => luck.pick(members).PersonnelId))
  // The extra one in the divisor keeps the last reading before now: three readers of a notice four
  // hours old come after one, two and three hours. The map is thus filled from the earliest to the
  // latest, the order that `Views` requires.
  const step = (Date.now() - published) / (readers.size + 1)
  return new Map([...readers].map((id, place) => [id, dateTime(new Date(published + step * (place + 1)))]))
}

/** The notices of a group; each branch of the larger one has its own. */
export function sampleNotices(group: Group): StoredNotice[] {
  const author = holder(group, 'manager')
  const members = persons(group).all
  return texts.flatMap(([kind = '', title, PublishPerson = '', Content = '', files = ''], place) =>
    branches(group).map((branch, number): StoredNotice => {
      // The title is also the seed for the readers, so the branch name gives each branch its own
      // draw.
      const Title = branch ? `${branch}：${title}` : title!
      // Place 2 in the second branch gives 2 * 2.3 + 0.1 + 0.4, so 5.1 days ago. The 0.4 makes
      // even the newest notice over nine hours old, which leaves time for its readings.
      const published = Date.now() - (place * 2.3 + number * 0.1 + 0.4) * DAY
      const PublishDate = dateTime(new Date(published))
      const source = { group, author, module: FileInModule.GroupNoticeFile, date: PublishDate }
      return {
        Title,
        Content,
        ClassifyName: kind.replace('!', '') + '通知',
        PublishPerson,
        PublishDate,
        CreatePersonId: author.PersonnelId,
        ModifyPerson: place % 4 ? undefined : reference(author),
        IsTop: kind.startsWith('!') && !number,
        Receivers: [],
        Files: sampleFiles(source, ...files.split(' ').filter(Boolean)),
        views: sampleViews(Title, members, published),
      }
    }),
  )
}
