import { computed, reactive, type Ref } from 'vue'
import { usePage, type LivePage } from '@/platform/page'
import { pageStack } from '@/platform/pageStack'
import type { FileList, FileRecord } from './fileList'
import { upload } from './upload'

/** The page's own list of files, to be shown and changed in place. */
export function useFiles(model: Ref<FileList>) {
  const files = computed(() => reactive(model.value ?? []))
  const page = usePage() as LivePage
  const isWanted = (file: FileRecord) => pageStack.pages.value.includes(page) && files.value.includes(file)

  /** Adds files, and brings to the server those that have to go there, unless the user has left by then. */
  async function add(added: FileRecord[]) {
    const list = files.value
    list.push(...added)
    // a record without a list gets this one
    model.value = list
    const own = list.slice(list.length - added.length)
    await Promise.all(own.map((file) => upload(file, () => isWanted(file))))
  }

  return { files, add }
}
