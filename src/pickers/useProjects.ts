import { ref } from 'vue'
import { usePagedList } from '@/components/lists/usePagedList'
import { qorvel } from '@/core/api/qorvel'
import { usePage } from '@/platform/page'

/** The projects that a picker offers: those that its address allows, of a status that its opener asks for. */
export function useProjects(status: () => number[] | undefined) {
  const { query } = usePage<{ Range?: string }>()
  const keywords = ref('')
  const projects = usePagedList({
    key: 'AffairId',
    pageSize: 10,
    load: (paging) =>
      qorvel.Project.GetProjects({
        QueryJson: { Range: query.Range ?? 4, Keywords: keywords.value, DataStatus: status() },
        ...paging,
      }),
  })
  return { keywords, projects }
}
