import type { Reply } from '@/core/http/types'
import type { OpenOptions, Page } from '@/platform/page'

/** The page of an affair, which shows at once what its opener knows. */
export const openAffair = (page: Page, affair: { AffairId: string }, { query, on }: OpenOptions = {}) =>
  page.open('/pages/index/affairs/my_responsible/transaction_details/transaction_details', {
    query: { ...query, AffairId: affair.AffairId },
    send: { record: affair },
    on,
  })

/** Who has looked at a record, as its server says. */
export async function showViewers(page: Page, asked: Promise<Reply<object[]>>) {
  const { result } = await asked
  // the user may have gone on meanwhile
  if (page.visible) page.open('/pages/common/browse_list/browse_list', { send: { params: result } })
}
