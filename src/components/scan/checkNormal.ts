import type { kx } from '@/core/api/kx'
import { Problem } from '@/core/http/failure'
import { cover } from '@/core/http/loading'
import { sendOnce } from '@/core/http/saves'
import { locate } from '@/platform/device/location'
import { succeeded } from '@/platform/notice'

type Family = typeof kx.AffCheckHitTro

/** How a check item was found. */
export const verdicts = [
  { title: '正常', value: true, tone: 'success' },
  { title: '异常', value: false, tone: 'danger' },
] as const

/** Where the user is now, as an investigation is sent with it. */
export async function whereabouts() {
  const refuse = () => Promise.reject(new Problem('定位失败，设置失败！'))
  const { lng, lat } = await cover(locate().catch(refuse))
  return { Lng: lng, Lat: lat }
}

/**
 * Reports check items as normal, from one position. Each that the server has taken leaves the list at once, so that after
 * a failure only the others are there to be sent again.
 */
export async function checkNormal<Item extends { HidTroubleId: string }>(
  family: Family,
  items: Item[],
  wanted: Item[],
) {
  const here = wanted.length ? await whereabouts() : undefined
  const sent = wanted.map(async (item) => {
    const { HidTroubleId } = item
    // an item of which only the answer got lost is checked already
    await sendOnce(item, (named) => family.CheckNormal({ HidTroubleId, ...here }, named))
    const index = items.findIndex((other) => other.HidTroubleId === HidTroubleId)
    if (index >= 0) items.splice(index, 1)
  })
  const failure = (await Promise.allSettled(sent)).find(({ status }) => status === 'rejected')
  if (failure) throw (failure as PromiseRejectedResult).reason
  succeeded('设置成功！')
}
