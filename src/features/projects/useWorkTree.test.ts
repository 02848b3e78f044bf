// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { composeOn } from '@/platform/fakePage'
import type { ProgressNode, WorkItem } from './records'
import { useWorkTree } from './useWorkTree'

const Project = vi.hoisted(() => ({ GetProjectItem: vi.fn(), GetProjectProgressTree: vi.fn() }))
vi.mock('@/core/api/qorvel', () => ({ qorvel: { Project } }))

/**
 * `OptionPerm` has to be there, since `insert` writes to it when a parent gets its first child.
 */
const nodeOf = (Id: string, ...Childs: ProgressNode[]) =>
  ({ Id, Childs, ItemData: { OptionPerm: {} } }) as unknown as ProgressNode
const page = (project: object) => ({
  query: {},
  unread: new Map(),
  visible: true,
  // Calls the handler at once, so the project is handed over during setup and the first reading
  // starts without an id in `query`.
  on: (_: string, handler: (sent: object) => void) => handler(project),
  fail: vi.fn(async () => {}),
  back: vi.fn(),
})

it('does what the user chose on the tree as it is by then, and keeps it where a later reading is refused', async () => {
  Project.GetProjectItem.mockResolvedValue({ result: {} })
  // Builds new nodes for each call, because `insert` and `remove` alter the tree in place and
  // would otherwise change later answers too.
  Project.GetProjectProgressTree.mockImplementation(async () => ({ result: [nodeOf('a', nodeOf('b')), nodeOf('c')] }))
  const shell = page({ AffairId: 'project' })
  const { made: tree } = composeOn(shell, useWorkTree)
  await flushPromises()
  await tree.refresh()

  tree.insert({ ProgressItem: { AffProjectProgressId: 'new', OptionPerm: {} } as WorkItem, ChangedItems: [] }, 'a')
  tree.remove('c', [])
  const ids = (nodes?: ProgressNode[] | null): unknown => nodes?.map(({ Id, Childs }) => [Id, ids(Childs)])
  // 'new' stands before 'b' because `insert` puts an item first among its siblings.
  const now = [['a', [['new', []], ['b', []]]]] // prettier-ignore
  expect(ids(tree.nodes.value)).toEqual(now)

  Project.GetProjectProgressTree.mockRejectedValue({ data: { message: '服务器忙' } })
  await tree.refresh()
  expect(shell.fail).toHaveBeenCalledOnce()
  // The page goes back only where no tree has been read yet; here the earlier one stays.
  expect(shell.back).not.toHaveBeenCalled()
  expect(ids(tree.nodes.value)).toEqual(now)
})

it('loses no item that is added while the tree is read again, and tells the list of the project', async () => {
  const server = [nodeOf('old')]
  const answers: (() => void)[] = []
  Project.GetProjectItem.mockResolvedValue({ result: {} })
  // what is answered is how it stood when it was asked
  Project.GetProjectProgressTree.mockImplementation(() => {
    // Without this copy the first answer would hold 'new' as well, and a lost item would go
    // unnoticed.
    const result = [...server]
    return new Promise((resolve) => answers.push(() => resolve({ result })))
  })
  const answer = async () => {
    // Empties the list before running it, so a request made in response waits for the next call.
    for (const run of answers.splice(0)) run()
    await flushPromises()
  }

  const project = { AffairId: 'project', AffPercent: 0 }
  const { made: tree } = composeOn(page(project), useWorkTree)
  await answer()

  // Not awaited, so the reading is still under way when `insert` runs and `take` asks for the tree
  // again.
  tree.refresh()
  server.unshift(nodeOf('new'))
  const ProgressItem = { AffProjectProgressId: 'new', OptionPerm: {} } as WorkItem
  tree.insert({ ProgressItem, ChangedItems: [{ AffairId: 'project', Changeds: { AffPercent: 50 } }] })
  // Two rounds cover the repeated reading whether it is asked at once or only after the first
  // answer.
  await answer()
  await answer()
  expect(tree.nodes.value?.map(({ Id }) => Id)).toEqual(['new', 'old'])
  // The change is written to the very object that the opener handed over.
  expect(project.AffPercent).toBe(50)
})
