// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { composeOn } from '@/platform/fakePage'
import { useProjects } from './useProjects'

/**
 * Hoisted because `vi.mock` is moved above the imports, and its factory needs this object by then.
 */
const Project = vi.hoisted(() => ({ GetProjects: vi.fn() }))
vi.mock('@/core/api/qorvel', () => ({ qorvel: { Project } }))

it('shows a project that others have begun once the user is at the top, and keeps the place until then', async () => {
  const server = Array.from({ length: 30 }, (_, id) => ({ AffairId: `${id}`, AffPercent: 0 }))
  Project.GetProjects.mockImplementation(async ({ PageIndex, PageSize }) => {
    // Rows are copied, so a change to `server` reaches the list only through another request.
    const PagingData = server.slice((PageIndex - 1) * PageSize, PageIndex * PageSize).map((row) => ({ ...row }))
    return { result: { PagingData, TotalPagingCount: server.length / PageSize, TotalRecordCount: server.length } }
  })
  const page = { visible: true, body: { scrollTop: 4000 }, unread: new Map(), onShow() {}, onPullDown() {} }
  const { projects, renew } = composeOn(page, () => useProjects(() => ({}), 10)).made
  await flushPromises()
  await projects.next()

  server[15]!.AffPercent = 50
  // This moves '15' to index 16, so its new percentage arrives with the second page of ten.
  server.unshift({ AffairId: 'new', AffPercent: 0 })
  // Rejects one call only: `renew` stops at its first page and puts itself in `unread`.
  Project.GetProjects.mockRejectedValueOnce({})
  await renew()
  // there is no connection yet: the page offers to try again
  expect([...page.unread.keys()]).toEqual([renew])
  await renew()
  // Indexes 1 to 20 hold '0' to '19', the twenty rows shown before: away from the top, `renew`
  // merges into known rows and adds none.
  expect(projects.rows.map(({ AffairId }) => AffairId)).toEqual(server.slice(1, 21).map(({ AffairId }) => AffairId))
  expect(projects.find('15')!.AffPercent).toBe(50)

  // a covered page has no place to tell
  Object.assign(page, { visible: false, body: { scrollTop: 0 } })
  await renew()
  expect(projects.rows).toHaveLength(20)

  page.visible = true
  await renew()
  expect(projects.rows[0]!.AffairId).toBe('new')
})
