import { common } from '@/core/common'
import { createQueue } from '@/core/queue'
import { redrawPhoto } from '@/platform/device/redrawPhoto'
import type { FileRecord } from './fileList'

const SIDE = 320

const inTurn = createQueue(10)

/** Gives a photo the small copy that is shown of it: a phone's memory does not hold many whole ones. */
export const loadThumb = (photo: FileRecord) =>
  photo.uri ? inTurn(() => drawThumb(photo)) : common.imgCache.loadThumb(photo as { FileUrl: string })

async function drawThumb(photo: FileRecord) {
  const uri = photo.uri!
  // asked for again while it waited
  if (photo._thumb) return
  const thumb = await redrawPhoto(uri, { longest: SIDE }).catch(() => ({ uri }))
  // a stamped photo has another address, and gets a copy of its own
  if (photo.uri === uri) photo._thumb = thumb.uri
}
