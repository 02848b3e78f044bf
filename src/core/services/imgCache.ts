import { smallCopy } from '@/core/smallCopy'
import { createQueue } from '@/core/queue'
import { download } from '@/platform/http'

// four downloads keep the line busy and leave room for other requests
const inTurn = createQueue(10, 4)
const images = new Map<string, Promise<string>>()

/** Thumbnails, downloaded once in an app run. */
export const imgCache = {
  /** Sets `_thumb` of a file record to a small copy of its image. */
  async loadThumb(file: { FileUrl: string; _thumb?: string }) {
    file._thumb = await imgCache.getImg(smallCopy(file.FileUrl, 'm_fill,h_140,w_140/quality,Q_50/interlace,1'))
  },

  /** A local address of the image, or the given one where the download failed. */
  getImg(url: string) {
    const image =
      images.get(url) ??
      new Promise<string>((resolve) =>
        inTurn(async () => {
          const { data } = await download(url)
          if (!data) images.delete(url)
          resolve(data ?? url)
        }),
      )
    images.set(url, image)
    return image
  },
}
