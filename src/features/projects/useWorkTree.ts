import { computed, reactive } from 'vue'
import { useAnswer } from '@/components/lists/useAnswer'
import { qorvel } from '@/core/api/qorvel'
import { quiet } from '@/core/http/loading'
import type { Reply } from '@/core/http/types'
import { usePage } from '@/platform/page'
import type { ChangedItem, ProgressNode, ProjectRow, WorkItem } from './records'
import { allNodes, applyChanges, linesOf, type TreeLine } from './treeLines'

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
      const { result } = await GetProjectItem<ProjectRow>({ AffairId: id }, quiet)
      return { result: project.value ? Object.assign(project.value, result) : result }
    },
    { start: false },
  )

  let reading = 0
  const { answer: nodes, reload: readNodes } = useAnswer(
    async (): Promise<Reply<ProgressNode[]>> => {
      reading++
      try {
        return await GetProjectProgressTree<ProgressNode[]>({ AffairId: id }, { showLoading: !nodes.value })
      } finally {
        reading--
      }
    },
    // the project was deleted
    { start: false, refused: () => page.back() },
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

  const siblingsIn = (parent?: ProgressNode) => (parent ? (parent.Childs ??= []) : nodes.value!)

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
    fold: ({ Id }: ProgressNode) => open.delete(Id) || open.add(Id),

    /** Puts a new item first among those beside it. */
    insert({ ProgressItem, ChangedItems }: AddedItem, parent?: ProgressNode) {
      const siblings = siblingsIn(parent)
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

    remove({ node, parent }: Pick<TreeLine, 'node' | 'parent'>, changes: ChangedItem[]) {
      const siblings = siblingsIn(parent)
      const place = siblings.findIndex(({ Id }) => Id === node.Id)
      if (place >= 0) siblings.splice(place, 1)
      take(changes)
    },
  }
}
