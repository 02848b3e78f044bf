import { qorvel } from '@/core/api/qorvel'
import { readAffair } from './records'

/** An affair with all that its page shows and its form changes. */
export async function getAffair(AffairId: string) {
  const reply = await qorvel.Affair.AffItem.GetAffairDetail({ AffairId })
  return { ...reply, result: readAffair(reply.result) }
}
