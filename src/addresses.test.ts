import { expect, it } from 'vitest'
import { signIn } from '../server/lib/testing'
import { reminderPages } from './features/messages/reminderPages'
import { routes } from './routes'

const sources = import.meta.glob<string>('./**/*.{ts,vue}', { query: '?raw', import: 'default', eager: true })

const paths = routes.map(({ path }) => path)
const folderOf = (file: string) => file.slice(0, file.lastIndexOf('/'))

/** The pages that a source file stands on; of a part of a page, all those of its folder. */
function pagesOf(file: string) {
  const views = routes.map(({ path, view }) => ({ path, file: /\/src(\/.*?\.vue)/.exec(String(view))?.[1] ?? '' }))
  const own = views.filter((view) => view.file === file)
  return (own.length ? own : views.filter((view) => folderOf(view.file) === folderOf(file))).map(({ path }) => path)
}

/** Whether a page has the address, as a file writes it. What only the running app knows may be anything. */
function isPage(written: string, file: string) {
  const address = written.replace(/\$\{.*?\}/g, '*').replace(/\?.*/, '')
  const from = /^[/*]/.test(address) ? ['/'] : pagesOf(file)
  // a part that is used anywhere does not know where it stands
  if (!from.length) return true
  return from.some((page) => {
    const path = address.startsWith('*') ? address : new URL(address, 'http://app' + page).pathname
    const pattern = new RegExp(`^${path.replaceAll('*', '.*')}${path.endsWith('/') ? '' : '$'}`)
    return paths.some((path) => pattern.test(path))
  })
}

it('writes no address that no page has', () => {
  const written = Object.entries(sources).flatMap(([name, source]) => {
    if (/\.test\.ts$/.test(name)) return []
    const absolute = source.matchAll(/['"`]((?:\/pages\/|\$\{[\w.]+\}\w+\/)[^'"`]+)['"`]/g)
    const opened = source.matchAll(/\b(?:open|openPage|pick|useFilter)(?:<.*?>)?\(\s*['"`]([^'"`]+)['"`]/g)
    return [...absolute, ...opened].map(([, address = '']) => ({ address, file: name.slice(1) }))
  })
  for (const [, , address] of reminderPages) written.push({ address, file: 'reminderPages' })
  expect(written.length).toBeGreaterThan(100)
  expect(written.filter(({ address, file }) => !isPage(address, file))).toEqual([])
})

it('has a page for every tile of the sample server', async () => {
  const manager = await signIn('manager')
  const { result } = await manager('/uni/Home/GetUniQorvelApps')
  const tiles = [...JSON.stringify(result).matchAll(/"Href":"([^"?]*)/g)].map(([, path]) => path)
  expect(tiles.length).toBeGreaterThan(20)
  expect(tiles.filter((path) => !paths.includes(path!))).toEqual([])
})
