import type { OpenOptions, Page } from '@/platform/page'

/** A way from an application's home into one of its lists, or to something that it does. */
export interface Way extends Pick<OpenOptions, 'query' | 'send'> {
  title: string
  /** On a card with a count it stands in the place of a 0. */
  icon?: string
  /** What there is to say of it, in a sentence. */
  text?: string
  /** How much there is; not known yet where it is left out. */
  count?: number
  /** Nothing that waits for the user: others have to see to it, or it is a total. */
  theirs?: boolean
  /** Something new came, in place of a count. */
  isNew?: boolean
  /** Where it leads, or what a tap does. */
  path?: string
  open?: () => unknown
}

export const follow = (page: Page, { open, path, query, send }: Way) =>
  open ? open() : page.open(path!, { query, send })

/** In how many columns tiles stand so that their last row is full, or as full as can be. */
export function columnsOf(tiles: number) {
  const missing = (columns: number) => (columns - (tiles % columns)) % columns
  return tiles < 4 ? tiles : missing(3) < missing(4) ? 3 : 4
}
