/** A node of a tree as the servers send it. */
export interface ServerNode<Data = unknown> {
  Id: string
  Name: string
  /** The record that the node stands for. */
  ItemData?: Data
  HasChild?: boolean
  Childs?: ServerNode<Data>[] | null
}

interface TreeNode<Data = unknown> {
  id: string
  label: string
  data?: Data
  children?: TreeNode<Data>[]
}

/** Turns a server's tree into that of the tree view, and collects the ids that open all of its branches. */
export class TreeTranslator<Data = unknown> {
  keys: string[] = []
  expandedKeys: string[] = []

  translate(nodes?: ServerNode<Data>[] | null) {
    this.keys = []
    this.expandedKeys = []
    const treeList = (nodes ?? []).map((node) => this.translateItem(node))
    return { expandedKeys: this.expandedKeys, treeList, keys: this.keys }
  }

  translateItem({ Id, Name = '', ItemData, HasChild, Childs }: ServerNode<Data>): TreeNode<Data> {
    const node: TreeNode<Data> = { id: Id, label: Name, data: ItemData }
    this.keys.push(Id)
    if (HasChild && Childs?.length) {
      this.expandedKeys.push(Id)
      node.children = Childs.map((child) => this.translateItem(child))
    }
    return node
  }
}
