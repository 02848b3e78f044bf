/*
 * Supplies fixed sign-in data in which only the weekday and the dates are real. The clock is read
 * once, as the module loads, so they stay the same past midnight.
 */
import { formatDate } from '@/core/format'
import { utility } from '@/core/utility'

const now = new Date()

/** The day of the lunar calendar as people write it: 初一 to 三十. */
function lunarDate(date: Date) {
  const format = new Intl.DateTimeFormat('zh-CN-u-ca-chinese', { month: 'long', day: 'numeric' })
  const parts = Object.fromEntries(format.formatToParts(date).map(({ type, value }) => [type, value]))
  // Counting from zero keeps 10, 20 and 30 with their own tens: 20 gives 1 and 9, hence 二十, while
  // 21 gives 2 and 0, hence 廿一.
  const [tens, ones] = [Math.floor((Number(parts.day) - 1) / 10), (Number(parts.day) - 1) % 10]
  const day = ones === 9 ? ['初十', '二十', '三十'][tens]! : '初十廿'[tens]! + '一二三四五六七八九'[ones]!
  return `农历${parts.month}${day}`
}

const place = '泰文诺化工有限公司办公楼 江苏省泰州市泰兴市示例化工园区滨江路2号'

/** Stands for the user's sign-ins. */
export const today = {
  weekday: utility.getWeekDay(now),
  date: formatDate(now, 'yyyy-MM-dd'),
  lunarDate: lunarDate(now),
  time: '08:26',
  times: 1,
  placeName: '泰文诺化工有限公司办公楼',
  place,
  position: { lng: 119.948199, lat: 32.158828 },
}

const first = { LocationName: '李海燕', time: '08:26', times: '1', place }
const second = { LocationName: '陆志强', time: '13:05', times: '2', place: `${place} ${place}` }

export const signIns = [first, second, { ...first, LocationName: '董欣然', time: '08:31' }, first, second]
