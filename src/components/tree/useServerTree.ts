import { markRaw } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { TreeTranslator, type ServerNode } from '@/core/treeTranslator'
import type { TreeItem } from './treeState'

export interface ServerTree<Data = unknown> {
  treeList: TreeItem<Data>[]
  /** The nodes that stand open. */
  expandedKeys: string[]
}

/** A server's nodes for the tree view, every branch open. */
export const translateTree = <Data>(nodes?: ServerNode<Data>[] | null): ServerTree<Data> =>
  new TreeTranslator<Data>().translate(nodes)

/** A server's tree, as soon as it is there. It may have thousands of nodes, none of which changes. */
export const useServerTree = <Data>(load: () => Promise<ServerTree<Data>>) =>
  useAnswer(async () => ({ result: markRaw(await load()) })).answer
