/*
 * Looks up a company's pollution source and opens the page that manages it, passing the whole
 * record along.
 */
import { kx } from '@/core/api/kx'
import { silently } from '@/core/http/failure'
import { quiet } from '@/core/http/loading'
import type { Page } from '@/platform/page'

export interface PollutionSource {
  PollutionSrcId: string
  PollutionSrcName: string
}

/** The source of pollution that a company has, if any. */
export async function findPollutionSource(GroupCompanyId: string) {
  type Found = { Item?: PollutionSource | null } | null
  // A null result gives undefined while a null Item stays null, so callers have to allow for both.
  return (await silently(kx.PollutionSrc.GetCompanyPollutionSrc<Found>({ GroupCompanyId }, quiet))).result?.Item
}

export const openPollutionSource = (page: Page, PollutionSrc: PollutionSource) =>
  page.open('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/PollutionSourceManage', {
    query: { op: 0 },
    send: { params: { PollutionSrc } },
  })
