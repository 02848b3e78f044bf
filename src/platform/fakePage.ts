import { mount } from '@vue/test-utils'
import { pageKey } from './page'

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
