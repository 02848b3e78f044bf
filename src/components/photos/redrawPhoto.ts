import { keepFile } from '@/platform/device/localFile'
import { loadImage } from '@/platform/device/photos'
import { isIos } from '@/platform/device/system'
import { drawPhoto, type Drawing } from './drawPhoto'
import type { Order } from './photoWorker'

const format = { type: 'image/jpeg', quality: 0.85 }

/** Makes a new photo of one on this phone: a smaller one, or one with a stamp. */
export async function redrawPhoto(uri: string, drawing: Drawing) {
  // some versions of Safari lay a photo on its side there
  const drawn = isIos ? undefined : await drawBeside({ photo: await (await fetch(uri)).blob(), drawing, format })
  return keepFile(drawn ?? (await drawHere(uri, drawing)), 'photo', 'jpg')
}

/** Decodes, draws and writes the photo beside the page, which would stand still meanwhile. */
const drawBeside = (order: Order) =>
  new Promise<Blob | undefined>((resolve) => {
    const worker = new Worker(new URL('./photoWorker.ts', import.meta.url), { type: 'module' })
    const finish = (drawn?: Blob) => {
      worker.terminate()
      resolve(drawn)
    }
    worker.onmessage = ({ data }) => finish(data)
    worker.onerror = () => finish()
    worker.postMessage(order)
  })

async function drawHere(uri: string, drawing: Drawing) {
  const canvas = document.createElement('canvas')
  drawPhoto(canvas, await loadImage(uri), drawing)
  return new Promise<Blob>((resolve, reject) =>
    canvas.toBlob(
      (content) => (content ? resolve(content) : reject(new Error('no room to draw'))),
      format.type,
      format.quality,
    ),
  )
}
