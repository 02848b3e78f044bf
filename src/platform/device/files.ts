import { nameOf } from './localFile'
import { isIos } from './system'

/**
 * Saves a local file, for the phone to open in its viewer. Shown by the browser instead, a web page or a drawing would
 * run as a part of the app.
 */
export const openFile = (uri: string, name = nameOf(uri)) =>
  Object.assign(document.createElement('a'), { href: uri, download: name }).click()

/** Saves a local picture to the phone's album; false when the user decided otherwise. */
export async function saveToAlbum(uri: string) {
  const content = await (await fetch(uri)).blob()
  const files = [new File([content], nameOf(uri), { type: content.type })]
  // other phones show in their album what was downloaded, while an iPhone's share sheet has the only way there
  if (isIos && navigator.canShare?.({ files })) {
    try {
      await navigator.share({ files })
      return true
    } catch (error) {
      if ((error as Error).name === 'AbortError') return false
    }
  }
  openFile(uri)
  return true
}
