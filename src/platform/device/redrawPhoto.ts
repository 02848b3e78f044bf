import { drawPhoto, type Drawing } from './drawPhoto'
import { keepFile, nameOf } from './localFile'
import type { Order } from './photoWorker'
import { isIos } from './system'

const format = { type: 'image/jpeg', quality: 0.8 }

let last: Promise<unknown> = Promise.resolve()

/**
 * Makes a new photo of one on this phone: a smaller one, or one with marks. Fails where the browser cannot read it. One
 * photo after another: an old phone's memory does not hold several at full size.
 */
export function redrawPhoto(uri: string, drawing: Drawing = {}) {
  const redrawn = last.then(() => redraw(uri, drawing))
  last = redrawn.catch(() => {})
  return redrawn
}

async function redraw(uri: string, drawing: Drawing) {
  // some versions of Safari lay a photo on its side there
  const drawn = isIos ? undefined : await drawBeside({ uri, drawing, format })
  return keepFile(drawn ?? (await drawHere(uri, drawing)), nameOf(uri).replace(/(\.[^.]*)?$/, '.jpg'))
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

const loadImage = (uri: string) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const image = new Image()
    image.onload = () => resolve(image)
    image.onerror = () => reject(new Error(`no picture at ${uri}`))
    image.src = uri
  })
