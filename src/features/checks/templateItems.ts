import { visibleRows, type TreeItem } from '@/components/tree/treeState'

/** Items of one template, as a check item takes them over: a numbered line each. */
export interface TemplateItems {
  TemplateId: string
  /** What the first of them stands under, or itself where it stands on top. */
  ParentTemplateItemId: string
  CheckedNames: string
  CheckedIds: string[]
}

/** The marked items in the tree's order; nothing where there are none. */
export function takeItems(TemplateId: string, items: TreeItem[], marked: string[]): TemplateItems | undefined {
  const rows = visibleRows(items, () => true).filter(({ item }) => marked.includes(item.id))
  const [first] = rows
  return (
    first && {
      TemplateId,
      ParentTemplateItemId: (first.parent ?? first).item.id,
      CheckedNames: rows.map(({ item }, place) => `${place + 1}、${item.label}`).join('\n'),
      CheckedIds: rows.map(({ item }) => item.id),
    }
  )
}
