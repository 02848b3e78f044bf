import { computed, shallowReactive, shallowRef, watch } from 'vue'
import { createChannel } from './events'
import { followHistory } from './history'
import { createPage, type LivePage, type OpenOptions, type Page, type Query } from './page'
import type { Route } from './routes'

/**
 * The live pages. The four tab pages are kept once they have been opened; above the current one, or above a single
 * page that the app was restarted on, stand the pages opened since. Covered pages stay as they are.
 */
export const pageStack = shallowReactive({
  tabs: [] as readonly LivePage[],
  pages: [] as readonly LivePage[],
})

/** All of them, each once. */
export const livePages = computed(() => [...new Set([...pageStack.tabs, ...pageStack.pages])])

export const topPage = computed(() => pageStack.pages.at(-1))

const inForeground = shallowRef(true)
/** How often the app has gone to the background, where phones cut its connections. */
export let absences = 0

interface ShellSettings {
  routes: Route[]
  /** Shows a failure on the page where it happened. */
  fail(page: Page, error: unknown, retry?: () => unknown): Promise<void> | void
}

let settings: ShellSettings
let routes: Map<string, Route>

export function startPages(given: ShellSettings) {
  settings = given
  routes = new Map(given.routes.map((route) => [route.path, route]))
  // on the lowest page a back press leaves the app, unless something there still has to hear it
  const depth = () => pageStack.pages.length - 1 || Math.min(1, topPage.value!.events.backPress.length)
  watch(depth, followHistory(leaveOnBackPress), { flush: 'sync' })
  document.addEventListener('visibilitychange', () => {
    inForeground.value = document.visibilityState === 'visible'
    if (!inForeground.value) absences++
    markVisible()
  })
  // what a timer, or a promise that nobody waited for, leaves uncaught belongs to no page: the one on top shows it
  addEventListener('unhandledrejection', ({ reason }) => (failedReads.get(reason) ?? topPage.value)?.fail(reason))
  addEventListener('error', ({ error }) => error && topPage.value?.fail(error))
}

/** Opens a page on top of the current one. */
export function openPage(path: string, options: OpenOptions = {}, from: Page | undefined = topPage.value) {
  const found = find(path, from)
  if (!found || found.route.tab) {
    console.warn('no page to open at', path)
    return void from?.alert('页面不存在！')
  }
  show([...pageStack.pages, create(found, options)])
}

/** What it takes to open a page again: all but the handlers of its opener. */
export type OpenedPage = ReturnType<typeof describe>

export const describe = ({ route, query, sent }: LivePage) => ({ path: route.path, query, send: sent })

/**
 * Opens pages of a former run in one step, the lowest of them a tab page. Those that are covered are read once they are
 * seen, so that they show what was done above them. None, where the app no longer has one of them.
 */
export function reopenPages(opened: OpenedPage[]) {
  const found = opened.map(({ path }) => find(path))
  if (!found[0]?.route.tab || found.includes(undefined)) return []
  const pages = opened.map(({ query, send }, place) => create({ ...found[place]!, query }, { send }))
  for (const page of pages.slice(0, -1)) page.asleep = true
  pageStack.tabs = [pages[0]!]
  show(pages)
  return pages
}

/** Shows one of the tab pages and closes all pages above the tabs. */
export function switchTab(path: string) {
  const kept = pageStack.tabs.find((page) => page.route.path === path)
  if (kept) return show([kept])
  const found = find(path)
  if (!found?.route.tab) throw new Error(`${path} is no tab page`)
  const page = create(found)
  pageStack.tabs = [...pageStack.tabs, page]
  show([page])
}

/** Leaves nothing but one page. */
export function restart(path: string) {
  pageStack.tabs = []
  const found = find(path)
  if (!found) throw new Error(`no page at ${path}`)
  if (found.route.tab) switchTab(path)
  else show([create(found)])
}

/** Which page wanted to read what failed: once it was left, nobody has to hear of it. */
const failedReads = new WeakMap<object, LivePage>()
/** What should have changed something: the user hears of it anywhere. */
const failedChanges = new WeakSet<object>()

/** Lets the page that is on top now show that something runs, until it has ended. */
export async function showRunning<T>(kind: keyof Page['running'], work: Promise<T>): Promise<T> {
  const page = topPage.value
  if (!page) return work
  page.running[kind]++
  try {
    return await work
  } catch (failure) {
    if (kind === 'reads') failedReads.set(failure as object, page)
    else failedChanges.add(failure as object)
    throw failure
  } finally {
    page.running[kind]--
  }
}

/** The title-bar arrow and the phone's key alike: the page may keep the user, or ask first. */
export const pressBack = () => leaveOnBackPress(1)

/** Several pages at once are asked one after another, from the top. */
function leaveOnBackPress(pages: number) {
  for (let left = 0; left < pages; left++) {
    if (topPage.value?.events.backPress.findLast((handler) => handler() === true)) return
    goBack(1)
  }
}

function goBack(pages: number) {
  const open = pageStack.pages
  show(open.slice(0, Math.max(1, open.length - pages)))
}

function find(path: string, from?: Page) {
  const [address = '', search = ''] = path.split(/\?(.*)/s)
  const folder = from?.route.path.replace(/[^/]*$/, '') ?? '/'
  const route = routes.get(address.startsWith('/') ? address : joinPath(folder + address))
  return route && { route, query: readQuery(search) }
}

function create({ route, query }: { route: Route; query: Query }, { query: more = {}, on, send }: OpenOptions = {}) {
  for (const [name, value] of Object.entries(more)) if (value !== undefined && value !== null) query[name] = `${value}`
  const [openerEnd, pageEnd] = createChannel()
  for (const [event, handler] of Object.entries(on ?? {})) openerEnd.on(event, handler)
  for (const [event, value] of Object.entries(send ?? {})) openerEnd.emit(event, value)
  const page = createPage(route, query, pageEnd, {
    open: openPage,
    // a page that is already covered or closed takes only itself and what stands above it along
    back(page, pages) {
      const place = pageStack.pages.indexOf(page as LivePage)
      if (place >= 0) goBack(pageStack.pages.length - 1 - place + pages)
    },
    fail(page, error, retry) {
      const isLost = failedChanges.has(error as object) && !livePages.value.includes(page as LivePage)
      return settings.fail(isLost ? topPage.value! : page, error, retry)
    },
  })
  page.sent = send
  return page
}

function show(pages: LivePage[]) {
  // one that closes may still wait for an answer
  if (topPage.value) topPage.value.visible = false
  pageStack.pages = pages
  markVisible()
}

function markVisible() {
  const shown = topPage.value
  for (const page of livePages.value) {
    page.visible = page === shown && inForeground.value
  }
}

function joinPath(path: string) {
  const parts: string[] = []
  for (const part of path.split('/')) {
    if (part === '..') parts.pop()
    else if (part !== '.') parts.push(part)
  }
  return parts.join('/')
}

function readQuery(search: string): Query {
  const query: Query = {}
  for (const pair of search.split('&').filter(Boolean)) {
    const [name = '', value = ''] = pair.split(/=(.*)/s).map(decode)
    query[name] = value
  }
  return query
}

function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
