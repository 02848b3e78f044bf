import type { NoticeClass } from '@/pickers/records'
import { endpoints } from '../lib/api'
import { table } from '../lib/store'

const classes = table('GroupNoticeClassifyId', () =>
  ['安全通知', '环保通知', '行政通知', '人事通知', '培训通知', '会议通知'].map((ClassifyName) => ({ ClassifyName })),
)

export default endpoints('/and/GroupNotice/', {
  GetGroupNoticeClassifys: ({ group }): NoticeClass[] => classes(group).all,
})
