import { onScopeDispose, reactive } from 'vue'
import { didNothing, hasExpired, messageOf } from '@/core/http/failure'
import { quiet } from '@/core/http/loading'
import { sendOnce } from '@/core/http/saves'
import type { Reply, SendOptions } from '@/core/http/types'
import { createQueue } from '@/core/queue'
import type { LocalFile } from '@/platform/device/localFile'
import { listen } from '@/platform/listen'
import { succeeded } from '@/platform/notice'
import { usePage } from '@/platform/page'

export interface Upload {
  file: LocalFile
  /** Where it goes. */
  FolderId: string
  /** How much has left the phone, from 0 to 1. */
  share: number
  /** Why it stands still. */
  failure: string
}

const BROKEN_OFF = '上传中断，网络恢复后自动继续'

function reasonOf(failure: unknown) {
  const message = messageOf(failure)
  if (message && !hasExpired(failure)) return message
  // behind a gateway that gave up waiting the server may have it: another one by itself could be a copy
  return !(failure as Reply).statusCode || didNothing(failure) ? BROKEN_OFF : '可能已上传，请查看后再重试'
}

/**
 * Files on their way into folders, one after another: on a slow line the first are safe before the last ones begin. What
 * a dead line broke off goes on when it is back. They end with the page, which asks before.
 */
export function useUploads(send: (upload: Upload, options: SendOptions) => Promise<unknown>) {
  const page = usePage()
  const uploads = reactive<Upload[]>([])
  const inTurn = createQueue(10)
  const ending = new Map<Upload, AbortController>()

  async function start(upload: Upload) {
    const { signal } = ending.set(upload, new AbortController()).get(upload)!
    upload.share = 0
    upload.failure = ''
    try {
      const onProgress = (share: number) => (upload.share = share)
      await sendOnce(upload, (named) => send(upload, { ...quiet, ...named, signal, onProgress }))
      cancel(upload)
      // in a long list it may stand far below
      succeeded('上传成功！')
    } catch (failure) {
      upload.failure = reasonOf(failure)
      // it goes on once the user has signed in again
      if (hasExpired(failure)) page.fail(failure)
    }
  }

  const retry = (upload: Upload) => inTurn(() => uploads.includes(upload) && start(upload))

  function cancel(upload: Upload) {
    ending.get(upload)?.abort()
    ending.delete(upload)
    if (uploads.includes(upload)) uploads.splice(uploads.indexOf(upload), 1)
  }

  const goOn = () => uploads.filter(({ failure }) => failure === BROKEN_OFF).forEach(retry)
  listen('online', goOn)
  page.onShow(goOn)
  page.guard('文件尚未上传完成，是否退出?', () => uploads.length > 0)
  onScopeDispose(() => [...uploads].forEach(cancel))

  return {
    uploads,
    retry,
    cancel,
    add(files: LocalFile[], FolderId: string) {
      const before = uploads.length
      uploads.push(...files.map((file) => ({ file, FolderId, share: 0, failure: '' })))
      uploads.slice(before).forEach(retry)
    },
  }
}
