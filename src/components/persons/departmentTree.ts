import type { TreeItem } from '@/components/tree/treeState'
import type { GroupPerson } from '@/core/services/groupPerson'
import type { ServerNode } from '@/core/treeTranslator'

/** A department with the ids of its own persons. */
export type Department = ServerNode<string[]>

/**
 * The departments, each with those below it, the server's last one first, and its own persons, as far as these are known.
 */
export function departmentTree(root: Department, persons: GroupPerson[]) {
  const byId = new Map(persons.flat().map((person) => [person.PersonnelId, person]))
  const departments = new Set<string>()
  /** The group itself, and the departments with others below them. */
  const open: string[] = []

  function toItem({ Id, Name, Childs, ItemData }: Department): TreeItem {
    departments.add(Id)
    if (Id === root.Id || Childs?.length) open.push(Id)
    const below = (Childs ?? []).map(toItem).reverse()
    const own = (ItemData ?? []).flatMap((id) => byId.get(id) ?? []).map(toLeaf)
    return { id: Id, label: Name, leaf: false, children: [...below, ...own] }
  }

  return { items: [toItem(root)], open, departments }
}

const toLeaf = ({ PersonnelId, LocationName, AvatarUrl, Job, Phone }: GroupPerson): TreeItem => ({
  id: PersonnelId,
  label: LocationName,
  icon: AvatarUrl ?? '',
  job: Job,
  phone: Phone,
  leaf: true,
})
