import { computed, reactive } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { qorvel } from '@/core/api/qorvel'
import type { Reply } from '@/core/http/types'
import { usePage } from '@/platform/page'
import type { ChangedItem, ProgressNode, ProjectRow, WorkItem } from './records'
import { allNodes, applyChanges, linesOf } from './treeLines'

/** What a server answers to a new work item. */
export interface AddedItem {
  ProgressItem: WorkItem
  ChangedItems: ChangedItem[]
}

/**
 * A project with its work, as the page's opener knows it or by its id. What is added, taken out or changed is put in
 * place: also the opener's list shows it, since it has the same record of the project.
 */
export function useWorkTree() {
  const page = usePage<{ AffairId?: string }>()
  const { GetProjectItem, GetProjectProgressTree } = qorvel.Project
  let id = page.query.AffairId

  const { answer: project, reload: readProject } = useAnswer(
    async (): Promise<Reply<ProjectRow>> => {
      const { result } = await GetProjectItem({ AffairId: id })
      return { result: project.value ? Object.assign(project.value, result) : result }
    },
    { start: false },
  )

  let reading = 0
  const { answer: nodes, reload: readNodes } = useAnswer(
    async (): Promise<Reply<ProgressNode[]>> => {
      reading++
      try {
        return await GetProjectProgressTree({ AffairId: id })
      } finally {
        reading--
      }
    },
    // a project that was deleted before anybody saw its work
    { start: false, refused: () => void (!nodes.value && page.back()) },
  )

  const refresh = () => Promise.all([readProject(), readNodes()])
  if (id) refresh()
  page.on('params', (given: ProjectRow) => {
    id = given.AffairId
    project.value = given
    // the list may have been read a while ago
    return refresh()
  })

  const open = reactive(new Set<string>())
  const lines = computed(() => linesOf(nodes.value ?? [], open))

  /** An item as the tree has it now: it may have been read anew since the user chose something to do there. */
  const find = (itemId?: string) => allNodes(nodes.value ?? []).find(({ Id }) => Id === itemId)

  /** Takes over what the server says has changed. */
  function take(changes?: ChangedItem[] | null) {
    const items = allNodes(nodes.value ?? []).map(({ Id, ItemData }) => [Id, ItemData] as const)
    applyChanges(new Map<string, object>([[id!, project.value!], ...items]), changes)
    // nobody knows whether a tree that is still on its way has them
    if (reading) readNodes()
  }

  return {
    project,
    nodes,
    open,
    lines,
    refresh,
    take,
    find,
    fold: ({ Id }: ProgressNode) => open.delete(Id) || open.add(Id),

    /** Puts a new item first among those beside it. */
    insert({ ProgressItem, ChangedItems }: AddedItem, parentId?: string) {
      const parent = find(parentId)
      // the tree has been read since, or others have moved the parent
      if (find(ProgressItem.AffProjectProgressId) || (parentId && !parent)) return readNodes()
      const siblings = parent ? (parent.Childs ??= []) : nodes.value!
      // from now on the work is done below the parent
      if (parent && !siblings.length)
        for (const right of ['Assign', 'Check', 'Feedback', 'Complate', 'Change', 'Delete'] as const)
          parent.ItemData.OptionPerm[right] = false
      siblings.unshift({
        Id: ProgressItem.AffProjectProgressId,
        Name: ProgressItem.ProgressName,
        Childs: [],
        ItemData: ProgressItem,
        BaseId: id!,
        ParentId: parent?.Id ?? id!,
      })
      take(ChangedItems)
    },

    remove(itemId: string, changes: ChangedItem[]) {
      for (const siblings of [nodes.value!, ...allNodes(nodes.value!).map(({ Childs }) => Childs ?? [])]) {
        const place = siblings.findIndex(({ Id }) => Id === itemId)
        if (place >= 0) siblings.splice(place, 1)
      }
      take(changes)
    },
  }
}
