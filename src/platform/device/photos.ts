import { loadingIndicator, toast } from '@/platform/notice'
import { keepFile, type LocalFile } from './localFile'
import { isIos } from './system'

const LONGEST_SIDE = 1920
const QUALITY = 0.8

/** The formats that every phone shows, and the servers know as pictures. */
const common = /\.(jpe?g|png|gif|bmp)$/i

/**
 * Lets the user take a photo, or choose some from the album; none after a cancel. Browsers open the camera and the
 * album only shortly after a tap, so nothing slow may come before.
 */
export async function choosePhotos(source: 'camera' | 'album', count = 1, { compressed = true } = {}) {
  const files = await chooseImages(source, count > 1)
  if (!files.length) return []

  loadingIndicator.show()
  try {
    const photos: LocalFile[] = []
    // one by one: an old phone's memory does not hold several photos at full size
    for (const file of files.slice(0, count)) photos.push(await keepPhoto(file, compressed))
    return photos
  } finally {
    loadingIndicator.hide()
    if (files.length > count) toast('数量超限！')
  }
}

/** A picture, ready to be measured and drawn. */
export const loadImage = (uri: string) =>
  new Promise<HTMLImageElement>((resolve, reject) => {
    const image = new Image()
    image.onload = () => resolve(image)
    image.onerror = () => reject(new Error(`no picture at ${uri}`))
    image.src = uri
  })

function chooseImages(source: 'camera' | 'album', multiple: boolean) {
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept: 'image/*', hidden: true })
  if (source === 'camera') input.setAttribute('capture', 'environment')
  else input.multiple = multiple
  // Safari forgets an input that is on no page
  document.body.append(input)

  return new Promise<File[]>((resolve) => {
    input.onchange = input.oncancel = () => {
      input.remove()
      resolve([...input.files!])
    }
    input.click()
  })
}

async function keepPhoto(file: File, compressed: boolean) {
  if (compressed || !common.test(file.name)) {
    const smaller = await shrink(file)
    if (smaller) return keepFile(smaller, 'photo', 'jpg')
  }
  return keepFile(file, 'photo', file.name.split('.').pop()!)
}

/** The picture as a JPEG of limited size, upright; nothing for a format that this browser cannot read. */
async function shrink(file: File) {
  const uri = URL.createObjectURL(file)
  try {
    const image = await loadImage(uri)
    const scale = Math.min(1, LONGEST_SIDE / Math.max(image.naturalWidth, image.naturalHeight))
    const width = Math.round(image.naturalWidth * scale)
    const height = Math.round(image.naturalHeight * scale)

    const canvas = Object.assign(document.createElement('canvas'), { width, height })
    const context = canvas.getContext('2d')!
    context.fillStyle = '#fff'
    context.fillRect(0, 0, width, height)
    if (isIos) {
      // only the picture itself is sure to be drawn upright by every Safari
      context.drawImage(image, 0, 0, width, height)
    } else {
      // decoded and resized beside the main thread, so that the app does not stand still
      const bitmap = await createImageBitmap(file, { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' })
      context.drawImage(bitmap, 0, 0, width, height)
      bitmap.close()
    }
    return await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', QUALITY))
  } catch {
    return null
  } finally {
    URL.revokeObjectURL(uri)
  }
}
