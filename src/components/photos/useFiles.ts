import { computed, reactive, watch, type Ref } from 'vue'
import { isUnanswered, silently } from '@/core/http/failure'
import { usePage, type LivePage } from '@/platform/page'
import { pageStack } from '@/platform/pageStack'
import { formOf } from '../forms/form'
import { nameApart, removeFile, type FileList, type FileRecord } from './fileList'
import { upload } from './upload'

/** The page's own list of files, to be shown and changed in place. */
export function useFiles(model: Ref<FileList>, editing = false) {
  const files = computed(() => reactive(model.value ?? []))
  const page = usePage() as LivePage
  const isWanted = (file: FileRecord) => pageStack.pages.includes(page) && files.value.includes(file)

  async function bring(files: FileRecord[]) {
    try {
      await Promise.all(files.map((file) => upload(file, () => isWanted(file))))
    } catch (failure) {
      // on a dead line the photos say themselves that they are not there yet
      if (!isUnanswered(failure)) throw failure
    }
  }

  /** Adds files, and brings to the server those that have to go there, unless the user has left by then. */
  async function add(added: FileRecord[]) {
    if (!added.length) return
    const list = files.value
    const sent = formOf(page).unanswered?.attempts.map(({ said }) => said)
    nameApart(added, list, sent?.join())
    list.push(...added)
    // a record without a list gets this one
    model.value = list
    await bring(list.slice(list.length - added.length))
  }

  /** Takes one out. A save without an answer may have put it into its record, as a `draft` may. */
  const drop = (file: FileRecord, draft = false) => removeFile(files.value, file, draft || !!formOf(page).unanswered)

  if (editing) {
    // photos of a former run may still have to go to the server
    watch(files, bring, { immediate: true })
    // and so may those whose upload broke off: the next photo may be taken where there is reception again
    page.onShow(() => silently(bring(files.value)))
  }

  return { files, add, drop }
}
