/** A file of this run. */
export interface LocalFile {
  uri: string
  name: string
}

/** An address for content on this phone. It ends in "#/" and a name, where callers look for a file's name and kind. */
export const addressOf = (content: Blob, name: string) => `${URL.createObjectURL(content)}#/${name}`

/** The name at the end of a local file's address. */
export const nameOf = (uri: string) => uri.slice(uri.lastIndexOf('/') + 1)

let latest = 0

/** Keeps content as a file. A phone may call several the same, so a number before the name tells them apart. */
export function keepFile(content: Blob, givenName: string): LocalFile {
  latest = Math.max(latest + 1, Date.now())
  // signs at which the address would end in a text
  const name = givenName.replace(/["\\/?]/g, '_')
  return { uri: addressOf(content, `${latest}/${name}`), name }
}
