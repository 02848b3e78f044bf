import { inject, onMounted, onScopeDispose, reactive, shallowReactive, watch, type InjectionKey } from 'vue'
import { bus, type ChannelEnd, type Handler } from './events'
import type { Route, TitleButton } from './routes'
import { createDialogs, type Dialogs } from './dialogs'

export type Query = Record<string, string | undefined>

export interface OpenOptions {
  query?: Record<string, string | number | boolean | null | undefined>
  /** What to do on the events that the opened page answers with. */
  on?: Record<string, Handler>
  /** Events for the opened page, each with its value. */
  send?: Record<string, unknown>
}

/** What a page has of the shell. */
export interface Page<Q = Query> extends Dialogs {
  readonly route: Route
  readonly query: Q
  /** The page stands on top and the app in the foreground. */
  readonly visible: boolean
  title: string
  /** The title-bar buttons; a page may change or hide each. */
  buttons: (TitleButton & { hidden?: boolean })[]
  /** The element that scrolls. */
  body?: HTMLElement
  /** How much runs that was begun here. The frame shows it; what changes something covers the page. */
  readonly running: { reads: number; changes: number }
  /** What could not be read, by what reads it again, and why. The frame says so over the page. */
  readonly unread: Map<() => unknown, string>

  /** Opens a page on top; its path may be relative to this one's. */
  open(path: string, options?: OpenOptions): void
  /**
   * Opens a page to choose or type something, and gives its answer "selected", which is null where the user chose to have
   * nothing. Goes on only when there is an answer: a user who just goes back keeps what was there.
   */
  pick<Answer>(path: string, options?: Omit<OpenOptions, 'on'>): Promise<Answer>
  /** Leaves this page, or several at once. Nothing is asked. */
  back(pages?: number): void
  /** Hears an event of the opener. */
  on(event: string, handler: Handler): void
  /** Tells the opener something. */
  emit(event: string, ...values: unknown[]): void
  /** Tells the opener something and goes back. */
  answer(event: string, ...values: unknown[]): void
  /** Hears an app-wide event for as long as the page lives. */
  listen(event: string, handler: Handler): void

  /** Runs each time the page comes to the front, the first time included. */
  onShow(handler: () => unknown): void
  onHide(handler: () => unknown): void
  onPullDown(handler: () => unknown): void
  /** Runs on a tap on a title-bar button, with its place in the row. */
  onButton(handler: (index: number) => unknown): void
  /**
   * Hears back presses for as long as something is open that they should close; `true` keeps the page. The latest handler
   * is asked first. Gives back what ends it.
   */
  onBackPress(handler: () => boolean | void): () => void
  /** Asks before a back press leaves the page, for as long as `needed` says so. */
  guard(question?: string | (() => string | undefined), needed?: () => boolean): void

  /**
   * Shows a failure: the server's message, or the sign-in page where the login has expired. Goes on when the user has
   * closed the message.
   */
  fail(error: unknown, retry?: () => unknown): Promise<void>
}

/** The handlers that the frame and the stack run. */
interface PageEvents {
  pullDown: (() => unknown)[]
  button: ((index: number) => unknown)[]
  backPress: (() => boolean | void)[]
  unsaved: (() => boolean)[]
}

/** What only the frame and the stack know of a page. */
interface PageState {
  id: number
  events: PageEvents
  visible: boolean
  /** The events that it was opened with. */
  sent?: OpenOptions['send']
  /** It waits to be seen before it reads anything. */
  asleep?: boolean
}

export interface Shell {
  open(path: string, options?: OpenOptions, from?: Page): void
  back(page: Page, pages: number): void
  fail(page: Page, error: unknown, retry?: () => unknown): Promise<void> | void
}

export const pageKey: InjectionKey<Page> = Symbol('page')

/** Reads again what a page could not read; what fails once more comes back. */
export function readAgain({ unread }: Pick<Page, 'unread'>) {
  const reads = [...unread.keys()]
  unread.clear()
  for (const read of reads) read()
}

/** Nobody reads further down. A covered page can't tell. */
export const isAtTop = ({ visible, body }: Pick<Page, 'visible' | 'body'>) => visible && !body?.scrollTop

/** The page that a component stands on. */
export const usePage = <Q = Query>() => inject(pageKey) as Page<Q>

let created = 0

export function createPage(route: Route, query: Query, opener: ChannelEnd, shell: Shell) {
  const events: PageEvents = { pullDown: [], button: [], backPress: shallowReactive([]), unsaved: [] }

  /** Adds a handler that ends with the component that asked for it. */
  function handle<H>(handlers: H[], handler: H) {
    handlers.push(handler)
    const end = () => void (handlers.includes(handler) && handlers.splice(handlers.indexOf(handler), 1))
    onScopeDispose(end, true)
    return end
  }

  /** Events come from other pages: what a handler leaves uncaught is shown on its own. */
  const shown = (handler: Handler) =>
    async function (...values: unknown[]) {
      try {
        await handler(...values)
      } catch (error) {
        page.fail(error)
      }
    }

  const page: Page & PageState = shallowReactive({
    id: ++created,
    events,
    route,
    query,
    visible: false,
    title: route.title ?? '',
    buttons: reactive((route.buttons ?? []).map((button) => ({ ...button }))),
    body: undefined,
    running: shallowReactive({ reads: 0, changes: 0 }),
    unread: shallowReactive(new Map()),
    ...createDialogs(),

    open(path: string, { on = {}, ...options }: OpenOptions = {}) {
      const handlers = Object.entries(on).map(([event, handler]) => [event, shown(handler)])
      shell.open(path, { ...options, on: Object.fromEntries(handlers) }, page)
    },
    pick: <Answer>(path: string, options?: OpenOptions) =>
      new Promise<Answer>((resolve) => shell.open(path, { ...options, on: { selected: resolve } }, page)),
    back: (pages = 1) => shell.back(page, pages),
    on: (event: string, handler: Handler) => opener.on(event, shown(handler)),
    emit: opener.emit,
    answer(event: string, ...values: unknown[]) {
      opener.emit(event, ...values)
      page.back()
    },
    listen: (event: string, handler: Handler) => onScopeDispose(bus.on(event, shown(handler)), true),

    onShow(handler: () => unknown) {
      let mounted = false
      onMounted(() => {
        mounted = true
        if (page.visible) return handler()
      })
      watch(
        () => page.visible,
        (visible) => (visible && mounted ? handler() : undefined),
      )
    },
    onHide: (handler: () => unknown) =>
      void watch(
        () => page.visible,
        (visible) => (visible ? undefined : handler()),
      ),
    onPullDown: (handler: () => unknown) => void handle(events.pullDown, handler),
    onButton: (handler: (index: number) => unknown) => void handle(events.button, handler),
    onBackPress: (handler: () => boolean | void) => handle(events.backPress, handler),
    guard(question?: string | (() => string | undefined), needed = () => true) {
      handle(events.unsaved, needed)
      handle(events.backPress, () => {
        if (!needed()) return false
        const asked = typeof question === 'function' ? question() : question
        page.confirm(asked ?? '尚未保存，是否退出?').then((leave) => leave && page.back())
        return true
      })
    },

    fail: async (error: unknown, retry?: () => unknown) => shell.fail(page, error, retry),
  })
  return page
}

export type LivePage = ReturnType<typeof createPage>
