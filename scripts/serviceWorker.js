/**
 * Keeps the app's own files on the phone. A new version is fetched beside the one that runs, and takes over once that
 * has been closed; files that both have are fetched once.
 */

/** The build lists them; those that keep their name when they change carry a mark of their content. */
const files = new Map(FILES.map((file) => [file.split('?')[0], file]))

const cacheName = 'app'
const openCache = () => caches.open(cacheName)

async function keepFiles() {
  const cache = await openCache()
  const kept = new Set((await cache.keys()).map(({ url }) => url.slice(location.origin.length)))
  const missing = [...files.values()].filter((file) => !kept.has(file))
  let failure
  async function keepNext() {
    for (let file; (file = missing.shift());) {
      // what the user is doing goes first
      await cache.add(new Request(file, { priority: 'low' })).catch((error) => {
        failure = error
        // a full phone has no room for the others either
        if (error.name === 'QuotaExceededError') missing.length = 0
      })
    }
  }
  // on a slow line most of the time is waiting; some connections stay free for the page
  await Promise.all([keepNext(), keepNext(), keepNext(), keepNext()])
  // what has arrived stays, and the next start of the app goes on from there
  if (failure) throw failure
}

async function dropOldFiles() {
  const cache = await openCache()
  const current = new Set(files.values())
  const old = (await cache.keys()).filter(({ url }) => !current.has(url.slice(location.origin.length)))
  await Promise.all(old.map((request) => cache.delete(request)))
}

addEventListener('install', (event) => event.waitUntil(keepFiles()))
addEventListener('activate', (event) => event.waitUntil(dropOldFiles().then(() => clients.claim())))

addEventListener('fetch', (event) => {
  const { method, destination, url } = event.request
  const { origin, pathname } = new URL(url)
  if (method !== 'GET' || origin !== location.origin) return
  // any address starts the app but those of the servers, and of web pages that it shows in a frame
  const starts = destination === 'document' && !/^\/(uni|and|sample)\//.test(pathname)
  const file = files.get(starts ? '/' : pathname)
  if (file) event.respondWith(answer(event.request, file))
})

const answer = async (request, file) => (await caches.match(file, { cacheName })) ?? fetch(request)
