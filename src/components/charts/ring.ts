export interface RingItem {
  title: string
  count: number
  color: string
}

/**
 * The sectors of a ring, each with the part of the ring where it ends. The last comes first: drawn one over another, all
 * from the ring's start, they leave no gaps. Without any count all are alike.
 */
export function ringSectors(items: readonly RingItem[]) {
  const total = items.reduce((sum, item) => sum + item.count, 0)
  const shown = total ? items.filter((item) => item.count) : items
  let end = 0
  return shown.map(({ color, count }) => ({ color, end: (end += total ? count / total : 1 / items.length) })).reverse()
}
