import { ref, watch } from 'vue'
import { useEdition } from '@/components/findings/useEdition'
import { kx } from '@/core/api/kx'
import { silently } from '@/core/http/failure'
import { usePage } from '@/platform/page'

/** The source of pollution of the company that was checked, if it has one. The safety edition does not tell of it. */
export function usePollutionSource(company: () => string | null | undefined) {
  const page = usePage()
  const { safety } = useEdition()
  const source = ref<{ PollutionSrcId: string; PollutionSrcName: string } | null>()

  async function read(GroupCompanyId?: string | null) {
    source.value = undefined
    if (safety || !GroupCompanyId) return
    const { result } = await silently(kx.PollutionSrc.GetCompanyPollutionSrc({ GroupCompanyId }))
    if (company() === GroupCompanyId) source.value = result?.Item
  }
  // a half-written report has its company from the start
  watch(company, read, { immediate: true })

  const openSource = () =>
    page.open('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/PollutionSourceManage', {
      query: { op: 0 },
      send: { params: { PollutionSrc: source.value } },
    })
  return { source, openSource }
}
