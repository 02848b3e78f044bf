// @vitest-environment happy-dom
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import type { TreeItem } from './treeState'
import TreeView from './TreeView.vue'

const node = (id: string, leaf = false): TreeItem => ({ id, label: id, leaf })

/**
 * Mounts a tree whose company node is open from the start, so its children are asked for without a
 * tap. Errors that the component does not handle itself end up in `failed`.
 */
async function grow(load: (parent?: TreeItem) => Promise<TreeItem[]>) {
  const failed = vi.fn()
  const tree = mount(TreeView, {
    props: { load, open: ['公司'], marks: 'several' as const, linked: true },
    global: { config: { errorHandler: failed } },
  })
  await flushPromises()
  return {
    tree,
    failed,
    shown: () => tree.findAll('.name').map((name) => name.text()),
    // `place` counts from 0 among all that match the selector, from top to bottom. The wait lets a
    // load that the tap began finish first.
    tap: async (selector: string, place: number) => {
      await tree.findAll(selector)[place]!.trigger('click')
      await flushPromises()
    },
  }
}

it('loads the children of what opens, and after a failure at the next tap', async () => {
  const load = vi.fn(async (parent?: TreeItem) => {
    // Calls one and two bring the company and the workshop while mounting. The third, from the
    // first tap, fails; the second tap makes the fourth, which brings the person.
    if (parent?.id === '车间' && load.mock.calls.length === 3) throw 'no network'
    return parent ? [node(parent.id === '公司' ? '车间' : '王建国', parent.id !== '公司')] : [node('公司')]
  })
  const { shown, tap, failed } = await grow(load)
  expect(shown()).toEqual(['公司', '车间'])

  await tap('.fold', 1)
  expect(failed).toHaveBeenCalledOnce()
  expect(shown()).toEqual(['公司', '车间'])

  await tap('.fold', 1)
  expect(shown()).toEqual(['公司', '车间', '王建国'])
  expect(load).toHaveBeenCalledTimes(4)
})

it('offers to ask again for a tree that could not be read', async () => {
  // Only the first call is refused; the next one gives the company.
  const load = vi.fn(async () => [node('公司', true)]).mockRejectedValueOnce({})
  const { tree, shown, tap, failed } = await grow(load)
  expect(tree.text()).toContain('网络请求失败！')
  await tap('.button', 0)
  expect(shown()).toEqual(['公司'])
  // The tree shows this failure itself, with a button, so it must not reach the error handler as
  // well.
  expect(failed).not.toHaveBeenCalled()
})

it('marks what loads below a marked node', async () => {
  const { tree, tap } = await grow(async (parent) =>
    parent ? (parent.id === '公司' ? [node('车间')] : [node('王建国', true)]) : [node('公司')],
  )
  // The workshop's children are not loaded yet when it is marked. Its parent becomes marked too,
  // as it has no other child, and the person follows once loaded.
  await tap('.mark', 1)
  await tap('.fold', 1)
  expect(tree.emitted('update:marked')!.at(-1)).toEqual([['车间', '公司', '王建国']])
})

it('forgets the answer to a load that another took the place of', async () => {
  // Keeps the means to answer each load, so that the test decides their order.
  const answers: ((items: TreeItem[]) => void)[] = []
  const { tree, shown } = await grow(() => new Promise((answer) => answers.push(answer)))
  ;(tree.vm as unknown as { reload(): void }).reload()
  // The newer load is answered first and the older one late, which must not replace the rows.
  answers[1]!([node('新', true)])
  answers[0]!([node('旧', true)])
  await flushPromises()
  expect(shown()).toEqual(['新'])
})
