const place = '泰文诺化工有限公司办公楼 江苏省泰州市泰兴市示例化工园区滨江路2号'

/** Stands for the user's sign-ins. */
export const today = {
  weekday: '星期一',
  date: '2024-05-20',
  lunarDate: '农历四月十三',
  time: '08:26',
  times: 1,
  placeName: '泰文诺化工有限公司办公楼',
  place,
  position: { lng: 119.948199, lat: 32.158828 },
}

const first = { LocationName: '李海燕', time: '08:26', times: '1', place }
const second = { LocationName: '陆志强', time: '13:05', times: '2', place: `${place} ${place}` }

export const signIns = [first, second, { ...first, LocationName: '董欣然', time: '08:31' }, first, second]
