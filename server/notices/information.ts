import { Hono } from 'hono'
import type { Paging } from '@/components/lists/usePagedList'
import type { Information } from '@/features/home/records'
import { endpoints } from '../lib/api'
import { pictureUrl } from '../lib/samples'
import { inDays, paged, table } from '../lib/store'

/** Title, class and summary. */
const texts = `
安全生产月：人人讲安全、个个会应急 | 安全动态 | 今年安全生产月的活动安排、宣讲主题与各车间的应急演练时间。
夏季高温作业如何防中暑 | 健康知识 | 合理安排作业时间，备足清凉饮料，三个信号提醒您立即停止作业。
挥发性有机物治理：从源头减少排放 | 环保动态 | 低挥发原料替代、密闭投料与泄漏检测，三项措施各能减少多少排放。
受限空间作业的十条底线 | 安全知识 | 先通风、再检测、后作业；监护人不得离开，事故时不得盲目施救。
危险废物贮存标识有哪些新变化 | 法规解读 | 新标识的样式、尺寸和设置位置，以及旧标识的更换期限。
一次应急演练带来的五点改进 | 企业实践 | 从报警到疏散用时六分钟，我们还能在哪些环节更快一些。
`
  .trim()
  .split('\n')
  .map((line) => line.split(' | '))

const articles = table('InformationId', () =>
  texts.map(([Title, ClassifyName, SummaryInfo], place) => ({
    Title,
    ClassifyName,
    SummaryInfo,
    CoverImg1: pictureUrl(`封面${place + 1}`),
    ContentType: 1,
    ContentUrl: `/sample/articles/${place}`,
    ShareUrl: `/sample/articles/${place}`,
    Author: '安全环保部',
    PublishDate: inDays(-1 - place * 4, '09:00:00'),
    ReadCount: 186 - place * 23,
  })),
)

export default endpoints('/and/Information/', {
  GetPublicInformations: ({ group, params }): Paging<Information> => paged(articles(group).all, params),
})

export const articlePages = new Hono().get('/articles/:place', (c) => {
  const [title, , summary] = texts[Number(c.req.param('place'))] ?? []
  if (!title) return c.notFound()
  return c.html(`<!doctype html>
<html lang="zh-CN">
  <head>
    <meta name="viewport" content="width=device-width, initial-scale=1" />
    <title>${title}</title>
    <link rel="stylesheet" href="../document.css" />
  </head>
  <body>
    <h1>${title}</h1>
    <p>${summary}</p>
    <p>本文为示例服务器的示例内容。</p>
  </body>
</html>`)
})
