import type { ChangedItem, ProgressNode } from './records'

/** A work item as it stands in the list of those on show. */
export interface TreeLine {
  node: ProgressNode
  parent?: ProgressNode
  /** Such as "1.2.3", by its place. */
  number: string
  /** 0 for the top items. */
  level: number
}

/** The items on show, from top to bottom: those below an item follow it while its id is among the `open` ones. */
export const linesOf = (nodes: ProgressNode[], open: Set<string>, above?: TreeLine): TreeLine[] =>
  nodes.flatMap((node, place) => {
    const number = above ? `${above.number}.${place + 1}` : `${place + 1}`
    const line = { node, parent: above?.node, number, level: above ? above.level + 1 : 0 }
    return open.has(node.Id) ? [line, ...linesOf(node.Childs ?? [], open, line)] : [line]
  })

/** Every item of a tree, each before those below it. */
export const allNodes = (nodes: ProgressNode[]): ProgressNode[] =>
  nodes.flatMap((node) => [node, ...allNodes(node.Childs ?? [])])

/** The fields of a period, as lists of changes name them. */
const periods: Record<string, [period: string, end: string] | undefined> = {
  StartDate: ['PlanDate', 'StartDate'],
  EndDate: ['PlanDate', 'EndDate'],
  ActStartDate: ['ActDate', 'StartDate'],
  ActEndDate: ['ActDate', 'EndDate'],
}

/** Brings records up to date with what a server says has changed, in place. It may name some that are not on show. */
export function applyChanges(records: Map<string, object>, changes?: ChangedItem[] | null) {
  for (const { AffairId, Changeds } of changes ?? []) {
    const record = records.get(AffairId) as Record<string, any> | undefined
    if (!record) continue
    for (const [field, value] of Object.entries(Changeds)) {
      const period = periods[field]
      if (!period) record[field] = value
      else if (record[period[0]]) record[period[0]][period[1]] = value
    }
  }
}
