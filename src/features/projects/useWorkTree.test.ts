// @vitest-environment happy-dom
import { flushPromises } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { composeOn } from '@/platform/fakePage'
import type { ProgressNode, WorkItem } from './records'
import { useWorkTree } from './useWorkTree'

const Project = vi.hoisted(() => ({ GetProjectItem: vi.fn(), GetProjectProgressTree: vi.fn() }))
vi.mock('@/core/api/qorvel', () => ({ qorvel: { Project } }))

it('loses no item that is added while the tree is read again, and tells the list of the project', async () => {
  const nodeOf = (Id: string) => ({ Id, Childs: [], ItemData: { OptionPerm: {} } }) as unknown as ProgressNode
  const server = [nodeOf('old')]
  const answers: (() => void)[] = []
  Project.GetProjectItem.mockResolvedValue({ result: {} })
  // what is answered is how it stood when it was asked
  Project.GetProjectProgressTree.mockImplementation(() => {
    const result = [...server]
    return new Promise((resolve) => answers.push(() => resolve({ result })))
  })
  const answer = async () => {
    for (const run of answers.splice(0)) run()
    await flushPromises()
  }

  const project = { AffairId: 'project', AffPercent: 0 }
  const page = { query: {}, unread: new Map(), on: (_: string, handler: (sent: object) => void) => handler(project) }
  const { made: tree } = composeOn(page, useWorkTree)
  await answer()

  tree.refresh()
  server.unshift(nodeOf('new'))
  const ProgressItem = { AffProjectProgressId: 'new', OptionPerm: {} } as WorkItem
  tree.insert({ ProgressItem, ChangedItems: [{ AffairId: 'project', Changeds: { AffPercent: 50 } }] })
  await answer()
  await answer()
  expect(tree.nodes.value?.map(({ Id }) => Id)).toEqual(['new', 'old'])
  expect(project.AffPercent).toBe(50)
})
