import { quiet } from '@/core/http/loading'
import { qorvel } from '@/core/api/qorvel'
import { silently } from '@/core/http/failure'
import { usePagedList, type Paging } from '@/components/lists/usePagedList'
import { usePage } from '@/platform/page'
import type { AffairRow } from './records'

const { GetAffairs, GetAffairItem } = qorvel.Affair.AffItem

/** A list of affairs, each of which opens, and is read anew once somebody has worked on it. */
export function useAffairs(query: () => string) {
  const page = usePage()
  const affairs = usePagedList({
    key: 'AffairId',
    load: (paging, quiet) => GetAffairs<Paging<AffairRow>>({ QueryJson: query(), ...paging }, quiet),
  })

  async function reread({ AffairId }: AffairRow) {
    const { result } = await silently(GetAffairItem<AffairRow>({ AffairId }, quiet))
    affairs.patch(result)
  }

  const showDetail = (affair: AffairRow) =>
    page.open('/pages/index/affairs/my_responsible/transaction_details/transaction_details', {
      query: { AffairId: affair.AffairId },
      send: { record: affair },
      on: { changed: () => reread(affair) },
    })

  return { affairs, reread, showDetail }
}
