import { h, type Component } from 'vue'

interface Options {
  /** The page's code, where it does not stand in the address. */
  code?: string
  /** The rows of its tables have pages, too. */
  isForm?: boolean
}

/** What is left to the route table: the form comes from here. */
type Props<View> = View extends new () => { $props: infer P } ? Omit<P, 'form'> : object

/** The view of a page that the server defines: it begins once the definition is there, with a form over it as its `form`. */
export const configured =
  <View extends Component>(load: () => Promise<{ default: View }>, options?: Options) =>
  async () => {
    const [frame, view] = await Promise.all([import('./ConfiguredPage.vue'), load()])
    const page = (props: object) => h(frame.default, { view: view.default, ...options, ...props })
    return { default: page as unknown as new () => { $props: Props<View> } }
  }
