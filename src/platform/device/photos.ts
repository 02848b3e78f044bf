import { toast } from '@/platform/notice'
import { showRunning } from '@/platform/pageStack'
import { keepFile } from './localFile'
import { redrawPhoto } from './redrawPhoto'

/** The formats that every phone shows, and the servers know as pictures. */
const common = /\.(jpe?g|png|gif|bmp)$/i

/**
 * Lets the user take a photo, or choose some from the album; none after a cancel. Browsers open the camera and the
 * album only shortly after a tap, so nothing slow may come before.
 */
export async function choosePhotos(source: 'camera' | 'album', count = 1, { compressed = true } = {}) {
  const files = await chooseImages(source, count > 1)
  if (!files.length) return []

  try {
    // a camera may call every photo the same
    const nameOf = ({ name }: File) => (source === 'camera' ? name.replace(/^.*(?=\.)/, `photo-${Date.now()}`) : name)
    const kept = files.slice(0, count).map((file) => keepPhoto(file, nameOf(file), compressed))
    return await showRunning('changes', Promise.all(kept))
  } finally {
    if (files.length > count) toast('数量超限！')
  }
}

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

async function keepPhoto(file: File, name: string, compressed: boolean) {
  const photo = keepFile(file, name)
  // a format that this browser cannot read stays as it is
  return compressed || !common.test(name) ? redrawPhoto(photo.uri).catch(() => photo) : photo
}
