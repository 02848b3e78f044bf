import { common } from '@/core/common'
import { createQueue } from '@/core/queue'
import { redrawPhoto } from '@/platform/device/redrawPhoto'
import type { FileRecord } from './fileList'
import { thumbs } from './tileState'

const SIDE = 320

const inTurn = createQueue(10)

/** Makes the small copy that is shown of a photo: a phone's memory does not hold many whole ones. */
export async function loadThumb(photo: FileRecord) {
  if (photo.uri) return inTurn(() => drawThumb(photo))
  const shown = { FileUrl: photo.FileUrl!, _thumb: '' }
  await common.imgCache.loadThumb(shown)
  thumbs.set(photo, shown._thumb)
}

async function drawThumb(photo: FileRecord) {
  const uri = photo.uri!
  // asked for again while it waited
  if (thumbs.has(photo)) return
  const thumb = await redrawPhoto(uri, { longest: SIDE }).catch(() => ({ uri }))
  // a stamped photo has another address, and gets a copy of its own
  if (photo.uri === uri) thumbs.set(photo, thumb.uri)
}
