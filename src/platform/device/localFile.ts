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

/** Keeps content as a file with a name of its own; a phone's browser may call every photo the same. */
export function keepFile(content: Blob, kind: string, extension: string): LocalFile {
  latest = Math.max(latest + 1, Date.now())
  const name = `${kind}-${latest}.${extension}`
  return { uri: addressOf(content, name), name }
}
