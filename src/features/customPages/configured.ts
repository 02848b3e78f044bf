import { h, type Component } from 'vue'

type View = () => Promise<{ default: Component }>

/**
 * The view of a page that the server defines: it begins once the definition is there, with a form over it as its `form`.
 * The page's code stands in its address, unless it is given here.
 */
export const configured =
  (load: View, code?: string): View =>
  async () => {
    const [frame, view] = await Promise.all([import('./ConfiguredPage.vue'), load()])
    return { default: () => h(frame.default, { view: view.default, code }) }
  }
