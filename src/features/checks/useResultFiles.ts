import { onScopeDispose } from 'vue'
import { getChanges, isWaiting, type FileRecord } from '@/components/photos/fileList'
import { upload } from '@/components/photos/upload'
import { listen } from '@/platform/listen'
import type { EditedItem } from './changes'

/** The photos and voice notes of a report that still have to go to the server, however far from the screen they stand. */
export function useResultFiles(items: EditedItem[]) {
  let left = false
  onScopeDispose(() => (left = true))

  /** The lists that wait, each with what users call its files. */
  const waitingLists = () =>
    items
      .flatMap(({ Results }) => Results)
      .flatMap(({ Files, Records }): [FileRecord[], kind: string][] => [
        [Files, '照片'],
        [Records, '录音'],
      ])
      .filter(([files]) => files.some(isWaiting))

  /** Sends them in the background, after a restart of the app or a break in the line. Each says itself where it failed. */
  function resume() {
    for (const [files] of waitingLists()) for (const file of files) upload(file, () => !left)?.catch(() => {})
  }
  listen('online', resume)

  /** A save waits for them, also for those that the user adds meanwhile, and fails where one of them does. */
  async function finish() {
    for (let lists; (lists = waitingLists()).length;)
      await Promise.all(lists.map(([files, kind]) => getChanges(files, kind)))
  }

  return { resume, finish }
}
