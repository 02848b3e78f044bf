/** A node as pages give it to the tree view. */
export interface TreeItem<Data = unknown> {
  id: string
  label: string
  /** The record that the node stands for. */
  data?: Data
  /** Left out where there are none, and where they are loaded when the node first opens. */
  children?: TreeItem<Data>[]
  /** It only names what lies below it, and has no mark. */
  disabled?: boolean
  /** Whether it ends a branch, where its children do not tell: they are still to load, or it has none by chance. */
  leaf?: boolean
  /** A person's picture, empty where there is none. Only persons have the field. */
  icon?: string
  job?: string
  phone?: string
}

/** A node on show, under its open parents. */
export interface TreeRow<Data = unknown> {
  item: TreeItem<Data>
  parent?: TreeRow<Data>
  /** 1 for the top nodes. */
  level: number
  open: boolean
  /** The way to the node, since one person may stand in several departments. */
  key: string
}

/**
 * The nodes on show, from top to bottom. With a search text these are the nodes whose name holds it, and those that lead
 * there; `isOpen` is told of the latter.
 */
export function visibleRows<Data>(
  items: TreeItem<Data>[],
  isOpen: (id: string, leadsToFound: boolean) => boolean,
  search = '',
) {
  const rows: TreeRow<Data>[] = []

  function add(items: TreeItem<Data>[], search: string, parent?: TreeRow<Data>) {
    for (const item of items) {
      const { id, label = '', children = [] } = item
      const key = parent ? `${parent.key}/${id}` : id
      const row = { item, parent, level: (parent?.level ?? 0) + 1, open: false, key }
      const end = rows.push(row)
      if (search) add(children, search, row)
      if (rows.length > end) {
        row.open = isOpen(id, true)
        if (!row.open) rows.length = end
      } else if (label.includes(search)) {
        row.open = isOpen(id, false)
        if (row.open) add(children, '', row)
      } else rows.pop()
    }
  }

  add(items, search)
  return rows
}

interface Marks {
  full: Set<string>
  /** Nodes of which only a part is marked. */
  half: Set<string>
}

/**
 * What marks come to where parents and children are linked: a parent is marked when all its children are. A parent that
 * is named alone stands for all below it; named with some of them, as answers name half-marked parents, it adds none.
 */
export function linkMarks(items: TreeItem[], ids: Iterable<string>): Marks {
  const full = new Set(ids)
  const half = new Set<string>()

  function settle(item: TreeItem): 'all' | 'some' | 'none' {
    const below = item.children?.map(settle) ?? []
    if (below.length && below.every((marked) => marked === 'all')) full.add(item.id)
    else if (below.some((marked) => marked !== 'none')) {
      full.delete(item.id)
      half.add(item.id)
      return 'some'
    } else if (below.length && full.has(item.id)) for (const { id } of branch(item)) full.add(id)
    return full.has(item.id) ? 'all' : 'none'
  }

  items.forEach(settle)
  return { full, half }
}

interface MarkRules {
  several: boolean
  linked?: boolean
  limit?: number
}

/** The marks after a tap on that of a node, or nothing when they would be more than the limit. */
export function toggleMark(items: TreeItem[], marked: Set<string>, row: TreeRow, rules: MarkRules) {
  const { id } = row.item
  const on = !marked.has(id)
  if (!rules.several) return new Set(on ? [id] : [])

  let next = new Set(marked)
  for (const item of rules.linked ? branch(row.item) : [row.item]) {
    if (on) next.add(item.id)
    else next.delete(item.id)
  }
  if (rules.linked) {
    // whatever a parent was, it now follows from its children
    for (let above = row.parent; above; above = above.parent) next.delete(above.item.id)
    next = linkMarks(items, next).full
  }
  return on && next.size > (rules.limit ?? Infinity) ? undefined : next
}

/** The marked nodes in the tree's order, each once; where marks are linked, half-marked parents among them. */
export function markedItems<Data>(items: TreeItem<Data>[], ids: Iterable<string>, linked = false) {
  const { full, half } = linked ? linkMarks(items, ids) : { full: new Set(ids), half: [] }
  const wanted = new Set([...full, ...half])
  return items.flatMap(branch).filter(({ id }) => wanted.delete(id))
}

/** A node and all below it. */
const branch = <Data>(item: TreeItem<Data>): TreeItem<Data>[] => [item, ...(item.children?.flatMap(branch) ?? [])]
