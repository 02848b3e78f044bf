import { usePagedList } from '@/components/lists/usePagedList'
import { qorvel } from '@/core/api/qorvel'
import { failureText, silently } from '@/core/http/failure'
import { isAtTop, usePage } from '@/platform/page'
import type { ProjectRow } from './records'

/**
 * A list of projects, and the ways on from each. The pages of a project get the list's own row: what they change in it
 * shows here without another request.
 */
export function useProjects(query: () => object, pageSize: number, settings: { ages?: boolean } = {}) {
  const page = usePage()
  const { GetProjects, GetProjectItem } = qorvel.Project
  const load = (paging: { PageIndex: number; PageSize: number }) =>
    GetProjects({ QueryJson: JSON.stringify(query()), ...paging })
  const projects = usePagedList({ key: 'AffairId', pageSize, load, ...settings })

  /** Brings the rows up to date where they stand. Others come in only at the top: whoever has scrolled keeps the place. */
  async function renew() {
    page.unread.delete(renew)
    if (projects.complete && !projects.rows.length) return projects.refresh()
    for (let PageIndex = 1; (PageIndex - 1) * pageSize < projects.rows.length; PageIndex++) {
      const answer = await silently(load({ PageIndex, PageSize: pageSize })).catch(
        (failure) => void page.unread.set(renew, failureText(failure)),
      )
      if (!answer) return
      const { result } = answer
      const hasOthers = result.PagingData.some(({ AffairId }) => !projects.find(AffairId))
      for (const project of result.PagingData) Object.assign(projects.find(project.AffairId) ?? {}, project)
      if (isAtTop(page) && (hasOthers || result.TotalRecordCount !== projects.total)) return projects.refreshTop()
    }
  }

  async function reread({ AffairId }: ProjectRow) {
    projects.patch((await silently(GetProjectItem({ AffairId }))).result)
  }

  const showDetail = (project: ProjectRow) =>
    page.open('/pages/xmkb/project_detail_info/project_detail_info', {
      query: { AffairId: project.AffairId },
      send: { record: { ...project, AffName: project.ProjectName } },
      on: { changed: () => reread(project), deleted: () => projects.remove(project) },
    })
  const open = (path: string) => (params: ProjectRow) => page.open(path, { send: { params } })

  return {
    projects,
    renew,
    showDetail,
    showView: open('/pages/xmkb/project_view/project_view'),
    showProgress: open('/pages/xmkb/progress_detail/progress_detail'),
  }
}
