import { drawPhoto, type Drawing } from './drawPhoto'

export interface Order {
  uri: string
  drawing: Drawing
  format: { type: string; quality: number }
}

/** Answers with the photo drawn anew, or with nothing where this browser cannot draw beside the page. */
self.onmessage = async ({ data: { uri, drawing, format } }: MessageEvent<Order>) => {
  try {
    const canvas = new OffscreenCanvas(0, 0)
    const photo = await (await fetch(uri)).blob()
    drawPhoto(canvas, await createImageBitmap(photo), drawing)
    self.postMessage(await canvas.convertToBlob(format))
  } catch {
    self.postMessage(undefined)
  }
}
