import { mount } from '@vue/test-utils'
import { vi } from 'vitest'
import { createChannel } from './events'
import { createPage, pageKey } from './page'
import type { Route } from './routes'

/** A page of its own, with no others around it. */
export const createLonePage = (
  route: Route = { path: '/' },
  query: Record<string, string> = {},
  opener = createChannel()[1],
) => createPage(route, query, opener, { open: vi.fn(), back: vi.fn(), fail: vi.fn() })

/** What a composable gives to the page that it is used on. Of the page it needs only what it calls. */
export function composeOn<T>(page: object, compose: () => T) {
  let made!: T
  const setup = () => {
    made = compose()
    return () => null
  }
  const view = mount({ setup }, { global: { provide: { [pageKey as symbol]: page } } })
  return { made, leave: () => view.unmount() }
}
