/** A file of this run. Its address ends in "#/" and its name, where callers look for a file's name and kind. */
export interface LocalFile {
  uri: string
  name: string
}

let latest = 0

/** Keeps content as a file with a name of its own; a phone's browser may call every photo the same. */
export function keepFile(content: Blob, kind: string, extension: string): LocalFile {
  latest = Math.max(latest + 1, Date.now())
  const name = `${kind}-${latest}.${extension}`
  return { uri: `${URL.createObjectURL(content)}#/${name}`, name }
}

/** The name at the end of a local file's address. */
export const nameOf = (uri: string) => uri.slice(uri.lastIndexOf('/') + 1)
