import { qorvel } from '@/core/api/qorvel'
import { silently } from '@/core/http/failure'
import { usePagedList } from '@/components/lists/usePagedList'
import { openAffair } from '@/components/record/open'
import { usePage } from '@/platform/page'
import { dropRights, type AffairRow } from './records'

const { GetAffairs, GetAffairItem } = qorvel.Affair.AffItem

/**
 * A list of affairs, each of which opens. The one that was tapped last is read anew when the list shows again: the user
 * may have worked on it, and somebody else may have decided on it or taken it over.
 */
export function useAffairs(query: () => string) {
  const page = usePage()
  const affairs = usePagedList({
    key: 'AffairId',
    load: (paging) => GetAffairs({ QueryJson: query(), ...paging }),
  })

  async function reread(affair: AffairRow) {
    const { AffairId } = affair
    const { result } = await silently(GetAffairItem({ AffairId }).catch((failure) => dropRights(affair, failure)))
    // one that stands as it did has not left the server's list, and nothing after it has to be asked again
    if (JSON.stringify(result) !== JSON.stringify(affair)) affairs.patch(result)
  }

  let tapped: AffairRow | undefined
  const tap = (affair: AffairRow) => (tapped = affair)
  page.onShow(() => (tapped ? reread(tapped) : undefined))

  const showDetail = (affair: AffairRow) => openAffair(page, affair)

  return { affairs, reread, tap, showDetail }
}
