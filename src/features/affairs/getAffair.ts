import { qorvel } from '@/core/api/qorvel'
import type { RequestOptions } from '@/core/http/types'
import { readAffair } from './records'

/** An affair with all that its page shows and its form changes. */
export async function getAffair(AffairId: string, options?: RequestOptions) {
  const reply = await qorvel.Affair.AffItem.GetAffairDetail({ AffairId }, options)
  return { ...reply, result: readAffair(reply.result) }
}
