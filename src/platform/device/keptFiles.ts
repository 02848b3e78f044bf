import { addressOf } from './localFile'

/*
 * Local files, such as photos just taken, end with the run of the app. Those that a stored text names by their address
 * are kept beside it, and get new addresses in the next run.
 */

const NAME = 'files'
/** Also in a text within the text, whose quotation marks stand behind backslashes. */
const addresses = /blob:[^"\\]*?#\/([^"\\]+)/g

/** Without HTTPS the browser keeps none. */
const openCache = async () => ('caches' in globalThis ? caches.open(NAME) : undefined)

let last: Promise<unknown> = Promise.resolve()

/** Keeps the files that a text names, and no others; one call after another. */
export const keepFiles = (text: string) => (last = last.then(() => keep(text)).catch(console.error))

async function keep(text: string) {
  const cache = await openCache()
  if (!cache) return
  const wanted = new Map([...text.matchAll(addresses)].map(([address, name]) => [pathOf(name!), address]))
  const kept = (await cache.keys()).map(({ url }) => new URL(url).pathname)
  for (const path of kept) if (!wanted.has(path)) await cache.delete(path)
  const put = async (path: string, address: string) => cache.put(path, await fetch(address))
  for (const [path, address] of wanted) {
    // one that the phone can't read any more, or has no room for, does not cost the others
    if (!kept.includes(path)) await put(path, address).catch(console.error)
  }
}

/** The text with the files' new addresses; an empty one where a file is gone. */
export async function reviveFiles(text: string) {
  const cache = await openCache()
  const named = new Map([...text.matchAll(addresses)].map(([address, name]) => [address, name!]))
  const revive = async ([address, name]: [string, string]) => {
    const file = await cache?.match(pathOf(name))
    return [address, file ? addressOf(await file.blob(), name) : ''] as const
  }
  const revived = new Map(await Promise.all([...named].map(revive)))
  return text.replace(addresses, (address) => revived.get(address)!)
}

const pathOf = (name: string) => `/kept/${encodeURIComponent(name)}`

/** The text with the names of local files only: their addresses differ in each run. */
export const withoutAddresses = (text: string) => text.replace(addresses, (_, name) => name)
