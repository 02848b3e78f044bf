import { computed, watch } from 'vue'
import { useEdition } from '@/components/findings/useEdition'
import { useAnswer } from '@/components/lists/useAnswer'
import { kx } from '@/core/api/kx'
import { unlessRefused } from '@/core/http/failure'
import { usePage } from '@/platform/page'

/** The source of pollution of the company that was checked, if it has one. The safety edition does not tell of it. */
export function usePollutionSource(company: () => string | null | undefined) {
  const page = usePage()
  const { safety } = useEdition()

  const { answer, reload } = useAnswer(
    async () => {
      const GroupCompanyId = company()
      if (safety || !GroupCompanyId) return { result: null }
      // who may not know of it has none
      return unlessRefused(kx.PollutionSrc.GetCompanyPollutionSrc({ GroupCompanyId }), null)
    },
    { start: false },
  )
  const source = computed(() => answer.value?.Item)
  // a half-written report has its company from the start
  watch(
    company,
    () => {
      answer.value = undefined
      return reload()
    },
    { immediate: true },
  )

  const openSource = () =>
    page.open('/pages/APPS/FUN_PollutionSources/PollutionSourceManage/PollutionSourceManage', {
      query: { op: 0 },
      send: { params: { PollutionSrc: source.value } },
    })
  return { source, openSource }
}
