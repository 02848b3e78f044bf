import { shallowRef } from 'vue'
import { TreeTranslator, type ServerNode } from '@/core/treeTranslator'
import { usePage } from '@/platform/page'
import type { TreeItem } from './treeState'

export interface ServerTree<Data = unknown> {
  treeList: TreeItem<Data>[]
  /** The nodes that stand open. */
  expandedKeys: string[]
}

/** A server's nodes for the tree view, every branch open. */
export const translateTree = <Data>(nodes?: ServerNode<Data>[] | null): ServerTree<Data> =>
  new TreeTranslator<Data>().translate(nodes)

/** A tree that is asked anew each time the page shows. There is none before the first answer. */
export function useServerTree<Data>(load: () => Promise<ServerTree<Data>>) {
  const page = usePage()
  const tree = shallowRef<ServerTree<Data>>()
  async function reload() {
    try {
      tree.value = await load()
    } catch (error) {
      page.fail(error, reload)
    }
  }
  page.onShow(reload)
  return tree
}
