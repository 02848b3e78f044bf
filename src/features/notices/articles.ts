import { kx } from '@/core/api/kx'
import { qorvel } from '@/core/api/qorvel'
import type { Reply } from '@/core/http/types'
import { request } from '@/platform/http'
import type { Article } from './records'

export const isWebPage = ({ ContentType }: Article) => ContentType === 1

/** Where an article's content lies, and what tells its server that it was read. */
export function sourceOf(article: Article) {
  if (!('CaseId' in article)) {
    const { InformationId, ContentUrl } = article
    return { address: ContentUrl, markRead: () => kx.Information.ReadInformation({ InformationId }) }
  }
  const { CaseId, PublishUrl, PublishUrlVersions } = article
  return {
    address: !PublishUrl || isWebPage(article) ? PublishUrl : `${PublishUrl}?v=${PublishUrlVersions}`,
    markRead: () => qorvel.Case.ReadCase({ CaseId }),
  }
}

/** The markup at an address, which may lie anywhere: nothing of the login goes along. */
export async function readMarkup(address: string): Promise<Reply<string>> {
  const { statusCode, data } = await request('GET', address)
  if (statusCode !== 200) throw {} as Reply
  return { result: `${data as string}` }
}
