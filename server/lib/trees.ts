import type { ServerNode } from '@/core/treeTranslator'
import { idOf } from './store'

/** A node of a tree as both servers send it. */
export interface TreeNode<Data = unknown> extends Required<ServerNode<Data>> {
  ParentId: string
  Childs: TreeNode<Data>[]
}

/**
 * A tree written as indented lines, one a node. What stands behind ": " is its `ItemData`. `kind` tells the ids of one
 * tree from those of another.
 */
export function tree(kind: string, text: string) {
  const top: TreeNode<string>[] = []
  const above: { indent: number; node: TreeNode<string> }[] = []
  for (const [number, line] of text.trimEnd().split('\n').entries()) {
    if (!line.trim()) continue
    const indent = line.search(/\S/)
    while (above.length && above.at(-1)!.indent >= indent) above.pop()
    const parent = above.at(-1)?.node
    const [Name = '', ItemData = ''] = line.trim().split(': ')
    const node = { Id: idOf(kind, number), Name, ParentId: parent?.Id ?? '', HasChild: false, Childs: [], ItemData }
    if (parent) parent.HasChild = true
    ;(parent?.Childs ?? top).push(node)
    above.push({ indent, node })
  }
  return top
}

/** The same tree with other data in its nodes. */
export const withData = <From, To>(nodes: TreeNode<From>[], data: (node: TreeNode<From>) => To): TreeNode<To>[] =>
  nodes.map((node) => ({ ...node, Childs: withData(node.Childs, data), ItemData: data(node) }))

/** Every node, each before those below it. */
export const allNodes = <Data>(nodes: TreeNode<Data>[]): TreeNode<Data>[] =>
  nodes.flatMap((node) => [node, ...allNodes(node.Childs)])

/** The ids of a node and of all below it. */
export const idsBelow = <Data>(nodes: TreeNode<Data>[], id: string) =>
  new Set(allNodes(allNodes(nodes).filter((node) => node.Id === id)).map(({ Id }) => Id))
