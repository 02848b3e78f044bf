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
      await keep(cache, file).catch((error) => {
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

async function keep(cache, file) {
  // what the user is doing goes first
  const answer = await fetch(file, { priority: 'low' })
  if (!answer.ok || !(await isRight(file.split('?')[0], answer))) throw new Error(`another answer for ${file}`)
  // some web servers lead "/" on to "/index.html", and browsers refuse to start with what came that way
  await cache.put(file, answer.redirected ? new Response(answer.body, answer) : answer)
}

/**
 * A gateway may answer with a page of its own, and a web server that is just getting this version still has the page of
 * the former one. With either in its place the app would never start again.
 */
async function isRight(address, answer) {
  if (address !== '/') return /(\/|\.html)$/.test(address) || !/html|json/.test(answer.headers.get('Content-Type'))
  const named = (await answer.clone().text()).match(/\/assets\/[\w.-]+/g)
  return !!named?.every((name) => files.has(name))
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
  const { method, url } = event.request
  const { origin, pathname } = new URL(url)
  if (method !== 'GET' || origin !== location.origin) return
  const file = files.get(pathname.replace('index.html', ''))
  if (file) event.respondWith(answer(event.request, file))
})

const answer = async (request, file) => (await caches.match(file, { cacheName })) ?? fetch(request)
