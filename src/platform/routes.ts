import type { Component } from 'vue'

/** A button at the right end of the title bar: a label, or a glyph of the icon font. */
export interface TitleButton {
  text?: string
  icon?: string
  size?: number
  width?: number
  color?: string
  /** Has a dot: what it opens holds something that the page shows the effect of. */
  marked?: boolean
}

/** A page's address and the settings it opens with. */
export interface Route {
  path: string
  /** Left out, or empty, where the page sets its title itself. */
  title?: string
  bar?: string
  buttons?: TitleButton[]
  /** Pulling the page down runs its pull-down handlers. */
  refresh?: boolean
  /** Off: the page does not spring when it is dragged past its ends. */
  bounce?: boolean
  /** The page draws its whole top area itself. */
  ownTop?: boolean
  /** Off: the page's body stands still, a part of it scrolls. */
  scroll?: boolean
  /** The signed-in user's name stands faintly over the page. */
  watermark?: boolean
  /** One of the four pages of the tab bar: only a tab switch leads here, and going back leaves the app. */
  tab?: boolean
  /** Opens without knowing who is signed in, as the tabs do. */
  open?: boolean
  /** Only tests do without one. */
  view?: View
  /** What tells the view which of its pages it is. */
  props?: object
  /** Stands in the folder that `twins` made. */
  twin?: boolean
}

type View = () => Promise<{ default: Component }>

type Settings = Omit<Route, 'path' | 'buttons' | 'view' | 'props' | 'twin'> & { buttons?: (string | TitleButton)[] }

/** The props of a view; a row has to give those that the view can't do without. */
type Props<V> = V extends () => Promise<{ default: new () => { $props: infer P } }>
  ? Partial<P> extends P
    ? { props?: P }
    : { props: P }
  : { props?: object }

export type RouteRow<V extends View = View> = Settings & { view: V } & Props<V>

/** The pages of one folder, with the colour of their title bars where a row has none of its own. */
export const pages = <Views extends Record<string, View>>(
  folder: string,
  bar: string,
  rows: { [Name in keyof Views]: Settings & { view: Views[Name] } & Props<Views[Name]> },
) =>
  Object.entries<RouteRow>(rows as never).map(([name, row]): Route => ({ path: folder + name, bar, ...settings(row) }))

/** The same pages at the addresses of a second folder, with what differs there. */
export const twins = (routes: Route[], folder: string, twinFolder: string, differing: Record<string, Settings> = {}) =>
  routes.map((route): Route => {
    const name = route.path.slice(folder.length)
    return { ...route, path: twinFolder + name, twin: true, ...settings(differing[name]) }
  })

const settings = ({ buttons, ...others }: Settings = {}) => ({
  ...others,
  ...(buttons && { buttons: buttons.map((button) => (typeof button === 'string' ? { text: button } : button)) }),
})

/** A title-bar button with the glyph `icon-` + name. */
export const glyph = (name: string, differing?: TitleButton): TitleButton => ({ icon: `icon-${name}`, ...differing })
