import { isRecord } from '@/core/records'
import promised from './promised.json'

/**
 * The lists and records that something has in it, with theirs. What has a question mark may itself be missing, and what
 * stands in a list as "^" is like the record that has the list.
 */
type Contents = Contents[] | { [name: string]: Contents } | '^'

/** What the app's types promise of an answer. The safety editions answer like the environmental ones. */
function contentsOf(path: string): Contents {
  const answers = promised as Record<string, Contents>
  return answers[path] ?? answers[path.replace('/Security/', '/')] ?? {}
}

/** Puts in place what is promised: where it is empty, servers write null or leave it out. */
function complete(holder: unknown, contents: Contents, above = contents) {
  if (contents === '^') complete(holder, above)
  else if (Array.isArray(contents)) {
    const [inside] = contents
    if (inside && Array.isArray(holder)) for (const row of holder) complete(row, inside, above)
  } else if (isRecord(holder)) {
    for (const [key, inside] of Object.entries(contents)) {
      const name = key.replace('?', '')
      if (name === key) holder[name] ??= Array.isArray(inside) ? [] : {}
      complete(holder[name], inside, contents)
    }
  }
}

/** Any other null is nothing. Only as a row it stays: the others keep their places. */
function clear(holder: object) {
  for (const [name, value] of Object.entries(holder)) {
    if (value && typeof value === 'object') clear(value)
    else if (value === null && isRecord(holder)) holder[name] = undefined
  }
}

/** Makes an answer what its type says. Where there is no record, null says that this is known. */
export function readAnswer<T>(answer: T, path: string) {
  const contents = contentsOf(path)
  const read = answer ?? (Array.isArray(contents) ? [] : null)
  complete(read, contents)
  if (read && typeof read === 'object') clear(read)
  return read as T
}
