/*
 * Makes two tables of sample articles for each group and answers lists, searches and reading
 * counts from them. Both get their rows from `rows`, which leaves the link under `address`; each
 * table then moves it to the field that its own records use.
 */
import type { Paging } from '@/components/lists/usePagedList'
import type { Information, Interpretation } from '@/features/notices/records'
import { endpoints, refuse } from '../lib/api'
import { pictureUrl } from '../lib/samples'
import { contains, inDays, paged, table } from '../lib/store'
import { articles, pageOf, textOf, type Kind } from './articles'

/** Every third one is a web page of its own. */
const isPage = (place: number) => place % 3 === 0

/**
 * The place in the list decides the rest. Place 2 was published nine days ago (-1 - 2 * 4) and
 * starts with 252 reads (286 - 2 * 17). Later places are older, which keeps the newest first, as
 * `paged` does not sort.
 */
const rows = (kind: Kind, author: string) =>
  articles[kind].map(({ Title, ClassifyName, SummaryInfo }, place) => ({
    Title,
    ClassifyName,
    SummaryInfo,
    CoverImg1: pictureUrl(`封面${kind}${place}`),
    ContentType: isPage(place) ? 1 : 0,
    address: isPage(place) ? pageOf(kind, place) : textOf(kind, place),
    Author: author,
    PublishDate: inDays(-1 - place * 4, '09:00:00'),
    ReadCount: 286 - place * 17,
  }))

const news = table('InformationId', () =>
  rows('information', '安全环保部').map(({ address, ...row }) => ({ ...row, ContentUrl: address })),
)

const interpretations = table('CaseId', () =>
  rows('interpretations', '法规研究组').map(({ address, ...row }) => ({
    ...row,
    PublishUrl: address,
    PublishUrlVersions: '1',
  })),
)

export default [
  endpoints('/and/Information/', {
    GetPublicInformations: ({ group, params }): Paging<Information> => paged(news(group).all, params),
    GetInformations: ({ group, params }): Paging<Information> =>
      paged(
        news(group).all.filter(({ Title, SummaryInfo }) => contains(params.Keywords, Title, SummaryInfo)),
        params,
      ),
    // `get` refuses an unknown id before anything is counted, and `void` keeps the old number that
    // `++` yields out of the answer.
    ReadInformation: ({ group, params }) => void news(group).get(params.InformationId).ReadCount++,
  }),
  endpoints('/and/Case/', {
    // Searches titles alone, and the parameter is spelled `KeyWords` here but `Keywords` in
    // `GetInformations`.
    GetCases: ({ group, params }): Paging<Interpretation> =>
      paged(
        interpretations(group).all.filter(({ Title }) => contains(params.KeyWords, Title)),
        params,
      ),
  }),
  endpoints('/uni/Case/', {
    ReadCase: ({ group, params }) => void interpretations(group).get(params.CaseId).ReadCount++,
    /** Nobody answers it here. */
    AddConsult({ params }) {
      if (!params.Content) throw refuse('请输入咨询内容！')
    },
  }),
]
